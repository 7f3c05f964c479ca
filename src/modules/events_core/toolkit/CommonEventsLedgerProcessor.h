#pragma once

#include "modules/events_core/packages/SubControllerPackages.h"
#include "modules/events_core/toolkit/EventLedger.h"
#include "modules/events_core/types/IEventTypeController.h"

namespace quillora::events {

/// The running events of a type whose records, each a `Meta`, an `EventLedger` keeps. `T` has `SharedMetaData`.
template <class T, class Meta>
class CommonEventsLedgerProcessor : public CommonEventsProcessorBase<T> {
public:
    using Config = const MasterConfigEvent&;
    using Ledger = EventLedger<Meta>;

protected:
    /// Both outlive it, and the services may still be missing.
    CommonEventsLedgerProcessor(std::uint32_t eventTypeId, Ledger& ledger, const EventInitializationData& services)
        : CommonEventsProcessorBase<T>(eventTypeId), _ledger(ledger), _services(services) {}

    /// At the start: ends the events that the last run has left as good as ended, and answers them.
    typename Ledger::Records EndPreRemoved() {
        typename Ledger::Records ended = _ledger.TerminateEvents();
        for (const auto& record : ended) RemovePackages(*record);
        return ended;
    }

    void MarkEventsFinishedAsRemoved() override { _ledger.SetRemovedAll(); }
    void MarkEventsFinishedAsRemoved(const std::vector<MasterConfigEvent>& presentedConfigs) override {
        _ledger.SetRemoved(presentedConfigs);
    }
    EventFinish IsEventFinished(Config config) override { return _ledger.IsFinished(config.Meta->EventId); }
    void RestoreRemovedEvent(Config config) override { _ledger.RestoreRemoved(config.Meta->EventId); }
    void MoveEventToFullyFinished(T& ev) override {
        _ledger.TerminateEvent(ev.SharedMetaData());
        RemovePackages(*ev.SharedMetaData());
    }

private:
    void RemovePackages(const Meta& record) const {
        for (const auto& package : record.PackagesData.Current) _services.Packages->RemovePackage(&package);
        for (const auto& update : record.PackagesData.Update) _services.Packages->RemovePackageUpdate(&update);
    }

    Ledger& _ledger;
    const EventInitializationData& _services;
};

}  // namespace quillora::events
