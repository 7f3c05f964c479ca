/*
 * Ties the colour keys of the multipliers' bar to a theme setting of the framework, without sprite
 * keys.
 */
#pragma once

#include "ui/framework/themes/ThemeSetting.h"
#include "ui/widgets/common/Theme.h"

namespace quillora::paper_plane {

/// Of the multipliers' bar. An event's theme has colours of the same names, which go first.
enum class PaperPlaneTournamentThemeColorKey {
    // The spelling matters: an event's theme finds its colour by the same name, so a renamed key
    // has to be renamed there as well. The values follow from the order, 0 to 11.
    um_ev_ppt_event_reward_progress_empty_text,
    um_ev_ppt_event_reward_progress_empty_bg,
    um_ev_ppt_event_reward_progress_empty_border,
    um_ev_ppt_event_reward_progress_empty_shadow,
    um_ev_ppt_event_reward_progress_empty_text_shadow,
    um_ev_ppt_event_reward_progress_green_text,
    um_ev_ppt_event_reward_progress_green_text_shadow,
    um_ev_ppt_event_reward_progress_gold_text,
    um_ev_ppt_event_reward_progress_gold_text_shadow,
    um_ev_ppt_event_reward_progress_cross_bg,
    um_ev_ppt_event_reward_progress_cross,
    um_ev_ppt_event_reward_progress_cross_shadow
};
// Repeats the keys of the enum by hand, so a new key has to be added in both places.
ENUM_NAMES(PaperPlaneTournamentThemeColorKey, um_ev_ppt_event_reward_progress_empty_text,
           um_ev_ppt_event_reward_progress_empty_bg, um_ev_ppt_event_reward_progress_empty_border,
           um_ev_ppt_event_reward_progress_empty_shadow, um_ev_ppt_event_reward_progress_empty_text_shadow,
           um_ev_ppt_event_reward_progress_green_text, um_ev_ppt_event_reward_progress_green_text_shadow,
           um_ev_ppt_event_reward_progress_gold_text, um_ev_ppt_event_reward_progress_gold_text_shadow,
           um_ev_ppt_event_reward_progress_cross_bg, um_ev_ppt_event_reward_progress_cross,
           um_ev_ppt_event_reward_progress_cross_shadow)

using PaperPlaneTournamentThemeSpriteKey = widgets::NoThemeKey;

// Takes its keys from the two template arguments and adds just the name of the setting.
class PaperPlaneTournamentThemeSettings
    : public ui::ThemeSettingBase<PaperPlaneTournamentThemeColorKey, PaperPlaneTournamentThemeSpriteKey> {
public:
    std::string SettingName() const override { return "Events.PaperPlaneTournament"; }

    // Names the enum-based base and not the template from which the class directly derives.
    REFLECT(PaperPlaneTournamentThemeSettings, (ui::AbstractThemeSettingEnumBased))
};

}  // namespace quillora::paper_plane
