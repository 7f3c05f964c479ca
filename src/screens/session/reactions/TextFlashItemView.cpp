/*
 * Holds one line's text, fits it into its box, and answers questions about sizes and character
 * positions that the whole flash needs for its layout and stars. Initialize only stores values;
 * the label changes with UpdateText.
 */
#include "screens/session/reactions/TextFlashItemView.h"

#include <algorithm>

#include "engine/object/RectTransform.h"
#include "localization/components/LocalizedTmpFont.h"
#include "screens/session/animations/TextBox.h"

namespace quillora::session {

using engine::Vec2;

void TextFlashItemView::Initialize(std::string itemText, bool isArabic, bool needArabicFix, float areaWidth) {
    _itemText = std::move(itemText);
    _isArabic = isArabic;
    _needArabicFix = needArabicFix;
    _areaWidth = areaWidth;
}

void TextFlashItemView::UpdateText(float paddings) {
    if (!_textMesh) return;
    FitTextBox(*_textParent, *_textMesh, _itemText,
               {_paddingsText, _minTextSize, _areaWidth, paddings, _isArabic, _needArabicFix});
}

Vec2 TextFlashItemView::GetTextSize(const std::string& text) const {
    // A line may be measured before it is first shown, and the size depends on the font, so the
    // font component is started here.
    if (auto* font = _textMesh->get<localization::LocalizedTmpFont>()) font->Start();
    // Paddings count on both sides: with 20 and 10, a text of 300 by 60 needs 340 by 80.
    return _textMesh->preferredSize(text) + _paddingsText * 2;
}

std::optional<Vec2> TextFlashItemView::TryGetCharLocalPosition(std::size_t charIndex, Vec2 positionInChar) const {
    if (!_textMesh) return std::nullopt;
    const auto& characters = _textMesh->characters();
    if (charIndex >= characters.size() || !characters[charIndex].visible) return std::nullopt;
    const engine::Rect shape = _textMesh->shapeOf(charIndex);
    // The shape's y grows upwards but positionInChar counts down from the top, hence the
    // subtraction. With yMax 50 and height 60, 0.5 gives 20.
    const Vec2 point(shape.xMin() + shape.width * std::clamp(positionInChar.x, 0.f, 1.f),
                     shape.yMax() - shape.height * std::clamp(positionInChar.y, 0.f, 1.f));
    return _textParent->localPoint(_textMesh->rect().worldPoint(point));
}

}  // namespace quillora::session
