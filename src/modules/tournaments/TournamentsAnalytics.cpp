/*
 * Turns calls from the module into analytics events and sends them. Apart from the deep link, each
 * event starts in a Begin helper, which creates it, passes it through the module's AddVersion and
 * puts the tournament's name under "id". The calling method then chains its own parameters and
 * ends with Send. No state is kept between calls.
 */
#include "modules/tournaments/TournamentsAnalytics.h"

namespace quillora::tournaments {

using A = TournamentsAnalytics;
using platform::QuilloraAnalytics;

namespace {

/// By `CloseAction`: one of them is a word of the language.
constexpr std::string_view CloseActions[] = {"play",  "claim", "collect", "continue", "ok",           "back",
                                             "close", "info",  "done",    "retry",    "apply_avatar", "later_avatar"};

// The value of the action is the index, so the table has to keep the order of the enum: Continue
// is 3 and gives "continue". A new action needs its text at the same index.
std::string_view NameOf(A::CloseAction action) {
    return CloseActions[static_cast<int>(action)];
}

QuilloraAnalytics& Begin(A::Event event, const std::string& name) {
    return Module.AddVersion(QuilloraAnalytics::Create(event).AddParam("id", name));
}

// Type and number are joined without a separator: tr_onboarding with step 2 becomes
// "tr_onboarding2".
std::string WithStep(A::PopupType type, int step) {
    return QuilloraAnalytics::EnumText(type) + std::to_string(step);
}

// Only a negative place becomes an empty text; 0 is a place and is sent as "0".
std::string TextOf(int place) {
    return place < 0 ? "" : std::to_string(place);
}

// Shared by both widget events, so that showing a widget and opening it are described by the same
// parameters.
QuilloraAnalytics& Begin(A::Event event, const A::Widget& widget) {
    return Begin(event, widget.Name)
        .AddParam("type", widget.Type)
        .AddParam("place_best", TextOf(widget.PlaceBest))
        .AddParam("place_sum", TextOf(widget.PlaceSum))
        .AddParam("state", widget.State)
        .AddParam("position", std::to_string(widget.Position));
}

}  // namespace

// The count of games goes out under "loc".
void A::TournamentCalibrationFinish(const std::string& name, int gamesCount, int scoreGroup, int timezone) {
    Begin(Event::tournaments_calibration_finish, name)
        .AddParam("loc", gamesCount)
        .AddParam("skill_group", scoreGroup)
        .AddParam("time_zone", timezone)
        .Send(false, "TournamentCalibrationFinish");
}

void A::TournamentScreen(const std::string& name, PopupType type, const std::string& from, int number) {
    // The banner is reported by ShowBannerFirst and ClickBanner instead.
    if (type == PopupType::tr_banner) return;
    Begin(Event::tournaments_screen, name)
        .AddParam("screen", type)
        .AddParam("placement", from)
        .AddOptionalParam("number", type == PopupType::tr_calibration, std::to_string(number))
        .Send(false, "TournamentScreen");
}

void A::TournamentScreenWithStep(const std::string& name, PopupType type, const std::string& from, int step) {
    // Other types are dropped silently here, while TournamentScreenActionWithStep adds the step to
    // whatever type it is given.
    if (type != PopupType::tr_onboarding) return;
    Begin(Event::tournaments_screen, name)
        .AddParam("screen", WithStep(type, step))
        .AddParam("placement", from)
        .Send(false, "TournamentScreenWithStep");
}

void A::TournamentScreenAction(const std::string& name, PopupType type, CloseAction action) {
    Begin(Event::tournaments_screen_action, name)
        .AddParam("action", NameOf(action))
        .AddParam("screen", type)
        .Send(false, "TournamentScreenAction");
}

void A::TournamentScreenActionWithStep(const std::string& name, PopupType type, CloseAction action, int step) {
    Begin(Event::tournaments_screen_action, name)
        .AddParam("action", NameOf(action))
        .AddParam("screen", WithStep(type, step))
        .Send(false, "TournamentScreenActionWithStep");
}

void A::TournamentFinish(const std::string& name, const std::string& medalSum, const std::string& positionSum,
                         const std::string& medalBest, const std::string& positionBest) {
    Begin(Event::tournaments_finish, name)
        .AddParam("award_sum", medalSum)
        .AddParam("place_sum", positionSum)
        .AddParam("award_best", medalBest)
        .AddParam("place_best", positionBest)
        .Send(false, "TournamentFinish");
}

void A::DownLoadError(const std::string& name, const std::string& message) {
    Begin(Event::tournaments_download_error, name)
        .AddParam("content", "resources")
        .AddParam("message", message)
        .Send(false, "DownLoadError");
}

void A::ContentError(const std::string& name) {
    Begin(Event::tournaments_content_error, name).AddParam("content", "resources").Send(false, "ContentError");
}

// There may be no tournament behind the link, so this doesn't use Begin: the event has no "id" and
// doesn't pass through AddVersion. The result is sent as 1 or 0.
void A::Deeplink(const std::string& url, bool hasTournament) {
    QuilloraAnalytics::Create(Event::tournaments_deeplink)
        .AddParam("url", url)
        .AddParam("result", hasTournament ? 1 : 0)
        .Send(false, "Deeplink");
}

void A::NewTournament(const std::string& name, const std::string& state) {
    Begin(Event::tournaments_new, name).AddParam("state", state).Send(false, "NewTournament");
}

void A::ShowBannerFirst(const std::string& name) {
    Begin(Event::tournaments_show_banner, name).Send(false, "ShowBannerFirst");
}

// Built like a screen action, with a fixed action and screen, but sent as an event of its own.
void A::ClickBanner(const std::string& name) {
    Begin(Event::tournaments_banner_click, name)
        .AddParam("action", NameOf(CloseAction::play))
        .AddParam("screen", PopupType::tr_banner)
        .Send(false, "ClickBanner");
}

void A::WidgetShow(const Widget& widget) {
    Begin(Event::tournaments_widget, widget).Send(false, "WidgetShow");
}

// Differs from WidgetShow by the event and the fixed action "open".
void A::WidgetAction(const Widget& widget) {
    Begin(Event::tournaments_widget_action, widget).AddParam("action", "open").Send(false, "WidgetAction");
}

}  // namespace quillora::tournaments
