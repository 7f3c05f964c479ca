#include "screens/session/turns/GameInstanceMoveProcessor.h"

#include "engine/app/Application.h"
#include "engine/platform/Saves.h"
#include "game/analytics/DudurazarAnalytics.h"
#include "game_data/games/GameInstanceSavers.h"
#include "screens/board/grid/GridCellView.h"
#include "screens/board/grid/GridView.h"
#include "screens/board/tiles/UserLetterHandBehaviour.h"
#include "screens/session/GameInstanceDependencies.h"
#include "screens/session/hints/HintsBehaviour.h"

namespace quillora::session {

using game::PlayerType;

void GameInstanceMoveProcessor::ProcessUserMove(const MoveResults& userMoveResults, bool ignoreUserMoveAnalytics) {
    game::GameInstance& game = *_dependencies.GameInstance;
    GameInstanceAnalytics& analytics = _dependencies.GameInstanceAnalytics;
    // A full board is never on the disk without what its end brings.
    const auto deed = game.IsGameCompleted() ? engine::app().saves().together() : engine::AtEnd();
    // Before the first save: a game that is cut off after that must not give the player a second move.
    SetLastMove(PlayerType::User, userMoveResults);
    PrepareForUserMove();
    // No report that fails may cost the player the move.
    using engine::guarded;
    if (!ignoreUserMoveAnalytics) guarded([&] { analytics.AddMoveResults(userMoveResults); });
    guarded([&] { HandleTutorialFirstMove(userMoveResults); });

    const bool hasMistake = HasMistake(userMoveResults);
    if (hasMistake) guarded([&] { analytics.SendGameMistake(userMoveResults); });
    game.NumberOfStepsWithoutMistakes =
        hasMistake || userMoveResults.empty() ? 0 : game.NumberOfStepsWithoutMistakes + 1;
    if (game.Setup.UserMoveTrackingEnabled && !ignoreUserMoveAnalytics)
        guarded([&] { analytics.TrackMoveData(userMoveResults); });
    FinalizeMove();
}

MoveResults GameInstanceMoveProcessor::ProcessBotMove() {
    MoveResults results = DetermineBotMove();
    SetLastMove(PlayerType::Opponent, results);
    FinalizeMove();
    return results;
}

MoveResults GameInstanceMoveProcessor::DetermineBotMove() {
    game::GameInstance& game = *_dependencies.GameInstance;
    if (game.IsGameCompleted()) return {};
    if (game.LevelConfig().LevelId() == TutorialBehaviour::LevelId)
        return _dependencies.TutorialBehaviour.MakeBotTutorialMove();
    MoveResults results = game.ProceedBotMove();
    _dependencies.UserLetterHandBehaviour->TryRefillEmptyLetterInHand(PlayerType::Opponent);
    return results;
}

void GameInstanceMoveProcessor::SetLastMove(PlayerType player, const MoveResults& results) {
    game::GameInstance& game = *_dependencies.GameInstance;
    game.LastMovePlayer = player;
    game.LastMove.clear();
    for (const game::MoveResult& result : results) game.LastMove.push_back(result.Move.Position);
}

void GameInstanceMoveProcessor::FinalizeMove() {
    if (!_dependencies.GameInstance->IsGameCompleted()) return _dependencies.GameInstanceSaver->Save();
    _dependencies.Timer.Stop();
    _dependencies.GameCallbacks.InvokeGameEnd();
}

void GameInstanceMoveProcessor::PrepareForUserMove() {
    _dependencies.HintsBehaviour->ResetHints();
    for (const auto& cell : _dependencies.GridView->CellViews()) cell->SetIsLastMove(false);
    _dependencies.GameInstance->PreSubmitLettersData.Reset();
    if (!_dependencies.GameInstance->IsGameCompleted()) _dependencies.GameInstanceSaver->Save();
}

void GameInstanceMoveProcessor::HandleTutorialFirstMove(const MoveResults& results) {
    auto& progress = _dependencies.SaveDataManager->ProgressAnalytics;
    if (!_dependencies.IsTutorialCompleted() || progress.FirstMoveAfterTutorialMade() || results.empty()) return;
    progress.SetFirstMoveAfterTutorialMade(true);
    if (const auto* counters = _dependencies.GameInstanceSaver->AnalyticsData())
        _dependencies.DudurazarAnalytics->SendGameFirstMove(_dependencies.GameInstance.get(), *counters);
}

}  // namespace quillora::session
