#pragma once

#include "engine/base/Math.h"

namespace quillora::awards {

/// The colours that the awards' code gives, each named like its key in the theme.
struct Palette {
    /// From the first call on they follow the theme.
    static void Configure();

    static inline engine::Color MainColor, Label, Label2;
    static inline engine::Color awards_cell_no_wifi, awards_cell_skeleton, awards_cell_skeleton_light;
    static inline engine::Color awards_toast_bg, awards_toast_icon_bg, awards_toast_icon, awards_toast_title,
        awards_toast_description, awards_toast_btn_bg, awards_toast_btn_icon;
    static inline engine::Color awards_dc_locked_cup, awards_dc_progress_background, awards_dc_progress_bar,
        awards_dc_complete_mark, awards_dc_background_row_top, awards_dc_background_row_down;
};

}  // namespace quillora::awards
