/*
 * Merges the server's state of a room into the game saved on the device and builds the entry data
 * that a level starts from. The state is first checked against the level, before any save is
 * touched. Then scores, turn, opened cells and hand are taken over, tiles left from a finished
 * turn are dropped, and the result is saved before it is returned.
 */
#include "app/modules/multiplayer/MultiplayerEntryDataProvider.h"

#include "app/modules/multiplayer/Converter.h"
#include "core/extensions/Unicode.h"

namespace quillora::app {

using game::GridPosition;
using game::PlayerType;
using multiplayer::GameState;

namespace {

// The grid must have the very size of the level: a 9 by 11 state is refused for an 11 by 9 level.
bool FitsLevel(const GameState& state, const game::LevelConfig& level) {
    return state.IsWhole() && state.Width == level.Size.x && state.Height == level.Size.y;
}

/// The game knows no score below 0.
std::uint16_t KeptScore(int score) {
    // Clamped before the cast, as a negative number would wrap in an unsigned type: -1 would
    // become 65535.
    return static_cast<std::uint16_t>(std::max(score, 0));
}

bool IsBlank(std::u16string_view hand) {
    return hand.find_first_not_of(u" \t\r\n") == std::u16string_view::npos;
}

std::ptrdiff_t CountLetters(std::u16string_view hand) {
    return std::ranges::count_if(hand, [](char16_t letter) { return letter != 0; });
}

/// A difference of more cells than a hand has letters comes from several turns, of which the last one isn't known.
bool MergeOpenedCells(game::GameInstanceData& saved, const std::vector<GridPosition>& server) {
    constexpr std::size_t MostLetters = 5;
    // Read before SetOpenedPositions replaces them, or there would be nothing to compare with. If
    // 10 cells were known and the server has 13, the 3 new ones become the last move; with 17, the
    // 7 new ones leave it as it was, yet the answer is still true.
    const auto known = saved.GetOpenedPositions();
    std::vector<GridPosition> opened;
    for (const GridPosition cell : server)
        if (!std::ranges::count(known, cell)) opened.push_back(cell);
    saved.SetOpenedPositions(server);
    if (!opened.empty() && opened.size() <= MostLetters) saved.SetLastMove(opened);
    return !opened.empty();
}

bool MergeHand(game::GameInstanceData& saved, std::u16string_view server) {
    // A blank hand from the server keeps the saved one and doesn't count as a change.
    if (IsBlank(server)) return false;
    const std::string hand = extensions::ToUtf8(server);
    return std::exchange(saved.UserHand, hand) != hand;
}

}  // namespace

MultiplayerEntryDataProvider::EntryData MultiplayerEntryDataProvider::TryGetEntryData(
    const game::LevelConfig& level, const multiplayer::MultiplayerActiveGameData& room) const {
    const GameState& server = room.InitialGameState;
    if (!FitsLevel(server, level)) return nullptr;
    auto& games = _saves->GamesInProgress;
    game::GameInstanceData* saved = games.Multiplayer.Get(level.VexaData, room.RoomId);
    // Noted before Create, after which a new game can't be told from a saved one.
    const bool isNewGame = !saved;
    if (isNewGame) saved = &games.Multiplayer.Create(level.VexaData, room.RoomId);

    saved->LevelId = level.VexaData.LevelId;
    saved->LevelVersion = level.VexaData.Version;
    saved->UserScore = KeptScore(server.PlayerScore());
    saved->OpponentScore = KeptScore(server.OpponentScore());
    saved->IsUserLastMove = !server.Active;

    const auto filledCells = Converter::GetFilledCells(server);
    const std::u16string opponentHand = Converter::GetHand(server, PlayerType::Opponent);
    // Both merges run as statements of their own: inside the || below, the hand would be left
    // unmerged whenever an earlier operand is true.
    const bool areCellsOpened = MergeOpenedCells(*saved, filledCells);
    const bool isHandChanged = MergeHand(*saved, Converter::GetHand(server, PlayerType::User));
    // Tiles that lay on the board belong to a turn that is over.
    if (saved->IsUserLastMove || areCellsOpened || isHandChanged) saved->PreSubmitLetters.clear();

    // The opponent's letters may be all that the grid still needs.
    const auto cellsLeft = level.OpenCellsCount() - std::ssize(filledCells) - CountLetters(opponentHand);
    // If 60 cells are open in the level, 56 are filled and the opponent holds 4 letters, 60 - 56 -
    // 4 = 0 are left and the user's hand is emptied.
    if (cellsLeft < 1 && CountLetters(extensions::ToUtf16(saved->UserHand)) > 0) saved->UserHand.clear();
    games.Save();
    return std::make_shared<game::MultiplayerGameInstanceEntryData>(*saved, opponentHand, isNewGame);
}

}  // namespace quillora::app
