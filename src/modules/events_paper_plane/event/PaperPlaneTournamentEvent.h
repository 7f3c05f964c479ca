#pragma once

#include "modules/events_core/analytics/CommonEventBannerAnalytics.h"
#include "modules/events_core/toolkit/CommonEventCheckedPackages.h"
#include "modules/events_core/toolkit/ICommonEventInstance.h"
#include "modules/events_paper_plane/Constants.h"
#include "modules/events_paper_plane/backend/PaperPlaneServerClock.h"
#include "modules/events_paper_plane/backend/PaperPlaneTournamentEventBackend.h"
#include "modules/events_paper_plane/event/PaperPlaneTournamentEventOnboarding.h"
#include "modules/events_paper_plane/event/PaperPlaneTournamentEventState.h"
#include "modules/events_paper_plane/packages/PaperPlaneTournamentEventPackagesRegistrar.h"
#include "ui/widgets/WidgetData.h"

namespace quillora::paper_plane {

class PaperPlaneTournamentController;

/// One tournament of paper planes, with all that belongs to it. It begins when the service has first told of its
/// players, and stays for as long as the game runs, also after its end.
class PaperPlaneTournamentEvent : public engine::Tracked, public events::ICommonEventInstance {
public:
    PaperPlaneTournamentEvent(events::MasterConfigEvent config,
                              std::shared_ptr<PaperPlaneTournamentEventMetaData> metaData,
                              PaperPlaneTournamentController& controller);
    ~PaperPlaneTournamentEvent() override;

    void Initialize() override;
    void UpdateConfig(const events::MasterConfigEvent& config) override;

    std::uint32_t EventId() const override { return _metaData->EventId; }
    bool IsLevelsValid() const override;
    /// The service has players, and wants it to be seen.
    bool IsCanShowBanner() const override {
        return !_backend->IsSilent() && !_backend->IsUnpublished() && _progress->HasUsers();
    }
    bool IsCanShowFullUi() const override { return _state->IsLaunched() && IsCanShowBanner(); }
    /// The time for reminders, and for a second chance after a loss.
    bool IsPlayed() const { return _metaData->IsActive() && IsCanShowFullUi(); }
    bool CanShowFinishPopup() const;
    /// Its widgets wait for one game more than its start.
    bool HasReachedWidgetLevels() const;

    /// One of the game's ordinary levels; once the event is over, the start screen.
    void RequestStartLevel(engine::Ref<engine::RectTransform> playButton) const;
    /// Those that the service has given the player.
    void ClaimAwards() const;

    // Its clocks. The first one stands still until the service has answered, see `PaperPlaneServerClock`.
    const modules::IClock& Clock() const { return _clock; }
    const modules::IClock& Countdown() const { return _countdown; }

    // Its parts.
    PaperPlaneTournamentController& Controller() const { return _controller; }
    const events::MasterConfigEvent& Config() const { return _config; }
    PaperPlaneTournamentEventMetaData& MetaData() const { return *_metaData; }
    const std::shared_ptr<PaperPlaneTournamentEventMetaData>& SharedMetaData() const { return _metaData; }
    const events::AnalyticsEventMeta& AnalyticsEventMeta() const { return *_analyticsMeta; }
    PaperPlaneTournamentEventProgressProvider& Progress() const { return *_progress; }
    PaperPlaneTournamentEventBackend& Backend() const { return *_backend; }
    PaperPlaneTournamentEventPackagesRegistrar& Registrar() const { return *_registrar; }
    events::CommonEventCheckedPackages& Packages() const { return *_packages; }
    PaperPlaneTournamentEventOnboarding& Onboarding() const { return *_onboarding; }
    events::CommonEventBannerAnalytics& BannerAnalytics() const { return *_bannerAnalytics; }
    PaperPlaneTournamentEventState& State() const { return *_state; }
    widgets::NimboWidgetId WidgetId() const;
    /// The version that is in use.
    const events::MasterConfigEventPackage& Package(events::EventPackageType type) const;

    engine::Event<> EventStateChanged;

private:
    void SelectPackages();
    void CreatePackages();
    void CreateBackend();
    void OnDataReceived();
    void TakeConfiguredDuration();

    PaperPlaneTournamentController& _controller;
    events::MasterConfigEvent _config;
    const std::shared_ptr<PaperPlaneTournamentEventMetaData> _metaData;
    const std::shared_ptr<events::AnalyticsEventMeta> _analyticsMeta;
    PaperPlaneServerClock _clock;
    PaperPlaneCountdownClock _countdown;
    std::unique_ptr<PaperPlaneTournamentEventProgressProvider> _progress;
    std::unique_ptr<PaperPlaneTournamentEventBackend> _backend;
    std::unique_ptr<PaperPlaneTournamentEventPackagesRegistrar> _registrar;
    std::unique_ptr<events::CommonEventCheckedPackages> _packages;
    std::unique_ptr<PaperPlaneTournamentEventOnboarding> _onboarding;
    std::unique_ptr<events::CommonEventBannerAnalytics> _bannerAnalytics;
    std::unique_ptr<PaperPlaneTournamentEventState> _state;
    bool _hasBegun = false;

    REFLECT(PaperPlaneTournamentEvent, (engine::Tracked))
};

}  // namespace quillora::paper_plane
