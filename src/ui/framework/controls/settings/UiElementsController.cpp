/*
 * Finds a button's layout or style by going through the configured list from the front, passing
 * over empty entries; of two entries with the same kind, the first one wins.
 */
#include "ui/framework/controls/settings/UiElementsController.h"

namespace quillora::ui {

engine::Ref<NimboButtonLayout> UiElementsControllerScriptableSettings::GetButtonLayouts(
    NimboButtonLayout::ButtonLayoutType type) const {
    for (const auto& layout : ButtonLayouts)
        if (layout && layout->Layout == type) return layout;
    return nullptr;
}

engine::Ref<NimboButtonStyle> UiElementsControllerScriptableSettings::GetButtonStyle(
    NimboButtonStyle::ButtonStyle style) const {
    for (const auto& found : ButtonStyles)
        if (found && found->Style == style) return found;
    return nullptr;
}

}  // namespace quillora::ui
