#pragma once

#include "engine/object/Component.h"

namespace quillora::ui {

/// Enlarges its object about its pivot on tablets, where a card of a phone's size looks lost. It needs an object whose
/// scale nobody else sets: the card inside what a popup's animation scales, not the window itself.
class TabletZoom : public engine::Component {
protected:
    void onCreated() override;

private:
    float _zoom = 1.4f;

    REFLECT(TabletZoom, (engine::Component), _zoom)
};

}  // namespace quillora::ui
