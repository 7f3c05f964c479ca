#include "modules/events_stages/services/SubControllerProcessor.h"

#include "modules/events_stages/StagesController.h"

namespace quillora::stages {

using Processor = SubControllerProcessor;

namespace {

bool Lists(const Processor::Configs& configs, std::uint32_t eventId) {
    return std::ranges::any_of(configs, [=](Processor::Config config) { return config.Meta->EventId == eventId; });
}

}  // namespace

Processor::SubControllerProcessor(StagesController& controller)
    : CommonEventsProcessorBase(controller.Type().Id), _controller(controller) {}

void Processor::SetConfigs(Configs configs) {
    std::erase_if(configs, [this](Config config) { return !_controller.IsConfigValid(config); });
    SetEvents(configs);
    for (StagesEvent* ev : Events()) _controller.Remember(ev->Config());
    for (StagesEvent* ev : Events()) ev->Packages().DownloadBanner();
    for (StagesEvent* ev : Events()) ev->Packages().DownloadUpdates();
}

void Processor::MarkEventsFinishedAsRemoved(const Configs& presentedConfigs) {
    if (std::exchange(_isFirstConfig, false))
        for (CachedEvent& cached : _controller.Files().Type().Data().CachedEvents)
            if (!IsGone(cached.State) && !Lists(presentedConfigs, cached.EventId)) Retire(cached);
    SaveCached();
    for (StagesEvent* ev : Events())
        if (!Lists(presentedConfigs, ev->EventId())) ev->OnDropped();
}

events::EventFinish Processor::IsEventFinished(Config config) {
    const CachedEvent* cached = FindCached(config.Meta->EventId);
    return {.ByRemove = cached && cached->State == RunState::DisappearedFromConfig,
            .Fully = cached && cached->State == RunState::Disappeared};
}

std::unique_ptr<StagesEvent> Processor::CreateEventInstance(Config config) {
    Cached(config.Meta->EventId);
    SaveCached();
    return _controller.CreateEvent(config);
}

void Processor::OnStateChanged(StagesEvent& ev) {
    Cached(ev.EventId()).State = ev.State();
    SaveCached();
    const std::uint32_t segment = ev.Saved().ContentSegment;
    if (ev.State() == RunState::Active) InvokeLaunched(ev.EventId(), segment);
    if (!IsGone(ev.State())) return;
    MoveToFullyFinished(ev);
    _controller.Forget(ev.EventId());
    InvokeFinished(ev.EventId(), segment);
}

std::optional<events::EventPlayInfo> Processor::GetEventInfo(StagesEvent& ev) {
    if (ev.State() != RunState::Active || !ev.IsCanShowFullUi() || !_controller.Banner().GetBanner(ev))
        return std::nullopt;
    return events::EventPlayInfo{
        .EventTypeId = EventTypeId(),
        .EventId = ev.EventId(),
        .FinishDateUnixSec = ev.Saved().FinishTime,
        .AvailableLevels = static_cast<std::uint32_t>(ev.LevelsCount() - ev.CurrentLevelIndex()),
        .LevelsMode =
            ev.LevelsMode() == LevelsMode::AnyLevel ? events::EventLevelMode::Any : events::EventLevelMode::Self};
}

std::uint32_t Processor::GetFinishedEventsCount(events::EventFinishFilter filter) {
    using enum RunState;
    // Of those that were won, nobody remembers all.
    if (!_controller.Type().CountsEnded || filter == events::EventFinishFilter::Win) return 0;
    return static_cast<std::uint32_t>(
        std::ranges::count_if(_controller.Files().Type().Data().CachedEvents, [](const CachedEvent& cached) {
            return cached.State == Completed || cached.State == Finished || cached.State == Disappeared;
        }));
}

void Processor::UpdateVariants() const {
    for (StagesEvent* ev : Events()) ev->UpdateVariant();
}

CachedEvent* Processor::FindCached(std::uint32_t eventId) const {
    auto& all = _controller.Files().Type().Data().CachedEvents;
    const auto found = std::ranges::find(all, eventId, &CachedEvent::EventId);
    return found == all.end() ? nullptr : &*found;
}

CachedEvent& Processor::Cached(std::uint32_t eventId) {
    if (CachedEvent* cached = FindCached(eventId)) return *cached;
    return _controller.Files().Type().Data().CachedEvents.emplace_back(eventId);
}

void Processor::SaveCached() const {
    _controller.Files().Type().Save();
}

void Processor::Retire(CachedEvent& cached) {
    const auto saved = _controller.Files().OpenEvent(cached.EventId);
    const std::uint32_t segment = saved->Data().ContentSegment;
    const bool wasFinished = cached.State == RunState::Finished;
    if (!wasFinished)
        events::EventsCoreAnalytics::EventStateChanged(events::EventState::disappeared,
                                                       {_controller.GetAnalyticsId(cached.EventId), cached.EventId,
                                                        _controller.EventTypeName(), _controller.Version()},
                                                       segment);
    cached.State = wasFinished ? RunState::Disappeared : RunState::DisappearedFromConfig;
    RemovePackages(cached.EventId, true);
    saved->Delete();
    _controller.Forget(cached.EventId);
    InvokeFinished(cached.EventId, segment);
}

void Processor::RemovePackagesOfAll() {
    for (const CachedEvent& cached : _controller.Files().Type().Data().CachedEvents)
        if (!IsGone(cached.State)) RemovePackages(cached.EventId, false);
}

void Processor::RemovePackages(std::uint32_t eventId, bool withRecord) const {
    const auto saved = _controller.Files().OpenPackages(eventId);
    events::SubControllerPackages& packages = *_controller.CoreInitializationData().Packages;
    for (const events::MasterConfigEventPackage& package : saved->Data().All()) packages.RemovePackage(&package);
    saved->Data() = {};
    withRecord ? saved->Delete() : saved->SaveAndWait();
}

}  // namespace quillora::stages
