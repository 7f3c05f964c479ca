#pragma once

#include "modules/events_core/analytics/CommonEventBannerAnalytics.h"
#include "modules/events_core/toolkit/CommonEventCheckedPackages.h"
#include "modules/events_core/toolkit/ICommonEventInstance.h"
#include "modules/events_paper_plane/backend/PaperPlaneServerClock.h"
#include "modules/events_paper_plane/event/PaperPlaneTournamentEventScreenOpener.h"
#include "modules/events_paper_plane/event/PaperPlaneTournamentEventState.h"
#include "modules/events_paper_plane/ui/IPaperPlaneEvent.h"

namespace quillora::paper_plane {

class PaperPlaneTournamentController;

/// One tournament of paper planes, with all that belongs to it. It begins when the service has first told of its
/// players, and stays for as long as the game runs, also after its end.
class PaperPlaneTournamentEvent : public engine::Tracked, public events::ICommonEventInstance, public IPaperPlaneEvent {
public:
    PaperPlaneTournamentEvent(events::MasterConfigEvent config,
                              std::shared_ptr<PaperPlaneTournamentEventMetaData> metaData,
                              PaperPlaneTournamentController& module);
    ~PaperPlaneTournamentEvent() override;

    void Initialize() override;
    void UpdateConfig(const events::MasterConfigEvent& config) override;

    std::uint32_t EventId() const override { return _metaData->EventId; }
    bool IsLevelsValid() const override;
    bool IsCanShowBanner() const override { return _backend->IsVisible(); }
    bool IsCanShowFullUi() const override { return _state->IsCanShowFullUi(); }
    bool IsPlayed() const override { return _metaData->IsActive() && IsCanShowFullUi(); }
    bool IsTerminated() const override { return _state->IsTerminated(); }
    bool CanOpenScreen() const override { return _screenOpener->IsCanTryOpenEventScreen(); }
    bool CanShowFinishPopup() const override;
    /// Its time is up, and the service is telling how it has ended, or is asked in a moment.
    bool AwaitsResult() const;
    /// Its widgets wait for one game more than its start.
    bool HasReachedWidgetLevels() const;

    void OnScreenShown() override;
    void OnFinishPopupOpen() override;
    void OnFinishPopupClosed() override;
    void RequestStartLevel(engine::Ref<engine::RectTransform> playButton) const override;

    // Its parts.
    PaperPlaneTournamentEventMetaData& MetaData() const override { return *_metaData; }
    const std::shared_ptr<PaperPlaneTournamentEventMetaData>& SharedMetaData() const { return _metaData; }
    const events::AnalyticsEventMeta& AnalyticsEventMeta() const override { return *_analyticsMeta; }
    const modules::IClock& Countdown() const override { return _countdown; }
    PaperPlaneTournamentEventProgressProvider& Progress() const override { return *_progress; }
    PaperPlaneTournamentEventBackend& Backend() const override { return *_backend; }
    PaperPlaneTournamentEventOnboarding& Onboarding() const override { return *_onboarding; }
    const PaperPlaneLooks& Looks() const override { return *_looks; }
    events::CommonEventBannerAnalytics& BannerAnalytics() const { return *_bannerAnalytics; }
    PaperPlaneTournamentEventState& State() const { return *_state; }
    widgets::NimboWidgetId WidgetId() const override;
    /// None while its package isn't registered.
    const engine::Ref<engine::Template>& Banner() const { return _registrar->Banner(); }
    /// The version that is in use.
    const events::MasterConfigEventPackage& Package(events::EventPackageType type) const;

private:
    void SelectPackages();
    void CreatePackages();
    void CreateBackend();
    void CreateState();
    events::StartConditionList ConfiguredConditions() const;
    void OnDataReceived();
    void ShowUi();
    /// Those that the service has given the player.
    void ClaimAwards() const;
    void OnTerminated();
    void TakeConfiguredDuration();

    PaperPlaneTournamentController& _module;
    events::MasterConfigEvent _config;
    const std::shared_ptr<PaperPlaneTournamentEventMetaData> _metaData;
    const std::shared_ptr<events::AnalyticsEventMeta> _analyticsMeta;
    PaperPlaneServerClock _clock;  ///< it stands still until the service has answered
    PaperPlaneCountdownClock _countdown;
    std::unique_ptr<PaperPlaneTournamentEventProgressProvider> _progress;
    std::unique_ptr<PaperPlaneTournamentEventBackend> _backend;
    std::unique_ptr<PaperPlaneTournamentEventPackagesRegistrar> _registrar;
    std::unique_ptr<events::CommonEventCheckedPackages> _packages;
    std::unique_ptr<PaperPlaneTournamentEventScreenOpener> _screenOpener;
    std::unique_ptr<PaperPlaneLooks> _looks;
    std::unique_ptr<PaperPlaneTournamentEventOnboarding> _onboarding;
    std::unique_ptr<events::CommonEventBannerAnalytics> _bannerAnalytics;
    std::unique_ptr<PaperPlaneTournamentEventState> _state;
    bool _hasBegun = false, _isFinishPopupOpen = false;

    REFLECT(PaperPlaneTournamentEvent, (engine::Tracked))
};

}  // namespace quillora::paper_plane
