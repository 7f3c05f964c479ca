/*
 * Carries out what the servers share: beginning games, playing turns and checking requests. The
 * state lies in `World`, held by reference, so the const methods change it too. `playTurn` scores,
 * refills the hand and leaves the rest to `endTurn`, which also stamps the time from which
 * `letOwnFriendsPlay` counts its wait.
 */
#include "services/friends/Servers.h"

#include "modules/multiplayer/Constants.h"
#include "modules/multiplayer/protocol/MultiplayerDataSerializer.h"
#include "services/LevelCatalogs.h"
#include "storage/files/HashUtils.h"

namespace services::friends {

using namespace quillora;

namespace {

constexpr char Settings[] = "multiplayer/network.json";

std::int64_t secondsOf(const Clock& clock) {
    return clock.now().Ticks() / core::TimeSpan::TicksPerSecond;
}

// Seeded from the session and the number of moves, so no generator has to be kept with the game,
// and the next turn starts from another seed.
std::mt19937 randomOf(const Game& game) {
    return std::mt19937(static_cast<std::uint32_t>(std::hash<std::string>()(game.session)) + game.moves);
}

}  // namespace

std::string newId() {
    std::random_device random;
    Bytes bytes(multiplayer::UUID::Size);
    for (std::byte& byte : bytes) byte = static_cast<std::byte>(random());
    return multiplayer::UUID::FromBytes(bytes);
}

const Friends::Own* ownFriend(const std::string& user) {
    const auto found = std::ranges::find_if(Friends::Owns, [&](const auto& own) { return user == own.code; });
    return found == std::end(Friends::Owns) ? nullptr : found;
}

std::string Servers::nameOf(const std::string& user) const {
    if (const auto* own = ownFriend(user)) return own->name;
    // `find` rather than `[]`, so that asking for a name adds no player.
    const auto found = world.players.find(user);
    return found == world.players.end() ? "" : found->second.name;
}

Game& Servers::beginGame(const std::string& player, const std::string& opponent, const std::string& locale) const {
    const auto levels = friendsCatalog(content, locale).VexaContentLevels.Sequence;
    if (levels.empty()) throw Refused("join: no available levels");
    const auto played = std::ranges::count_if(
        world.games, [&](const Game& game) { return game.placeOf(player) >= 0 || game.placeOf(opponent) >= 0; });
    // Games of either player count, also those against others: after 5 of them, a catalog of 3
    // levels gives the index 5 % 3 = 2.
    const auto& level = levels[played % levels.size()];

    Game game{.room = newId(),
              .session = newId(),
              .locale = locale,
              .level = level.LevelId,
              .version = level.Version,
              .players = {player, opponent},
              .movedAt = secondsOf(clock)};
    const Board board = boardOf(game);
    // The cells come before the hands, as `refill` is given them.
    game.cells = board.newCells();
    std::mt19937 random = randomOf(game);
    board.refill(game.hands[0], game.hands[1], game.cells, random);
    board.refill(game.hands[1], game.hands[0], game.cells, random);
    // The reference points into `games` and holds only until another game is added.
    return world.games.emplace_back(std::move(game));
}

void Servers::endTurn(Game& game) const {
    game.turn = 1 - game.turn;
    game.movedAt = secondsOf(clock);
    ++game.moves;
}

void Servers::playTurn(Game& game, int letters) const {
    const Board board = boardOf(game);
    auto& hand = game.hands[game.turn];
    game.scores[game.turn] += board.play(game.cells, hand, letters);
    std::mt19937 random = randomOf(game);
    board.refill(hand, game.hands[1 - game.turn], game.cells, random);
    // Comes last, as it changes `turn` and `moves`, by which the hands and the random seed above
    // are chosen.
    endTurn(game);
}

void Servers::letOwnFriendsPlay() const {
    for (Game& game : world.games) {
        const auto* own = ownFriend(game.players[game.turn]);
        // The end has to be asked for, as `turn` still names somebody after the last move. One
        // call plays at most one turn in a game.
        if (own && !game.isFinished() && secondsOf(clock) - game.movedAt >= Friends::AnswerSeconds)
            playTurn(game, own->letters);
    }
}

std::string Call::user() const {
    const std::string user = header(multiplayer::MultiplayerConstants::Headers::QuidHeader);
    if (user.empty()) throw Refused("the request names no user");
    return user;
}

void Call::checkHash(std::string_view salt, const std::string& signedText) const {
    using namespace data_management;
    const auto settings = engine::Value::parse(content.read(Settings).value());
    // The salt goes before the text, and the hashes are compared as text, so a client must keep to
    // the same order and letter case.
    const std::string hash =
        HashUtils::GetHashDefaultEncoding(settings.at(salt).asString() + signedText, HashAlgorithmType::SHA256);
    if (header(multiplayer::MultiplayerConstants::Headers::HashHeader) != hash) throw Refused("wrong hash");
}

}  // namespace services::friends
