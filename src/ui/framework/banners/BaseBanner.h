#pragma once

#include <memory>

#include "ui/framework/banners/BannerAnimation.h"

namespace quillora::ui {

/// `ActiveStub` is a banner that stands in for one that isn't there yet.
enum class BannerState { None = 0, Hidden = 1, Active = 4, Loading = 5, ActiveStub = 6 };
ENUM_NAMES(BannerState, None, Hidden, Active, Loading, ActiveStub)

/// What all banners have in common; see `BaseBanner`.
class BannerBase : public engine::Component {
public:
    /// Without an animation the banner takes the default one.
    void Initialize(std::shared_ptr<IBannerAnimation> bannerAnimation = nullptr);
    void Show();
    void Hide();
    void Subscribe();
    void Unsubscribe();

    engine::Object& GetRoot() const { return _rootBannerObject ? *_rootBannerObject : object(); }
    const engine::Ref<engine::CanvasGroup>& GetCanvasGroup() const { return _canvasGroup; }
    BannerState State() const { return _state; }

protected:
    virtual bool CanSubscribe() const { return !_isSubscribed; }
    virtual void OnStateUpdated() {}
    virtual void FocusChanged(bool state) {}
    virtual void OnShow() { UpdateBannerState(); }
    virtual void OnInitialize() = 0;
    /// It has been switched on while it is shown.
    virtual void OnBecomeVisible() = 0;
    virtual void OnSubscribe() = 0;
    virtual void OnUnsubscribe() = 0;
    /// The player has come back to the game.
    virtual void OnFocused() = 0;
    /// Finds out the state and sets it.
    virtual void UpdateBannerState() = 0;

    /// Nothing happens, and the callback isn't called, when the banner is in that state or goes to `Loading`.
    void SetBannerState(BannerState state, bool animated = false, std::function<void()> callback = nullptr);
    void AnimateShow(bool animated, std::function<void()> callback) { _animation->Show(animated, std::move(callback)); }
    void AnimateHide(bool animated, std::function<void()> callback) { _animation->Hide(animated, std::move(callback)); }
    virtual bool HasView() const = 0;

    const std::shared_ptr<IBannerAnimation>& Animation() const { return _animation; }
    bool IsSubscribed() const { return _isSubscribed; }
    bool IsShown() const { return _isShown; }

    void onEnabled() override;
    void onFocusChanged(bool focused) override;

private:
    engine::Ref<engine::Object> _rootBannerObject;
    engine::Ref<engine::CanvasGroup> _canvasGroup;
    BannerState _state = BannerState::None;
    std::shared_ptr<IBannerAnimation> _animation;
    bool _isSubscribed = false, _isShown = false;

    REFLECT(BannerBase, (engine::Component), _rootBannerObject, _canvasGroup)
};

/// Base of what modules show on the screens of others. `T` is the component that shows it.
template <class T>
class BaseBanner : public BannerBase {
protected:
    bool HasView() const override { return static_cast<bool>(_bannerView); }

    engine::Ref<T> _bannerView;
};

}  // namespace quillora::ui
