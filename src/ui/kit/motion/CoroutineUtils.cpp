/*
 * Runs callbacks later, as routines on a host component: after frames, after a time, or once a
 * condition holds. The starters that take a host go through `SafeStartCoroutine`, which returns an
 * empty handle if the host is missing or inactive; the callback then doesn't run. Work without a
 * host of its own uses one hidden object that outlives scenes.
 */
#include "ui/kit/motion/CoroutineUtils.h"

#include "engine/app/Application.h"
#include "engine/base/Log.h"

namespace quillora::kit::CoroutineUtils {

using engine::Routine;
using engine::RoutineHandle;

namespace {

engine::Component& HiddenHost() {
    static engine::Ref<CoroutineHandlerBehaviour> host;
    // Tested on each call, so a new host is made whenever the reference is empty.
    if (!host) {
        auto& object = engine::Object::create("CoroutineHandler");
        object.keepAcrossScenes();
        host = &object.add<CoroutineHandlerBehaviour>();
    }
    return *host;
}

// The parameters are taken by value because the routine outlives the call; references could dangle
// after the first wait.
Routine AfterFrame(Action completed, std::string invoker) {
    co_await engine::endOfFrame();
    try {
        if (completed) completed();
    } catch (const std::exception& error) {
        engine::Log::warning(fmt::format("An action of {} for the end of the frame failed: {}", invoker, error.what()));
    }
}

Routine AfterFrames(int count, Action completed) {
    // A count of zero or less completes without waiting.
    for (int frame = 0; frame < count; ++frame) co_await engine::endOfFrame();
    if (completed) completed();
}

Routine After(engine::Wait wait, Action complete) {
    co_await wait;
    if (complete) complete();
}

Routine ByCondition(std::function<bool()> condition, std::function<void(bool)> complete, float timeOut) {
    float elapsed = 0;
    // A missing condition counts as met. With a limit of 1 and frames of 0.4 seconds, the sum goes
    // 0.4, 0.8, 1.2, and the third pass gives up and reports true for the timeout.
    while (condition && !condition()) {
        elapsed += engine::app().clock().deltaTime();
        if (elapsed >= timeOut) break;
        co_await engine::nextFrame();
    }
    if (complete) complete(elapsed >= timeOut);
}

// Holds a click guard's flag for as long as it lives.
class HeldFlag {
public:
    explicit HeldFlag(shell::BoolWrapper flag) : _flag(std::move(flag)) { _flag.SetValue(true); }
    // A copy would clear the flag on its destruction while the other still held it.
    HeldFlag(const HeldFlag&) = delete;
    ~HeldFlag() { _flag.SetValue(false); }

private:
    shell::BoolWrapper _flag;
};

}  // namespace

RoutineHandle StartStaticCoroutine(Routine routine) {
    return SafeStartCoroutine(&HiddenHost(), std::move(routine));
}

RoutineHandle SafeStartCoroutine(Host host, Routine routine) {
    if (!host || !host->object().active()) return {};
    return host->start(std::move(routine));
}

void SafeStopCoroutine(Host host, RoutineHandle routine) {
    if (host) routine.stop();
}

RoutineHandle DoAfterFrame(Host host, Action completed, std::string invoker) {
    return SafeStartCoroutine(host, AfterFrame(std::move(completed), std::move(invoker)));
}

RoutineHandle DoAfterFrames(Host host, int framesCount, Action completed) {
    return SafeStartCoroutine(host, AfterFrames(framesCount, std::move(completed)));
}

RoutineHandle WaitForSeconds(Host host, float seconds, Action complete, bool inTweenTime) {
    auto wait = inTweenTime ? WaitForTweenkitSeconds(seconds) : engine::seconds(seconds);
    return SafeStartCoroutine(host, After(std::move(wait), std::move(complete)));
}

RoutineHandle PendingActionByCondition(Host host, std::function<bool()> condition, std::function<void(bool)> complete,
                                       float timeOut) {
    return SafeStartCoroutine(host, ByCondition(std::move(condition), std::move(complete), timeOut));
}

bool TryDoDelayAction(Host host, Action action, const Action& beforeAction, shell::BoolWrapper actionLockObject,
                      float delay) {
    if (actionLockObject.Value()) return false;
    // Raised before `beforeAction`, so a nested call with the same flag is refused. It is shared
    // because the lambda must be copyable and `HeldFlag` isn't; the flag falls when the last copy
    // goes, whether the action ran, threw or was dropped.
    auto held = std::make_shared<HeldFlag>(std::move(actionLockObject));
    if (beforeAction) beforeAction();
    Action guarded = [held = std::move(held), action = std::move(action)] {
        if (action) action();
    };
    // False also if the host couldn't start the wait, although `beforeAction` has run by then.
    return WaitForSeconds(host, delay, std::move(guarded), true).isRunning();
}

}  // namespace quillora::kit::CoroutineUtils
