#include "services/friends/Friends.h"

#include <set>

#include "modules/multiplayer/Constants.h"
#include "modules/multiplayer/protocol/MainServerRecords.h"
#include "modules/multiplayer/protocol/MultiplayerDataSerializer.h"
#include "services/Bodies.h"
#include "services/LevelCatalogs.h"
#include "services/friends/Records.h"
#include "storage/files/HashUtils.h"

namespace services {

using namespace quillora;
using namespace friends;
using namespace multiplayer;
using engine::Value;
using Headers = MultiplayerConstants::Headers;
using multiplayer::GameState;

namespace {

constexpr char Document[] = "friends", Settings[] = "multiplayer/network.json";
constexpr std::size_t MostFinishedGames = 20;

/// What the client is told, with the status 400.
struct Refused : std::runtime_error {
    using std::runtime_error::runtime_error;
};

std::int64_t secondsOf(const Clock& clock) {
    return clock.now().Ticks() / core::TimeSpan::TicksPerSecond;
}

std::string newId() {
    std::random_device random;
    Bytes bytes(UUID::Size);
    for (std::byte& byte : bytes) byte = static_cast<std::byte>(random());
    return UUID::FromBytes(bytes);
}

HttpAnswer answerWithJson(const auto& answer) {
    return {.body = json::ToValue(answer).text(), .headers = {{"Content-Type", "application/json"}}};
}

HttpAnswer refuse(const std::string& error) {
    ResponseData answer;
    answer.errors = {error};
    HttpAnswer refusal = answerWithJson(answer);
    refusal.status = MultiplayerConstants::ResponseCode::Error;
    return refusal;
}

// ---- Players

std::string userOf(const HttpRequest& request) {
    const std::string user(request.header(Headers::QuidHeader));
    if (user.empty()) throw Refused("the request names no user");
    return user;
}

const Friends::Own* ownFriend(const std::string& user) {
    const auto found = std::ranges::find_if(Friends::Owns, [&](const auto& own) { return user == own.code; });
    return found == std::end(Friends::Owns) ? nullptr : found;
}

std::string nameOf(const World& world, const std::string& user) {
    if (const auto* own = ownFriend(user)) return own->name;
    const auto found = world.players.find(user);
    return found == world.players.end() ? "" : found->second.name;
}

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

// ---- Games

Board boardOf(const Content& content, const Game& game) {
    return {content, game.level, game.version};
}

std::mt19937 randomOf(const Game& game) {
    return std::mt19937(static_cast<std::uint32_t>(std::hash<std::string>()(game.session)) + game.moves);
}

/// One that the two haven't played yet, as long as there are such.
Game& beginGame(const Content& content, const Clock& clock, World& world, const std::string& player,
                const std::string& opponent, const std::string& locale) {
    const auto levels = friendsCatalog(content, locale).VexaContentLevels.Sequence;
    if (levels.empty()) throw Refused("join: no available levels");
    const auto played = std::ranges::count_if(
        world.games, [&](const Game& game) { return game.placeOf(player) >= 0 || game.placeOf(opponent) >= 0; });
    const auto& level = levels[played % levels.size()];

    Game game{.room = newId(),
              .session = newId(),
              .locale = locale,
              .level = level.LevelId,
              .version = level.Version,
              .players = {player, opponent},
              .movedAt = secondsOf(clock)};
    const Board board = boardOf(content, game);
    game.cells = board.newCells();
    std::mt19937 random = randomOf(game);
    board.refill(game.hands[0], game.hands[1], game.cells, random);
    board.refill(game.hands[1], game.hands[0], game.cells, random);
    return world.games.emplace_back(std::move(game));
}

void endTurn(Game& game, const Clock& clock) {
    game.turn = 1 - game.turn;
    game.movedAt = secondsOf(clock);
    ++game.moves;
}

/// Whoever's turn it is places so many letters.
void playTurn(const Content& content, const Clock& clock, Game& game, int letters) {
    const Board board = boardOf(content, game);
    auto& hand = game.hands[game.turn];
    game.scores[game.turn] += board.play(game.cells, hand, letters);
    std::mt19937 random = randomOf(game);
    board.refill(hand, game.hands[1 - game.turn], game.cells, random);
    endTurn(game, clock);
}

void letOwnFriendsPlay(const Content& content, const Clock& clock, World& world) {
    for (Game& game : world.games) {
        const auto* own = ownFriend(game.players[game.turn]);
        if (own && !game.isFinished() && secondsOf(clock) - game.movedAt >= Friends::AnswerSeconds)
            playTurn(content, clock, game, own->letters);
    }
}

// ---- The main server

void checkHash(const HttpRequest& request, const std::string& hashed) {
    using namespace data_management;
    if (request.header(Headers::HashHeader) != HashUtils::GetHashDefaultEncoding(hashed, HashAlgorithmType::SHA256))
        throw Refused("wrong hash");
}

HttpAnswer answerProfile(const Content& content, World& world, const HttpRequest& request) {
    const Value settings = Value::parse(content.read(Settings).value());
    const std::string user = userOf(request);
    checkHash(request, settings.at("prodMainHashSalt").asString() + request.body + user);
    Player& player = world.players[user];
    const std::string qaid(request.header(Headers::QaidHeader));
    if (player.qaid.empty()) player.qaid = qaid;
    if (player.qaid != qaid) throw Refused("wrong qaid");
    const Value wishes = Value::parse(request.body);
    if (const Value* name = wishes.find("name")) player.name = name->asString();
    if (player.name.empty()) player.name = fmt::format("Player {}", world.players.size());
    player.locale = request.header(Headers::LocaleHeader);
    ProfileResponseData answer;
    answer.success = true;
    answer.content["name"] = player.name;
    return answerWithJson(answer);
}

HttpAnswer answerCode(World& world, const HttpRequest& request) {
    Player& player = world.players[userOf(request)];
    if (player.code.empty()) player.code = newCode(world);
    CodeResponseData answer;
    answer.success = true;
    answer.content["code"] = player.code;
    return answerWithJson(answer);
}

HttpAnswer answerNewGame(const World& world, const Game& game, const std::string& user, int renewals) {
    const std::string& opponent = game.players[1 - game.placeOf(user)];
    NewGameResponseData answer;
    answer.success = true;
    answer.Content = StartedGame{.RoomId = game.room,
                                 .SessionId = game.session,
                                 .LevelId = game.level,
                                 .OpponentName = nameOf(world, opponent),
                                 .OpponentUserId = opponent,
                                 .AndroidLevelVersion = game.version + renewals};
    return answerWithJson(answer);
}

void refuseSecondGame(const World& world, const std::string& user, const std::string& opponent, bool areStrangers) {
    for (const Game& game : world.games) {
        if (game.placeOf(user) < 0 || game.placeOf(opponent) < 0) continue;
        if (!game.isFinished()) throw Refused("join: active game already exists");
        if (areStrangers) throw Refused("join: finished game already exists");
    }
}

HttpAnswer answerJoin(const Content& content, const Clock& clock, World& world, const HttpRequest& request,
                      int renewals) {
    const std::string user = userOf(request), code(request.header(Headers::CodeHeader));
    const std::string locale(request.header(Headers::LocaleHeader));
    if (ownFriend(code)) {
        refuseSecondGame(world, user, code, true);
        return answerNewGame(world, beginGame(content, clock, world, user, code, locale), user, renewals);
    }
    const auto host =
        std::ranges::find_if(world.players, [&](const auto& player) { return player.second.code == code; });
    if (code.empty() || host == world.players.end() || host->first == user)
        throw Refused("join: invite code is not found");
    refuseSecondGame(world, user, host->first, true);
    host->second.code.clear();
    return answerNewGame(world, beginGame(content, clock, world, user, host->first, host->second.locale), user,
                         renewals);
}

HttpAnswer answerStartGame(const Content& content, const Clock& clock, World& world, const HttpRequest& request,
                           int renewals) {
    const std::string user = userOf(request);
    const Game* last = world.gameIn(std::string(request.header(Headers::RoomIdHeader)));
    if (!last || last->placeOf(user) < 0) throw Refused("game: room is not found");
    const std::string opponent = last->players[1 - last->placeOf(user)];
    refuseSecondGame(world, user, opponent, false);
    const std::string locale(request.header(Headers::LocaleHeader));
    return answerNewGame(world, beginGame(content, clock, world, user, opponent, locale), user, renewals);
}

HttpAnswer answerHub(const World& world, const HttpRequest& request, int renewals) {
    const std::string user = userOf(request);
    ServerGameHub hub;
    std::set<std::string> playing, listed;
    for (auto game = world.games.rbegin(); game != world.games.rend(); ++game) {
        const int me = game->placeOf(user);
        if (me < 0) continue;
        const std::string& opponent = game->players[1 - me];
        const std::vector scores{game->scores[me], game->scores[1 - me]};
        if (!game->isFinished()) {
            playing.insert(opponent);
            const auto status =
                game->turn == me ? MultiplayerGameStatus::CanMakeMove : MultiplayerGameStatus::WaitingForOpponent;
            hub.ActiveGames.push_back({opponent, game->room, game->session, game->level, status,
                                       nameOf(world, opponent), scores, game->version + renewals, 0});
            continue;
        }
        ++hub.Statistics.GameCount;
        hub.Statistics.WinCount += scores[0] > scores[1];
        if (hub.FinishedGames.size() < MostFinishedGames)
            hub.FinishedGames.push_back({opponent, game->room, game->level, nameOf(world, opponent), scores});
        if (!playing.contains(opponent) && listed.insert(opponent).second)
            hub.Friends.push_back({opponent, game->room, nameOf(world, opponent)});
    }
    MatchResponseData answer;
    answer.success = true;
    answer.gameHubData = hub;
    return answerWithJson(answer);
}

// ---- The game server

GameResponseData stateFor(const Content& content, const Game& game, int me) {
    const Board board = boardOf(content, game);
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
std::pair<Game*, int> gameOf(World& world, const HttpRequest& request, const auto& body) {
    Game* game = world.gameIn(UUID::FromBytes(body.RoomId));
    const int me = game && game->session == UUID::FromBytes(body.SessionId) ? game->placeOf(userOf(request)) : -1;
    return {me < 0 ? nullptr : game, me};
}

/// All of the move, or nothing.
bool fillCells(const Board& board, Game& game, const Bytes& places) {
    std::string cells = game.cells;
    if (places.size() % 2 != 0) return false;
    for (std::size_t i = 0; i < places.size(); i += 2)
        if (!board.open(cells, std::to_integer<int>(places[i + 1]), std::to_integer<int>(places[i]))) return false;
    game.cells = cells;
    return true;
}

GameResponseData answerMove(const Content& content, const Clock& clock, World& world, const HttpRequest& request) {
    const auto move = recordOf<GameActionRequestData>(request);
    const auto [game, me] = gameOf(world, request, move);
    if (!game) return refusal("move: game not found");
    if (game->turn != me || game->isFinished()) return refusal("move: not your turn");
    if (!fillCells(boardOf(content, *game), *game, move.Chars)) return refusal("move: the cells aren't open");
    game->scores[me] = static_cast<std::int16_t>(move.Score);
    game->hands[me] = move.Hand;
    endTurn(*game, clock);
    return stateFor(content, *game, me);
}

GameResponseData answerSwap(const Content& content, World& world, const HttpRequest& request) {
    const auto swap = recordOf<GameSwapRequestData>(request);
    const auto [game, me] = gameOf(world, request, swap);
    if (!game) return refusal("swap: game not found");
    if (game->turn != me || game->isFinished()) return refusal("swap: not your turn");
    game->hands[me] = swap.Hand;
    return stateFor(content, *game, me);
}

GameResponseData answerState(const Content& content, World& world, const HttpRequest& request) {
    const auto [game, me] = gameOf(world, request, recordOf<GameRequestData>(request));
    return game ? stateFor(content, *game, me) : refusal("get_game: game not found");
}

HttpAnswer answerGameServer(const Content& content, const Clock& clock, World& world, const HttpRequest& request) {
    const Value settings = Value::parse(content.read(Settings).value());
    checkHash(request, settings.at("prodGameHashSalt").asString() + request.body);
    storage::ByteReader reader(std::as_bytes(std::span(request.body)));
    switch (storage::SerializationHeader::Deserialize(reader).PayloadType) {
        case GameRequestData::record.container.value:
            return answerWith(answerState(content, world, request));
        case GameActionRequestData::record.container.value:
            return answerWith(answerMove(content, clock, world, request));
        case GameSwapRequestData::record.container.value:
            return answerWith(answerSwap(content, world, request));
        default:
            throw Refused("unknown request");
    }
}

// ---- The notification server

HttpAnswer answerToken(World& world, const HttpRequest& request) {
    world.players[userOf(request)].pushToken =
        request.method == "DELETE" ? "" : std::string(request.header(Headers::TokenHeader));
    return {.status = 204};
}

void changeWorld(Store& store, const std::function<void(World&)>& edit) {
    store.change(Document, [&](Value& document) {
        World world;
        json::FromValue(document, world);
        edit(world);
        document = json::ToValue(world);
    });
}

}  // namespace

HttpAnswer Friends::answer(const HttpRequest& request, int renewals) {
    using Network = MultiplayerConstants::Network;
    const std::string path = request.path.substr(std::size(Path) - 2);  // with its first slash
    HttpAnswer answer;
    try {
        changeWorld(_store, [&](World& world) {
            letOwnFriendsPlay(_content, _clock, world);
            if (path == std::string("/main") + Network::ProfileApiEndpoint)
                answer = answerProfile(_content, world, request);
            else if (path == std::string("/main") + Network::CodeApiEndpoint)
                answer = answerCode(world, request);
            else if (path == std::string("/main") + Network::JoinApiEndpoint)
                answer = answerJoin(_content, _clock, world, request, renewals);
            else if (path == std::string("/main") + Network::GameApiEndpoint)
                answer = answerStartGame(_content, _clock, world, request, renewals);
            else if (path == std::string("/main") + Network::GamesApiEndpoint)
                answer = answerHub(world, request, renewals);
            else if (path == std::string("/game") + Network::GameStateApiEndpoint)
                answer = answerGameServer(_content, _clock, world, request);
            else if (path == std::string("/push") + Network::TokenApiEndpoint)
                answer = answerToken(world, request);
            else
                answer = {.status = 404};
        });
        return answer;
    } catch (const Refused& refused) {
        return refuse(refused.what());
    }
}

std::string Friends::join(const std::string& player, const std::string& name) {
    std::string room;
    changeWorld(_store, [&](World& world) {
        const std::string guest = newId();
        world.players[guest] = {.name = name};
        Game& game = beginGame(_content, _clock, world, guest, player, world.players.at(player).locale);
        playTurn(_content, _clock, game, 1);
        room = game.room;
    });
    return room;
}

void Friends::moveNow(const std::string& player, int letters) {
    changeWorld(_store, [&](World& world) {
        for (Game& game : world.games)
            if (const int me = game.placeOf(player); me >= 0 && game.turn != me && !game.isFinished())
                playTurn(_content, _clock, game, letters);
    });
}

void Friends::finishNow(const std::string& room) {
    changeWorld(_store, [&](World& world) {
        Game* game = world.gameIn(room);
        while (game && !game->isFinished()) playTurn(_content, _clock, *game, Board::HandSize);
    });
}

}  // namespace services
