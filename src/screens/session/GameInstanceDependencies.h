#pragma once

#include "screens/board/BoardDependencies.h"
#include "screens/board/input/InputStateMachine.h"
#include "screens/session/GameInstanceAnalytics.h"
#include "screens/session/GameInstanceInternetChecker.h"
#include "screens/session/GameInstanceTimer.h"
#include "screens/session/tutorial/TutorialBehaviour.h"

namespace quillora::platform {
class INimboAppController;
}
namespace quillora::ui {
class IWindowsManager;
}
namespace quillora::shell {
class DudurazarAdsManager;
class LocaleSettings;
class TutorialSettings;
}  // namespace quillora::shell
namespace quillora::kit {
class CommonPopups;
}
namespace quillora::game {
class GameController;
class UserProfileManager;
}  // namespace quillora::game

namespace quillora::session {

class BaseGameplayController;
class GameInstanceBehaviour;
class GameInstanceViewComponents;
class GameWindowToastController;
class GsInterBehaviour;
class HintsBehaviour;
class IMultiplayerManager;
class SwapBehaviour;

/// What a session tells its window, each thing once at most.
class GameInstanceCallbacks {
public:
    GameInstanceCallbacks(std::function<void()> gameEnd, std::function<void()> winScreen)
        : _gameEnd(std::move(gameEnd)), _winScreen(std::move(winScreen)) {}

    /// The last cell has been filled; nothing of it has been shown yet.
    void InvokeGameEnd() { InvokeOnce(_gameEnd); }
    /// The ending has been shown.
    void InvokeWinScreen() { InvokeOnce(_winScreen); }

private:
    static void InvokeOnce(std::function<void()>& action) {
        if (const auto once = std::exchange(action, nullptr)) once();
    }

    std::function<void()> _gameEnd, _winScreen;
};

/// Everything that belongs to one game on the screen. The window's view owns it and fills in its own parts; every
/// component gets it when the screen is set up and keeps it as a `Ref`.
class GameInstanceDependencies final : public board::BoardDependencies {
public:
    /// Looks up the application's services.
    GameInstanceDependencies(std::shared_ptr<game::GameInstance> gameInstance, GameInstanceCallbacks gameCallbacks);
    ~GameInstanceDependencies() override;
    /// Once the parts of the screen are filled in.
    void Initialize();
    /// The window is being destroyed.
    void Dispose();

    // Of the screen.
    engine::Ref<GameInstanceViewComponents> ViewComponents;
    engine::Ref<session::GameInstanceBehaviour> GameInstanceBehaviour;
    engine::Ref<session::GsInterBehaviour> GsInterBehaviour;
    engine::Ref<GameWindowToastController> ToastController;
    engine::Ref<session::HintsBehaviour> HintsBehaviour;
    engine::Ref<session::SwapBehaviour> SwapBehaviour;

    // Of the application.
    engine::Ref<game::GameController> GameController;
    engine::Ref<ui::IWindowsManager> WindowsManager;
    engine::Ref<game::UserProfileManager> UserProfileManager;
    engine::Ref<shell::DudurazarAdsManager> AdsManager;
    engine::Ref<kit::CommonPopups> CommonPopups;
    engine::Ref<platform::INimboAppController> NimboAppController;
    engine::Ref<IMultiplayerManager> MultiplayerManager;  ///< none where the game is built without it
    engine::Ref<const shell::LocaleSettings> LocaleSettings;
    engine::Ref<shell::TutorialSettings> TutorialSettings;

    // Its own.
    GameInstanceCallbacks GameCallbacks;
    GameInstanceTimer Timer;
    GameInstanceInternetChecker InternetChecker{Timer};
    session::GameInstanceAnalytics GameInstanceAnalytics{*this};
    session::TutorialBehaviour TutorialBehaviour{*this};
    board::InputStateMachine InputStateMachine{*this};
    BaseGameplayController& GameplayController() const { return *_gameplayController; }

    bool IsMultiplayer() const { return GameInstance->Setup.GameMode == game::GameMode::Multiplayer; }
    bool IsTutorialCompleted() const;
    /// One that covers the whole screen.
    bool IsAdShowing() const;
    /// Zooms the grid out, if need be, and waits for that.
    engine::Routine ResetZoom() const;

    bool IsGameStarted() const override;
    engine::RoutineHandle Start(engine::Routine routine) override;
    void RefillEmptyLetterInHandForTutorial(game::PlayerType player) override {
        TutorialBehaviour.RefillEmptyLetterInHandForTutorial(player);
    }
    void InvokeWinScreen() override { GameCallbacks.InvokeWinScreen(); }

private:
    std::unique_ptr<BaseGameplayController> CreateGameplayController() const;

    std::unique_ptr<BaseGameplayController> _gameplayController;
};

}  // namespace quillora::session
