#pragma once

#include <algorithm>
#include <atomic>
#include <cstring>
#include <functional>
#include <memory>
#include <mutex>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/Ref.h"

namespace engine {

/// Inside a `catch`: writes what was thrown to the log, with its stack.
void logCaughtError();

template <class Signature>
class Callback;

/// A function value with an identity: two callbacks made from the same object and method are equal, as are copies of
/// one lambda's callback.
template <class... Args>
class Callback<void(Args...)> {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}

    template <class F>
        requires(std::is_invocable_v<F&, Args...> && !std::is_same_v<std::remove_cvref_t<F>, Callback>)
    Callback(F&& function)
        : _function(std::make_shared<const std::function<void(Args...)>>(std::forward<F>(function))),
          _owner(_function.get()) {}

    template <class T, class C>
    Callback(T* owner, void (C::*method)(Args...))
        : _function(std::make_shared<const std::function<void(Args...)>>(
              [owner, method](Args... args) { (owner->*method)(std::forward<Args>(args)...); })),
          _owner(owner) {
        static_assert(sizeof(method) <= sizeof(_method));
        std::memcpy(_method, &method, sizeof(method));
    }

    void operator()(Args... args) const {
        if (*this) (*_function)(std::forward<Args>(args)...);
    }
    explicit operator bool() const { return _function && *_function; }

    friend bool operator==(const Callback& a, const Callback& b) {
        return a._owner == b._owner && std::memcmp(a._method, b._method, sizeof(a._method)) == 0;
    }

private:
    std::shared_ptr<const std::function<void(Args...)>> _function;
    const void* _owner = nullptr;
    unsigned char _method[2 * sizeof(void*)] = {};
};

/// Ends one subscription; does nothing when it has ended already. Dropping the token leaves the subscription alone.
class Subscription {
public:
    Subscription() = default;
    explicit Subscription(std::function<void()> end) : _end(std::move(end)) {}
    void end() {
        if (auto end = std::exchange(_end, nullptr)) end();
    }

private:
    std::function<void()> _end;
};

/// A list of handlers, called in the order they subscribed. A raise calls the handlers there were when it began, also
/// when they add, remove, raise again or destroy the event's owner meanwhile; a handler whose owner is gone is passed
/// over, and an error ends only the handler that throws it and is logged. Subscribing and unsubscribing is safe from
/// any thread.
template <class... Args>
class Event {
public:
    using Handler = Callback<void(Args...)>;

    Event() = default;
    Event(const Event&) = delete;
    Event& operator=(const Event&) = delete;

    Subscription subscribe(Handler handler) { return add(std::move(handler), Ref<const Tracked>(), false); }

    /// The subscription ends with `owner`, a component or object.
    template <class Owner, class F>
        requires std::is_base_of_v<Tracked, Owner>
    Subscription subscribe(Owner* owner, F&& function) {
        if constexpr (std::is_member_function_pointer_v<std::remove_cvref_t<F>>)
            return add(Handler(owner, function), Ref<const Tracked>(owner), true);
        else
            return add(Handler(std::forward<F>(function)), Ref<const Tracked>(owner), true);
    }

    /// Removes the first handler that equals this one.
    bool unsubscribe(const Handler& handler) {
        return change([&](List& list) {
            auto found = std::find_if(list.begin(), list.end(), [&](const Entry& e) { return e.handler == handler; });
            if (found == list.end()) return false;
            list.erase(found);
            return true;
        });
    }
    template <class Owner>
    bool unsubscribe(Owner* owner, void (Owner::*method)(Args...)) {
        return unsubscribe(Handler(owner, method));
    }
    void clear() {
        change([](List& list) { return list.clear(), true; });
    }

    void raise(Args... args) const {
        const auto handlers = snapshot();
        if (!handlers) return;
        for (const Entry& entry : *handlers) {
            try {
                if (!entry.owned || entry.owner) entry.handler(args...);
            } catch (...) {
                logCaughtError();
            }
        }
    }

    /// How many a raise would call now.
    std::size_t handlerCount() const {
        const auto handlers = snapshot();
        if (!handlers) return 0;
        return std::count_if(handlers->begin(), handlers->end(), [](const Entry& e) { return !e.owned || e.owner; });
    }
    bool hasHandlers() const { return handlerCount() > 0; }

private:
    struct Entry {
        Handler handler;
        Ref<const Tracked> owner;
        bool owned;
        std::uint64_t id;
    };
    using List = std::vector<Entry>;
    struct State {
        std::mutex mutex;
        std::shared_ptr<const List> list;
        std::uint64_t nextId = 0;
    };

    Subscription add(Handler handler, Ref<const Tracked> owner, bool owned) {
        std::uint64_t id = 0;
        change([&](List& list) {
            std::erase_if(list, [](const Entry& e) { return e.owned && !e.owner; });
            id = ++_state->nextId;
            list.push_back({std::move(handler), std::move(owner), owned, id});
            return true;
        });
        return Subscription([state = std::weak_ptr(_state), id] {
            if (auto alive = state.lock())
                change(*alive,
                       [&](List& list) { return std::erase_if(list, [&](const Entry& e) { return e.id == id; }) > 0; });
        });
    }
    template <class F>
    bool change(F&& edit) {
        return change(*_state, std::forward<F>(edit));
    }
    template <class F>
    static bool change(State& state, F&& edit) {
        std::shared_ptr<const List> old;  // destroyed after the lock, as a handler's captures may run code
        std::lock_guard lock(state.mutex);
        auto list = state.list ? std::make_shared<List>(*state.list) : std::make_shared<List>();
        const bool changed = edit(*list);
        if (changed) old = std::exchange(state.list, std::move(list));
        return changed;
    }
    std::shared_ptr<const List> snapshot() const {
        std::lock_guard lock(_state->mutex);
        return _state->list;
    }

    std::shared_ptr<State> _state = std::make_shared<State>();
};

}  // namespace engine
