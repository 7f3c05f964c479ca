/*
 * Derives the words of a level from its letters, and reads levels written as text. ReadLevel
 * splits the file at the first empty line, takes letters and open cells from the part above, and
 * has AddWords look up a clue from the part below for each run that the layout finds.
 */
#include "Level.h"

#include <unicode/uchar.h>
#include <unicode/unistr.h>

#include <algorithm>
#include <map>
#include <span>
#include <stdexcept>

namespace quillora::tools {
namespace {

std::map<std::u16string, Clue> ReadClues(std::span<const std::string> lines) {
    std::map<std::u16string, Clue> clues;
    for (const auto& line : lines) {
        // Lines without a colon and a space are skipped, among them the empty one that ends the
        // grid. If a word has two lines, the later one counts.
        const auto colon = line.find(": ");
        if (colon == line.npos) continue;
        const auto text = line.substr(colon + 2);
        const bool isPicture = text.starts_with('[');
        clues[Capitals(line.substr(0, colon))] = {.text = isPicture ? text.substr(1, text.size() - 2) : text,
                                                  .isPicture = isPicture};
    }
    return clues;
}

}  // namespace

Layout LayoutOf(const Level& level) {
    return {level.width, level.height, {level.letters.begin(), level.letters.end()}};
}

void AddWords(Level& level, const std::function<Clue(const std::u16string& letters, const Run& run)>& clueOf) {
    // The words come in the order of the layout's runs, which LevelMaker relies on when it matches
    // the two by index.
    for (const auto& run : LayoutOf(level).runs) {
        std::u16string letters;
        for (const auto cell : run.cells) letters += level.letters[cell];
        level.words.push_back({letters, clueOf(letters, run), run});
    }
}

Level ReadLevel(const std::filesystem::path& file) {
    const auto lines = LinesOf(file);
    const auto gridEnd = std::ranges::find(lines, "");
    Level level{static_cast<int>(Split(lines.front(), ' ').size()), static_cast<int>(gridEnd - lines.begin())};
    for (const auto& row : std::span(lines.begin(), gridEnd))
        for (const auto& cell : Split(row, ' ')) {
            // Has to look at the cell as written, as Capitals removes the difference between open
            // and given letters. The size before push_back is the cell's own position.
            if (u_isupper(icu::UnicodeString::fromUTF8(cell)[0]))
                level.openCells.push_back(static_cast<std::uint8_t>(level.letters.size()));
            level.letters.push_back(cell == "#" ? u'\0' : Capitals(cell)[0]);
        }
    if (std::ssize(level.letters) != level.width * level.height)
        throw std::runtime_error(file.string() + ": the rows differ in length");

    const auto clues = ReadClues({gridEnd, lines.end()});
    AddWords(level, [&](const std::u16string& letters, const Run&) {
        // Thrown for one-letter answers too, so these need a line of their own.
        if (!clues.contains(letters)) throw std::runtime_error(file.string() + ": a word has no clue");
        return clues.at(letters);
    });
    return level;
}

}  // namespace quillora::tools
