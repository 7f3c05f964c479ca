/*
 * Brings the module's parts to life and keeps their stored data in step with the app's session.
 * OnInitialize gives the data, themes and sounds what they need, then registers the features,
 * which share one events processor, and ends by letting that processor terminate events. Later
 * session changes write the data out or reset the banners.
 */
#include "modules/events_paper_plane/PaperPlaneTournamentController.h"

#include "modules/events_paper_plane/features/PaperPlaneTournamentFeatureWinScreenWidgets.h"
#include "modules/events_paper_plane/features/PaperPlaneTournamentFeatures.h"
#include "platform/config/IConfigController.h"

namespace quillora::paper_plane {

engine::Ref<PaperPlaneTournamentController> PaperPlaneTournamentController::_Instance;

PaperPlaneTournamentController::PaperPlaneTournamentController(
    PaperPlaneTournamentControllerInitializationData initializationData)
    : _data(std::move(initializationData)) {
    _Instance = this;
}

// Only the value 1 enables the module; any other number is off. The default is turned into 1 or 0
// so that it passes the same comparison.
bool PaperPlaneTournamentController::CheckIsEnabled() {
    return _data.ConfigController->GetConfigValue("events_papltourn_enabled", _data.IsEnabledByDefault ? 1 : 0) == 1;
}

events::CachedConfig PaperPlaneTournamentController::OnInitialize() {
    // Comes first because the processor and the any-levels feature work on this same object.
    _commonData.Initialize(_data.LocalStorage);
    _themes.Initialize(*CoreInitializationData().Themes);
    _sounds.Initialize(_data.Settings->ClickSoundId);
    AddFeature<events::IEventTypeFeatureAnyLevels>(
        std::make_shared<PaperPlaneTournamentFeatureAnyLevels>(_processor, _commonData, _data));
    AddFeature<events::IEventTypeFeatureDeeplink>(
        std::make_shared<PaperPlaneTournamentFeatureDeeplink>(_processor, _ui));
    AddFeature<events::IEventTypeFeatureNotifications>(
        std::make_shared<PaperPlaneTournamentFeatureNotifications>(_processor, *CoreInitializationData().Localization));
    AddFeature<events::IEventTypeFeatureSecondChance>(
        std::make_shared<PaperPlaneTournamentFeatureSecondChance>(_processor));
    AddFeature<events::IEventTypeFeatureWinScreenWidgets>(
        std::make_shared<PaperPlaneTournamentFeatureWinScreenWidgets>(_processor, _ui, CoreUi(), _data));
    // Last, when the stored data, the themes and all features are in place.
    _processor.TerminateEvents();
    return events::CachedConfig::Keep;
}

std::vector<std::uint32_t> PaperPlaneTournamentController::GetCachedEvents() {
    std::vector<std::uint32_t> ids;
    for (const PaperPlaneTournamentEvent* ev : _processor.Events()) ids.push_back(ev->EventId());
    return ids;
}

void PaperPlaneTournamentController::OnSessionStateChanged(platform::NimboSessionState state) {
    using enum platform::NimboSessionState;
    if (!IsEnabled()) return;
    // Writing at may_stop as well matters because the system can end an app in the background
    // before it gets to stopped.
    if (state == may_stop || state == stopped) {
        _commonData.WriteAll();
        // An earlier attempt may have found the disk full.
        for (const PaperPlaneTournamentEvent* ev : _processor.Events()) ev->Progress().Write();
    }
    // Cleared for each event, so that a mark from the last session doesn't carry over into this
    // one.
    if (state == started)
        for (const PaperPlaneTournamentEvent* ev : _processor.Events()) ev->BannerAnalytics().ResetSessionFlag();
}

}  // namespace quillora::paper_plane
