#pragma once

#include "modules/events_core/conditions/CommonEventStartConditions.h"
#include "modules/events_core/conditions/CommonEventTerminator.h"
#include "modules/events_core/toolkit/CommonEventCheckedPackages.h"
#include "modules/events_core/toolkit/EventTimer.h"
#include "modules/events_paper_plane/backend/PaperPlaneTournamentEventBackend.h"
#include "modules/events_paper_plane/packages/PaperPlaneTournamentEventPackagesRegistrar.h"

namespace quillora::paper_plane {

/// Leads an event through its life, by the service's clock:
///
/// - *Idle* until its start conditions are reached, its packages are there and the service has told of its players;
/// - *Active* until its time is up;
/// - *Finished*, first by the clock, when one more level counts, and then by the service, which brings the awards;
/// - then it is terminated and leaves the processor: after its last popup, or two days after its end. One that the
///   player never saw goes without a popup.
class PaperPlaneTournamentEventState : public engine::Tracked {
public:
    /// What it goes by. All of it outlives the state.
    struct Parts {
        PaperPlaneTournamentEventMetaData& MetaData;  ///< which it also changes
        const events::AnalyticsEventMeta& AnalyticsMeta;
        const modules::IClock& Clock;  ///< the service's
        const PaperPlaneTournamentEventProgressProvider& Progress;
        PaperPlaneTournamentEventBackend& Backend;
        const PaperPlaneTournamentEventPackagesRegistrar& Registrar;
        events::CommonEventCheckedPackages& Packages;
    };
    /// What the event does at each step.
    struct Owner {
        std::function<void()> Save;  ///< the `MetaData`
        std::function<void()> OnChanged, OnLaunched, ShowUi, ClaimAwards, ShowFinishPopup, OnTerminated;
    };

    PaperPlaneTournamentEventState(Parts parts, events::StartConditionList conditions, Owner owner);

    /// Goes on from the saved state, as soon as the service has told of its players.
    void Initialize();
    /// Whenever a package has been registered, or news have come.
    void TryLaunch();
    void OnConfigChanged(events::StartConditionList conditions);
    /// For good: the service doesn't know it any more.
    void ForceTerminate() { _terminator.ForceTerminate(); }
    bool IsTerminated() const { return _isTerminated || _terminator.IsTerminated(); }
    /// It has been shown in this run, and all that it shows is there.
    bool IsCanShowFullUi() const { return _isLaunched && _parts.Backend.IsVisible(); }

    // What the banner tells it.
    void OnBannerShown();
    void OnBannerHide();

private:
    using Reason = PaperPlaneTournamentFinishReason;

    PaperPlaneTournamentEventMetaData& Meta() const { return _parts.MetaData; }
    void ReportWait() const;

    void InitializeIdle();
    void InitializeFinished();
    void OnConditionsReached();
    void AfterConditionsReached(bool isOnInitialize);
    /// The service's last word comes with the first answer after the end.
    void StartCheckBackend();
    void CheckBackend();
    void FinishByTime();
    void FinishByBackend();
    void OnTimeout();
    void OnTerminated();
    void Terminate();
    void FinishWithoutPopup();

    const Parts _parts;
    const Owner _owner;
    events::CommonEventStartConditions _startConditions;
    events::CommonEventTerminator _terminator;
    events::EventTimer _timeout;
    engine::Subscriptions _backendCheck;
    bool _isLaunched = false, _isTerminated = false;

    REFLECT(PaperPlaneTournamentEventState, (engine::Tracked))
};

}  // namespace quillora::paper_plane
