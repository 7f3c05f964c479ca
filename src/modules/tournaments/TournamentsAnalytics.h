/*
 * Declares static functions that send the module's analytics, with the enums that describe
 * screens, actions and widgets. The ENUM_NAMES lists at the end repeat the enumerators so that
 * they can be turned into text. CloseAction has no such list and gets its texts from a table in
 * the implementation. No instance is needed, as the class has no data of its own.
 */
#pragma once

#include "modules/tournaments/Constants.h"

namespace quillora::tournaments {

/// The module's analytics events. `name` is the tournament's.
class TournamentsAnalytics {
public:
    // A new event has to be added to the ENUM_NAMES list below as well.
    enum class Event {
        tournaments_calibration_finish,
        tournaments_screen,
        tournaments_screen_action,
        tournaments_finish,
        tournaments_download_error,
        tournaments_new,
        tournaments_show_banner,
        tournaments_content_error,
        tournaments_deeplink,
        game_handled_exception,
        tournaments_banner_click,
        tournaments_widget,
        tournaments_widget_action
    };
    /// What is on the screen.
    enum class PopupType {
        tr_event_reward,
        tr_event_next_time,
        tr_event_calibration,
        tr_screen_sum_tab,
        tr_screen_best_tab,
        tr_screen,
        tr_calibration,
        tr_onboarding,
        tr_banner,
        tr_game,
        tr_lb_anim,
        tr_no_connection,
        tr_avatar_reward,
        tr_avatar_prom
    };
    // The values are indexes into the table of texts in the implementation, so inserting or moving
    // one here means doing the same there.
    enum class CloseAction {
        play,
        claim,
        collect,
        // Capitalised because the lower-case word is a keyword of C++; it is sent as "continue".
        Continue,
        ok,
        back,
        close,
        info,
        done,
        retry,
        apply_avatar,
        later_avatar
    };
    enum class TournamentWidgetType { promo, progress };
    enum class TournamentStateAnalytics { active, calibraion, time_out, no_internet };  // sent as they are spelt here

    static void TournamentCalibrationFinish(const std::string& name, int gamesCount, int scoreGroup, int timezone);
    /// `number` is sent only with the calibration screen; of the banner nothing is sent.
    static void TournamentScreen(const std::string& name, PopupType type, const std::string& from, int number = -1);
    /// Of the onboarding.
    static void TournamentScreenWithStep(const std::string& name, PopupType type, const std::string& from, int step);
    // Filters nothing by type, unlike TournamentScreen, which ignores the banner.
    static void TournamentScreenAction(const std::string& name, PopupType type, CloseAction action);
    // Accepts any type and appends the step to its name.
    static void TournamentScreenActionWithStep(const std::string& name, PopupType type, CloseAction action, int step);
    /// Empty texts where the player has won no medal, or has no place.
    static void TournamentFinish(const std::string& name, const std::string& medalSum, const std::string& positionSum,
                                 const std::string& medalBest, const std::string& positionBest);
    // Reports the same fixed content, "resources", as ContentError, but with a message.
    static void DownLoadError(const std::string& name, const std::string& message);
    static void ContentError(const std::string& name);
    static void Deeplink(const std::string& url, bool hasTournament);
    // The state is free text that is sent as given, not a TournamentStateAnalytics.
    static void NewTournament(const std::string& name, const std::string& state);
    static void ShowBannerFirst(const std::string& name);
    static void ClickBanner(const std::string& name);

    /// A negative place is none.
    struct Widget {
        std::string Name;
        // Place 0 counts as a place; only values below it are sent as empty texts.
        int PlaceSum = -1, PlaceBest = -1;
        TournamentStateAnalytics State = TournamentStateAnalytics::active;
        TournamentWidgetType Type = TournamentWidgetType::promo;
        int Position = 0;  ///< among the screen's widgets, from 1
    };
    static void WidgetShow(const Widget& widget);
    static void WidgetAction(const Widget& widget);
};
// These lists have to be kept in step with the enums above.
ENUM_NAMES(TournamentsAnalytics::Event, tournaments_calibration_finish, tournaments_screen, tournaments_screen_action,
           tournaments_finish, tournaments_download_error, tournaments_new, tournaments_show_banner,
           tournaments_content_error, tournaments_deeplink, game_handled_exception, tournaments_banner_click,
           tournaments_widget, tournaments_widget_action)
ENUM_NAMES(TournamentsAnalytics::PopupType, tr_event_reward, tr_event_next_time, tr_event_calibration,
           tr_screen_sum_tab, tr_screen_best_tab, tr_screen, tr_calibration, tr_onboarding, tr_banner, tr_game,
           tr_lb_anim, tr_no_connection, tr_avatar_reward, tr_avatar_prom)
ENUM_NAMES(TournamentsAnalytics::TournamentWidgetType, promo, progress)
ENUM_NAMES(TournamentsAnalytics::TournamentStateAnalytics, active, calibraion, time_out, no_internet)

}  // namespace quillora::tournaments
