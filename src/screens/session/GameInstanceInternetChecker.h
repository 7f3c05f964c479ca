#pragma once

#include <vector>

#include "screens/session/GameInstanceTimer.h"

namespace quillora::session {

/// Tells its listeners when the network comes or goes. It looks once a tick, and only while anyone listens.
class GameInstanceInternetChecker : public engine::Tracked {
public:
    /// Made from an object and its method, so that it is known again: `{this, &Popup::OnInternetChanged}`.
    using Listener = engine::Callback<void(bool)>;

    explicit GameInstanceInternetChecker(GameInstanceTimer& timer) : _timer(timer) {}

    static bool HasInternet();
    /// A new listener is called at once.
    void Subscribe(const Listener& listener);
    void Unsubscribe(const Listener& listener);
    void Dispose();

private:
    void OnSecondElapsed();

    GameInstanceTimer& _timer;
    engine::Subscription _tick;
    std::vector<Listener> _subscribers;
    bool _lastStatus = false;
};

}  // namespace quillora::session
