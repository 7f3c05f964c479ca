/*
 * Supplies the stops and the corner count for one shared way of drawing rings, from plain or
 * themed settings. The plain effect reads its stops from the settings at each rebuild, while the
 * themed one hands out a resolved copy that is renewed with the theme. Without settings both
 * report zero corners, and the graphic keeps its own mesh.
 */
#pragma once

#include "engine/assets/Asset.h"
#include "engine/draw/Graphic.h"
#include "ui/widgets/gradients/ThemeFollowing.h"

namespace quillora::widgets {

class NimboRadialGradientScriptable : public engine::Settings {
public:
    std::uint32_t PointsCount = 72;  ///< corners of each ring
    // The first stop's Position isn't used, and the others are limited to the range from 0 to 1.
    // With fewer than two stops nothing is replaced.
    GradientPoints Points;

    REFLECT(NimboRadialGradientScriptable, (engine::Settings), PointsCount, Points)
};

class NimboThemesRadialGradientScriptable : public engine::Settings {
public:
    std::uint32_t PointsCount = 72;
    ThemedGradientPoints Points;

    REFLECT(NimboThemesRadialGradientScriptable, (engine::Settings), PointsCount, Points)
};

/// Draws the ellipse inside the rectangle in place of the graphic's own mesh, without its texture. The first stop is
/// the middle and each further one a ring.
class NimboBaseRadialGradientMeshEffect : public engine::MeshEffect {
public:
    void modify(engine::Mesh& mesh, engine::Graphic& graphic) override;
    virtual GradientPoints GetGradientData() = 0;
    // Two or fewer corners enclose no area, so modify then leaves the mesh alone.
    virtual std::uint32_t GetPointsCount() const = 0;

    REFLECT(NimboBaseRadialGradientMeshEffect, (engine::MeshEffect))
};

class NimboRadialGradientMeshEffect : public NimboBaseRadialGradientMeshEffect {
public:
    engine::Ref<NimboRadialGradientScriptable> Scriptable;

    GradientPoints GetGradientData() override { return Scriptable ? Scriptable->Points : GradientPoints(); }
    std::uint32_t GetPointsCount() const override { return Scriptable ? Scriptable->PointsCount : 0; }

    REFLECT(NimboRadialGradientMeshEffect, (NimboBaseRadialGradientMeshEffect), Scriptable)
};

class NimboThemedRadialGradientMeshEffect : public ThemeFollowing<NimboBaseRadialGradientMeshEffect> {
public:
    engine::Ref<NimboThemesRadialGradientScriptable> Scriptable;

    GradientPoints GetGradientData() override;
    std::uint32_t GetPointsCount() const override { return Scriptable ? Scriptable->PointsCount : 0; }

protected:
    void UpdateGradientPointsList() override;

private:
    // GetGradientData calls Initialize before it returns this, so the first resolving happens even
    // with ManualInitialize set.
    GradientPoints _points;

    REFLECT(NimboThemedRadialGradientMeshEffect, (NimboBaseRadialGradientMeshEffect), Scriptable, ManualInitialize)
};

}  // namespace quillora::widgets
