#include "modules/events_paper_plane/event/PaperPlaneTournamentEvent.h"

#include "modules/events_core/packages/CommonEventPackagesInitialSelector.h"
#include "modules/events_core/services/GameServices.h"
#include "modules/events_core/toolkit/PackageUpdates.h"
#include "modules/events_paper_plane/PaperPlaneTournamentAnalytics.h"
#include "modules/events_paper_plane/PaperPlaneTournamentController.h"
#include "modules/events_paper_plane/packages/PaperPlaneTournamentValidators.h"

namespace quillora::paper_plane {

using Analytics = PaperPlaneTournamentAnalytics;
using events::EventPackageType;

PaperPlaneTournamentEvent::PaperPlaneTournamentEvent(events::MasterConfigEvent config,
                                                     std::shared_ptr<PaperPlaneTournamentEventMetaData> metaData,
                                                     PaperPlaneTournamentController& controller)
    : _controller(controller),
      _config(std::move(config)),
      _metaData(std::move(metaData)),
      _analyticsMeta(
          std::make_shared<events::AnalyticsEventMeta>(*_config.Meta, Constants::TypeName, Constants::Version)),
      _clock(_metaData),
      _countdown(_metaData) {
    TakeConfiguredDuration();
    SelectPackages();
    _progress = std::make_unique<PaperPlaneTournamentEventProgressProvider>(
        controller.CommonData().ProgressFile(EventId()), _metaData,
        [this](const auto& earned) { Analytics::LevelEarned(*this, earned); });
    CreatePackages();
    CreateBackend();
    _onboarding = std::make_unique<PaperPlaneTournamentEventOnboarding>(
        *_analyticsMeta, _progress->Data().Onboarding, [this](std::uint32_t steps) {
            _progress->Data().Onboarding = steps;
            _progress->Save();
        });
    _bannerAnalytics = std::make_unique<PaperPlaneTournamentEventBannerAnalytics>(*_analyticsMeta);
    _state = std::make_unique<PaperPlaneTournamentEventState>(*this);
}

PaperPlaneTournamentEvent::~PaperPlaneTournamentEvent() = default;

void PaperPlaneTournamentEvent::SelectPackages() {
    PaperPlaneTournamentEventPackagesData& saved = _metaData->PackagesData;
    auto selection = events::CommonEventPackagesInitialSelector::SelectPackages(
        saved.Current, saved.Update, _config.Packages, _controller.Packages());
    saved = {std::move(selection.Current), std::move(selection.Update)};
    _controller.CommonData().SaveCommon();
}

void PaperPlaneTournamentEvent::CreatePackages() {
    _registrar = std::make_unique<PaperPlaneTournamentEventPackagesRegistrar>(
        _controller, EventId(),
        PaperPlaneTournamentEventPackagesRegistrar::Owner{
            .ApplyBalance = [this](const auto& balance) { _progress->ApplyBalance(balance); },
            .OnRegistered = [this] { _state->TryLaunch(); }});
    std::map<EventPackageType, events::CommonEventCheckedPackages::Validator> validators;
    for (const EventPackageType type : PackageTypes)
        validators[type] = CreateValidator(
            {Package(type), _controller.Packages(),
             [this, type](const std::string& message) { Analytics::PackageInvalid(EventId(), Package(type), message); },
             EventId()},
            *_registrar);
    const PaperPlaneTournamentEventPackagesData& packages = _metaData->PackagesData;
    _packages = std::make_unique<events::CommonEventCheckedPackages>(_controller.Packages(), _analyticsMeta,
                                                                     packages.Current, packages.Update, validators);
    _packages->PackageDownloaded.subscribe(this, [this](EventPackageType) { Analytics::StateWait(*this); });
}

void PaperPlaneTournamentEvent::CreateBackend() {
    const PaperPlaneTournamentControllerInitializationData& game = _controller.Game();
    _backend = std::make_unique<PaperPlaneTournamentEventBackend>(
        _metaData, *_progress,
        PaperPlaneTournamentEventBackend::Services{.Network = game.Network,
                                                   .AppController = game.AppController,
                                                   .AbController = game.AbController,
                                                   .Address = game.Settings->ServiceAddress,
                                                   .SaveMetaData = [this] { _controller.CommonData().SaveCommon(); }});
    _backend->ServerTimeUpdated.subscribe(this, [this] { _clock.Anchor(); });
    _backend->DataReceived.subscribe(this, &PaperPlaneTournamentEvent::OnDataReceived);
    _backend->Unpublished.subscribe(this, [this] { _state->OnTerminated(); });
    _progress->LevelComplete.subscribe(this, [this] { _backend->RequestData(false); });
}

void PaperPlaneTournamentEvent::TakeConfiguredDuration() {
    const std::uint32_t duration = _config.Meta->DurationSec;
    if (std::exchange(_metaData->Duration, duration) != duration) _controller.CommonData().SaveCommon();
}

void PaperPlaneTournamentEvent::Initialize() {
    _controller.Game().AppController->GameboxFocusChanged().subscribe(this, [this](bool) { _clock.Anchor(); });
    _backend->Initialize();
}

void PaperPlaneTournamentEvent::OnDataReceived() {
    if (_state->IsTerminated()) return;
    if (std::exchange(_hasBegun, true)) {
        if (!_metaData->IsActive()) _state->TryLaunch();
        return;
    }
    _controller.CoreInitializationData().Awards->CacheAwards(_config.Awards);
    _packages->StartDownload();
    _state->Initialize();
}

void PaperPlaneTournamentEvent::UpdateConfig(const events::MasterConfigEvent& config) {
    if (_state->IsTerminated() || _metaData->IsFinished() || config == _config) return;
    _config = config;
    if (!_metaData->IsActive()) TakeConfiguredDuration();
    PaperPlaneTournamentEventPackagesData& packages = _metaData->PackagesData;
    const auto updates = events::GetPackageUpdates(packages.Current, config.Packages);
    if (std::exchange(packages.Update, updates) != updates) _controller.CommonData().SaveCommon();
    _packages->SetNewUpdates(updates);
    if (_hasBegun) _state->OnConfigChanged();
}

bool PaperPlaneTournamentEvent::IsLevelsValid() const {
    return _packages->GetPackageValidator(EventPackageType::Levels)->IsPackageValid();
}

bool PaperPlaneTournamentEvent::CanShowFinishPopup() const {
    return _metaData->IsFinished() && _metaData->IsFinishedByBackend() && IsCanShowFullUi() && !_state->IsTerminated() &&
           !_metaData->HasFlag(PaperPlaneTournamentEventFlags::FinishPopupShown);
}

bool PaperPlaneTournamentEvent::HasReachedWidgetLevels() const {
    const auto* needed =
        _config.Meta->StartConditions.find(static_cast<std::uint32_t>(events::EventConditionType::Levels));
    return !needed || _controller.Game().EventsAdapterLevels->CompletedLevelsCount() > *needed;
}

void PaperPlaneTournamentEvent::RequestStartLevel(engine::Ref<engine::RectTransform> playButton) const {
    if (_metaData->IsFinished()) return _controller.CoreUi().OpenStartScreen();
    _controller.ProviderLevels().RequestLevelStart.raise({.EventType = Constants::EventTypeId,
                                                    .EventId = EventId(),
                                                    .EventAnalyticsId = _analyticsMeta->AnalyticsId,
                                                    .LevelMode = events::EventLevelMode::Any,
                                                    .PlayButton = std::move(playButton)});
}

void PaperPlaneTournamentEvent::ClaimAwards() const {
    const events::SubControllerAwards& awards = *_controller.CoreInitializationData().Awards;
    for (const auto& achieved : _progress->GetAchievedAwards()) {
        if (achieved.AwardId == 0) return;
        awards.CacheAward(achieved.AwardId);
        awards.ClaimAward(achieved.AwardId);
    }
}

widgets::NimboWidgetId PaperPlaneTournamentEvent::WidgetId() const {
    return {_controller.CoreUi().GetSystemId(), Constants::EventTypeId, EventId()};
}

const events::MasterConfigEventPackage& PaperPlaneTournamentEvent::Package(EventPackageType type) const {
    return *events::GetPackage(_metaData->PackagesData.Current, type);  // a valid configuration has all four
}

}  // namespace quillora::paper_plane
