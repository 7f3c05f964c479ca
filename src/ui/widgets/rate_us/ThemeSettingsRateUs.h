/*
 * Ties the colours of the rating window to the theme system. The setting takes the enum as its
 * colour keys and NoThemeKey in place of sprite keys; the two themed components add only a type of
 * their own to their bases.
 */
#pragma once

#include "ui/framework/themes/ThemeSetting.h"
#include "ui/framework/themes/ThemedGraphics.h"
#include "ui/widgets/common/Theme.h"

namespace quillora::widgets {

// ENUM_NAMES below repeats this list, so a new key goes into both. RateUsWindowView reads
// `image_button_no_pressed` as a button tint.
enum class RateThemeColorsKey {
    image_blackout,
    image_background,
    image_button_yes,
    image_button_yes_shadow,
    image_button_no,
    text_title,
    text_description,
    text_yes,
    text_no,
    image_button_no_pressed
};
ENUM_NAMES(RateThemeColorsKey, image_blackout, image_background, image_button_yes, image_button_yes_shadow,
           image_button_no, text_title, text_description, text_yes, text_no, image_button_no_pressed)

using RateThemeSpritesKey = NoThemeKey;

class ThemeSettingsRateUs : public ui::ThemeSettingBase<RateThemeColorsKey, RateThemeSpritesKey> {
public:
    std::string SettingName() const override { return "RateUs"; }

    REFLECT(ThemeSettingsRateUs, (ui::AbstractThemeSettingEnumBased))
};

class ThemedColorRateUs : public ui::ThemedColorBase {
    REFLECT(ThemedColorRateUs, (ui::ThemedColorBase))
};

class ThemedSpriteRateUs : public ui::ThemedSpriteBase {
    REFLECT(ThemedSpriteRateUs, (ui::ThemedSpriteBase))
};

}  // namespace quillora::widgets
