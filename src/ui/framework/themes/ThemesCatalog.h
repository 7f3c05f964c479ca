#pragma once

#include "platform/utils/NimboUtils.h"
#include "ui/framework/themes/ThemeSetting.h"

namespace quillora::ui {

/// One theme: its modules' settings in the order in which they are asked, then what is common to all.
class ThemeSettings : public engine::Settings {
public:
    std::string ThemeName;
    platform::StatusBarStyle DefaultStatusBarStyle = platform::StatusBarStyle::Default;
    platform::StatusBarStyle AlternativeStatusBarStyle = platform::StatusBarStyle::Default;
    std::vector<ThemeDataColor> CommonColors;
    std::vector<ThemeDataSprite> CommonSprites;
    std::vector<engine::Ref<AbstractThemeSettingBase>> Settings;

    // Each answers whether the theme has the key.
    bool GetColor(std::string_view key, engine::Color& color) const;
    bool GetSprite(std::string_view key, engine::Ref<engine::Sprite>& sprite) const;
    bool GetSpriteExtended(std::string_view key, engine::Ref<engine::Sprite>& sprite, float& ppu) const;
    bool GetState(std::string_view key, bool& state) const;
    platform::StatusBarStyle GetStatusBar(bool useDefault) const {
        return useDefault ? DefaultStatusBarStyle : AlternativeStatusBarStyle;
    }

private:
    REFLECT(ThemeSettings, (engine::Settings), ThemeName, DefaultStatusBarStyle, AlternativeStatusBarStyle,
            CommonColors, CommonSprites, Settings)
};

/// All themes. What one lacks, the default theme answers.
class ThemesCatalog : public engine::Settings {
public:
    int DefaultThemeIndex = 0;
    std::vector<engine::Ref<ThemeSettings>> Themes;

    // Each answers whether the value was found.
    bool GetColor(int theme, std::string_view key, engine::Color& color) const;
    bool GetSprite(int theme, std::string_view key, engine::Ref<engine::Sprite>& sprite) const;
    bool GetSpriteExtended(int theme, std::string_view key, engine::Ref<engine::Sprite>& sprite, float& ppu) const;
    bool GetState(int theme, std::string_view key, bool& state) const;
    bool GetStatusBarStyle(int theme, bool useDefault, platform::StatusBarStyle& style) const;

    /// None for an index outside the list and for an empty place in it.
    const ThemeSettings* Find(int theme) const;
    bool Contains(int theme) const { return theme >= 0 && theme < static_cast<int>(Themes.size()); }

private:
    template <class... Values>
    using ValueDelegate = bool (ThemeSettings::*)(std::string_view, Values&...) const;
    template <class... Values>
    bool GetValue(int theme, ValueDelegate<Values...> fetch, std::string_view key, Values&... values) const;

    REFLECT(ThemesCatalog, (engine::Settings), DefaultThemeIndex, Themes)
};

}  // namespace quillora::ui
