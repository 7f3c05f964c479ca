/*
 * Gives the awards their own group of theme colours under the name "Awards". The enum supplies the
 * colour keys, the name list makes them known as text, and the setting class passes them to the
 * common base, with `NoThemeKey` in place of sprite keys.
 */
#pragma once

#include "ui/framework/themes/ThemeSetting.h"
#include "ui/widgets/common/Theme.h"

namespace quillora::awards {

// `Palette` asks for many of these by their text, so a key renamed here must be renamed there too.
// Some, such as `awards_inner_bg`, have no field in `Palette`. The values count up from 0, so a
// key put in the middle shifts the numbers of those after it.
enum class AwardsThemeColorsKey {
    awards_cell_no_wifi,
    awards_cell_skeleton,
    awards_cell_skeleton_light,
    awards_dc_background_row_top,
    awards_dc_background_row_down,
    awards_dc_locked_cup,
    awards_dc_progress_background,
    awards_dc_complete_mark,
    awards_events_empty_icon,
    awards_standard_separator_line,
    awards_toast_bg,
    awards_toast_icon_bg,
    awards_toast_icon,
    awards_toast_title,
    awards_toast_description,
    awards_toast_btn_bg,
    awards_toast_btn_icon,
    awards_inner_bg,
    awards_dc_progress_bar,
    awards_screen_loader_icon,
    awards_screen_loader_text,
    awards_try_again,
    awards_try_again_text
};
// Repeats the enum's keys in the same order; a key added to one list belongs in the other as well.
ENUM_NAMES(AwardsThemeColorsKey, awards_cell_no_wifi, awards_cell_skeleton, awards_cell_skeleton_light,
           awards_dc_background_row_top, awards_dc_background_row_down, awards_dc_locked_cup,
           awards_dc_progress_background, awards_dc_complete_mark, awards_events_empty_icon,
           awards_standard_separator_line, awards_toast_bg, awards_toast_icon_bg, awards_toast_icon, awards_toast_title,
           awards_toast_description, awards_toast_btn_bg, awards_toast_btn_icon, awards_inner_bg,
           awards_dc_progress_bar, awards_screen_loader_icon, awards_screen_loader_text, awards_try_again,
           awards_try_again_text)

using AwardsThemeSpritesKey = widgets::NoThemeKey;

class ThemeSettingAwards : public ui::ThemeSettingBase<AwardsThemeColorsKey, AwardsThemeSpritesKey> {
public:
    std::string SettingName() const override { return "Awards"; }

    REFLECT(ThemeSettingAwards, (ui::AbstractThemeSettingEnumBased))
};

}  // namespace quillora::awards
