#pragma once

#include <array>

#include "engine/draw/Graphic.h"

namespace quillora::widgets {

/// A line with round ends between two points in space, shaded from one colour to the other; without a length it is a
/// dot. The points are in its parent's coordinates, and depth is drawn up and to the right.
class LineRenderer : public engine::Graphic {
public:
    engine::Vec3 Position(std::size_t end) const { return _positions.at(end); }
    void SetPosition(std::size_t end, engine::Vec3 position) { change(_positions.at(end), position); }
    engine::Color EndColor(std::size_t end) const { return _colors.at(end); }
    void SetEndColor(std::size_t end, engine::Color color) { change(_colors.at(end), color); }
    void SetWidth(float width) { change(_width, width); }

protected:
    void buildMesh(engine::Mesh& mesh) override;
    void onPlaceChanged(bool) override { markForRebuild(); }

private:
    std::array<engine::Vec3, 2> _positions;
    std::array<engine::Color, 2> _colors;
    float _width = 1;

    REFLECT(LineRenderer, (engine::Graphic))
};

}  // namespace quillora::widgets
