#pragma once

#include <set>

#include "engine/assets/Template.h"
#include "localization/texts/LocalizationFiles.h"
#include "modules/events_core/config/MasterConfig.h"
#include "modules/events_core/themes/SubControllerThemes.h"
#include "modules/events_paper_plane/data/BalanceRecords.h"
#include "modules/events_paper_plane/packages/PackageTables.h"

namespace quillora::events {
class SubControllerLocalization;
class SubControllerUi;
}  // namespace quillora::events
namespace quillora::ui {
class UiSceneSettingsBase;
}

namespace quillora::paper_plane {

/// Those that every event has.
constexpr std::array PackageTypes{events::EventPackageType::Banner, events::EventPackageType::Resources,
                                  events::EventPackageType::Localization, events::EventPackageType::Levels};

/// Puts what a good package holds where it is used.
class PaperPlaneTournamentEventPackagesRegistrar {
public:
    using Texts = engine::Ref<localization::LocalizationTextFiles>;
    using Themes = engine::Ref<events::CommonEventThemesProviderSimpleScriptableStrings>;

    /// The banner's part of an event's themes.
    static constexpr std::uint32_t BannerThemesPart = 1;

    /// Where texts, themes and windows are used.
    struct Services {
        events::SubControllerLocalization& Localization;
        events::CommonEventThemesController& Themes;
        events::SubControllerUi& Ui;
    };
    /// What the event does with a balance, and when a package is in use.
    struct Owner {
        std::function<void(const PaperPlaneTournamentEventBalance& balance)> ApplyBalance;
        std::function<void()> OnRegistered;
    };

    PaperPlaneTournamentEventPackagesRegistrar(std::uint32_t eventId, Services services, Owner owner)
        : _eventId(eventId), _services(services), _owner(std::move(owner)) {}

    void RegisterBanner(engine::Ref<engine::Template> banner, const Texts& texts, const Themes& themes);
    void RegisterResources(engine::Ref<PaperPlaneTournamentEventBundleData> bundle,
                           engine::Ref<ui::UiSceneSettingsBase> windows, const Themes& themes);
    void RegisterLocalization(const Texts& texts);
    void RegisterLevels(const PaperPlaneTournamentEventBalance& balance);
    /// They go on counting as registered.
    void UnregisterAll();

    bool IsAllRegistered() const { return _registered.size() == PackageTypes.size(); }
    // None while their packages aren't registered.
    const engine::Ref<engine::Template>& Banner() const { return _banner; }
    const engine::Ref<PaperPlaneTournamentEventBundleData>& Bundle() const { return _bundle; }

private:
    void AddTexts(const Texts& texts, std::string_view part, int priority);
    void OnRegistered(events::EventPackageType type);

    const std::uint32_t _eventId;
    const Services _services;
    const Owner _owner;
    std::set<events::EventPackageType> _registered;
    engine::Ref<engine::Template> _banner;
    engine::Ref<PaperPlaneTournamentEventBundleData> _bundle;
};

}  // namespace quillora::paper_plane
