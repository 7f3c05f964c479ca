#pragma once

#include <set>

#include "engine/assets/Template.h"
#include "modules/events_core/config/MasterConfig.h"
#include "modules/events_core/themes/EventThemesProviders.h"
#include "modules/events_postcard/balance/PostcardEventBalanceData.h"
#include "modules/events_postcard/services/SubControllerLocalization.h"
#include "modules/events_postcard/ui/PostcardPackageRecords.h"

namespace quillora::sound {
class ISoundEngineSettings;
}

namespace quillora::ui {
class UiSceneSettingsBase;
}

namespace quillora::postcard {

class PostcardController;

/// Those that every event has.
constexpr std::array PackageTypes{events::EventPackageType::Banner, events::EventPackageType::Resources,
                                  events::EventPackageType::Localization, events::EventPackageType::Levels};

/// Puts what a good package holds where it is used.
class PostcardEventPackagesRegistrar {
public:
    using Texts = SubControllerLocalization::Files;
    using Themes = engine::Ref<events::CommonEventThemesProviderSimpleScriptableStrings>;

    /// The banner's part of an event's themes.
    static constexpr std::uint32_t BannerThemesPart = 0;

    /// What the event does when a package is in use.
    struct Owner {
        std::function<void(PostcardEventBalanceData balance, std::uint8_t segment)> SetBalance;
        std::function<void()> OnRegistered;
    };

    PostcardEventPackagesRegistrar(PostcardController& module, std::uint32_t eventId, Owner owner)
        : _module(module), _eventId(eventId), _owner(std::move(owner)) {}

    void RegisterBanner(engine::Ref<engine::Template> bannerView, Texts localization, Themes themes);
    void RegisterResources(engine::Ref<PostcardEventBundleData> bundle,
                           engine::Ref<ui::UiSceneSettingsBase> sceneSettings, Themes themes,
                           const sound::ISoundEngineSettings& sounds);
    void RegisterLocalization(Texts localization, engine::Ref<PostcardLocalizationKeysSwapDictionary> swapDictionary);
    /// `segment` is the one that the balance is for.
    void RegisterLevels(PostcardEventBalanceData balance, std::uint8_t segment);
    /// They go on counting as registered.
    void UnregisterAll();

    bool IsRegistered(events::EventPackageType type) const { return _registered.contains(type); }
    bool IsAllRegistered() const { return _registered.size() == PackageTypes.size(); }
    // None while their packages aren't registered.
    const engine::Ref<engine::Template>& Banner() const { return _banner; }
    const engine::Ref<PostcardEventBundleData>& Bundle() const { return _bundle; }

private:
    void OnRegistered(events::EventPackageType type);

    PostcardController& _module;
    const std::uint32_t _eventId;
    const Owner _owner;
    std::set<events::EventPackageType> _registered;
    engine::Ref<engine::Template> _banner;
    engine::Ref<PostcardEventBundleData> _bundle;
};

}  // namespace quillora::postcard
