/*
 * Ties the event to its widget: decides whether it is shown, which state its board is in and what
 * the header's button does. `Initialize` comes first, since it stores the event and puts its own
 * click handler in front of the given one. While the widget is shown, answers from the backend and
 * requests from the board lead to `UpdateState`, which works out one state for both button and
 * board. `Hide` ends those subscriptions and the timer that watches for the event's end.
 */
#include "modules/events_paper_plane/ui/widget/PaperPlaneTournamentWidgetController.h"

#include "core/app/ApplicationUtils.h"
#include "modules/events_paper_plane/PaperPlaneTournamentAnalytics.h"

namespace quillora::paper_plane {

using Widget = PaperPlaneTournamentWidgetController;
using StateId = PaperPlaneTournamentWidgetStateId;

namespace {

/// The time that is left by the service's clock, as a date on the device's.
core::DateTime FinishOnDevice(const IPaperPlaneEvent& ev) {
    // If the event ends at 12:00 and the service's clock says 11:50, ten minutes are left. On a
    // device that says 11:55 the result is 12:05, so a countdown by the device's clock still shows
    // ten minutes.
    const core::DateTime finish = extensions::FromUnixTimestamp(ev.MetaData().FinishDateUtc());
    return core::VTime::Now() + (finish - ev.Countdown().Now());
}

}  // namespace

// The end date passed on here is worked out once, by the clocks as they stand now.
// `StartCountdown` works it out again when the widget is shown and when the server time is
// updated.
PaperPlaneTournamentWidgetData::PaperPlaneTournamentWidgetData(IPaperPlaneEvent& ev,
                                                               widgets::NimboWidgetContentDataPair content,
                                                               widgets::NimboWidgetButtonData button,
                                                               widgets::NimboWidgetAnalyticsData analytics)
    : NimboBaseWidgetData(ev.WidgetId(), std::move(content),
                          widgets::NimboWidgetTimerData{.EndDate = FinishOnDevice(ev)}, std::move(button),
                          std::move(analytics)),
      Ev(&ev) {}

void PaperPlaneTournamentWidgetButton::ShowState(std::string_view textKey, bool isLocked) {
    // The text is looked up now and captured by value, because `textKey` is a view that may not
    // outlive this call.
    if (Data) Data->GetText = [text = TextOf(*_ev, textKey)] { return text; };
    SetLockedState(isLocked);
    UpdateText();
}

void PaperPlaneTournamentWidgetButton::SetLockedState(bool isLocked) {
    // Set before the colours are updated, as `UpdateButtonColors` picks its keys by it.
    _isLocked = isLocked;
    Button->setInteractable(!isLocked);
    UpdateButtonColors();
}

void PaperPlaneTournamentWidgetButton::UpdateButtonColors() {
    // Colours that the data overrides are left to the base class; the theme is used otherwise.
    if (Data && Data->Ui && Data->Ui->OverrideColors) return NimboWidgetButton::UpdateButtonColors();
    const auto theme = _ev->Looks().Theme({.UseGlobalFallback = true});
    const auto paint = [&](engine::Graphic& graphic, const std::string& key) {
        // A key that the theme doesn't have leaves the graphic's present colour as it is.
        if (engine::Color color; theme.GetColor(key, color)) graphic.setColor(color);
    };
    paint(*ButtonBackground, _isLocked ? _bgDisabledColorKey : ThemeKeyBackground);
    paint(*Text, _isLocked ? _textDisabledColorKey : ThemeKeyText);
}

void Widget::Initialize(std::shared_ptr<widgets::NimboAbstractWidgetControllerData> data) {
    const auto ours = std::dynamic_pointer_cast<PaperPlaneTournamentWidgetData>(data);
    // With data of another type `_ev` stays unset, `IsDue` is then false, and `Show` turns into
    // `Hide`.
    if (!ours) return;
    _ev = ours->Ev;
    // The given handler is taken out and kept, and `OnClick` decides when to call it. This has to
    // happen before the base class gets the data. The captured reference is checked, so a click
    // after the widget is gone does nothing.
    const auto open = std::exchange(ours->ButtonData->Click, [self = engine::Ref(this)](const auto&) {
        if (self) self->OnClick();
    });
    // Captures the data by shared pointer, which keeps alive the object that the handler takes as
    // its argument.
    _open = [open, ours] { open(*ours); };
    // The button reads the event for its texts and theme colours, so it needs it before the base
    // class sets things up.
    HeadButton().SetEvent(*_ev);
    NimboBaseWidgetController::Initialize(std::move(data));
}

bool Widget::IsDue() const {
    return _ev && _ev->IsPlayed();
}

void Widget::Show() {
    if (!GetWidgetStateOnShow()) return Hide();
    PaperPlaneTournamentEventBackend& backend = _ev->Backend();
    _whileShown = {backend.DataReceived.subscribe(this, &Widget::UpdateState),
                   backend.DataReceiveFailed.subscribe(this, [this](auto) { UpdateState(); }),
                   backend.ServerTimeUpdated.subscribe(this, &Widget::StartCountdown),
                   _ev->EventStateChanged.subscribe(this,
                                                    [this] {
                                                        // Other changes of state are ignored here; a
                                                        // finished event stops the countdown and takes the
                                                        // button away.
                                                        if (!_ev->MetaData().IsFinished()) return;
                                                        Timer->StopTimer(true);
                                                        Button->object().setActive(false);
                                                    }),
                   Board().RequestStateUpdate.subscribe(this, &Widget::UpdateState),
                   Board().Connected.subscribe(this, [this] { HeadButton().SetLockedState(false); })};
    // Chooses the state before the base class shows the widget, so that the board doesn't appear
    // in an outdated one.
    UpdateState();
    NimboBaseWidgetController::Show();
    StartCountdown();
}

void Widget::Hide() {
    _whileShown.end();
    // Otherwise the end of the event would still act on the button of a hidden widget.
    _end.Stop();
    NimboBaseWidgetController::Hide();
}

/// The button goes with the countdown: the event may hear of its end later.
void Widget::StartCountdown() {
    // The visible timer gets a date moved to the device's clock, while `_end` below gets the
    // service's own date together with the event's countdown clock. Each date has to stay with its
    // clock.
    Timer->Initialize({.EndDate = FinishOnDevice(*_ev)});
    Timer->StartTimer();
    _end.Start(_ev->MetaData().FinishDateUtc(), [this] { Button->object().setActive(false); }, _ev->Countdown());
}

void Widget::UpdateState() {
    using enum PaperPlaneTournamentWidgetStateId;
    const PaperPlaneTournamentEventBackend& backend = _ev->Backend();
    const bool isOnline = utils::ApplicationUtils::IsInternetConnection();
    // Starts from the result of the last request, which being offline overrides. A request on its
    // way means Loading, unless the board is Loading already: its wait of up to seven seconds has
    // then run out, so it shows NoInternet with a retry instead of waiting again.
    StateId state = backend.IsLastRequestWasSuccessful() ? Active : NoInternet;
    if (!isOnline)
        state = NoInternet;
    else if (backend.RequestInProgress())
        state = Board().CurrentState() == Loading ? NoInternet : Loading;
    Button->object().setActive(_ev->MetaData().IsActive());
    // Locked during loading and while offline, when a retry couldn't succeed. After a failure with
    // a connection it stays open for a retry, and the board's `Connected` event unlocks it once
    // the connection is back.
    HeadButton().ShowState(state == Active ? "um_ppt_widget_see_all" : "um_ppt_retry",
                           state == Loading || (state == NoInternet && !isOnline));
    // Comes after the choice above, which depends on the board's previous state.
    Board().SelectState(state);
}

void Widget::OnClick() {
    // The button is locked during loading, so in practice this opens the event from the active
    // state.
    if (Board().CurrentState() != StateId::NoInternet) return _open();
    HeadButton().ShowState("um_ppt_retry", true);
    // Set directly and not through `UpdateState`, which before the new request is sent would go by
    // the result of the last one.
    Board().SelectState(StateId::Loading);
    _ev->Backend().RequestData(false);  // one that is on its way doesn't wait for its next attempt
    PaperPlaneTournamentAnalytics::ScreenAction(*_ev, events::EventScreenType::g_event_no_connection, "retry");
}

}  // namespace quillora::paper_plane
