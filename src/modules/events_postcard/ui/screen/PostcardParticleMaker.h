#pragma once

#include "engine/draw/Camera.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/RawImage.h"
#include "engine/ui/Canvas.h"

namespace quillora::postcard {

/// Films particles with a camera of its own and shows them in an image of the screen. It stands outside any canvas.
class PostcardParticleMaker : public engine::Component {
public:
    void SetupRawImageAndReferenceRect(engine::Ref<engine::RawImage> rawImage,
                                       engine::Ref<engine::RectTransform> reference);
    /// Gives the camera a texture for the reference's size. False when that would be next to nothing.
    bool Initialize();

    void StartRender();
    void StopRender();
    void RenderOneFrame();
    void RenderForSeconds(float seconds, bool isRealtime);
    /// Until the last particle is gone.
    void RenderForSecondsFromParticles(bool isRealtime);

private:
    void CreateTexture(engine::Vec2i size);

    engine::Ref<engine::Camera> _targetCamera;
    engine::Ref<engine::Object> _targetCameraRoot;  ///< the camera, its canvas and the particles are on it or below it
    engine::Ref<engine::ParticleSystem> _particleSystem;
    float _textureFactor = 0.5f;  ///< units of the screen for one pixel of the texture

    engine::Ref<engine::RawImage> _rawImage;
    engine::Ref<engine::RectTransform> _referenceRect;
    std::unique_ptr<engine::Texture> _texture;

    REFLECT(PostcardParticleMaker, (engine::Component), _targetCamera, _targetCameraRoot, _particleSystem,
            _textureFactor)
};

}  // namespace quillora::postcard
