/*
 * Turns a light into the three colours of the lighting shader and applies them at once or over
 * time. SetColor and GetColorTween share ColorsOf, so a finished tween leaves the same colours as
 * a direct change.
 */
#include "modules/events_preparation/ui/field/EventPreparationEffectsHelper.h"

namespace quillora::preparation {

namespace {

constexpr const char *Multiply = "_Color1", *Overlay = "_Color2", *Additional = "_Color3";
// Both have no alpha. The overlay one is mid grey, the neutral value of overlay blending.
constexpr engine::Color ClearMultiply{0, 0, 0, 0}, ClearOverlay{0.5f, 0.5f, 0.5f, 0};

struct Colors {
    engine::Color Multiply, Overlay;
};
// The colour goes to one slot and the other is cleared, so changing the type leaves nothing of the
// former light. Every type but Overlay is treated as Multiply.
Colors ColorsOf(const EventPreparationEffectsHelper::Light& light) {
    if (light.Type == LightingOverlayType::Overlay) return {ClearMultiply, light.Color};
    return {light.Color, ClearOverlay};
}

}  // namespace

std::shared_ptr<engine::Material> EventPreparationEffectsHelper::CopyMaterial(
    const engine::Ref<engine::Material>& material) {
    std::shared_ptr<engine::Material> copy =
        material ? material->copy() : engine::Material::create(engine::Shader::find(LightingShader));
    copy->setShader(engine::Shader::find(LightingShader));
    // Only a new material is cleared; a copy is not given new colours here.
    if (!material) SetColor(*copy, {});
    return copy;
}

void EventPreparationEffectsHelper::SetColor(engine::Material& material, const Light& light) {
    const Colors colors = ColorsOf(light);
    material.set(Multiply, colors.Multiply);
    material.set(Overlay, colors.Overlay);
    material.set(Additional, light.Additional);
}

engine::Sequence EventPreparationEffectsHelper::GetColorTween(const engine::Ref<engine::Material>& material,
                                                              const Light& light, float duration, engine::Ease ease) {
    const Colors colors = ColorsOf(light);
    // All three run side by side, so the whole takes one `duration`, and a change of type fades
    // one slot out while the other fades in.
    return engine::sequence()
        .append(engine::tween(material, Multiply, colors.Multiply).over(duration).ease(ease))
        .join(engine::tween(material, Overlay, colors.Overlay).over(duration).ease(ease))
        .join(engine::tween(material, Additional, light.Additional).over(duration).ease(ease));
}

}  // namespace quillora::preparation
