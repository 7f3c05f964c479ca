#pragma once

#include <functional>
#include <stdexcept>
#include <string>

#include "engine/motion/Routine.h"
#include "shell/utils/BoolWrapper.h"

namespace quillora::kit {

/// Hosts the routines that belong to no window; it outlives scenes.
class CoroutineHandlerBehaviour : public engine::Component {
    REFLECT(CoroutineHandlerBehaviour, (engine::Component))
};

struct CoroutineException : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// A wait at the speed of the tweens: `co_await WaitForTweenkitSeconds(0.2f)`.
inline engine::Wait WaitForTweenkitSeconds(float seconds) {
    return engine::tweenSeconds(seconds);
}

/// Actions for later. None starts on a host that is gone or switched off, and all end with their host.
namespace CoroutineUtils {

using Host = const engine::Ref<engine::Component>&;
using Action = std::function<void()>;

engine::RoutineHandle StartStaticCoroutine(engine::Routine routine);
engine::RoutineHandle SafeStartCoroutine(Host host, engine::Routine routine);
void SafeStopCoroutine(Host host, engine::RoutineHandle routine);

/// At the end of this frame. An error of the action is only a warning in the log, under the invoker's name.
engine::RoutineHandle DoAfterFrame(Host host, Action completed, std::string invoker = {});
/// After so many ends of frames; at once for none.
engine::RoutineHandle DoAfterFrames(Host host, int framesCount, Action completed);
engine::RoutineHandle WaitForSeconds(Host host, float seconds, Action complete, bool inTweenTime = false);
/// Asks the condition now and then every frame. `complete` is told whether the time ran out.
engine::RoutineHandle PendingActionByCondition(Host host, std::function<bool()> condition,
                                               std::function<void(bool)> complete, float timeOut);

/// Guards a click against repeats: `beforeAction` runs now and `action` after the delay, and until then the lock
/// refuses further calls. It is free again also when the host stops the wait. Answers whether the action is on its way.
bool TryDoDelayAction(Host host, Action action, const Action& beforeAction, shell::BoolWrapper actionLockObject,
                      float delay);

}  // namespace CoroutineUtils
}  // namespace quillora::kit
