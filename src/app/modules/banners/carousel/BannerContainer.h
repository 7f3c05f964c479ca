#pragma once

#include <vector>

#include "app/modules/banners/carousel/BannerTypeFlag.h"
#include "core/time/DateTime.h"
#include "engine/base/Event.h"
#include "engine/ui/LayoutGroup.h"

namespace quillora::app {

/// One slot of the carousel. Its object is a child of the row.
class BannerContainer : public engine::Component {
public:
    /// Lower ones stand further left; among equals, those that started later.
    virtual std::uint32_t OrderPriority() const = 0;
    virtual core::DateTime StartEventDateTime() const = 0;
    virtual app::BannerTypeFlag BannerTypeFlag() const = 0;
    /// Tells banners of one kind apart.
    virtual std::uint32_t SubId() const { return 0; }
    /// How much it wants to be scrolled into view while these kinds are in the row.
    virtual std::uint32_t GetShowPriority(app::BannerTypeFlag bannerFlags) const = 0;

    /// What the slot holds.
    engine::RectTransform& BannerRectTransform() const { return *_bannerRectTransform; }
    /// Without one the slot keeps its size.
    bool HasLayoutElement() const { return static_cast<bool>(_layoutElement); }
    void ApplySize(engine::Vec2 size);
    /// Stretches the content over the slot, but for so much at the left and at the right.
    void ApplyOffset(float offset) { _bannerRectTransform->fillParent({offset, offset, 0, 0}); }

    bool InView() const { return _inView; }
    void SetInView(bool inView);
    engine::Event<bool> InViewStatusChanged;

protected:
    virtual void OnInViewStatusChanged(bool inView) { InViewStatusChanged.raise(inView); }

private:
    engine::Ref<engine::LayoutElement> _layoutElement;
    engine::Ref<engine::RectTransform> _bannerRectTransform;
    bool _inView = false;

    REFLECT(BannerContainer, (engine::Component), _layoutElement, _bannerRectTransform)
};

/// From left to right.
using BannerOrder = std::vector<engine::Ref<BannerContainer>>;

/// The kinds of all of them.
BannerTypeFlag FlagsOf(const BannerOrder& banners);

/// How a banner's coming and going is passed on: from its animation to its adapter, and from there to the controller.
struct BannerEvents {
    engine::Event<BannerContainer&> BannerShowing, BannerShown, BannerHiding, BannerHidden;

    /// Raises the other's too, which must live as long as `owner` does.
    void PassOnTo(BannerEvents& other, const engine::Component* owner);
    // For a banner that comes or goes without any motion.
    void ForceShow(BannerContainer& banner) const { BannerShowing.raise(banner), BannerShown.raise(banner); }
    void ForceHide(BannerContainer& banner) const { BannerHiding.raise(banner), BannerHidden.raise(banner); }
};

}  // namespace quillora::app
