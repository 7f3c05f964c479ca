/*
 * Joins one game to its window. `Open` starts the view with two callbacks that lead to the game
 * controller, `OnSubscribe` attaches the buttons and the back key, and `OnUnsubscribe` keeps the
 * banner away while the input is elsewhere. `Back` and `Settings` ignore a press that comes at a
 * bad moment.
 */
#include "screens/session/GameWindowController.h"

#include "core/di/ProjectContext.h"
#include "game/flow/GameController.h"
#include "platform/analytics/QuilloraAnalytics.h"
#include "screens/board/input/GameWindowButtonsContainer.h"
#include "screens/menus/settings/SettingsWindow.h"
#include "screens/session/GameInstanceBehaviour.h"
#include "shell/ads/DudurazarAdsManager.h"
#include "shell/services/SleepController.h"
#include "shell/services/SoundManager.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::session {

using core::ProjectContext;

GameWindowController::GameWindowController()
    : _adsManager(ProjectContext::GetInstance<shell::DudurazarAdsManager>()),
      _sleepController(ProjectContext::GetInstance<shell::SleepController>()),
      _gameController(ProjectContext::GetInstance<game::GameController>()),
      _soundManager(ProjectContext::GetInstance<shell::SoundManager>()),
      _inputController(ProjectContext::GetInstance<board::InputController>()) {}

void GameWindowController::Open(const GameWindowSettings& settings) {
    _gameInstance = settings.GameInstance;
    // The callbacks read `_gameInstance` through `this` when they are called, so the controller
    // must still exist then.
    View().Init(_gameInstance, {[this] { _gameController->OnLevelCompleted(*_gameInstance); },
                                [this] { _gameController->OpenWinScreen(*_gameInstance, Manager()); }});
}

void GameWindowController::OnSubscribe() {
    // The key asks the game first whether it may act, while the button goes straight to `Back`,
    // which has checks of its own.
    Manager().SetOnEscape([this] {
        if (View().Dependencies().GameInstanceBehaviour->IsBackKeyActive()) Back();
    });
    View().Subscribe([this] { Back(); }, [this] { Settings(); });
    if (_sleepController) _sleepController->EnableForceQuit = true;
    // Gives up the hold that `OnUnsubscribe` took, so that the banner may show again.
    _withoutBanner.end();
}

void GameWindowController::OnUnsubscribe() {
    if (_sleepController) _sleepController->EnableForceQuit = false;
    if (_adsManager) _withoutBanner = _adsManager->KeepBannerAway();
}

void GameWindowController::Back() {
    // The key is as deaf as the button: a reward, for one, is still on its way just after its advertisement.
    if (_inputController->AreMultipleTouchesRegistered() || View().Dependencies().ButtonsContainer->IsLocked()) return;
    _soundManager->PlayButtonClick();
    // The input is let go before the window starts to hide, and the game controller hears of it
    // last.
    Unsubscribe();
    Hide(false, true, {});
    _gameController->OnGameScreenBackClick(*_gameInstance);
}

// Unlike `Back`, this asks whether an advertisement is showing, not whether the buttons are
// locked.
void GameWindowController::Settings() {
    if (_inputController->AreMultipleTouchesRegistered() || View().Dependencies().IsAdShowing()) return;
    _soundManager->PlayButtonClick();
    platform::QuilloraAnalytics::Create("app_settings_click").Send(true, "Settings");
    menus::SettingsWindowController::OpenOver(Manager(), ScreenId());
}

}  // namespace quillora::session
