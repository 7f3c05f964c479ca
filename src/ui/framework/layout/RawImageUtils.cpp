#include "ui/framework/layout/RawImageUtils.h"

#include "core/extensions/Delays.h"

namespace quillora::ui {

bool RawImageUtils::Initialize() {
    constexpr int TooSmall = 3;
    const engine::Vec2 wanted = _rawImage->rect().size() * _textureScaleFactor;
    const engine::Vec2i size{static_cast<int>(wanted.x), static_cast<int>(wanted.y)};
    if (_textureScaleFactor <= 0 || size.x <= TooSmall || size.y <= TooSmall) return false;
    if (!_targetCamera->target() || _targetCamera->target()->size() != size) {
        _texture = engine::Texture::create(size, engine::Texture::Format::Rgba8);
        _rawImage->setTexture(_texture.get());
        _targetCamera->setTarget(_texture.get());
    }
    _targetCamera->setBackground(_targetCamera->background().withAlpha(0));
    return true;
}

void RawImageUtils::StartRender() {
    if (!Initialize()) return;
    _rawImage->object().setActive(true);
    _targetCameraRoot->setActive(true);
    _targetCamera->render();
}

void RawImageUtils::StopRender() {
    _rawImage->object().setActive(false);
    _targetCameraRoot->setActive(false);
}

void RawImageUtils::RenderOneFrame() {
    StartRender();
    StopRender();
}

void RawImageUtils::RenderForSeconds(float seconds, bool isRealtime) {
    StartRender();
    stopRoutines();
    extensions::InvokeAction(*this, [this] { StopRender(); }, seconds, isRealtime);
}

}  // namespace quillora::ui
