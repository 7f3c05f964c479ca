#pragma once

#include <memory>
#include <optional>

#include "app/modules/banners/carousel/BannerContainer.h"
#include "app/modules/banners/carousel/BannerMemory.h"
#include "app/modules/banners/carousel/BannerRowGeometry.h"
#include "app/modules/banners/carousel/BannerSizeController.h"
#include "engine/motion/Routine.h"
#include "engine/ui/ScrollView.h"

namespace quillora::app {

/// Decides where the carousel scrolls by itself.
class IBannerShowLogic {
public:
    virtual ~IBannerShowLogic() = default;
    virtual void Show() = 0;
    virtual void Hide() = 0;
    // Right after it has been put into the row, or taken out.
    virtual void OnBannerShown(BannerContainer& container) = 0;
    virtual void OnBannerHidden(BannerContainer& container) = 0;
};

class IBannerAppStateSender {
public:
    virtual ~IBannerAppStateSender() = default;
    /// The player has moved the carousel.
    virtual void TrackUserAction() = 0;
};

/// Keeps the row of banners in order and moves it a whole banner at a time. To be "at" a banner means that it is the
/// last whole one at the right of the screen. It lies between the scroll view and the row, so that fingers reach it
/// first.
class BannerScroller : public engine::Component, public engine::DragHandler, public engine::WheelHandler {
public:
    void Initialize(const BannerSizeController& sizes, BannerMemory& memory,
                    std::unique_ptr<IBannerShowLogic> showLogic, std::unique_ptr<IBannerAppStateSender> appStateSender);
    void Show() { _showLogic->Show(); }
    void Hide();
    void OnBannerShown(BannerContainer& container);
    void OnBannerHidden(BannerContainer& container);
    void OnOrientationChanged();

    const BannerOrder& Order() const { return _banners; }
    // These two leave the show logic out.
    void AddElement(BannerContainer& container);
    void RemoveElement(BannerContainer& container);
    /// The row's slots that are switched on and have a width.
    int GetActiveChildrenCount() const;
    BannerRowGeometry Geometry() const;

    /// Where it has settled; beyond the row when a screen holds more banners than there are.
    int LastBannerIndex() const { return _lastBannerIndex; }
    bool IsScrolling() const { return _scrollTween.isActive(); }

    // A banner that is not in the row is ignored.
    void ScrollToBanner(const BannerContainer* banner);
    void WarpToBanner(const BannerContainer* banner);
    /// The callback is not called when another movement takes over.
    void ScrollToBanner(int index, std::function<void()> callback = nullptr);
    void WarpToFirstBanner() { WarpToIndex(0); }
    // To where it last settled, also in an earlier menu.
    void ScrollToLastBanner() { ScrollToBanner(GetLastBannerIndex()); }
    void WarpToLastBanner() { WarpToIndex(GetLastBannerIndex()); }

    /// The finger that is dragging no longer moves the row.
    void InterruptDragging() { _drag.reset(); }
    void onPotentialDrag(const engine::PointerEvent& event) override { _scrollView->onPotentialDrag(event); }
    void onBeginDrag(const engine::PointerEvent& event) override;
    void onDrag(const engine::PointerEvent& event) override;
    void onEndDrag(const engine::PointerEvent& event) override;
    void onWheel(const engine::PointerEvent& event) override { _scrollView->onWheel(event); }

protected:
    void onLateUpdate() override;

private:
    struct Drag {
        int Finger;
        int StartIndex;
        float StartX;  ///< on the screen
    };

    int Count() const { return static_cast<int>(_banners.size()); }
    int BannersOnScreen() const { return _sizes->GetTargetScreenBannerCount(); }
    std::optional<int> IndexOf(const BannerContainer* banner) const;
    int ClosestBannerIndex() const;
    int GetLastBannerIndex() const;
    void SetLastBannerIndex(int index);
    void WarpToIndex(int index);
    engine::Routine PlaceRow(int index);

    engine::Ref<engine::RectTransform> _fullscreenRect;  ///< as wide as the viewport, before any layout has run
    engine::Ref<engine::ScrollView> _scrollView;
    engine::Ref<engine::HorizontalLayoutGroup> _bannerLayoutGroup;  ///< the row
    float _bannerViewThreshold = 0.5f;

    engine::Ref<const BannerSizeController> _sizes;
    engine::Ref<BannerMemory> _memory;
    std::unique_ptr<IBannerShowLogic> _showLogic;
    std::unique_ptr<IBannerAppStateSender> _appStateSender;
    BannerOrder _banners;
    int _lastBannerIndex = 0;
    std::optional<Drag> _drag;
    engine::Animation _scrollTween{this};
    bool _layoutChangedThisFrame = false, _isBannerViewUpdateRequired = true;

    REFLECT(BannerScroller, (engine::Component), _fullscreenRect, _scrollView, _bannerLayoutGroup, _bannerViewThreshold)
};

}  // namespace quillora::app
