/*
 * Answers the requests that register players, hand out invite codes, begin games and list them.
 * `answerMainServer` chooses a function by the path; it works on the shared `World` and returns a
 * record as JSON, or throws `Refused`. A game begins by code or as a rematch, and both ways pass
 * `refuseSecondGame` before `answerNewGame`, so that two players get no second game while one is
 * unfinished. `answerHub` relies on that when it walks through the games.
 */
#include <set>

#include "modules/multiplayer/Constants.h"
#include "modules/multiplayer/protocol/MainServerRecords.h"
#include "services/friends/Servers.h"

namespace services::friends {

using namespace quillora;
using namespace multiplayer;
using engine::Value;
using Headers = MultiplayerConstants::Headers;

namespace {

// Caps the list in the hub, not the statistics: with 25 finished games the count says 25 and the
// list holds the newest 20.
constexpr std::size_t MostFinishedGames = 20;

HttpAnswer answerWithJson(const auto& answer) {
    return {.body = json::ToValue(answer).text(), .headers = {{"Content-Type", "application/json"}}};
}

/// Until the player chooses another.
std::string firstName(const std::string& locale, std::size_t number) {
    const char* player = locale.starts_with("fr") ? "Joueur" : locale.starts_with("de") ? "Spieler" : "Player";
    return fmt::format("{} {}", player, number);
}

// A draw of 42 becomes "000042". The code must belong to no player and no own friend yet, as
// `answerJoin` asks for own friends first and then takes the first player who has it.
std::string newCode(const World& world) {
    std::random_device random;
    while (true) {
        const std::string code = fmt::format("{:06}", random() % 1'000'000);
        const bool isTaken = ownFriend(code) || std::ranges::any_of(world.players, [&](const auto& player) {
                                 return player.second.code == code;
                             });
        if (!isTaken) return code;
    }
}

HttpAnswer answerProfile(const Call& call) {
    const std::string user = call.user(), qaid = call.header(Headers::QaidHeader);
    // Comes before `players[user]`, which would add an entry even for a request that is refused
    // here.
    call.checkHash("prodMainHashSalt", call.request.body + user);
    Player& player = call.world.players[user];
    if (player.qaid.empty()) player.qaid = qaid;
    if (player.qaid != qaid) throw Refused("wrong qaid");
    player.locale = call.header(Headers::LocaleHeader);
    const Value wishes = Value::parse(call.request.body);
    if (const Value* name = wishes.find("name")) player.name = name->asString();
    // `players[user]` has already added a newcomer, so the very first player gets the number 1. An
    // empty name in the body leads here as well.
    if (player.name.empty()) player.name = firstName(player.locale, call.world.players.size());
    ProfileResponseData answer;
    answer.success = true;
    answer.content["name"] = player.name;
    return answerWithJson(answer);
}

HttpAnswer answerCode(const Call& call) {
    Player& player = call.world.players[call.user()];
    // The same code is answered until somebody joins with it and `answerJoin` empties it.
    if (player.code.empty()) player.code = newCode(call.world);
    CodeResponseData answer;
    answer.success = true;
    answer.content["code"] = player.code;
    return answerWithJson(answer);
}

HttpAnswer answerNewGame(const Call& call, const std::string& opponent, const std::string& locale) {
    const Game& game = call.beginGame(call.user(), opponent, locale);
    NewGameResponseData answer;
    answer.success = true;
    answer.Content = StartedGame{.RoomId = game.room,
                                 .SessionId = game.session,
                                 .LevelId = game.level,
                                 .OpponentName = call.nameOf(opponent),
                                 .OpponentUserId = opponent,
                                 .AndroidLevelVersion = game.version + call.renewals};
    return answerWithJson(answer);
}

// Strangers, who join by code, are refused after any game between the two; a rematch is refused
// only while one is unfinished.
void refuseSecondGame(const Call& call, const std::string& opponent, bool areStrangers) {
    const std::string user = call.user();
    for (const Game& game : call.world.games) {
        if (game.placeOf(user) < 0 || game.placeOf(opponent) < 0) continue;
        if (!game.isFinished()) throw Refused("join: active game already exists");
        if (areStrangers) throw Refused("join: finished game already exists");
    }
}

HttpAnswer answerJoin(const Call& call) {
    const std::string code = call.header(Headers::CodeHeader);
    // The code of an own friend is their user id too, so it serves as the opponent, and it isn't
    // used up.
    if (ownFriend(code)) {
        refuseSecondGame(call, code, true);
        return answerNewGame(call, code, call.header(Headers::LocaleHeader));
    }
    auto& players = call.world.players;
    const auto host = std::ranges::find_if(players, [&](const auto& player) { return player.second.code == code; });
    // Players without a code have an empty one, so an empty header could match one of them.
    if (code.empty() || host == players.end() || host->first == call.user())
        throw Refused("join: invite code is not found");
    refuseSecondGame(call, host->first, true);
    // Emptied only after the checks above, so that a join they refuse leaves the code usable.
    host->second.code.clear();
    // The player who joins is the first of the two and has the first turn; the level comes from
    // the catalog for the host's locale.
    return answerNewGame(call, host->first, host->second.locale);
}

HttpAnswer answerStartGame(const Call& call) {
    const Game* last = call.world.gameIn(call.header(Headers::RoomIdHeader));
    const int me = last ? last->placeOf(call.user()) : -1;
    if (me < 0) throw Refused("game: room is not found");
    // A copy, as adding a game can move the elements of `games`, and `last` would then point to
    // freed memory.
    const std::string opponent = last->players[1 - me];
    refuseSecondGame(call, opponent, false);
    return answerNewGame(call, opponent, call.header(Headers::LocaleHeader));
}

HttpAnswer answerHub(const Call& call) {
    const std::string user = call.user();
    const auto& games = call.world.games;
    ServerGameHub hub;
    std::set<std::string> playing, listed;
    // Newest first: an unfinished game is the latest of its pair, so `playing` knows the opponent
    // before their finished games come up.
    for (auto game = games.rbegin(); game != games.rend(); ++game) {
        const int me = game->placeOf(user);
        if (me < 0) continue;
        const std::string& opponent = game->players[1 - me];
        const std::vector scores{game->scores[me], game->scores[1 - me]};
        if (!game->isFinished()) {
            playing.insert(opponent);
            const auto status =
                game->turn == me ? MultiplayerGameStatus::CanMakeMove : MultiplayerGameStatus::WaitingForOpponent;
            hub.ActiveGames.push_back({opponent, game->room, game->session, game->level, status, call.nameOf(opponent),
                                       scores, game->version + call.renewals, 0});
            continue;
        }
        ++hub.Statistics.GameCount;
        hub.Statistics.WinCount += scores[0] > scores[1];
        if (hub.FinishedGames.size() < MostFinishedGames)
            hub.FinishedGames.push_back({opponent, game->room, game->level, call.nameOf(opponent), scores});
        // An opponent is listed once, with the room of the newest game, which `answerStartGame`
        // takes for a rematch. One with an unfinished game is left out.
        if (!playing.contains(opponent) && listed.insert(opponent).second)
            hub.Friends.push_back({opponent, game->room, call.nameOf(opponent)});
    }
    MatchResponseData answer;
    answer.success = true;
    answer.gameHubData = hub;
    return answerWithJson(answer);
}

}  // namespace

HttpAnswer answerMainServer(const Call& call) {
    using Network = MultiplayerConstants::Network;
    if (call.path == Network::ProfileApiEndpoint) return answerProfile(call);
    if (call.path == Network::CodeApiEndpoint) return answerCode(call);
    if (call.path == Network::JoinApiEndpoint) return answerJoin(call);
    if (call.path == Network::GameApiEndpoint) return answerStartGame(call);
    if (call.path == Network::GamesApiEndpoint) return answerHub(call);
    return {.status = 404};
}

}  // namespace services::friends
