#pragma once

#include <memory>

#include "engine/base/Ref.h"
#include "engine/motion/Routine.h"
#include "game/model/GameInstance.h"
#include "screens/board/GameStateMonitor.h"

namespace engine {
class Camera;
}
namespace quillora::platform {
class IConfigController;
}
namespace quillora::ui {
class SafeAreaContent;
}
namespace quillora::shell {
class IVibrationManager;
class SoundManager;
}  // namespace quillora::shell
namespace quillora::game {
class DudurazarAnalytics;
class SaveDataManager;
}  // namespace quillora::game

namespace quillora::board {

class DynamicOffsetController;
class GameInstanceAnimations;
class GameViewPoolsContainer;
class GameWindowButtonsContainer;
class GameWindowStyleController;
class GridView;
class InputController;
class OpponentView;
class ScoreboardView;
class UserLetterHandBehaviour;
class ZoomBehaviour;

/// What the pieces of the board know of each other and of the game that they show. Each gets it when the screen is set
/// up and keeps it as a `Ref`. The session fills it in, and answers the few questions that reach beyond the board.
class BoardDependencies : public engine::Tracked {
public:
    std::shared_ptr<game::GameInstance> GameInstance;
    std::shared_ptr<game::BaseGameInstanceSaver> GameInstanceSaver;
    board::GameStateMonitor GameStateMonitor;

    // Of the screen.
    engine::Ref<engine::Camera> Camera;
    engine::Ref<ui::SafeAreaContent> SafeArea;
    engine::Ref<GameViewPoolsContainer> PoolsContainer;
    engine::Ref<GameWindowStyleController> StyleController;
    engine::Ref<board::GridView> GridView;
    engine::Ref<board::ScoreboardView> ScoreboardView;
    engine::Ref<board::OpponentView> OpponentView;
    engine::Ref<board::UserLetterHandBehaviour> UserLetterHandBehaviour;
    engine::Ref<board::ZoomBehaviour> ZoomBehaviour;
    engine::Ref<board::DynamicOffsetController> DynamicOffsetController;
    engine::Ref<GameInstanceAnimations> Animations;
    engine::Ref<GameWindowButtonsContainer> ButtonsContainer;

    // Of the application.
    engine::Ref<game::SaveDataManager> SaveDataManager;
    engine::Ref<platform::IConfigController> NimboConfig;
    engine::Ref<shell::SoundManager> SoundManager;
    engine::Ref<shell::IVibrationManager> VibrationManager;
    engine::Ref<game::DudurazarAnalytics> DudurazarAnalytics;
    engine::Ref<board::InputController> InputController;

    /// The start sequence has shown the game.
    virtual bool IsGameStarted() const = 0;
    /// Runs it for as long as the session's turns run.
    virtual engine::RoutineHandle Start(engine::Routine routine) = 0;
    /// Deals what the first game's script says, or ordinary letters where it is silent.
    virtual void RefillEmptyLetterInHandForTutorial(game::PlayerType player) = 0;
    /// The ending has been played. Only the first call counts.
    virtual void InvokeWinScreen() = 0;
};

}  // namespace quillora::board
