#pragma once

#include <functional>
#include <string>

#include "engine/motion/Routine.h"
#include "engine/object/Component.h"

namespace engine {
class WebRequest;
}

namespace quillora::extensions {

/// Runs the action after a delay in seconds, of game time or real time. A delay of 0 waits for the next frame; a negative
/// one runs the action at once. Nothing happens when the component's routines are stopped before.
engine::RoutineHandle InvokeAction(engine::Component& component, std::function<void()> action, float delay, bool isRealTime = false);

/// Runs the action at the end of the given number of frames: 1 is the end of this one, 0 or less is now.
engine::RoutineHandle DelayFrames(engine::Component& component, std::function<void()> action, int frames);

/// Gets a file from the web. One of the last two is called once; the request may be read only within the call.
void Download(engine::Component& component, std::string url, int timeOut, std::function<void(float)> onProgress,
              std::function<void(const std::string&)> onError, std::function<void(const engine::WebRequest&)> onComplete);

}  // namespace quillora::extensions
