/*
 * Drives the scripted first game by one step counter, which lives in the game instance. Each move
 * of the player or the opponent raises it by one, and its present value picks the letters to deal,
 * the opponent's move and the moment of the lesson. Where the script has nothing for a step, or
 * its move no longer fits the grid, the usual refill and a low-scoring move take over. The
 * opponent's answer to the player's free move ends the script and saves that.
 */
#include "screens/session/tutorial/TutorialBehaviour.h"

#include "engine/app/Application.h"
#include "engine/base/Random.h"
#include "game/analytics/DudurazarAnalytics.h"
#include "game_data/saves/SaveDataManager.h"
#include "screens/board/tiles/UserLetterHandBehaviour.h"
#include "screens/session/GameInstanceDependencies.h"
#include "screens/session/GameInstanceViewComponents.h"
#include "screens/session/tutorial/TutorialViewController.h"
#include "shell/tutorial/TutorialSettings.h"

namespace quillora::session {

namespace {

using game::PlayerType;

// Every move is a step. The opponent opens, in answer to an empty move; then comes the lesson, and one move alone.
constexpr std::uint8_t LessonStep = 2, AfterLessonStep = 3, LastStep = 5, CompletedStep = 255;
/// Of the move alone, in analytics.
constexpr std::string_view FreeMoveScreen = "4";

}  // namespace

// A reference into the game instance, so that assigning or incrementing it changes the game's own
// step.
std::uint8_t& TutorialBehaviour::CurrentTutorialStep() const {
    return _dependencies.GameInstance->CurrentTutorialStep;
}

void TutorialBehaviour::SetupTutorial() {
    _dependencies.ViewComponents->TutorialController->Init(_dependencies);
}

void TutorialBehaviour::LoadTutorial() {
    CurrentTutorialStep() = _dependencies.SaveDataManager->TutorialProgress.CurrentTutorialStep();
}

bool TutorialBehaviour::IsLessonDue() const {
    return !_dependencies.IsTutorialCompleted() && CurrentTutorialStep() == LessonStep;
}

bool TutorialBehaviour::TryShowTutorial() {
    if (!IsLessonDue()) return false;
    _dependencies.ViewComponents->TutorialController->Show(TutorialType::Gameplay);
    return true;
}

void TutorialBehaviour::RefillEmptyLetterInHandForTutorial(PlayerType player) {
    game::GameInstance& game = *_dependencies.GameInstance;
    // The script's letters are set as the hand; without any for this step, only empty places are
    // filled.
    if (const auto letters = TryGetTutorialLetters(player))
        game.SetHandLetters(player, *letters);
    else
        game.RefillEmptyLetterInHand(player);
}

std::optional<std::u16string> TutorialBehaviour::TryGetTutorialLetters(PlayerType player) const {
    const shell::TutorialSettings& script = *_dependencies.TutorialSettings;
    const auto& hands =
        player == PlayerType::User ? script.PlayerTutorialHandSettings : script.OpponentTutorialHandSettings;
    auto letters = hands.TryGetStepLetters(CurrentTutorialStep());
    // Only ever shortens: with a hand size of 7, nine letters become seven, while five stay five
    // and aren't padded.
    if (letters)
        letters->resize(std::min<std::size_t>(letters->size(), _dependencies.GameInstance->Setup.LetterHandSize));
    return letters;
}

void TutorialBehaviour::OnUserTutorialMove() {
    // Compares the raised value, so the event goes out once, on the move that turns 4 into 5.
    if (++CurrentTutorialStep() == LastStep)
        _dependencies.DudurazarAnalytics->SendTutorialAction(FreeMoveScreen,
                                                             _dependencies.UserProfileManager->Locale());
}

MoveResults TutorialBehaviour::MakeBotTutorialMove() {
    const bool isScripted = !_dependencies.IsTutorialCompleted();
    // Still the step before this move is counted: the opponent is answering the lesson, and the
    // player's move alone comes next.
    if (isScripted && CurrentTutorialStep() == AfterLessonStep)
        _dependencies.DudurazarAnalytics->SendTutorialDisplay(FreeMoveScreen,
                                                              _dependencies.UserProfileManager->Locale());
    MoveResults results = isScripted ? PerformBotMove() : MakeBotTutorialMoveUsual();
    // Counted between move and refill: the move is looked up by the old step, while the refill
    // already finds the new one.
    if (isScripted) ++CurrentTutorialStep();
    _dependencies.UserLetterHandBehaviour->TryRefillEmptyLetterInHand(PlayerType::Opponent);
    // The player's move alone has made it 5 and this answer makes it 6, so a test for equality
    // would miss the end.
    if (isScripted && CurrentTutorialStep() >= LastStep) Complete();
    return results;
}

MoveResults TutorialBehaviour::PerformBotMove() {
    const auto* scripted =
        _dependencies.TutorialSettings->BotTutorialMoveSettings.TryGetStepMove(CurrentTutorialStep());
    if (!scripted) return MakeBotTutorialMoveUsual();
    std::vector<game::LetterMove> moves;
    for (const shell::TutorialBotMove& move : scripted->Moves) moves.push_back(move.ToLetterMove());
    // Without the lesson, the player may have taken that cell.
    const game::GridData& grid = _dependencies.GameInstance->Grid;
    // The grid is asked whether it contains the position before it is indexed. One taken cell is
    // enough to drop the whole scripted move.
    const auto isOpen = [&](const game::LetterMove& move) {
        return grid.Contains(move.Position) && grid[move.Position].State == game::CellState::Unfilled;
    };
    return std::ranges::all_of(moves, isOpen) ? _dependencies.GameInstance->ProceedBotMove(moves)
                                              : MakeBotTutorialMoveUsual();
}

MoveResults TutorialBehaviour::MakeBotTutorialMoveUsual() {
    game::GameInstance& game = *_dependencies.GameInstance;
    // Drawn once for both arguments below, so that they can't differ.
    const int score = engine::app().random().between(1, 2);
    return game.ProceedBotMove(
        game.MoveScoreCalculator.GetMovesForScore(game.LetterHands[PlayerType::Opponent].Letters(), score, score));
}

void TutorialBehaviour::Complete() {
    auto& progress = _dependencies.SaveDataManager->TutorialProgress;
    progress.SetTutorialCompleted(true);
    progress.Save(true);
    // Equals none of the steps tested above, so neither the lesson nor the free move's events come
    // up again in this game.
    CurrentTutorialStep() = CompletedStep;
    _dependencies.DudurazarAnalytics->SendTutorialFinish(_dependencies.UserProfileManager->Locale());
}

}  // namespace quillora::session
