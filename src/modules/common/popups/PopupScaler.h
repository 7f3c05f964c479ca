#pragma once

#include "engine/object/RectTransform.h"

namespace quillora::modules {

/// Gives a popup's card its width. Each kind of popup derives from it to stack its own parts by their heights.
class PopupScaler : public engine::Component {
public:
    /// As wide as the parent allows. Without one, `Width` is the largest and the card stays as it is.
    void ConfigureWidth(const engine::RectTransform* parent);
    float Width() const { return _width; }

protected:
    engine::Ref<engine::RectTransform> _popupRt;

private:
    float _minIndent = 16, _minWidth = 0, _maxWidth = 327;
    float _width = 0;

    REFLECT(PopupScaler, (engine::Component), _popupRt, _minIndent, _minWidth, _maxWidth)
};

/// For a card with a title at its top, pages below it, and dots and a button at its bottom.
class TutorialPopupScaler : public PopupScaler {
public:
    void ConfigureHeight(float titleHeight, float viewerHeight);

private:
    engine::Ref<engine::RectTransform> _titleRt, _viewerRt;
    float _constHeight = 198;  ///< of all but the title and the pages
    float _heightBeforeTitle = 32, _titleMinHeight = 28, _titleMaxHeight = 56;
    float _titleOffset = 24;  ///< on either side

    REFLECT(TutorialPopupScaler, (PopupScaler), _titleRt, _viewerRt, _constHeight, _heightBeforeTitle, _titleMinHeight,
            _titleMaxHeight, _titleOffset)
};

}  // namespace quillora::modules
