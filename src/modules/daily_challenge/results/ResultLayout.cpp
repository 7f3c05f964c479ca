#include "modules/daily_challenge/results/ResultLayout.h"

#include <algorithm>

namespace quillora::daily {

void ResultStage::Apply() {
    const engine::Vec2 room = rect().parent()->size();
    const float scale = std::max(1.f, std::min({_scale->Value(), room.x / _smallestSize.x, room.y / _smallestSize.y}));
    const float half = 0.5f / scale;
    rect().setAnchors({0.5f - half, 0.5f - half}, {0.5f + half, 0.5f + half});
    rect().setScale(scale);
}

void DailyChallengeWinScreenDynamicEmptySpace::UpdateHeight() {
    if (!core::ScreenUtils::IsTablet())
        _layoutElement->setPreferredHeight(_phoneHeight);
    else if (_hasWidgets || _useDynamicHeightWithoutWidgets)
        _layoutElement->setPreferredHeight(_safeArea->height() * _heightFactor->Value());
}

void DailyChallengeWinScreenWidgetsDependentLayoutElement::SetHasWidgets(bool hasWidgets) {
    _hasWidgets = hasWidgets;
    Apply();
}

}  // namespace quillora::daily
