/*
 * Declares the colour and sprite keys for the events' common popups, badges and promo popups, and
 * the theme setting built on them. ThemeSettingsEventsCore hands both enums to its base and adds
 * only a name, so new looks mean a change to the enums and their name lists, not to the class.
 */
#pragma once

#include "ui/framework/themes/ThemeSetting.h"

namespace quillora::events {

// The values are implicit and count from 0 at um_ev_core_popup_out, so a key put in the middle
// shifts the number of each one after it; a key added at the end leaves the others as they are.
enum class EventsCoreThemeColorKey {
    um_ev_core_popup_out,
    um_ev_core_popup_bg,
    um_ev_core_popup_title,
    um_ev_core_popup_text,
    um_ev_core_popup_timer_text,
    um_ev_core_popup_btn_bg,
    um_ev_core_popup_btn_text,
    um_ev_core_popup_btn_shadow,
    um_ev_core_popup_btn_empty_bg,
    um_ev_core_popup_btn_close,
    um_ev_core_popup_dots_on,
    um_ev_core_popup_dots_off,
    um_ev_core_popup_loader,
    um_ev_core_popup_no_wifi,
    um_ev_core_popup_counter_outline,
    um_ev_core_popup_counter_bg,
    um_ev_core_popup_counter_text,
    um_ev_core_popup_reward_icon,
    um_ev_core_popup_reward_icon_bg,
    um_ev_core_popup_avatar_bg_loaded,
    um_ev_core_popup_avatar_bg_no_wifi,
    um_ev_core_popup_avatar_outline,
    um_ev_core_popup_avatar_default_avatar,
    um_ev_core_popup_avatar_loader,
    um_ev_core_badge_avatar_bg,
    um_ev_core_badge_avatar_locker,
    um_ev_core_badge_avatar_progress_bar_bg,
    um_ev_core_promo_popup_title,
    um_ev_core_promo_popup_text,
    um_ev_core_promo_popup_btn_bg,
    um_ev_core_promo_popup_btn_text,
    um_ev_core_promo_popup_btn_close
};
// Nothing derives this list from the enum: a key added, renamed or removed above must be changed
// here too.
ENUM_NAMES(EventsCoreThemeColorKey, um_ev_core_popup_out, um_ev_core_popup_bg, um_ev_core_popup_title,
           um_ev_core_popup_text, um_ev_core_popup_timer_text, um_ev_core_popup_btn_bg, um_ev_core_popup_btn_text,
           um_ev_core_popup_btn_shadow, um_ev_core_popup_btn_empty_bg, um_ev_core_popup_btn_close,
           um_ev_core_popup_dots_on, um_ev_core_popup_dots_off, um_ev_core_popup_loader, um_ev_core_popup_no_wifi,
           um_ev_core_popup_counter_outline, um_ev_core_popup_counter_bg, um_ev_core_popup_counter_text,
           um_ev_core_popup_reward_icon, um_ev_core_popup_reward_icon_bg, um_ev_core_popup_avatar_bg_loaded,
           um_ev_core_popup_avatar_bg_no_wifi, um_ev_core_popup_avatar_outline, um_ev_core_popup_avatar_default_avatar,
           um_ev_core_popup_avatar_loader, um_ev_core_badge_avatar_bg, um_ev_core_badge_avatar_locker,
           um_ev_core_badge_avatar_progress_bar_bg, um_ev_core_promo_popup_title, um_ev_core_promo_popup_text,
           um_ev_core_promo_popup_btn_bg, um_ev_core_promo_popup_btn_text, um_ev_core_promo_popup_btn_close)

enum class EventsCoreThemeSpriteKey { um_ev_core_popup_bg };
// The same name is also a colour key. The two don't clash, because each is scoped to its own enum
// class.
ENUM_NAMES(EventsCoreThemeSpriteKey, um_ev_core_popup_bg)

/// The looks of the common popups, for events that bring none of their own.
class ThemeSettingsEventsCore : public ui::ThemeSettingBase<EventsCoreThemeColorKey, EventsCoreThemeSpriteKey> {
public:
    std::string SettingName() const override { return "Events.Core"; }

    // No fields are listed, since the class adds none to its base.
    REFLECT(ThemeSettingsEventsCore, (ui::AbstractThemeSettingEnumBased))
};

}  // namespace quillora::events
