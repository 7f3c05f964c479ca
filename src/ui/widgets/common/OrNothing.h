#pragma once

#include <functional>

namespace quillora::widgets {

/// An action that can be called even when none was given.
inline std::function<void()> OrNothing(std::function<void()> action) {
    return action ? std::move(action) : [] {};
}

}  // namespace quillora::widgets
