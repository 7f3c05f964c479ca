#pragma once

#include <vector>

#include "engine/base/Event.h"

namespace engine {

/// Subscriptions that end together: when asked, and at the latest with this.
///
///     _whileShown = {button.onClick.subscribe(this, &Page::Close), game.Changed.subscribe(this, &Page::Refresh)};
class Subscriptions {
public:
    Subscriptions() = default;
    Subscriptions(const Subscriptions&) = delete;
    ~Subscriptions() { end(); }

    /// Ends those before, so that subscribing twice is harmless.
    Subscriptions& operator=(std::initializer_list<Subscription> subscriptions) {
        end();
        _all = subscriptions;
        return *this;
    }
    void add(Subscription subscription) { _all.push_back(std::move(subscription)); }
    void end() {
        for (Subscription& subscription : std::exchange(_all, {})) subscription.end();
    }

private:
    std::vector<Subscription> _all;
};

}  // namespace engine
