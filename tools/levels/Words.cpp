#include "Words.h"

#include <unicode/unistr.h>

#include <algorithm>
#include <fstream>
#include <map>
#include <stdexcept>

namespace quillora::tools {

int Answer::easiest() const {
    return std::ranges::min(clues, {}, &Clue::difficulty).difficulty;
}

Words::Words(const std::filesystem::path& file, std::string_view region) {
    std::ifstream in(file);
    std::string line;
    if (!std::getline(in, line)) throw std::runtime_error("can't read " + file.string());
    std::map<std::u16string, std::vector<Clue>> clues;
    while (std::getline(in, line)) {
        const auto clue = line.find('\t') + 1, difficulty = line.find('\t', clue) + 1,
                   place = line.find('\t', difficulty) + 1;
        if (!clue || !difficulty || !place) throw std::runtime_error(file.string() + ": not four columns: " + line);
        if (place < line.size() && line.substr(place) != region) continue;
        const auto letters = icu::UnicodeString::fromUTF8(line.substr(0, clue - 1));
        clues[{letters.getBuffer(), static_cast<std::size_t>(letters.length())}].push_back(
            {line.substr(clue, difficulty - clue - 1), line[difficulty] - '0'});
    }
    for (auto& [letters, texts] : clues) {
        for (const char16_t letter : letters)
            if (alphabet.find(letter) == alphabet.npos) alphabet += letter;
        ++count.at(letters.size());
        answers.push_back({letters, std::move(texts)});
    }
    std::ranges::sort(alphabet);
}

}  // namespace quillora::tools
