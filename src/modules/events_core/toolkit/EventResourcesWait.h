#pragma once

#include "engine/motion/Motion.h"
#include "modules/events_core/toolkit/CommonEventPopups.h"

namespace quillora::events {

/// The banner's tap for event types that download their resources themselves and so have no screen opener. Whatever
/// goes wrong ends on the start screen, with the alert that fits.
class EventResourcesWait : public engine::Tracked {
public:
    struct Request {
        CommonEventPopups Popups;
        std::string Placement;
        bool IsLoaded = false;
        std::function<void()> DownloadResources;
        /// True when it has opened.
        std::function<bool()> OpenEventScreen;
    };

    /// Opens the screen: at once, or after the loading screen, which stays for a second at least.
    void Open(Request request, engine::Event<PackageCallbackReason>& resourcesLoaded);
    /// Nothing follows any more.
    void Stop();

private:
    void OnLoaded(PackageCallbackReason reason);
    void Finish(PackageCallbackReason reason);

    std::optional<Request> _request;
    std::optional<PackageCallbackReason> _result;
    engine::Subscriptions _waiting;
    engine::Animation _leastStay{this}, _patience{this};
};

}  // namespace quillora::events
