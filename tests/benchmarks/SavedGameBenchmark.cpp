// A saved game through our records and through Protocol Buffers, the same data in the same run; then what the player
// waits for when it goes to the disk.
#include <benchmark/benchmark.h>

#include "saved_game.pb.h"
#include "storage/LocalStorage.h"
#include "storage/SavedGame.h"

namespace {

using quillora::storage::GeneratedContainer;
using quillora::storage::test::SavedGame;

// Copies field by field, so that both formats carry the same content. A field added to the record
// has to be added here too, or Protocol Buffers would have less to write and the comparison would
// be uneven.
saved::SavedGame sameForProtobuf(const SavedGame& game) {
    saved::SavedGame same;
    for (const auto& [key, match] : game.Matches) {
        // Looking up a key that isn't there creates its entry, which the lines below then fill in
        // place.
        auto& to = (*same.mutable_matches())[key];
        to.set_balance_config_id(match.BalanceConfigId);
        to.set_level_id(match.LevelId);
        to.set_user_score(match.UserScore);
        to.set_opponent_score(match.OpponentScore);
        to.set_user_hand(match.UserHand);
        to.mutable_opened_positions()->Add(match.OpenedPositions.begin(), match.OpenedPositions.end());
        to.set_is_user_last_move(match.IsUserLastMove);
        to.mutable_last_move()->Add(match.LastMove.begin(), match.LastMove.end());
        to.set_bot_type(match.BotType);
        to.mutable_pre_submit_letters()->Add(match.PreSubmitLetters.begin(), match.PreSubmitLetters.end());
        to.set_level_version(match.LevelVersion);
        const auto& counters = match.Counters;
        auto& toCounters = *to.mutable_counters();
        toCounters.set_hints(counters.Hints);
        toCounters.set_moves(counters.Moves);
        toCounters.set_tiles_placed(counters.TilesPlaced);
        toCounters.set_tiles_placed_right(counters.TilesPlacedRight);
        toCounters.set_words_placed(counters.WordsPlaced);
        toCounters.set_time(counters.Time);
        auto& toLastMove = *toCounters.mutable_last_move();
        for (const auto& [tile, amount] : counters.LastMoveData.SwappedTiles)
            (*toLastMove.mutable_swapped_tiles())[tile] = amount;
        // Given with its length, so a zero among the bytes doesn't end it early.
        toLastMove.set_tiles_move_order(counters.LastMoveData.TilesMoveOrder.data(),
                                        counters.LastMoveData.TilesMoveOrder.size());
    }
    return same;
}

// The game is made before the loop, so only the writing is timed.
void WriteRecord(benchmark::State& state) {
    const auto game = SavedGame::withMatches(state.range(0));
    for (auto _ : state) benchmark::DoNotOptimize(GeneratedContainer<SavedGame>::SerializeContainer(game));
}
void WriteProtobuf(benchmark::State& state) {
    // The conversion is done once, ahead of the loop, and isn't charged to Protocol Buffers.
    const auto game = sameForProtobuf(SavedGame::withMatches(state.range(0)));
    for (auto _ : state) benchmark::DoNotOptimize(game.SerializeAsString());
}
void ReadRecord(benchmark::State& state) {
    // Written by the same code that then reads it, once and outside the timing.
    const auto bytes = GeneratedContainer<SavedGame>::SerializeContainer(SavedGame::withMatches(state.range(0)));
    for (auto _ : state) benchmark::DoNotOptimize(GeneratedContainer<SavedGame>::DeserializeContainer(bytes));
}
void ReadProtobuf(benchmark::State& state) {
    const auto bytes = sameForProtobuf(SavedGame::withMatches(state.range(0))).SerializeAsString();
    for (auto _ : state) {
        // A new message each round, so that none can reuse the memory of the one before; the
        // record is likewise read into a new object each time.
        saved::SavedGame game;
        benchmark::DoNotOptimize(game.ParseFromString(bytes));
    }
}

void SaveFile(benchmark::State& state) {
    engine::Application app;
    quillora::platform::NimboUtils utils;
    const quillora::storage::LocalStorage storage({}, utils);
    const auto game =
        storage.CreateDataWrapper<quillora::storage::LazyDataWrapper<SavedGame>>(app.settings().data / "save", "Game");
    // The content is set once, before the loop, so the rounds time the call to Write() and not the
    // making of the matches.
    game->Data() = SavedGame::withMatches(static_cast<int>(state.range(0)));
    double longest = 0;
    for (auto _ : state) {
        const auto start = std::chrono::steady_clock::now();
        // A save that fails marks the whole run as failed, so its time can't pass for a quick
        // save.
        if (!game->Write().IsSuccess()) state.SkipWithError("The save failed");
        // The average hides a single long wait: 99 saves of 2 ms and one of 50 average 2.48 ms,
        // but the player feels the 50.
        longest = std::max(longest,
                           std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
    }
    state.counters["longest_ms"] = longest;
}

// The same two sizes for all five, one match and forty, so the figures can be set side by side and
// show how the cost grows.
BENCHMARK(WriteRecord)->Arg(1)->Arg(40);
BENCHMARK(WriteProtobuf)->Arg(1)->Arg(40);
BENCHMARK(ReadRecord)->Arg(1)->Arg(40);
BENCHMARK(ReadProtobuf)->Arg(1)->Arg(40);
BENCHMARK(SaveFile)->Arg(1)->Arg(40);

}  // namespace
