#pragma once

#include "modules/events_core/conditions/CommonEventStartConditions.h"
#include "modules/events_core/conditions/CommonEventTerminator.h"
#include "modules/events_core/toolkit/EventTimer.h"
#include "modules/events_paper_plane/data/PaperPlaneTournamentEventMetaData.h"

namespace quillora::paper_plane {

class PaperPlaneTournamentEvent;

/// Leads an event through its life, by the service's clock:
///
/// - *Idle* until its start conditions are reached, its packages are there and the service has told of its players;
/// - *Active* until its time is up;
/// - *Finished*, first by the clock, when one more level counts, and then by the service, which brings the awards;
/// - then it is terminated and leaves the processor: after its last popup, or two days after its end. One that the
///   player never saw goes without a popup.
class PaperPlaneTournamentEventState : public engine::Tracked {
public:
    explicit PaperPlaneTournamentEventState(PaperPlaneTournamentEvent& ev);

    /// Goes on from the saved state, as soon as the service has told of its players.
    void Initialize();
    /// Whenever a package has been registered, or news have come.
    void TryLaunch();
    void OnConfigChanged();
    /// For good: its time is long over, or the service doesn't know it any more.
    void OnTerminated();
    bool IsTerminated() const { return _isTerminated || _terminator.IsTerminated(); }
    /// It has been shown in this run, and all that it shows is there.
    bool IsLaunched() const { return _isLaunched; }

    // What the views tell it.
    void OnBannerShown();
    void OnBannerHide();
    void OnFinishPopupOpen();
    void OnFinishPopupClosed();

private:
    using Reason = PaperPlaneTournamentFinishReason;

    PaperPlaneTournamentEventMetaData& Meta() const;
    void Save() const;
    events::StartConditionList ConfiguredConditions() const;

    void InitializeIdle();
    void InitializeFinished();
    void OnConditionsReached();
    void AfterConditionsReached(bool isOnInitialize);
    /// The service's last word comes with the first answer after the end.
    void StartCheckBackend();
    void CheckBackend();
    void ShowBanner();
    void FinishByTime();
    void FinishByBackend();
    void OnTimeout();
    void Terminate();
    void FinishWithoutPopup();

    PaperPlaneTournamentEvent& _ev;
    events::CommonEventStartConditions _startConditions;
    events::CommonEventTerminator _terminator;
    events::EventTimer _timeout;
    engine::Subscriptions _backendCheck;
    bool _isLaunched = false, _isOpenFinishPopup = false, _isTerminated = false;

    REFLECT(PaperPlaneTournamentEventState, (engine::Tracked))
};

}  // namespace quillora::paper_plane
