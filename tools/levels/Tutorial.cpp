/*
 * Picks two words of a level to teach with, changes which cells of the level are open, and writes
 * the hands and moves of a scripted game as JSON. The choice of the words decides the open cells;
 * the others among these are sorted by how nearly complete their words are, and the hands are
 * dealt from that order. The computer draws from the front and the player from behind it, so one
 * sorted list feeds both. The level is already changed when the script fails for want of letters.
 */
#include "Tutorial.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <ranges>
#include <stdexcept>

#include "core/extensions/Unicode.h"

namespace quillora::tools {
namespace {

using Cells = std::vector<std::uint8_t>;

/// A word with the place of its only open letter.
struct Lesson {
    // Points into the level's own list of words, which must neither move nor go while a lesson is
    // in use.
    const Level::Word* word = nullptr;
    std::uint8_t target = 0;
};

bool Has(const Level::Word& word, std::uint8_t cell) {
    return std::ranges::find(word.run.cells, cell) != word.run.cells.end();
}

/// Every letter that doesn't belong to a lesson, and the targets.
Cells OpenCellsOf(const Level& level, const Lesson& first, const Lesson& second) {
    Cells cells;
    for (int i = 0; i < std::ssize(level.letters); ++i) {
        const auto cell = static_cast<std::uint8_t>(i);
        const bool isTarget = cell == first.target || cell == second.target;
        if (level.letters[cell] && (isTarget || (!Has(*first.word, cell) && !Has(*second.word, cell))))
            cells.push_back(cell);
    }
    return cells;
}

/// One word across and one down, as long as possible, whose clues stand at the edge. Every other word keeps an open
/// letter.
std::pair<Lesson, Lesson> ChooseLessons(const Level& level) {
    std::pair<Lesson, Lesson> best;
    std::size_t longest = 0;
    for (const auto& across : level.words)
        for (const auto& down : level.words) {
            if (!across.run.isAcross || down.run.isAcross || across.run.clueCell % level.width ||
                down.run.clueCell >= level.width)
                continue;
            const std::size_t length = across.letters.size() + down.letters.size();
            if (length <= longest) continue;
            for (const auto first : across.run.cells)
                for (const auto second : down.run.cells) {
                    // A target at the crossing would belong to both words. Two equal letters would
                    // be interchangeable in the hand, so that either could go to either place.
                    if (Has(down, first) || Has(across, second) || level.letters[first] == level.letters[second])
                        continue;
                    const std::pair lessons{Lesson{&across, first}, Lesson{&down, second}};
                    const auto open = OpenCellsOf(level, lessons.first, lessons.second);
                    const auto isOpen = [&](const auto& word) {
                        return std::ranges::any_of(open, [&](auto cell) { return Has(word, cell); });
                    };
                    if (!std::ranges::all_of(level.words, isOpen)) continue;
                    // The length is only checked before these loops, so later targets of the same
                    // two words still replace earlier ones.
                    best = lessons;
                    longest = length;
                }
        }
    if (!longest) throw std::runtime_error("no words for the tutorial");
    return best;
}

}  // namespace

std::string MakeTutorial(Level& level) {
    constexpr std::size_t hand = 6;
    const auto [first, second] = ChooseLessons(level);
    level.openCells = OpenCellsOf(level, first, second);

    Cells others = level.openCells;
    std::erase_if(others, [&](auto cell) { return cell == first.target || cell == second.target; });
    // The computer plays where a word is nearly complete.
    std::ranges::stable_sort(others, {}, [&](auto cell) {
        // A cell where a word with 2 open letters meets one with 5 gets 2. The counts are taken
        // once, before any move.
        std::ptrdiff_t fewest = std::ssize(level.openCells);
        for (const auto& word : level.words)
            if (Has(word, cell))
                fewest = std::min(fewest,
                                  std::ranges::count_if(level.openCells, [&](auto open) { return Has(word, open); }));
        return fewest;
    });
    // The hands below use the first eleven: six for the computer, one more that it draws, and four
    // for the player.
    if (others.size() < 2 * hand) throw std::runtime_error("too few letters for the tutorial");

    const auto letter = [&](std::uint8_t cell) {
        return fmt::format("\"{}\"", extensions::ToUtf8(level.letters[cell]));
    };
    const auto place = [&](std::uint8_t cell) {
        // Column first, then row: cell 23 on a board 10 wide is [3, 2].
        return fmt::format("[{}, {}]", cell % level.width, cell / level.width);
    };
    const auto join = [](const auto& cells, auto text) {
        return fmt::format("{}", fmt::join(cells | std::views::transform(text), ", "));
    };
    const auto lesson = [&](const Lesson& lesson) {
        Cells cells = lesson.word->run.cells;
        // With the clue cell in front, the index of the target counts from the clue: the third
        // letter is at 3.
        cells.insert(cells.begin(), lesson.word->run.clueCell);
        const auto target = std::ranges::find(cells, lesson.target) - cells.begin();
        return fmt::format(
            R"({{ "tooltipPositionIndex": {}, "targetLetterInWordIndex": {}, "highlightedWord": [{}] }})", target,
            target, join(cells, place));
    };
    const auto hold = [&](const char* steps, const Cells& cells) {
        return fmt::format(R"({{ "Steps": [{}], "Letters": [{}] }})", steps, join(cells, letter));
    };
    const auto move = [&](int step, std::uint8_t cell) {
        return fmt::format(
            R"({{ "Step": {}, "Moves": [{{ "Letter": {}, "LetterIndexInHand": 0, "GridPosition": {} }}] }})", step,
            letter(cell), place(cell));
    };
    // No letter is in two hands, and the computer's next letter comes first.
    const auto computer = others.begin(), player = computer + hand + 1;
    // Two places of the six go to the targets, so four other letters fill the hand.
    Cells playerHand(player, player + hand - 2);
    playerHand.insert(playerHand.begin(), {first.target, second.target});
    // The computer plays the front letter of its hand at step 1, and its next hand starts one
    // letter further on, so index 0 also fits the move at step 3.
    return fmt::format(
        R"({{ "type": "TutorialSettings",
  "FirstWordTutorialSettings": {},
  "SecondWordTutorialSettings": {},
  "PlayerTutorialHandSettings": {{ "stepHands": [{}] }},
  "OpponentTutorialHandSettings": {{ "stepHands": [
    {},
    {}] }},
  "BotTutorialMoveSettings": {{ "stepMoves": [
    {},
    {}] }} }}
)",
        lesson(first), lesson(second), hold("0, 1, 2", playerHand), hold("0, 1", Cells(computer, computer + hand)),
        hold("2, 3", Cells(computer + 1, computer + hand + 1)), move(1, computer[0]), move(3, computer[1]));
}

}  // namespace quillora::tools
