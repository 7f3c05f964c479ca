/*
 * Decides which reaction a move has earned by trying conditions in a fixed order and writing the
 * first that holds into the record. Some conditions heed the reload time and others don't. The one
 * state kept between moves is whether the present run without mistakes has been celebrated, so
 * NoteMove has to see a move before Choose does.
 */
#include "screens/session/reactions/ReactionRules.h"

#include "core/extensions/Unicode.h"
#include "screens/session/GameInstanceAnalytics.h"

namespace quillora::session {

using board::ReactionData;
using board::ReactionType;

namespace {

constexpr int SmallestCount = 3, LargestCount = 10;

/// `first` is the type for the smallest count.
void SetCounted(ReactionData& reaction, ReactionType first, int count) {
    // Counts 3 to 10 must have consecutive types in the enum: with WordCombo3x as the first, 5
    // words give 3x + 5 - 3, the type two places further on.
    reaction.SetType(static_cast<ReactionType>(static_cast<int>(first) + count - SmallestCount));
    reaction.SetAdditionalParameter(count);
}

bool CheckLeaderCondition(const ReactionRules::Situation& situation, ReactionData& reaction) {
    using enum game::PlayerType;
    const game::GameInstance& game = situation.Game;
    // Before the move the player was below the opponent's present score, and now is above it: from
    // 40 to 52 against 45 counts. Both comparisons are strict, so a tie on either side doesn't.
    const bool hasOvertaken =
        game.PrevScores[User] < game.Scores[Opponent] && game.Scores[Opponent] < game.Scores[User];
    if (!situation.IsBoardFull || !hasOvertaken) return false;
    reaction.SetType(ReactionType::PlayerBecomeLeader_0);
    return true;
}

bool CheckLongestWordCondition(ReactionRules::Results results, const game::GameInstance& game, ReactionData& reaction) {
    const engine::Vec2i size = game.LevelConfig().Size;
    // On a grid of 9 by 7 the word must have exactly 8 letters; a full line along the shorter side
    // doesn't count. When several words qualify, the last one is kept.
    const int wholeLine = std::max(size.x, size.y) - 1;  // but for its clue
    const game::Word* longest = nullptr;
    for (const game::MoveResult& result : results)
        for (const auto& [word, score] : result.Words)
            if (result.WordsScore() > 0 && score > 0 && std::ssize(word.Text) == wholeLine) longest = &word;
    if (!longest) return false;
    reaction.SetType(ReactionType::LongestWord);
    reaction.AddWord(extensions::ToUtf8(longest->Text));
    return true;
}

bool CheckWordComboCondition(ReactionRules::Results results, ReactionData& reaction) {
    const int words = GameInstanceAnalytics::GetWordsCountFromMoves(results);
    // Refused, not clamped: a count outside the range would make SetCounted land on a type that
    // isn't a word combo.
    if (words < SmallestCount || words > LargestCount) return false;
    SetCounted(reaction, ReactionType::WordCombo3x, words);
    return true;
}

}  // namespace

void ReactionRules::NoteMove(const game::GameInstance& game) {
    if (game.NumberOfStepsWithoutMistakes == 0) _isStepsWithoutMistakesIgnoreTimer = false;
}

bool ReactionRules::Choose(Results results, const Situation& situation, ReactionData& reaction) {
    if (results.empty()) return false;
    // The order is the priority, and evaluation stops at the first success, so the record is
    // written once. Overtaking and the longest word ignore the timer, a combo needs it, and the
    // run without mistakes decides for itself.
    return CheckLeaderCondition(situation, reaction) || CheckLongestWordCondition(results, situation.Game, reaction) ||
           (situation.IsReloaded && CheckWordComboCondition(results, reaction)) ||
           CheckStepsWithoutMistakesCondition(situation, reaction);
}

bool ReactionRules::CheckStepsWithoutMistakesCondition(const Situation& situation, ReactionData& reaction) {
    const int steps = situation.Game.NumberOfStepsWithoutMistakes;
    if (steps != SmallestCount && steps != 5 && steps != LargestCount) return false;
    // Once a run has been celebrated, its later marks needn't wait: after a reaction at 3 steps,
    // the one at 5 comes even if the timer hasn't reloaded. If 3 was passed over because of the
    // timer, 5 still needs it.
    if (!situation.IsReloaded && !_isStepsWithoutMistakesIgnoreTimer) return false;
    SetCounted(reaction, ReactionType::MovesWithoutMistakes3x, steps);
    _isStepsWithoutMistakesIgnoreTimer = true;
    return true;
}

bool ReactionRules::CheckRareLetterCondition(Results results, const std::function<bool(char16_t)>& isRare,
                                             ReactionData& reaction) {
    if (std::ranges::none_of(results, [&](const auto& result) { return isRare(result.Move.Letter); })) return false;
    reaction.SetType(ReactionType::RareLetterUsed);
    return true;
}

}  // namespace quillora::session
