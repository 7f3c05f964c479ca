/*
 * Describes the event type with id 101 as plain data: its module, switch, asset names and
 * behaviour flags, and the keys of its texts. EventPreparationController hands Type to the shared
 * StagesController and reaches its files and failure reports through it.
 */
#pragma once

#include "modules/events_stages/StagesType.h"
#include "modules/events_stages/ui/StagesUi.h"

namespace quillora::preparation {

struct Constants {
    // Designated initialisers have to follow the order in which StagesType declares its fields,
    // and a field left out keeps its default. The controller opens its saved files with Module and
    // Directory, so a change to either may leave earlier data behind.
    static constexpr stages::StagesType Type{.Id = 101,
                                             .Module = {"holiday", "2.6.3"},
                                             .Directory = "com.quillora.event.preparation",
                                             .Switch = "events_preparation_enabled",
                                             .OldestPackages = "2.3.0",
                                             .Link = "preparation",
                                             .Assets = {.Banner = "EventPreparationBannerData",
                                                        .Resources = "EventPreparationData",
                                                        .Texts = "EventPreparation_LocalizationFiles",
                                                        .Themes = "EventPreparation_ThemesProvider",
                                                        .Sounds = "EventPreparation_SoundEngineSettingsScriptable"},
                                             .KeepsBanner = true,
                                             .BannerSubject = "EventPreparationBanner",
                                             .DropsMissedBanner = true,
                                             .NeedsAllColors = true,
                                             .CountsEnded = true};

    // Built anew and returned by value on each call. The keys start with "um_holiday", except
    // Colors with "um_event_preparation", so a search for one stem misses the other.
    static stages::StagesKeys Keys() {
        return {.Title = "um_holiday_title",
                .TutorialTitle = "um_holiday_tutorial_title",
                .TutorialNext = "um_holiday_tutorial_continue",
                .Ok = "um_holiday_ok",
                .PromoText = "um_holiday_promo_popup_text",
                .PlayNow = "um_holiday_play_now",
                .PromoWidgetText = "um_holiday_promo_widget_description_2",
                .WidgetButton = "um_holiday_widget_button_text",
                .Timer = "um_holiday_timer_",
                .Colors = "um_event_preparation"};
    }
};

}  // namespace quillora::preparation
