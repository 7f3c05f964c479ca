#pragma once

#include "engine/draw/Graphic.h"
#include "ui/framework/themes/ThemeManager.h"

namespace quillora::widgets {

/// The keys of a theme setting that has no pictures.
enum class NoThemeKey {};
inline std::span<const engine::EnumMember<NoThemeKey>> enumMembers(NoThemeKey*) {
    return {};
}

/// Gives the graphic the theme's colour, if there is such a graphic and such a colour.
template <class Key>
void Paint(const engine::Ref<engine::Graphic>& graphic, const Key& key) {
    engine::Color color;
    if (graphic && ui::ThemeManager::GetColorStatic(key, color)) graphic->setColor(color);
}

}  // namespace quillora::widgets
