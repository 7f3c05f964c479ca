/*
 * Gives a row's background the picture for its place in a group. One component picks from three
 * shared sprites, the other from a list of its own indexed by the rounding, and both can flip a
 * picture vertically by a negative scale.
 */
#include "ui/framework/controls/display/RoundedRows.h"

#include "core/extensions/Objects.h"

namespace quillora::ui {

void NimboRoundedUiElement::SetRounding(ButtonRounding rounding) {
    using enum ButtonRounding;
    if (rounding < None || rounding > Around) throw std::out_of_range("rounding");
    _rounding = rounding;
    _spriteBackground->setType(engine::Image::Type::Sliced);
    _spriteBackground->setSprite(rounding == None     ? _settings->PixelSprite
                                 : rounding == Around ? _settings->RoundedAroundSprite
                                                      : _settings->RoundedTopSprite);
    // Bottom has no sprite of its own: it takes the top one upside down.
    _spriteBackground->rect().setScale({1, rounding == Bottom ? -1.f : 1.f, 1});
    if (_nextSeparator) _nextSeparator->setActive(rounding == None || rounding == Top);
}

void RoundBackgroundView::onCreated() {
    if (_backImage) originLocalScaleY = _backImage->rect().scale().y;
}

void RoundBackgroundView::SetItemType(ButtonRounding roundingType) {
    const auto index = static_cast<std::size_t>(roundingType);
    // A negative rounding becomes a huge index in the cast, so this one comparison catches it too.
    if (!_backImage || index >= _spriteDescriptions.size()) return;
    const SpriteDescription& description = _spriteDescriptions[index];
    _backImage->setSprite(description.Sprite);
    _backImage->setPixelsPerUnitMultiplier(description.PixelsPerUnitMultiplier);
    // Starts from the scale stored at creation, so flipping twice does not turn the picture back.
    extensions::SetScaleY(_backImage->rect(), description.VerticalFlip ? -originLocalScaleY : originLocalScaleY);
}

}  // namespace quillora::ui
