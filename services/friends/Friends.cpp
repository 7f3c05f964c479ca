/*
 * Routes requests to one of three servers by the first part of the path, and lets tests play the
 * other players' parts. Everything goes through change, which loads one World from the store,
 * hands it to the edit and writes it back whole. An exception from the edit skips the write.
 */
#include "services/friends/Friends.h"

#include "modules/multiplayer/Constants.h"
#include "modules/multiplayer/protocol/MainServerRecords.h"
#include "services/friends/Servers.h"

namespace services {

using namespace quillora;
using namespace friends;
using engine::Value;

namespace {

constexpr char Document[] = "friends";
constexpr std::pair<std::string_view, HttpAnswer (*)(const Call&)> All[] = {
    {"main", answerMainServer}, {"game", answerGameServer}, {"push", answerPushServer}};

HttpAnswer refuse(const Refused& reason) {
    multiplayer::ResponseData answer;
    answer.errors = {reason.what()};
    return {.status = multiplayer::MultiplayerConstants::ResponseCode::Error,
            .body = json::ToValue(answer).text(),
            .headers = {{"Content-Type", "application/json"}}};
}

}  // namespace

HttpAnswer Friends::answer(const HttpRequest& request, int renewals) {
    // The path must begin with Path. Of "/friends/game/x" the 9 characters of the prefix go, then
    // the name is "game" and the server gets "/x".
    const std::string_view path = std::string_view(request.path).substr(std::size(Path) - 1);
    const std::string_view name = path.substr(0, path.find('/'));
    const auto server = std::ranges::find(All, name, [](const auto& each) { return each.first; });
    if (server == std::end(All)) return {.status = 404};
    HttpAnswer answer;
    try {
        change([&](const Servers& servers) {
            // Comes before the server's answer, so that this shows their moves. If the server then
            // refuses, these moves aren't stored either.
            servers.letOwnFriendsPlay();
            answer = server->second({servers, request, std::string(path.substr(name.size())), renewals});
        });
        return answer;
    } catch (const Refused& refused) {
        return refuse(refused);
    }
}

std::string Friends::join(const std::string& player, const std::string& name) {
    std::string room;
    change([&](const Servers& servers) {
        const std::string guest = newId();
        servers.world.players[guest] = {.name = name};
        // For an unknown player at() throws, and then the guest isn't kept either.
        Game& game = servers.beginGame(guest, player, servers.world.players.at(player).locale);
        servers.playTurn(game, 1);
        room = game.room;
    });
    return room;
}

void Friends::moveNow(const std::string& player, int letters) {
    change([&](const Servers& servers) {
        for (Game& game : servers.world.games)
            if (const int me = game.placeOf(player); me >= 0 && game.turn != me && !game.isFinished())
                servers.playTurn(game, letters);
    });
}

void Friends::leaveLastCell(const std::string& room, const std::string& player) {
    change([&](const Servers& servers) {
        // The room must exist here, whereas finishNow does nothing without one.
        Game& game = *servers.world.gameIn(room);
        while (std::ranges::count(game.cells, '0') > 1) servers.playTurn(game, 1);
        game.turn = game.placeOf(player);
        // Both hands are emptied first, so that the letter of the last open cell counts as free.
        // The player's hand then holds that letter and four empty places.
        game.hands = {Board::Hand(), Board::Hand()};
        std::mt19937 random;
        servers.boardOf(game).refill(game.hands[game.turn], {}, game.cells, random);
    });
}

void Friends::finishNow(const std::string& room) {
    change([&](const Servers& servers) {
        Game* game = servers.world.gameIn(room);
        while (game && !game->isFinished()) servers.playTurn(*game, Board::HandSize);
    });
}

void Friends::change(const std::function<void(const Servers&)>& edit) {
    _store.change(Document, [&](Value& document) {
        World world;
        json::FromValue(document, world);
        // The world ends with this call, so an edit must not keep references into it. Nor may it
        // use the store, whose lock is held meanwhile.
        edit({_content, _clock, world});
        document = json::ToValue(world);
    });
}

}  // namespace services
