#include "engine/draw/InvertedMask.h"

#include "engine/object/RectTransform.h"

namespace engine {

void InvertedMask::buildMesh(Mesh& mesh) {
    constexpr float Reach = 4096;  // canvas units: beyond the edge of any screen, wherever the hole is
    Image::buildMesh(mesh);
    // What the picture shows in a corner goes on outwards.
    const Vec4 solid = mesh.vertices.empty() ? Vec4() : mesh.vertices.front().uv;
    const Rect hole = rect().rectangle();
    const auto first = static_cast<std::uint32_t>(mesh.vertices.size());
    for (const Vec2 side : {Vec2{-1, -1}, Vec2{-1, 1}, Vec2{1, 1}, Vec2{1, -1}}) {
        const Vec2 corner = hole.center() + side * hole.size() / 2;
        mesh.add({corner, color(), solid});
        mesh.add({corner + side * Reach, color(), solid});
    }
    for (std::uint32_t corner = 0; corner < 4; ++corner) {
        const std::uint32_t from = first + 2 * corner, to = first + 2 * ((corner + 1) % 4);
        mesh.quad(from, from + 1, to + 1, to);
    }
}

}  // namespace engine
