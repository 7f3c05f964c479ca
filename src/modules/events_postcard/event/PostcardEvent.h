#pragma once

#include "modules/events_core/toolkit/CommonEventOnboardingController.h"
#include "modules/events_core/toolkit/ICommonEventInstance.h"
#include "modules/events_postcard/NextLevels.h"
#include "modules/events_postcard/PostcardAnalytics.h"
#include "modules/events_postcard/data/SubControllerCommonData.h"
#include "modules/events_postcard/event/PostcardEventStateController.h"
#include "modules/events_postcard/packages/PostcardEventPackagesController.h"
#include "modules/events_postcard/packages/PostcardEventPackagesRegistrar.h"
#include "modules/events_postcard/progress/PostcardEventPrizes.h"
#include "modules/events_postcard/progress/PostcardEventProgressController.h"

namespace quillora::postcard {

class PostcardController;
class PostcardEventScreenOpener;

class PostcardEventOnboarding : public events::CommonEventOnboardingController {
public:
    using CommonEventOnboardingController::CommonEventOnboardingController;

    /// For a step that is reported with a suffix.
    void UpdateAndSendAnalytics(Step step, const std::string& part) {
        Update({step, Steps().TutorialStep}, std::to_string(step) + part);
    }
};

/// One series of postcards, with all that belongs to it. It lives as long as the controller, also once it has been
/// terminated, so that views may hold on to it.
class PostcardEvent : public engine::Tracked, public events::ICommonEventInstance {
public:
    PostcardEvent(events::MasterConfigEvent config, std::shared_ptr<PostcardEventMetaData> metaData,
                  PostcardController& controller);
    ~PostcardEvent() override;

    void Initialize() override;
    /// Once it is active it keeps its duration, and newer packages wait for the next start.
    void UpdateConfig(const events::MasterConfigEvent& config) override;
    /// Merges what another device knows of it.
    void HotApplySyncData(const PostcardCurrentEventSyncData& record);

    std::uint32_t EventId() const override { return _metaData->EventId; }
    PostcardGeneralState GeneralState() const { return _metaData->GeneralState; }
    std::uint32_t StartDate() const { return _metaData->StartDate; }
    std::uint32_t FinishDate() const;
    /// By the clock, whatever its state.
    bool IsTimeOver() const;
    bool IsTerminated() const { return _state->IsTerminated(); }
    bool IsCanShowBanner() const override { return _state->IsCanShowBanner(); }
    bool IsCanShowFullUi() const override { return _state->IsCanShowFullUi(); }
    bool IsLevelsValid() const override { return _packages->ValidatorLevels().IsPackageValid(); }
    bool IsEventUniversal() const { return _progress->IsEventUniversal(); }
    bool IsLevelPreview() const { return _progress->IsPreview(); }
    bool IsAvatars() const;
    /// None while there is none to win.
    std::optional<PostcardEventProgressController::AvatarProgress> GetCurrentAvatarProgress() const {
        return IsAvatars() ? _progress->GetCurrentAvatarProgress() : std::nullopt;
    }
    std::uint32_t StagesCount() const { return _dataProvider.Data().StagesCount; }
    std::uint8_t Segment() const { return _metaData->Segment; }
    /// The first call asks the game, and fixes it for this event.
    std::uint8_t GetSegment();

    // What its packages hold.
    /// The version that is in use.
    const events::MasterConfigEventPackage& Package(events::EventPackageType type) const;
    const engine::Ref<engine::Template>& Banner() const { return _registrar->Banner(); }
    const engine::Ref<PostcardEventBundleData>& Bundle() const { return _registrar->Bundle(); }
    void SetBalance(PostcardEventBalanceData balance, std::uint8_t segment);
    /// A stage's picture; may be none.
    engine::Ref<engine::Sprite> GetCustomAward(std::uint32_t stageId) const;

    // Playing.
    NextLevels GetNextLevels(std::uint32_t limit) const;
    /// With all that names the event, and nothing of a level.
    events::EventPlayRequest NewPlayRequest() const;
    void RequestStartLevel(std::uint32_t globalIndex, std::uint32_t stageIndex, std::uint32_t localIndex,
                           engine::Ref<engine::RectTransform> playButton) const;
    void RequestStartAnyLevel() const;

    // Popups.
    /// Marks the unwatched step as watched and shows what it granted. `onClosed` follows, also when the popup can't
    /// open; but not when there was nothing to show.
    void ShowRewardsPopup(std::function<void()> onClosed);
    /// The last popup, if it is due. Only when it has opened is `onDone` called.
    bool TryShowFinishPopupFromStartScreen(std::function<void()> onDone);

    // Its parts.
    PostcardController& Controller() const { return _controller; }
    const events::MasterConfigEvent& Config() const { return _config; }
    PostcardEventMetaData& MetaData() const { return *_metaData; }
    const std::shared_ptr<PostcardEventMetaData>& SharedMetaData() const { return _metaData; }
    const events::AnalyticsEventMeta& AnalyticsEventMeta() const { return *_analyticsMeta; }
    PostcardEventDataProvider& DataProvider() const { return _dataProvider; }
    PostcardEventStateController& StateController() const { return *_state; }
    PostcardEventProgressController& Progress() const { return *_progress; }
    PostcardEventPackagesRegistrar& PackagesRegistrar() const { return *_registrar; }
    PostcardEventPackagesController& PackagesController() const { return *_packages; }
    const PostcardEventAwardsController& EventAwardsController() const { return _awards; }
    const PostcardEventAvatarsController& EventAvatarsController() const { return _avatars; }
    PostcardEventOnboarding& Onboarding() const { return *_onboarding; }
    PostcardEventScreenOpener& ScreenOpener() const { return *_screenOpener; }
    PostcardEventBannerAnalytics& BannerAnalytics() const { return *_bannerAnalytics; }

    /// Its state, or what its views show.
    engine::Event<> EventStateChanged;
    engine::Event<> EventTerminated;

private:
    void SelectPackages();
    void CreatePackages();
    void TakeConfiguredDuration();
    void ResetOnboarding();
    /// Grants its prizes.
    void OnStep(const PostcardStep& step, std::uint32_t stage, std::optional<std::uint32_t> stageTime) const;
    void MergeProgress(const PostcardCurrentEventSyncData& record);

    PostcardController& _controller;
    events::MasterConfigEvent _config;
    const std::shared_ptr<PostcardEventMetaData> _metaData;
    const std::shared_ptr<events::AnalyticsEventMeta> _analyticsMeta;
    PostcardEventDataProvider& _dataProvider;
    PostcardEventAwardsController _awards;
    PostcardEventAvatarsController _avatars;
    std::unique_ptr<PostcardEventProgressController> _progress;
    std::unique_ptr<PostcardEventPackagesRegistrar> _registrar;
    std::unique_ptr<PostcardEventPackagesController> _packages;
    std::unique_ptr<PostcardEventOnboarding> _onboarding;
    std::unique_ptr<PostcardEventScreenOpener> _screenOpener;
    std::unique_ptr<PostcardEventStateController> _state;
    std::unique_ptr<PostcardEventBannerAnalytics> _bannerAnalytics;
};

}  // namespace quillora::postcard
