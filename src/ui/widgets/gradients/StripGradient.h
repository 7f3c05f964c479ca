#pragma once

#include "engine/assets/Asset.h"
#include "engine/draw/Graphic.h"
#include "ui/widgets/gradients/ThemeFollowing.h"

namespace quillora::widgets {

/// From left to right, or from the bottom to the top.
enum class NimboGradientType { HorizontalLinear, VerticalLinear };
ENUM_NAMES(NimboGradientType, HorizontalLinear, VerticalLinear)

class NimboGradientScriptable : public engine::Settings {
public:
    NimboGradientType Type = NimboGradientType::HorizontalLinear;
    GradientPoints Points;

    REFLECT(NimboGradientScriptable, (engine::Settings), Type, Points)
};

class NimboThemedGradientScriptable : public engine::Settings {
public:
    NimboGradientType Type = NimboGradientType::HorizontalLinear;
    ThemedGradientPoints Points;

    REFLECT(NimboThemedGradientScriptable, (engine::Settings), Type, Points)
};

/// Draws a strip from the first stop to the last in place of the graphic's own mesh, with its texture stretched over
/// the whole rectangle. It takes two stops. For sliced pictures and texts see `NimboLinearGradient`.
class NimboBaseGradientMeshEffect : public engine::MeshEffect {
public:
    void modify(engine::Mesh& mesh, engine::Graphic& graphic) override;
    virtual GradientPoints GetGradientData() = 0;
    virtual NimboGradientType GetGradientType() const = 0;

    REFLECT(NimboBaseGradientMeshEffect, (engine::MeshEffect))
};

class NimboGradientMeshEffect : public NimboBaseGradientMeshEffect {
public:
    engine::Ref<NimboGradientScriptable> Scriptable;

    GradientPoints GetGradientData() override { return Scriptable ? Scriptable->Points : GradientPoints(); }
    NimboGradientType GetGradientType() const override { return Scriptable ? Scriptable->Type : NimboGradientType(); }

    REFLECT(NimboGradientMeshEffect, (NimboBaseGradientMeshEffect), Scriptable)
};

class NimboThemedGradientMeshEffect : public ThemeFollowing<NimboBaseGradientMeshEffect> {
public:
    const engine::Ref<NimboThemedGradientScriptable>& DataScriptable() const { return _dataScriptable; }
    void SetDataScriptable(engine::Ref<NimboThemedGradientScriptable> scriptable);

    GradientPoints GetGradientData() override;
    NimboGradientType GetGradientType() const override {
        return _dataScriptable ? _dataScriptable->Type : NimboGradientType();
    }

protected:
    void UpdateGradientPointsList() override;

private:
    engine::Ref<NimboThemedGradientScriptable> _dataScriptable;
    GradientPoints _points;

    REFLECT(NimboThemedGradientMeshEffect, (NimboBaseGradientMeshEffect), _dataScriptable, ManualInitialize)
};

}  // namespace quillora::widgets
