/*
 * Renders particles into a texture that an image of the screen shows.
 * SetupRawImageAndReferenceRect has to come first, because Initialize measures the reference and
 * may resize the image. StartRender runs Initialize each time, so the texture follows a changed
 * size; StopRender switches image and camera off but keeps the texture for the next start.
 */
#include "modules/events_postcard/ui/screen/PostcardParticleMaker.h"

#include "core/screen/ScreenUtils.h"
#include "engine/motion/Routine.h"

namespace quillora::postcard {

namespace {
constexpr int LeastPixels = 4;
}

void PostcardParticleMaker::SetupRawImageAndReferenceRect(engine::Ref<engine::RawImage> rawImage,
                                                          engine::Ref<engine::RectTransform> reference) {
    _rawImage = std::move(rawImage);
    _referenceRect = std::move(reference);
}

bool PostcardParticleMaker::Initialize() {
    if (_textureFactor <= 0) return false;
    engine::Vec2 size = _referenceRect->size();
    if (core::ScreenUtils::IsTablet()) {  // a square fits however the tablet is turned meanwhile
        size.x = size.y = std::max(size.x, size.y);
        _rawImage->rect().setSize(size);
    }
    // At a factor of 0.5, a reference of 200 by 100 units gives 400 by 200 pixels. The casts drop
    // fractions.
    const engine::Vec2i pixels{static_cast<int>(size.x / _textureFactor), static_cast<int>(size.y / _textureFactor)};
    if (pixels.x < LeastPixels || pixels.y < LeastPixels) return false;
    if (!_texture || _texture->size() != pixels) CreateTexture(pixels);
    // Only the alpha changes, so that the image stays clear where no particle is drawn.
    _targetCamera->setBackground(_targetCamera->background().withAlpha(0));
    return true;
}

void PostcardParticleMaker::CreateTexture(engine::Vec2i size) {
    // This frees the old texture, so image and camera must both be given the new one at once.
    _texture = engine::Texture::create(size, engine::Texture::Format::Rgba8);
    _rawImage->setTexture(_texture.get());
    _targetCamera->setTarget(_texture.get());
    // Pixels per unit, 2 at a factor of 0.5, which keeps the canvas content at its size on the
    // screen.
    if (auto* canvas = _targetCameraRoot->getInChildren<engine::Canvas>()) canvas->setScaleFactor(1 / _textureFactor);
}

void PostcardParticleMaker::StartRender() {
    if (!Initialize()) return;
    _rawImage->object().setActive(true);
    _targetCameraRoot->setActive(true);
    _targetCamera->render();
}

void PostcardParticleMaker::StopRender() {
    // The image may not have been set up yet.
    if (_rawImage) _rawImage->object().setActive(false);
    _targetCameraRoot->setActive(false);
}

void PostcardParticleMaker::RenderOneFrame() {
    StartRender();
    StopRender();
}

void PostcardParticleMaker::RenderForSeconds(float seconds, bool isRealtime) {
    StartRender();
    // A countdown still running from an earlier call would end this one too soon.
    stopRoutines();
    start([this, seconds, isRealtime]() -> engine::Routine {
        const engine::Wait wait = isRealtime ? engine::realSeconds(seconds) : engine::seconds(seconds);
        co_await wait;
        StopRender();
    });
}

void PostcardParticleMaker::RenderForSecondsFromParticles(bool isRealtime) {
    // A particle born at the very end of the duration still has its lifetime ahead: 2 s and 1.5 s
    // make 3.5 s.
    RenderForSeconds(_particleSystem->duration() + _particleSystem->startLifetime(), isRealtime);
}

}  // namespace quillora::postcard
