/*
 * Copies a running game into its saved record and the player's progress stores, then lets the mode
 * do its own part. The base class does the copying, while each mode decides which record
 * `GameInstanceData()` finds. The daily, event and multiplayer savers create a record in `Init`
 * only when the lookup finds none, so a resumed game keeps the old one. `Init` has to run before a
 * save, since everything is read from the game it stores.
 */
#include "game_data/games/GameInstanceSavers.h"

#include "core/extensions/Unicode.h"
#include "core/time/VTime.h"

namespace quillora::game {

// The time is set last, so during `SaveInternal` `LastSaveTime()` still gives the previous save,
// and an exception in an earlier step leaves it unchanged.
void BaseGameInstanceSaver::Save() {
    SaveGameInstance();
    SaveUserProgress();
    SaveDataManager().ProgressAnalytics.Save(false);
    SaveInternal();
    _lastSaveTime = core::VTime::UtcNow();
}

void BaseGameInstanceSaver::SaveGameInstance() {
    auto* data = GameInstanceData();
    // Without a record nothing of the game is written, but `Save` goes on and still stores hints,
    // swaps and the tutorial step.
    if (!data) return;
    const auto& game = GameInstance();
    data->BalanceConfigId = game.Setup.BalanceConfig->ConfigId;
    data->LevelId = Level().LevelId;
    data->LevelVersion = Level().Version;
    // The record holds 16 bits for a score, so it has to stay within 0 to 65535; 65536 would be
    // stored as 0.
    data->UserScore = static_cast<std::uint16_t>(game.GetScore(PlayerType::User));
    data->OpponentScore = static_cast<std::uint16_t>(game.GetScore(PlayerType::Opponent));
    data->UserHand = extensions::ToUtf8(game.LetterHands[PlayerType::User].Letters());
    data->SetLastMovePlayer(game.LastMovePlayer);
    data->SetLastMove(game.LastMove);
    data->SetOpenedPositions(GetOpenedPositions());
    data->BotType = game.Bot.Type();
    data->IsHintActive = game.Hints.IsHintActive;
    // The tutorial puts the tiles where it wants them.
    if (SaveDataManager().TutorialProgress.IsTutorialCompleted())
        data->SetPreSubmitLetters(game.PreSubmitLettersData.LetterPositionsOnGrid);
    // Creating a record in `Init` writes nothing, so a new game first reaches the file here.
    SaveDataManager().GamesInProgress.Save();
}

void BaseGameInstanceSaver::SaveUserProgress() {
    const auto& game = GameInstance();
    auto& items = SaveDataManager().ConsumableItems;
    items.SetHints(game.Hints.HintsLeft);
    items.SetSwaps(game.Swaps.SwapsLeft);
    items.Save(false);
    auto& tutorial = SaveDataManager().TutorialProgress;
    tutorial.SetCurrentTutorialStep(game.CurrentTutorialStep);
    tutorial.Save(false);
}

GameInstanceAnalyticsData* BaseGameInstanceSaver::AnalyticsData() {
    auto* data = GameInstanceData();
    // Points into the record itself, so it must not be kept once that game is removed.
    return data ? &data->AnalyticsData : nullptr;
}

std::vector<GridPosition> BaseGameInstanceSaver::GetOpenedPositions() const {
    const auto& grid = GameInstance().Grid;
    std::vector<GridPosition> opened;
    // Goes column by column: a filled 2 by 2 grid gives (0,0), (0,1), (1,0), (1,1).
    for (int x = 0; x < grid.Width(); ++x)
        for (int y = 0; y < grid.Height(); ++y)
            if (const GridPosition position(x, y); grid[position].State == CellState::Filled)
                opened.push_back(position);
    return opened;
}

void DailyChallengeInstanceSaver::Init(game::GameInstance& game) {
    BaseGameInstanceSaver::Init(game);
    // `Create` replaces what is under the key, so without the check a game begun earlier that day
    // would be lost.
    if (!GameInstanceData()) SaveDataManager().GamesInProgress.DailyChallenge.Create(Level(), AppState().CurrentDate());
}

IDailyChallengeAppState& DailyChallengeInstanceSaver::AppState() {
    // Fetched on first use, because `Init` already needs the date for its lookup.
    if (!_appState) _appState = core::ProjectContext::GetInstance<IDailyChallengeAppState>();
    return *_appState;
}

game::GameInstanceData* DailyChallengeInstanceSaver::GameInstanceData() {
    return SaveDataManager().GamesInProgress.DailyChallenge.Get(Level(), AppState().CurrentDate());
}

float DailyChallengeInstanceSaver::ProgressForDC() const {
    const float progress = GameInstance().Progress();
    // Allows for rounding: 0.9999995 counts as full, 0.99 doesn't. A lost match at 0.99 therefore
    // still reports 0.99, while a lost one with a full grid reports 0.
    const bool isFull = std::abs(1 - progress) <= 0.000001f;
    return isFull && IsLoss(GameInstance().MatchResult()) ? 0 : progress;
}

void DailyChallengeInstanceSaver::SaveInternal() {
    // After an opponent's move nothing is reported, unless that move ended the game.
    if (GameInstance().LastMovePlayer != PlayerType::Opponent || GameInstance().IsGameCompleted())
        AppState().OnLevelProgressChanged(AppState().CurrentDate(), ProgressForDC());
}

void EventsCoreInstanceSaver::Init(game::GameInstance& game) {
    BaseGameInstanceSaver::Init(game);
    _events = core::ProjectContext::GetInstance<IEventLevelProgress>();
    // Must be set before the lookup below, as it is part of the key. It is kept for the whole
    // game, so the record stays the same even if another event becomes current.
    _event = _events->CurrentEvent();
    if (!GameInstanceData()) SaveDataManager().GamesInProgress.EventsCore.Create(Level(), _event);
}

void MultiplayerInstanceSaver::Init(game::GameInstance& game) {
    BaseGameInstanceSaver::Init(game);
    // The room id comes from the game's setup and is part of the key, so it has to be filled in
    // before `Init`.
    if (!GameInstanceData()) SaveDataManager().GamesInProgress.Multiplayer.Create(Level(), RoomId());
}

}  // namespace quillora::game
