#pragma once

#include "engine/draw/Image.h"
#include "engine/motion/Motion.h"
#include "ui/framework/windows/AbstractWindowController.h"

namespace quillora::menus {

class SplashWindowView : public ui::AbstractWindowView {
public:
    /// The icon settles and then goes on with `EndAnimation`.
    void StartAnimation(std::function<void()> onComplete);
    void EndAnimation(std::function<void()> onComplete);

protected:
    void onCreated() override { _iconImage->setSprite(_androidIcon); }
    void OnUnsubscribe() override {}

private:
    engine::Ref<engine::CanvasGroup> _iconParent;
    engine::Ref<engine::Image> _iconImage;
    engine::Ref<engine::Sprite> _iosIcon, _androidIcon;
    bool _enableAnimation = true;
    engine::Animation _entrance{this}, _exit{this};

    REFLECT(SplashWindowView, (ui::AbstractWindowView), _iconParent, _iconImage, _iosIcon, _androidIcon,
            _enableAnimation)
};

/// The first window. Once the services have started and the icon has gone, it leads to the main menu, or to the
/// tutorial as long as that isn't completed.
class SplashWindowController : public ui::AbstractWindowController<SplashWindowView> {
public:
    std::string ScreenId() const override;

protected:
    void OnInit() override;
    void OnSubscribe() override {}
    void OnShow(bool playAnimation, std::function<void()> onComplete) override;

private:
    enum InitState { None = 0, FeaturesInitialized = 1, AnimationFinished = 2, All = 3 };

    void Reach(InitState step);

    int _state = None;

    REFLECT(SplashWindowController, (ui::AbstractWindowControllerBase))
};

}  // namespace quillora::menus
