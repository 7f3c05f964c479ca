#pragma once

#include "modules/events_core/toolkit/CommonEventsProcessorBase.h"
#include "modules/events_core/types/IEventTypeController.h"
#include "modules/events_stages/StagesEvent.h"

namespace quillora::stages {

/// What a type does for its events.
class IStagesEventMaker {
public:
    virtual ~IStagesEventMaker() = default;

    virtual std::unique_ptr<StagesEvent> CreateEvent(const events::MasterConfigEvent& config) = 0;
    /// Reports everything that it lacks.
    virtual bool IsConfigValid(const events::MasterConfigEvent& config) const = 0;
    virtual IStagesFiles& Files() = 0;

    // For a type that keeps a record of its own for each event.
    /// The event is in the configuration.
    virtual void Remember(const events::MasterConfigEvent&) {}
    /// It is over.
    virtual void Forget(std::uint32_t /*eventId*/) {}
    /// Of one that has vanished from the configuration while the game was closed.
    virtual std::string GetAnalyticsId(std::uint32_t /*eventId*/) const { return {}; }
};

/// Keeps the events in step with the configuration, and the list of all that were ever here in step with them.
class SubControllerProcessor : public events::CommonEventsProcessorBase<StagesEvent> {
public:
    using Config = const events::MasterConfigEvent&;
    using Configs = std::vector<events::MasterConfigEvent>;

    /// All three outlive it, and the services may still be missing.
    SubControllerProcessor(const StagesType& type, IStagesEventMaker& maker,
                           const events::EventInitializationData& services);

    void SetConfigs(Configs configs);
    /// Of all that were ever here.
    std::vector<std::uint32_t> GetCachedEventsIds(RunState state) const;
    std::uint32_t GetFinishedEventsCount(events::EventFinishFilter filter) override;
    /// They come again. The events stay as they are.
    void RemovePackagesOfAll();
    void UpdateVariants() const;
    /// Its event calls it with every new state.
    void OnStateChanged(StagesEvent& ev);

private:
    std::optional<events::EventPlayInfo> GetEventInfo(StagesEvent& ev) override;
    void MarkEventsFinishedAsRemoved() override { MarkEventsFinishedAsRemoved({}); }
    void MarkEventsFinishedAsRemoved(const Configs& presentedConfigs) override;
    bool IsConfigValid(Config) override { return true; }  // the others are sorted out before
    events::EventFinish IsEventFinished(Config config) override;
    void RestoreRemovedEvent(Config config) override {
        SavedForAll().FindOrAdd(config.Meta->EventId).State = RunState::New;
    }
    std::unique_ptr<StagesEvent> CreateEventInstance(Config config) override;
    void MoveEventToFullyFinished(StagesEvent&) override {}

    SavedType& SavedForAll() const { return _maker.Files().Type().Data(); }
    void SaveForAll() const { _maker.Files().Type().Save(); }
    /// It has vanished from the configuration while the game was closed.
    void Retire(CachedEvent& cached);
    void RemovePackages(std::uint32_t eventId, bool withRecord) const;

    const StagesType& _type;
    IStagesEventMaker& _maker;
    const events::EventInitializationData& _services;
    bool _isFirstConfig = true;
};

}  // namespace quillora::stages
