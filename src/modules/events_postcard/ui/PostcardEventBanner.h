#pragma once

#include "modules/events_core/banners/CommonEventBanner.h"
#include "ui/widgets/gradients/UIGradient.h"

namespace quillora::postcard {

class PostcardEvent;

/// The banner's background: two colours of its own theme, or one.
class PostcardBannerGradients : public engine::Component {
public:
    void Initialize(std::uint32_t eventId);
    void SetColors();

private:
    engine::Ref<widgets::UIGradient> _gradient;
    bool _isNeedSetColor = true;
    std::string _keyColorTop, _keyColorBottom, _keyStateSolid, _keyColorSolid;
    std::uint32_t _eventId = 0;

    REFLECT(PostcardBannerGradients, (engine::Component), _gradient, _isNeedSetColor, _keyColorTop, _keyColorBottom,
            _keyStateSolid, _keyColorSolid)
};

/// An event on the main menu. It leads to the event's screen until the event is finished.
class PostcardEventBanner : public events::CommonEventBanner {
public:
    PostcardEventBanner();

    void Configure(modules::IBannerHolder& bannerHolder, std::uint32_t eventId) override;
    void Show(std::function<void()> onDone) override;
    void Hide(std::function<void()> onDone) override;

private:
    /// None once it is gone.
    PostcardEvent* Ev() const;
    events::CommonEventBannerAnalytics* BannerAnalytics() const override;
    void OnClick() override;
    void ShowEventState();

    engine::Ref<PostcardBannerGradients> _gradients;
    engine::Subscriptions _whileShown;

    REFLECT(PostcardEventBanner, (events::CommonEventBanner), _gradients)
};

}  // namespace quillora::postcard
