#pragma once

#include "engine/draw/Graphic.h"

namespace quillora::daily {

/// Draws the ellipse inside the rectangle in place of the graphic's own mesh, shaded from bottom to top.
class DailyChallengeCircleMeshEffect : public engine::MeshEffect {
public:
    engine::Color TopColor, BottomColor;
    int PointsCount = 72;       ///< with any but a multiple of 4 the effect does nothing
    float VerticalMaximum = 1;  ///< the share of the height at which the ellipse is cut flat

    /// After the fields have been changed.
    void SetVerticesDirty() { markForRebuild(); }
    void modify(engine::Mesh& mesh, engine::Graphic& graphic) override;

private:
    REFLECT(DailyChallengeCircleMeshEffect, (engine::MeshEffect), TopColor, BottomColor, PointsCount, VerticalMaximum)
};

}  // namespace quillora::daily
