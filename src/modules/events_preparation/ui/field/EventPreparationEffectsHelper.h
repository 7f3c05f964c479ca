#pragma once

#include "engine/draw/Material.h"
#include "engine/motion/Tween.h"
#include "modules/events_preparation/ui/field/FieldSettings.h"

namespace quillora::preparation {

/// The light on a picture: a material of the shader below, whose three colours change nothing while they are clear.
struct EventPreparationEffectsHelper {
    static constexpr std::string_view LightingShader = "UI/DefaultMultiplyThenOverlay";

    struct Light {
        LightingOverlayType Type = LightingOverlayType::Multiply;
        engine::Color Color{0, 0, 0, 0};
        engine::Color Additional{0, 0, 0, 0};
    };

    /// A copy in the light's shader. The colours of none are all clear.
    static std::shared_ptr<engine::Material> CopyMaterial(const engine::Ref<engine::Material>& material);

    static void SetColor(engine::Material& material, const Light& light);
    /// From whatever light the material gives when it starts.
    static engine::Sequence GetColorTween(const engine::Ref<engine::Material>& material, const Light& light,
                                          float duration, engine::Ease ease);
};

}  // namespace quillora::preparation
