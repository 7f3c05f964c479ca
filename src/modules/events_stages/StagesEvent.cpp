#include "modules/events_stages/StagesEvent.h"

#include "core/extensions/Dates.h"
#include "core/time/VTime.h"
#include "engine/app/Application.h"
#include "engine/platform/Saves.h"
#include "modules/events_core/conditions/SubControllerStartConditions.h"
#include "modules/events_core/services/GameServices.h"
#include "modules/events_core/toolkit/ErrorTexts.h"
#include "modules/events_core/ui/SubControllerUi.h"
#include "modules/events_stages/StagesController.h"
#include "modules/events_stages/balance/FoundPlace.h"

namespace quillora::stages {

using Analytics = events::EventsCoreAnalytics;
using events::EventPackageType;

namespace {

/// Seconds after its end for which an event waits for its last popup to be seen.
constexpr std::uint32_t PopupStays = 2880 * 60;

std::uint32_t Now() {
    return extensions::ToUnixTimestamp(core::VTime::Now());
}

/// Without running over.
std::uint32_t Later(std::uint32_t time, std::uint32_t seconds) {
    return time + std::min(seconds, std::numeric_limits<std::uint32_t>::max() - time);
}

}  // namespace

StagesEvent::StagesEvent(StagesController& controller, events::MasterConfigEvent config)
    : _controller(controller),
      _config(std::move(config)),
      _analyticsMeta(std::make_shared<events::AnalyticsEventMeta>(
          controller.Type().Describe(_config.Meta->AnalyticsId, _config.Meta.value().EventId))),
      _saved(controller.Files().OpenEvent(_config.Meta->EventId)),
      _startConditions(ConfiguredConditions()),
      _packages(CreatePackages()) {
    const auto saveSteps = [this](std::uint32_t steps) {
        Saved().OnboardingValue = steps;
        Save();
    };
    _onboarding =
        std::make_unique<events::CommonEventOnboardingController>(*_analyticsMeta, Saved().OnboardingValue, saveSteps);
    _bannerAnalytics = std::make_unique<events::CommonEventBannerAnalytics>(*_analyticsMeta,
                                                                            [this] { return Saved().ContentSegment; });
    _startConditions.Reached.subscribe(this, &StagesEvent::OnStartConditionsReached);
}

StagesEvent::~StagesEvent() = default;

std::unique_ptr<EventPackages> StagesEvent::CreatePackages() {
    const events::EventInitializationData& core = _controller.CoreInitializationData();
    return std::make_unique<EventPackages>(
        _analyticsMeta, _controller.Files().OpenPackages(EventId()),
        EventPackages::Services{.Kind = _controller.Type(),
                                .Packages = *core.Packages,
                                .Localization = *core.Localization,
                                .Themes = *core.Themes,
                                .Sounds = _controller.Sounds()},
        EventPackages::Owner{.OnArrived = [this](EventPackageType type) { OnPackageArrived(type); },
                             .TakeLevels = [this](bool isNew) { return TakeLevels(isNew); },
                             .TakeTable = [this](const StagedResourcesData& table) { TakeTable(table); },
                             .ShowWhatIsReady =
                                 [this] {
                                     _controller.Banner().RequestShowBanner(*this);
                                     RequestShowPopup();
                                 }});
}

void StagesEvent::OnPackageArrived(EventPackageType type) {
    const bool isAwaited = State() == RunState::Wait || State() == RunState::Active;
    if (isAwaited && IsFirstArrival(type)) ReportState();
}

void StagesEvent::RequestShowPopup() const {
    if (_packages->IsAllLoaded()) _controller.CoreInitializationData().Ui->RequestShowPopup();
}

void StagesEvent::PlayClickSound() const {
    _controller.PlayClickSound(EventId());
}

void StagesEvent::SaveAndWait() const {
    _saved->SaveAndWait();
    _packages->SaveAndWait();
}

// ---- Its life

void StagesEvent::Initialize() {
    SetIsDropped(false);
    _packages->SetConfigured(_config.Packages);
    _packages->Select();
    FindPlace();
    UpdateVariant();
    if (IsAlive()) {
        ChooseSegment();
        TrySetBalance();  // levels count also while another package is missing
    }
    EnterState();
    if (State() != RunState::New) return;
    ReportState();
    SetState(RunState::Wait);
}

void StagesEvent::UpdateConfig(const events::MasterConfigEvent& config) {
    SetIsDropped(false);
    const bool isSame = config.Meta == _config.Meta;
    _config = config;
    _packages->SetConfigured(config.Packages);
    if (isSame) return;
    if (State() == RunState::Wait) _startConditions.Restart(ConfiguredConditions());
    if (!IsRunning() || (State() == RunState::Completed && _controller.Type().KeepsEndOfWon)) return;
    SetFinishTime();
    Save();
    EnterState();
    if (IsRunning()) StateChanged.raise(State());
}

void StagesEvent::UpdateVariant() {
    const std::uint32_t variant = _controller.CoreInitializationData().Client->GetActiveVariant(_controller.Type().Id);
    if (Saved().IsWon || variant == Saved().VariantIndex) return;
    Saved().VariantIndex = variant;
    Save();
    OnVariantChanged();
}

events::StartConditionList StagesEvent::ConfiguredConditions() const {
    return _controller.CoreInitializationData()
        .StartConditions->GetConditions(_config.Meta->StartConditions, _controller.Type().Id, EventId())
        .Conditions;
}

void StagesEvent::OnStartConditionsReached() {
    SavedEvent& saved = Saved();
    if (State() != RunState::Wait) return;
    saved.StartTime = extensions::ToUnixTimestamp(_startConditions.TryGetStartDate().value_or(core::VTime::Now()));
    SetFinishTime();
    ChooseSegment();
    _isSkipped = IsFinishedByTime();
    if (_packages->IsDownloaded(EventPackageType::Levels)) TrySetBalance();
    SetState(RunState::Active);
    _controller.CoreInitializationData().Awards->CacheAwards(_config.Awards);
}

void StagesEvent::ForceStart() {
    OnStartConditionsReached();
    _packages->DownloadBanner();
}

void StagesEvent::ChooseSegment() {
    if (std::exchange(Saved().IsSegmentSet, true)) return;
    Saved().ContentSegment = _controller.GetSegment();
    Save();
}

void StagesEvent::SetFinishTime() {
    Saved().FinishTime = Later(Saved().StartTime, _config.Meta->DurationSec);
}

bool StagesEvent::IsFinishedByTime() const {
    const SavedEvent& saved = Saved();
    const bool hasEnd = _controller.Type().NeedsDuration ? saved.FinishTime != saved.StartTime : saved.FinishTime != 0;
    return hasEnd && saved.FinishTime <= Now();
}

bool StagesEvent::IsAutoFinishedByTime() const {
    return IsFinishedByTime() && Later(Saved().FinishTime, PopupStays) < Now();
}

std::uint32_t StagesEvent::SecondsFromStart() const {
    const std::uint32_t now = Now();
    return now - std::min(now, Saved().StartTime);
}

void StagesEvent::SetState(RunState state, bool isAutoFinished) {
    if (State() == state) return;
    // Its files go only together with the note that it is gone, or it would begin afresh.
    const auto deed = IsGone(state) ? engine::app().saves().together() : engine::AtEnd();
    Saved().State = state;
    Save();
    ReportState(isAutoFinished);
    _controller.Processor().OnStateChanged(*this);
    StateChanged.raise(state);
    EnterState();
}

void StagesEvent::EnterState() {
    using enum RunState;
    _finish.Stop();
    _disappearance.Stop();
    const RunState state = State();
    if (state == New || state == Wait || IsGone(state)) _controller.Banner().RequestHideBanner(EventId());
    if (state == Wait) return _startConditions.Start();
    if (state == New) return;
    _startConditions.Abort();
    if (IsGone(state)) {
        _packages->Clear();
        return _saved->Delete();
    }
    if (state == Finished && !IsFinishPopupDue()) return End();  // the game was closed while it was open
    _controller.Banner().RequestShowBanner(*this);
    if (state == Finished)
        _disappearance.Start(Later(Saved().FinishTime, PopupStays), [this] {
            if (IsFinishedByTime()) End(_controller.Type().RepeatsTimeout);
        });
    else
        _finish.Start(Saved().FinishTime, [this] { OnTimeUp(); });
    if (State() == state && state != Completed) RequestShowPopup();
}

void StagesEvent::OnTimeUp() {
    if (IsAutoFinishedByTime() || !IsFinishPopupDue()) return End(IsAutoFinishedByTime());
    SetState(RunState::Finished);
}

void StagesEvent::End(bool isAutoFinished) {
    if (IsGone(State())) return;
    const SavedEvent& saved = Saved();
    const bool isEndOfWin = saved.IsWon && !_controller.Type().ReportsWinAtOnce;
    const char* reason = _isSkipped ? "skipped" : isEndOfWin ? "win" : "time";
    const bool isKnown = IsLevelsValid() || !_controller.Type().EndNeedsBalance;
    const std::uint32_t segment = isKnown ? saved.ContentSegment : 0, stage = isKnown ? Stage() : 0;
    const bool isReported = IsEndReported();
    SetState(RunState::Disappeared, isAutoFinished);
    if (!isReported) Analytics::EventFinish(*_analyticsMeta, reason, segment, stage);
}

void StagesEvent::SetIsDropped(bool isDropped) {
    if (std::exchange(Saved().IsDisappearedFromConfig, isDropped) != isDropped) Save();
}

void StagesEvent::OnDropped() {
    const SavedEvent& saved = Saved();
    const bool isKept = _controller.Type().KeepsDropped;
    if (isKept) SetIsDropped(true);
    if (State() != RunState::Finished) {
        if (!isKept || !IsRunning()) SetState(RunState::DisappearedFromConfig);
    } else if (!isKept || !(saved.IsBannerShown || saved.IsWidgetShown)) {
        SetState(RunState::Disappeared);
    }
}

void StagesEvent::ReportState(bool isAutoFinished) const {
    using enum RunState;
    using Name = events::EventState;
    const RunState state = State();
    const auto report = [&](const events::AnalyticsName& name, const std::string& message = {}) {
        Analytics::EventStateChanged(name, *_analyticsMeta, Saved().ContentSegment, message);
    };
    if (state == New) return report(Name::new_);
    if (state == DisappearedFromConfig) return report(Name::disappeared);
    if (state == Completed) return report(Name::completed);
    if (state == Finished || state == Disappeared) {
        if (state == Finished || isAutoFinished) report(NameOfTimeout(), _isSkipped ? "skipped" : "");
        return;
    }
    if (state == Active && _isSkipped) return;
    events::ErrorTexts missing;
    if (state == Wait) missing.Add("wait_condition");
    if (!_packages->IsDownloaded(EventPackageType::Banner)) missing.Add("download_banner");
    if (!_packages->IsDownloaded(EventPackageType::Resources)) missing.Add("download_packs");
    if (!_packages->IsDownloaded(EventPackageType::Levels)) missing.Add("download_levels");
    report(missing.Joined().empty() ? Name::active : Name::wait, missing.Joined());
}

void StagesEvent::OnBannerShown() {
    if (std::exchange(Saved().IsBannerShown, true)) return;
    Save();
    if (!_isSkipped) Analytics::EventStart(*_analyticsMeta, Saved().ContentSegment);
}

widgets::NimboWidgetId StagesEvent::WidgetId() const {
    return {_controller.CoreInitializationData().Ui->GetSystemId(), _controller.Type().Id, EventId()};
}

// ---- Its levels

float StagesEvent::Progress() const {
    if (Saved().IsWon) return 1;
    return LevelsCount() > 0 ? static_cast<float>(CurrentLevelIndex()) / LevelsCount() : 0;
}

events::EventPlayRequest StagesEvent::PlayRequest(const StagedLevel* anyLevel) const {
    events::EventPlayRequest request{.EventType = _controller.Type().Id,
                                     .EventId = EventId(),
                                     .EventAnalyticsId = _analyticsMeta->AnalyticsId,
                                     .Segment = Saved().ContentSegment,
                                     .LevelNum = static_cast<std::uint32_t>(CurrentLevelIndex() + 1)};
    request.SetUseAnyLevel(LevelsMode() == LevelsMode::AnyLevel);
    const StagedLevel* level = request.UseAnyLevel() ? anyLevel : &LevelAt(CurrentLevelIndex());
    if (!request.UseAnyLevel()) request.Progress = Position().CurrentLevelProgress;
    if (!level) return request;
    request.LevelId = level->LevelId;
    request.Difficulty = level->Difficulty;
    return request;
}

void StagesEvent::RequestLevel(engine::Ref<engine::RectTransform> playButton) const {
    if (!IsLevelsValid()) return;
    events::EventPlayRequest request = PlayRequest();
    request.PlayButton = std::move(playButton);
    _controller.Levels().RequestLevelStart.raise(request);
}

void StagesEvent::SetLevelProgress(float progress) {
    if (Position().CurrentLevelProgress == progress) return;
    Position().CurrentLevelProgress = progress;
    Save();
}

void StagesEvent::CompleteLevel() {
    if (!IsLevelsValid() || Saved().IsWon) return;
    const int index = CurrentLevelIndex();
    _onboarding->LevelFinished();
    OnLevelCompleted(index);
    if (index + 1 < LevelsCount()) return SetCurrentLevel(index + 1);
    Saved().IsWon = true;
    Save();
    if (State() != RunState::Finished) SetState(RunState::Completed);
    OnWon();
    if (_controller.Type().ReportsWinAtOnce)
        Analytics::EventFinish(*_analyticsMeta, events::EventFinishReason::win, Saved().ContentSegment, Stage());
}

bool StagesEvent::TakeLevels(bool) {
    return !IsAlive() || TrySetBalance();  // an event that still waits reads them when it begins
}

void StagesEvent::SetCurrentLevel(int index, float progress) {
    LevelPosition& place = Position();
    place.CurrentLevelIndex = index;
    place.CurrentLevelId = LevelAt(index).LevelId;
    place.CurrentLevelProgress = progress;
    Save();
}

void StagesEvent::FindPlace(bool canComplete) {
    if (!IsLevelsValid()) return;
    std::vector<std::string> ids;
    for (int i = 0; i < LevelsCount(); ++i) ids.push_back(LevelAt(i).LevelId);
    const LevelPosition before = Position();
    const FoundPlace place = stages::FindPlace(before, ids);
    if (place.Index == before.CurrentLevelIndex && place.IsSameLevel) return;
    Position().LastAwardedLevelIndex = std::min(before.LastAwardedLevelIndex, LevelsCount() - 1);
    SetCurrentLevel(place.Index, place.IsSameLevel ? before.CurrentLevelProgress : 0);
    OnPlaceMoved();
    if (place.WasPastEnd && canComplete) CompleteLevel();
}

}  // namespace quillora::stages
