#pragma once

#include "engine/app/Application.h"
#include "engine/draw/RawImage.h"
#include "engine/draw/Renderer.h"
#include "engine/motion/Tween.h"

namespace quillora::kit {

/// What the player saw last when this was made. A new screen that fades it out comes out of the one before, whatever
/// that looked like. With a duration this fades, and ends, by itself.
class PreviousPicture : public engine::RawImage {
protected:
    void onCreated() override {
        _picture = engine::app().renderer().lastPicture();
        setTexture(_picture.get());
    }
    void onStarted() override {
        if (_fadeDuration == 0) return;
        engine::fade(this, 0).over(_fadeDuration).onCompleted([this] { object().destroy(); }).play(this);
    }

private:
    std::unique_ptr<engine::Texture> _picture;
    float _fadeDuration = 0;

    REFLECT(PreviousPicture, (engine::RawImage), _fadeDuration)
};

}  // namespace quillora::kit
