#pragma once

#include "engine/app/Application.h"
#include "engine/draw/RawImage.h"
#include "engine/draw/Renderer.h"

namespace quillora::kit {

/// What the player saw last when this was made. A new screen that fades it out comes out of the one before, whatever
/// that looked like.
class PreviousPicture : public engine::RawImage {
protected:
    void onCreated() override {
        _picture = engine::app().renderer().lastPicture();
        setTexture(_picture.get());
    }

private:
    std::unique_ptr<engine::Texture> _picture;

    REFLECT(PreviousPicture, (engine::RawImage))
};

}  // namespace quillora::kit
