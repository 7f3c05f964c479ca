/*
 * Copies the awards' colours from the theme into the static fields of `Palette`, and does so again
 * when the theme changes, so that the cells can read plain values.
 */
#include "modules/awards/ui/Palette.h"

#include "ui/framework/themes/ThemeManager.h"

namespace quillora::awards {

namespace {

// The name serves twice, as the text of the theme's key and as the field to fill, so the two must
// be spelled alike.
#define FROM_THEME(key) ui::ThemeManager::GetColorStatic(#key, Palette::key)

void Refresh() {
    FROM_THEME(MainColor);
    FROM_THEME(Label);
    FROM_THEME(Label2);
    FROM_THEME(awards_cell_no_wifi);
    FROM_THEME(awards_cell_skeleton);
    FROM_THEME(awards_cell_skeleton_light);
    FROM_THEME(awards_toast_bg);
    FROM_THEME(awards_toast_icon_bg);
    FROM_THEME(awards_toast_icon);
    FROM_THEME(awards_toast_title);
    FROM_THEME(awards_toast_description);
    FROM_THEME(awards_toast_btn_bg);
    FROM_THEME(awards_toast_btn_icon);
    FROM_THEME(awards_dc_locked_cup);
    FROM_THEME(awards_dc_progress_background);
    FROM_THEME(awards_dc_progress_bar);
    FROM_THEME(awards_dc_complete_mark);
    FROM_THEME(awards_dc_background_row_top);
    FROM_THEME(awards_dc_background_row_down);
}

}  // namespace

void Palette::Configure() {
    static bool isConfigured = false;
    // `std::exchange` returns the old value: false on the first call, which subscribes, and true
    // afterwards, so `Refresh` is not subscribed twice.
    if (!std::exchange(isConfigured, true)) ui::ThemeManager::OnThemeChanged.subscribe(Refresh);
    Refresh();
}

}  // namespace quillora::awards
