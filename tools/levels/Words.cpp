/*
 * Reads tab-separated tables into a sorted list of answers, each with the clues that may stand for
 * it, and compares words and clues. The constructor gathers the clues of two text tables and of
 * the pictures in one map by word, then turns the map into the answers. Words and text clues pass
 * through Capitals before they are hashed, which is what makes them meet. Stems are hashes of
 * shortened words, so different words with the same first five letters count as one.
 */
#include "Words.h"

#include <unicode/locid.h>
#include <unicode/normalizer2.h>
#include <unicode/uchar.h>
#include <unicode/unistr.h>

#include <algorithm>
#include <fstream>
#include <map>
#include <stdexcept>

namespace quillora::tools {
namespace {

using Row = std::vector<std::string>;
using Clues = std::map<std::u16string, std::vector<Clue>>;

/// Of a word in capitals. Accents are left out, as French answers have none.
Stem StemOf(std::u16string_view word) {
    constexpr std::size_t longestStem = 5;
    UErrorCode status = U_ZERO_ERROR;
    static const auto* const accents = icu::Normalizer2::getNFDInstance(status);
    // Matters up to five letters, as longer words are cut there anyway: TREES and TREE both give
    // TREE, while BUS keeps its S.
    if (word.size() > longestShortWord && word.ends_with('S')) word.remove_suffix(1);
    std::u16string stem;
    for (const char16_t letter : word.substr(0, longestStem)) {
        icu::UnicodeString parts;
        stem += accents->getDecomposition(letter, parts) ? parts[0] : letter;
    }
    // The standard promises equal hashes only within one run of the program, so a stem is for
    // comparing, not for storing.
    return std::hash<std::u16string>{}(stem);
}

/// By picture, one for each line of the file that names it.
std::map<std::string, std::vector<Stem>> ReadLookalikes(const std::filesystem::path& file) {
    std::map<std::string, std::vector<Stem>> stems;
    // The whole line is hashed, so all the pictures named on it share that number.
    for (const auto& line : LinesOf(file))
        for (const auto& picture : Split(line, ' ')) stems[picture].push_back(std::hash<std::string>{}(line));
    return stems;
}

/// The first row is the header.
std::vector<Row> ReadTable(const std::filesystem::path& file) {
    std::vector<Row> rows;
    for (const auto& line : LinesOf(file))
        if (rows.emplace_back(Split(line, '\t')).size() != 4)
            throw std::runtime_error(file.string() + ": not four columns: " + line);
    return rows;
}

/// "O_trich" names the ostrich as plainly as the whole word would.
std::string WithGapFilled(std::string text, const std::string& word) {
    if (std::ranges::count(text, '_') == 1) text.replace(text.find('_'), 1, word);
    return text;
}

// A word is an unbroken run of letters; an apostrophe ends it, so "don't" gives DON and T.
std::vector<std::u16string> WordsOf(const std::string& clue) {
    const auto text = Capitals(clue);
    std::vector<std::u16string> words;
    for (auto first = std::ranges::find_if(text, u_isalpha); first != text.end();) {
        const auto end = std::find_if_not(first, text.end(), u_isalpha);
        words.emplace_back(first, end);
        first = std::find_if(end, text.end(), u_isalpha);
    }
    return words;
}

std::vector<Stem> ShortWordsOf(const std::string& clue) {
    std::vector<Stem> stems;
    for (const auto& word : WordsOf(clue))
        if (word.size() > 1 && word.size() <= longestShortWord) stems.push_back(StemOf(word));
    return stems;
}

/// Ties a gap or a question mark to the word beside it. Alone on a line, dots look like an umlaut on the word below.
std::string WithSignsTied(const std::string& clue) {
    const auto isSign = [](const std::string& part) { return part.find_first_not_of(".,?!:\"") == part.npos; };
    const auto parts = Split(clue, ' ');
    std::string text = parts.front();
    // In "... and then" only the first space is tied, in "Wait ... what" only the one before the
    // dots.
    for (std::size_t i = 1; i < parts.size(); ++i)
        text += (isSign(parts[i]) || (i == 1 && isSign(parts[0])) ? "\u00a0" : " ") + parts[i];
    return text;
}

void AddTexts(Clues& clues, const std::filesystem::path& file, std::string_view region, const Measure& measure) {
    const auto rows = ReadTable(file);
    for (auto row = rows.begin() + 1; row != rows.end(); ++row) {
        const auto &word = (*row)[0], &difficulty = (*row)[2], &place = (*row)[3];
        if (!place.empty() && place != region) continue;
        const auto text = WithSignsTied((*row)[1]), whole = WithGapFilled(text, word);
        // The entry is only made here, so a word whose clues all take too much room doesn't become
        // an answer without clues. The text keeps its gap, while the stems come from the filled
        // one.
        if (const Fit fit = measure(text); fit.room != Room::TooMuch)
            clues[Capitals(word)].push_back(
                {text, std::stoi(difficulty), fit, false, StemsOf(whole), ShortWordsOf(whole)});
    }
}

/// A language's column holds answers such as "TRUCK:us,LORRY:gb".
void AddPictures(Clues& clues, const std::filesystem::path& folder, const std::string& language,
                 std::string_view region) {
    const auto rows = ReadTable(folder / "pictures.tsv");
    auto lookalikes = ReadLookalikes(folder / "lookalikes.txt");
    // A language without a column gives an index past the end, at which at() throws.
    const auto column = std::ranges::find(rows.front(), language) - rows.front().begin();
    for (auto row = rows.begin() + 1; row != rows.end(); ++row)
        for (const auto& answer : Split(row->at(column), ',')) {
            const auto parts = Split(answer, ':');
            if (answer.empty() || (parts.size() > 1 && parts[1] != region)) continue;
            clues[Capitals(parts[0])].push_back(
                {.text = row->front(), .isPicture = true, .stems = lookalikes[row->front()]});
        }
}

}  // namespace

std::vector<Stem> StemsOf(const std::string& clue) {
    std::vector<Stem> stems;
    for (const auto& word : WordsOf(clue))
        if (word.size() > longestShortWord || word == Capitals(clue)) stems.push_back(StemOf(word));
    return stems;
}

bool AreRelated(const std::u16string& a, const std::u16string& b) {
    const auto& [shorter, longer] = std::minmax(a, b, [](const auto& x, const auto& y) { return x.size() < y.size(); });
    if (shorter.size() == 2) return longer == shorter + u'S' || longer == shorter + u'E';
    const auto common = std::ranges::mismatch(shorter, longer).in1 - shorter.begin();
    // For NOTE and NOTING three letters agree and the E may differ, 3 + 1 >= 4; for WALKED and
    // WALKING four agree, 4 + 2 >= 6. CARD and CART stay apart, as 3 + 0 < 4.
    const int ending = common > 3 ? 2 : shorter.ends_with('E');  // letters in which forms of one word may differ
    // Inside a longer word only four letters or more count, so FIRE is found in CAMPFIRE but BOW
    // not in RAINBOW.
    return (common > 2 && common + ending >= std::ssize(shorter)) ||
           (shorter.size() > longestShortWord && longer.find(shorter) != longer.npos);
}

std::u16string Clue::look() const {
    // The tab keeps a picture apart from a text of the same letters, as text from a table split at
    // tabs has none.
    auto look = (isPicture ? u"\t" : u"") + Capitals(text);
    // Comes before the trimming, which knows only the plain space: a tied "!" would leave its
    // no-break space behind. A clue of such signs alone becomes empty, as npos + 1 is 0.
    std::ranges::replace(look, u'\u00a0', u' ');
    look.erase(look.find_last_not_of(u" !?") + 1);
    return look;
}

bool Clue::isLike(const Clue& other) const {
    return std::ranges::find_first_of(stems, other.stems) != stems.end();
}

bool Clue::tells(const Answer& answer) const {
    return std::ranges::count(stems, answer.stem) || std::ranges::count(shortWords, answer.stem);
}

Words::Words(const std::filesystem::path& folder, const std::string& language, std::string_view region,
             const Measure& measure) {
    Clues clues;
    AddTexts(clues, folder / (language + ".tsv"), region, measure);
    AddTexts(clues, folder / "letters" / (language + ".tsv"), region, measure);
    AddPictures(clues, folder, language, region);
    // The map hands out its words in the order of their letters, and find() depends on this for
    // its binary search.
    for (auto& [letters, ofWord] : clues) {
        if (letters.size() > longestWord) continue;
        for (const char16_t letter : letters)
            if (alphabet.find(letter) == alphabet.npos) alphabet += letter;
        answers.push_back({letters, std::move(ofWord), StemOf(letters)});
    }
    std::ranges::sort(alphabet);
}

std::optional<int> Words::find(const std::u16string& letters) const {
    const auto answer = std::ranges::lower_bound(answers, letters, {}, &Answer::letters);
    if (answer == answers.end() || answer->letters != letters) return std::nullopt;
    return static_cast<int>(answer - answers.begin());
}

std::vector<std::string> Split(std::string_view text, char separator) {
    // The result is never empty: an empty text gives one empty part, and "a,,b" gives three.
    std::vector<std::string> parts(1);
    for (const char c : text)
        if (c == separator)
            parts.emplace_back();
        else
            parts.back() += c;
    return parts;
}

std::vector<std::string> LinesOf(const std::filesystem::path& file) {
    std::ifstream in(file);
    std::vector<std::string> lines;
    for (std::string line; std::getline(in, line);) lines.push_back(line);
    // A missing file and an empty one both end here, so callers may rely on a first line.
    if (lines.empty()) throw std::runtime_error("can't read " + file.string());
    return lines;
}

std::u16string Capitals(const std::string& text) {
    auto letters = icu::UnicodeString::fromUTF8(text);
    // The root locale gives the same capitals whatever the machine's language. The result may be
    // longer than the text, as ß becomes SS.
    letters.toUpper(icu::Locale::getRoot());
    return {letters.getBuffer(), static_cast<std::size_t>(letters.length())};
}

}  // namespace quillora::tools
