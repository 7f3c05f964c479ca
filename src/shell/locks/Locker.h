#pragma once

#include <memory>
#include <string>

#include "engine/base/AtEnd.h"
#include "engine/base/Event.h"
#include "engine/base/WhileAlive.h"
#include "shell/locks/Holders.h"

namespace quillora::shell {

/// A lock that stays shut as long as anyone holds it.
class Locker : public engine::Tracked {
public:
    static constexpr std::string_view Tag = "[Locker]";

    explicit Locker(std::string name) : _name(std::move(name)) {}

    /// Shut until the answer goes; each hold counts for itself.
    [[nodiscard]] engine::AtEnd Hold() {
        const auto requester = std::make_shared<char>();  // an identity of its own
        Lock(requester.get());
        return engine::AtEnd(engine::whileAlive(this, [this, requester] { Unlock(requester.get()); }));
    }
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
