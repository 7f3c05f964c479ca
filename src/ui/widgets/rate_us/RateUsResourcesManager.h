#pragma once

#include "engine/assets/Bundle.h"
#include "engine/base/Log.h"
#include "localization/texts/LocalizationFiles.h"
#include "net/resources/ResourcesProvider.h"

namespace quillora::widgets {

/// In the bundle of the window's texts: its languages.
class RateUsLocalizationConfig : public localization::LocalizationTextFiles {
    REFLECT(RateUsLocalizationConfig, (localization::LocalizationTextFiles))
};

/// Gets the bundle of the window's texts, and keeps it.
class RateUsResourcesManager : public engine::Tracked {
public:
    explicit RateUsResourcesManager(engine::Ref<qgas::ResourcesProvider> resourcesProvider)
        : _resourcesProvider(std::move(resourcesProvider)) {}

    /// Calls one of the two, once. A failure is reported, and a bad bundle is downloaded anew the next time.
    void LoadTextLocalization(const std::string& resourceId, std::function<void(RateUsLocalizationConfig&)> success,
                              std::function<void()> fail);

    template <class T>
    struct BundleInfo {
        T* Asset = nullptr;
        std::unique_ptr<engine::Bundle> Bundle;
    };
    /// The first asset of the type in the bundle that `open` makes; nothing when it has none or is damaged.
    template <class T, class Open>
    static BundleInfo<T> GetBundleInfo(Open open) {
        try {
            std::unique_ptr<engine::Bundle> bundle = open();
            if (T* asset = dynamic_cast<T*>(bundle->findFirst(engine::typeOf<T>()))) return {asset, std::move(bundle)};
        } catch (const std::exception& error) {
            engine::Log::warning(error.what());
        }
        return {};
    }

private:
    RateUsLocalizationConfig* Read(const std::string& resourceId, const engine::Bytes& bytes);

    const engine::Ref<qgas::ResourcesProvider> _resourcesProvider;
    std::unique_ptr<engine::Bundle> _bundle;
};

}  // namespace quillora::widgets
