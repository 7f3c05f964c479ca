/*
 * Decides where the carousel moves as banners appear, by comparing show priorities. A remembered
 * set of ids tells new banners from known ones. Before Show, at most one action waits; a later one
 * may replace it, Show runs it, and Hide drops it along with the highest priority reached.
 */
#include "app/modules/banners/BannerShowLogic.h"

#include "ui/kit/motion/CoroutineUtils.h"

namespace quillora::app {

namespace {

// The type fills the upper 32 bits and the sub id the lower, so equal sub ids of different types
// don't collide: type 4 with id 7 gives 0x400000007.
std::uint64_t MakeBannerId(const BannerContainer& container) {
    return static_cast<std::uint64_t>(container.BannerTypeFlag()) << 32 | container.SubId();
}

}  // namespace

void BannerShowLogic::Show() {
    // The action runs while _isShown is still false, so Reveal takes its path for a carousel that
    // is just opening.
    if (const Action action = std::exchange(_onShow, nullptr)) action();
    _isShown = true;
}

void BannerShowLogic::Hide() {
    _onShow = nullptr;
    _highestPriorityShown = 0;
    _isShown = _willFirstShow = false;
    _bannerAnimationScroll->SkipAnimations();
}

void BannerShowLogic::OnBannerShown(BannerContainer& container) {
    const std::uint32_t priority = container.GetShowPriority(FlagsOf(_scroller.Order()));
    const bool isNew = _memory->ShownBanners.insert(MakeBannerId(container)).second;
    isNew ? FirstShowBanner(&container, priority) : SecondShowBanner(priority);
}

// One that goes before the player's eyes is new when it comes back.
void BannerShowLogic::OnBannerHidden(BannerContainer& container) {
    // After Hide this returns early, so banners that leave with the whole menu stay remembered.
    if (!_isShown || !_scroller.isActiveAndEnabled()) return;
    _memory->ShownBanners.erase(MakeBannerId(container));
    if (!_bannerAnimationScroll->IsAnimationInProgressOrPending()) _scroller.ScrollToLastBanner();
}

void BannerShowLogic::FirstShowBanner(engine::Ref<BannerContainer> container, std::uint32_t priority) {
    // Before Show, with Last at 0 and no animations to show, priorities 1, 500 and 300 in turn
    // store a reveal, replace it, and leave it alone because _willFirstShow is set.
    if (priority < _memory->Last.ShowPriority || priority <= _highestPriorityShown) {
        if (!_willFirstShow) FirstShow([this, container] { _scroller.ScrollToBanner(container.get()); });
        return;
    }
    _highestPriorityShown = priority;
    if (!_bannerAnimationScroll->HasAnimationsToShow()) FirstShow([this, container] { Reveal(container.get()); });
}

void BannerShowLogic::SecondShowBanner(std::uint32_t priority) {
    _highestPriorityShown = priority;
    if (_willFirstShow) return;
    WhenShown([this] { kit::CoroutineUtils::DoAfterFrame(&_scroller, [this] { _scroller.WarpToLastBanner(); }); });
}

void BannerShowLogic::FirstShow(Action action) {
    _willFirstShow = true;
    WhenShown([this, action] {
        action();
        _willFirstShow = false;
    });
}

void BannerShowLogic::WhenShown(Action action) {
    if (_isShown) return action();
    _onShow = std::move(action);
}

void BannerShowLogic::Reveal(const BannerContainer* container) {
    if (_bannerAnimationScroll->HasAnimationsToShow()) return;  // each of those scrolls to its own banner
    if (_isShown) return _scroller.ScrollToBanner(container);
    // On this path the container passed in is not used; the target is chosen afresh from the
    // banners present now.
    _scroller.WarpToFirstBanner();
    _scroller.ScrollToBanner(GetBannerToShowTwoMostPriorBanner());
}

// Of equals the last. The first is seen anyway from the second.
const BannerContainer* BannerShowLogic::GetBannerToShowTwoMostPriorBanner() const {
    const BannerOrder& banners = _scroller.Order();
    if (banners.size() < 2) return banners.empty() ? nullptr : banners.front().get();
    const BannerTypeFlag flags = FlagsOf(banners);
    std::size_t best = 0;
    for (std::size_t i = 1; i < banners.size(); ++i)
        if (banners[i]->GetShowPriority(flags) >= banners[best]->GetShowPriority(flags)) best = i;
    // With priorities 600, 100 and 300 best is 0, so the second banner is returned.
    return banners[std::max<std::size_t>(best, 1)].get();
}

}  // namespace quillora::app
