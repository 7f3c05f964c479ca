#pragma once

#include "modules/events_core/toolkit/ICommonEventInstance.h"
#include "modules/events_core/types/Providers.h"

namespace quillora::events {

/// How the records of an event type say that an event has ended. Neither: it runs, or its last popup is still to come.
struct EventFinish {
    bool ByRemove = false;  ///< it had dropped out of a configuration, and may come back
    bool Fully = false;     ///< for good, unless it was removed
};

/// The running events of one type, kept in step with the configuration. What is finished or removed only the derived
/// class knows, from its saved records.
template <class T>
class CommonEventsProcessorBase : public IEventTypeProviderEventsStates {
public:
    explicit CommonEventsProcessorBase(std::uint32_t eventTypeId) : _eventTypeId(eventTypeId) {}

    std::uint32_t EventTypeId() const { return _eventTypeId; }
    /// In the order in which they were made. A copy, so events may end while one goes through it.
    std::vector<T*> Events() const { return _events; }
    /// None when there is no such event.
    T* GetEvent(std::uint32_t eventId) const {
        const auto found = std::ranges::find_if(_events, [eventId](T* ev) { return ev->EventId() == eventId; });
        return found == _events.end() ? nullptr : *found;
    }
    bool IsLevelsValidated(std::uint32_t eventId) final {
        T* ev = GetEvent(eventId);
        return ev && ev->IsLevelsValid();
    }
    std::vector<EventPlayInfo> GetEventsInfos() override {
        std::vector<EventPlayInfo> infos;
        for (T* ev : Events())
            if (const auto info = GetEventInfo(*ev)) infos.push_back(*info);
        return infos;
    }

    /// An event that is no longer listed runs on until its type ends it. One with the id 0 counts as invalid.
    void SetEvents(const std::vector<MasterConfigEvent>& configs) {
        OnBeforeSetEvents();
        if (configs.empty()) return MarkEventsFinishedAsRemoved();
        MarkEventsFinishedAsRemoved(configs);
        for (const MasterConfigEvent& config : configs) SetEvent(config);
    }
    /// No look-up finds it any more. The object stays as long as the processor does: it is usually the caller, and
    /// views that are on their way out still point to it.
    void MoveToFullyFinished(T& ev) {
        MoveEventToFullyFinished(ev);
        std::erase(_events, &ev);
        OnEventCollectionModified.raise();
    }

    // For the events.
    void InvokeLaunched(std::uint32_t eventId, std::uint32_t segment) {
        EventLaunched.raise(_eventTypeId, eventId, segment);
    }
    void InvokeFinished(std::uint32_t eventId, std::uint32_t segment) {
        EventFinished.raise(_eventTypeId, eventId, segment);
    }
    void InvokeLevelsValidated(std::uint32_t eventId, std::uint32_t segment) {
        EventLevelsValidated.raise(_eventTypeId, eventId, segment);
    }

    engine::Event<> OnEventCollectionModified;

protected:
    /// None while it can't be played.
    virtual std::optional<EventPlayInfo> GetEventInfo(T& ev) = 0;
    virtual void OnBeforeSetEvents() {}
    /// All that are saved; and those that aren't among the presented ones.
    virtual void MarkEventsFinishedAsRemoved() = 0;
    virtual void MarkEventsFinishedAsRemoved(const std::vector<MasterConfigEvent>& presentedConfigs) = 0;
    virtual bool IsConfigValid(const MasterConfigEvent& config) = 0;
    virtual void WorkWithInvalidConfig(const MasterConfigEvent&) {}
    virtual EventFinish IsEventFinished(const MasterConfigEvent& config) = 0;
    virtual void RestoreRemovedEvent(const MasterConfigEvent& config) = 0;
    /// Not yet initialised.
    virtual std::unique_ptr<T> CreateEventInstance(const MasterConfigEvent& config) = 0;
    /// Its saved record.
    virtual void MoveEventToFullyFinished(T& ev) = 0;

private:
    void SetEvent(const MasterConfigEvent& config) {
        if (!IsConfigValid(config) || !config.Meta || config.Meta->EventId == 0) return WorkWithInvalidConfig(config);
        const EventFinish finish = IsEventFinished(config);
        if (finish.ByRemove)
            RestoreRemovedEvent(config);
        else if (finish.Fully)
            return;
        if (T* ev = GetEvent(config.Meta->EventId)) return ev->UpdateConfig(config);
        T* ev = _owned.emplace_back(CreateEventInstance(config)).get();
        _events.push_back(ev);
        ev->Initialize();
        OnEventCollectionModified.raise();
    }

    const std::uint32_t _eventTypeId;
    std::vector<T*> _events;
    std::vector<std::unique_ptr<T>> _owned;
};

}  // namespace quillora::events
