/*
 * Plays the tutorial's game from its script, without any windows, and tells by how much the player
 * wins. A running step number ties it together: the script is asked for hands and opponent's moves
 * by step, and steps it doesn't cover are filled by refilled hands and modest moves. The opponent
 * has the odd steps and the user the even ones, the first of which is the lesson.
 */
#pragma once

#include "WholeGame.h"
#include "shell/tutorial/TutorialSettings.h"

namespace quillora::test {

/// A new player's first game without its screen: the steps of `session::TutorialBehaviour`, by the same script.
class TutorialGame {
public:
    // The script is kept by reference and must outlive this object.
    TutorialGame(std::shared_ptr<const game::LevelConfig> level, const shell::TutorialSettings& script, int handSize,
                 Skill skill)
        : _match(std::move(level), game::BotType::Easy, handSize, skill), _game(_match.Game()), _script(script) {}

    /// Answers by how many points the player has won. Throws when the script deals a letter that no cell wants.
    int PlayForLead() {
        // Both hands are dealt for step 1, before the opponent opens.
        Deal(User);
        Deal(Opponent);
        PlayOpponent();
        PlayLesson();
        while (!_game.IsGameCompleted()) {
            PlayOpponent();
            _match.PlayUser();
            ++_step;
        }
        return _game.GetScore(User) - _game.GetScore(Opponent);
    }

private:
    using enum game::PlayerType;

    // Fills the gaps of both lesson words in a single move. The hand dealt to the user must hold
    // the right letter for each.
    void PlayLesson() {
        std::vector<game::LetterMove> moves;
        for (const auto* word : {&_script.FirstWordTutorialSettings, &_script.SecondWordTutorialSettings}) {
            const game::GridPosition gap = word->TargetLetterPosition();
            const char16_t letter = _game.Grid[gap].CorrectLetter;
            const int slot = static_cast<int>(_game.LetterHands[User].Letters().find(letter));
            // Emptied at once, so that a second word with the same letter finds another slot: with
            // "aab" the first takes slot 0 and the second slot 1.
            _game.LetterHands[User].Set(slot, 0);
            moves.push_back({letter, slot, gap});
        }
        _game.AddScore(User, GetTotalScore(_game.SubmitLetterOnGrid(moves), _game));
        ++_step;
        Deal(User);
    }

    void PlayOpponent() {
        _game.ProceedBotMove(OpponentsMoves());
        ++_step;
        // Dealt after the step has moved on, so the hand is the one scripted for the next step.
        Deal(Opponent);
        CheckHands();
    }

    std::vector<game::LetterMove> OpponentsMoves() const {
        const auto* scripted = _script.BotTutorialMoveSettings.TryGetStepMove(_step);
        if (!scripted) {
            // Off the script the opponent aims at a score of 1 or 2.
            const int score = engine::app().random().between(1, 2);
            return _game.MoveScoreCalculator.GetMovesForScore(_game.LetterHands[Opponent].Letters(), score, score);
        }
        std::vector<game::LetterMove> moves;
        for (const auto& move : scripted->Moves) moves.push_back(move.ToLetterMove());
        return moves;
    }

    void Deal(game::PlayerType player) {
        const auto& hands = player == User ? _script.PlayerTutorialHandSettings : _script.OpponentTutorialHandSettings;
        // A scripted hand replaces the old one and is cut to the hand size of this game; otherwise
        // just the empty slots are refilled.
        if (const auto letters = hands.TryGetStepLetters(_step))
            _game.SetHandLetters(player, letters->substr(0, _game.Setup.LetterHandSize));
        else
            _game.RefillEmptyLetterInHand(player);
    }

    void CheckHands() const {
        // Each unfilled cell offers its letter once and both hands draw on the same supply. With
        // one cell left for A and an A in each hand, the second finds none and the script is at
        // fault.
        game::LetterVector wanted;
        for (const auto& cell : _game.Grid)
            if (cell.State == game::CellState::Unfilled) wanted.Add(cell.CorrectLetter);
        for (const auto& hand : _game.LetterHands)
            for (const char16_t letter : hand.Letters())
                if (letter && !wanted.Take(letter))
                    throw std::runtime_error(fmt::format("Step {}: a letter too many in {}", _step, hand.ToString()));
    }

    // Must stay above `_game`, which refers into it.
    WholeGame _match;
    game::GameInstance& _game;
    const shell::TutorialSettings& _script;
    int _step = 1;  ///< the opponent opens
};

}  // namespace quillora::test
