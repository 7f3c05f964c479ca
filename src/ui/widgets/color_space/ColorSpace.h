#pragma once

#include <optional>
#include <span>

#include "engine/base/Event.h"
#include "engine/object/Object.h"
#include "engine/object/RectTransform.h"
#include "ui/widgets/color_space/LineRenderer.h"

// For looking at colours: each is a place whose coordinates are its red, green and blue, times a scale.

namespace quillora::widgets {

/// A dot in the colour of the place where its object stands.
class ColorPoint : public engine::Component {
public:
    void Init();
    void SetColor(engine::Color color);
    void SetScale(float scale) { _scale = scale; }
    void SetPosition(engine::Vec3 position, float size);

protected:
    void onUpdate() override;

private:
    LineRenderer& Line() const { return object().getOrAdd<LineRenderer>(); }

    float _scale = 10, _size = 1;
    engine::Vec3 _lastPosition;

    REFLECT(ColorPoint, (engine::Component), _scale, _size)
};

/// A line that follows two objects, through the colours between their places.
class ColorLine : public engine::Component {
public:
    /// It makes the ends that it wasn't given.
    void Init();
    void SetTransformPoint1(engine::RectTransform& point) { _pointTransform1 = &point; }
    void SetTransformPoint2(engine::RectTransform& point) { _pointTransform2 = &point; }
    void SetColor1(engine::Color color) { Line().SetEndColor(0, color); }
    void SetColor2(engine::Color color) { Line().SetEndColor(1, color); }
    void SetPosition1(engine::Vec3 position) { SetPosition(0, position); }
    void SetPosition2(engine::Vec3 position) { SetPosition(1, position); }
    void SetScale(float scale) { _scale = scale; }
    void SetLineWidth(float size);

protected:
    void onUpdate() override;

private:
    LineRenderer& Line() const { return object().getOrAdd<LineRenderer>(); }
    engine::Ref<engine::RectTransform>& End(std::size_t end) { return end == 0 ? _pointTransform1 : _pointTransform2; }
    void SetPosition(std::size_t end, engine::Vec3 position);
    void Follow(std::size_t end);

    engine::Ref<engine::RectTransform> _pointTransform1, _pointTransform2;
    float _scale = 10, _size = 1;

    REFLECT(ColorLine, (engine::Component), _pointTransform1, _pointTransform2, _scale, _size)
};

/// The colours that can be mixed from four.
class Tetrahedron : public engine::Component {
public:
    static constexpr std::size_t VertexCount = 4;

    /// None with fewer than four colours, or when the scene has one already.
    static Tetrahedron* CreateTetrahedron(std::span<const engine::Color> colors, float scale, float lineSize);

    // These throw for another index or number than it has corners.
    engine::Vec3 GetVertex(int index) const { return _vertices[Checked(index)]; }
    void SetVertex(int index, engine::Vec3 position);
    void SetTransforms(std::span<engine::RectTransform* const> transforms);

    /// Once in each frame in which a corner has been moved.
    engine::Event<> ChangeEvent;

protected:
    void onUpdate() override;

private:
    static std::size_t Checked(int index);

    std::array<engine::Ref<engine::RectTransform>, VertexCount> _transforms;
    std::array<engine::Vec3, VertexCount> _vertices;

    REFLECT(Tetrahedron, (engine::Component), _transforms)
};

/// Without a parent, what they make stands at the top of the scene.
struct DrawUtils {
    static ColorPoint& CreatePoint(engine::Color color, float diameter, engine::Object* parent, float scale);
    static ColorPoint& CreatePoint(engine::Object* parent, engine::Vec3 position, engine::Color color, float diameter,
                                   float scale);
    static ColorLine& CreateLine(engine::RectTransform& start, engine::RectTransform& end, engine::Object* parent,
                                 float scale, float lineSize);
    static ColorLine& CreateLine(engine::Object* parent, engine::Color startColor, engine::Color endColor, float scale,
                                 float lineSize);
    static engine::Object& CreatePointObject(engine::Vec3 position, engine::Object* parent, float scale,
                                             std::string name = {});
    /// The twelve edges of the colour space; none when the scene has them already.
    static engine::Object* CreateColorCube(float scale, float lineSize);
};

}  // namespace quillora::widgets
