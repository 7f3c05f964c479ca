/*
 * Draws colours as places in space, with red, green and blue as x, y and z. `DrawUtils` builds
 * points, lines and a colour cube, and `Tetrahedron` a solid from given colours. Once made, the
 * pieces look after themselves: each frame they compare their transforms with the places last
 * seen, and on a move they redraw, recolour or raise an event. Coordinates are multiplied by a
 * scale on the way in and divided by it to get the colour back.
 */
#include "ui/widgets/color_space/ColorSpace.h"

#include <fmt/format.h>

#include "engine/app/Application.h"
#include "engine/app/Scenes.h"

namespace quillora::widgets {

using engine::Color;
using engine::Object;
using engine::RectTransform;
using engine::Vec3;

namespace {

constexpr float CornerScale = 10;

// Alpha is dropped, so two colours that differ only in alpha share a place.
Vec3 PlaceOf(Color color) {
    return {color.r, color.g, color.b};
}
// The way back from a scaled place: (5, 0, 10) at scale 10 gives (0.5, 0, 1), always opaque. The
// scale must not be 0, and channels aren't clamped.
Color ColorAt(Vec3 place, float scale) {
    return {place.x / scale, place.y / scale, place.z / scale, 1};
}
// The tolerance keeps rounding noise from counting as a move in the checks made every frame.
bool IsSamePlace(Vec3 a, Vec3 b) {
    return (a - b).length() < 1e-5f;
}
std::string TextOf(Color color) {
    return fmt::format("RGBA({:.3f}, {:.3f}, {:.3f}, {:.3f})", color.r, color.g, color.b, color.a);
}

// Walks every rect below every root of the current scene and compares whole names, so it is meant
// for building, not for each frame.
bool SceneHas(std::string_view name) {
    for (const auto& root : engine::app().scenes().current().roots())
        for (const RectTransform* rect : root->allInChildren<RectTransform>())
            if (rect->object().name() == name) return true;
    return false;
}

}  // namespace

void ColorPoint::Init() {
    SetPosition(rect().localPosition(), _size);
}

void ColorPoint::SetColor(Color color) {
    // A point is drawn as a line whose two ends coincide, so both ends take the colour.
    for (const std::size_t end : {0, 1}) Line().SetEndColor(end, color);
}

void ColorPoint::SetPosition(Vec3 position, float size) {
    rect().setLocalPosition(position);
    // Remembering the place keeps `onUpdate` from taking this for a move and replacing a colour
    // that was set by hand.
    _lastPosition = position;
    _size = size;
    Line().SetWidth(size);
    for (const std::size_t end : {0, 1}) Line().SetPosition(end, position);
}

void ColorPoint::onUpdate() {
    const Vec3 position = rect().localPosition();
    if (IsSamePlace(position, _lastPosition)) return;
    SetPosition(position, _size);
    // Dragged to (10, 5, 0) at scale 10, the point turns to (1, 0.5, 0).
    SetColor(ColorAt(position, _scale));
}

void ColorLine::Init() {
    Line().SetWidth(_size);
    for (const std::size_t end : {0, 1}) {
        // Only a missing end gets an object of its own, as a child of the line. Ends handed over
        // before `Init` are kept, which lets several lines share a corner.
        if (!End(end)) End(end) = &Object::create(fmt::format("Point{}", end + 1), &object()).rect();
        Follow(end);
    }
}

void ColorLine::SetLineWidth(float size) {
    _size = size;
    Line().SetWidth(size);
}

void ColorLine::SetPosition(std::size_t end, Vec3 position) {
    Line().SetPosition(end, position);
    // The end object is moved along, or the next `onUpdate` would see a difference and pull the
    // line back to it.
    if (End(end) && !IsSamePlace(End(end)->localPosition(), position)) End(end)->setLocalPosition(position);
}

// Takes the place from the end object and the colour from that place. The object must exist.
void ColorLine::Follow(std::size_t end) {
    const Vec3 position = End(end)->localPosition();
    SetPosition(end, position);
    Line().SetEndColor(end, ColorAt(position, _scale));
}

void ColorLine::onUpdate() {
    // Compares with what the line has drawn, so no separate record of the last places is needed.
    for (const std::size_t end : {0, 1})
        if (End(end) && !IsSamePlace(End(end)->localPosition(), Line().Position(end))) Follow(end);
}

// Returns null if there are too few colours or the scene already has an object of that name.
// Colours beyond `VertexCount` are ignored.
Tetrahedron* Tetrahedron::CreateTetrahedron(std::span<const Color> colors, float scale, float lineSize) {
    if (colors.size() < VertexCount || SceneHas("Tetrahedron")) return nullptr;
    Object& root = Object::create("Tetrahedron");
    std::array<RectTransform*, VertexCount> corners;
    for (std::size_t i = 0; i < VertexCount; ++i)
        corners[i] = &DrawUtils::CreatePointObject(PlaceOf(colors[i]), &root, CornerScale).rect();
    auto& tetrahedron = root.add<Tetrahedron>();
    tetrahedron.SetTransforms(corners);
    // Each pair of the four corners once: 4 * 3 / 2 = 6 edges. The lines share the corner rects,
    // so moving one corner takes its three edges along.
    for (const auto& [from, to] : {std::pair(0, 1), {1, 2}, {2, 0}, {0, 3}, {1, 3}, {2, 3}})
        DrawUtils::CreateLine(*corners[from], *corners[to], &root, scale, lineSize);
    return &tetrahedron;
}

// Throws for a negative index and for `VertexCount` itself, and otherwise returns the index ready
// for the arrays.
std::size_t Tetrahedron::Checked(int index) {
    if (index < 0 || index >= static_cast<int>(VertexCount))
        throw std::invalid_argument(fmt::format("Index is out of valid range. Must be in range [0, {})", VertexCount));
    return static_cast<std::size_t>(index);
}

void Tetrahedron::SetVertex(int index, Vec3 position) {
    // The check runs before anything is written, so a bad index changes nothing. The transforms
    // must have been set before.
    _vertices[Checked(index)] = position;
    _transforms[Checked(index)]->setLocalPosition(position);
}

void Tetrahedron::SetTransforms(std::span<RectTransform* const> transforms) {
    // The count must match exactly, or nothing is copied. The pointers are only borrowed.
    if (transforms.size() != VertexCount)
        throw std::invalid_argument(fmt::format("Expected {} transforms, but got {}", VertexCount, transforms.size()));
    std::ranges::copy(transforms, _transforms.begin());
    ChangeEvent.raise();
}

void Tetrahedron::onUpdate() {
    bool hasMoved = false;
    for (std::size_t i = 0; i < VertexCount; ++i) {
        // An unset transform is skipped, so the component can run before `SetTransforms`.
        if (!_transforms[i] || IsSamePlace(_transforms[i]->localPosition(), _vertices[i])) continue;
        _vertices[i] = _transforms[i]->localPosition();
        hasMoved = true;
    }
    // Raised once a frame, however many corners have moved, and after all of them have been
    // stored.
    if (hasMoved) ChangeEvent.raise();
}

ColorPoint& DrawUtils::CreatePoint(Color color, float diameter, Object* parent, float scale) {
    return CreatePoint(parent, PlaceOf(color), color, diameter, scale);
}

ColorPoint& DrawUtils::CreatePoint(Object* parent, Vec3 position, Color color, float diameter, float scale) {
    auto& point = Object::create("Point_" + TextOf(color), parent).add<ColorPoint>();
    point.Init();
    point.SetColor(color);
    point.SetScale(scale);
    // Takes the unscaled place: (1, 0.5, 0) at scale 10 goes to (10, 5, 0). The colour set above
    // stays until the point is moved.
    point.SetPosition(position * scale, diameter);
    return point;
}

ColorLine& DrawUtils::CreateLine(RectTransform& start, RectTransform& end, Object* parent, float scale,
                                 float lineSize) {
    auto& line = Object::create("Line " + start.object().name() + "-" + end.object().name(), parent).add<ColorLine>();
    line.rect().setPosition(start.position());
    line.SetScale(scale);
    line.SetLineWidth(lineSize);
    line.SetTransformPoint1(start);
    line.SetTransformPoint2(end);
    // Comes after the scale and both ends are set: it would otherwise make ends of its own, and it
    // colours them by their place divided by the scale.
    line.Init();
    return line;
}

ColorLine& DrawUtils::CreateLine(Object* parent, Color startColor, Color endColor, float scale, float lineSize) {
    auto& line =
        Object::create(fmt::format("Line {}-{}", TextOf(startColor), TextOf(endColor)), parent).add<ColorLine>();
    line.rect().setLocalPosition(PlaceOf(startColor) * scale);
    line.Init();
    line.SetScale(scale);
    line.SetLineWidth(lineSize);
    line.SetPosition1(PlaceOf(startColor) * scale);
    line.SetPosition2(PlaceOf(endColor) * scale);
    // The colours come last, as `Init` has already coloured the ends by place. They needn't match
    // the places, but moving an end recolours it.
    line.SetColor1(startColor);
    line.SetColor2(endColor);
    return line;
}

Object& DrawUtils::CreatePointObject(Vec3 position, Object* parent, float scale, std::string name) {
    // The name shows the place before scaling, so a corner reads as its colour channels.
    if (name.empty()) name = fmt::format("Point [{},{},{}]", position.x, position.y, position.z);
    Object& point = Object::create(std::move(name), parent);
    point.rect().setLocalPosition(position * scale);
    return point;
}

Object* DrawUtils::CreateColorCube(float scale, float lineSize) {
    // One cube to a scene: a second call gets null, not the existing cube.
    if (SceneHas("ColorCube")) return nullptr;
    Object& cube = Object::create("ColorCube");
    const auto corner = [&cube](float red, float green, float blue) {
        return &CreatePointObject({red, green, blue}, &cube, CornerScale).rect();
    };
    RectTransform *black = corner(0, 0, 0), *white = corner(1, 1, 1);
    RectTransform *red = corner(1, 0, 0), *green = corner(0, 1, 0), *blue = corner(0, 0, 1);
    RectTransform *cyan = corner(0, 1, 1), *magenta = corner(1, 0, 1), *yellow = corner(1, 1, 0);
    // The twelve edges join corners that differ in exactly one channel, such as green and yellow,
    // which differ in red. Each corner has three of them.
    for (const auto& [from, to] : {std::pair(black, red),
                                   {black, green},
                                   {black, blue},
                                   {white, cyan},
                                   {white, magenta},
                                   {white, yellow},
                                   {green, yellow},
                                   {yellow, red},
                                   {red, magenta},
                                   {blue, cyan},
                                   {cyan, green},
                                   {blue, magenta}})
        CreateLine(*from, *to, &cube, scale, lineSize);
    return &cube;
}

}  // namespace quillora::widgets
