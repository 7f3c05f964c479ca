/*
 * Replaces a graphic's mesh with a row of quads across its rectangle, built from two vertices per
 * stop. The themed effect resolves its colours on first use and again at each update, so modify
 * itself only reads finished colours.
 */
#include "ui/widgets/gradients/StripGradient.h"

#include "engine/object/RectTransform.h"

namespace quillora::widgets {

using engine::Rect;
using engine::Vec2;

namespace {

/// The part of the texture that the mesh shows.
Rect UvBounds(const engine::Mesh& mesh) {
    if (mesh.vertices.empty()) return {};
    Vec2 min{mesh.vertices[0].uv.x, mesh.vertices[0].uv.y}, max = min;
    for (const engine::Vertex& vertex : mesh.vertices) {
        min = {std::min(min.x, vertex.uv.x), std::min(min.y, vertex.uv.y)};
        max = {std::max(max.x, vertex.uv.x), std::max(max.y, vertex.uv.y)};
    }
    return Rect::between(min, max);
}

}  // namespace

void NimboBaseGradientMeshEffect::modify(engine::Mesh& mesh, engine::Graphic& graphic) {
    const GradientPoints points = GetGradientData();
    if (points.size() < 2) return;
    const NimboGradientType type = GetGradientType();
    // A value outside the enum has no name, and it is refused while the mesh is still whole.
    if (engine::enumName(type).empty()) throw std::out_of_range("type");

    // The texture range has to be read before the mesh is cleared.
    const Rect area = graphic.rect().rectangle(), uvArea = UvBounds(mesh);
    mesh.clear();
    for (const NimboGradientPoint& point : points) {
        const float along = std::clamp(point.Position, 0.f, 1.f);
        for (const float across : {0.f, 1.f}) {
            const Vec2 share = type == NimboGradientType::HorizontalLinear ? Vec2{along, across} : Vec2{across, along};
            const Vec2 uv = uvArea.min() + uvArea.size() * share;
            mesh.add({area.min() + area.size() * share, point.Color, {uv.x, uv.y}});
        }
        const auto count = static_cast<std::uint32_t>(mesh.vertices.size());
        // Goes round the corners, which for the first two stops are 0, 1, 3 and 2, as each stop
        // adds its pair in the same order. Three stops give six vertices and two quads.
        if (count > 2) mesh.quad(count - 4, count - 3, count - 1, count - 2);
    }
}

void NimboThemedGradientMeshEffect::SetDataScriptable(engine::Ref<NimboThemedGradientScriptable> scriptable) {
    _dataScriptable = std::move(scriptable);
    // Does the first initialisation if needed and takes note of the present theme, so a later
    // UpdateData in that theme changes nothing.
    UpdateData();
    OnUpdateData();  // also in the same theme
}

GradientPoints NimboThemedGradientMeshEffect::GetGradientData() {
    Initialize();
    return _points;
}

void NimboThemedGradientMeshEffect::UpdateGradientPointsList() {
    if (_dataScriptable) _points = InPresentTheme(_dataScriptable->Points);
}

}  // namespace quillora::widgets
