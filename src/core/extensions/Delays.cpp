/*
 * Runs actions later, and downloads files, as routines started on a component. The public
 * functions move their arguments into a coroutine and start it; the coroutine waits and then calls
 * back. Calls with bound arguments come through InvokeBound, which differs from InvokeAction only
 * in how it treats a delay near 0.
 */
#include "core/extensions/Delays.h"

#include "engine/platform/Web.h"

namespace quillora::extensions {

using engine::Component;
using engine::Routine;
using engine::RoutineHandle;
using Action = std::function<void()>;

namespace {

constexpr float NoDelay = 0.001f;

// Parameters are taken by value because they must outlive the caller while the routine waits. A
// delay closer to 0 than a millisecond, on either side, waits one frame: -0.0005 does so, while -1
// skips all the waits.
Routine delayed(Action action, float delay, bool isRealTime) {
    if (std::fabs(delay) < NoDelay)
        co_await engine::nextFrame();
    else if (delay > 0 && isRealTime)
        co_await engine::realSeconds(delay);
    else if (delay > 0)
        co_await engine::seconds(delay);
    if (action) action();
}

// With 3 it passes three frame ends before the action; with 0 or less the loop is skipped.
Routine afterFrames(Action action, int frames) {
    for (; frames > 0; --frames) co_await engine::endOfFrame();
    if (action) action();
}

Routine download(std::string url, int timeOut, std::function<void(float)> onProgress,
                 std::function<void(const std::string&)> onError,
                 std::function<void(const engine::WebRequest&)> onComplete) {
    engine::WebRequest request("GET", std::move(url));
    request.setDownloadHandler(std::make_shared<engine::DownloadBuffer>());
    request.setHeader("keep-alive", "timeout=5, max=1000");
    request.setTimeout(timeOut);
    request.send();
    // Progress is polled once a frame, so the last value reported may be below the full amount.
    while (!request.isDone()) {
        if (onProgress) onProgress(request.downloadProgress());
        co_await engine::nextFrame();
    }
    if (request.result() == engine::WebResult::Success) {
        // The request lives in this routine and is passed by reference, so a callback that needs
        // the content later must copy it.
        if (onComplete) onComplete(request);
    } else if (onError) {
        onError(request.error());
    }
}

}  // namespace

RoutineHandle InvokeAction(Component& component, Action action, float delay, bool isRealTime) {
    return component.start(delayed(std::move(action), delay, isRealTime));
}
RoutineHandle detail::InvokeBound(Component& component, Action action, float delay, bool isRealTime) {
    // Sends a delay near 0 to the end of the current frame, where InvokeAction would wait for the
    // next one.
    if (std::fabs(delay) < NoDelay) return DelayFrames(component, std::move(action), 1);
    return InvokeAction(component, std::move(action), delay, isRealTime);
}
RoutineHandle DelayFrames(Component& component, Action action, int frames) {
    return component.start(afterFrames(std::move(action), frames));
}
void Download(Component& component, std::string url, int timeOut, std::function<void(float)> onProgress,
              std::function<void(const std::string&)> onError,
              std::function<void(const engine::WebRequest&)> onComplete) {
    component.start(
        download(std::move(url), timeOut, std::move(onProgress), std::move(onError), std::move(onComplete)));
}

}  // namespace quillora::extensions
