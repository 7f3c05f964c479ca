#pragma once

#include "engine/base/Subscriptions.h"
#include "engine/motion/Motion.h"
#include "engine/ui/LayoutGroup.h"
#include "ui/kit/DesignConstants.h"

namespace quillora::menus {

/// Base of the component that shows the modules' banners on the main menu. The menu does without one too.
class BannerCarousel : public engine::Component {
public:
    virtual void Initialize() = 0;
    virtual void Subscribe() = 0;
    virtual void Unsubscribe() = 0;
    virtual void ShowAll() = 0;
    virtual void HideAll() = 0;
    virtual void OnOrientationChanged() = 0;

    /// With one that is coming, and without one that is going.
    virtual int BannersCount() const = 0;
    /// Of the daily challenge's banner; may be none.
    virtual engine::RectTransform* DcPlayButtonRectTransform() const = 0;

    engine::Event<> BannerShowing, BannerShown, BannerHiding, BannerHidden;

    REFLECT(BannerCarousel, (engine::Component))
};

/// Makes room for the banners when the first comes, and gives it back when the last goes.
class BannerSpaceController : public engine::Component {
protected:
    void onEnabled() override;
    void onDisabled() override { _bannerEvents.end(); }

private:
    void OnBannerShowing();
    void OnBannerHiding();
    void SetFinalSpace();
    /// 0 is the space without banners, 1 that with them.
    void SetSpace(float share);
    void Move(float from, float to, engine::Ease curve, float delay);

    engine::Ref<engine::LayoutElement> _spaceElement;
    engine::Ref<BannerCarousel> _bannerController;
    float _flexibleHeightWithBanner = 1, _flexibleHeightWithoutBanner = 0.13f;
    float _minHeightWithBanner = 0, _minHeightWithoutBanner = 0;
    engine::Ease _DownCurve = kit::DesignConstants::MainCurve_25_01_25_1, _UpCurve = _DownCurve;

    engine::Subscriptions _bannerEvents;
    engine::Animation _move{this};

    REFLECT(BannerSpaceController, (engine::Component), _spaceElement, _bannerController, _flexibleHeightWithBanner,
            _flexibleHeightWithoutBanner, _minHeightWithBanner, _minHeightWithoutBanner, _DownCurve, _UpCurve)
};

}  // namespace quillora::menus
