/*
 * Binds one event's configuration, saved metadata, progress, packages and state controller
 * together. Packages that pass validation reach the registrar, which hands the balance to
 * SetBalance and then lets the state controller try to launch. Completed steps come back from the
 * progress controller through OnStep, where prizes are granted. Configuration updates and records
 * from other devices are first written into the shared metadata, and only then is the state
 * controller told, since it decides from that data. Initialize must follow construction to start
 * downloads and the state logic.
 */
#include "modules/events_postcard/event/PostcardEvent.h"

#include "core/extensions/Dates.h"
#include "core/time/VTime.h"
#include "modules/events_core/packages/CommonEventPackagesInitialSelector.h"
#include "modules/events_core/services/GameServices.h"
#include "modules/events_core/toolkit/PackageUpdates.h"
#include "modules/events_postcard/PostcardController.h"
#include "modules/events_postcard/balance/BalanceHelper.h"
#include "modules/events_postcard/data/PostcardSyncData.h"
#include "modules/events_postcard/ui/PostcardEventScreenOpener.h"
#include "modules/events_postcard/ui/SubControllerUi.h"

namespace quillora::postcard {

using enum PostcardEventFlags;

// The initialisers rely on the order of the members in the class: the analytics meta and the
// prizes read _config, and the progress file is looked up by the id in _metaData.
PostcardEvent::PostcardEvent(events::MasterConfigEvent config, std::shared_ptr<PostcardEventMetaData> metaData,
                             PostcardController& controller)
    : _controller(controller),
      _config(std::move(config)),
      _metaData(std::move(metaData)),
      _analyticsMeta(
          std::make_shared<events::AnalyticsEventMeta>(*_config.Meta, Constants::TypeName, Constants::Version)),
      _dataProvider(controller.CommonData().ProgressFile(_metaData->EventId)),
      _awards(controller.Awards(), _config.Awards),
      _avatars(_config.Avatars) {
    // Must precede CreatePackages, which looks up each package in the selection that is saved
    // here.
    SelectPackages();
    _progress = std::make_unique<PostcardEventProgressController>(
        _dataProvider.Data(), _awards, _avatars,
        PostcardEventProgressController::Owner{.Save = [this] { _dataProvider.WriteAsync(); },
                                               .NewPlayRequest = [this] { return NewPlayRequest(); },
                                               .OnStep = std::bind_front(&PostcardEvent::OnStep, this)});
    // The registrar's callbacks use _state, which is made further down. That works because
    // downloads start only in Initialize.
    CreatePackages();
    ResetOnboarding();
    _screenOpener = std::make_unique<PostcardEventScreenOpener>(*this);
    _state = std::make_unique<PostcardEventStateController>(*this);
    _bannerAnalytics = std::make_unique<PostcardEventBannerAnalytics>(*this);
}

PostcardEvent::~PostcardEvent() = default;

void PostcardEvent::SelectPackages() {
    PostcardEventPackagesData& saved = _metaData->PackagesData;
    // Settles which saved versions stay in use and which wait as updates, given the configured
    // ones. The result is stored so that the next start begins from it.
    auto selection = events::CommonEventPackagesInitialSelector::SelectPackages(
        saved.Current, saved.Update, _config.Packages, _controller.Packages());
    saved = {std::move(selection.Current), std::move(selection.Update)};
    _controller.CommonData().SaveCommon();
}

void PostcardEvent::CreatePackages() {
    using enum events::EventPackageType;
    // Both callbacks capture this event, so the registrar must not outlive it; it is owned here
    // for that reason.
    _registrar = std::make_unique<PostcardEventPackagesRegistrar>(
        _controller, EventId(),
        PostcardEventPackagesRegistrar::Owner{
            .SetBalance = [this](auto balance, std::uint8_t segment) { SetBalance(std::move(balance), segment); },
            .OnRegistered = [this] { _state->TryLaunch(); }});
    const auto subject = [this](events::EventPackageType type) {
        // The package is looked up when the report is made, so it names the version in use at that
        // time.
        const auto report = [this, type](const std::string& message) {
            PostcardAnalytics::PackageInvalid(*_analyticsMeta, Package(type), message);
        };
        return events::CommonEventPackageValidator::Subject{Package(type), _controller.Packages(), report, EventId()};
    };
    // The validator asks these when it needs them, so it sees the segment and stage count of that
    // moment. The count is 0 unless the event is active.
    const PostcardValidatorLevels::Questions questions{
        .GetSegment = [this] { return GetSegment(); },
        .StagesCount = [this] { return _metaData->IsActive() ? StagesCount() : 0; },
        .ReportUnreadable =
            [this](const std::string& message) {
                PostcardAnalytics::PackageException(*_analyticsMeta, Package(Levels), message,
                                                    events::ExceptionReason::parse_error);
            }};
    using Controller = PostcardEventPackagesController;
    const std::map<events::EventPackageType, Controller::Validator> validators{
        {Banner, CreateBannerValidator(subject(Banner), *_registrar)},
        {Resources, std::make_shared<PostcardValidatorResources>(subject(Resources), *_registrar)},
        {Localization, std::make_shared<PostcardValidatorLocalization>(subject(Localization), *_registrar)},
        {Levels, std::make_shared<PostcardValidatorLevels>(subject(Levels), *_registrar, questions)}};
    const PostcardEventPackagesData& packages = _metaData->PackagesData;
    _packages = std::make_unique<Controller>(_controller.Packages(), _analyticsMeta, packages.Current, packages.Update,
                                             validators);
    _packages->PackageDownloaded.subscribe(this,
                                           [this](events::EventPackageType) { PostcardAnalytics::StateWait(*this); });
}

// Builds the onboarding from the saved steps. HotApplySyncData calls it again after it has raised
// them, because the existing object was made from the old value.
void PostcardEvent::ResetOnboarding() {
    const auto save = [this](std::uint32_t steps) {
        _dataProvider.Data().Onboarding = steps;
        _dataProvider.WriteAsync();
    };
    _onboarding = std::make_unique<PostcardEventOnboarding>(*_analyticsMeta, _dataProvider.Data().Onboarding, save);
}

/// The medal that is granted is found by its stage, the one that is shown by the balance's value for it.
void PostcardEvent::OnStep(const PostcardStep& step, std::uint32_t stage,
                           std::optional<std::uint32_t> stageTime) const {
    // Without a time no stage end is reported; the prizes below are granted all the same.
    if (stageTime) events::EventsCoreAnalytics::StageFinish(*_analyticsMeta, Segment(), stage, *stageTime);
    for (const PostcardEventBalanceReward& reward : step.Rewards)
        _controller.Rewards().ClaimReward({.RewardType = reward.Type(), .Amount = reward.Amount});
    std::optional<std::uint32_t> awardId;
    // The id is needed only for the analytics at the end; the claim itself goes by the stage.
    if (step.Award) {
        awardId = _awards.GetAwardId(stage);
        _awards.TryClaimAward(stage);
    }
    if (step.Avatar) _avatars.TryClaimAvatar(*step.Avatar);
    PostcardAnalytics::RewardsClaim(*this, awardId, step.Rewards, step.Avatar);
}

void PostcardEvent::TakeConfiguredDuration() {
    const std::uint32_t duration = _config.Meta->DurationSec;
    // Saves a write when nothing has changed, which matters as this runs at every start.
    if (_metaData->Duration == duration) return;
    _metaData->Duration = duration;
    _controller.CommonData().SaveCommon();
}

void PostcardEvent::Initialize() {
    // Comes before the state controller, which works out the finish date from the duration.
    TakeConfiguredDuration();
    _awards.Cache();
    _avatars.Cache();
    _packages->StartDownload();
    _state->Initialize();
}

void PostcardEvent::UpdateConfig(const events::MasterConfigEvent& config) {
    // A finished or terminated event keeps its last configuration, and an equal one causes no
    // work.
    if (IsTerminated() || _metaData->IsFinished() || config == _config) return;
    _config = config;
    // An active event keeps the duration it has, otherwise its finish date would move while it is
    // being played.
    if (!_metaData->IsActive()) TakeConfiguredDuration();
    _awards.UseNewAwards(config.Awards);
    _avatars.UseNewAvatars(config.Avatars);
    PostcardEventPackagesData& packages = _metaData->PackagesData;
    // Compared with the versions in use, not with those already waiting, so an update that has
    // been withdrawn drops out of the list.
    const auto updates = events::GetPackageUpdates(packages.Current, config.Packages);
    if (packages.Update != updates) {
        packages.Update = updates;
        _controller.CommonData().SaveCommon();
    }
    _packages->SetNewUpdates(updates);
    // Comes last, because the state controller rebuilds its start conditions from the new _config.
    _state->OnConfigChanged();
}

std::uint32_t PostcardEvent::FinishDate() const {
    // Stops at the largest 32-bit value instead of wrapping. With a start of 4294967000 and a
    // duration of 1000, only 295 is added, which gives 4294967295; a wrapped sum would lie far in
    // the past.
    return StartDate() + std::min(_metaData->Duration, std::numeric_limits<std::uint32_t>::max() - StartDate());
}

bool PostcardEvent::IsTimeOver() const {
    // The finish second itself counts as over.
    return core::VTime::Now() >= extensions::FromUnixTimestamp(FinishDate());
}

bool PostcardEvent::IsAvatars() const {
    // The controller, this event's configured avatars and its progress must all agree.
    return _controller.IsAvatars() && _avatars.IsAvatars() && _progress->IsAvatars();
}

std::uint8_t PostcardEvent::GetSegment() {
    // The flag tells whether a choice was made; the segment's value can't, as it has one from the
    // beginning. Once set, later answers of the controller no longer matter here.
    if (_metaData->HasFlag(SegmentSelected)) return Segment();
    _metaData->Segment = _controller.GetSegment();
    _metaData->SetFlag(SegmentSelected);
    _controller.CommonData().SaveCommon();
    return Segment();
}

const events::MasterConfigEventPackage& PostcardEvent::Package(events::EventPackageType type) const {
    return *events::GetPackage(_metaData->PackagesData.Current, type);  // a valid configuration has all four
}

void PostcardEvent::SetBalance(PostcardEventBalanceData balance, std::uint8_t segment) {
    const auto stages = static_cast<std::uint32_t>(balance.Stages.size());
    // The count is kept in the progress file, so StagesCount answers before the balance has been
    // loaded again.
    if (_dataProvider.Data().StagesCount != stages) {
        _dataProvider.Data().StagesCount = stages;
        _dataProvider.WriteAsync();
    }
    _progress->ApplyBalance(std::move(balance));
    if (_metaData->Segment != segment) {
        _metaData->Segment = segment;
        _controller.CommonData().SaveCommon();
    }
    // Raised last, so that listeners find the new balance and segment in place.
    _controller.Processor().InvokeLevelsValidated(EventId(), segment);
}

engine::Ref<engine::Sprite> PostcardEvent::GetCustomAward(std::uint32_t stageId) const {
    // Without a registered bundle there is no path to look under. A missing sprite list or a stage
    // without an entry also gives null.
    if (!Bundle()) return nullptr;
    const auto& package = Package(events::EventPackageType::Resources);
    const auto pictures = _controller.Packages().GetBundleResource<PostcardEventPostcardSpritesScriptable>(
        package.PackageType, package.PackageId, EventId(), Bundle()->PostcardsPath);
    if (!pictures) return nullptr;
    const auto found = std::ranges::find(pictures->AwardsSprites, static_cast<int>(stageId), &QualityAward::Quality);
    return found == pictures->AwardsSprites.end() ? nullptr : found->Sprite;
}

NextLevels PostcardEvent::GetNextLevels(std::uint32_t limit) const {
    using enum NextLevelRequestStatus;
    if (_metaData->IsFinished()) return {EventFinished, {}};
    // An award that is still to be watched holds back further levels, even if the progress has
    // some to offer.
    if (_progress->IsUnwatchedAward()) return {StageComplete, {}};
    auto levels = _progress->GetNextLevels(limit);
    // An empty list is reported as a complete stage, so Success comes with at least one level.
    return {levels.empty() ? StageComplete : Success, std::move(levels)};
}

events::EventPlayRequest PostcardEvent::NewPlayRequest() const {
    return {.EventType = Constants::EventTypeId,
            .EventId = EventId(),
            .EventAnalyticsId = _analyticsMeta->AnalyticsId,
            .Segment = Segment(),
            .LevelMode = IsEventUniversal() ? events::EventLevelMode::Universal : events::EventLevelMode::Self};
}

void PostcardEvent::RequestStartLevel(std::uint32_t globalIndex, std::uint32_t stageIndex, std::uint32_t localIndex,
                                      engine::Ref<engine::RectTransform> playButton) const {
    events::EventPlayRequest request = _progress->GetPlayRequest(globalIndex, stageIndex, localIndex);
    // The rest of the request comes from the progress controller, which builds on NewPlayRequest.
    request.PlayButton = std::move(playButton);
    _controller.Levels().RequestLevelStart.raise(request);
}

void PostcardEvent::RequestStartAnyLevel() const {
    _controller.Levels().RequestLevelStart.raise(NewPlayRequest());
}

void PostcardEvent::ShowRewardsPopup(std::function<void()> onClosed) {
    // Rewards, award and avatar are read into locals before the step is marked as watched, because
    // afterwards the progress no longer offers them as unwatched.
    auto rewards = BalanceHelper::SumByType(_progress->UnwatchedRewards());
    // Types that can't be shown are only left out of the popup; OnStep has granted them already.
    std::erase_if(rewards, [this](const auto& reward) { return !_controller.Rewards().CanShowReward(reward.Type()); });
    const auto award = _progress->UnwatchedAward(), avatar = _progress->UnwatchedAvatar();
    _progress->ApplyWatchedStep();
    if (rewards.empty() && !award && !avatar) return;

    // The popups form a chain: rewards, then avatar, then this. Completion is thus announced after
    // the last popup has closed, not behind an open one.
    const auto close = [this, onClosed = std::move(onClosed)] {
        if (_progress->IsComplete()) _progress->CompleteCall();
        if (onClosed) onClosed();
    };
    // Without an avatar, or if its popup doesn't open, the chain goes straight on to close.
    const auto showAvatar = [this, avatar, close] {
        if (!IsAvatars() || !avatar ||
            !_controller.Ui().OpenRewardAvatarPopup(*this, avatar, {.Placement = "ge_screen", .OnClosed = close}))
            close();
    };
    // With only an avatar to show, the first popup is skipped. If the popup can't open, its
    // OnClosed won't carry the chain on, so showAvatar is called directly.
    if ((rewards.empty() && !award) ||
        !_controller.Ui().OpenRewardPopup(*this, award, rewards, {.Placement = "ge_screen", .OnClosed = showAvatar}))
        showAvatar();
}

bool PostcardEvent::TryShowFinishPopupFromStartScreen(std::function<void()> onDone) {
    // FinishPopupShown keeps the popup from appearing twice, also after a restart, since it is
    // part of the saved flags.
    if (!_metaData->IsFinished() || !IsCanShowFullUi() || _metaData->HasFlag(FinishPopupShown) || IsTerminated())
        return false;
    events::PopupOpening opening{.Placement = "g_startscreen"};
    opening.OnOpen = [this] { _state->OnFinishPopupOpen(); };
    opening.OnClosed = [this, onDone = std::move(onDone)] {
        _state->OnFinishPopupClosed();
        if (onDone) onDone();
    };
    SubControllerUi& ui = _controller.Ui();
    return _metaData->IsWon() ? ui.OpenFinishPopupWin(*this, opening) : ui.OpenFinishPopupLose(*this, opening);
}

// Merges another device's snapshot: metadata first, then onboarding and levels, then saving, and
// last the state controller and analytics. The old values are copied at the top, because later
// steps compare against them.
void PostcardEvent::HotApplySyncData(const PostcardCurrentEventSyncData& record) {
    // A record without a chosen segment has no progress that could be matched to a balance.
    if (!HasFlag(record.Flags, SegmentSelected)) return;
    const PostcardEventMetaBase before = *_metaData;
    const PostcardAnalytics::Standing standingBefore{_progress->CurrentLevelIndexGlobal(),
                                                     _progress->CurrentStageIndex(), before.Segment};
    // A local 0 means not set and yields to the other value. Otherwise the lower one wins: ours
    // 700 and theirs 500 give 500.
    const auto lower = [](std::uint32_t ours, std::uint32_t theirs) {
        return ours == 0 ? theirs : std::min(ours, theirs);
    };
    _metaData->Flags = record.Flags;
    _metaData->GeneralState = record.GeneralState;
    _metaData->FinishReason = record.FinishReason;
    _metaData->StartDate = lower(before.StartDate, record.StartDate);
    _metaData->Duration = lower(before.Duration, record.Duration);
    // Marks conditions that were passed on the other device only. The state controller uses it to
    // hold such an event back while the configuration makes a launch impossible.
    if (!before.HasFlag(ConditionsPassed) && _metaData->HasFlag(ConditionsPassed))
        _metaData->SetFlag(ConditionsPassedFromSync);

    PostcardEventData& saved = _dataProvider.Data();
    if (record.Onboarding > saved.Onboarding) {
        saved.Onboarding = record.Onboarding;
        ResetOnboarding();
    }
    // Completion on either device counts and is never taken back here.
    saved.ProgressData.IsCompleted |= record.IsCompleted;
    // Asks the copy, as the flags in _metaData have been overwritten and contain SegmentSelected
    // by now. Without an own segment the other device's is simply adopted.
    if (before.HasFlag(SegmentSelected))
        MergeProgress(record);
    else
        _metaData->Segment = record.Segment;
    _controller.CommonData().SaveCommon();
    _progress->Save();

    // Gets the state from before the merge, to tell an event that is new here from one that was
    // already running.
    _state->OnSynchronized(before);
    PostcardAnalytics::OnSyncCurrent(record.EventId, record.GeneralState,
                                     {_progress->CurrentLevelIndexGlobal(), record.CurrentStageIndex, record.Segment},
                                     standingBefore);
}

/// The higher segment wins, if this device has its balance.
void PostcardEvent::MergeProgress(const PostcardCurrentEventSyncData& record) {
    // Progress made on a lower segment is dropped, and the local one stays as it is.
    if (record.Segment < Segment()) return;
    // Both sides count on the same balance, so the levels can be merged one with another and the
    // totals counted again.
    if (record.Segment == Segment()) {
        _progress->HotMergeBySyncData(record, _controller.IsSyncLevelsInProgress());
        return _progress->FillCommonData(PostcardEventProgressController::Count::Anew);
    }
    // Read before anything is changed: if the balance is missing or invalid, the old segment,
    // progress and balance still belong together.
    auto balance = _packages->ValidatorLevels().TryReadAndValidateBalances(record.Segment);
    if (!balance) return;
    _metaData->Segment = record.Segment;
    // The progress is replaced first, so that applying the balance counts the new levels and not
    // the old ones.
    _progress->HotOverrideBySyncData(record, _controller.IsSyncLevelsInProgress());
    _progress->ApplyBalance(std::move(*balance), PostcardEventProgressController::Count::Anew);
}

}  // namespace quillora::postcard
