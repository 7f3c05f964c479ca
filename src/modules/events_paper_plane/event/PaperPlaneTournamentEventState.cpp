#include "modules/events_paper_plane/event/PaperPlaneTournamentEventState.h"

#include "modules/events_core/conditions/SubControllerStartConditions.h"
#include "modules/events_paper_plane/PaperPlaneTournamentAnalytics.h"
#include "modules/events_paper_plane/PaperPlaneTournamentController.h"
#include "modules/events_paper_plane/event/PaperPlaneTournamentStartConditionDateUtc.h"

namespace quillora::paper_plane {

using State = PaperPlaneTournamentEventState;
using Analytics = PaperPlaneTournamentAnalytics;
using enum PaperPlaneTournamentEventFlags;

State::PaperPlaneTournamentEventState(PaperPlaneTournamentEvent& ev)
    : _ev(ev), _startConditions(ConfiguredConditions()), _terminator(Constants::TerminationAfter, ev.Clock()) {}

PaperPlaneTournamentEventMetaData& State::Meta() const {
    return _ev.MetaData();
}

void State::Save() const {
    _ev.Controller().CommonData().SaveCommon();
}

events::StartConditionList State::ConfiguredConditions() const {
    const auto& configured = _ev.Config().Meta->StartConditions;
    auto conditions = _ev.Controller().CoreInitializationData().StartConditions->GetConditions(configured).Conditions;
    const auto* date = configured.find(static_cast<std::uint32_t>(events::EventConditionType::DateUtc));
    for (auto& condition : conditions)
        if (date && dynamic_cast<events::EventStartConditionDateUtc*>(condition.get()))
            condition = std::make_shared<PaperPlaneTournamentStartConditionDateUtc>(*date, _ev.Clock());
    return conditions;
}

// ---- From the saved state

void State::Initialize() {
    _terminator.Initialize([this] { OnTerminated(); });
    if (Meta().IsFinished()) return InitializeFinished();
    if (Meta().IsActive()) return AfterConditionsReached(true);
    InitializeIdle();
}

void State::InitializeIdle() {
    using enum PaperPlaneTournamentGeneralState;
    if (std::exchange(Meta().GeneralState, Idle) != Idle) Save();  // a damaged file may hold anything
    if (Meta().HasFlag(ConditionsPassed)) return AfterConditionsReached(true);
    Analytics::StateWait(_ev);
    _startConditions.Reached.subscribe(this, &State::OnConditionsReached);
    _startConditions.Start();
}

void State::InitializeFinished() {
    if (_terminator.Launch(Meta().FinishDateUtc())) return OnTerminated();
    if (Meta().IsFinishedByBackend() || !_ev.Packages().IsAllDownloaded()) return FinishWithoutPopup();
    _ev.Packages().AllowValidations();
}

void State::OnConfigChanged() {
    if (!Meta().HasFlag(ConditionsPassed)) _startConditions.Restart(ConfiguredConditions());
}

void State::OnConditionsReached() {
    if (IsTerminated()) return;
    const auto startDate = _startConditions.TryGetStartDate();
    Meta().SetFlag(ConditionsPassed);
    Meta().StartDate = startDate ? extensions::ToUnixTimestamp(*startDate) : Meta().ServerDate();
    Save();
    AfterConditionsReached(false);
}

void State::AfterConditionsReached(bool isOnInitialize) {
    if (_terminator.Launch(Meta().FinishDateUtc())) return OnTerminated();
    if (Meta().ServerDate() < Meta().FinishDateUtc()) {
        if (!isOnInitialize) Analytics::StateWait(_ev);
        _timeout.Start(Meta().FinishDateUtc(), [this] { OnTimeout(); }, _ev.Clock());
    } else {  // it has ended while the game was closed
        FinishByTime();
        if (!Meta().IsSeen() || (isOnInitialize && !_ev.Packages().IsAllDownloaded())) return FinishWithoutPopup();
    }
    if (!IsTerminated()) _ev.Packages().AllowValidations();
}

// ---- Its start

void State::TryLaunch() {
    if (IsTerminated()) return;
    if (!_ev.Registrar().IsAllRegistered()) return Analytics::StateWait(_ev);
    if (_isLaunched && _ev.IsCanShowBanner()) return;
    if (!_ev.Backend().IsDataReceived() || _ev.Backend().IsUnpublished() || !_ev.Progress().HasUsers()) return;

    if (Meta().IsFinished()) {
        if (!Meta().IsFinishedByBackend()) Analytics::State(Meta(), events::EventState::time_out);
    } else {
        const bool isNew = !Meta().IsActive();
        if (isNew) Analytics::EventStart(_ev);
        Analytics::State(Meta(), events::EventState::active);
        if (isNew) {
            Meta().GeneralState = PaperPlaneTournamentGeneralState::Active;
            Save();
            _ev.EventStateChanged.raise();
        }
    }
    StartCheckBackend();
    if (IsTerminated()) return;
    _ev.Controller().Processor().InvokeLaunched(_ev.EventId(), 0);
    if (_ev.IsCanShowBanner()) ShowBanner();
}

void State::ShowBanner() {
    PaperPlaneTournamentController& controller = _ev.Controller();
    _isLaunched = true;
    controller.Banner().RequestShowBanner(_ev);
    if (IsTerminated()) return;  // showing it may be the last thing that it had to do
    _ev.CanShowFullUi.raise();
    controller.Ui().RequestShowPopup();
}

// ---- Its end

void State::OnTimeout() {
    if (!Meta().IsFinished()) FinishByTime();
    if (_terminator.ForceCheck()) return OnTerminated();
    _ev.EventStateChanged.raise();
}

void State::FinishByTime() {
    Meta().GeneralState = PaperPlaneTournamentGeneralState::Finished;
    Meta().FinishReason = Reason::Timeout;
    Save();
    Analytics::State(Meta(), events::EventState::time_out);
}

void State::StartCheckBackend() {
    _backendCheck = {_ev.Backend().DataReceived.subscribe(this, &State::CheckBackend)};
    CheckBackend();
}

void State::CheckBackend() {
    if (IsTerminated() || Meta().IsFinishedByBackend()) return;
    if (Meta().FinishDateUtc() < _ev.Backend().DataTime()) FinishByBackend();
}

void State::FinishByBackend() {
    _backendCheck.end();
    _timeout.Stop();
    if (!Meta().IsFinished()) FinishByTime();
    if (_terminator.ForceCheck()) return OnTerminated();
    if (Meta().IsSeen()) _ev.ClaimAwards();  // first: a medal can be claimed again, but not once this is saved
    Meta().FinishReason = Reason::Backend;
    Save();
    if (!Meta().IsSeen()) return FinishWithoutPopup();
    if (const auto player = _ev.Progress().GetPlayerData()) Analytics::EventFinished(_ev, *player);
    if (!_ev.IsCanShowFullUi()) return FinishWithoutPopup();
    _ev.EventStateChanged.raise();
    _ev.Controller().Ui().RequestShowFinishPopup();
}

void State::OnTerminated() {
    if (_isTerminated) return;
    Meta().SetFlag(Terminated);
    Analytics::State(Meta(), events::EventState::terminated);
    if (!Meta().IsFinished()) FinishByTime();
    FinishWithoutPopup();
}

void State::FinishWithoutPopup() {
    Terminate();
    _ev.EventStateChanged.raise();
}

void State::Terminate() {
    if (std::exchange(_isTerminated, true)) return;
    PaperPlaneTournamentController& controller = _ev.Controller();
    _startConditions.Abort();
    _terminator.Stop();
    _timeout.Stop();
    _backendCheck.end();
    _ev.Backend().Stop();
    _ev.Packages().Terminate();
    controller.Banner().RequestHideBanner(_ev.EventId());
    controller.CoreUi().OnTerminateWidgetRequest(_ev.WidgetId());
    _ev.Registrar().UnregisterAll();
    controller.Processor().MoveToFullyFinished(_ev);
    if (std::exchange(_isOpenFinishPopup, false)) controller.Ui().CloseFinishPopup();
    _ev.Progress().RemoveEventData();
    controller.Processor().InvokeFinished(_ev.EventId(), 0);
}

// ---- What the views tell it

void State::OnBannerShown() {
    if (!Meta().HasFlag(BannerShown)) {
        Meta().SetFlag(BannerShown);
        Meta().SetFlag(BannerShownWithReadyResources);
    }
    if (Meta().IsFinished()) Meta().SetFlag(BannerShownAfterFinish);
    Save();
    if (Meta().HasFlag(FinishPopupShown)) Terminate();
}

void State::OnBannerHide() {
    if (_isTerminated) return;
    Meta().SetFlag(BannerDisappearShown);
    Save();
    Terminate();
}

void State::OnFinishPopupOpen() {
    _isOpenFinishPopup = true;
    Meta().SetFlag(FinishPopupShown);
    _ev.Controller().CommonData().EarlyFinishEvent(_ev.SharedMetaData());
}

void State::OnFinishPopupClosed() {
    _isOpenFinishPopup = false;
    _ev.Controller().Banner().RequestHideBanner(_ev.EventId());
}

}  // namespace quillora::paper_plane
