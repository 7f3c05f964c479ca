/*
 * Sizes a popup's card: its width from the parent, its height from the parts stacked in it.
 */
#include "modules/common/popups/PopupScaler.h"

#include <algorithm>

namespace quillora::modules {

void PopupScaler::ConfigureWidth(const engine::RectTransform* parent) {
    // By default a parent of 320 gives 320 - 32 = 288, and one of 400 gives 368, cut to 327.
    _width = parent ? std::clamp(parent->width() - 2 * _minIndent, _minWidth, _maxWidth) : _maxWidth;
    if (parent) _popupRt->setWidth(_width);
}

void TutorialPopupScaler::ConfigureHeight(float titleHeight, float viewerHeight) {
    const float title = std::clamp(titleHeight, _titleMinHeight, _titleMaxHeight);
    _titleRt->setSizeDelta({-2 * _titleOffset, title});
    _viewerRt->setOffsetMax({_viewerRt->offsetMax().x, -(title + _heightBeforeTitle)});
    _popupRt->setHeight(title + _constHeight + viewerHeight);
}

}  // namespace quillora::modules
