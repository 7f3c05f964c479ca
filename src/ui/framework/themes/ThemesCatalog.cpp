/*
 * Answers theme lookups by key. ThemesCatalog checks the index, asks that theme and then the
 * default one; within a theme, the modules' settings come before the common entries. Out values
 * are reset before the search, so the caller's old value doesn't survive a failure.
 */
#include "ui/framework/themes/ThemesCatalog.h"

namespace quillora::ui {

using engine::Color;
using engine::Ref;
using engine::Sprite;

bool ThemeSettings::GetColor(std::string_view key, Color& color) const {
    for (const auto& setting : Settings)
        if (setting && setting->GetColor(key, color)) return true;
    const ThemeDataColor* common = FindEntry(CommonColors, key);
    color = common ? common->Value : Color::clear();
    return common;
}

bool ThemeSettings::GetSprite(std::string_view key, Ref<Sprite>& sprite) const {
    float ppu;
    return GetSpriteExtended(key, sprite, ppu);
}

bool ThemeSettings::GetSpriteExtended(std::string_view key, Ref<Sprite>& sprite, float& ppu) const {
    for (const auto& setting : Settings)
        if (setting && setting->GetSpriteExtended(key, sprite, ppu)) return true;
    const ThemeDataSprite* common = FindEntry(CommonSprites, key);
    sprite = common ? common->Value : nullptr;
    // A miss writes 1 over the 0 that ThemesCatalog set, so go by the returned bool and not by the
    // multiplier.
    ppu = common ? common->PPUMultiplier : 1;
    return common;
}

bool ThemeSettings::GetState(std::string_view key, bool& state) const {
    for (const auto& setting : Settings) {
        // Only settings that also implement the bool interface can hold states; the others are
        // skipped, and there is no common list to fall back on.
        const auto* states = dynamic_cast<const IThemeSettings<bool>*>(setting.get());
        if (states && states->GetValue(key, state)) return true;
    }
    return state = false;
}

const ThemeSettings* ThemesCatalog::Find(int theme) const {
    return Contains(theme) ? Themes[theme].get() : nullptr;
}

template <class... Values>
bool ThemesCatalog::GetValue(int theme, ValueDelegate<Values...> fetch, std::string_view key, Values&... values) const {
    // An index outside the list fails without asking the default theme: with 3 themes, -1 and 3
    // both return false. An empty place inside the list does fall back.
    if (!Contains(theme)) return false;
    const ThemeSettings* standard = Find(DefaultThemeIndex);
    const ThemeSettings* own = Find(theme);
    if (own && (own->*fetch)(key, values...)) return true;
    // The comparison avoids a second, equally fruitless search when the wanted theme is itself the
    // default.
    return standard && standard != own && (standard->*fetch)(key, values...);
}

bool ThemesCatalog::GetColor(int theme, std::string_view key, Color& color) const {
    color = Color::clear();
    return GetValue(theme, &ThemeSettings::GetColor, key, color);
}
bool ThemesCatalog::GetSprite(int theme, std::string_view key, Ref<Sprite>& sprite) const {
    sprite = nullptr;
    return GetValue(theme, &ThemeSettings::GetSprite, key, sprite);
}
bool ThemesCatalog::GetSpriteExtended(int theme, std::string_view key, Ref<Sprite>& sprite, float& ppu) const {
    sprite = nullptr;
    ppu = 0;
    return GetValue(theme, &ThemeSettings::GetSpriteExtended, key, sprite, ppu);
}
bool ThemesCatalog::GetState(int theme, std::string_view key, bool& state) const {
    state = false;
    return GetValue(theme, &ThemeSettings::GetState, key, state);
}

bool ThemesCatalog::GetStatusBarStyle(int theme, bool useDefault, platform::StatusBarStyle& style) const {
    style = platform::StatusBarStyle::Default;
    if (!Contains(theme)) return false;
    // A theme that exists answers with its own style; the default theme steps in only for an empty
    // place.
    const ThemeSettings* settings = Find(theme) ? Find(theme) : Find(DefaultThemeIndex);
    if (settings) style = settings->GetStatusBar(useDefault);
    return settings;
}

}  // namespace quillora::ui
