/*
 * Writes the value a style table holds for the current style into the component it belongs to. The
 * base class looks the value up and calls ApplyStyle, and OrOwn finds the target, remembering it
 * for the next time. Since styles can change repeatedly, a value has to replace what the last
 * style left.
 */
#include "screens/board/styles/StyledElements.h"

#include "engine/motion/Tween.h"

namespace quillora::board {

void StyledCameraBackground::ApplyStyle(const engine::Color& data) {
    constexpr float BlendSeconds = 0.1f;
    // The blend reads its start from the camera, so a change in mid-blend goes on from the colour
    // shown.
    _tween.play(engine::tween(&OrOwn(_camera), &engine::Camera::background, &engine::Camera::setBackground, data)
                    .over(BlendSeconds));
}

void StyledGameObjectPrefab::ApplyStyle(const engine::LazyRef<engine::Template>& data) {
    // The old copy goes first, even when the new style has no template to put in its place.
    if (_instance) _instance->destroy();
    if (!data) return;
    engine::Object& container = OrOwn(_container).object();
    // To keep its world position, the copy is made without a parent and attached afterwards;
    // otherwise it starts below the container and takes its placement relative to it.
    _instance = &data.load().instantiate(_worldPositionStays ? nullptr : &container);
    if (_worldPositionStays) _instance->setParent(&container, true);
    if (_asFirstSibling) _instance->setAsFirstSibling();
}

// Writes all four values each time, so none of them survives from the style before.
void StyledCanvasGroup::ApplyStyle(const CanvasGroupSettings& data) {
    auto& group = OrOwn(_canvasGroup);
    group.setAlpha(data.Alpha);
    group.setInteractable(data.Interactable);
    group.setBlocksRaycasts(data.BlocksRaycasts);
    group.setIgnoreParentGroups(data.IgnoreParentGroups);
}

void StyledGameObjectActivation::ApplyStyle(const bool& data) {
    (_target ? *_target : object()).setActive(data);
}

void StyledGraphicColor::ApplyStyle(const engine::Color& data) {
    OrOwn(_graphic).setColor(data);
}

void StyledImage::ApplyStyle(const engine::LazyRef<engine::Sprite>& data) {
    // A style without a picture clears the image instead of leaving the last style's there.
    OrOwn(_image).setSprite(data ? &data.load() : nullptr);
}

void StyledImagePPU::ApplyStyle(const float& data) {
    OrOwn(_image).setPixelsPerUnitMultiplier(data);
}

void StyledLocalizedTmpFont::ApplyStyle(const localization::ProjectFontStyle& data) {
    OrOwn(_font).SetProjectFontStyle(data);
}

void StyledLocalizedTmpTextField::ApplyStyle(const localization::ProjectFontStyle& data) {
    OrOwn(_text).SetProjectFontStyle(data);
}

void StyledPosition::ApplyStyle(const engine::Vec2& data) {
    OrOwn(_rectTransform).setAnchoredPosition(data);
}

void StyledRotation::ApplyStyle(const float& data) {
    OrOwn(_rectTransform).setRotation(data);
}

void StyledScale::ApplyStyle(const engine::Vec3& data) {
    OrOwn(_rectTransform).setScale(data);
}

void StyledSize::ApplyStyle(const engine::Vec2& data) {
    OrOwn(_rectTransform).setSizeDelta(data);
}

void StyledStretchOffsets::ApplyStyle(const engine::Insets& data) {
    auto& target = OrOwn(_rectTransform);
    target.setOffsetMin({data.left, data.bottom});
    // Offsets point right and up from the anchors, so the right and top insets are negated: a
    // right inset of 10 becomes -10, which puts the edge 10 units inside.
    target.setOffsetMax({-data.right, -data.top});
}

void StyledTmpText::ApplyStyle(const StyledTmpSettingsSettings& data) {
    auto& label = OrOwn(_text);
    label.setStyle(data.FontStyle);
    label.setMargin(data.Margin);
    label.setColor(data.Color);
    // Without the flag the gradient in the data is ignored and one set by an earlier style is
    // removed.
    label.setGradient(data.ColorGradient ? std::optional(data.Gradient) : std::nullopt);
    if (data.FontMaterial) label.setMaterial(data.FontMaterial);
}

}  // namespace quillora::board
