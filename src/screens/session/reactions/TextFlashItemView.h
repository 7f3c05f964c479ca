#pragma once

#include <optional>
#include <string>

#include "engine/text/Label.h"

namespace quillora::session {

/// One line of a text flash, in a box of its own.
class TextFlashItemView : public engine::Component {
public:
    void Initialize(std::string itemText, bool isArabic, bool needArabicFix, float areaWidth);
    /// `paddings` stay free on each side of the area.
    virtual void UpdateText(float paddings);

    const std::string& ItemText() const { return _itemText; }
    engine::RectTransform& TextParent() const { return *_textParent; }
    engine::Label& TextMesh() const { return *_textMesh; }
    engine::Vec2 PaddingsText() const { return _paddingsText; }
    engine::Vec2 MinTextSize() const { return _minTextSize; }

    /// Of the box that the text would need on one line.
    engine::Vec2 GetTextSize(const std::string& text) const;
    /// In the box's coordinates. `positionInChar` goes from (0, 0) at the upper left of the character's shape to
    /// (1, 1). None for a character that isn't seen.
    std::optional<engine::Vec2> TryGetCharLocalPosition(std::size_t charIndex, engine::Vec2 positionInChar) const;

private:
    engine::Ref<engine::RectTransform> _textParent;
    engine::Ref<engine::Label> _textMesh;
    engine::Vec2 _paddingsText{20, 10}, _minTextSize{110, 54};

    std::string _itemText;
    bool _isArabic = false, _needArabicFix = false;
    float _areaWidth = 0;

    REFLECT(TextFlashItemView, (engine::Component), _textParent, _textMesh, _paddingsText, _minTextSize)
};

}  // namespace quillora::session
