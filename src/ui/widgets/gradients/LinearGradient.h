#pragma once

#include <optional>

#include "engine/assets/Asset.h"
#include "engine/draw/Graphic.h"
#include "ui/widgets/gradients/ThemeFollowing.h"

namespace quillora::widgets {

class INimboLinearGradientData {
public:
    virtual ~INimboLinearGradientData() = default;
    /// Of the lines of equal colour, in degrees. At 0 the gradient runs from the bottom to the top.
    virtual float Angle() const = 0;
    /// In ascending order.
    virtual GradientPoints Points() const = 0;
};

class NimboLinearGradientData : public INimboLinearGradientData {
public:
    float Angle() const override { return _angle; }
    void SetAngle(float angle) { _angle = angle; }
    GradientPoints Points() const override { return _points; }
    void SetPoints(GradientPoints points) { _points = std::move(points); }

private:
    GradientPoints _points;
    float _angle = 0;

    REFLECT(NimboLinearGradientData, (), _points, _angle)
};

class NimboThemedLinearGradientData : public INimboLinearGradientData {
public:
    float Angle() const override { return _angle; }
    void SetAngle(float angle) { _angle = angle; }
    /// In the present theme. A stop whose colour it lacks is transparent black, and at 0.
    GradientPoints Points() const override;
    const ThemedGradientPoints& ThemePoints() const { return _points; }
    void SetThemePoints(ThemedGradientPoints points) { _points = std::move(points); }

private:
    float _angle = 0;
    ThemedGradientPoints _points;

    REFLECT(NimboThemedLinearGradientData, (), _angle, _points)
};

class NimboLinearGradientDataSo : public engine::Settings {
public:
    NimboLinearGradientData Data;

    REFLECT(NimboLinearGradientDataSo, (engine::Settings), Data)
};

class NimboThemedLinearGradientDataSo : public engine::Settings {
public:
    NimboThemedLinearGradientData Data;

    REFLECT(NimboThemedLinearGradientDataSo, (engine::Settings), Data)
};

/// Colours any graphic at any angle and keeps its shape and texture: its triangles are cut along the line of each
/// stop. The pieces of a triangle may overlap, so it is for opaque colours.
class NimboLinearGradientBase : public engine::MeshEffect {
public:
    void modify(engine::Mesh& mesh, engine::Graphic& graphic) override;
    /// May be none.
    virtual const INimboLinearGradientData* GetGradientData() const = 0;
    void SetDirty() { markForRebuild(); }

    // A stop is the line y = k·x + b. A point's offset is the b of the line through it.

    /// Upright lines are tilted a little, as they have no slope.
    static float CalculateK(float angle);
    static float GetLineOffset(const engine::Vertex& vertex, float k) {
        return vertex.position.y - k * vertex.position.x;
    }
    /// The lowest offset and the highest.
    static std::pair<float, float> GetAlphaTangents(const std::vector<engine::Vertex>& vertices, float k);
    static void IntersectLine(float k, float b, engine::Mesh& mesh);
    static std::optional<engine::Vec2> CheckSegmentIntersection(engine::Vec2 start, engine::Vec2 end, float k, float b);
    static engine::Color GetColor(float offset, const GradientPoints& points, const std::vector<float>& lineOffsets);

    REFLECT(NimboLinearGradientBase, (engine::MeshEffect))
};

class NimboLinearGradient : public NimboLinearGradientBase {
public:
    NimboLinearGradientData Data;

    const INimboLinearGradientData* GetGradientData() const override { return &Data; }

    REFLECT(NimboLinearGradient, (NimboLinearGradientBase), Data)
};

class NimboLinearGradientSoBased : public NimboLinearGradientBase {
public:
    const engine::Ref<NimboLinearGradientDataSo>& DataScriptable() const { return _dataScriptable; }
    void SetDataScriptable(engine::Ref<NimboLinearGradientDataSo> scriptable);
    const INimboLinearGradientData* GetGradientData() const override {
        return _dataScriptable ? &_dataScriptable->Data : nullptr;
    }

private:
    engine::Ref<NimboLinearGradientDataSo> _dataScriptable;

    REFLECT(NimboLinearGradientSoBased, (NimboLinearGradientBase), _dataScriptable)
};

class NimboThemedLinearGradientSoBased : public ThemeFollowing<NimboLinearGradientBase> {
public:
    const INimboLinearGradientData* GetGradientData() const override {
        return _scriptable ? &_scriptable->Data : nullptr;
    }

private:
    engine::Ref<NimboThemedLinearGradientDataSo> _scriptable;

    REFLECT(NimboThemedLinearGradientSoBased, (NimboLinearGradientBase), _scriptable, ManualInitialize)
};

}  // namespace quillora::widgets
