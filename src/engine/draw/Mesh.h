#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/Math.h"

namespace engine {

struct Vertex {
    Vec3 position;  ///< in the graphic's own coordinates
    Color32 color;
    Vec4 uv;
};

/// Further channels, for the mesh effects and shaders that use them.
struct VertexExtra {
    Vec4 uv1, uv2, uv3;
    Vec3 normal;
    Vec4 tangent;
};

/// The triangles of one graphic.
struct Mesh {
    std::vector<Vertex> vertices;
    std::vector<VertexExtra> extras;  ///< empty, or one for each vertex
    std::vector<std::uint32_t> indices;

    void clear() {
        vertices.clear();
        extras.clear();
        indices.clear();
    }
    std::uint32_t add(const Vertex& vertex) {
        vertices.push_back(vertex);
        return static_cast<std::uint32_t>(vertices.size() - 1);
    }
    void triangle(std::uint32_t a, std::uint32_t b, std::uint32_t c) { indices.insert(indices.end(), {a, b, c}); }
    void quad(std::uint32_t a, std::uint32_t b, std::uint32_t c, std::uint32_t d) {
        triangle(a, b, c);
        triangle(c, d, a);
    }
    /// An upright rectangle with the matching part of a texture; v grows upwards like y.
    void rectangle(Rect place, Rect uv, Color32 color) {
        const auto a = add({{place.x, place.y}, color, {uv.x, uv.y}});
        add({{place.x, place.yMax()}, color, {uv.x, uv.yMax()}});
        add({{place.xMax(), place.yMax()}, color, {uv.xMax(), uv.yMax()}});
        add({{place.xMax(), place.y}, color, {uv.xMax(), uv.y}});
        quad(a, a + 1, a + 2, a + 3);
    }
};

}  // namespace engine
