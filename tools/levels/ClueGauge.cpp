/*
 * Finds out how much room a clue needs by setting it in the board's cell templates and reading the
 * resulting font size, first in a whole cell and then in a half one, and remembers the outcome by
 * text.
 */
#include "ClueGauge.h"

#include "core/extensions/UpperCase.h"
#include "engine/app/Application.h"
#include "engine/assets/Template.h"
#include "engine/text/TextLayout.h"
#include "screens/board/clues/TextFontSizeAdjuster.h"

namespace quillora::tools {
namespace {

board::TextFontSizeAdjuster* LabelOf(const std::string& cell) {
    return engine::app()
        .assets()
        .get<engine::Template>(cell)
        .instantiate(nullptr)
        .getInChildren<board::TextFontSizeAdjuster>();
}

bool BreaksAWord(const engine::Label& label) {
    // A line that starts right after a letter splits a word; after a space or hyphen it does not.
    return std::ranges::any_of(label.lines(), [&](const engine::Label::Line& line) {
        if (line.first == 0) return false;
        const char32_t before = label.characters()[line.first - 1].code;
        return !engine::TextLayout::isSpace(before) && before != '-';
    });
}

}  // namespace

ClueGauge::ClueGauge() : _whole(LabelOf("board/clues/text")), _half(LabelOf("board/clues/double_text")) {}

float ClueGauge::sizeOf(const std::string& clue, Room room) {
    auto& cell = room == Room::HalfCell ? *_half : *_whole;
    cell.Show(extensions::ToUpper(clue, "en-US"));
    const auto& label = *cell.get<engine::Label>();
    return BreaksAWord(label) ? 0 : label.fontSize();
}

Fit ClueGauge::fitOf(const std::string& clue) {
    constexpr float safeSize = smallestSize + 0.1f;
    if (const auto known = _fits.find(clue); known != _fits.end()) return known->second;
    const float size = sizeOf(clue, Room::Cell);
    if (size < safeSize) return _fits[clue] = {Room::TooMuch};
    const bool isSmall = size < goodSize;
    // A clue that is not small in a whole cell must not become so in a half one: sizes 9 and 7.5
    // give Room::Cell. With 7.5 and 7.2 it is small either way and gets the half.
    const bool fitsHalf = sizeOf(clue, Room::HalfCell) >= (isSmall ? safeSize : goodSize);
    return _fits[clue] = {fitsHalf ? Room::HalfCell : Room::Cell, isSmall};
}

}  // namespace quillora::tools
