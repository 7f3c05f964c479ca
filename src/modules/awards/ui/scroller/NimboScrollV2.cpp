/*
 * Keeps a window of filled rows around the viewport. A first row is placed at the top padder, and
 * Fill then drops and adds rows at both ends until the window is covered; it runs again when the
 * content moves or changes size. Positions are chained from neighbour to neighbour, as a height is
 * known only once a row is filled, so `_objects` must stay an unbroken run of indices.
 */
#include "modules/awards/ui/scroller/NimboScrollV2.h"

namespace quillora::awards {

namespace {
void Place(AScrollerRowItem& row, float position) {
    row.Position = position;
    // Positions count downwards but the y axis points up, hence the minus.
    row.rect().setAnchoredPosition({0, -position});
}
}  // namespace

void NimboScrollV2::UpdateScroll(IScrollerDataProvider& provider, IScrollerFactory& factory, int topPadderHeight,
                                 int bottomPadderHeight) {
    // Must come before `_scrollerFactory` changes, as the rows go back to the factory that gave
    // them.
    Release();
    _scrollerFactory = &factory;
    factory.SetParent(*content());
    _totalCount = provider.GetCount();
    _topPadderHeight = topPadderHeight;
    _bottomPadderHeight = bottomPadderHeight;
    FirstFill();
    // The new rows may be fewer, and a list that is switched off wouldn't find back to them by itself.
    SetContentAnchoredPosition(std::min(ScrolledBy(), std::max(0.f, GetContentHeight() - viewport().height())));
    ScrollUpdated.raise(ScrollIndex);
}

void NimboScrollV2::Release() {
    stopMovement();
    // The deque is emptied before the rows are handed back, so a Fill in between would find none
    // and return.
    for (const auto& row : std::exchange(_objects, {})) _scrollerFactory->ReleaseItem(*row);
    _currentTopIndex = 0;
}

void NimboScrollV2::ResetScrollPosition() {
    Release();
    // With no rows left, the Fill set off by this move returns at once; the first row is then laid
    // out for the top.
    SetZero();
    FirstFill();
}

void NimboScrollV2::OnContentPositionUpdate() {
    // Rows come first, so that listeners find them in place.
    Fill();
    NimboScrollRectV2::OnContentPositionUpdate();
}

void NimboScrollV2::FirstFill() {
    if (_totalCount > 0) ShowAtBottom(static_cast<float>(_topPadderHeight));
    Fill();
}

// Rows leave before others come, which can then take their objects. One always stays, for the next to be placed by.
void NimboScrollV2::Fill() {
    if (_objects.empty()) return;
    // Scrolled by 500 in a viewport of 800, the window runs from 400 to 1400: a first row ending
    // at 390 goes, and a last row ending at 1390 calls for another.
    const float top = ScrolledBy() - _AdditionalOffset;
    const float bottom = ScrolledBy() + viewport().height() + _AdditionalOffset;
    // A row just added is not dropped again, which lets the loop end: one added below starts above
    // `bottom`, and one added on top ends beneath `top`.
    while (true) {
        const AScrollerRowItem &first = *_objects.front(), &last = *_objects.back();
        if (&first != &last && first.Bottom() < top)
            HideTop();
        else if (&first != &last && last.Position > bottom)
            HideBottom();
        else if (last.Bottom() < bottom && LastIndex() + 1 < _totalCount)
            ShowAtBottom(last.Bottom());
        else if (first.Position > top && _currentTopIndex > 0)
            ShowAtTop();
        else
            break;
    }
    content()->setHeight(_objects.back()->Bottom() + static_cast<float>(_bottomPadderHeight));
}

void NimboScrollV2::ShowAtBottom(float position) {
    // Without rows LastIndex is one less than `_currentTopIndex`, so after a Release this fetches
    // index 0.
    AScrollerRowItem& row = _scrollerFactory->GetItem(LastIndex() + 1);
    Place(row, position);
    _objects.emplace_back(&row);
}

void NimboScrollV2::ShowAtTop() {
    AScrollerRowItem& row = _scrollerFactory->GetItem(--_currentTopIndex);
    // GetItem has filled the row, so its height is known: above a first row at 600, one 150 high
    // goes to 450.
    Place(row, _objects.front()->Position - row.Height);
    _objects.emplace_front(&row);
}

void NimboScrollV2::HideTop() {
    _scrollerFactory->ReleaseItem(*_objects.front());
    _objects.pop_front();
    ++_currentTopIndex;
}

void NimboScrollV2::HideBottom() {
    _scrollerFactory->ReleaseItem(*_objects.back());
    _objects.pop_back();
}

}  // namespace quillora::awards
