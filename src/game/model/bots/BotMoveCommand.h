#pragma once

#include "game/model/GameInstance.h"

namespace quillora::game {

/// One turn of the computer. It only places right letters; how strong it is shows in the move that it picks.
class BotMoveCommand {
public:
    /// Without `resultMoves` it looks for its own.
    explicit BotMoveCommand(GameInstance& game, std::optional<std::vector<LetterMove>> resultMoves = {})
        : _game(game), _resultMoves(std::move(resultMoves)) {}
    virtual ~BotMoveCommand() = default;

    /// Plays the turn and answers what each letter has brought.
    std::vector<MoveResult> Execute();

protected:
    using Moves = std::vector<LetterMove>;

    /// The moves at the end of a level, where the computer plays as well as it can.
    virtual Moves CalculateLastMoves(std::u16string_view lettersFromHand);
    /// A last change of an ordinary move, given the score of the best one.
    virtual void AfterResultMovesReceived(Moves&, int /*totalMaxPossibleScore*/) {}

    GameInstance& _game;

private:
    Moves CalculateMoves(std::u16string_view lettersFromHand);
    std::vector<MoveResult> ProceedMove(const Moves& moves);

    std::optional<Moves> _resultMoves;
};

class EasyBotMoveCommand final : public BotMoveCommand {
    using BotMoveCommand::BotMoveCommand;

    /// Now and then without the last letter.
    Moves CalculateLastMoves(std::u16string_view lettersFromHand) override;
    /// Adds a harmless letter to a lonely one.
    void AfterResultMovesReceived(Moves& moves, int totalMaxPossibleScore) override;
};

}  // namespace quillora::game
