#pragma once

#include <functional>
#include <memory>

#include "engine/motion/Routine.h"

namespace quillora::session {

/// Lets a routine wait for a callback, which may also come after the routine was stopped:
///
///     const Completion shown;
///     view.Show(shown.Callback());
///     co_await shown.Wait();
class Completion {
public:
    std::function<void()> Callback() const {
        return [isDone = _isDone] { *isDone = true; };
    }
    bool HasCome() const { return *_isDone; }
    engine::Wait Wait() const {
        return engine::until([this] { return HasCome(); });
    }

private:
    std::shared_ptr<bool> _isDone = std::make_shared<bool>(false);
};

}  // namespace quillora::session
