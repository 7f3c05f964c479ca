#pragma once

#include <functional>

#include "engine/motion/Routine.h"

namespace quillora::widgets {

/// Calls the action a second from now and every second after it, until the routine is stopped, which the action may do.
inline engine::Routine EverySecond(std::function<void()> action) {
    while (true) {
        co_await engine::seconds(1);
        action();
    }
}

}  // namespace quillora::widgets
