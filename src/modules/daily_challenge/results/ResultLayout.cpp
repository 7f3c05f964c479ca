#include "modules/daily_challenge/results/ResultLayout.h"

namespace quillora::daily {

void ResultStage::Apply() {
    const float scale = _scale->Value(), half = 0.5f / scale;
    rect().setAnchors({0.5f - half, 0.5f - half}, {0.5f + half, 0.5f + half});
    rect().setScale(scale);
}

void DailyChallengeWinScreenDynamicEmptySpace::UpdateHeight() {
    if (core::ScreenUtils::IsTablet() && (_hasWidgets || _useDynamicHeightWithoutWidgets))
        _layoutElement->setPreferredHeight(_safeArea->height() * _heightFactor->Value());
}

void DailyChallengeWinScreenWidgetsDependentLayoutElement::SetHasWidgets(bool hasWidgets) {
    _hasWidgets = hasWidgets;
    Apply();
}

}  // namespace quillora::daily
