#pragma once

#include "services/friends/Friends.h"
#include "services/friends/Records.h"

namespace services::friends {

/// What the client is told, with the status 400.
struct Refused : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// What the three servers share.
struct Servers {
    const Content& content;
    const Clock& clock;
    World& world;

    std::string nameOf(const std::string& user) const;
    Board boardOf(const Game& game) const { return {content, game.level, game.version}; }
    /// One that the two haven't played yet, as long as there are such.
    Game& beginGame(const std::string& player, const std::string& opponent, const std::string& locale) const;
    void endTurn(Game& game) const;
    /// Whoever's turn it is places so many letters.
    void playTurn(Game& game, int letters) const;
    void letOwnFriendsPlay() const;
};

/// One request to them.
struct Call : Servers {
    const HttpRequest& request;
    std::string path;  ///< without the server's
    int renewals;      ///< of the levels

    std::string header(std::string_view name) const { return std::string(request.header(name)); }
    /// Refuses a request that names none.
    std::string user() const;
    /// Refuses a request that isn't signed. `salt` names it in the settings of the network.
    void checkHash(std::string_view salt, const std::string& signedText) const;
};

/// Players, their codes, and who plays whom.
HttpAnswer answerMainServer(const Call& call);
/// Moves.
HttpAnswer answerGameServer(const Call& call);
/// Where players want to be told of moves.
HttpAnswer answerPushServer(const Call& call);

std::string newId();
/// One of the friends that are always there; none for other users.
const Friends::Own* ownFriend(const std::string& user);

}  // namespace services::friends
