/*
 * Shortcuts through which views reach the module's services, all looked up in
 * DailyChallengeContext at each call. Service, and with it Controller, Calendar and PlaySound,
 * dereferences the result unchecked, so the service must be registered by then. PlayClick and
 * UsesPicturesForDays do check, and without the module they do nothing or answer false.
 */
#pragma once

#include "engine/app/Application.h"
#include "engine/platform/Device.h"
#include "modules/daily_challenge/DailyChallengeContext.h"
#include "modules/daily_challenge/DailyChallengeController.h"
#include "modules/daily_challenge/progress/DailyChallengeCalendarDataController.h"
#include "modules/daily_challenge/settings/DailyChallengeSoundController.h"

namespace quillora::daily {

/// For views that are only shown once the module has started.
template <class T>
T& Service() {
    return *DailyChallengeContext::GetInstance<T>();
}

inline DailyChallengeController& Controller() {
    return Service<DailyChallengeController>();
}
inline DailyChallengeCalendarDataController& Calendar() {
    return Service<DailyChallengeCalendarDataController>();
}
inline void PlayClick() {
    if (const auto sound = DailyChallengeContext::GetInstance<DailyChallengeSoundController>()) sound->PlayClick();
}
inline void PlaySound(DailyChallengeSoundType type) {
    Service<DailyChallengeSoundController>().PlaySound(type);
}
inline bool UsesPicturesForDays() {
    const auto module = DailyChallengeContext::GetInstance<DailyChallengeController>();  // the gallery has none
    return module && module->UseCustomImageForDays();
}
// Asks the device at each call. Whatever kind of connection it names counts as reachable, which
// doesn't prove that a server will answer.
inline bool IsNetworkReachable() {
    return engine::app().device().reachability() != engine::Reachability::None;
}

}  // namespace quillora::daily
