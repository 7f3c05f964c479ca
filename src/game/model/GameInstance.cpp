/*
 * Holds the rules of a running game: building the grid, placing letters, keeping scores and
 * filling hands. A move changes only cells; the caller then adds the points and refills the hand,
 * so the steps can be shown separately. The grid is shared with the word finder, the score
 * calculator and the letter bank.
 */
#include "game/model/GameInstance.h"

#include <algorithm>

#include "core/extensions/Unicode.h"
#include "game/model/bots/BotMoveCommand.h"
#include "game/model/scoring/RightLetter.h"

namespace quillora::game {

namespace {

GridData MakeGrid(const LevelConfig& level) {
    GridData grid(level.Size.x, level.Size.y);
    for (const CellConfigData& cell : level.Cells()) {
        // A missing letter is tested first, so such a cell is inactive even when marked as
        // pre-filled.
        const auto state = !cell.Letter       ? CellState::Inactive
                           : cell.IsPreFilled ? CellState::Filled
                                              : CellState::Unfilled;
        grid[cell.Position] = {cell.Letter, state};
    }
    return grid;
}

}  // namespace

// Empty slots show as a dash to keep positions readable: C, nothing, T gives "C, -, T".
std::string LetterHandData::ToString() const {
    std::string text;
    for (const char16_t letter : _letters)
        text += (text.empty() ? "" : ", ") + (letter ? extensions::ToUtf8(letter) : "-");
    return text;
}

// Members are built in the order the header declares them. `Setup` must come first, since
// `LevelConfig()` reads it, and `Grid` before the members that take it. The level and balance
// configurations must both be set, as they are dereferenced here.
GameInstance::GameInstance(GameInstanceSetup setup)
    : Setup(std::move(setup)),
      Grid(MakeGrid(LevelConfig())),
      WordFinder(Grid),
      MoveScoreCalculator(Grid, WordFinder, Setup.BalanceConfig->RulesConfig.value()),
      LetterHands(Setup.LetterHandSize),
      LetterBank(Grid, LetterHands, WordFinder),
      Bot(Setup.BotConfig),
      PreSubmitLettersData{std::vector<GridPosition>(Setup.LetterHandSize)},
      GameTitle(Setup.GameTitle) {}

MatchResult GameInstance::MatchResult() const {
    const int lead = Scores[PlayerType::User] - Scores[PlayerType::Opponent];
    using enum game::MatchResult;
    return lead > 0 ? Win : lead < 0 ? Loss : Draw;
}

int GameInstance::OpenedCellsLeft() const {
    return static_cast<int>(std::ranges::count(Grid, CellState::Unfilled, &CellData::State));
}

// Sets both values alike, so a display has nothing to count up from.
void GameInstance::SetScore(PlayerType player, int score) {
    PrevScores[player] = Scores[player] = std::max(score, 0);
}

// With 5 points, adding -8 leaves 0 and a previous score of 5.
void GameInstance::AddScore(PlayerType player, int points) {
    PrevScores[player] = Scores[player];
    Scores[player] = std::max(Scores[player] + points, 0);
}

std::vector<MoveResult> GameInstance::SubmitLetterOnGrid(const std::vector<LetterMove>& moves) {
    for (const LetterMove& move : moves)
        if (!Grid.Contains(move.Position)) move.Position.FailOutside();
    std::vector<MoveResult> results;
    for (const LetterMove& move : moves) {
        // Scored before its own cell is filled, but after the right letters of earlier moves were.
        // The order of the moves can therefore matter. A wrong letter also gets a result, while
        // its cell stays open.
        results.push_back(MoveScoreCalculator.GetScore(move));
        CellData& cell = Grid[move.Position];
        if (cell.State == CellState::Unfilled && IsRightLetter(move.Letter, cell)) cell.State = CellState::Filled;
    }
    return results;
}

std::vector<MoveResult> GameInstance::ProceedBotMove(std::optional<std::vector<LetterMove>> moves) {
    if (Bot.Type() == BotType::Easy) return EasyBotMoveCommand(*this, std::move(moves)).Execute();
    return BotMoveCommand(*this, std::move(moves)).Execute();
}

void GameInstance::RefillEmptyLetterInHand(PlayerType player) {
    LetterHandData& hand = LetterHands[player];
    std::vector<int> empty;
    for (int slot = 0; slot < hand.Length(); ++slot)
        if (!hand[slot]) empty.push_back(slot);
    // The configured provider serves the user alone; the opponent draws from the default one.
    const auto provider =
        player == PlayerType::User ? Setup.PlayerRefillLettersProviderType : LettersProviderType::Default;
    const auto letters = LetterBank.GetRandomLetters(empty.size(), player, provider);
    // Fewer letters than gaps may come back. With slots 1 and 3 empty and one letter, slot 1 gets
    // it and slot 3 stays empty.
    for (std::size_t i = 0; i < letters.size(); ++i) hand.Set(empty[i], letters[i]);
}

// Slots beyond the end of the text keep their letters.
void GameInstance::SetHandLetters(PlayerType player, std::u16string_view letters) {
    for (std::size_t slot = 0; slot < letters.size(); ++slot)
        LetterHands[player].Set(static_cast<int>(slot), letters[slot]);
}

void GameInstance::VerifyLettersInHand(PlayerType player) {
    LetterHandData& hand = LetterHands[player];
    if (hand.IsEmpty()) return RefillEmptyLetterInHand(player);
    // What remains after taking away the letters of all cells not yet filled is not needed. For a
    // hand of C, A, T and open cells A and T, C remains and its slot is emptied. Such slots are
    // not refilled here.
    LetterVector surplus(hand.Letters());
    for (const CellData& cell : Grid)
        if (cell.State != CellState::Filled) surplus.Subtract(cell.CorrectLetter);
    for (int slot = 0; slot < hand.Length(); ++slot)
        if (hand[slot] && surplus.Contains(hand[slot])) hand.Set(slot, u'\0');
}

// The deck bonus is added once for the whole move, so pass all its results together: 3 and 4 with
// a bonus of 10 make 17.
int GetTotalScore(std::span<const MoveResult> results, const GameInstance& game) {
    int total = GetDeckBonus(results, game.Setup);
    for (const MoveResult& result : results) total += result.TotalScore();
    return total;
}

}  // namespace quillora::game
