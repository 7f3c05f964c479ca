#pragma once

#include <set>
#include <string>

#include "core/log/Tag.h"
#include "engine/base/AtEnd.h"
#include "engine/base/Event.h"
#include "engine/base/WhileAlive.h"

namespace quillora::shell {

/// A lock that stays shut as long as anyone holds it.
class Locker : public engine::Tracked {
public:
    static inline const log::Tag Tag{"[Locker]"};

    explicit Locker(std::string name) : _name(std::move(name)) {}

    /// Shut until the answer goes; each hold counts for itself.
    [[nodiscard]] engine::AtEnd Hold() {
        const int hold = ++_lastHold;
        _holds.insert(hold);
        if (_holds.size() == 1) OnLock.raise();
        return engine::AtEnd(engine::whileAlive(this, [this, hold] {
            if (_holds.erase(hold) && _holds.empty()) OnUnlock.raise();
        }));
    }
    /// Drops all holds. Raises `OnUnlock` also when there was none.
    void Clear() {
        _holds.clear();
        OnUnlock.raise();
    }
    bool IsLocked() const { return !_holds.empty(); }
    const std::string& Name() const { return _name; }

    engine::Event<> OnLock;    ///< the first has come
    engine::Event<> OnUnlock;  ///< the last has gone

private:
    std::string _name;
    std::set<int> _holds;
    int _lastHold = 0;
};

}  // namespace quillora::shell
