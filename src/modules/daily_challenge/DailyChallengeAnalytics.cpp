/*
 * Turns moments in the daily challenge, such as opening the calendar, starting a level or failing
 * a download, into named analytics events. A public method creates an event, chains its parameters
 * onto it and passes it to Send, which adds the module's version before it goes out. Win and lose
 * screens share two helpers, so that their common parameters keep the same names and format.
 * Errors given as exceptions are first reduced to text and then take the same path as the other
 * errors. No state is kept between calls.
 */
#include "modules/daily_challenge/DailyChallengeAnalytics.h"

#include <fmt/format.h>

#include "modules/daily_challenge/layout/DateTimeExtensions.h"

namespace quillora::daily {

using core::DateTime;
using Event = platform::QuilloraAnalytics;

namespace {

// Counts characters, not bytes, and covers the whole message including the error number and colon:
// after "4:" there is room for 30 characters of context.
constexpr std::size_t MaxCharactersForExceptionMessage = 32;

// The single way out for the events below, so the version is attached here and callers need not
// add it.
void Send(Event& event) {
    Analytics::Module.AddVersion(event).Send(false, "DailyChallengeAnalytics");
}

// A local pack goes out as an empty state, not as the word "local"; the other states go out under
// their enumerator names.
std::string_view NameOf(DailyChallengeAnalytics::LoadingState state) {
    return state == DailyChallengeAnalytics::LoadingState::local ? "" : engine::enumName(state);
}

// The table is indexed by the enumerator's value, so its order must match SelectedDayState, and a
// new state needs an entry at the same position. It also lets new_ go out as "new", which cannot
// be an enumerator because it is a keyword.
std::string_view NameOf(DailyChallengeAnalytics::SelectedDayState state) {
    constexpr std::string_view names[] = {"new", "inprogress", "completed"};
    return names[static_cast<int>(state)];
}

/// Never in the middle of a character.
std::string_view FirstCharacters(std::string_view text, std::size_t count) {
    // Bytes of the form 10xxxxxx continue a UTF-8 character and are skipped without using up the
    // count. The cut falls at the first byte of the character after the last one wanted: for "aéb"
    // and a count of 2, the loop stops at "b", index 3, and returns the three bytes of "aé".
    for (std::size_t i = 0; i < text.size(); ++i)
        if ((text[i] & 0xC0) != 0x80 && count-- == 0) return text.substr(0, i);
    // Reached when the text has no more than count characters, and also when it is empty. The
    // result is a view into the caller's text in either case, so that text must outlive it.
    return text;
}

// Returns the event unsent so that a caller can add parameters of its own, as the lose screen does
// with "issue" and "action". The type depends only on whether the widget list is empty.
Event& CreateResultEvent(std::string_view name, const DailyChallengeAnalytics::Names& widgets) {
    return Event::Create(name).AddParam("type", widgets.empty() ? "default" : "widget");
}

// Completes and sends an event begun by CreateResultEvent. Widget names are joined with slashes,
// so "a" and "b" become "a/b" and an empty list becomes empty text. The month goes out as its
// first day: any date in May 2024 gives "2024-05-01".
void SendResult(Event& event, const DailyChallengeAnalytics::Names& widgets, std::string_view levelId, DateTime month,
                DailyChallengeAnalytics::SelectedDay day, int dayDiff) {
    Send(event.AddParam("widgets", fmt::format("{}", fmt::join(widgets, "/")))
             .AddParam("level_id", levelId)
             .AddParam("month", month.Format("yyyy-MM-01"))
             .AddParam("day", day)
             .AddParam("day_diff", std::to_string(dayDiff)));
}

}  // namespace

void DailyChallengeAnalytics::DailyChallengeCalendarShow(ShowCalendarPlacement placement, LoadingState state) {
    Send(Event::Create("dc_calendar_show").AddParam("from", placement).AddParam("state", NameOf(state)));
}

void DailyChallengeAnalytics::DailyChallengeCalendarInfoShow() {
    Send(Event::Create("dc_calendar_info_show"));
}

void DailyChallengeAnalytics::DailyChallengeMonthShow(DateTime month, CalendarMoving by) {
    Send(Event::Create("dc_calendar_month_show").AddParam("month", month.Format("yyyy_MM")).AddParam("by", by));
}

// Both shares are sent with two decimals, so 5 complete days out of 31 go out as "0.16". The
// progress here is that of the month; the state of the chosen day is a separate parameter.
void DailyChallengeAnalytics::DailyChallengeCalendarPlay(SelectedDay day, int dayDiff, int monthDiff, DateTime month,
                                                         SelectedDayState state, PlayClickSource source,
                                                         PlayClickType type, std::string_view userLevel, float progress,
                                                         float available, std::string_view levelId) {
    Send(Event::Create("dc_calendar_play")
             .AddParam("day", day)
             .AddParam("day_diff", std::to_string(dayDiff))
             .AddParam("month", month.Format("yyyy_MM-01"))
             .AddParam("month_diff", std::to_string(monthDiff))
             .AddParam("state", NameOf(state))
             .AddParam("progress", fmt::format("{:.2f}", progress))
             .AddParam("available", fmt::format("{:.2f}", available))
             .AddParam("user_level", userLevel)
             .AddParam("level_id", levelId)
             .AddParam("source", source)
             .AddParam("type", type));
}

void DailyChallengeAnalytics::DailyChallengeCupGot(int count, int monthDiff, std::string_view monthYear,
                                                   std::string_view userLevel) {
    Send(Event::Create("dc_calendar_cupGot")
             .AddParam("count", std::to_string(count))
             .AddParam("month_diff", std::to_string(monthDiff))
             .AddParam("month", monthYear)
             .AddParam("user_level", userLevel));
}

// The two bounds are Unix timestamps and are sent as year and month only. The braces turn the flag
// into the number 1 or 0.
void DailyChallengeAnalytics::DailyChallengeDownloadCatalogFinished(std::uint32_t from, std::uint32_t to, bool success,
                                                                    std::string_view error) {
    Send(Event::Create("dc_download_catalog_finish")
             .AddParam("from", FromUnixTimestamp(from).Format("yyyy_MM"))
             .AddParam("to", FromUnixTimestamp(to).Format("yyyy_MM"))
             .AddParam("success", int{success})
             .AddParam("error", error));
}

void DailyChallengeAnalytics::DailyChallengeDownloadPackStart(std::uint32_t id) {
    Send(Event::Create("dc_download_pack_start").AddParam("id", id));
}

void DailyChallengeAnalytics::DailyChallengeDownloadPackFinish(std::uint32_t id, bool success, std::string_view error) {
    Send(Event::Create("dc_download_pack_finish")
             .AddParam("id", id)
             .AddParam("success", int{success})
             .AddParam("error", error));
}

void DailyChallengeAnalytics::DailyChallengeBanner(LoadingState state) {
    Send(Event::Create("dc_banner").AddParam("state", NameOf(state)));
}

void DailyChallengeAnalytics::DailyChallengeNoContent(PopupReason reason) {
    Send(Event::Create("dc_no_content").AddParam("reason", reason));
}

// The number is put first so that it survives the cut, while a long context loses its end. The
// message is a named local because the shortened text is a view into it and must stay valid until
// the event is sent.
void DailyChallengeAnalytics::DailyChallengeError(ErrorCode errorCode, std::string_view context, ErrorType errorType) {
    const std::string message = fmt::format("{}:{}", static_cast<int>(errorCode), context);
    Send(Event::Create("dc_error")
             .AddParam("type", errorType)
             .AddParam("message", FirstCharacters(message, MaxCharactersForExceptionMessage)));
}

// Only the class name of the exception is used, not its what() text. The two surrounding texts
// count towards the same length limit, so a long one in front can push the class name out.
void DailyChallengeAnalytics::DailyChallengeError(ErrorCode errorCode, const std::exception& error, ErrorType errorType,
                                                  std::string_view before, std::string_view after) {
    DailyChallengeError(errorCode, fmt::format("{}{}{}", before, engine::typeOf(error).shortName(), after), errorType);
}

void DailyChallengeAnalytics::DailyChallengeLoseScreen(const Names& widgetsNames, int completedPercent,
                                                       std::string_view levelId, DateTime month, SelectedDay day,
                                                       int dayDiff) {
    SendResult(CreateResultEvent("dc_lose_screen", widgetsNames).AddParam("issue", completedPercent), widgetsNames,
               levelId, month, day, dayDiff);
}

void DailyChallengeAnalytics::DailyChallengeWinScreen(const Names& widgetsNames, std::string_view levelId,
                                                      DateTime month, SelectedDay day, int dayDiff) {
    SendResult(CreateResultEvent("dc_win_screen", widgetsNames), widgetsNames, levelId, month, day, dayDiff);
}

void DailyChallengeAnalytics::DailyChallengeLoseScreenClose(const Names& widgetsNames, LoseScreenAction action) {
    Send(CreateResultEvent("dc_lose_screen_close", widgetsNames).AddParam("action", action));
}

void DailyChallengeAnalytics::DailyChallengeToastShow(ToastScreen screen, DailyChallengeToastType type) {
    Send(Event::Create("dc_toast_show").AddParam("screen", screen).AddParam("type", type));
}

}  // namespace quillora::daily
