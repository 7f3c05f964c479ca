#include "modules/events_paper_plane/event/PaperPlaneTournamentEventState.h"

#include "core/extensions/Dates.h"
#include "modules/events_paper_plane/Constants.h"
#include "modules/events_paper_plane/PaperPlaneTournamentAnalytics.h"

namespace quillora::paper_plane {

using State = PaperPlaneTournamentEventState;
using Analytics = PaperPlaneTournamentAnalytics;
using enum PaperPlaneTournamentEventFlags;

State::PaperPlaneTournamentEventState(Parts parts, events::StartConditionList conditions, Owner owner)
    : _parts(parts),
      _owner(std::move(owner)),
      _startConditions(std::move(conditions)),
      _terminator(Constants::TerminationAfter, parts.Clock) {
    _terminator.Initialize([this] { OnTerminated(); });
}

void State::ReportWait() const {
    Analytics::StateWait(Meta(), _parts.Packages);
}

// ---- From the saved state

void State::Initialize() {
    if (Meta().IsFinished()) return InitializeFinished();
    if (Meta().IsActive()) return AfterConditionsReached(true);
    InitializeIdle();
}

void State::InitializeIdle() {
    using enum PaperPlaneTournamentGeneralState;
    if (Meta().GeneralState != Idle) {  // a damaged file may hold anything
        Meta().GeneralState = Idle;
        _owner.Save();
    }
    if (Meta().HasFlag(ConditionsPassed)) return AfterConditionsReached(true);
    ReportWait();
    _startConditions.Reached.subscribe(this, &State::OnConditionsReached);
    _startConditions.Start();
}

void State::InitializeFinished() {
    if (_terminator.Launch(Meta().FinishDateUtc())) return OnTerminated();
    if (Meta().IsFinishedByBackend() || !_parts.Packages.IsAllDownloaded()) return FinishWithoutPopup();
    _parts.Packages.AllowValidations();
}

void State::OnConfigChanged(events::StartConditionList conditions) {
    if (!Meta().HasFlag(ConditionsPassed)) _startConditions.Restart(std::move(conditions));
}

void State::OnConditionsReached() {
    if (IsTerminated()) return;
    const auto startDate = _startConditions.TryGetStartDate();
    Meta().SetFlag(ConditionsPassed);
    Meta().StartDate = startDate ? extensions::ToUnixTimestamp(*startDate) : Meta().ServerDate();
    _owner.Save();
    AfterConditionsReached(false);
}

void State::AfterConditionsReached(bool isOnInitialize) {
    if (_terminator.Launch(Meta().FinishDateUtc())) return OnTerminated();
    if (Meta().ServerDate() < Meta().FinishDateUtc()) {
        if (!isOnInitialize) ReportWait();
        _timeout.Start(Meta().FinishDateUtc(), [this] { OnTimeout(); }, _parts.Clock);
    } else {  // it has ended while the game was closed
        FinishByTime();
        if (!Meta().IsSeen() || (isOnInitialize && !_parts.Packages.IsAllDownloaded())) return FinishWithoutPopup();
    }
    if (!IsTerminated()) _parts.Packages.AllowValidations();
}

// ---- Its start

void State::TryLaunch() {
    if (IsTerminated()) return;
    if (!_parts.Registrar.IsAllRegistered()) return ReportWait();
    if (IsCanShowFullUi()) return;
    if (!_parts.Backend.IsDataReceived() || _parts.Backend.IsUnpublished() || !_parts.Progress.HasUsers()) return;

    if (Meta().IsFinished()) {
        if (!Meta().IsFinishedByBackend()) Analytics::State(Meta(), events::EventState::time_out);
    } else {
        const bool isNew = !Meta().IsActive();
        if (isNew) Analytics::EventStart(_parts.AnalyticsMeta);
        Analytics::State(Meta(), events::EventState::active);
        if (isNew) {
            Meta().GeneralState = PaperPlaneTournamentGeneralState::Active;
            _owner.Save();
            _owner.OnChanged();
        }
    }
    StartCheckBackend();
    if (IsTerminated()) return;
    _owner.OnLaunched();
    if (!_parts.Backend.IsVisible()) return;
    _isLaunched = true;
    _owner.ShowUi();
}

// ---- Its end

void State::OnTimeout() {
    if (!Meta().IsFinished()) FinishByTime();
    if (_terminator.ForceCheck()) return OnTerminated();
    _owner.OnChanged();
}

void State::FinishByTime() {
    Meta().GeneralState = PaperPlaneTournamentGeneralState::Finished;
    Meta().FinishReason = Reason::Timeout;
    _owner.Save();
    Analytics::State(Meta(), events::EventState::time_out);
}

void State::StartCheckBackend() {
    _backendCheck = {_parts.Backend.DataReceived.subscribe(this, &State::CheckBackend)};
    CheckBackend();
}

void State::CheckBackend() {
    if (IsTerminated() || Meta().IsFinishedByBackend()) return;
    if (Meta().FinishDateUtc() < _parts.Backend.DataTime()) FinishByBackend();
}

void State::FinishByBackend() {
    _backendCheck.end();
    _timeout.Stop();
    if (!Meta().IsFinished()) FinishByTime();
    if (_terminator.ForceCheck()) return OnTerminated();
    if (Meta().IsSeen()) _owner.ClaimAwards();  // first: a medal can be claimed again, but not once this is saved
    Meta().FinishReason = Reason::Backend;
    _owner.Save();
    if (!Meta().IsSeen()) return FinishWithoutPopup();
    if (const auto player = _parts.Progress.GetPlayerData())
        Analytics::EventFinished(_parts.AnalyticsMeta, _parts.Progress, *player);
    if (!IsCanShowFullUi()) return FinishWithoutPopup();
    _owner.OnChanged();
    _owner.ShowFinishPopup();
}

void State::OnTerminated() {
    if (_isTerminated) return;
    if (Meta().IsSeen()) _owner.ClaimAwards();  // too late for the last popup, but not for a medal
    Meta().SetFlag(Terminated);
    Analytics::State(Meta(), events::EventState::terminated);
    if (!Meta().IsFinished()) FinishByTime();
    FinishWithoutPopup();
}

void State::FinishWithoutPopup() {
    Terminate();
    _owner.OnChanged();
}

void State::Terminate() {
    if (std::exchange(_isTerminated, true)) return;
    _startConditions.Abort();
    _terminator.Stop();
    _timeout.Stop();
    _backendCheck.end();
    _owner.OnTerminated();
}

// ---- What the banner tells it

void State::OnBannerShown() {
    if (!Meta().HasFlag(BannerShown)) {
        Meta().SetFlag(BannerShown);
        Meta().SetFlag(BannerShownWithReadyResources);
    }
    if (Meta().IsFinished()) Meta().SetFlag(BannerShownAfterFinish);
    _owner.Save();
    if (Meta().HasFlag(FinishPopupShown)) Terminate();
}

void State::OnBannerHide() {
    if (_isTerminated) return;
    Meta().SetFlag(BannerDisappearShown);
    _owner.Save();
    Terminate();
}

}  // namespace quillora::paper_plane
