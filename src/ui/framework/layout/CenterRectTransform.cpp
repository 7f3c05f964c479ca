/*
 * Puts the rect's pivot midway between the facing edges of two borders, measured from the bottom
 * of its parent.
 */
#include "ui/framework/layout/CenterRectTransform.h"

#include <cmath>

namespace quillora::ui {

void CenterRectTransform::Place() {
    constexpr float SmallestMove = 0.01f;
    const engine::RectTransform* parent = rect().parent();
    if (!parent || !_topBorder || !_bottomBorder) return;
    const float top = _topBorder->anchoredPosition().y, bottom = _bottomBorder->anchoredPosition().y;
    // Skipped moves are not stored, so small ones add up until they count.
    if (std::fabs(top - _previousTop) < SmallestMove && std::fabs(bottom - _previousBottom) < SmallestMove) return;
    _previousTop = top;
    _previousBottom = bottom;

    const float height = parent->height();
    const float low =
        bottom + height * _bottomBorder->anchorMin().y + _bottomBorder->height() * (1 - _bottomBorder->pivot().y);
    const float high = top + height * _topBorder->anchorMax().y - _topBorder->height() * _topBorder->pivot().y;
    // With edges at 50 and 700 the middle is 375; in a parent 800 high, an anchor at 0.5 makes
    // that -25.
    rect().setAnchoredPosition({rect().anchoredPosition().x, (low + high) / 2 - height * rect().anchorMin().y});
}

}  // namespace quillora::ui
