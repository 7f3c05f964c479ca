/*
 * Recolours a mesh so that its colours follow a straight gradient. modify turns the angle into a
 * slope and each stop into a line of that slope, cuts the triangles along these lines, and then
 * gives each vertex the colour of its offset. The cuts are needed because a triangle blends its
 * corners' colours linearly, which is right only between two neighbouring stops. With fewer than
 * two stops or no vertices the mesh stays as it was.
 */
#include "ui/widgets/gradients/LinearGradient.h"

namespace quillora::widgets {

using engine::Vec2;
using engine::Vertex;

namespace {

constexpr float Epsilon = 0.001f;

bool IsNear(float p, float q) {
    return std::abs(p - q) < Epsilon;
}
bool IsNear(Vec2 p, Vec2 q) {
    return IsNear(p.x, q.x) && IsNear(p.y, q.y);
}
bool MoreOrEquals(float p, float q) {
    return p > q || IsNear(p, q);
}
bool LessOrEquals(float p, float q) {
    return p < q || IsNear(p, q);
}
bool IsBetween(float value, float end1, float end2) {
    return MoreOrEquals(value, std::min(end1, end2)) && LessOrEquals(value, std::max(end1, end2));
}

/// None also where the line goes through one of the edge's ends.
std::optional<Vertex> CutEdge(const Vertex& start, const Vertex& end, float k, float b) {
    const auto hit = NimboLinearGradientBase::CheckSegmentIntersection(start.position.xy(), end.position.xy(), k, b);
    // A crossing near an end needs no new vertex, and a cut there would leave a piece without
    // area. This also keeps edges of no length away from the division below.
    if (!hit || IsNear(*hit, start.position.xy()) || IsNear(*hit, end.position.xy())) return std::nullopt;
    const float share = (engine::Vec3(*hit) - start.position).length() / (end.position - start.position).length();
    return Vertex{*hit, {}, engine::lerp(start.uv, end.uv, share)};
}

}  // namespace

GradientPoints NimboThemedLinearGradientData::Points() const {
    GradientPoints points(_points.size());
    for (std::size_t i = 0; i < points.size(); ++i)
        if (ui::ThemeManager::GetColorStatic(_points[i].ColorKey, points[i].Color))
            points[i].Position = _points[i].Position;
    return points;
}

void NimboLinearGradientBase::modify(engine::Mesh& mesh, engine::Graphic&) {
    const INimboLinearGradientData* data = GetGradientData();
    const GradientPoints points = data ? data->Points() : GradientPoints();
    if (points.size() < 2 || mesh.vertices.empty()) return;

    mesh.extras.clear();
    const float k = CalculateK(data->Angle());
    const auto [lowest, highest] = GetAlphaTangents(mesh.vertices, k);
    std::vector<float> lineOffsets;
    for (const NimboGradientPoint& point : points) {
        // For a rectangle 100 wide and 50 high with its lower left corner at 0, 45 degrees give k
        // = 1 and offsets from -100 to 50, so a stop at 0.5 lies at -25.
        lineOffsets.push_back(engine::lerp(lowest, highest, point.Position));
        IntersectLine(k, lineOffsets.back(), mesh);
    }
    for (Vertex& vertex : mesh.vertices) vertex.color = GetColor(GetLineOffset(vertex, k), points, lineOffsets);
}

// Angles within 0.2 of upright are moved further away from it: 90 becomes 90.2, with a slope near
// -286, and 89.9 becomes 89.7. An exact multiple of 180 is level and stays as it is.
float NimboLinearGradientBase::CalculateK(float angle) {
    constexpr float Tilt = 0.2f;
    const float pastRightAngle = std::abs(std::fmod(angle, 90.f));
    if (std::abs(std::fmod(angle, 180.f)) > Tilt) {
        if (pastRightAngle < Tilt)
            angle += std::copysign(Tilt, angle);
        else if (90 - pastRightAngle < Tilt)
            angle -= std::copysign(Tilt, angle);
    }
    return std::tan(engine::radians(angle));
}

// Needs at least one vertex, as minmax has no result for an empty range; modify checks this first.
std::pair<float, float> NimboLinearGradientBase::GetAlphaTangents(const std::vector<Vertex>& vertices, float k) {
    const auto offset = [k](const Vertex& vertex) { return GetLineOffset(vertex, k); };
    const auto [lowest, highest] = std::ranges::minmax(vertices, {}, offset);
    return {offset(lowest), offset(highest)};
}

void NimboLinearGradientBase::IntersectLine(float k, float b, engine::Mesh& mesh) {
    static std::vector<std::uint32_t> uncut;  // kept for its memory
    uncut.swap(mesh.indices);
    mesh.indices.clear();
    for (std::size_t first = 0; first + 2 < uncut.size(); first += 3) {
        const auto corner = [&](std::size_t number) { return uncut[first + number % 3]; };
        std::optional<std::uint32_t> firstCut;
        for (std::size_t edge = 0; edge < 3; ++edge) {
            const auto vertex = CutEdge(mesh.vertices[corner(edge)], mesh.vertices[corner(edge + 1)], k, b);
            if (!vertex) continue;
            // In a triangle ABC, a first cut P on AB is joined to C, which gives APC and PBC. If
            // BC is cut too, at Q, then BQP and QCP follow and cover PBC, which still crosses the
            // line, because later triangles are drawn on top.
            const std::uint32_t cut = mesh.add(*vertex), tip = firstCut.value_or(corner(edge + 2));
            mesh.triangle(corner(edge), cut, tip);
            mesh.triangle(cut, corner(edge + 1), tip);
            if (!firstCut) firstCut = cut;
        }
        if (!firstCut) mesh.triangle(corner(0), corner(1), corner(2));
    }
}

std::optional<Vec2> NimboLinearGradientBase::CheckSegmentIntersection(Vec2 start, Vec2 end, float k, float b) {
    if (IsNear(start.x, end.x)) {
        const float y = start.x * k + b;
        if (y < std::min(start.y, end.y) || y > std::max(start.y, end.y)) return std::nullopt;
        return Vec2{start.x, y};
    }
    const float slope = (end.y - start.y) / (end.x - start.x);
    // Parallel lines have no single crossing, and a line that lies on the edge counts as none too.
    if (IsNear(slope, k)) return std::nullopt;
    // Along a steep line, single precision would miss level edges by more than the tolerance.
    const double x = (b - (start.y - double{start.x} * slope)) / (double{slope} - k);
    const Vec2 hit{static_cast<float>(x), static_cast<float>(x * k + b)};
    if (!IsBetween(hit.x, start.x, end.x) || !IsBetween(hit.y, start.y, end.y)) return std::nullopt;
    return hit;
}

engine::Color NimboLinearGradientBase::GetColor(float offset, const GradientPoints& points,
                                                const std::vector<float>& lineOffsets) {
    const auto above = std::ranges::find_if(lineOffsets, [offset](float line) { return line >= offset; });
    if (above == lineOffsets.end()) return points.back().Color;
    if (above == lineOffsets.begin()) return points.front().Color;
    const auto point = points.begin() + (above - lineOffsets.begin());
    // With lines at 0, 25 and 50, an offset of 10 is 10 / 25 = 0.4 of the way from the first
    // colour to the second. The divisor stays above zero even when stops share a position, as the
    // line before is strictly below the offset.
    return engine::lerp(point[-1].Color, point->Color, (offset - above[-1]) / (*above - above[-1]));
}

void NimboLinearGradientSoBased::SetDataScriptable(engine::Ref<NimboLinearGradientDataSo> scriptable) {
    _dataScriptable = std::move(scriptable);
    SetDirty();
}

}  // namespace quillora::widgets
