/*
 * Plays whole games without a screen. ShippedLevel and ShippedBalance load what WholeGame needs
 * through engine::app(), so an engine::Application has to exist first. The constructor sets the
 * game up and deals both hands, then PlayToEnd lets a simulated person and the computer take turns
 * until the game is complete. The person's choices draw on the application's shared random
 * generator, so whoever wants a game repeated must seed that before constructing WholeGame.
 */
#pragma once

#include "engine/app/Application.h"
#include "engine/assets/Bundle.h"
#include "game/model/GameInstance.h"
#include "game/model/config/BalanceConfigProvider.h"
#include "game_data/levels/BuiltInLevelsConfig.h"
#include "storage/record/GeneratedContainer.h"

namespace quillora::test {

/// One of the levels that ship. Only the tutorials share an id.
inline std::shared_ptr<const game::LevelConfig> ShippedLevel(std::uint32_t id, std::uint32_t version = 0) {
    auto& assets = engine::app().assets();
    const std::string* path = assets.get<kelda::vexa::BuiltInLevelsConfig>("vexa/levels").Find(id, version);
    auto file = engine::Bundle::fromMemory(assets.files().read(*path).value());
    // The first argument is there only so that Record can be deduced; its value is ignored.
    const auto read = [&]<class Record>(Record, const std::string& path) {
        return storage::GeneratedContainer<Record>::DeserializeContainer(file->read(path).value()).value();
    };
    const auto description = read(game::LevelBundleRecord{}, game::levelBundleName);
    auto level = std::make_shared<game::LevelConfig>(
        kelda::vexa::VexaLevel{1, 1, 0}, 1, engine::Vec2i{description.Width, description.Height},
        read(game::LevelBundleDataRecord{}, description.LevelBundleDataPath), "1", file.get());
    // The level is built from a bare pointer to the bundle, so ownership moves on only after that.
    // `file` must not be used below this line.
    assets.adopt(std::move(file));
    return level;
}

/// The numbers that ship.
inline std::shared_ptr<const game::BalanceConfig> ShippedBalance() {
    auto& settings = engine::app().assets().get<game::BalanceSettings>("contexts/balance_settings");
    return game::BalanceConfigProvider(&settings).GetBalanceConfig("config_default");
}

/// Of a hundred letters in the hand, how many a person tries to place, and of a hundred tries, how many go wrong.
struct Skill {
    std::uint32_t tries = 50, mistakes = 8;
    std::size_t mostTiles = 6;  ///< in one turn
};

/// Somebody plays against the computer.
class WholeGame {
public:
    WholeGame(std::shared_ptr<const game::LevelConfig> level, game::BotType opponent, int handSize, Skill skill = {})
        : _game(Setup(std::move(level), opponent, handSize)), _skill(skill) {
        using enum game::PlayerType;
        _game.RefillEmptyLetterInHand(User);
        _game.RefillEmptyLetterInHand(Opponent);
    }

    game::GameInstance& Game() { return _game; }

    /// Answers the number of turns, which is `mostTurns` when the game doesn't end.
    int PlayToEnd(bool userBegins, int mostTurns = 1000) {
        int turn = 0;
        for (; turn < mostTurns && !_game.IsGameCompleted(); ++turn)
            turn % 2 == userBegins ? PlayOpponent() : PlayUser();
        // A game that ends on the very last turn allowed gives `mostTurns` too, so ask
        // IsGameCompleted() to tell the two apart.
        return turn;
    }
    void PlayUser() {
        auto& hand = _game.LetterHands[game::PlayerType::User];
        const auto results = _game.SubmitLetterOnGrid(ThinkOfMoves(hand.Letters()));
        // Only letters that scored leave the hand. Their slots become 0, which marks them empty,
        // and that has to happen before the refill. A misplaced letter stays for a later turn.
        for (const auto& result : results)
            if (result.CellScore > 0) hand.Set(result.Move.LetterIndexInHand, 0);
        _game.RefillEmptyLetterInHand(game::PlayerType::User);
        _game.AddScore(game::PlayerType::User, GetTotalScore(results, _game));
    }
    void PlayOpponent() {
        _game.ProceedBotMove();
        _game.RefillEmptyLetterInHand(game::PlayerType::Opponent);
    }

private:
    static game::GameInstanceSetup Setup(std::shared_ptr<const game::LevelConfig> level, game::BotType opponent,
                                         int handSize) {
        game::GameInstanceSetup setup;
        setup.LevelConfig = std::move(level);
        setup.BalanceConfig = ShippedBalance();
        // Reads the BalanceConfig set just above, so these two lines can't change places.
        setup.BotConfig = setup.BalanceConfig->BotsConfig->GetBotConfig(opponent);
        setup.DeckBonusEnabled = true;
        setup.LetterHandSize = handSize;
        return setup;
    }

    std::vector<game::LetterMove> ThinkOfMoves(const std::u16string& hand) const {
        auto& random = engine::app().random();
        std::vector<game::LetterMove> moves;
        for (std::size_t slot = 0; slot < hand.size() && moves.size() < _skill.mostTiles; ++slot) {
            // With 50 tries, rolls of 0 to 49 go on and 50 to 99 leave the letter in the hand. An
            // empty slot uses up no random number.
            if (!hand[slot] || random.below(100) >= _skill.tries) continue;
            const bool isMistaken = random.below(100) < _skill.mistakes;
            std::vector<game::GridPosition> places;
            for (int x = 1; x < _game.Grid.Width(); ++x)
                for (int y = 1; y < _game.Grid.Height(); ++y) {
                    const game::GridPosition position(x, y);
                    const auto& cell = _game.Grid[position];
                    // isMistaken turns the comparison round: a right move looks for cells whose
                    // letter equals the tile, a mistaken one for cells where it differs. Cells
                    // chosen earlier in this turn are skipped, so no two tiles share one.
                    if (cell.State == game::CellState::Unfilled && (cell.CorrectLetter == hand[slot]) != isMistaken &&
                        std::ranges::find(moves, position, &game::LetterMove::Position) == moves.end())
                        places.push_back(position);
                }
            // A letter without a fitting cell is passed over, which also keeps the random choice
            // from an empty range.
            if (!places.empty())
                moves.push_back({hand[slot], static_cast<int>(slot),
                                 places[random.below(static_cast<std::uint32_t>(places.size()))]});
        }
        return moves;
    }

    game::GameInstance _game;
    Skill _skill;
};

}  // namespace quillora::test
