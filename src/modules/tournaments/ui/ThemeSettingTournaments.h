/*
 * Binds the module's sprite and colour keys to the theme setting of the UI framework. The
 * enumerators are the keys, ENUM_NAMES repeats them as a list, and ThemeSettingTournaments passes
 * both enums to its base as template arguments. ThemedColorTournaments is the counterpart for a
 * single graphic. Both classes leave the work to their bases, so a new key changes only its enum
 * and the list of names beside it.
 */
#pragma once

#include "ui/framework/themes/ThemeSetting.h"
#include "ui/framework/themes/ThemedGraphics.h"

namespace quillora::tournaments {

// The colours have a tn_popup_bg too; as scoped enums the two don't clash, but each use has to
// name its enum.
enum class TournamentsThemeSpritesKey { tn_popup_bg };
ENUM_NAMES(TournamentsThemeSpritesKey, tn_popup_bg)

enum class TournamentsThemeColorsKey {
    // The values count up from 0 in this order, which makes tn_popup_bg 3. A key put in before it
    // would make it 4, so anything that holds a number instead of a name would then mean another
    // colour.
    tn_title,
    tn_description,
    tn_window_bg,
    tn_popup_bg,
    tn_main,
    tn_btn_ok_shadow,
    tn_pagination_on,
    tn_pagination_off,
    tn_player_selector,
    tn_player_divider,
    tn_callout,
    tn_header_color,
    tn_widget_asc,
    tn_widget_desc,
    tn_loader_color,
    tn_player,
    tn_player_highlighted,
    // This and the next three repeat the player, highlighted, selector and divider keys as
    // separate ones, so changing one of a pair leaves the other as it is.
    tn_player_widget,
    tn_player_highlighted_widget,
    tn_player_selector_widget,
    tn_player_divider_widget,
    tn_segmented_controls_bg,
    tn_segmented_controls_deselect_text,
    tn_segmented_controls_counter_bg,
    tn_segmented_controls_counter_text,
    tn_segmented_controls_separator,
    tn_player_avatar_background,
    tn_player_avatar_inner_background,
    tn_player_empty_avatar_inner_background,
    tn_player_empty_avatar,
    tn_player_avatar,
    tn_segmented_controls_avatars_bg,
    tn_segmented_controls_deselect_avatars_text,
    tn_segmented_controls_select_avatars_text,
    tn_segmented_controls_select_avatars_background,
    tn_player_entry_gift_avatar_shadow,
    tn_player_entry_gift_avatar_popover_background,
    tn_player_entry_gift_avatar_popover_shadow,
    tn_player_entry_gift_avatar_popover_avatar_shadow,
    tn_player_entry_loader,
    tn_button_empty_color,
    tn_promotion_avatar_shadow,
    tn_promotion_background,
    tn_award_avatar_page_shadow
};
// The macro sees only what is listed here, so a key added to, renamed in or taken out of the enum
// needs the same change in this list.
ENUM_NAMES(TournamentsThemeColorsKey, tn_title, tn_description, tn_window_bg, tn_popup_bg, tn_main, tn_btn_ok_shadow,
           tn_pagination_on, tn_pagination_off, tn_player_selector, tn_player_divider, tn_callout, tn_header_color,
           tn_widget_asc, tn_widget_desc, tn_loader_color, tn_player, tn_player_highlighted, tn_player_widget,
           tn_player_highlighted_widget, tn_player_selector_widget, tn_player_divider_widget, tn_segmented_controls_bg,
           tn_segmented_controls_deselect_text, tn_segmented_controls_counter_bg, tn_segmented_controls_counter_text,
           tn_segmented_controls_separator, tn_player_avatar_background, tn_player_avatar_inner_background,
           tn_player_empty_avatar_inner_background, tn_player_empty_avatar, tn_player_avatar,
           tn_segmented_controls_avatars_bg, tn_segmented_controls_deselect_avatars_text,
           tn_segmented_controls_select_avatars_text, tn_segmented_controls_select_avatars_background,
           tn_player_entry_gift_avatar_shadow, tn_player_entry_gift_avatar_popover_background,
           tn_player_entry_gift_avatar_popover_shadow, tn_player_entry_gift_avatar_popover_avatar_shadow,
           tn_player_entry_loader, tn_button_empty_color, tn_promotion_avatar_shadow, tn_promotion_background,
           tn_award_avatar_page_shadow)

/// The colours of the module's windows, by the names of the keys.
class ThemeSettingTournaments : public ui::ThemeSettingBase<TournamentsThemeColorsKey, TournamentsThemeSpritesKey> {
public:
    // A fixed text, independent of the class name, so renaming the class doesn't change it.
    std::string SettingName() const override { return "Tournaments"; }

    REFLECT(ThemeSettingTournaments, (ui::AbstractThemeSettingEnumBased))
};

/// Colours one graphic with one of them.
class ThemedColorTournaments : public ui::ThemedColorBase {
    // Nothing is listed after the base, as the class has no members of its own.
    REFLECT(ThemedColorTournaments, (ui::ThemedColorBase))
};

}  // namespace quillora::tournaments
