/*
 * Builds settings for the popups and shows none of them itself. The functions that return settings
 * start from popups(), which holds the made-up event's type, meta and segment, then add pages or
 * contents that load() finds by name. door() goes through the instance of EventsController, so
 * startInMenu() has to come first: it waits until that is initialized.
 */
#pragma once

// The live events' common popups in the running game, for an event that doesn't exist.

#include "core/time/VTime.h"
#include "modules/events_core/EventsController.h"
#include "modules/events_core/toolkit/CommonEventPopups.h"
#include "player/GamePlayer.h"
#include "services/AwardIds.h"

namespace event_popups {

using namespace quillora::events;

template <class T>
engine::TemplateOf<T> load(std::string_view name) {
    return engine::TemplateOf<T>(&engine::app().assets().get<engine::Template>(name));
}

inline SubControllerUi& door() {
    return EventsController::Instance()->Ui();
}

inline CommonEventPopups popups() {
    return {.Ui = &door(), .EventType = 900, .Meta = {"sample", 7, "probe", "1"}, .Segment = 2};
}

inline void startInMenu(GamePlayer& player) {
    player.startInMenu();
    player.waitUntil("the live events", EventsController::IsInitialized);
}

inline CommonTutorialPopupSettings tutorial() {
    auto settings = popups().Tutorial("events_tutorial_title", "common_continue", "common_ok");
    for (const char* page : {"gallery/events/page_play", "gallery/events/page_gifts"})
        settings.PagesPrefabs.push_back(load<CommonTutorialSliderPage>(page));
    return settings;
}

/// A medal, then twelve hints.
inline CommonRewardPopupSettings reward() {
    auto settings = popups().Reward("events_reward_title", "common_continue", "common_ok");
    for (const char* page : {"events/popups/page_award", "events/popups/page_counted"})
        settings.PagesPrefabs.push_back(load<CommonRewardSliderPage>(page));
    // These go by position with the pages above: the medal's id belongs to page_award, the text to
    // page_counted. Whoever reorders one list has to reorder the other. The types are spelled out
    // so that a number of 32 bits and a string are stored, not an enum or a bare literal.
    settings.SpecificPagesObjects = {std::uint32_t(services::eventMedalId(0)), std::string("+12")};
    return settings;
}

inline CommonFinishPopupSettings timeUp() {
    auto settings = popups().Finish("events_over_title", "events_over_text", "common_ok", "events_over_timer");
    settings.PopupContentPrefab = load<CommonFinishPopupContent>("events/popups/content_time_up");
    return settings;
}

inline CommonPromoPopupSettings promo(bool hasCross = false) {
    // Counted from the call: 53.5 hours are 2 days, 5 hours and 30 minutes, so days, hours and
    // minutes all have something to show.
    auto settings = popups().Promo("events_promo_title", "events_promo_text", "events_promo_play",
                                   quillora::core::VTime::Now().AddHours(53.5),
                                   {"um_timer_d", "um_timer_h", "um_timer_m", "um_timer_s"});
    settings.NeedCloseButton = hasCross;
    settings.PopupContentPrefab = load<CommonPromoPopupContent>("events/popups/content_gift");
    return settings;
}

inline CommonPromoPopupWithGradientSettings promoWithGradient() {
    auto settings = popups().PromoWithGradient("events_promo_title", "events_promo_text", "events_promo_play");
    // The same template as in promo(), but taken as another content type.
    settings.PopupContentPrefab = load<CommonPromoPopupWithGradientContent>("events/popups/content_gift");
    settings.GradientColorTop = settings.ButtonShadowColor = {0.11f, 0.16f, 0.42f};
    settings.GradientColorBottom = {0.18f, 0.37f, 0.7f};
    return settings;
}

}  // namespace event_popups
