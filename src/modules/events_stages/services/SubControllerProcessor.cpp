/*
 * Turns a configuration into live events and keeps a saved list of event states beside them.
 * `SetConfigs` drives it: the base class works through the overrides here to create, restore or
 * end events, and each event reports its changes to `OnStateChanged`, which writes them to the
 * list. An event that vanished between sessions has no object, so `Retire` ends it from its saved
 * files alone.
 */
#include "modules/events_stages/services/SubControllerProcessor.h"

#include "modules/events_core/packages/SubControllerPackages.h"

namespace quillora::stages {

using Processor = SubControllerProcessor;

namespace {

bool Lists(const Processor::Configs& configs, std::uint32_t eventId) {
    return std::ranges::any_of(configs, [=](Processor::Config config) { return config.Meta->EventId == eventId; });
}

}  // namespace

Processor::SubControllerProcessor(const StagesType& type, IStagesEventMaker& maker,
                                  const events::EventInitializationData& services)
    : CommonEventsProcessorBase(type.Id), _type(type), _maker(maker), _services(services) {}

void Processor::SetConfigs(Configs configs) {
    // Invalid entries go before the base sees the list, which is why the `IsConfigValid` override
    // can accept everything.
    std::erase_if(configs, [this](Config config) { return !_maker.IsConfigValid(config); });
    SetEvents(configs);
    // Three passes, so every event is remembered before any download is asked for, and all banners
    // are asked for before the first of the other packages.
    for (StagesEvent* ev : Events()) _maker.Remember(ev->Config());
    for (StagesEvent* ev : Events()) ev->Packages().DownloadBanner();
    for (StagesEvent* ev : Events()) ev->Packages().DownloadUpdates();
}

std::vector<std::uint32_t> Processor::GetCachedEventsIds(RunState state) const {
    std::vector<std::uint32_t> ids;
    for (const CachedEvent& cached : SavedForAll().CachedEvents)
        if (cached.State == state) ids.push_back(cached.EventId);
    return ids;
}

void Processor::MarkEventsFinishedAsRemoved(const Configs& presentedConfigs) {
    // Only the first call looks at the saved list. With 5 and 7 saved as not gone and only 7
    // configured, 5 is retired. Later on, events that vanish have live objects and are dropped by
    // the loop below.
    if (std::exchange(_isFirstConfig, false))
        for (CachedEvent& cached : SavedForAll().CachedEvents)
            if (!IsGone(cached.State) && !Lists(presentedConfigs, cached.EventId)) Retire(cached);
    // `Retire` changes the states in place without saving them.
    SaveForAll();
    for (StagesEvent* ev : Events())
        if (!Lists(presentedConfigs, ev->EventId())) ev->OnDropped();
}

events::EventFinish Processor::IsEventFinished(Config config) {
    // An event that is not on the list counts as neither removed nor finished.
    const CachedEvent* cached = SavedForAll().Find(config.Meta->EventId);
    return {.ByRemove = cached && cached->State == RunState::DisappearedFromConfig,
            .Fully = cached && cached->State == RunState::Disappeared};
}

std::unique_ptr<StagesEvent> Processor::CreateEventInstance(Config config) {
    // Listed and saved before the event is made, so that a later session can find and retire it if
    // it vanishes from the configuration.
    SavedForAll().FindOrAdd(config.Meta->EventId);
    SaveForAll();
    return _maker.CreateEvent(config);
}

void Processor::OnStateChanged(StagesEvent& ev) {
    SavedForAll().FindOrAdd(ev.EventId()).State = ev.State();
    SaveForAll();
    // Read up front, because it is still needed for the last call, after the event has been moved
    // off.
    const std::uint32_t segment = ev.Saved().ContentSegment;
    if (ev.State() == RunState::Active) InvokeLaunched(ev.EventId(), segment);
    if (!IsGone(ev.State())) return;
    // Listeners hear of the end last, when the move is done and the type has forgotten the event.
    MoveToFullyFinished(ev);
    _maker.Forget(ev.EventId());
    InvokeFinished(ev.EventId(), segment);
}

std::optional<events::EventPlayInfo> Processor::GetEventInfo(StagesEvent& ev) {
    // Without a banner, or before the full interface can be shown, even an active event gives no
    // information.
    if (ev.State() != RunState::Active || !ev.IsCanShowFullUi() || !ev.Banner()) return std::nullopt;
    // The levels available include the current one: with 10 levels and index 3, there are 7.
    return events::EventPlayInfo{
        .EventTypeId = EventTypeId(),
        .EventId = ev.EventId(),
        .FinishDateUnixSec = ev.Saved().FinishTime,
        .AvailableLevels = static_cast<std::uint32_t>(ev.LevelsCount() - ev.CurrentLevelIndex()),
        .LevelsMode =
            ev.LevelsMode() == LevelsMode::AnyLevel ? events::EventLevelMode::Any : events::EventLevelMode::Self};
}

std::uint32_t Processor::GetFinishedEventsCount(events::EventFinishFilter filter) {
    // Of those that were won, nobody remembers all.
    return _type.CountsEnded && filter != events::EventFinishFilter::Win ? SavedForAll().CountEnded() : 0;
}

void Processor::UpdateVariants() const {
    for (StagesEvent* ev : Events()) ev->UpdateVariant();
}

void Processor::Retire(CachedEvent& cached) {
    // Everything still needed from the saved file and the type's record is read before `Delete`
    // and `Forget` below.
    const auto saved = _maker.Files().OpenEvent(cached.EventId);
    const std::uint32_t segment = saved->Data().ContentSegment;
    // A Finished event becomes Disappeared without a report. Any other, such as an Active one, is
    // reported and becomes DisappearedFromConfig, the state that `IsEventFinished` reads as
    // removed.
    const bool wasFinished = cached.State == RunState::Finished;
    if (!wasFinished)
        events::EventsCoreAnalytics::EventStateChanged(
            events::EventState::disappeared, _type.Describe(_maker.GetAnalyticsId(cached.EventId), cached.EventId),
            segment);
    cached.State = wasFinished ? RunState::Disappeared : RunState::DisappearedFromConfig;
    RemovePackages(cached.EventId, true);
    saved->Delete();
    _maker.Forget(cached.EventId);
    InvokeFinished(cached.EventId, segment);
}

void Processor::RemovePackagesOfAll() {
    // Retired events lost their packages along with the record.
    for (const CachedEvent& cached : SavedForAll().CachedEvents)
        if (!IsGone(cached.State)) RemovePackages(cached.EventId, false);
}

// Removes each package that the event's record names. The record itself is then deleted for an
// event that is over, or kept empty for one that goes on.
void Processor::RemovePackages(std::uint32_t eventId, bool withRecord) const {
    const auto saved = _maker.Files().OpenPackages(eventId);
    events::SubControllerPackages& packages = *_services.Packages;
    for (const events::MasterConfigEventPackage& package : saved->Data().All()) packages.RemovePackage(&package);
    // Emptied only after the loop, which reads the names from it.
    saved->Data() = {};
    withRecord ? saved->Delete() : saved->SaveAndWait();
}

}  // namespace quillora::stages
