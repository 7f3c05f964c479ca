/*
 * Keeps the banners in order, moves the row and remembers where it settled. AddElement and
 * RemoveElement mark the layout as changed, and ScrollToBanner puts itself off while that mark
 * stands, because it measures the row. Scrolling, warping and dragging record their position
 * through SetLastBannerIndex, which also writes it to the shared memory. Initialize must come
 * first, since the other methods rely on what it stores.
 */
#include "app/modules/banners/carousel/BannerScroller.h"

#include "app/modules/banners/carousel/BannerViewTracker.h"
#include "engine/motion/Tween.h"
#include "ui/kit/motion/CoroutineUtils.h"

namespace quillora::app {

namespace {

constexpr float ScrollTime = 0.4f, ClosedSlotWidth = 0.01f;
constexpr int FramesDelay = 1;

bool StandsBefore(const BannerContainer& a, const BannerContainer& b) {
    if (a.OrderPriority() != b.OrderPriority()) return a.OrderPriority() < b.OrderPriority();
    return a.StartEventDateTime() > b.StartEventDateTime();
}

float RightEdge(const engine::RectTransform& rect) {
    return rect.worldRectangle().max().x;
}

}  // namespace

void BannerScroller::Initialize(const BannerSizeController& sizes, BannerMemory& memory,
                                std::unique_ptr<IBannerShowLogic> showLogic,
                                std::unique_ptr<IBannerAppStateSender> appStateSender) {
    _sizes = &sizes;
    _memory = &memory;
    _showLogic = std::move(showLogic);
    _appStateSender = std::move(appStateSender);
}

void BannerScroller::Hide() {
    _showLogic->Hide();
    _scrollTween.complete();  // in a moment the row is empty, and has no banner to remember
}

void BannerScroller::OnBannerShown(BannerContainer& container) {
    AddElement(container);
    _showLogic->OnBannerShown(container);
}

void BannerScroller::OnBannerHidden(BannerContainer& container) {
    RemoveElement(container);
    _showLogic->OnBannerHidden(container);
}

void BannerScroller::OnOrientationChanged() {
    if (_lastBannerIndex >= 0 && BannersOnScreen() < Count()) ScrollToBanner(_lastBannerIndex);
}

// ---- The row.

void BannerScroller::AddElement(BannerContainer& container) {
    // An animated banner comes here twice, when it joins the queue and when it is shown; the
    // second time it keeps its place.
    if (IndexOf(&container)) return;
    // The new one goes before the first that must follow it, so a banner equal in priority and
    // start time stands behind those already there.
    const auto next = std::ranges::find_if(_banners, [&](const auto& each) { return StandsBefore(container, *each); });
    _banners.emplace(next, &container);
    // An insertion moves all that follow. The layout and BannerAnimation go by the sibling index,
    // so it has to match the index in _banners.
    for (std::size_t i = 0; i < _banners.size(); ++i) _banners[i]->object().setSiblingIndex(i);
    _layoutChangedThisFrame = _isBannerViewUpdateRequired = true;
}

void BannerScroller::RemoveElement(BannerContainer& container) {
    if (std::erase(_banners, &container) > 0) _layoutChangedThisFrame = _isBannerViewUpdateRequired = true;
}

std::optional<int> BannerScroller::IndexOf(const BannerContainer* banner) const {
    for (int i = 0; i < Count(); ++i)
        if (_banners[i] == banner) return i;
    return std::nullopt;
}

// A waiting slot may be active but has no width, so both are asked: three active slots of which
// one is closed give 2.
int BannerScroller::GetActiveChildrenCount() const {
    const engine::Object& row = _bannerLayoutGroup->object();
    int count = 0;
    for (std::size_t i = 0; i < row.childCount(); ++i)
        count += row.child(i).active() && row.child(i).rect().width() > ClosedSlotWidth;
    return count;
}

BannerRowGeometry BannerScroller::Geometry() const {
    return {.ViewWidth = _fullscreenRect->width(),
            .BannerWidth = _sizes->GetBannerSize().x,
            .LeftPadding = _bannerLayoutGroup->padding().left,
            .RightPadding = _bannerLayoutGroup->padding().right,
            .Spacing = _bannerLayoutGroup->spacing(),
            .BannersOnScreen = BannersOnScreen(),
            .Banners = Count(),
            .OpenSlots = GetActiveChildrenCount()};
}

// A changed row is measured in the next frame, when it has been laid out.
void BannerScroller::onLateUpdate() {
    if (std::exchange(_layoutChangedThisFrame, false)) return;
    if (std::exchange(_isBannerViewUpdateRequired, false))
        BannerViewTracker::UpdateBannerView(*_scrollView, _banners, _bannerViewThreshold);
}

// ---- Where it has settled.

void BannerScroller::SetLastBannerIndex(int index) {
    // The index is that of the last whole banner at the right. With three on screen and five
    // banners it stays within 2 to 4; with only two banners it becomes 2, which is no banner, and
    // the memory stays empty.
    _lastBannerIndex = std::max(BannersOnScreen() - 1, std::min(index, Count() - 1));
    _memory->Last = {};
    if (_lastBannerIndex < 0 || _lastBannerIndex >= Count()) return;
    const BannerContainer& banner = *_banners[_lastBannerIndex];
    _memory->Last = {banner.OrderPriority(), banner.GetShowPriority(FlagsOf(_banners)), banner.SubId()};
}

// The remembered banner; when that is gone, the first that matters as much.
int BannerScroller::GetLastBannerIndex() const {
    const BannerTypeFlag flags = FlagsOf(_banners);
    const BannerMemory::Focus last = _memory->Last;
    for (int i = 0; i < Count(); ++i)
        if (_banners[i]->GetShowPriority(flags) == last.ShowPriority && _banners[i]->SubId() == last.SubId) return i;
    // A remembered 5 in a row of 3, 7 and 6 gives index 1: the first from the left that reaches
    // it, not the nearest value. If none does, the last banner is taken, or -1 in an empty row.
    for (int i = 0; i < Count(); ++i)
        if (_banners[i]->GetShowPriority(flags) >= last.ShowPriority) return i;
    return Count() - 1;
}

// ---- Moving by itself.

void BannerScroller::ScrollToBanner(const BannerContainer* banner) {
    const auto index = IndexOf(banner);
    if (!index) return;
    // Recorded before the motion too, so the target is remembered even if the scroll has to wait
    // or is stopped.
    SetLastBannerIndex(*index);
    ScrollToBanner(*index);
}

void BannerScroller::WarpToBanner(const BannerContainer* banner) {
    if (const auto index = IndexOf(banner)) WarpToIndex(*index);
}

void BannerScroller::ScrollToBanner(int index, std::function<void()> callback) {
    // The row still has its old measures, so the call repeats itself a frame later, and again if
    // the row has changed once more by then.
    if (_layoutChangedThisFrame) {
        engine::Layout::markForRebuild(_bannerLayoutGroup->object());
        kit::CoroutineUtils::DoAfterFrames(this, FramesDelay, [=, this] { ScrollToBanner(index, callback); });
        return;
    }
    // A row that fits has nowhere to scroll to, but the index is still recorded and the callback
    // still runs.
    if (_fullscreenRect->width() >= _bannerLayoutGroup->rect().width()) {
        SetLastBannerIndex(index);
        if (callback) callback();
        return;
    }
    if (!_scrollView) return callback ? callback() : void();
    // Take a view of 1000, two banners of 400 on screen, paddings and spacing of 20 and four open
    // slots. The right corners for indices 1, 2 and 3 are 930, 1350 and 1700, so 700 is hidden and
    // the positions are 0, 0.5 and 1.
    const engine::Vec2 position{Geometry().GetBannerNormalizedPosition(index), 0};
    _scrollTween.play(
        engine::scroll(_scrollView, position).over(ScrollTime).ease(engine::outBack).onCompleted([=, this] {
            if (callback) callback();
            SetLastBannerIndex(index);
            _isBannerViewUpdateRequired = true;
        }));
}

void BannerScroller::WarpToIndex(int index) {
    // Stopped and not completed, because the old scroll's ending would record its own target.
    _scrollTween.stop();
    if (_layoutChangedThisFrame && !_scrollView->viewport().object().activeInHierarchy())
        kit::CoroutineUtils::StartStaticCoroutine(PlaceRow(index));
    else
        _scrollView->setHorizontalNormalizedPosition(Geometry().GetBannerNormalizedPosition(index));
    SetLastBannerIndex(index);
    _isBannerViewUpdateRequired = true;
}

// A hidden row has not been laid out, so the scroll view would measure it wrongly, and pull it back.
engine::Routine BannerScroller::PlaceRow(int index) {
    const auto view = _scrollView;
    // The view stays off until the row has been rebuilt, or it would correct the position by stale
    // measures.
    view->setEnabled(false);
    engine::RectTransform& row = _bannerLayoutGroup->rect();
    // With the numbers from ScrollToBanner, index 3 puts the row at -350, index 2 at 0, and index
    // 1 at 350, where the limit holds it back from 420.
    const float x = Geometry().CalculateBannerContainerPositionToShowBannerOnRightCorner(index);
    row.setLocalPosition({x, row.localPosition().y, 0});
    co_await engine::nextFrame();
    if (!view) co_return;
    engine::Layout::rebuildNow(view->content()->object());
    view->setEnabled(true);
}

// ---- Moving with a finger.

void BannerScroller::onBeginDrag(const engine::PointerEvent& event) {
    // When all banners fit, no drag is recorded, and the later events of this finger move nothing.
    if (BannersOnScreen() >= Count()) return;
    _scrollView->onBeginDrag(event);
    _scrollTween.stop();
    // The finger's id lets onDrag and onEndDrag ignore a second finger; the start index and
    // position tell a swipe from a longer drag.
    _drag = Drag{event.id, _lastBannerIndex, event.position.x};
}

// To where a banner's right edge comes to rest. On a wide screen the next one is nearer to the screen's own edge.
int BannerScroller::ClosestBannerIndex() const {
    const engine::RectTransform& view = _scrollView->viewport();
    const float edge = view.worldPoint({view.rectangle().max().x - _bannerLayoutGroup->padding().right, 0}).x;
    const auto distance = [edge](const auto& banner) { return std::fabs(RightEdge(banner->rect()) - edge); };
    // With the edge at 980 and right edges at 420, 840 and 1260, the distances are 560, 140 and
    // 280, which gives index 1.
    return static_cast<int>(std::ranges::min_element(_banners, {}, distance) - _banners.begin());
}

void BannerScroller::onDrag(const engine::PointerEvent& event) {
    if (!_drag || _drag->Finger != event.id) return;
    _scrollView->onDrag(event);
    SetLastBannerIndex(ClosestBannerIndex());
}

void BannerScroller::onEndDrag(const engine::PointerEvent& event) {
    _scrollView->onEndDrag(event);  // also after an interruption: it doesn't spring back while it thinks it is held
    if (!_drag || _drag->Finger != event.id) return;
    // The drag is cleared as it is read, so a second end event for the same finger does nothing
    // more.
    const Drag drag = *std::exchange(_drag, std::nullopt);
    _appStateSender->TrackUserAction();
    if (ClosestBannerIndex() != drag.StartIndex) return ScrollToBanner(_lastBannerIndex);

    // A short swipe turns one page.
    const float way = event.position.x - drag.StartX;
    if (way == 0) return;
    // Moving left goes to the next banner. With two of four on screen, a swipe left from index 1
    // gives 2, and a swipe right stays at 1 because SetLastBannerIndex limits it.
    SetLastBannerIndex(_lastBannerIndex + (way < 0 ? 1 : -1));
    ScrollToBanner(_lastBannerIndex);
}

}  // namespace quillora::app
