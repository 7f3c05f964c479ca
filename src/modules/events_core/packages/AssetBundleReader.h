#pragma once

#include "engine/assets/Asset.h"
#include "storage/record/Dictionary.h"

namespace quillora::events {

/// Reads the packages that are bundles. Each call opens the file anew; a damaged one is reported and gives nothing.
class AssetBundleReader {
public:
    AssetBundleReader(std::uint32_t packageType, std::uint32_t packageId, std::uint32_t eventId)
        : _packageType(packageType), _packageId(packageId), _eventId(eventId) {}

    /// Sets for each name whether there is such an asset. False when the package can't be opened.
    bool TryCheckResourcesExists(Dictionary<std::string, bool>& resources) const;
    /// Without a name, the first of the type. For the type of a component, the template that has one at its top.
    engine::Ref<engine::Asset> GetResource(const engine::TypeInfo& type, std::optional<std::string_view> name) const;

private:
    template <class Read>
    bool TryRead(Read read) const;

    std::uint32_t _packageType, _packageId, _eventId;
};

}  // namespace quillora::events
