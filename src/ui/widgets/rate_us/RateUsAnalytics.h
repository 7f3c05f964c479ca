/*
 * Gives analytics its vocabulary and its senders for rating requests. A sender takes enumeration
 * values for what happened, and the three about the request itself take the number of wins as
 * well. `RateUsController` reports displays, refusals and answers through it, and
 * `RateUsTmpFontsProvider` reports fonts that it couldn't download or read.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/base/Reflect.h"

namespace quillora::widgets {

struct RateUsAnalytics {
    enum class Events { rate_us_display, rate_us_failed, rate_us_action, game_handled_exception };
    /// The game's own window, or the store's.
    enum class Type { custom, standart };
    enum class Placement { core, dc, liveops, todaysgoals, custom_2, custom_3 };
    // One refusal can carry several of these, because `ConditionsCheck` goes on after the first
    // rule that is broken.
    enum class RateFailedReason {
        level_failed,
        previous_level_failed,
        days_after_rate,
        crash,
        anr,
        no_internet,
        other
    };
    enum class PopupAction { yes, no };
    /// By the rules, or forced.
    enum class Reason { planned, extended };
    enum class LocalizationFailedReason { read_exception, download_error };

    static void SendDisplay(int wins, Type type, Placement placement, Reason reason);
    static void SendFailed(int wins, std::vector<RateFailedReason> reasons, Type type, Placement placement);
    static void SendAction(int wins, PopupAction action, Placement placement);
    static void SendLocalizationFailed(const std::string& source, LocalizationFailedReason reason,
                                       const std::string& message);
};
// These lists repeat the enumerators by hand, so a change to an enumeration has to be made here
// too.
ENUM_NAMES(RateUsAnalytics::Events, rate_us_display, rate_us_failed, rate_us_action, game_handled_exception)
ENUM_NAMES(RateUsAnalytics::Type, custom, standart)
ENUM_NAMES(RateUsAnalytics::Placement, core, dc, liveops, todaysgoals, custom_2, custom_3)
ENUM_NAMES(RateUsAnalytics::RateFailedReason, level_failed, previous_level_failed, days_after_rate, crash, anr,
           no_internet, other)
ENUM_NAMES(RateUsAnalytics::PopupAction, yes, no)
ENUM_NAMES(RateUsAnalytics::Reason, planned, extended)
ENUM_NAMES(RateUsAnalytics::LocalizationFailedReason, read_exception, download_error)

}  // namespace quillora::widgets
