/*
 * Looks keys up in ThemeManager and writes the colours, sprites and on/off states it finds to
 * graphics, images, objects and components. The single-target classes fill an empty target once,
 * before their first apply, while the list classes take one entry per call. A key that isn't found
 * leaves its target as it was.
 */
#include "ui/framework/themes/ThemedGraphics.h"

#include "engine/base/Log.h"

namespace quillora::ui {

using engine::Color;
using engine::Graphic;
using engine::Image;
using engine::Ref;
using engine::Sprite;

namespace {

void ApplyColor(Graphic& graphic, std::string_view key, bool useAlpha) {
    Color color;
    if (ThemeManager::GetColorStatic(key, color)) graphic.setColor(useAlpha ? color : color.withAlpha(graphic.alpha()));
}

/// False when the theme doesn't know the key.
bool ApplySprite(Image& image, std::string_view key, bool usePPU) {
    Ref<Sprite> sprite;
    float ppu;
    if (!ThemeManager::GetSpriteExtendedStatic(key, sprite, ppu)) return false;
    image.setSprite(sprite);
    // A multiplier of 0 counts as 1, so an entry that leaves it at 0 still gives the image a
    // usable scale.
    if (usePPU) image.setPixelsPerUnitMultiplier(ppu == 0 ? 1 : ppu);
    return true;
}

}  // namespace

void ThemedColorBase::SelectItem() {
    if (!_graphic) _graphic = getInChildren<engine::Graphic>();
}
void ThemedColorBase::OnApply() {
    if (_graphic)
        ApplyColor(*_graphic, _key, _useAlpha);
    else
        engine::Log::error("[ThemeManager] ThemedColor. Try Apply without graphic object");
}

void ThemedSpriteBase::SelectItem() {
    if (!_image) _image = getInChildren<engine::Image>();
}
void ThemedSpriteBase::OnApply() {
    if (_image)
        ApplySprite(*_image, _key, _usePPU);
    else
        engine::Log::error("[ThemeManager] ThemedSprite. Try Apply without image");
}

void ThemedColorList::Apply(const ThemedColorData& element) {
    if (element.Graphic) ApplyColor(*element.Graphic, element.Key, element.UseAlpha);
}

void ThemedSpriteList::Apply(const ThemedSpriteData& element) {
    // The native size comes from the picture, so it is set only after the new sprite is in place.
    if (element.Image && ApplySprite(*element.Image, element.Key, element.UsePPU) && element.IsSetNativeSize)
        element.Image->setNativeSize();
}

void ThemedStateList::Apply(const ThemedStateData& element) {
    bool state;
    if (element.Object && ThemeManager::GetStateStatic(element.Key, state)) element.Object->setActive(state);
}

void ThemedComponentStateList::Apply(const ThemedComponentStateData& element) {
    bool state;
    const engine::TypeInfo* type = engine::findType(element.Component);
    if (!element.Object || !type || !ThemeManager::GetStateStatic(element.Key, state)) return;
    // Only the first match is switched; a second component of that type on the object stays as it
    // was.
    for (engine::Component* component : element.Object->all<engine::Component>())
        if (engine::typeOf(*component).is(*type)) return component->setEnabled(state);
}

namespace {

/// False when the component has no such colour.
bool SetColorProperty(engine::Component& component, const ThemedColorProperty& property, Color color) {
    const engine::Field* field = engine::typeOf(component).field(property.Name);
    if (!field || field->type->id != typeid(Color)) return false;
    // The cast to void* yields the start of the most derived object, to which the field's offset
    // is added. With several base classes, the Component pointer itself may point elsewhere.
    auto& value = *reinterpret_cast<Color*>(static_cast<char*>(dynamic_cast<void*>(&component)) + field->offset);
    // With alpha off, a theme colour of alpha 1 over a current alpha of 0.5 is written with 0.5.
    if (!property.UseAlpha) color.a = value.a;
    auto* graphic = dynamic_cast<engine::Graphic*>(&component);
    if (graphic && property.Name == "color") {
        graphic->setColor(color);
        return true;
    }
    // This write bypasses any setter, so graphics and mesh effects have to be told to rebuild.
    value = color;
    if (graphic) graphic->markForRebuild();
    if (auto* effect = dynamic_cast<engine::MeshEffect*>(&component)) effect->markForRebuild();
    return true;
}

}  // namespace

void ThemedColorPropertyList::OnApply() {
    if (!_target) return;
    for (const ThemedColorProperty& property : _properties) {
        Color color;
        if (!ThemeManager::GetColorStatic(property.Key, color)) continue;
        // The first component with a colour field of this name takes the colour, and later ones
        // are left alone.
        for (engine::Component* component : _target->all<engine::Component>())
            if (SetColorProperty(*component, property, color)) break;
    }
}

}  // namespace quillora::ui
