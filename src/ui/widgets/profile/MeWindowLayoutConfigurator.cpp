/*
 * Places the list and the panel by anchors that are shares of the parent's width, and lifts their
 * lower edges above the tab bar. Configure chooses between the tablet and the phone arrangement.
 * No result is remembered here: sizes come from the arguments and the current screen, so a change
 * of orientation or tab bar height needs new calls.
 */
#include "ui/widgets/profile/MeWindowLayoutConfigurator.h"

#include "core/extensions/Delays.h"
#include "core/screen/ScreenUtils.h"
#include "core/time/Updaters.h"
#include "engine/object/Object.h"
#include "engine/object/RectTransform.h"

namespace quillora::widgets {

using core::ScreenUtils;

namespace {

/// Between two shares of the parent's width.
void SpanColumn(engine::RectTransform& rect, float from, float to) {
    rect.setAnchors({from, 0}, {to, 1});
    // With stretched anchors the size delta is added to the span, so zero makes the column exactly
    // as wide as its share.
    rect.setSizeDelta({});
    rect.setAnchoredPosition({});
}

void SetBottom(engine::RectTransform& rect, float bottom) {
    rect.setOffsetMin({rect.offsetMin().x, bottom});
}

float SidePadding(const MeWindowElementContentPaddingSettings& own, const MeWindowLayoutSettings& layout) {
    // Orientation matters on tablets only; a phone held sideways still takes the phone value.
    if (!ScreenUtils::IsTablet()) return own.OverridePadding ? own.PhoneValue : layout.PhonesDefaultPaddingContent;
    if (ScreenUtils::IsLandscape())
        return own.OverridePadding ? own.TabletLandscapeValue : layout.TabletLandscapeDefaultPaddingContent;
    return own.OverridePadding ? own.TabletPortraitValue : layout.TabletPortraitDefaultPaddingContent;
}

}  // namespace

void MeWindowLayoutConfigurator::Configure(float tabBarHeight, const MeWindowLayoutSettings& layout) {
    _contentParent->object().setActive(true);
    SetBottom(*_controlsViewport, tabBarHeight);
    ResetScrollPosition();
    // By then the safe area is known.
    extensions::DelayFrames(
        *core::CoroutineManager::Instance(),
        [self = engine::Ref(this)] {
            // The component may be gone when the two frames have passed.
            if (self) self->UpdateScrollAvailability();
        },
        2);
    _verticalSeparator->setActive(ScreenUtils::IsTablet());
    ScreenUtils::IsTablet() ? UpdateTabletsLayout(layout) : UpdatePhonesLayout();
}

void MeWindowLayoutConfigurator::UpdateTabletsLayout(const MeWindowLayoutSettings& layout) {
    const float share =
        ScreenUtils::IsLandscape() ? layout.TabletLandscapeScreenPartControls : layout.TabletPortraitScreenPartControls;
    SpanColumn(*_controlsParent, 0, share);
    SpanColumn(*_contentParent, share, 1);
}

void MeWindowLayoutConfigurator::UpdatePhonesLayout() {
    SpanColumn(*_controlsParent, 0, 1);
    SpanColumn(*_contentParent, 0, 1);
    // The width is read after the list was spanned, so it is the full width of the parent. A list
    // 390 wide puts the panel at x 390, just past the right edge.
    _contentParent->setAnchoredPosition({_controlsParent->width(), 0});
}

void MeWindowLayoutConfigurator::UpdateFadeImageSize(float tabBarHeight) {
    // A safe area starting at 34 and a tab bar of 60 give a height delta of -94.
    _fadeImageRect->setSizeDelta({0, -(ScreenUtils::ScaledSafeArea(_fullRect->size()).yMin() + tabBarHeight)});
}

void MeWindowLayoutConfigurator::UpdateInnerContentLayout(float tabBarHeight,
                                                          const MeWindowElementContentPaddingSettings& padding,
                                                          const MeWindowLayoutSettings& layout) {
    SetBottom(*_innerContentParent, tabBarHeight);
    // The height delta is read after SetBottom, so it already contains the tab bar's inset. A
    // padding of 16 gives a width delta of -32, for both sides together.
    _innerContentParent->setSizeDelta({-2 * SidePadding(padding, layout), _innerContentParent->sizeDelta().y});
}

void MeWindowLayoutConfigurator::UpdateScrollAvailability() {
    _controlsScroll->setVertical(_innerControlsParent->height() >= _controlsViewport->height());
    // A list that can no longer be dragged would otherwise stay stuck where it was scrolled to.
    if (!_controlsScroll->vertical()) ResetScrollPosition();
}

void MeWindowLayoutConfigurator::ResetScrollPosition() {
    // Stopped first, or leftover momentum would carry the list away from its start again.
    _controlsScroll->stopMovement();
    _innerControlsParent->setAnchoredPosition({});
}

}  // namespace quillora::widgets
