#pragma once

#include "engine/app/Application.h"
#include "game/model/GameInstance.h"
#include "levels/LevelMaker.h"

namespace quillora::test {

inline std::shared_ptr<const game::LevelConfig> Playable(const tools::Level& level) {
    game::LevelBundleDataRecord data;
    for (std::size_t cell = 1; cell < level.letters.size(); ++cell)
        data.Cells.push_back({.Letter = level.letters[cell]});
    auto& open = data.PrefilledVariants.emplace_back().PrefilledCells;
    for (const auto cell : level.openCells)
        open.push_back(game::GridPosition(cell % level.width, cell / level.width).Encoded());
    return std::make_shared<game::LevelConfig>(kelda::vexa::VexaLevel{1, 1, 0}, 1,
                                               engine::Vec2i{level.width, level.height}, data, "1");
}

/// Somebody plays against the computer. The person finds a place for about every other letter, and now and then a wrong
/// one.
class WholeGame {
public:
    WholeGame(std::shared_ptr<const game::LevelConfig> level, game::BotType opponent, int handSize)
        : _game(Setup(std::move(level), opponent, handSize)) {
        using enum game::PlayerType;
        _game.RefillEmptyLetterInHand(User);
        _game.RefillEmptyLetterInHand(Opponent);
    }

    const game::GameInstance& Game() const { return _game; }

    void PlayUser() {
        auto& hand = _game.LetterHands[game::PlayerType::User];
        const auto results = _game.SubmitLetterOnGrid(ThinkOfMoves(hand.Letters()));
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
        setup.BalanceConfig = std::make_shared<game::BalanceConfig>(game::BalanceConfig::CreateDefault());
        setup.BotConfig = setup.BalanceConfig->BotsConfig->GetBotConfig(opponent);
        setup.DeckBonusEnabled = true;
        setup.LetterHandSize = handSize;
        return setup;
    }

    std::vector<game::LetterMove> ThinkOfMoves(const std::u16string& hand) const {
        auto& random = engine::app().random();
        std::vector<game::LetterMove> moves;
        for (std::size_t slot = 0; slot < hand.size(); ++slot) {
            if (!hand[slot] || random.below(2)) continue;
            const bool isMistaken = random.below(12) == 0;
            std::vector<game::GridPosition> places;
            for (int x = 1; x < _game.Grid.Width(); ++x)
                for (int y = 1; y < _game.Grid.Height(); ++y) {
                    const game::GridPosition position(x, y);
                    const auto& cell = _game.Grid[position];
                    if (cell.State == game::CellState::Unfilled && (cell.CorrectLetter == hand[slot]) != isMistaken &&
                        std::ranges::find(moves, position, &game::LetterMove::Position) == moves.end())
                        places.push_back(position);
                }
            if (!places.empty())
                moves.push_back({hand[slot], static_cast<int>(slot),
                                 places[random.below(static_cast<std::uint32_t>(places.size()))]});
        }
        return moves;
    }

    game::GameInstance _game;
};

}  // namespace quillora::test
