/*
 * Takes an event from waiting through active and finished to terminated. Start conditions or saved
 * flags lead to AfterConditionsReached, which starts the timeout and allows package validation;
 * each registered package then calls TryLaunch. Finish records the outcome, while Terminate
 * releases everything and runs once. Many calls can finish or terminate the event before they
 * return, which is why IsTerminated is asked again in between.
 */
#include "modules/events_postcard/event/PostcardEventStateController.h"

#include "core/extensions/Dates.h"
#include "core/time/VTime.h"
#include "modules/events_postcard/PostcardController.h"
#include "modules/events_postcard/event/PostcardEvent.h"
#include "modules/events_postcard/ui/PostcardEventScreenOpener.h"
#include "modules/events_postcard/ui/SubControllerUi.h"

namespace quillora::postcard {

using State = PostcardEventStateController;
using enum PostcardEventFlags;

// Reads the event's configuration and controller, so the event must have set both before it
// creates this object.
State::PostcardEventStateController(PostcardEvent& ev)
    : _ev(ev),
      _startConditions(ConfiguredConditions()),
      _finishConditions([this](PostcardFinishReason reason) { OnFinishReached(reason); }),
      _terminator(Constants::TerminationAfter) {}

PostcardEventMetaData& State::Meta() const {
    return _ev.MetaData();
}

void State::Save() const {
    _ev.Controller().CommonData().SaveCommon();
}

events::StartConditionList State::ConfiguredConditions() const {
    return _ev.Controller().GetConditions(_ev.Config().Meta->StartConditions, _ev.EventId());
}

// The mere presence of the condition counts, whatever its value.
bool State::IsImpossibleToLaunch() const {
    const auto key = static_cast<std::uint32_t>(events::EventConditionType::ImpossibleToLaunch);
    return _ev.Config().Meta->StartConditions.find(key) != nullptr;
}

void State::Initialize() {
    // Set up before the branches, since each of them may launch the terminator.
    _terminator.Initialize([this] { OnTerminated(); });
    if (Meta().IsFinished()) return InitializeFinished();
    if (!Meta().IsActive()) return InitializeIdle();
    // An active event needs no start conditions. One started by synchronisation waits while
    // launching is impossible; OnConfigChanged takes it up once that condition is gone.
    if (!Meta().HasFlag(ConditionsPassedFromSync) || !IsImpossibleToLaunch()) AfterConditionsReached(true);
}

void State::InitializeIdle() {
    // Activate accepts only Idle, so any other state that is neither active nor finished is set
    // back to it.
    if (Meta().GeneralState != PostcardGeneralState::Idle) {
        Meta().GeneralState = PostcardGeneralState::Idle;
        Save();
    }
    // The conditions were met earlier, but the event never became active. If they still hold it
    // goes on at once, otherwise it waits like a new one.
    if (Meta().HasFlag(ConditionsPassed)) {
        _startConditions.Start();
        if (_startConditions.IsReached()) return AfterConditionsReached(true);
    } else {
        PostcardAnalytics::StateWait(_ev);
    }
    // Subscribed before the start, so that conditions met during Start are not missed.
    _startConditions.Reached.subscribe(this, &State::OnConditionsReached);
    _startConditions.Start();
}

void State::InitializeFinished() {
    // True means that the time for termination has already come.
    if (_terminator.Launch(_ev.FinishDate())) return OnTerminated();
    if (!_ev.PackagesController().IsAllDownloaded()) return FinishWithoutPopup();
    _ev.PackagesController().AllowValidations();
}

void State::OnConfigChanged() {
    // Conditions that have been passed stay passed, unless they are being awaited again after a
    // restart.
    if (!Meta().HasFlag(ConditionsPassed) || (_startConditions.IsStarted() && !_startConditions.IsReached()))
        _startConditions.Restart(ConfiguredConditions());
    if (Meta().HasFlag(ConditionsPassedFromSync) && !IsImpossibleToLaunch()) AfterConditionsReached(false);
}

void State::OnSynchronized(const PostcardEventMetaBase& before) {
    // The event had no segment here before the merge, so it is treated as newly started.
    if (!before.HasFlag(SegmentSelected)) {
        if (!IsImpossibleToLaunch()) AfterConditionsReached(false);
    } else if (Meta().HasFlag(FinishPopupShown)) {
        _ev.Controller().Banner().RequestHideBanner(_ev.EventId());
    } else if (before.IsActive() || Meta().IsActive()) {  // an older record must not undo its end
        // May finish the event at once if the merged progress is complete, hence the checks before
        // the timeout is started.
        _finishConditions.StartCheckComplete(_ev.Progress());
        if (!Meta().IsWon() && !IsTerminated()) _finishConditions.StartCheckTimeout(_ev.FinishDate());
        _ev.EventStateChanged.raise();
    }
}

void State::OnConditionsReached() {
    if (IsTerminated()) return;
    if (!Meta().HasFlag(ConditionsPassed)) {
        Meta().SetFlag(ConditionsPassed);
        // Set only the first time; a later pass keeps the original start date and thereby the
        // finish date.
        Meta().StartDate = extensions::ToUnixTimestamp(_startConditions.TryGetStartDate().value_or(core::VTime::Now()));
        Save();
    }
    AfterConditionsReached(false);
}

void State::AfterConditionsReached(bool isOnInitialize) {
    Meta().RemoveFlag(ConditionsPassedFromSync);
    if (_terminator.Launch(_ev.FinishDate())) return OnTerminated();
    if (!_ev.IsTimeOver()) {
        if (!isOnInitialize) PostcardAnalytics::StateWait(_ev);
        _finishConditions.StartCheckTimeout(_ev.FinishDate());
    } else {
        // The time ran out while the game was closed or the event waited. It still gets a finish,
        // but goes on to a popup only if its banner was seen and, at initialisation, its packages
        // are there.
        if (!Meta().IsFinished()) Finish(PostcardFinishReason::Timeout);
        if (!Meta().HasFlag(BannerShown)) return FinishWithoutPopup();
        if (isOnInitialize && !_ev.PackagesController().IsAllDownloaded()) return FinishWithoutPopup();
    }
    _ev.PackagesController().AllowValidations();
}

// Runs after each registration. The banner alone is enough to activate the event; the full screens
// wait for all packages.
void State::TryLaunch() {
    const PostcardEventPackagesRegistrar& registrar = _ev.PackagesRegistrar();
    if (IsTerminated() || !registrar.IsRegistered(events::EventPackageType::Banner)) return;
    // The flag is set before the calls, so a nested call doesn't repeat them; the same holds for
    // the full UI below.
    if (!std::exchange(_isCanShowBanner, true)) {
        Activate();
        _ev.Controller().Processor().InvokeLaunched(_ev.EventId(), _ev.Segment());
        _ev.Controller().Banner().RequestShowBanner(_ev);
    }
    if (IsTerminated()) return;  // showing the banner may be the last thing that it had to do
    if (!registrar.IsAllRegistered()) return PostcardAnalytics::StateWait(_ev);
    if (!std::exchange(_isCanShowFullUi, true)) LaunchFullUi();
}

void State::Activate() {
    if (Meta().GeneralState != PostcardGeneralState::Idle) return;
    PostcardAnalytics::EventStart(_ev);
    Meta().GeneralState = PostcardGeneralState::Active;
    Save();
    _ev.EventStateChanged.raise();
}

void State::LaunchFullUi() {
    _ev.CanShowFullUi.raise();
    if (Meta().IsFinished()) {
        ReportFinishedState();
    } else {
        Activate();
        PostcardAnalytics::StateActive(_ev);
        // Complete progress finishes the event inside this call, so the code below must look at
        // the state anew.
        _finishConditions.StartCheckComplete(_ev.Progress());
    }
    if (IsTerminated()) return;
    _ev.Controller().Banner().RequestShowBanner(_ev);
    if (Meta().IsFinished()) _ev.Controller().Ui().RequestShowPopup();
}

void State::Finish(PostcardFinishReason reason) {
    Meta().GeneralState = PostcardGeneralState::Finished;
    Meta().FinishReason = reason;
    Save();
    PostcardAnalytics::EventFinish(_ev, Meta().IsWon());
    ReportFinishedState();
}

void State::ReportFinishedState() const {
    Meta().IsWon() ? PostcardAnalytics::StateCompleted(_ev) : PostcardAnalytics::StateTimeout(_ev);
}

void State::OnFinishReached(PostcardFinishReason reason) {
    _finishConditions.StopCheckTimeout();
    // A win that arrives after a timeout, for instance through synchronisation, replaces it. The
    // reverse doesn't happen: a timeout leaves a finished event's reason alone.
    const bool isLateWin =
        reason == PostcardFinishReason::Complete && Meta().FinishReason == PostcardFinishReason::Timeout;
    if (!Meta().IsFinished() || isLateWin) Finish(reason);
    if (_terminator.ForceCheck()) return OnTerminated();
    // Whoever saw neither the banner nor the screen gets no popup about the end.
    if (!Meta().HasFlag(BannerShown) && !Meta().HasFlag(ScreenShown)) return FinishWithoutPopup();
    _ev.EventStateChanged.raise();
    _isCanShowFullUi ? _ev.Controller().Ui().RequestShowPopup() : FinishWithoutPopup();
}

void State::OnTerminated() {
    Meta().SetFlag(Terminated);
    PostcardAnalytics::StateTerminated(_ev);
    // Finished before Terminate, which hands the event over as fully finished.
    if (!Meta().IsFinished()) Finish(PostcardFinishReason::Timeout);
    Terminate();
}

void State::FinishWithoutPopup() {
    Terminate();
    _ev.EventStateChanged.raise();
}

void State::Terminate() {
    // Hiding the banner and closing popups can lead back here through OnBannerHide or
    // OnBannerShown, so the flag is set before anything is released.
    if (std::exchange(_isTerminated, true)) return;
    PostcardController& controller = _ev.Controller();
    controller.Banner().RequestHideBanner(_ev.EventId());
    // Views are told before UnregisterAll takes away the bundle and banner that they may be using.
    _ev.EventTerminated.raise();
    _ev.ScreenOpener().OnTerminated();
    _ev.PackagesController().Terminate();
    _startConditions.Abort();
    _finishConditions.StopAll();
    _terminator.Stop();
    _ev.PackagesRegistrar().UnregisterAll();
    controller.Processor().MoveToFullyFinished(_ev);
    if (_isOpenFinishPopup) controller.Ui().CloseFinishPopup();
    controller.Processor().InvokeFinished(_ev.EventId(), _ev.Segment());
    if (std::exchange(_isOpen, false)) {
        controller.Ui().CloseEventScreen();
        controller.Ui().OpenStartScreen();
    }
}

void State::OnBannerShown() {
    Meta().SetFlag(BannerShown);
    Meta().SetFlag(BannerShownWithReadyResources);
    if (Meta().IsFinished()) Meta().SetFlag(BannerShownAfterFinish);
    Save();
    // The popup has been shown already, so nothing is left for the banner to announce.
    if (Meta().HasFlag(FinishPopupShown)) Terminate();
}

void State::OnBannerHide() {
    Meta().SetFlag(BannerDisappearShown);
    Save();
    // Both files are written, as OnFinishPopupOpen may already have passed the record to the
    // finished ones.
    _ev.Controller().CommonData().SaveFinished();
    Terminate();
}

void State::OnFinishPopupOpen() {
    _isOpenFinishPopup = true;
    Meta().SetFlag(FinishPopupShown);
    // Done on opening, not on closing, so that the finish is recorded even if the game is quit
    // with the popup open.
    _ev.Controller().CommonData().EarlyFinishEvent(_ev.SharedMetaData());
}

void State::OnFinishPopupClosed() {
    _isOpenFinishPopup = false;
    // Termination follows from OnBannerHide, not from here.
    _ev.Controller().Banner().RequestHideBanner(_ev.EventId());
}

}  // namespace quillora::postcard
