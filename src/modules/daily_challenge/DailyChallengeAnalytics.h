/*
 * Defines what the daily challenge module reports: failures it handled, through Analytics, and its
 * own events, through DailyChallengeAnalytics. Both types have only static members and need no
 * instance; they share one module identity, which supplies the version for events and is the
 * sender of failure reports. The enumerations are the vocabulary of the event parameters, so
 * renaming a member usually changes the value that is sent. Callers pass typed values, and the
 * conversion to text is left to the implementation.
 */
#pragma once

#include <string>
#include <vector>

#include "core/time/DateTime.h"
#include "modules/common/failures/ModuleIdentity.h"
#include "modules/daily_challenge/Constants.h"
#include "modules/daily_challenge/cup/DailyChallengeToastType.h"

namespace quillora::daily {

/// Failures that the module has survived.
struct Analytics {
    using GameHandledException = modules::FailureReason;
    // Used for failure reports here and for adding the version to events, so both carry the same
    // package name and version.
    static constexpr modules::ModuleIdentity Module{Constants::PackageName, Constants::PackageVersion};

    // The object and message may be left out; both are handed on as they come.
    static void SendGameHandledException(std::string_view source, GameHandledException reason,
                                         platform::OptionalText object = {}, platform::OptionalText message = {}) {
        Module.ReportFailure(source, reason, object, message);
    }
};

/// The module's own events. Enumerations are sent by their members' names; a month is given by any date in it.
struct DailyChallengeAnalytics {
    // Chosen by DailyChallengeController::GetPackLoadingState: local when custom content is in
    // use, error when the month has no known file, loading when the file is known but not cached,
    // and ready when it is cached. In events local becomes empty text.
    enum class LoadingState { loading, ready, local, error };
    enum class PopupReason { no_internet, no_content, incorrect_date };
    enum class ShowCalendarPlacement { banner, start_screen, game_screen, win_screen, awards };
    enum class CalendarMoving { swipe, arrow_tap, show_calendar };
    // A level start counts as current only when the chosen day is today; any other day is sent as
    // past.
    enum class SelectedDay { current, past };
    enum class SelectedMonth { current, past };
    // Has no ENUM_NAMES list below. Its texts come from a table in the implementation that relies
    // on this order.
    enum class SelectedDayState { new_, inprogress, completed };
    enum class PlayClickSource { action_sheet, banner, calendar, win_screen, lose_screen };
    // Depends on the day being complete, not on it having been opened before: going on with a
    // half-finished day is still a start.
    enum class PlayClickType { start, restart };
    enum class LoseScreenAction { restart, calendar, back };
    enum class ErrorType { dc_content, cup, os, dc_content_local };
    enum class ToastScreen { cup, calendar };
    /// Sent as its number.
    enum class ErrorCode {
        // The later members count up from here, ending with RequestFailed as 10. Since the number
        // itself is sent, a new code belongs at the end; one put in the middle would shift the
        // meaning of those after it.
        CantParseServerTime = 1,
        WriteToFile,
        ApplyUpdates,
        DeleteFile,
        ContentIsNotValid,
        CantParseContent,
        CantParseCdn,
        EmptyCdnList,
        NoExpectedData,
        RequestFailed
    };

    // The win and lose ids have the same text as the names of the result events, but those events
    // use literals of their own, so a change here does not rename them.
    static constexpr char CalendarScreenId[] = "dc_calendar", TutorialScreenId[] = "dc_tutorial",
                          GetAwardScreenId[] = "dc_get_award", WinScreenId[] = "dc_win_screen",
                          LoseScreenId[] = "dc_lose_screen", NoInternetPopupId[] = "dc_no_internet",
                          WrongTimePopupId[] = "dc_wrong_time", DownloadErrorPopupId[] = "dc_download_error";

    using Names = std::vector<std::string>;

    // The state is that of the content at the moment the calendar opens.
    static void DailyChallengeCalendarShow(ShowCalendarPlacement placement, LoadingState state);
    static void DailyChallengeCalendarInfoShow();
    static void DailyChallengeMonthShow(core::DateTime month, CalendarMoving by);
    // The differences are negative for days gone by: three days ago is a dayDiff of -3. progress
    // and available are shares of the month from 0 to 1, the complete days and the days already
    // open.
    static void DailyChallengeCalendarPlay(SelectedDay day, int dayDiff, int monthDiff, core::DateTime month,
                                           SelectedDayState state, PlayClickSource source, PlayClickType type,
                                           std::string_view userLevel, float progress, float available,
                                           std::string_view levelId);
    /// `monthYear` as "2024_05".
    static void DailyChallengeCupGot(int count, int monthDiff, std::string_view monthYear, std::string_view userLevel);
    // from and to are Unix timestamps, of which only the year and month are sent.
    static void DailyChallengeDownloadCatalogFinished(std::uint32_t from, std::uint32_t to, bool success,
                                                      std::string_view error);
    static void DailyChallengeDownloadPackStart(std::uint32_t id);
    static void DailyChallengeDownloadPackFinish(std::uint32_t id, bool success, std::string_view error);
    static void DailyChallengeBanner(LoadingState state);
    static void DailyChallengeNoContent(PopupReason reason);
    // The context follows the error number and a colon, and the whole is cut to a fixed number of
    // characters, so the most telling part should come first.
    static void DailyChallengeError(ErrorCode errorCode, std::string_view context, ErrorType errorType);
    /// The context is the name of the error's class, between the two texts.
    static void DailyChallengeError(ErrorCode errorCode, const std::exception& error, ErrorType errorType,
                                    std::string_view before = {}, std::string_view after = {});
    // An empty widgetsNames marks the result as type "default", any name in it as "widget". The
    // same holds for the win screen and for closing the lose screen.
    static void DailyChallengeLoseScreen(const Names& widgetsNames, int completedPercent, std::string_view levelId,
                                         core::DateTime month, SelectedDay day, int dayDiff);
    static void DailyChallengeWinScreen(const Names& widgetsNames, std::string_view levelId, core::DateTime month,
                                        SelectedDay day, int dayDiff);
    static void DailyChallengeLoseScreenClose(const Names& widgetsNames, LoseScreenAction action);
    static void DailyChallengeToastShow(ToastScreen screen, DailyChallengeToastType type);
};
// Each list repeats the members of its enumeration, so a member added above must be added here
// too. SelectedDayState and ErrorCode are left out because they are sent through a table and as a
// number.
ENUM_NAMES(DailyChallengeAnalytics::LoadingState, loading, ready, local, error)
ENUM_NAMES(DailyChallengeAnalytics::PopupReason, no_internet, no_content, incorrect_date)
ENUM_NAMES(DailyChallengeAnalytics::ShowCalendarPlacement, banner, start_screen, game_screen, win_screen, awards)
ENUM_NAMES(DailyChallengeAnalytics::CalendarMoving, swipe, arrow_tap, show_calendar)
ENUM_NAMES(DailyChallengeAnalytics::SelectedDay, current, past)
ENUM_NAMES(DailyChallengeAnalytics::SelectedMonth, current, past)
ENUM_NAMES(DailyChallengeAnalytics::PlayClickSource, action_sheet, banner, calendar, win_screen, lose_screen)
ENUM_NAMES(DailyChallengeAnalytics::PlayClickType, start, restart)
ENUM_NAMES(DailyChallengeAnalytics::LoseScreenAction, restart, calendar, back)
ENUM_NAMES(DailyChallengeAnalytics::ErrorType, dc_content, cup, os, dc_content_local)
ENUM_NAMES(DailyChallengeAnalytics::ToastScreen, cup, calendar)

using PlayClickSource = DailyChallengeAnalytics::PlayClickSource;
using ShowCalendarPlacement = DailyChallengeAnalytics::ShowCalendarPlacement;

}  // namespace quillora::daily
