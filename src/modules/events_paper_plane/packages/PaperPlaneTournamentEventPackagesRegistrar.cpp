/*
 * Passes what an event's packages hold to the places that use it: texts, themes and windows to the
 * shared services, the balance to the owner. Each Register method puts its content in place first
 * and reports through OnRegistered last, so the owner's callback already finds it there.
 */
#include "modules/events_paper_plane/packages/PaperPlaneTournamentEventPackagesRegistrar.h"

#include "modules/events_core/services/SubControllerLocalization.h"
#include "modules/events_core/ui/SubControllerUi.h"
#include "modules/events_paper_plane/Constants.h"

namespace quillora::paper_plane {

using Registrar = PaperPlaneTournamentEventPackagesRegistrar;
using Type = events::EventPackageType;

// The banner's texts are added under the part "banner" with priority 0, the full ones under an
// empty part with priority 1.
void Registrar::AddTexts(const Texts& texts, std::string_view part, int priority) {
    const events::SubControllerLocalization& all = _services.Localization;
    all.TryAddLocalizationEvent(
        all.CreateAdditionalProvider(Constants::EventTypeId, _eventId, texts, {part, priority}));
}

void Registrar::RegisterBanner(engine::Ref<engine::Template> banner, const Texts& texts, const Themes& themes) {
    _banner = std::move(banner);
    AddTexts(texts, "banner", 0);
    _services.Themes.AddThemesProvider(_eventId, BannerThemesPart, themes);
    OnRegistered(Type::Banner);
}

void Registrar::RegisterResources(engine::Ref<PaperPlaneTournamentEventBundleData> bundle,
                                  engine::Ref<ui::UiSceneSettingsBase> windows, const Themes& themes) {
    _bundle = std::move(bundle);
    _services.Ui.AddSceneSettingsEvent(Constants::EventTypeId, _eventId, std::move(windows));
    _services.Themes.AddThemesProvider(_eventId, themes);
    OnRegistered(Type::Resources);
}

void Registrar::RegisterLocalization(const Texts& texts) {
    AddTexts(texts, {}, 1);
    OnRegistered(Type::Localization);
}

void Registrar::RegisterLevels(const PaperPlaneTournamentEventBalance& balance) {
    _owner.ApplyBalance(balance);
    OnRegistered(Type::Levels);
}

// The set holds each type once, so a package registered twice can't stand in for another one in
// IsAllRegistered. The owner is told both times.
void Registrar::OnRegistered(Type type) {
    _registered.insert(type);
    _owner.OnRegistered();
}

// The balance isn't among these, since the registrar keeps no copy of it after ApplyBalance.
void Registrar::UnregisterAll() {
    _services.Localization.TryRemoveLocalizationEvent(Constants::EventTypeId, _eventId);
    _services.Themes.RemoveThemesProvider(_eventId);
    _services.Ui.RemoveSceneSettingsEvent(Constants::EventTypeId, _eventId);
    _banner = nullptr;
    _bundle = nullptr;
}

}  // namespace quillora::paper_plane
