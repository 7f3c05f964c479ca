#pragma once

#include <string>

#include "engine/base/Event.h"
#include "shell/locks/Holders.h"

namespace quillora::shell {

/// A lock that stays shut as long as anyone holds it.
class Locker {
public:
    static constexpr std::string_view Tag = "[Locker]";

    explicit Locker(std::string name) : _name(std::move(name)) {}

    void Lock(Holder requester) {
        if (_lockers.Add(requester)) OnLock();
    }
    void Unlock(Holder requester) {
        if (_lockers.Remove(requester)) OnUnlock();
    }
    /// Raises `OnUnlock` also when nobody held it.
    void Clear() {
        _lockers.Clear();
        OnUnlock();
    }
    bool IsLocked() const { return _lockers.Any(); }
    const std::string& Name() const { return _name; }

    engine::Event<> OnLock;    ///< the first has come
    engine::Event<> OnUnlock;  ///< the last has gone

private:
    std::string _name;
    Holders _lockers;
};

}  // namespace quillora::shell
