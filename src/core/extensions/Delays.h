#pragma once

#include <functional>
#include <string>

#include "engine/motion/Routine.h"
#include "engine/object/Component.h"

namespace engine {
class WebRequest;
}

namespace quillora::extensions {

/// Runs the action after a delay in seconds, of game time or real time. A delay of 0 waits for the next frame; a
/// negative one runs the action at once. Nothing happens when the component's routines are stopped before.
engine::RoutineHandle InvokeAction(engine::Component& component, std::function<void()> action, float delay,
                                   bool isRealTime = false);

/// Runs the action at the end of the given number of frames: 1 is the end of this one, 0 or less is now.
engine::RoutineHandle DelayFrames(engine::Component& component, std::function<void()> action, int frames);

template <class... Arguments>
using ActionOf = std::type_identity_t<std::function<void(const Arguments&...)>>;

namespace detail {
engine::RoutineHandle InvokeBound(engine::Component& component, std::function<void()> action, float delay,
                                  bool isRealTime);

template <class... Arguments>
std::function<void()> Bound(ActionOf<Arguments...> action, Arguments... arguments) {
    if (!action) return nullptr;
    return [=] { action(arguments...); };
}
}  // namespace detail

// The same for actions with arguments, which are copied now. Here a delay of 0 waits for the end of this frame.
template <class T>
engine::RoutineHandle InvokeAction(engine::Component& component, ActionOf<T> action, float delay, T arg,
                                   bool isRealTime) {
    return detail::InvokeBound(component, detail::Bound(std::move(action), std::move(arg)), delay, isRealTime);
}
template <class T1, class T2>
engine::RoutineHandle InvokeAction(engine::Component& component, ActionOf<T1, T2> action, T1 arg1, T2 arg2,
                                   float delay) {
    return detail::InvokeBound(component, detail::Bound(std::move(action), std::move(arg1), std::move(arg2)), delay,
                               false);
}
template <class T1, class T2, class T3>
engine::RoutineHandle InvokeAction(engine::Component& component, ActionOf<T1, T2, T3> action, T1 arg1, T2 arg2, T3 arg3,
                                   float delay) {
    return detail::InvokeBound(
        component, detail::Bound(std::move(action), std::move(arg1), std::move(arg2), std::move(arg3)), delay, false);
}
template <class T>
engine::RoutineHandle DelayFrames(engine::Component& component, ActionOf<T> action, T arg, int frames) {
    return DelayFrames(component, detail::Bound(std::move(action), std::move(arg)), frames);
}

/// Gets a file from the web. One of the last two is called once; the request may be read only within the call.
void Download(engine::Component& component, std::string url, int timeOut, std::function<void(float)> onProgress,
              std::function<void(const std::string&)> onError,
              std::function<void(const engine::WebRequest&)> onComplete);

}  // namespace quillora::extensions
