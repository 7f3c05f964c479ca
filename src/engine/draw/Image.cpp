/*
 * Turns an image's rectangle, sprite and colour into triangles. buildMesh gathers place, texture
 * part and colour into a Frame, shrinks the place where the aspect is to be kept, and passes it to
 * the one function that suits the type, which appends vertices and indices to the mesh. The
 * setters store their values through change, and those whose value layoutSize depends on also mark
 * the layout for a rebuild.
 */
#include "engine/draw/Image.h"

#include "engine/object/RectTransform.h"

namespace engine {

namespace {

/// A part of the picture's rectangle, from (0, 0) to (1, 1), drawn with the same part of the texture.
struct Frame {
    Rect place, uv;
    Color32 color;

    // Place and texture are cut alike: with a place from 100 to 300 along x, part 0.25 lands at
    // 150 and a quarter of the way through uv.
    Vertex vertex(Vec2 part) const {
        const Vec2 at = place.min() + place.size() * part, from = uv.min() + uv.size() * part;
        return {at, color, {from.x, from.y}};
    }
};

Rect keepAspect(Rect place, Vec2 size, Vec2 pivot) {
    if (size.x <= 0 || size.y <= 0) return place;
    // A place of negative width or height gives an empty picture here, not a mirrored one.
    const float scale = std::max(0.f, std::min(place.width / size.x, place.height / size.y));
    const Vec2 kept = size * scale;
    return {place.x + (place.width - kept.x) * pivot.x, place.y + (place.height - kept.y) * pivot.y, kept.x, kept.y};
}

/// The four edges of a nine-slice along one axis, for the place and for the texture.
struct Cuts {
    float place[4], uv[4];
    Cuts(float from, float length, float uvFrom, float uvLength, float low, float high, float pixels, float pixelSize) {
        // A border that doesn't fit shrinks, so that its ends meet.
        const float squeeze = std::min(1.f, length / std::max((low + high) * pixelSize, 1e-6f));
        place[0] = from;
        place[1] = from + low * pixelSize * squeeze;
        place[2] = from + length - high * pixelSize * squeeze;
        place[3] = from + length;
        uv[0] = uvFrom;
        // The texture's cuts aren't squeezed, so a border that is shown smaller still shows all of
        // its pixels. A border of 8 in a sprite of 64 pixels takes an eighth of uvLength.
        uv[1] = uvFrom + uvLength * low / pixels;
        uv[2] = uvFrom + uvLength * (1 - high / pixels);
        uv[3] = uvFrom + uvLength;
    }
};

void slice(Mesh& mesh, const Frame& frame, const Sprite& sprite, float multiplier) {
    const Insets border = sprite.border();
    // The length of one sprite pixel in the place's units. The lower bound keeps a multiplier of 0
    // or less from dividing by zero or turning the borders inside out.
    const float pixelSize = 1 / (sprite.pixelsPerUnit() * std::max(multiplier, 1e-3f));
    const Rect pixels = sprite.pixels();
    const Cuts x(frame.place.x, frame.place.width, frame.uv.x, frame.uv.width, border.left, border.right, pixels.width,
                 pixelSize);
    const Cuts y(frame.place.y, frame.place.height, frame.uv.y, frame.uv.height, border.bottom, border.top,
                 pixels.height, pixelSize);
    const std::uint32_t first = static_cast<std::uint32_t>(mesh.vertices.size());
    // Neighbouring cells share these 16 vertices, which the index arithmetic below expects row by
    // row, four to a row.
    for (int row = 0; row < 4; ++row)
        for (int column = 0; column < 4; ++column)
            mesh.add({{x.place[column], y.place[row]}, frame.color, {x.uv[column], y.uv[row]}});
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column) {
            // Where a side has no border, two cuts coincide and the cell would have no area.
            if (x.place[column] == x.place[column + 1] || y.place[row] == y.place[row + 1]) continue;
            const std::uint32_t corner = first + row * 4 + column;
            mesh.quad(corner, corner + 4, corner + 5, corner + 1);
        }
}

// Lays the copies out from the lower left and cuts those that would stick out. A width of 250 with
// tiles of 100 puts copies at 0, 100 and 200, the last 50 wide with half of the uv width.
void tile(Mesh& mesh, const Frame& frame, Vec2 size) {
    constexpr float MostTiles = 10000;
    // With a size of 0 the loops would never advance, and with a tiny one the mesh would grow
    // huge; one stretched picture takes their place.
    if (size.x <= 0 || size.y <= 0 || frame.place.width / size.x * frame.place.height / size.y > MostTiles)
        return mesh.rectangle(frame.place, frame.uv, frame.color);
    for (float y = 0; y < frame.place.height; y += size.y)
        for (float x = 0; x < frame.place.width; x += size.x) {
            const Vec2 kept{std::min(size.x, frame.place.width - x), std::min(size.y, frame.place.height - y)};
            mesh.rectangle(
                {frame.place.x + x, frame.place.y + y, kept.x, kept.y},
                {frame.uv.x, frame.uv.y, frame.uv.width * kept.x / size.x, frame.uv.height * kept.y / size.y},
                frame.color);
        }
}

// An amount of 0.3 covers the parts from 0 to 0.3, or from 0.7 to 1 at the far end. The texture is
// cut along with the place, so the picture is uncovered and not squeezed.
void fillAlong(Mesh& mesh, const Frame& frame, bool upright, bool fromFarEnd, float amount) {
    const float from = fromFarEnd ? 1 - amount : 0, to = fromFarEnd ? 1 : amount;
    const auto corner = [&](float along, float across) {
        return mesh.add(frame.vertex(upright ? Vec2{across, along} : Vec2{along, across}));
    };
    const std::uint32_t first = corner(from, 0);
    corner(from, 1);
    corner(to, 1);
    corner(to, 0);
    mesh.quad(first, first + 1, first + 2, first + 3);
}

/// A fan around the middle. Angles are those of a square, so that a quarter always ends in the same place of the
/// picture, whatever its proportions.
void fillAround(Mesh& mesh, const Frame& frame, int origin, bool clockwise, float amount) {
    const Vec2 center{0.5f, 0.5f};
    // In degrees anticlockwise from the right: origin 0 gives -90, the bottom, and origin 2 gives
    // 90, the top.
    const float start = 90.f * static_cast<float>(origin) - 90;
    const auto rim = [&](float turned) {
        const float angle = radians(start + (clockwise ? -turned : turned));
        const Vec2 direction{std::cos(angle), std::sin(angle)};
        // Dividing by the larger component moves the point from the circle out to the square: at
        // 45 degrees (0.71, 0.71) becomes (1, 1), which ends up as the picture's upper right
        // corner.
        return mesh.add(
            frame.vertex(center + direction / std::max(std::fabs(direction.x), std::fabs(direction.y)) * 0.5f));
    };
    const std::uint32_t middle = mesh.add(frame.vertex(center));
    std::uint32_t last = rim(0);
    const auto next = [&](float turned) {
        const std::uint32_t vertex = rim(turned);
        mesh.triangle(middle, last, vertex);
        last = vertex;
    };
    const float end = 360 * amount;
    // Starting from the middle of a side, the corners come after 45, 135, 225 and 315 degrees in
    // either direction. Each corner passed needs its own vertex, or a triangle would cut it off.
    // An amount of 0.5 adds those at 45 and 135, then the end at 180.
    for (float corner = 45; corner < end; corner += 90) next(corner);
    next(end);
}

}  // namespace

void Image::setSprite(Ref<Sprite> sprite) {
    change(_sprite, std::move(sprite));
    Layout::markForRebuild(object());
}
void Image::setType(Type type) {
    change(_type, type);
    Layout::markForRebuild(object());
}
void Image::setPreserveAspect(bool preserve) {
    change(_preserveAspect, preserve);
}
void Image::setPixelsPerUnitMultiplier(float multiplier) {
    change(_pixelsPerUnitMultiplier, multiplier);
}
void Image::setFillAmount(float amount) {
    // The limits keep fillAlong within the picture and fillAround within one turn.
    change(_fillAmount, std::clamp(amount, 0.f, 1.f));
}
void Image::setFill(Fill fill, int origin, bool clockwise) {
    change(_fill, fill);
    change(_fillOrigin, origin);
    change(_fillClockwise, clockwise);
}

void Image::setNativeSize() {
    if (_sprite) rect().setSize(_sprite->size());
}

LayoutSize Image::layoutSize(Axis axis) {
    if (!_sprite || _type == Type::Sliced || _type == Type::Tiled) return {};
    const Vec2 size = _sprite->size();
    return {-1, axis == Axis::Horizontal ? size.x : size.y, -1};
}

Ref<Texture> Image::texture() const {
    return _sprite ? _sprite->texture() : nullptr;
}

void Image::buildMesh(Mesh& mesh) {
    Frame frame{rect().rectangle(), _sprite ? _sprite->uv() : Rect{0, 0, 1, 1}, color()};
    // Sliced and tiled pictures adapt to any proportions by themselves, so they keep the full
    // rectangle.
    if (_sprite && _preserveAspect && _type != Type::Sliced && _type != Type::Tiled)
        frame.place = keepAspect(frame.place, _sprite->size(), rect().pivot());
    if (_type == Type::Filled) {
        // The mesh gets no vertices at all then, a case that InvertedMask::buildMesh allows for.
        if (_fillAmount <= 0) return;
        if (_fill == Fill::Radial360)
            fillAround(mesh, frame, _fillOrigin, _fillClockwise, _fillAmount);
        else
            fillAlong(mesh, frame, _fill == Fill::Vertical, _fillOrigin != 0, _fillAmount);
    } else if (_sprite && _type == Type::Sliced && _sprite->border() != Insets()) {
        slice(mesh, frame, *_sprite, _pixelsPerUnitMultiplier);
    } else if (_sprite && _type == Type::Tiled) {
        tile(mesh, frame, _sprite->size() / std::max(_pixelsPerUnitMultiplier, 1e-3f));
    } else {
        // Sliced and tiled images without a sprite end up here too, as do sliced ones whose sprite
        // has no border.
        mesh.rectangle(frame.place, frame.uv, frame.color);
    }
}

}  // namespace engine
