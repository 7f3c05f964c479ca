/*
 * Runs coroutines as stacks of frames: the last frame takes the step, and when it is done the one
 * below goes on. `start` takes a first step at once; later `step` asks whether the wait of a run
 * is over, and `endOfFrame` does so for what waits until the frame is drawn. An ended run leaves
 * an empty place in `_runs` until `step` clears it, so the loops go by index and check for that.
 */
#include "engine/motion/Routine.h"

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/motion/MotionNode.h"
#include "engine/motion/Tweens.h"
#include "engine/object/Object.h"

namespace engine {

/// A started routine with those that it waits for; only the last one has a next step.
class RoutineRun : public Tracked {
public:
    RoutineRun(Routines& owner, Component* host) : owner(owner), host(host) {}
    using Tracked::forgetRefs;

    Routines& owner;
    Component* host;
    std::vector<Routine> frames;
    Wait wait = nextFrame();
    std::exception_ptr error;  ///< what ended the last step; the routine that waited for it gets it
    bool busy = false, stopped = false;
};

RoutineHandle::RoutineHandle(RoutineRun* run) : _run(run) {}
void RoutineHandle::stop() {
    if (_run) _run->owner.end(*_run);
}

// An error of the awaited routine or condition comes up here, inside the routine that waited,
// which may catch it. It is taken out of the run so that the next wait does not throw it again.
void Routine::promise_type::Pause::await_resume() const {
    if (run->error) std::rethrow_exception(std::exchange(run->error, nullptr));
}

Routine::promise_type::Pause Routine::promise_type::await_transform(Wait wait) {
    return run->owner.wait(*run, std::move(wait));
}

// Not over, so the caller pauses; `run` then finds a new last frame and takes its first step in
// the same turn.
Routine::promise_type::Pause Routine::promise_type::await_transform(Routine routine) {
    routine._frame.promise().run = run;
    run->frames.push_back(std::move(routine));
    return {run, false};
}

Routine::promise_type::Pause Routine::promise_type::await_transform(const RoutineHandle& routine) {
    Wait wait(Wait::Kind::Routine, 0);
    wait.routine = routine._run;
    return await_transform(std::move(wait));
}

Routine::promise_type::Pause Routine::promise_type::await_transform(const Playing& motion) {
    return await_transform(Wait([motion] { return !motion.isActive(); }));
}

Routines::Routines() = default;

Routines::~Routines() {
    for (std::size_t i = 0; i < _runs.size(); ++i)
        if (_runs[i]) end(*_runs[i]);
}

RoutineHandle Routines::start(Routine routine, Component* host) {
    if (host && (host->_ended || !host->object().activeInHierarchy())) return {};
    RoutineRun& made = *_runs.emplace_back(std::make_unique<RoutineRun>(*this, host));
    routine._frame.promise().run = &made;
    made.frames.push_back(std::move(routine));
    // Made before the first step: a routine that finishes in it is destroyed by `run`, and the
    // handle then tells that it is over.
    const RoutineHandle handle(&made);
    run(made);
    return handle;
}

/// Up to the next wait.
void Routines::run(RoutineRun& run) {
    run.busy = true;
    while (!run.stopped && !run.frames.empty()) {
        // A copy of the handle, since the step may push a frame and so move the elements of
        // `frames`.
        const auto frame = run.frames.back()._frame;
        frame.resume();
        if (frame.done()) {
            run.error = frame.promise().error;
            run.frames.pop_back();
        } else if (run.frames.back()._frame == frame) {
            break;
        }
    }
    run.busy = false;
    if (!run.stopped && !run.frames.empty()) return;

    const bool finished = !run.stopped;
    end(run);
    if (!finished) return;
    // Those that waited for this one go on now, not a frame later. `_runs` may grow meanwhile,
    // hence the index.
    for (std::size_t i = 0; i < _runs.size(); ++i)
        if (_runs[i] && !_runs[i]->busy && _runs[i]->wait.kind == Wait::Kind::Routine && !_runs[i]->wait.routine)
            this->run(*_runs[i]);
}

void Routines::end(RoutineRun& run) {
    run.stopped = true;
    if (run.busy) return;  // its step ends it
    const auto place = std::find_if(_runs.begin(), _runs.end(), [&](const auto& other) { return other.get() == &run; });
    // The place is emptied and the references are cleared before the frames are destroyed, so code
    // in their destructors finds this run already gone.
    const std::unique_ptr<RoutineRun> ended = std::move(*place);
    ended->forgetRefs();
    if (ended->error) guarded([&] { std::rethrow_exception(ended->error); });
    while (!ended->frames.empty())
        ended->frames.pop_back();  // what waits holds what it waits for, and maybe lends it something
}

Routine::promise_type::Pause Routines::wait(RoutineRun& run, Wait wait) {
    const bool over = (wait.kind == Wait::Kind::Frames && wait.amount <= 0) ||
                      (wait.kind == Wait::Kind::Routine && !wait.routine) ||
                      (wait.kind == Wait::Kind::Condition && wait.condition());
    // During `endOfFrame`, a new wait for it means the next frame; otherwise a run resumed early
    // in the pass could get a second turn in it.
    wait.since = app().clock().frame() + (_drawn && wait.kind == Wait::Kind::EndOfFrame ? 1 : 0);
    run.wait = std::move(wait);
    return {&run, over};
}

bool Routines::isOver(RoutineRun& run) {
    const Clock& clock = app().clock();
    Wait& wait = run.wait;
    if (wait.kind == Wait::Kind::Routine) return !wait.routine;
    if (wait.kind == Wait::Kind::EndOfFrame) return _drawn && clock.frame() >= wait.since;
    // The frame in which the wait began does not count: `seconds(0.5f)` begun in frame 10 loses
    // the time of frame 11 first.
    if (_drawn || clock.frame() <= wait.since) return false;
    switch (wait.kind) {
        case Wait::Kind::Frames:
            return clock.frame() >= wait.since + wait.amount;
        case Wait::Kind::GameTime:
            wait.amount -= clock.deltaTime();
            break;
        case Wait::Kind::RealTime:
            wait.amount -= clock.realDeltaTime();
            break;
        case Wait::Kind::TweenTime:
            wait.amount -= clock.deltaTime() * app().tweens().timeScale();
            break;
        default:
            return wait.condition();
    }
    // Rounding may leave a crumb: with 0.00005 seconds to go the wait is over, rather than costing
    // one more frame.
    return wait.amount < MotionNode::Instant;
}

void Routines::step() {
    const std::size_t count = _runs.size();
    for (std::size_t i = 0; i < count; ++i) {
        RoutineRun* run = _runs[i].get();
        if (!run || run->busy) continue;
        // A condition may throw, which is the routine's error, or stop the routine.
        run->busy = true;
        // Stays true if the condition throws, so that `run` resumes the routine and `await_resume`
        // throws the error there.
        bool over = true;
        try {
            over = isOver(*run);
        } catch (...) {
            run->error = std::current_exception();
        }
        run->busy = false;
        if (run->stopped)
            end(*run);
        else if (over)
            this->run(*run);
    }
    if (!_drawn) std::erase(_runs, nullptr);
}

void Routines::endOfFrame() {
    _drawn = true;
    step();
    _drawn = false;
}

void Routines::stopAll(Component& host) {
    for (std::size_t i = 0; i < _runs.size(); ++i)
        if (_runs[i] && _runs[i]->host == &host) end(*_runs[i]);
}

RoutineHandle Component::start(Routine routine) {
    return app().routines().start(std::move(routine), this);
}
void Component::stopRoutines() {
    app().routines().stopAll(*this);
}

}  // namespace engine
