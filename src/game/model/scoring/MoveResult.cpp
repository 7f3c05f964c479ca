/*
 * Writes moves, words and scores as text, each `ToString` building on those of its parts, and
 * looks for mistakes.
 */
#include "game/model/scoring/MoveResult.h"

#include "core/extensions/Unicode.h"

namespace quillora::game {

std::string LetterMove::ToString() const {
    return fmt::format("Letter: '{}', Position: {}", extensions::ToUtf8(Letter), Position.ToString());
}

std::string WordScore::ToString() const {
    return fmt::format("Word: [{}], Score: {}", extensions::ToUtf8(Word.Text), Score);
}

std::string MoveResult::ToString() const {
    return fmt::format("Move: {}, CellScore: {}, BonusScore: {}, Words: [{}, {}], TotalScore: {}", Move.ToString(),
                       CellScore, BonusScore, Words[0].ToString(), Words[1].ToString(), TotalScore());
}

bool HasMistake(std::span<const MoveResult> results) {
    // A letter with a `CellScore` of 0 counts as a mistake too; an empty span has none.
    return !std::ranges::all_of(results, &MoveResult::IsRight);
}

}  // namespace quillora::game
