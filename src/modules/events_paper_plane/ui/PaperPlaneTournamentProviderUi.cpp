/*
 * Opens the event's screen, popups, alerts and tutorial through the framework's windows. Online,
 * the way to the screen leads through a refresh of the event, whose answers either open the screen
 * or take the player back; offline the screen opens directly. The popups get their texts, sounds
 * and analytics from PopupsOf, and their sorting is derived from one base order, so that the usual
 * ones lie above the invitation. Flags in the data common to the events keep the invitation and
 * the first tutorial from being offered again.
 */
#include "modules/events_paper_plane/ui/PaperPlaneTournamentProviderUi.h"

#include "modules/events_core/toolkit/Failures.h"
#include "modules/events_core/ui/components/EventBinding.h"
#include "modules/events_paper_plane/PaperPlaneTournamentAnalytics.h"
#include "modules/events_paper_plane/services/PaperPlaneTournamentEventsProcessor.h"
#include "modules/events_paper_plane/ui/Looks.h"
#include "modules/events_paper_plane/ui/popups/PaperPlaneTournamentPromoPopupVc.h"
#include "modules/events_paper_plane/ui/screen/PaperPlaneTournamentEventScreenController.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::paper_plane {

using Ui = PaperPlaneTournamentProviderUi;
using Analytics = PaperPlaneTournamentAnalytics;
using Paths = PaperPlaneLooks::Paths;
using enum PaperPlaneTournamentEventFlags;

// ---- What the framework asks

std::string Ui::GetEventTitle(std::uint32_t eventId) {
    // The title is empty both for an unknown id and for an event that can't show its full
    // interface.
    const PaperPlaneTournamentEvent* ev = _services.Processor.GetEvent(eventId);
    return ev && ev->IsCanShowFullUi() ? TextOf(*ev, "um_ppt_title") : "";
}

bool Ui::TryShowPopup(Action onPopupClosed) {
    // Stops at the first event whose popup opens, so one call opens one popup at most. The
    // callback is copied for each attempt, because an event that shows nothing must leave it
    // intact for the next.
    for (Event* ev : _services.Processor.Events())
        if (TryShowFinishPopup(*ev, "g_startscreen", onPopupClosed)) return true;
    return false;
}

bool Ui::TryShowInvitation(Action onPopupClosed) {
    for (Event* ev : _services.Processor.Events())
        if (TryShowPromoPopup(*ev, "g_startscreen", onPopupClosed)) return true;
    return false;
}

bool Ui::AwaitsResult() {
    return std::ranges::any_of(_services.Processor.Events(), [](auto* ev) { return ev->AwaitsResult(); });
}

bool Ui::TryShowPopupOnWinScreen(Action onPopupClosed) {
    for (Event* ev : _services.Processor.Events())
        if (TryShowFinishPopup(*ev, "g_event_winscreen", onPopupClosed)) return true;
    return false;
}

bool Ui::OpenEventScreen(std::uint32_t eventId, Placement placement, bool isBackToWinScreen) {
    Event* ev = _services.Processor.GetEvent(eventId);
    // An id that the processor doesn't know answers false, and nothing opens.
    return ev && TryOpenEventScreen(*ev, placement, isBackToWinScreen);
}

void Ui::RequestShowPopup() const {
    Core().RequestShowPopup();
}

void Ui::RequestShowFinishPopup() const {
    // Raised before the framework is asked, so that the listeners of this provider get the first
    // chance to show the popup.
    ShowFinishPopupRequest.raise();
    RequestShowPopup();
}

// ---- The screen

bool Ui::TryOpenEventScreen(Event& ev, Placement placement, bool returnToWinScreen) {
    if (!ev.CanOpenScreen()) return false;
    if (!ev.Looks().AreLoaded()) {
        // An alert may appear here, yet the answer is false, because it speaks of the screen.
        // OpenScreenNow checks the looks again, as it also runs later, after the refresh.
        Analytics::GameHandledException("GetMedalSettings", "ev.BundleData", "ev.BundleData == null",
                                        events::ExceptionReason::invalid_value);
        ShowAlert(ev, {.PopupType = events::EventsAlertPopupType::SomethingWrong}, "g_event_banner_active");
        return false;
    }
    // The refresh is skipped without a connection, and the last argument tells the screen that it
    // is offline.
    if (!events::IsNetworkReachable()) return OpenScreenNow(ev, placement, returnToWinScreen, true);

    // The answers run after this method has returned, so they capture by value. Placement is a
    // reference to the caller's string, hence the copy into a std::string of their own. The event
    // is held by reference.
    const Action leave = [this, returnToWinScreen] { ReturnToPreviousScreen(returnToWinScreen); };
    // The event may end meanwhile; its object stays.
    const auto open = [this, &ev, leave, placement = std::string(placement), returnToWinScreen] {
        // Leaves when the event has ended during the wait, and also when the screen is refused, so
        // that the player isn't left without a window to go to.
        if (ev.IsTerminated() || !OpenScreenNow(ev, placement, returnToWinScreen, false)) leave();
    };
    const auto fail = [this, &ev, leave] {
        // With UseBack off, the button is what leads to leave. If the alert can't open there is no
        // button to press, so leave is called at once.
        const events::EventsAlert alert{
            .PopupType = events::EventsAlertPopupType::NoInternet, .OnClickButton1 = leave, .UseBack = false};
        if (!ShowAlert(ev, alert, "ge_screen")) leave();
    };
    // True means here that the refresh has started; the screen itself follows from OnFresh.
    return Refresh(ev, PaperPlaneTournamentEventBackend::TimeOutForOpenScreenSeconds,
                   {.OnFresh = open, .OnFailed = fail, .OnBack = leave});
}

bool Ui::Refresh(Event& ev, float timeout, const PaperPlaneRefresh::Answers& answers) {
    const PaperPlaneTournamentSettingsScriptable& settings = *_services.Game.Settings;
    // The loading screen has an override of its own, separate from that of the popups. With it
    // off, the framework's order counts.
    const Sorting sorting =
        settings.IsOverrideLoadingSorting ? Sorting(true, settings.LoadingSortingIndex) : Core().GetOverrideSettings();
    ui::IWindowsManager* windows = Core().GetWindowsManager();
    // Without a windows manager Start isn't called, so none of the answers runs and the caller
    // gets false.
    return windows && _refresh.Start(*windows, sorting, ev, timeout, answers);
}

void Ui::AskForTheEnd(Event& ev, Placement placement) {
    // Offline the player gets the alert and stays where they are; leaving is tied to the answers
    // of the refresh below.
    if (!events::IsNetworkReachable()) {
        ShowAlert(ev, {.PopupType = events::EventsAlertPopupType::NoInternet}, placement);
        return;
    }
    const Action leave = [this] { ReturnToPreviousScreen(false); };
    const auto fail = [this, &ev, leave, placement = std::string(placement)] {
        const events::EventsAlert alert{.PopupType = events::EventsAlertPopupType::SomethingWrong,
                                        .OnClickButton1 = leave,
                                        .OnClickButton2 = leave,
                                        .UseBack = false};
        if (!ShowAlert(ev, alert, placement)) leave();
    };
    // Fresh data and the back button both lead to the start screen. A failure shows an alert
    // first, and both of its buttons lead there too.
    Refresh(ev, PaperPlaneTournamentEventBackend::TimeOutSeconds,
            {.OnFresh = leave, .OnFailed = fail, .OnBack = leave});
}

bool Ui::OpenScreenNow(Event& ev, Placement placement, bool returnToWinScreen, bool isOffline) {
    ui::IWindowsManager* windows = Core().GetWindowsManager();
    if (!windows || !ev.Looks().AreLoaded()) return false;
    // Set before the window opens, and it stays set even if Open then refuses.
    Core().SetCurrent(Constants::EventTypeId, ev.EventId());
    const PaperPlaneTournamentEventScreenSettings settings{&ev, this, Core().GetOverrideSettings(), returnToWinScreen,
                                                           isOffline};
    if (!windows->Open<PaperPlaneTournamentEventScreenController>(settings, false)) return false;
    // Reported once the window is open, and just for a player with data. Without data the screen
    // still counts as opened.
    if (ev.Progress().GetPlayerData()) Analytics::ScreenShow(ev, events::EventScreenType::ge_screen, placement);
    return true;
}

void Ui::ReturnToPreviousScreen(bool returnToWinScreen) const {
    const events::SubControllerUi& ui = Core();
    returnToWinScreen ? ui.ReturnToWinScreen() : ui.OpenStartScreen();
}

// ---- Popups

Ui::Sorting Ui::PopupsSorting() const {
    const PaperPlaneTournamentSettingsScriptable& settings = *_services.Game.Settings;
    // The base order for the invitation. With the override on and an index of 5, the invitation
    // sorts at 5 and the usual popups, through Above, at 6. With it off, Above raises the
    // framework's number in the same way and keeps its flag.
    return settings.IsOverridePopupsSorting ? Sorting(true, settings.PopupsSortingIndex) : Core().GetOverrideSettings();
}

events::CommonEventPopups Ui::PopupsOf(const Event& ev, Sorting sorting) const {
    // Translate refers to the event and SoundClick to this provider, so both have to outlive the
    // popups made from this.
    return {.Ui = &Core(),
            .EventType = Constants::EventTypeId,
            .Meta = ev.AnalyticsEventMeta(),
            .Translate = [&ev](const std::string& key) { return TextOf(ev, key); },
            .SoundClick = [this] { SoundClick(); },
            .Additions = Analytics::GetScreenShowAdditions(ev),
            .Sorting = sorting};
}

bool Ui::ShowAlert(const Event& ev, events::EventsAlert alert, Placement placement) const {
    return PopupsOf(ev).ShowAlert(std::move(alert), placement);
}

bool Ui::OpenTutorial(Event& ev) {
    const auto pages = ev.Looks().Load<events::CommonTutorialSliderPagesScriptable>(&Paths::TutorialPagesPath);
    // Pages that didn't load and an empty list both end here, but are reported under different
    // names.
    if (!pages || pages->TutorialPages.empty()) {
        Analytics::GameHandledException("OpenTutorial", pages ? "pages" : "scriptable",
                                        pages ? "pages == null || pages.Length == 0" : "scriptable == null",
                                        events::ExceptionReason::invalid_value);
        return false;
    }
    // Builds on the framework's order and not on PopupsSorting, so the override for popups doesn't
    // move the tutorial.
    auto settings = PopupsOf(ev, Above(Core().GetOverrideSettings()))
                        .Tutorial("um_ppt_tutorial_title", "um_ppt_continue", "um_ppt_ok");
    settings.PagesPrefabs = pages->TutorialPages;
    settings.OnOpen = [&ev] { ev.Onboarding().OpenTutorial(); };
    settings.OnPageChanged = [&ev](int page) { ev.Onboarding().ChangeTutorialSlide(page); };
    return Core().OpenCommonTutorial(settings);
}

bool Ui::OpenFirstTutorial(Event& ev) {
    // The flag belongs to the data common to the events, so a tutorial offered for one event isn't
    // offered again for another.
    if (_services.CommonData.HasFlag(PaperPlaneTournamentCommonFlags::TutorialShown)) return false;
    _services.CommonData.SetFlag(PaperPlaneTournamentCommonFlags::TutorialShown);
    return OpenTutorial(ev);
}

bool Ui::TryShowPromoPopup(Event& ev, Placement placement, Action onClosed) {
    PaperPlaneTournamentCommonDataController& saved = _services.CommonData;
    // The invitation is for a player who takes part and hasn't been on the screen. PromoPopupShown
    // is kept in the common data, ScreenShown in the event's own.
    if (!ev.IsPlayed() || !ev.Progress().GetPlayerData() ||
        saved.HasFlag(PaperPlaneTournamentCommonFlags::PromoPopupShown) || ev.MetaData().HasFlag(ScreenShown))
        return false;
    const auto looks =
        ev.Looks().Load<PaperPlaneTournamentPromoPopupSettingsScriptable>(&Paths::PromoPopupSettingsPath);
    ui::IWindowsManager* windows = Core().GetWindowsManager();
    if (!looks || !windows) return false;

    Core().SetCurrent(Constants::EventTypeId, ev.EventId());
    PaperPlaneTournamentPromoPopupSettings settings;
    // Promo fills the common base part alone; the fields that this popup adds are set one by one
    // below.
    static_cast<events::CommonPromoPopupSettings&>(settings) =
        PopupsOf(ev, PopupsSorting())
            .Promo("um_ppt_title", "um_ppt_promo_popup_text", "um_ppt_to_event",
                   extensions::FromUnixTimestamp(ev.MetaData().FinishDateUtc()), PaperPlaneTimerKeys());
    // A pointer into the event, which therefore has to live as long as the popup.
    settings.Clock = &ev.Countdown();
    settings.Background = looks->Background;
    settings.OpenPlacement = placement;
    // An invitation to an event that has ended or left the config leads nowhere, so the player is
    // taken to the start screen.
    const auto leave = [this, &ev] {
        if (ev.IsTerminated() || ev.MetaData().IsRemovedFromConfig()) ReturnToPreviousScreen(false);
    };
    // Shared, so that OnClosed can be copied while its copies still end the same subscription.
    const auto whileOpen = std::make_shared<engine::Subscription>(ev.EventStateChanged.subscribe(this, leave));
    settings.OnClosed = [whileOpen, onClosed = std::move(onClosed)] {
        // Ended before the caller's callback, so that a change of state which the callback brings
        // about no longer calls leave.
        whileOpen->end();
        if (onClosed) onClosed();
    };
    settings.OnPlayPressed = [this, &ev] {
        SoundClick();
        TryOpenEventScreen(ev, "g_promo_popup", false);
    };
    if (!windows->Open<PaperPlaneTournamentPromoPopupVc>(settings, true)) return false;
    // Marked after the popup has opened; if Open refuses, the invitation can be tried again.
    saved.SetFlag(PaperPlaneTournamentCommonFlags::PromoPopupShown);
    return true;
}

bool Ui::TryShowFinishPopup(Event& ev, Placement placement, Action onClosed) {
    if (!ev.CanShowFinishPopup()) return false;
    events::PopupOpening opening{.Placement = placement};
    opening.OnOpen = [this, &ev] {
        ev.OnFinishPopupOpen();
        Core().OnTerminateWidgetRequest(ev.WidgetId());
    };
    opening.OnClosed = [&ev, onClosed = std::move(onClosed)] {
        // The event is told first, so the caller's callback already finds it in the state that
        // follows the closing.
        ev.OnFinishPopupClosed();
        if (onClosed) onClosed();
    };
    // No awards means the popup for a loss, otherwise the one with rewards. One branch runs, so
    // opening is moved once.
    return ev.Progress().GetAchievedAwards().empty() ? OpenFinishPopupLose(ev, std::move(opening))
                                                     : OpenRewardPopup(ev, std::move(opening));
}

void Ui::ShowFinishPopupFromEventScreen(Event& ev, bool returnToWinScreen) {
    const Action leave = [this, returnToWinScreen] { ReturnToPreviousScreen(returnToWinScreen); };
    // leave runs either on closing or right here. This relies on a popup that didn't open calling
    // no callback, or the player would be sent back twice.
    if (!TryShowFinishPopup(ev, "ge_screen", leave)) leave();
}

bool Ui::OpenFinishPopupLose(Event& ev, events::PopupOpening opening) {
    auto settings = PopupsOf(ev).Finish("um_ppt_end_popup_title", "um_ppt_end_popup_text", "um_ppt_ok");
    settings.ScreenId = engine::enumName(events::EventScreenType::g_event_time_over);
    settings.Take(std::move(opening));
    settings.PopupContentPrefab = ev.Looks().Load<events::CommonFinishPopupContent>(&Paths::FinishContentLosePath);
    // Without the content's prefab the framework isn't asked at all, and the answer is false.
    return settings.PopupContentPrefab && Core().OpenCommonFinish(settings);
}

bool Ui::OpenRewardPopup(Event& ev, events::PopupOpening opening) {
    auto settings = PopupsOf(ev).Reward("um_ppt_reward_popup_title", "um_ppt_continue", "um_ppt_ok");
    settings.Take(std::move(opening));
    const auto page = ev.Looks().Load<events::CommonRewardSliderPage>(&Paths::RewardSliderPagePath);
    if (!page) return false;
    // The two lists grow in step: three awards give the same page three times and three award ids,
    // matched by index.
    for (const auto& award : ev.Progress().GetAchievedAwards()) {
        settings.PagesPrefabs.push_back(page);
        settings.SpecificPagesObjects.emplace_back(award.AwardId);
    }
    return Core().OpenCommonReward(settings);
}

void Ui::CloseFinishPopup() const {
    // Asks for both to be closed, as it isn't recorded here which of the two was opened.
    Core().CloseCommonFinish();
    Core().CloseCommonReward();
}

}  // namespace quillora::paper_plane
