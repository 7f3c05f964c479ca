#include "modules/daily_challenge/results/ResultLayout.h"

namespace quillora::daily {

void DailyChallengeWinScreenDynamicEmptySpace::UpdateHeight() {
    if (core::ScreenUtils::IsTablet() && (_hasWidgets || _useDynamicHeightWithoutWidgets))
        _layoutElement->setPreferredHeight(_safeArea->height() * _heightFactor->Value());
}

void DailyChallengeWinScreenWidgetsDependentLayoutElement::SetHasWidgets(bool hasWidgets) {
    _hasWidgets = hasWidgets;
    Apply();
}

}  // namespace quillora::daily
