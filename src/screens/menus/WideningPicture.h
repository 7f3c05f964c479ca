#pragma once

#include "engine/draw/Image.h"

namespace quillora::menus {

/// Beside an image that keeps its aspect: where its rectangle is so flat that a wider drawing fits, it shows that one.
class WideningPicture : public engine::Component {
protected:
    void onRectChanged() override {
        const engine::Vec2 wide = _wide->size(), room = rect().size();
        get<engine::Image>()->setSprite(wide.x * room.y <= room.x * wide.y ? _wide : _usual);
    }

private:
    engine::Ref<engine::Sprite> _usual, _wide;

    REFLECT(WideningPicture, (engine::Component), _usual, _wide)
};

}  // namespace quillora::menus
