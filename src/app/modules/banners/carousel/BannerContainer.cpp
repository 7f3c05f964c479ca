/*
 * Sizes a slot through its layout element, reports a change of visibility once, and forwards the
 * events of a banner from one source to another.
 */
#include "app/modules/banners/carousel/BannerContainer.h"

namespace quillora::app {

void BannerContainer::ApplySize(engine::Vec2 size) {
    if (!_layoutElement) return;
    // Minimum and preferred size are kept equal, so the layout has no range in which to squeeze
    // the slot.
    _layoutElement->setMinWidth(size.x);
    _layoutElement->setPreferredWidth(size.x);
    _layoutElement->setMinHeight(size.y);
    _layoutElement->setPreferredHeight(size.y);
}

void BannerContainer::SetInView(bool inView) {
    // The new value is stored before the hook runs, so InView() is already right inside it.
    if (std::exchange(_inView, inView) != inView) OnInViewStatusChanged(inView);
}

BannerTypeFlag FlagsOf(const BannerOrder& banners) {
    auto flags = BannerTypeFlag::None;
    for (const auto& banner : banners) flags = flags | banner->BannerTypeFlag();
    return flags;
}

void BannerEvents::PassOnTo(BannerEvents& other, const engine::Component* owner) {
    for (const auto event : {&BannerEvents::BannerShowing, &BannerEvents::BannerShown, &BannerEvents::BannerHiding,
                             &BannerEvents::BannerHidden})
        (this->*event).subscribe(owner, [&next = other.*event](BannerContainer& banner) { next.raise(banner); });
}

}  // namespace quillora::app
