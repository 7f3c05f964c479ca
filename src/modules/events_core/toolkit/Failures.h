#pragma once

#include "engine/app/Application.h"
#include "engine/platform/Device.h"
#include "modules/events_core/config/SubControllerNetwork.h"
#include "modules/events_core/ui/EventsAlert.h"

namespace quillora::events {

/// Seconds on a loading screen until a player who still waits is told that something is wrong, as before a level.
constexpr float PatienceOnLoading = 15;

inline bool IsNetworkReachable() {
    return engine::app().device().reachability() != engine::Reachability::None;
}

/// Why a download seems to have failed that the player has waited for so long.
inline PackageCallbackReason ReasonAfterPatience() {
    return IsNetworkReachable() ? PackageCallbackReason::Error : PackageCallbackReason::NoInternet;
}

/// What the player is told of a download that has failed.
inline EventsAlertPopupType AlertFor(PackageCallbackReason reason) {
    if (reason == PackageCallbackReason::NoSpace) return EventsAlertPopupType::NoDiskSpace;
    if (reason == PackageCallbackReason::NoInternet) return EventsAlertPopupType::NoInternet;
    return EventsAlertPopupType::SomethingWrong;
}

}  // namespace quillora::events
