/*
 * Plays the bot's turn: picks letters and cells, submits them to the grid, empties the used slots
 * and adds the score. An ordinary turn uses the moves given to the constructor or aims at a share
 * of the best possible score; near the end of the level it goes for the highest score instead. The
 * easy bot hooks into both ways, by dropping a letter from a last move or adding a second one to a
 * poor move.
 */
#include "game/model/bots/BotMoveCommand.h"

#include <algorithm>
#include <cmath>

#include "engine/app/Application.h"

namespace quillora::game {

namespace {

int CountLetters(std::u16string_view hand) {
    return static_cast<int>(std::ranges::count_if(hand, [](char16_t letter) { return letter != 0; }));
}

/// Looks for a letter that helps nobody: it fits, and both words through it still miss another one.
class HarmlessLetter {
public:
    // Treats the first move as already played: its cell counts as filled and its letter is gone
    // from the copied hand. The game itself stays unchanged during the search.
    HarmlessLetter(const GameInstance& game, const LetterMove& move) : _game(game), _taken(move.Position) {
        _lettersLeft = game.LetterHands[PlayerType::Opponent].Letters();
        _lettersLeft[move.LetterIndexInHand] = 0;
    }

    std::optional<LetterMove> Find() const {
        for (const Word* word : WordsToTry())
            if (const auto move = FindIn(*word)) return move;
        return {};
    }

private:
    bool IsOpen(GridPosition position) const {
        return _game.Grid[position].State == CellState::Unfilled && position != _taken;
    }
    // More than one, because the new letter fills one of the cells itself. A word with two open
    // cells, one of them taken by the first move, counts one and is refused: the new letter would
    // complete it.
    bool MissesMoreThanOne(const Word& word) const {
        return std::ranges::count_if(word.CellPositions, [this](auto position) { return IsOpen(position); }) > 1;
    }
    std::size_t SlotFor(GridPosition position) const { return _lettersLeft.find(_game.Grid[position].CorrectLetter); }

    /// Every word in which one of the letters fits, the longest first.
    std::vector<const Word*> WordsToTry() const {
        std::vector<const Word*> words;
        for (int x = 1; x < _game.Grid.Width(); ++x)
            for (int y = 1; y < _game.Grid.Height(); ++y) {
                const GridPosition position(x, y);
                if (!IsOpen(position) || SlotFor(position) == std::u16string::npos) continue;
                // A word can get into the list once for each cell that fits. The repeats do no
                // harm, since FindIn gives the same answer each time.
                for (const Word& word : _game.WordFinder.GetWordsByPosition(position)) words.push_back(&word);
            }
        // Words of equal length keep the order of the scan, so the same grid and hand lead to the
        // same letter.
        std::ranges::stable_sort(words, std::greater(), [](const Word* word) { return word->Text.size(); });
        return words;
    }

    std::optional<LetterMove> FindIn(const Word& word) const {
        if (!MissesMoreThanOne(word)) return {};
        for (const GridPosition position : word.CellPositions) {
            if (!IsOpen(position)) continue;
            const auto& [across, down] = _game.WordFinder.GetWordsByPosition(position);
            // The letter also lies in the crossing word, which must not be completed either.
            if (!MissesMoreThanOne(across == word ? down : across)) continue;
            if (const auto slot = SlotFor(position); slot != std::u16string::npos)
                return LetterMove{_lettersLeft[slot], static_cast<int>(slot), position};
        }
        return {};
    }

    const GameInstance& _game;
    const GridPosition _taken;
    std::u16string _lettersLeft;
};

}  // namespace

std::vector<MoveResult> BotMoveCommand::Execute() {
    const std::u16string hand = _game.LetterHands[PlayerType::Opponent].Letters();
    // With a hand size of 5 the end begins at 10 cells left. Moves handed to the constructor are
    // then ignored.
    const bool isEndNear =
        _game.LetterHands[PlayerType::User].IsEmpty() || _game.OpenedCellsLeft() <= 2 * _game.Setup.LetterHandSize;
    if (isEndNear) return ProceedMove(CalculateLastMoves(hand));
    return ProceedMove(_resultMoves ? *_resultMoves : CalculateMoves(hand));
}

BotMoveCommand::Moves BotMoveCommand::CalculateMoves(std::u16string_view lettersFromHand) {
    int totalMaxPossibleScore = 0;
    for (const MoveResult& result : _game.MoveScoreCalculator.GetMaxScore(lettersFromHand))
        totalMaxPossibleScore += result.TotalScore();
    const auto [lowest, highest] = _game.Bot.MovePercentageRange();
    const auto best = static_cast<float>(totalMaxPossibleScore);
    // Rounds the range inwards. A best score of 15 with parts from 0.3 to 0.5 gives 4.5 to 7.5, so
    // 5 to 7. With 0.5 for both, the limits become 8 and 7: no score lies between them, and the
    // one closest to 7.5 is taken.
    Moves moves = _game.MoveScoreCalculator.GetMovesForScore(
        lettersFromHand, static_cast<int>(std::ceil(lowest * best)), static_cast<int>(std::floor(highest * best)));
    AfterResultMovesReceived(moves, totalMaxPossibleScore);
    return moves;
}

BotMoveCommand::Moves BotMoveCommand::CalculateLastMoves(std::u16string_view lettersFromHand) {
    constexpr int outOfReach = 32767;  // so the highest score comes closest
    return _game.MoveScoreCalculator.GetMovesForScore(lettersFromHand, outOfReach, outOfReach);
}

std::vector<MoveResult> BotMoveCommand::ProceedMove(const Moves& moves) {
    // Without a move the hand and the score stay as they are.
    if (moves.empty()) return {};
    auto results = _game.SubmitLetterOnGrid(moves);
    LetterVector played;
    for (const LetterMove& move : moves) played.Add(move.Letter);
    LetterHandData& hand = _game.LetterHands[PlayerType::Opponent];
    // Slots are cleared by letter, not by LetterIndexInHand. Each slot is written, so
    // LetterChanged is raised for the kept letters as well.
    for (int slot = 0; slot < hand.Length(); ++slot) hand.Set(slot, played.Take(hand[slot]) ? u'\0' : hand[slot]);
    _game.AddScore(PlayerType::Opponent, GetTotalScore(results, _game));
    return results;
}

BotMoveCommand::Moves EasyBotMoveCommand::CalculateLastMoves(std::u16string_view lettersFromHand) {
    Moves moves = BotMoveCommand::CalculateLastMoves(lettersFromHand);
    const int handSize = _game.Setup.LetterHandSize;
    const bool mayHoldBack =
        !_game.LetterHands[PlayerType::User].IsEmpty() && CountLetters(lettersFromHand) >= handSize;
    // Only a full hand may lose a letter, and only while the user still holds some. With a hand
    // size of 5 the limit is drawn from 4 to 5; a move of four letters or fewer stays whole.
    const int kept = mayHoldBack ? engine::app().random().between(handSize - 1, handSize) : handSize;
    // Moves come in the order of their slots, so the cut removes the letter from the highest one.
    if (static_cast<int>(moves.size()) > kept) moves.resize(kept);
    return moves;
}

void EasyBotMoveCommand::AfterResultMovesReceived(Moves& moves, int totalMaxPossibleScore) {
    constexpr int poorScore = 10;
    if (totalMaxPossibleScore > poorScore || moves.size() != 1) return;
    if (const auto harmless = HarmlessLetter(_game, moves.front()).Find()) moves.push_back(*harmless);
}

}  // namespace quillora::game
