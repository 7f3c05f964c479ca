#pragma once

#include "modules/events_core/types/Features.h"

namespace quillora::events {

/// Takes the links to one target: opens the event that a link names, or else the first one that will open.
template <class T>
class CommonEventFeatureDeeplink : public IEventTypeFeatureDeeplink {
public:
    explicit CommonEventFeatureDeeplink(std::string target) : _target(std::move(target)) {}

    bool TryOpenByDeeplink(const EventDeeplink& deeplink) final {
        if (!deeplink.IsValid || deeplink.Target != _target) return false;
        const auto eventId = deeplink.IsEventIdParameter();
        for (T* ev : Events()) {
            if ((eventId && ev->EventId() != *eventId) || !CanOpen(*ev)) continue;
            const bool isOpen = Open(*ev);
            if (!isOpen && !eventId) continue;
            Report(ev, deeplink.OriginalDeeplink, isOpen);
            return isOpen;
        }
        Report(nullptr, deeplink.OriginalDeeplink, false);
        return false;
    }

protected:
    virtual std::vector<T*> Events() const = 0;
    virtual bool CanOpen(T& ev) const = 0;
    virtual bool Open(T& ev) = 0;
    /// Once for each link to the target; without an event when none was fit for it.
    virtual void Report(T* ev, const std::string& url, bool isAccepted) = 0;

private:
    const std::string _target;
};

}  // namespace quillora::events
