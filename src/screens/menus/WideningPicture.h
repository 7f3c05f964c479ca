#pragma once

#include "engine/draw/Image.h"

namespace quillora::menus {

/// Beside an image that keeps its aspect: the flatter its rectangle, the wider the drawing that it shows.
class WideningPicture : public engine::Component {
protected:
    void onRectChanged() override {
        const engine::Vec2 wide = _wide->size(), room = rect().size();
        const float width = wide.x * room.y / wide.y;
        get<engine::Image>()->setSprite(width > room.x ? _usual : width > room.x / 2 ? _wide : _low);
    }

private:
    engine::Ref<engine::Sprite> _usual, _wide, _low;

    REFLECT(WideningPicture, (engine::Component), _usual, _wide, _low)
};

}  // namespace quillora::menus
