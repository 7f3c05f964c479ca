#include "modules/events_paper_plane/event/PaperPlaneTournamentEvent.h"

#include "core/extensions/Dates.h"
#include "modules/events_core/conditions/SubControllerStartConditions.h"
#include "modules/events_core/packages/CommonEventPackagesInitialSelector.h"
#include "modules/events_core/services/GameServices.h"
#include "modules/events_core/toolkit/PackageUpdates.h"
#include "modules/events_paper_plane/PaperPlaneTournamentAnalytics.h"
#include "modules/events_paper_plane/PaperPlaneTournamentController.h"
#include "modules/events_paper_plane/event/PaperPlaneTournamentStartConditionDateUtc.h"
#include "modules/events_paper_plane/packages/PaperPlaneTournamentValidators.h"

namespace quillora::paper_plane {

using Analytics = PaperPlaneTournamentAnalytics;
using events::EventPackageType;

PaperPlaneTournamentEvent::PaperPlaneTournamentEvent(events::MasterConfigEvent config,
                                                     std::shared_ptr<PaperPlaneTournamentEventMetaData> metaData,
                                                     PaperPlaneTournamentController& module)
    : _module(module),
      _config(std::move(config)),
      _metaData(std::move(metaData)),
      _analyticsMeta(
          std::make_shared<events::AnalyticsEventMeta>(*_config.Meta, Constants::TypeName, Constants::Version)),
      _clock(_metaData),
      _countdown(_metaData) {
    TakeConfiguredDuration();
    SelectPackages();
    _progress = std::make_unique<PaperPlaneTournamentEventProgressProvider>(
        module.CommonData().ProgressFile(EventId()), _metaData,
        [this](const auto& earned) { Analytics::LevelEarned(*_analyticsMeta, *_progress, earned); });
    CreatePackages();
    CreateBackend();
    _onboarding = std::make_unique<PaperPlaneTournamentEventOnboarding>(*_analyticsMeta, _progress->Data().Onboarding,
                                                                        [this](std::uint32_t steps) {
                                                                            _progress->Data().Onboarding = steps;
                                                                            _progress->Save();
                                                                        });
    _bannerAnalytics = std::make_unique<PaperPlaneTournamentEventBannerAnalytics>(*_analyticsMeta);
    CreateState();
}

PaperPlaneTournamentEvent::~PaperPlaneTournamentEvent() = default;

void PaperPlaneTournamentEvent::SelectPackages() {
    PaperPlaneTournamentEventPackagesData& saved = _metaData->PackagesData;
    auto selection = events::CommonEventPackagesInitialSelector::SelectPackages(
        saved.Current, saved.Update, _config.Packages, *_module.CoreInitializationData().Packages);
    saved = {std::move(selection.Current), std::move(selection.Update)};
    _module.CommonData().SaveCommon();
}

void PaperPlaneTournamentEvent::CreatePackages() {
    const events::EventInitializationData& core = _module.CoreInitializationData();
    _registrar = std::make_unique<PaperPlaneTournamentEventPackagesRegistrar>(
        EventId(),
        PaperPlaneTournamentEventPackagesRegistrar::Services{
            .Localization = *core.Localization, .Themes = _module.Themes(), .Ui = *core.Ui},
        PaperPlaneTournamentEventPackagesRegistrar::Owner{
            .ApplyBalance = [this](const auto& balance) { _progress->ApplyBalance(balance); },
            .OnRegistered = [this] { _state->TryLaunch(); }});
    std::map<EventPackageType, events::CommonEventCheckedPackages::Validator> validators;
    for (const EventPackageType type : PackageTypes)
        validators[type] = CreateValidator(
            {Package(type), *core.Packages,
             [this, type](const std::string& message) { Analytics::PackageInvalid(EventId(), Package(type), message); },
             EventId()},
            *_registrar);
    const PaperPlaneTournamentEventPackagesData& packages = _metaData->PackagesData;
    _packages = std::make_unique<events::CommonEventCheckedPackages>(*core.Packages, _analyticsMeta, packages.Current,
                                                                     packages.Update, validators);
    _packages->PackageDownloaded.subscribe(this,
                                           [this](EventPackageType) { Analytics::StateWait(*_metaData, *_packages); });
    _screenOpener = std::make_unique<PaperPlaneTournamentEventScreenOpener>(*this, *_packages, *_metaData);
    _looks =
        std::make_unique<PaperPlaneLooks>(EventId(), Package(EventPackageType::Resources), *_registrar, *core.Packages,
                                          _module.Themes(), _module.Game().Settings->TmpFontFileLatin);
}

void PaperPlaneTournamentEvent::CreateBackend() {
    const PaperPlaneTournamentControllerInitializationData& game = _module.Game();
    _backend = std::make_unique<PaperPlaneTournamentEventBackend>(
        _metaData, *_progress,
        PaperPlaneTournamentEventBackend::Services{.Network = game.Network,
                                                   .AppController = game.AppController,
                                                   .AbController = game.AbController,
                                                   .Address = game.Settings->ServiceAddress,
                                                   .SaveMetaData = [this] { _module.CommonData().SaveCommon(); }});
    _backend->ServerTimeUpdated.subscribe(this, [this] { _clock.Anchor(); });
    _backend->DataReceived.subscribe(this, &PaperPlaneTournamentEvent::OnDataReceived);
    _backend->Unpublished.subscribe(this, [this] { _state->ForceTerminate(); });
    _progress->LevelComplete.subscribe(this, [this] { _backend->RequestData(false); });
}

void PaperPlaneTournamentEvent::CreateState() {
    _state = std::make_unique<PaperPlaneTournamentEventState>(
        PaperPlaneTournamentEventState::Parts{.MetaData = *_metaData,
                                              .AnalyticsMeta = *_analyticsMeta,
                                              .Clock = _clock,
                                              .Progress = *_progress,
                                              .Backend = *_backend,
                                              .Registrar = *_registrar,
                                              .Packages = *_packages},
        ConfiguredConditions(),
        PaperPlaneTournamentEventState::Owner{
            .Save = [this] { _module.CommonData().SaveCommon(); },
            .OnChanged = [this] { EventStateChanged.raise(); },
            .OnLaunched = [this] { _module.Processor().InvokeLaunched(EventId(), 0); },
            .ShowUi = [this] { ShowUi(); },
            .ClaimAwards = [this] { ClaimAwards(); },
            .ShowFinishPopup = [this] { _module.Ui().RequestShowFinishPopup(); },
            .OnTerminated = [this] { OnTerminated(); }});
}

events::StartConditionList PaperPlaneTournamentEvent::ConfiguredConditions() const {
    const auto& configured = _config.Meta->StartConditions;
    auto conditions = _module.CoreInitializationData()
                          .StartConditions->GetConditions(configured, Constants::EventTypeId, EventId())
                          .Conditions;
    const auto* date = configured.find(static_cast<std::uint32_t>(events::EventConditionType::DateUtc));
    for (auto& condition : conditions)
        if (date && dynamic_cast<events::EventStartConditionDateUtc*>(condition.get()))
            condition = std::make_shared<PaperPlaneTournamentStartConditionDateUtc>(*date, _clock);
    return conditions;
}

void PaperPlaneTournamentEvent::TakeConfiguredDuration() {
    if (_metaData->Duration == _config.Meta->DurationSec) return;
    _metaData->Duration = _config.Meta->DurationSec;
    _module.CommonData().SaveCommon();
}

void PaperPlaneTournamentEvent::Initialize() {
    _module.Game().AppController->GameboxFocusChanged().subscribe(this, [this](bool) { _clock.Anchor(); });
    _backend->Initialize();
}

void PaperPlaneTournamentEvent::OnDataReceived() {
    if (IsTerminated()) return;
    if (std::exchange(_hasBegun, true)) {
        if (!_metaData->IsActive()) _state->TryLaunch();
        return;
    }
    _module.CoreInitializationData().Awards->CacheAwards(_config.Awards);
    _packages->StartDownload();
    _state->Initialize();
}

void PaperPlaneTournamentEvent::UpdateConfig(const events::MasterConfigEvent& config) {
    if (IsTerminated() || _metaData->IsFinished() || config == _config) return;
    _config = config;
    if (!_metaData->IsActive()) TakeConfiguredDuration();
    PaperPlaneTournamentEventPackagesData& packages = _metaData->PackagesData;
    const auto updates = events::GetPackageUpdates(packages.Current, config.Packages);
    if (packages.Update != updates) {
        packages.Update = updates;
        _module.CommonData().SaveCommon();
    }
    _packages->SetNewUpdates(updates);
    if (_hasBegun) _state->OnConfigChanged(ConfiguredConditions());
}

bool PaperPlaneTournamentEvent::IsLevelsValid() const {
    return _packages->GetPackageValidator(EventPackageType::Levels)->IsPackageValid();
}

bool PaperPlaneTournamentEvent::CanShowFinishPopup() const {
    return _metaData->IsFinished() && _metaData->IsFinishedByBackend() && IsCanShowFullUi() && !IsTerminated() &&
           !_metaData->HasFlag(PaperPlaneTournamentEventFlags::FinishPopupShown);
}

bool PaperPlaneTournamentEvent::AwaitsResult() const {
    constexpr int SecondsAhead = 10;
    const core::DateTime now = _countdown.Now();
    const bool isAnswerNear =
        _backend->RequestInProgress() ||
        extensions::FromUnixTimestamp(_metaData->BackendData.UpdateTime) < now.AddSeconds(SecondsAhead);
    return _metaData->IsSeen() && !_metaData->IsFinishedByBackend() && !IsTerminated() && isAnswerNear &&
           now >= extensions::FromUnixTimestamp(_metaData->FinishDateUtc());
}

bool PaperPlaneTournamentEvent::HasReachedWidgetLevels() const {
    const auto* needed =
        _config.Meta->StartConditions.find(static_cast<std::uint32_t>(events::EventConditionType::Levels));
    return !needed || _module.Game().EventsAdapterLevels->CompletedLevelsCount() > *needed;
}

void PaperPlaneTournamentEvent::ShowUi() {
    _module.Banner().RequestShowBanner(*this);
    if (IsTerminated()) return;  // showing it may be the last thing that it had to do
    CanShowFullUi.raise();
    _module.Ui().RequestShowPopup();
}

void PaperPlaneTournamentEvent::OnTerminated() {
    _backend->Stop();
    _packages->Terminate();
    _screenOpener->OnTerminated();
    _module.Banner().RequestHideBanner(EventId());
    _module.CoreUi().OnTerminateWidgetRequest(WidgetId());
    _registrar->UnregisterAll();
    _module.Processor().MoveToFullyFinished(*this);
    if (std::exchange(_isFinishPopupOpen, false)) _module.Ui().CloseFinishPopup();
    _progress->RemoveEventData();
    _module.Processor().InvokeFinished(EventId(), 0);
}

void PaperPlaneTournamentEvent::OnScreenShown() {
    _progress->ApplySeenScoreAndPlace();
    _onboarding->OpenEventScreen();
    if (_metaData->HasFlag(PaperPlaneTournamentEventFlags::ScreenShown)) return;
    _metaData->SetFlag(PaperPlaneTournamentEventFlags::ScreenShown);
    _module.CommonData().SaveCommon();
}

void PaperPlaneTournamentEvent::OnFinishPopupOpen() {
    _isFinishPopupOpen = true;
    _metaData->SetFlag(PaperPlaneTournamentEventFlags::FinishPopupShown);
    _module.CommonData().EarlyFinishEvent(_metaData);
}

void PaperPlaneTournamentEvent::OnFinishPopupClosed() {
    _isFinishPopupOpen = false;
    _module.Banner().RequestHideBanner(EventId());
}

void PaperPlaneTournamentEvent::RequestStartLevel(engine::Ref<engine::RectTransform> playButton) const {
    if (_metaData->IsFinished()) return _module.CoreUi().OpenStartScreen();
    _module.ProviderLevels().RequestLevelStart.raise({.EventType = Constants::EventTypeId,
                                                      .EventId = EventId(),
                                                      .EventAnalyticsId = _analyticsMeta->AnalyticsId,
                                                      .LevelMode = events::EventLevelMode::Any,
                                                      .PlayButton = std::move(playButton)});
}

void PaperPlaneTournamentEvent::ClaimAwards() const {
    const events::SubControllerAwards& awards = *_module.CoreInitializationData().Awards;
    for (const auto& achieved : _progress->GetAchievedAwards()) {
        if (achieved.AwardId == 0) return;
        awards.CacheAward(achieved.AwardId);
        awards.ClaimAward(achieved.AwardId);
    }
}

widgets::NimboWidgetId PaperPlaneTournamentEvent::WidgetId() const {
    return {_module.CoreUi().GetSystemId(), Constants::EventTypeId, EventId()};
}

const events::MasterConfigEventPackage& PaperPlaneTournamentEvent::Package(EventPackageType type) const {
    return *events::GetPackage(_metaData->PackagesData.Current, type);  // a valid configuration has all four
}

}  // namespace quillora::paper_plane
