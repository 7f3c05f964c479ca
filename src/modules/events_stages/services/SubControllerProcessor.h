#pragma once

#include "modules/events_core/toolkit/CommonEventsProcessorBase.h"
#include "modules/events_stages/StagesEvent.h"

namespace quillora::stages {

/// Keeps the events in step with the configuration, and the list of all that were ever here in step with them.
class SubControllerProcessor : public events::CommonEventsProcessorBase<StagesEvent> {
public:
    using Config = const events::MasterConfigEvent&;
    using Configs = std::vector<events::MasterConfigEvent>;

    explicit SubControllerProcessor(StagesController& controller);

    void SetConfigs(Configs configs);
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
    void RestoreRemovedEvent(Config config) override { Cached(config.Meta->EventId).State = RunState::New; }
    std::unique_ptr<StagesEvent> CreateEventInstance(Config config) override;
    void MoveEventToFullyFinished(StagesEvent&) override {}

    CachedEvent* FindCached(std::uint32_t eventId) const;
    /// Made when there is none.
    CachedEvent& Cached(std::uint32_t eventId);
    void SaveCached() const;
    /// It has vanished from the configuration while the game was closed.
    void Retire(CachedEvent& cached);
    void RemovePackages(std::uint32_t eventId, bool withRecord) const;

    StagesController& _controller;
    bool _isFirstConfig = true;
};

}  // namespace quillora::stages
