#pragma once

#include "engine/app/Application.h"
#include "engine/platform/Device.h"
#include "modules/events_core/config/SubControllerNetwork.h"
#include "modules/events_core/ui/EventsAlert.h"

namespace quillora::events {

inline bool IsNetworkReachable() {
    return engine::app().device().reachability() != engine::Reachability::None;
}

/// What the player is told of a download that has failed.
inline EventsAlertPopupType AlertFor(PackageCallbackReason reason) {
    if (reason == PackageCallbackReason::NoSpace) return EventsAlertPopupType::NoDiskSpace;
    if (reason == PackageCallbackReason::NoInternet) return EventsAlertPopupType::NoInternet;
    return EventsAlertPopupType::SomethingWrong;
}

}  // namespace quillora::events
