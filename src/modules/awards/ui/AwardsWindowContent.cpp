/*
 * Completes the two forms of the awards content: one forwards its close buttons to the host and
 * fits the safe area except on tablets, the other narrows its inner content according to the
 * orientation.
 */
#include "modules/awards/ui/AwardsWindowContent.h"

#include "core/screen/ScreenUtils.h"

namespace quillora::awards {

void AwardsWindowContent::OnSubscribe() {
    AwardsWindowContentBase::OnSubscribe();
    // This comes after the base call because the base assigns `_whileSubscribed` a whole new set,
    // which would drop anything added earlier.
    for (const auto& button : _closeButtons) _whileSubscribed.add(button->onClick.subscribe(_data.OnBackButtonClick));
}

void AwardsWindowContent::ConfigureSafeArea() {
    if (_safeArea && !core::ScreenUtils::IsTablet()) _safeArea->Apply();
}

void AwardsWindowContentInnerTablet::ShowLogic() {
    // The insets go first, so that the viewer is shown with its final width.
    ApplyInsets();
    AwardsWindowContentBase::ShowLogic();
}

void AwardsWindowContentInnerTablet::OnOrientationChanged() {
    ApplyInsets();
    AwardsWindowContentBase::OnOrientationChanged();
}

void AwardsWindowContentInnerTablet::ApplyInsets() {
    const float inset = core::ScreenUtils::IsLandscape() ? _offsetXLandscape : _offsetXPortrait;
    for (const auto& part : {_innerContentRt, _innerContentBgRt}) part->setSizeDelta({-inset, part->sizeDelta().y});
}

}  // namespace quillora::awards
