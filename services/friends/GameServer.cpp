/*
 * Answers the clients' moves, swaps and questions about a game. The path and the hash are checked
 * first, then the header of the record picks a handler, which reads the whole body again as its
 * own record. Handlers find the game with gameOf, refuse before they change anything, and
 * otherwise end with the state as the asking player sees it.
 */
#include "modules/multiplayer/Constants.h"
#include "modules/multiplayer/protocol/MultiplayerDataSerializer.h"
#include "services/Bodies.h"
#include "services/friends/Servers.h"

namespace services::friends {

using namespace quillora;
using namespace multiplayer;
using multiplayer::GameState;

namespace {

GameResponseData stateFor(const Call& call, const Game& game, int me) {
    const Board board = call.boardOf(game);
    // The two places of a game are 0 and 1, so 1 - me is the opponent.
    GameState state{
        .Active = game.turn == me,
        .Finished = game.isFinished(),
        .Scores = {static_cast<std::uint16_t>(game.scores[me]), static_cast<std::uint16_t>(game.scores[1 - me])},
        .OpponentHand = game.hands[1 - me],
        .Hand = game.hands[me],
        .Width = static_cast<std::uint8_t>(board.width()),
        .Height = static_cast<std::uint8_t>(board.height())};
    for (const char cell : game.cells)
        state.Field.push_back(cell == '0' ? GameState::EmptyCell : static_cast<std::byte>(cell));
    return {.Success = true, .GameState = state};
}

GameResponseData refusal(std::string error) {
    return {.Success = false, .Errors = {std::move(error)}};
}

/// The game that a request names, and the player's place in it.
std::pair<Game*, int> gameOf(const Call& call, const auto& body) {
    Game* game = call.world.gameIn(UUID::FromBytes(body.RoomId));
    // A wrong session, or a user who isn't in the game, looks the same to the caller as an unknown
    // room: null and -1.
    const int me = game && game->session == UUID::FromBytes(body.SessionId) ? game->placeOf(call.user()) : -1;
    return {me < 0 ? nullptr : game, me};
}

/// All of the move, or nothing.
bool fillCells(const Board& board, Game& game, const Bytes& places) {
    // Works on a copy, so a bad place halfway leaves the game as it was. Places come in pairs of
    // row and column: 3, 2 is column 2 of row 3. The same cell twice fails, and a move without
    // places passes.
    std::string cells = game.cells;
    if (places.size() % 2 != 0) return false;
    for (std::size_t i = 0; i < places.size(); i += 2)
        if (!board.open(cells, std::to_integer<int>(places[i + 1]), std::to_integer<int>(places[i]))) return false;
    game.cells = cells;
    return true;
}

GameResponseData answerMove(const Call& call) {
    const auto move = recordOf<GameActionRequestData>(call.request);
    const auto [game, me] = gameOf(call, move);
    if (!game) return refusal("move: game not found");
    if (game->turn != me || game->isFinished()) return refusal("move: not your turn");
    if (!fillCells(call.boardOf(*game), *game, move.Chars)) return refusal("move: the cells aren't open");
    // The client's score is the new total, not an addition, and it is taken only after fillCells
    // has accepted the places.
    game->scores[me] = static_cast<std::int16_t>(move.Score);
    game->hands[me] = move.Hand;
    // Comes before stateFor, so that the answer tells whose turn it is now.
    call.endTurn(*game);
    return stateFor(call, *game, me);
}

GameResponseData answerSwap(const Call& call) {
    const auto swap = recordOf<GameSwapRequestData>(call.request);
    const auto [game, me] = gameOf(call, swap);
    if (!game) return refusal("swap: game not found");
    if (game->turn != me || game->isFinished()) return refusal("swap: not your turn");
    // Unlike a move, a swap doesn't call endTurn, so the player stays on turn.
    game->hands[me] = swap.Hand;
    return stateFor(call, *game, me);
}

GameResponseData answerState(const Call& call) {
    const auto [game, me] = gameOf(call, recordOf<GameRequestData>(call.request));
    return game ? stateFor(call, *game, me) : refusal("get_game: game not found");
}

}  // namespace

HttpAnswer answerGameServer(const Call& call) {
    if (call.path != MultiplayerConstants::Network::GameStateApiEndpoint) return {.status = 404};
    call.checkHash("prodGameHashSalt", call.request.body);
    storage::ByteReader reader(std::as_bytes(std::span(call.request.body)));
    switch (storage::SerializationHeader::Deserialize(reader).PayloadType) {
        case GameRequestData::record.container.value:
            return answerWith(answerState(call));
        case GameActionRequestData::record.container.value:
            return answerWith(answerMove(call));
        case GameSwapRequestData::record.container.value:
            return answerWith(answerSwap(call));
        default:
            // Thrown rather than answered, so Friends::answer stores nothing and sends an error.
            throw Refused("unknown request");
    }
}

}  // namespace services::friends
