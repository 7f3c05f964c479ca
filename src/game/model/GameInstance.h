#pragma once

#include "engine/base/Ref.h"
#include "game/model/GameInstanceSetup.h"
#include "game/model/LetterHandData.h"
#include "game/model/bots/BotData.h"
#include "game/model/bots/MoveScoreCalculator.h"
#include "game/model/letters/LetterBankData.h"

namespace quillora::game {

struct GameScreenLayoutData;

/// A value that tells when it becomes another one.
template <class T>
class Observed {
public:
    operator T() const { return _value; }
    Observed& operator=(T value) {
        if (std::exchange(_value, value) != value) Changed.raise(value);
        return *this;
    }

    engine::Event<T> Changed;

private:
    T _value{};
};

struct HintData {
    Observed<int> HintsLeft;
    Observed<bool> IsHintActive;  ///< one is shown
};
struct SwapData {
    Observed<int> SwapsLeft;
};

/// Where the tiles of the user's hand lie before the move is submitted; `Zero` for those in the hand.
struct PreSubmitLettersData {
    std::vector<GridPosition> LetterPositionsOnGrid;
    void Reset() { std::ranges::fill(LetterPositionsOnGrid, GridPosition::Zero); }
};

struct MultiplayerData {
    bool IsUserMoveRequestPending = false;  ///< the server has not answered yet
};

/// One running crossword game with its rules. Players place letters from their hands on open cells:
///
///     auto results = game.SubmitLetterOnGrid({{u'A', 0, {3, 1}}, {u'S', 2, {4, 1}}});
///     game.AddScore(PlayerType::User, GetTotalScore(results, game));
///     game.RefillEmptyLetterInHand(PlayerType::User);
class GameInstance : public engine::Tracked {
public:
    /// The hands start empty.
    explicit GameInstance(GameInstanceSetup setup);
    GameInstance(const GameInstance&) = delete;

    const GameInstanceSetup Setup;
    GridData Grid;
    const game::WordFinder WordFinder;
    game::MoveScoreCalculator MoveScoreCalculator;
    PerPlayer<LetterHandData> LetterHands;
    const LetterBankData LetterBank;
    HintData Hints;
    SwapData Swaps;
    const BotData Bot;
    game::PreSubmitLettersData PreSubmitLettersData;
    game::MultiplayerData MultiplayerData;
    /// `PrevScores` are those before the last change, from which a display counts up.
    PerPlayer<int> Scores, PrevScores;

    // The game screen's.
    std::shared_ptr<game::GameScreenLayoutData> GameScreenLayoutData;
    PlayerType LastMovePlayer = PlayerType::User;
    std::vector<GridPosition> LastMove;
    std::uint8_t CurrentTutorialStep = 0;
    std::string GameTitle;
    int NumberOfStepsWithoutMistakes = 0;

    const game::LevelConfig& LevelConfig() const { return *Setup.LevelConfig; }
    /// For the user, by the scores as they are now.
    game::MatchResult MatchResult() const;
    bool IsGameCompleted() const { return OpenedCellsLeft() == 0; }
    int OpenedCellsLeft() const;
    float Progress() const { return Grid.FilledPercent(); }

    int GetScore(PlayerType player) const { return Scores[player]; }
    void SetScore(PlayerType player, int score);
    /// No score falls below 0.
    void AddScore(PlayerType player, int points);

    /// Fills the cells whose letters are right. Hands and scores are the caller's. A cell outside the grid throws
    /// before anything has changed.
    std::vector<MoveResult> SubmitLetterOnGrid(const std::vector<LetterMove>& moves);
    /// Plays the computer's turn, the given moves if there are any. Its hand is not refilled.
    std::vector<MoveResult> ProceedBotMove(std::optional<std::vector<LetterMove>> moves = {});

    void RefillEmptyLetterInHand(PlayerType player);
    void SetHandLetters(PlayerType player, std::u16string_view letters);
    /// Takes letters that no open cell needs out of a hand that was saved; an empty hand is refilled.
    void VerifyLettersInHand(PlayerType player);
};

/// What a whole move brings, with the bonus for placing all letters of the hand rightly.
int GetTotalScore(std::span<const MoveResult> results, const GameInstance& game);

}  // namespace quillora::game
