#pragma once

#include <deque>

#include "modules/awards/ui/scroller/AScrollerRowItem.h"
#include "modules/awards/ui/scroller/NimboScrollRectV2.h"

namespace quillora::awards {

/// A list of which only the rows near the viewport are alive. A row tells its height when it is filled, so the content
/// reaches only as far as the last living row, and grows ahead of the finger.
class NimboScrollV2 : public NimboScrollRectV2 {
public:
    /// Other rows have been laid out; with `ScrollIndex`.
    engine::Event<int> ScrollUpdated;

    /// Lays out the provider's rows anew. The padders are room above the first row and below the last. Provider and
    /// factory have to live until `Release`, or as long as the list.
    void UpdateScroll(IScrollerDataProvider& provider, IScrollerFactory& factory, int topPadderHeight,
                      int bottomPadderHeight);
    void UpdateScroll(IScrollerDataProvider& provider, IScrollerFactory& factory) {
        UpdateScroll(provider, factory, _topPadderHeight, _bottomPadderHeight);
    }
    /// Gives all rows back; it stays empty until one of the calls around this one.
    void Release();
    void ResetScrollPosition();
    void SetZero() { SetContentAnchoredPosition(0); }
    float GetContentHeight() const { return content()->height(); }

protected:
    void OnContentPositionUpdate() override;

private:
    static constexpr float _AdditionalOffset = 100;  ///< rows live so far above and below the viewport

    void FirstFill();
    void Fill();
    int LastIndex() const { return _currentTopIndex + static_cast<int>(_objects.size()) - 1; }
    void ShowAtBottom(float position);
    void ShowAtTop();
    void HideTop();
    void HideBottom();

    int _topPadderHeight = 0, _bottomPadderHeight = 0;

    IScrollerFactory* _scrollerFactory = nullptr;
    int _totalCount = 0;
    std::deque<engine::Ref<AScrollerRowItem>> _objects;  ///< the living rows, from `_currentTopIndex` on
    int _currentTopIndex = 0;

    REFLECT(NimboScrollV2, (NimboScrollRectV2), _topPadderHeight, _bottomPadderHeight)
};

}  // namespace quillora::awards
