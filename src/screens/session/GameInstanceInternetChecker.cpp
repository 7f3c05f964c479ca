/*
 * Polls the device's reachability on the session's tick and passes changes on to the listeners.
 * The first subscriber starts the polling and the last to leave ends it, so `_lastStatus` is kept
 * up to date only in between.
 */
#include "screens/session/GameInstanceInternetChecker.h"

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/platform/Device.h"

namespace quillora::session {

bool GameInstanceInternetChecker::HasInternet() {
    return engine::app().device().reachability() != engine::Reachability::None;
}

void GameInstanceInternetChecker::Subscribe(const Listener& listener) {
    if (!listener || std::ranges::count(_subscribers, listener) > 0) return;
    if (_subscribers.empty()) {
        // Nothing was polled while the list was empty, so the old status may be stale.
        _lastStatus = HasInternet();
        _tick = _timer.OnSecondElapsed.subscribe(this, &GameInstanceInternetChecker::OnSecondElapsed);
    }
    _subscribers.push_back(listener);
    listener(_lastStatus);
}

void GameInstanceInternetChecker::Unsubscribe(const Listener& listener) {
    std::erase(_subscribers, listener);
    if (_subscribers.empty()) _tick.end();
}

void GameInstanceInternetChecker::Dispose() {
    _tick.end();
    _subscribers.clear();
}

void GameInstanceInternetChecker::OnSecondElapsed() {
    if (HasInternet() == _lastStatus) return;
    _lastStatus = !_lastStatus;
    // Runs over a copy, since a listener may subscribe or unsubscribe from inside its call.
    for (const Listener& listener : std::vector(_subscribers)) engine::guarded([&] { listener(_lastStatus); });
}

}  // namespace quillora::session
