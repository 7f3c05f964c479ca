#pragma once

#include "engine/draw/Graphic.h"

namespace quillora::ui {

/// Draws nothing and takes touches: an invisible area to press.
class EmptyGraphic : public engine::Graphic {
protected:
    void buildMesh(engine::Mesh&) override {}

private:
    REFLECT(EmptyGraphic, (engine::Graphic))
};

}  // namespace quillora::ui
