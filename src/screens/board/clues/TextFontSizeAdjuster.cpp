/*
 * Fits a label's text by setting it narrower and by lowering its font size. Show restores the
 * template's size before each attempt, narrows the label and lets Adjust shrink it; the size that
 * comes out decides on another attempt. The template is read at creation, before anything changes
 * the label, so one text's narrowing doesn't carry over to the next.
 */
#include "screens/board/clues/TextFontSizeAdjuster.h"

#include "engine/object/RectTransform.h"
#include "engine/text/TextLayout.h"

namespace quillora::board {

void TextFontSizeAdjuster::onCreated() {
    _textComponent = get<engine::Label>();
    _templateWidth = rect().width();
    _templateScaleX = rect().scale().x;
    _templateAutoSize = _textComponent->autoSize();
    _templateFontSize = _templateAutoSize ? _textComponent->maxSize() : _textComponent->fontSize();
}

void TextFontSizeAdjuster::Show(std::string text, float cellScale) {
    constexpr float Readable = 6.5f;  // in a cell that is smaller than designed
    _textComponent->setText(std::move(text));
    const auto fit = [&](float narrowing) {
        _textComponent->setAutoSize(_templateAutoSize);
        _textComponent->setFontSize(_templateFontSize);
        SetNarrowing(narrowing);
        Adjust();
        // The size as seen on screen; a cell larger than designed doesn't count in its favour.
        return _textComponent->fontSize() * std::min(cellScale, 1.f);
    };
    float size = fit(1);
    // With _narrowBelow 10, _narrowing 0.7 and a size of 8, the factor is max(0.7, 0.8) = 0.8.
    if (size < _narrowBelow) size = fit(std::max(_narrowing, size / _narrowBelow));
    // May go below _narrowing: a size of 5 with _narrowing 1 gives 5 / 6.5, about 0.77.
    if (cellScale < 1 && size < Readable) fit(_narrowing * size / Readable);
}

/// The label takes the same room.
void TextFontSizeAdjuster::SetNarrowing(float factor) {
    // A width of 100 at factor 0.8 becomes 125, which the scale brings back to 100.
    rect().setWidth(_templateWidth / factor);
    rect().setScale({_templateScaleX * factor, 1, 1});
}

void TextFontSizeAdjuster::Adjust() {
    constexpr float Step = 0.3f;
    // From 10 it tries 9.7, then 9.4, and gives up before reaching 0.
    for (float size = _textComponent->fontSize() - Step; size > 0 && IsNeedToReduceFontSize(); size -= Step) {
        _textComponent->setAutoSize(false);
        _textComponent->setFontSize(size);
    }
}

bool TextFontSizeAdjuster::IsNeedToReduceFontSize() const {
    const auto& lines = _textComponent->lines();
    if (lines.size() < 2) return false;
    if (_maxLineNumber > 0 && std::ssize(lines) > _maxLineNumber) return true;

    const auto& characters = _textComponent->characters();
    const auto isSpace = [&](int index) { return engine::TextLayout::isSpace(characters[index].code); };
    return std::any_of(lines.begin() + 1, lines.end(), [&](const engine::Label::Line& line) {
        // Only a line that starts in the middle of a word can begin with a scrap.
        if (line.first < 1 || line.count == 0 || isSpace(line.first) || isSpace(line.first - 1)) return false;
        int rest = 0;
        while (rest < line.count && !isSpace(line.first + rest)) ++rest;
        // With the limit at 2, CHILDR/EN is shrunk, while CHILD/REN may stay.
        return rest <= _maxCharactersToShrink;
    });
}

}  // namespace quillora::board
