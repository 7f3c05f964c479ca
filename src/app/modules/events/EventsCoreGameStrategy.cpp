/*
 * Runs games on an event's own levels. What is being played comes from the wrapper's current
 * request: it names the event whose catalog, saves and title are used, and the difficulty that
 * picks the bot. StartGame checks the level against the event's catalog before handing over to the
 * base strategy. Both the win screen's button and the back button end in ReturnToEvent, which
 * leaves the game and goes back to the event.
 */
#include "app/modules/events/EventsCoreGameStrategy.h"

#include "app/modules/events/EventsCoreWrapper.h"
#include "app/modules/events/SomethingWrongPopup.h"
#include "game/analytics/DudurazarAnalytics.h"
#include "game/flow/GameController.h"
#include "game/flow/GameScreens.h"
#include "shell/Constants.h"
#include "ui/framework/windows/IWindowController.h"
#include "ui/kit/Services.h"

namespace quillora::app {

using game::GameInstance;
using game::WinScreenButton;

EventsCoreGameStrategy::EventsCoreGameStrategy(game::GameController& controller, game::GameMode mode,
                                               engine::Ref<EventsCoreWrapper> wrapper)
    : BaseGameStrategy(controller), _mode(mode), _wrapper(std::move(wrapper)) {}

void EventsCoreGameStrategy::StartGame(const std::string& fromScreenId, std::optional<VexaLevel> level,
                                       bool tryLoadSave) {
    if (!level || _gameController.IsGameStarting()) return;
    const game::EventKey event = _wrapper->CurrentEvent();
    // The event may have lost or renewed this level since it was requested. Only the same id in
    // the same version is accepted; otherwise the player gets the alert.
    const Catalog* catalog = _wrapper->ContentProvider().FindLevelCatalog(event, *level);
    if (!catalog) return SomethingWrongPopup::RequestToShowAlertPopup();
    const auto config = GetOrLoadLevel(fromScreenId, *level, *catalog, tryLoadSave);
    if (!config) return;
    // Comes after the last check that can stop the start, and before the game begins, so that the
    // finish date is on record by the time there is a save to protect.
    _wrapper->ContentProvider().KeepUntilFinish(event);
    ContinueOrStart(fromScreenId, config, tryLoadSave, _saveDataManager->GamesInProgress.EventsCore, *level, event);
}

game::BotConfig EventsCoreGameStrategy::GetBotConfig(const game::IGameInstanceEntryData&,
                                                     const game::BalanceConfig& balanceConfig) const {
    const auto& types = shell::Constants::GameData::BalanceLevelDifficultyToBotType();
    const auto& request = _wrapper->CurrentPlayRequest();
    // Without a request, or with a difficulty missing from the table, the bot is Easy.
    const auto found = request ? types.find(static_cast<int>(request->Difficulty)) : types.end();
    return balanceConfig.BotsConfig->GetBotConfig(found == types.end() ? game::BotType::Easy : found->second);
}

std::string EventsCoreGameStrategy::GetGameTitle() const {
    const auto& request = _wrapper->CurrentPlayRequest();
    return request ? _wrapper->PublicApi().Ui.GetEventTitle(*request) : "";
}

std::string EventsCoreGameStrategy::GetAnalyticsLevelId(const VexaLevel& level, const Catalog*) const {
    const auto index = _wrapper->ContentProvider().TryGetLevelIndex(_wrapper->CurrentEvent(), level.LevelId);
    // Analytics gets the place in the event's catalog, counted from 1, not the level's id: index 0
    // is sent as "1". A level that the catalog lacks gives an empty text.
    return index ? std::to_string(*index + 1) : "";
}

void EventsCoreGameStrategy::ClearCurrentGameInstanceData(GameInstance* game, bool) {
    if (!game) return;
    // The save is keyed by level and event, so the current request must still be that of the game
    // being cleared.
    _saveDataManager->GamesInProgress.EventsCore.Delete(game->LevelConfig().VexaData, _wrapper->CurrentEvent());
}

void EventsCoreGameStrategy::UpdateCatalogs() {
    // Works through the catalogs already in memory; it reads no new ones from the level packs.
    _wrapper->ContentProvider().LoadLevelsInExistingCatalogs();
}

std::optional<game::EventWinScreenData> EventsCoreGameStrategy::GetWinScreenEventData() const {
    const auto colors = _wrapper->GetWinScreenData(_mode);
    // No colors means no event data for the win screen, as for a mode that does not belong to the
    // current request.
    if (!colors) return std::nullopt;
    return game::EventWinScreenData{colors->GradientTop, colors->GradientCenter, colors->GradientBottom,
                                    colors->OverlayTop,  colors->OverlayBottom,  colors->ButtonFill,
                                    colors->Shadow};
}

void EventsCoreGameStrategy::OpenWinScreen(GameInstance& game, ui::IWindowsManager& windowsManager) {
    game::WinScreenSettings settings = CreateWinScreenSettings(game);
    settings.ButtonSettings = {{WinScreenButton::Button2, shell::Constants::Localization::WinScreenButtonContinue}};
    settings.OnButtonClick = [this](ui::IWindowController& window, WinScreenButton button) {
        // Button2 is the only one set up above, so clicks reported for others are ignored.
        if (button != WinScreenButton::Button2) return;
        _analytics->SendScreenAction(window.ScreenId(), "event_screen");
        ReturnToEvent(window.ScreenId());
    };
    kit::FindService<game::IGameScreens>()->OpenWinScreen(windowsManager, settings);
}

void EventsCoreGameStrategy::OnGameScreenBackClick(GameInstance& game) {
    // Counters are collected and sent first, because ReturnToEvent leaves the game that they
    // describe.
    const auto counters = CountersOf(game);
    _analytics->SendGameQuit(_gameController.CurrentGame().get(), &counters);
    ReturnToEvent("game_screen");
}

void EventsCoreGameStrategy::ReturnToEvent(const std::string& placement) {
    _gameController.LeaveGame(true);
    // The answer may come later, after the menu scene has loaded. When it is false, the main
    // screen is opened, so the player is not left in a game that has already been left.
    _wrapper->OpenEventScreen(placement, [this](bool isOpened) {
        if (!isOpened) _gameController.OpenMainScreen();
    });
}

}  // namespace quillora::app
