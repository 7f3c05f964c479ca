#pragma once

#include "engine/draw/Graphic.h"
#include "engine/motion/Motion.h"

namespace quillora::postcard {

/// A cover over the screen, which fades away when that opens and returns when it closes.
class PostcardEventScreenFader : public engine::Component {
public:
    void PrepareToHide(bool useFader) { Cover(useFader, 1); }
    void LaunchHide();
    void LaunchShow(std::function<void()> onDone);

private:
    void Cover(bool isActive, float alpha);

    engine::Ref<engine::Graphic> _fadeGraphic;
    float _hideFadeDuration = 0.2f, _showFadeDuration = 0.1f;
    engine::Vec4 _hideFadeEase{0.25f, 0.1f, 0.25f, 1}, _showFadeEase{0.25f, 0.1f, 0.25f, 1};
    engine::Animation _fade{this};

    REFLECT(PostcardEventScreenFader, (engine::Component), _fadeGraphic, _hideFadeDuration, _showFadeDuration,
            _hideFadeEase, _showFadeEase)
};

}  // namespace quillora::postcard
