/*
 * Joins the tabs to a strip of pages. The base class makes and shows the tabs, while `PagesViewer`
 * places them and moves the strip. Both keep a current index: a swipe reaches this class through
 * `PageChanged`, and a selection goes the other way as a silent move. `Initialize` has to come
 * first, since the manager's settings are read at each showing.
 */
#include "modules/awards/ui/viewers/AwardsTabsViewer.h"

#include "core/screen/ScreenUtils.h"
#include "modules/awards/AwardsManager.h"

namespace quillora::awards {

bool AwardsTabsViewer::UseSwipes() const {
    return _isSwipesEnabled && Manager->Settings().EnabledSwipes();
}

void AwardsTabsViewer::ShowLogic(const std::vector<AwardsTabType>& tabs, int tabIndex, bool withSegmented) {
    _scrollRect->setEnabled(UseSwipes());
    AwardsTabsViewerBase::ShowLogic(tabs, tabIndex, withSegmented);
}

void AwardsTabsViewer::ShowTabsRects() {
    std::vector<engine::RectTransform*> pages;
    for (const auto& tab : Tabs) pages.push_back(&tab->rect());
    _pageWidth = _rootRt->width();
    _pagesViewer->Show(pages, _pageWidth, CurrentIndex);
}

/// A screen may grow narrower without being turned.
void AwardsTabsViewer::onRectChanged() {
    // Only a width other than the one last laid out rebuilds the lists, so a change of height
    // alone costs nothing. Before the first showing there are no tabs to lay out.
    if (!Tabs.empty() && _rootRt->width() != _pageWidth) OnOrientationChanged();
}

void AwardsTabsViewer::ConfigureTabCreated(AwardsTabAbstract& tab) {
    tab.Scroller().SetParentCompoments(_scrollRect, _dragListener);
}

void AwardsTabsViewer::ConfigureTab(AwardsTabAbstract& tab) {
    tab.SetSafeAreaData(!core::ScreenUtils::IsTablet(), _safeArea);
    tab.SetInnerMode(false);
}

void AwardsTabsViewer::Subscribe() {
    if (!UseSwipes()) return;
    _pagesViewer->Subscribe();
    _swipes = {_pagesViewer->PageChanged.subscribe(this, &AwardsTabsViewer::OnPageChanged),
               _dragListener->DragStarted.subscribe(this, &AwardsTabsViewer::OnDragStarted)};
}

// Doesn't ask `UseSwipes`, so the subscriptions end even when the setting has changed since they
// were made.
void AwardsTabsViewer::Unsubscribe() {
    _pagesViewer->Unsubscribe();
    _swipes.end();
}

void AwardsTabsViewer::OnDragStarted(engine::Vec2) {
    // Either neighbour may come into view, so both lists are built before the page turns. At index
    // 0 of two tabs, 1 is built and -1 is skipped.
    for (const int neighbour : {CurrentIndex + 1, CurrentIndex - 1}) {
        if (neighbour < 0 || neighbour >= std::ssize(Tabs)) continue;
        Tabs[neighbour]->OnShow();
        TabActivated.raise(neighbour);
    }
}

void AwardsTabsViewer::OnPageChanged(int index) {
    // The list itself was already built when the drag started, so the index is all that changes
    // here.
    CurrentIndex = index;
    TabChanged.raise(index);
}

void AwardsTabsViewer::Select(int index) {
    // The direction has to be found before the base class overwrites `CurrentIndex`. The move is
    // silent, or the selection would come back as a swipe through `TabChanged`.
    CurrentIndex < index ? _pagesViewer->MoveToNextPage(true) : _pagesViewer->MoveToPreviousPage(true);
    AwardsTabsViewerBase::Select(index);
}

void AwardsTabsViewer::OnOrientationChanged() {
    // The pages get their new width first, because the rows are filled from the width of their
    // tab.
    ShowTabsRects();
    AwardsTabsViewerBase::OnOrientationChanged();
}

}  // namespace quillora::awards
