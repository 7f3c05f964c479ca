#pragma once

#include <functional>
#include <memory>

#include "engine/base/Reflect.h"
#include "engine/object/Object.h"

namespace quillora::ui {

/// How one window makes way for another. Whoever opens a window or goes back may pass one.
class IWindowTransition {
public:
    virtual ~IWindowTransition() = default;
    /// Moves the two windows' views and returns at once; `onComplete` is called once, when it is over.
    virtual void Transition(engine::Object& oldWindow, engine::Object& newWindow, std::function<void()> onComplete) = 0;

    REFLECT(IWindowTransition, ())
};

using WindowTransition = std::shared_ptr<IWindowTransition>;

}  // namespace quillora::ui
