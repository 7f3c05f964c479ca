#include "screens/session/GameInstanceAnalytics.h"

#include <fmt/ranges.h>

#include "core/extensions/Unicode.h"
#include "game/analytics/DudurazarAnalytics.h"
#include "game/model/analytics/GameHandledException.h"
#include "game_data/games/GameInstanceSavers.h"
#include "screens/session/GameInstanceDependencies.h"
#include "screens/session/GameWindowController.h"
#include "screens/session/swaps/SwapBehaviour.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::session {

namespace {

/// A move of so many right tiles is a clear.
constexpr std::size_t TilesOfAClear = 5;

void AddOnce(std::vector<std::u16string>& words, const std::u16string& word) {
    if (!word.empty() && std::ranges::count(words, word) == 0) words.push_back(word);
}

}  // namespace

GameInstanceAnalytics::GameInstanceAnalytics(GameInstanceDependencies& dependencies) : _dependencies(dependencies) {
    dependencies.Timer.OnSecondElapsed.subscribe(this, &GameInstanceAnalytics::TryIncrementTimers);
}

void GameInstanceAnalytics::Unsubscribe() {
    _dependencies.Timer.OnSecondElapsed.unsubscribe(this, &GameInstanceAnalytics::TryIncrementTimers);
}

void GameInstanceAnalytics::TryIncrementTimers() {
    auto* counters = _dependencies.GameInstanceSaver->AnalyticsData();
    if (!counters || _dependencies.IsAdShowing()) return;
    if (dynamic_cast<GameWindowController*>(_dependencies.WindowsManager->GetTop())) ++counters->Time1S;
    if (_dependencies.GameStateMonitor.IsStable() || _dependencies.SwapBehaviour->IsSwapPopupShown())
        ++counters->LastMoveData.Time1S;
}

void GameInstanceAnalytics::AddMoveResults(Results results) {
    auto* counters = _dependencies.GameInstanceSaver->AnalyticsData();
    if (!counters) return;
    auto& progress = _dependencies.SaveDataManager->ProgressAnalytics;
    ++counters->Moves;
    progress.SetUserMovesAmount(progress.UserMovesAmount() + 1);
    _dependencies.DudurazarAnalytics->TryToSendSubmittedWords();

    if (results.size() >= TilesOfAClear && !HasMistake(results)) ++counters->Clears;
    counters->TilesPlaced += results.size();
    counters->TilesPlacedRight += std::ranges::count_if(results, &game::MoveResult::IsRight);
    counters->WordsPlaced += GetWordsCountFromMoves(results);
    _dependencies.GameInstanceSaver->Save();
}

int GameInstanceAnalytics::GetWordsCountFromMoves(Results results) {
    int words = 0;
    for (const game::MoveResult& result : results)
        words += std::ranges::count_if(result.Words, [](const game::WordScore& word) { return word.Score > 0; });
    return words;
}

void GameInstanceAnalytics::SendGameMistake(Results results) {
    const auto* counters = _dependencies.GameInstanceSaver->AnalyticsData();
    if (!counters) return;
    int mistakes = 0;
    std::vector<std::u16string> words;
    for (const game::MoveResult& result : results) {
        if (result.IsRight()) continue;
        ++mistakes;
        AddWordsThrough(result.Move.Position, words);
    }
    std::string list;
    for (const auto& word : words) list += (list.empty() ? "" : ", ") + extensions::ToUtf8(word);
    _dependencies.DudurazarAnalytics->SendGameMistake(_dependencies.GameInstance.get(), *counters, std::ssize(results),
                                                      mistakes, list);
}

void GameInstanceAnalytics::TrackMoveData(Results results) {
    auto* counters = _dependencies.GameInstanceSaver->AnalyticsData();
    if (!counters) return;
    std::u16string tiles, wrongTiles;
    std::vector<std::u16string> rightWords, wrongWords;
    for (const game::MoveResult& result : GetOrderedMoveResults(results, counters->LastMoveData.TilesMoveOrder)) {
        tiles += result.Move.Letter;
        if (result.CostsPoints()) {
            wrongTiles += result.Move.Letter;
            AddWordsThrough(result.Move.Position, wrongWords);
            continue;
        }
        for (const game::WordScore& word : result.Words)
            if (word.Score > 0) AddOnce(rightWords, word.Word.Text);
    }
    _dependencies.DudurazarAnalytics->SendGameMove(_dependencies.GameInstance.get(), *counters, std::ssize(tiles),
                                                   std::ssize(tiles) - std::ssize(wrongTiles), std::ssize(rightWords),
                                                   rightWords, wrongWords, tiles, wrongTiles);
    counters->LastMoveData.Reset();
}

std::vector<game::MoveResult> GameInstanceAnalytics::GetOrderedMoveResults(
    Results results, std::span<const std::uint8_t> tilesMoveOrder) const {
    if (tilesMoveOrder.size() != results.size()) return {results.begin(), results.end()};
    std::vector<int> indexes;
    for (const game::MoveResult& result : results) indexes.push_back(result.Move.LetterIndexInHand);
    if (!std::ranges::is_permutation(indexes, tilesMoveOrder)) {
        game::SendGameHandledException(
            {"TilesMoveOrder", game::GameHandledExceptionReason::invalid_value,
             fmt::format("Saved TilesMoveOrder doesn't suit user move results. TileMoveOrder: {}, Move: {}",
                         fmt::join(tilesMoveOrder, ", "), fmt::join(indexes, ", "))});
        return {results.begin(), results.end()};
    }
    std::vector<game::MoveResult> ordered;
    for (const int index : tilesMoveOrder)
        ordered.push_back(results[std::ranges::find(indexes, index) - indexes.begin()]);
    return ordered;
}

void GameInstanceAnalytics::AddWordsThrough(game::GridPosition cell, std::vector<std::u16string>& words) const {
    for (const game::Word& word : _dependencies.GameInstance->WordFinder.GetWordsByPosition(cell))
        AddOnce(words, word.Text);
}

}  // namespace quillora::session
