#pragma once

#include <algorithm>
#include <map>

#include "core/json/Json.h"
#include "modules/multiplayer/data/SavedRecords.h"
#include "services/friends/Board.h"

// What the servers keep. All of it is one document, as most requests concern two players and their games.
namespace services::friends {

struct Player {
    std::string qaid;  ///< of the installation that has registered the player first
    std::string name, locale;
    std::string code;  ///< with which a friend can join; another one once it is used
    std::string pushToken;

    REFLECT(Player, (), qaid, name, locale, code, pushToken)
};

/// The first of the two players has begun it. Hands and scores are in the players' order.
struct Game {
    std::string room, session, locale;
    std::uint32_t level = 0, version = 0;
    std::vector<std::string> players;
    std::vector<std::int32_t> scores{0, 0};
    std::vector<Board::Hand> hands{Board::Hand(), Board::Hand()};
    std::string cells;  ///< see `Board`
    int turn = 0;       ///< whose it is
    std::int64_t movedAt = 0;
    int moves = 0;

    bool isFinished() const { return Board::isFull(cells); }
    /// -1 for somebody else.
    int placeOf(const std::string& player) const {
        const auto found = std::ranges::find(players, player);
        return found == players.end() ? -1 : static_cast<int>(found - players.begin());
    }

    REFLECT(Game, (), room, session, locale, level, version, players, scores, hands, cells, turn, movedAt, moves)
};

struct World {
    std::map<std::string, Player> players;
    std::vector<Game> games;  ///< the newest last

    Game* gameIn(const std::string& room) {
        const auto found = std::ranges::find(games, room, &Game::room);
        return found == games.end() ? nullptr : &*found;
    }

    REFLECT(World, (), players, games)
};

}  // namespace services::friends
