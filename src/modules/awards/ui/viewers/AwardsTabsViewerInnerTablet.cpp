/*
 * Stacks the tabs in one place and fades between them, with a background whose height follows the
 * current list. Scrolling sizes that background at once, while a selection animates it together
 * with the fades. One animation serves both the height and the fades, so whatever sets the height
 * directly stops it first. The scroll subscriptions last from `ShowLogic` to `HideLogic`.
 */
#include "modules/awards/ui/viewers/AwardsTabsViewerInnerTablet.h"

#include "core/extensions/Delays.h"
#include "engine/motion/Tween.h"
#include "modules/awards/Constants.h"

namespace quillora::awards {

namespace {
// The tabs lie over one another and stay there when transparent, so touches are switched apart
// from the alpha.
void SetTouchable(AwardsTabAbstract& tab, bool isTouchable) {
    tab.CanvasGroup->setInteractable(isTouchable);
    tab.CanvasGroup->setBlocksRaycasts(isTouchable);
}
}  // namespace

void AwardsTabsViewerInnerTablet::ConfigureTab(AwardsTabAbstract& tab) {
    tab.SetSafeAreaData(false, nullptr);
    tab.SetInnerMode(true);
}

void AwardsTabsViewerInnerTablet::ShowTabsRects() {
    for (const auto& tab : Tabs) {
        tab->rect().setPivot({0.5f, 1});
        tab->rect().fillParent({.bottom = _bottomScrollsOffset});
        tab->OverridePadders = true;
        tab->BottomPadderHeight = static_cast<int>(_bottomScrollsOffset);
        // With an offset of 24, the tab ends 24 above the bottom of its parent and the viewport
        // reaches down over that strip again. Rows may scroll through it, and the padder of 24
        // lets the last row come to rest above it.
        tab->SetScrollViewportOffset(_bottomScrollsOffset);
    }
}

void AwardsTabsViewerInnerTablet::ShowLogic(const std::vector<AwardsTabType>& tabs, int tabIndex, bool withSegmented) {
    AwardsTabsViewerBase::ShowLogic(tabs, tabIndex, withSegmented);
    ShowOnlyCurrentTab();
    SizeIsland();
    // The subscriptions of an earlier showing end first, or each scroll would be answered twice.
    _scrolling.end();
    for (const auto& tab : Tabs)
        for (engine::Event<int>* moved : {&tab->Scroller().ScrollUpdated, &tab->Scroller().ContentPositionUpdate})
            _scrolling.add(moved->subscribe(this, &AwardsTabsViewerInnerTablet::OnScrolled));
}

void AwardsTabsViewerInnerTablet::HideLogic() {
    AwardsTabsViewerBase::HideLogic();
    _sequence.stop();
    _scrolling.end();
}

void AwardsTabsViewerInnerTablet::ShowOnlyCurrentTab() {
    // Goes over all tabs made so far and not just `Tabs`: one left from an earlier showing still
    // exists and has to be hidden too.
    for (const auto& [type, tab] : _instantiatedTabs) {
        const bool isCurrent = tab == &CurrentTab();
        tab->CanvasGroup->setAlpha(isCurrent ? 1 : 0);
        SetTouchable(*tab, isCurrent);
    }
}

float AwardsTabsViewerInnerTablet::IslandHeight() const {
    const NimboScrollV2& list = CurrentTab().Scroller();
    // A list of 900 that is scrolled by 200, with an offset of 24 and segments of 60, gives 900 -
    // 200 - 24 + 60 = 736.
    return list.GetContentHeight() - list.ScrolledBy() - _bottomScrollsOffset +
           (WithSegmented ? _offsetWithSegmented : 0);
}

void AwardsTabsViewerInnerTablet::SizeIsland() {
    // A running transition would go on setting heights of its own over this one.
    _sequence.stop();
    _background->rect().setHeight(IslandHeight());
}

void AwardsTabsViewerInnerTablet::OnScrolled(int scrollIndex) {
    // Lists other than the current one report their scrolling too, as when `Select` builds the
    // next one, and must not size the island.
    if (scrollIndex == CurrentIndex) SizeIsland();
}

void AwardsTabsViewerInnerTablet::Select(int index) {
    _sequence.stop();
    // Both are taken before the base class changes `CurrentIndex`, after which the old tab could
    // no longer be reached through `CurrentTab`.
    AwardsTabAbstract &before = CurrentTab(), &after = *Tabs.at(index);
    after.OnShow();  // while it isn't current, or the island would jump to its height
    AwardsTabsViewerBase::Select(index);
    // Touches change over at once, not when the fade ends. Off comes before on, so selecting the
    // current tab again leaves it touchable.
    SetTouchable(before, false);
    SetTouchable(after, true);

    // Measured after the base class has made the new tab current, because `IslandHeight` reads the
    // current list. The width stays as it is.
    const engine::Vec2 island{_background->rect().sizeDelta().x, IslandHeight()};
    const engine::Ease ease = Constants::AnimInnerEase;
    // The resizing and the fade of the old tab start together, and the new tab fades in after a
    // delay. At the end the alphas and touches of all tabs are set outright, whatever an
    // interrupted fade had left.
    _sequence.play(engine::sequence()
                       .append(engine::resize(_background, island).over(Constants::AnimInnerTotalDuration).ease(ease))
                       .join(engine::fade(before.CanvasGroup, 0).over(Constants::AnimInnerChangeDuration).ease(ease))
                       .insert(Constants::AnimInnerChangeDelay,
                               engine::fade(after.CanvasGroup, 1).over(Constants::AnimInnerChangeDuration).ease(ease))
                       .onEnded([this] { ShowOnlyCurrentTab(); }));
}

void AwardsTabsViewerInnerTablet::OnOrientationChanged() {
    constexpr int FramesUntilSettled = 2;
    const auto rebuild = [this] {
        AwardsTabsViewerBase::OnOrientationChanged();
        SizeIsland();
    };
    // The rebuilding waits two frames for the new layout, and the island is sized last because the
    // content heights change with the rows. Without tabs there is no current list to measure, so
    // nothing is scheduled.
    if (!Tabs.empty() && isActiveAndEnabled()) extensions::DelayFrames(*this, rebuild, FramesUntilSettled);
}

}  // namespace quillora::awards
