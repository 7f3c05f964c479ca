#pragma once

#include <set>

#include "modules/events_core/toolkit/CommonEventsProcessorBase.h"

namespace quillora::events {

/// Keeps track of every event that a type has ever met. Its record is *cached* while the event runs, *pre-removed* from
/// when its last popup has opened or it has vanished from the configuration until the next start, and *finished* ever
/// after. Only one that has vanished can come back.
///
/// `Meta` has an `EventId`, an `AnalyticsId`, a `PackagesData` with `Current` and `Update`, `IsFinished`, `IsWon`,
/// `IsRemovedFromConfig`, `TransformToFinished` and `TransformToActual`.
template <class Meta>
class EventLedger {
public:
    using Record = std::shared_ptr<Meta>;
    using Records = std::vector<Record>;

    virtual ~EventLedger() = default;
    /// The file with the cached and the pre-removed records.
    virtual void SaveCommon() = 0;
    virtual void SaveFinished() = 0;

    /// The cached one; may be none.
    Record TryGetMetaData(std::uint32_t eventId) { return Find(Cached(), eventId); }
    struct FoundRecord {
        Record Data;
        bool IsNew = false;
    };
    /// The cached one, which is made when there is none. Doesn't save.
    FoundRecord GetMetaData(const MasterConfigEvent& config) {
        Record record = TryGetMetaData(config.Meta->EventId);
        const bool isNew = !record;
        if (isNew) {
            record = std::make_shared<Meta>();
            record->EventId = config.Meta->EventId;
            AddEventToCached(record);
        }
        if (record->AnalyticsId.empty()) {  // also when it has come from elsewhere than the configuration
            record->AnalyticsId = config.Meta->AnalyticsId;
            record->PackagesData.Current = config.Packages;
            if constexpr (requires { record->Avatars; }) record->Avatars = config.Avatars;
        }
        return {record, isNew};
    }
    /// Unless one has its id. Doesn't save.
    void AddEventToCached(Record record) { AddOnce(Cached(), std::move(record)); }

    EventFinish IsFinished(std::uint32_t eventId) {
        for (const Records* records : {&Cached(), &PreRemoved(), &Finished()})
            if (const Record record = Find(*records, eventId))
                return {.ByRemove = record->IsRemovedFromConfig(),
                        .Fully = records == &Finished() && record->IsFinished()};
        return {};
    }
    /// Those that have vanished count too.
    std::uint32_t GetFinishedCount(EventFinishFilter filter) {
        std::set<std::uint32_t> ids;
        for (const Records* records : {&Cached(), &PreRemoved(), &Finished()})
            for (const Record& record : *records)
                if ((record->IsRemovedFromConfig() || record->IsFinished()) &&
                    (filter == EventFinishFilter::All || record->IsWon()))
                    ids.insert(record->EventId);
        return static_cast<std::uint32_t>(ids.size());
    }

    /// Its last popup has opened: should the game stop now, the next start ends the event.
    void EarlyFinishEvent(const Record& record) {
        Take(Cached(), record->EventId);
        AddOnce(PreRemoved(), record);
        SaveCommon();
    }
    void TerminateEvent(const Record& record) {
        const bool wasCached = Take(Cached(), record->EventId) != nullptr;
        const bool wasPreRemoved = Take(PreRemoved(), record->EventId) != nullptr;
        Finished().push_back(record);
        SaveFinished();
        if (wasCached || wasPreRemoved) SaveCommon();
    }
    /// At the start: finishes the pre-removed ones, and answers them so that their packages can go.
    Records TerminateEvents() {
        const Records ended = std::exchange(PreRemoved(), {});
        if (ended.empty()) return ended;
        Finished().insert(Finished().end(), ended.begin(), ended.end());
        SaveFinished();
        SaveCommon();
        return ended;
    }

    /// The cached events that aren't among these have vanished.
    void SetRemoved(const std::vector<MasterConfigEvent>& presentedConfigs) {
        Remove([&](const Meta& record) {
            const auto isIt = [&](const MasterConfigEvent& config) { return config.Meta->EventId == record.EventId; };
            return !AwaitsConfig(record) && std::ranges::none_of(presentedConfigs, isIt);
        });
    }
    void SetRemovedAll() {
        Remove([](const Meta&) { return true; });
    }
    /// It is in the configuration again.
    void RestoreRemoved(std::uint32_t eventId) {
        Record record = Find(Cached(), eventId);
        if (record && !record->IsRemovedFromConfig()) return;
        if (!record) record = Take(PreRemoved(), eventId);
        const bool wasFinished = !record && (record = Take(Finished(), eventId));
        if (!record) return;
        record->TransformToActual();
        AddEventToCached(record);
        SaveCommon();  // first, so that a stop between the two never leaves it in neither file
        if (wasFinished) SaveFinished();
    }

protected:
    virtual Records& Cached() = 0;
    virtual Records& PreRemoved() = 0;
    virtual Records& Finished() = 0;
    /// Before it is marked.
    virtual void OnDisappeared(const Meta& record) = 0;
    /// It came from elsewhere than the configuration, so that its absence there means nothing.
    virtual bool AwaitsConfig(const Meta&) const { return false; }

    static Record Find(const Records& records, std::uint32_t eventId) {
        const auto found = std::ranges::find(records, eventId, &Meta::EventId);
        return found == records.end() ? nullptr : *found;
    }

private:
    static Record Take(Records& records, std::uint32_t eventId) {
        const Record record = Find(records, eventId);
        std::erase(records, record);
        return record;
    }
    static void AddOnce(Records& records, Record record) {
        if (!Find(records, record->EventId)) records.push_back(std::move(record));
    }

    void Remove(const std::function<bool(const Meta&)>& hasVanished) {
        const std::size_t before = Cached().size();
        for (const Record& record : Records(Cached())) {
            if (!hasVanished(*record)) continue;
            OnDisappeared(*record);
            record->TransformToFinished(true);
            PreRemoved().push_back(record);
            std::erase(Cached(), record);
        }
        if (Cached().size() != before) SaveCommon();
    }
};

}  // namespace quillora::events
