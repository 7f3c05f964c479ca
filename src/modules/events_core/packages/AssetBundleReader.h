#pragma once

#include "engine/assets/Bundle.h"
#include "storage/record/Dictionary.h"

namespace quillora::events {

/// Reads the packages that are bundles. Each is opened once for all who ask, and again when its file has changed; a
/// damaged one is reported and gives nothing.
class AssetBundleReader {
public:
    struct Package {
        std::uint32_t Type = 0, Id = 0;
        std::uint32_t EventId = 0;  ///< for the reports
    };

    /// Sets for each name whether there is such an asset. False when the package can't be opened.
    bool TryCheckResourcesExists(const Package& package, Dictionary<std::string, bool>& resources);
    /// Without a name, the first of the type. For the type of a component, the template that has one at its top.
    engine::Ref<engine::Asset> GetResource(const Package& package, const engine::TypeInfo& type,
                                           std::optional<std::string_view> name);

private:
    struct Opened {
        engine::Ref<engine::Bundle> Bundle;
        std::filesystem::file_time_type Written;
    };

    template <class Read>
    bool TryRead(const Package& package, Read read);
    engine::Bundle& Open(const std::filesystem::path& file);

    std::map<std::filesystem::path, Opened> _opened;
};

}  // namespace quillora::events
