/*
 * Turns an event's play request into a game start. RequestLevelStart looks the game up through
 * FindGame, stores the request as the current one, then either starts at once or lets a sheet ask
 * whether to continue; both ways end in StartGame, which passes mode and level to the
 * GameController. It also gives events the match total and the balance variant, and tells them
 * when a new locale may have changed that variant.
 */
#include "app/modules/events/EventsAdapterLevels.h"

#include "app/features/EventType.h"
#include "app/modules/ContinueOrRestartSheet.h"
#include "app/modules/events/EventsCoreContentProvider.h"
#include "app/modules/events/SomethingWrongPopup.h"
#include "game/flow/GameController.h"
#include "game_data/profile/UserProfileManager.h"
#include "game_data/saves/SaveDataManager.h"
#include "localization/languages/Codes.h"
#include "modules/common/links/LinkTexts.h"
#include "platform/config/IConfigController.h"
#include "shell/config/ExtendedParams.h"
#include "shell/locales/LocaleSettings.h"
#include "shell/scenes/SceneHelper.h"
#include "ui/framework/windows/WindowsManager.h"
#include "ui/kit/Services.h"

namespace quillora::app {

using events::EventLevelMode;
using events::EventPlayRequest;
using game::GameMode;

// A type without a case here gets no mode, so FindGame returns nothing for its own levels and the
// player sees the alert popup.
std::optional<GameMode> GameModeOf(std::uint32_t eventType) {
    switch (EventType(eventType)) {
        case EventType::Preparation:
            return GameMode::EventPreparation;
        case EventType::BookStory:
            return GameMode::BookStory;
        case EventType::FirstTryChallenge:
            return GameMode::EventsCore;
        case EventType::Postcard:
            return GameMode::Postcard;
        default:
            return std::nullopt;
    }
}

EventsAdapterLevels::EventsAdapterLevels(EventsGameServices services, EventsCoreContentProvider& contentProvider)
    : _services(std::move(services)), _contentProvider(contentProvider) {
    // Reads the member because the parameter has already been moved from.
    _services.Profile->OnLocaleChanged.subscribe(this, [this] { ActiveVariantsChanged.raise(); });
}

std::uint32_t EventsAdapterLevels::CompletedLevelsCount() const {
    return _services.Saves->ProgressAnalytics.TotalMatches();
}

// The config value lists locales: with "en, de" and the player's locale "de", the result is 1 for
// every event type. Otherwise the type's locale settings decide, and without settings it is 0.
std::uint32_t EventsAdapterLevels::GetActiveVariant(std::uint32_t eventTypeId) const {
    constexpr std::uint32_t AnyLevelsVariant = 1;
    using shell::ExtendedParams;
    const std::string locales = _services.Config->GetConfigValue(
        ExtendedParams::EventsCoreAnyLevelsModeEnabled, ExtendedParams::EventsCoreAnyLevelsModeEnabledDefaultValue);
    if (std::ranges::count(localization::Split(locales, ", "), _services.Profile->Locale()) > 0)
        return AnyLevelsVariant;
    const shell::EventLocaleSettings* settings = _services.LocaleSettingsOf(eventTypeId);
    return settings ? settings->BalanceVariableId : 0;
}

void EventsAdapterLevels::RequestLevelStart(const EventPlayRequest& request) {
    constexpr float AboveLargePlayButtons = -25;
    if (_services.Games->IsGameStarting()) return;  // that game's request must stay the current one
    const auto game = FindGame(request);
    if (!game) return SomethingWrongPopup::RequestToShowAlertPopup();
    // Stored only after a game was found, so a request that fails leaves the previous one current.
    _currentPlayRequest = request;
    if (!game->HasSave) return StartGame(*game, true);

    const EventType type{request.EventType};
    const ContinueOrRestartSheet sheet{
        .WindowId = "dc_action_sheet",
        .StartGame = [this, game](bool isRestart) { StartGame(*game, isRestart); },
        .ClosesBeforeStart = true,
        .TargetRect = request.PlayButton,
        .AdditionalOffset = type == EventType::Preparation || type == EventType::BookStory ? AboveLargePlayButtons : 0,
        .SortingOrder = 5000};
    sheet.Open(*kit::FindService<ui::WindowsManager>());
}

std::optional<EventsAdapterLevels::Game> EventsAdapterLevels::FindGame(const EventPlayRequest& request) const {
    auto& saved = _services.Saves->GamesInProgress;
    // Any level will do, so Mode and Level keep their defaults and only the default save slot is
    // checked.
    if (request.LevelMode == EventLevelMode::Any) return Game{.HasSave = saved.Default.Data().HasSavedData()};
    if (request.LevelMode != EventLevelMode::Self) throw std::out_of_range("levelMode");
    const auto level = FindLevel(request);
    const auto mode = GameModeOf(request.EventType);
    if (!level || !mode) return std::nullopt;
    // Saves are looked up by level and event together; a missing entry counts as no save.
    const game::GameInstanceData* save = saved.EventsCore.Get(*level, {request.EventType, request.EventId});
    return Game{*mode, level, save && save->HasSavedData()};
}

std::optional<kelda::vexa::VexaLevel> EventsAdapterLevels::FindLevel(const EventPlayRequest& request) const {
    std::uint32_t number = request.LevelNum;
    // Book stories carry their number in LevelId; if that does not parse, LevelNum is used as for
    // other types.
    if (EventType(request.EventType) == EventType::BookStory)
        number = modules::ParseUnsigned(request.LevelId).value_or(number);
    const game::EventKey event{request.EventType, request.EventId};
    _contentProvider.UpdateEventCatalog(event, false);
    // Numbers start at 1 and indexes at 0: number 3 reads index 2. Number 0 is raised to 1 first,
    // since the unsigned subtraction would otherwise wrap to a huge index.
    return _contentProvider.TryGetLevelByIndex(event, std::max(number, 1u) - 1);
}

void EventsAdapterLevels::StartGame(const Game& game, bool isRestart) const {
    const ui::IWindowController* top = shell::SceneHelper::TopWindow();
    _services.Games->RequestGameStart(game.Mode, top ? top->ScreenId() : "", game.Level, !isRestart);
}

}  // namespace quillora::app
