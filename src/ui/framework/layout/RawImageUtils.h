#pragma once

#include <memory>

#include "engine/draw/Camera.h"
#include "engine/draw/RawImage.h"

namespace quillora::ui {

/// Shows what a camera sees as a picture.
class RawImageUtils : public engine::Component {
public:
    /// Draws the picture and hides it again, so that it is ready.
    virtual void RenderOneFrame();
    virtual void StartRender();
    virtual void StopRender();
    /// Of real time, or of game time.
    void RenderForSeconds(float seconds, bool isRealtime);

protected:
    /// Makes the texture as large as the image. False when that is too small to be seen.
    virtual bool Initialize();

private:
    engine::Ref<engine::RawImage> _rawImage;
    engine::Ref<engine::Camera> _targetCamera;
    engine::Ref<engine::Object> _targetCameraRoot;
    float _textureScaleFactor = 1;  ///< pixels for a canvas unit
    std::unique_ptr<engine::Texture> _texture;

    REFLECT(RawImageUtils, (engine::Component), _rawImage, _targetCamera, _targetCameraRoot, _textureScaleFactor)
};

}  // namespace quillora::ui
