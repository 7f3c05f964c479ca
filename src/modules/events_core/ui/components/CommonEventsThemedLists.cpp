/*
 * Looks up each element's key in the event's theme and writes the result to its target; a missing
 * target or key ends that element early.
 */
#include "modules/events_core/ui/components/CommonEventsThemedLists.h"

namespace quillora::events {

void CommonEventsThemedColorList::Apply(const ui::ThemedColorData& element) {
    engine::Color color;
    if (!element.Graphic || !Themes().GetColor(element.Key, color)) return;
    // Without UseAlpha only the hue changes: a graphic at alpha 0.5 stays at 0.5.
    element.Graphic->setColor(element.UseAlpha ? color : color.withAlpha(element.Graphic->alpha()));
}

void CommonEventsThemedSpriteList::Apply(const ui::ThemedSpriteData& element) {
    engine::Ref<engine::Sprite> sprite;
    float multiplier = 1;
    if (!element.Image || !Themes().GetSpriteExtended(element.Key, sprite, multiplier)) return;
    element.Image->setSprite(sprite);
    // A multiplier of 0 counts as 1.
    if (element.UsePPU) element.Image->setPixelsPerUnitMultiplier(multiplier == 0 ? 1 : multiplier);
    // Comes after the new sprite is set, so that the size is taken from that one.
    if (element.IsSetNativeSize) element.Image->setNativeSize();
}

void CommonEventsThemedStateList::Apply(const ui::ThemedStateData& element) {
    if (bool state = false; element.Object && Themes().GetState(element.Key, state)) element.Object->setActive(state);
}

}  // namespace quillora::events
