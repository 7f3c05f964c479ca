/*
 * Defines the colour and sprite keys of the rewarded theme and the setting class that joins both
 * to the shared theme base.
 */
#pragma once

#include "ui/framework/themes/ThemeSetting.h"

namespace quillora::widgets {

enum class RewardedThemeColorsKey {
    rw_main,
    rw_main_disabled,
    rw_callout,
    rw_callout_disabled,
    rw_background_transparent,
    rw_popup_bg,
    rw_title,
    rw_description,
    rw_icon_noad_base,
    rw_icon_noad_content,
    rw_gift_circle_bg,
    rw_gift_counter_outline,
    rw_btn_ok_shadow,
    rw_btn_cancel_highlighted
};
// Repeats the keys of the enum in the same order. A new key has to be entered in both lists.
ENUM_NAMES(RewardedThemeColorsKey, rw_main, rw_main_disabled, rw_callout, rw_callout_disabled,
           rw_background_transparent, rw_popup_bg, rw_title, rw_description, rw_icon_noad_base, rw_icon_noad_content,
           rw_gift_circle_bg, rw_gift_counter_outline, rw_btn_ok_shadow, rw_btn_cancel_highlighted)

enum class RewardedThemeSpritesKey { rw_popup_bg };
// The same name is also a colour key. The two scoped enums keep them apart.
ENUM_NAMES(RewardedThemeSpritesKey, rw_popup_bg)

class ThemeSettingRewarded : public ui::ThemeSettingBase<RewardedThemeColorsKey, RewardedThemeSpritesKey> {
public:
    std::string SettingName() const override { return "Rewarded"; }

    // Names AbstractThemeSettingEnumBased as the base, not the template over the two enums that
    // the class derives from directly.
    REFLECT(ThemeSettingRewarded, (ui::AbstractThemeSettingEnumBased))
};

}  // namespace quillora::widgets
