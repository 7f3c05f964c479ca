#pragma once

#include "screens/session/turns/GameInstanceMoveProcessor.h"

namespace quillora::session {

/// Follows the script of the first game: it counts the steps, deals the letters and makes the opponent's moves.
class TutorialBehaviour {
public:
    static constexpr std::uint32_t LevelId = 1;

    explicit TutorialBehaviour(GameInstanceDependencies& dependencies) : _dependencies(dependencies) {}

    void SetupTutorial();
    /// For a game that is gone on with.
    void LoadTutorial();

    /// The player's next move is the one that is taught.
    bool IsLessonDue() const;
    /// True when the lesson has begun; it takes care of the controls then.
    bool TryShowTutorial();

    void RefillEmptyLetterInHandForTutorial(game::PlayerType player);
    /// The hand that the script deals in the present step, if any.
    std::optional<std::u16string> TryGetTutorialLetters(game::PlayerType player) const;
    /// Before the move is submitted.
    void OnUserTutorialMove();
    /// After the script has ended, the opponent plays for a point or two.
    MoveResults MakeBotTutorialMove();

private:
    std::uint8_t& CurrentTutorialStep() const;
    MoveResults PerformBotMove();
    MoveResults MakeBotTutorialMoveUsual();
    void Complete();

    GameInstanceDependencies& _dependencies;
};

}  // namespace quillora::session
