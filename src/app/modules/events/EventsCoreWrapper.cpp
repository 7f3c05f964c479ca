/*
 * Stands between the game and the events module. It passes the start, end and progress of games on
 * to the public API, first as any level and, when the game belongs to the current request, as an
 * event's level too. It decides per locale which event types are available, and it opens event
 * screens, win screen extras and the second chance offer. Initialize must run before the rest, as
 * it sets up the content provider and the controller and subscribes to the game and the profile.
 */
#include "app/modules/events/EventsCoreWrapper.h"

#include "app/features/EventType.h"
#include "app/modules/popups/SecondChance.h"
#include "core/extensions/Delays.h"
#include "core/time/Updaters.h"
#include "engine/base/Log.h"
#include "game/flow/GameController.h"
#include "game/model/GameInstance.h"
#include "game_data/profile/UserProfileManager.h"
#include "modules/events_core/api/FanOut.h"
#include "modules/events_core/banners/ClientEventsBannersController.h"
#include "platform/config/IConfigController.h"
#include "shell/ads/RewardedInitializer.h"
#include "shell/locales/LocaleSettings.h"
#include "shell/scenes/SceneHelper.h"
#include "ui/kit/Services.h"

namespace quillora::app {

using game::GameInstance;
using game::GameMode;
using game::MatchResult;

namespace {

constexpr std::uint32_t IdOf(EventType type) {
    return static_cast<std::uint32_t>(type);
}

/// Those that a locale may lack.
constexpr std::array AllEventTypes{IdOf(EventType::Preparation), IdOf(EventType::Postcard), IdOf(EventType::BookStory)};

events::AnyLevel AnyLevelOf(const GameInstance& game) {
    return {std::to_string(game.LevelConfig().LevelId()), static_cast<int>(game.Setup.GameMode),
            static_cast<int>(game.Bot.Type())};
}

events::LevelAdditionalData EffortOf(const GameInstance& game) {
    const game::GameInstanceAnalyticsData counters = CountersOf(game);
    events::LevelAdditionalData effort{.TimeSec = counters.Time1S};
    if (counters.Hints != 0) effort.Boosters["booster_hints"] = std::to_string(counters.Hints);
    // Bought and rewarded swaps are added up: 2 and 1 are sent as "3". Boosters that were not used
    // are left out instead of being sent as "0".
    if (const int swaps = counters.Swaps + counters.RewardedSwaps)
        effort.Boosters["booster_swaps"] = std::to_string(swaps);
    return effort;
}

}  // namespace

game::GameInstanceAnalyticsData CountersOf(const GameInstance& game) {
    const auto* counters = game.Setup.InstanceSaver->AnalyticsData();
    // A saver without analytics data yields default counters, so callers need no null check.
    return counters ? *counters : game::GameInstanceAnalyticsData();
}

EventsCoreWrapper::EventsCoreWrapper(EventsGameServices services,
                                     engine::Ref<kelda::vexa::VexaLevelsDataLoader> levelsLoader)
    : _services(services),
      _contentProvider(services, std::move(levelsLoader)),
      _adapterLevels(std::make_shared<EventsAdapterLevels>(services, _contentProvider)) {}

void EventsCoreWrapper::Initialize(events::EventsControllerInitializationManagers managers) {
    // Comes before the controller, so that the provider is already subscribed when the controller
    // begins to report levels, endings and configuration.
    _contentProvider.Initialize(PublicApi());
    _eventsController.Initialize(std::move(managers));
    UpdateAvailability();
    _services.Games->LevelStarted.subscribe(this, &EventsCoreWrapper::OnLevelStarted);
    _services.Games->LevelCompleted.subscribe(this, &EventsCoreWrapper::OnLevelCompleted);
    _services.Profile->OnLocaleChanged.subscribe(this, &EventsCoreWrapper::OnLocaleChanged);
    const auto loadCatalogs = [self = engine::Ref(this)] {
        // The call comes a frame later, and the wrapper may be gone by then, hence the check.
        if (self) self->_contentProvider.UpdateCatalogs(false);
    };
    extensions::DelayFrames(*core::CoroutineManager::Instance(), loadCatalogs, 1);
}

bool EventsCoreWrapper::IsEnabled() const {
    return events::EventsController::IsEnabled() && events::EventsController::IsInitialized();
}

bool EventsCoreWrapper::IsEventsCoreGameMode(GameMode gameMode) {
    return std::ranges::count(EventCoreGameModes, gameMode) > 0;
}

// Without settings for the locale the type is unavailable. If they name a config parameter, its
// value decides, with Enabled as the default; if the name is empty, Enabled decides alone.
bool EventsCoreWrapper::IsEventAvailable(std::uint32_t eventType) const {
    const shell::EventLocaleSettings* settings = _services.LocaleSettingsOf(eventType);
    if (!settings) return false;
    if (settings->AvailabilityParameterName.empty()) return settings->Enabled;
    return _services.Config->GetConfigValue(settings->AvailabilityParameterName, settings->Enabled);
}

void EventsCoreWrapper::UpdateAvailability() {
    for (const std::uint32_t type : AllEventTypes)
        PublicApi().Events.SetSubsTemporarilyDisabledState({type}, IsEventAvailable(type));
}

void EventsCoreWrapper::OnLocaleChanged() {
    // Progress belongs to levels in the old language, so it is cleared for each type before the
    // availability is worked out for the new locale.
    for (const std::uint32_t type : AllEventTypes)
        engine::guarded([&] { PublicApi().Levels.ClearEventsLevelsProgress(type, true); });
    UpdateAvailability();
}

const events::EventPlayRequest* EventsCoreWrapper::RequestOf(const GameInstance& game) const {
    // The mode is checked as well because the request stays set after its game: an ordinary game
    // played later must not count for that event. The pointer leads into the stored request, so
    // use it at once and do not keep it.
    return IsEventsCoreGameMode(game.Setup.GameMode) && CurrentPlayRequest() ? &*CurrentPlayRequest() : nullptr;
}

void EventsCoreWrapper::OnLevelStarted(GameInstance& game) {
    PublicApi().Levels.AnyLevelStarted(AnyLevelOf(game));
    if (const auto* request = RequestOf(game)) PublicApi().Levels.EventLevelStarted(*request);
}

void EventsCoreWrapper::OnLevelCompleted(GameInstance& game) {
    if (!IsEnabled()) return;
    const events::EventsPublicApiLevels& levels = PublicApi().Levels;
    const bool isLost = IsLoss(game.MatchResult());
    const events::LevelAdditionalData effort = EffortOf(game);
    // Only these two types receive time and boosters with the any-level report; an event's own
    // level gets them again below.
    const events::EventsPublicApiLevels::DataBySubs data{{IdOf(EventType::Preparation), effort},
                                                         {IdOf(EventType::BookStory), effort}};
    if (isLost)
        levels.AnyLevelLose(AnyLevelOf(game), data);
    else
        levels.AnyLevelCompleted(AnyLevelOf(game), data);
    // Raised after wins and losses alike, with the total read from the saves at this moment.
    _adapterLevels->CompletedLevelsCountChanged.raise(_adapterLevels->CompletedLevelsCount());

    const auto* request = RequestOf(game);
    if (!request) return;
    if (isLost)
        levels.EventLevelLose(*request, effort.TimeSec, effort.Boosters);
    else
        levels.EventLevelCompleted(*request, effort.TimeSec, effort.Boosters);
}

game::EventKey EventsCoreWrapper::CurrentEvent() const {
    const auto& request = CurrentPlayRequest();
    return request ? game::EventKey{request->EventType, request->EventId} : game::EventKey();
}

void EventsCoreWrapper::ChangeProgressForCurrentEventLevel(const GameInstance& game) {
    // Leaves room for rounding, since a finished game's float progress may fall just short of 1.
    constexpr float Full = 1 - 1e-6f;
    const auto* request = RequestOf(game);
    if (!request) return;
    // A full game that was lost is reported as 0. One at 0.4 is still reported as 0.4, as the
    // result only matters once the progress is full.
    const bool isLost = game.Progress() > Full && IsLoss(game.MatchResult());
    PublicApi().Levels.EventsLevelProgressChanged(*request, isLost ? 0 : game.Progress());
}

std::vector<EventNotificationData> EventsCoreWrapper::GetNotifications() {
    std::vector<EventNotificationData> all;
    for (const events::EventNotificationData& each : PublicApi().Events.GetNotifications())
        all.push_back({each.NotificationId, each.Title, each.Text, each.TimeUnixSec, each.EventType});
    return all;
}

modules::IEventBannersHost& EventsCoreWrapper::AddBannersHost(engine::Object& object) {
    return object.add<events::ClientEventsBannersController>();
}

// False means that no popup was shown and onFinallyDone was not called, so the caller has to go on
// by itself. Only the first live offer is considered, even if a later one could show its popup.
bool EventsCoreWrapper::TryShowRewardedPopup(bool isWin, std::function<void()> onFinallyDone) {
    const auto offers =
        events::FeaturesOf<events::IEventTypeFeatureSecondChance>(_eventsController.EventsProcessor().LiveSubs());
    if (isWin || offers.empty()) return false;
    const auto eventId = offers.front()->CanShowRewardedPopup();
    const auto rewarded = kit::FindService<shell::RewardedInitializer>();
    if (!eventId || !rewarded || !rewarded->Manager()) return false;
    // Offer and event id are copied, so the multiplier is restored for the event that was offered,
    // whatever is live by then.
    const auto restore = [offer = offers.front(), id = *eventId] { offer->RestoreLastMultiplier(id); };
    return OfferSecondChance(*rewarded->Manager(), restore, std::move(onFinallyDone));
}

void EventsCoreWrapper::OpenEventScreen(const std::string& placement, std::function<void(bool)> answer) {
    if (!IsEnabled() || !CurrentPlayRequest()) return answer(false);
    // The request is copied because loading the menu scene takes time and another request could
    // become current meanwhile.
    const auto open = [=, this, request = *CurrentPlayRequest()] {
        answer(PublicApi().Ui.OpenEventScreen(request, placement, false));
    };
    if (shell::SceneHelper::CurrentScene() == shell::ProjectScenes::Menu) return open();
    shell::SceneHelper::LoadScene(shell::ProjectScenes::Menu, open);
}

std::vector<widgets::NimboWidgetDataPair> EventsCoreWrapper::GetWinScreenWidgetsList(GameMode gameMode) {
    return PublicApi().Ui.GetWinScreenWidgetsList(static_cast<int>(gameMode));
}

// On true the animation has been given the callback; on false it has already been called here.
// Either way the caller must not call it again.
bool EventsCoreWrapper::TryShowPreWinScreenAnimation(std::function<void()> callback) {
    if (PublicApi().Ui.TryShowPreWinScreenAnimation(callback)) return true;
    if (callback) callback();
    return false;
}

std::optional<events::EventWinScreenData> EventsCoreWrapper::GetWinScreenData(GameMode gameMode) const {
    const auto& request = CurrentPlayRequest();
    // The screen is colored only if the mode is the one in which the requested event is played: a
    // Postcard request gives nothing for BookStory. EventsCore, the mode of FirstTryChallenge, has
    // no colors at all.
    if (!request || gameMode == GameMode::EventsCore || GameModeOf(request->EventType) != gameMode) return std::nullopt;
    return PublicApi().Ui.GetWinScreenData(*request);
}

}  // namespace quillora::app
