#include "engine/motion/MotionNode.h"

#include <limits>

#include "engine/base/Log.h"

namespace engine {

double MotionNode::total() const {
    return runs ? runs * length() : std::numeric_limits<double>::infinity();
}

void MotionNode::advance(double time) {
    if (_end != End::None || isDone()) return;
    if (isGone()) return end();
    const double total = this->total();
    if (time > total - Instant) time = total;

    // Each callback may stop, complete or destroy anything, this motion included.
    if (_phase == Phase::Waiting) {
        _phase = Phase::Running;
        report(Moment::Started);
    }
    if (isRunning() && !std::exchange(_begun, true)) begin();
    if (isRunning()) moveTo(time);
    if (isRunning()) report(Moment::Updated);
    if (isRunning() && time == total) _phase = Phase::Done;
}

void MotionNode::reset(bool) {
    _phase = Phase::Waiting;
    _begun = _completed = false;
}

void MotionNode::end() {
    if (_end == End::None) {
        _end = End::Parts;
        for (const Part& part : _parts) part.node->end();
        _end = End::Self;
        isDone() ? reportCompleted() : report(Moment::Stopped);
    }
    // A callback above that ends the motion again expects it to be over when its call returns.
    if (_end != End::Self) return;
    _end = End::Over;
    report(Moment::Ended);
}

void MotionNode::complete() {
    if (_end != End::None) return;
    if (const double time = total(); std::isfinite(time)) advance(time);
    end();
}

void MotionNode::drop() {
    _dropped = true;
    _end = End::Over;
    for (const Part& part : _parts) part.node->drop();
}

void MotionNode::report(Moment moment) {
    for (const auto& [when, handler] : handlers)
        if (when == moment && !isSilent()) guarded(handler);
}

void MotionNode::reportCompleted() {
    if (!std::exchange(_completed, true)) report(Moment::Completed);
}

MotionNode::Place MotionNode::placeAt(double time) const {
    const double length = this->length();
    if (length <= 0) return {std::max(runs - 1., 0.), 1};
    double run = std::floor((time + Instant) / length);
    if (runs) run = std::min(run, runs - 1.);
    return {run, static_cast<float>(std::clamp(time / length - run, 0., 1.))};
}

void SequenceNode::place(double at, std::unique_ptr<MotionNode> node) {
    const double start = at + node->delay, end = start + node->total();
    node->_around = this;
    _reference = start;
    _length = std::max(_length, end);
    _parts.push_back({std::move(node), start, end});
}

void SequenceNode::wait(float seconds) {
    _reference = _length;
    _length += seconds;
}

void SequenceNode::moveTo(double time) {
    if (std::isinf(_length)) return forward(time);
    for (;;) {
        const double left = (_run + 1) * _length - time;
        const bool whole = left < Instant, last = _run + 1 == runs;
        const float done = whole ? 1 : static_cast<float>(std::clamp(1 - left / _length, 0., 1.));
        if (isOnWayBack(_run))
            showParts(whole ? BeforeStart : ease(1 - done) * _length);
        else
            forward(ease(done) * _length);
        if (!whole || last || !isRunning()) return;

        // The next run. On the way back there is nothing to start anew.
        ++_run;
        if (loop == Loop::Restart) showParts(BeforeStart);
        if (!isOnWayBack(_run)) {
            for (const Part& part : _parts) part.node->reset(loop == Loop::Further);
            _now = -1;
        }
        if (_length < Instant && !runs) return;  // an endless one without length runs once a frame
    }
}

void SequenceNode::forward(double to) {
    to = std::max(to, _now);  // an ease may swing back; time within a run does not
    for (double next; _now < to; _now = next) {
        // However long the frame: whenever a part starts or ends, all others stand where they were at that time.
        next = to;
        for (const Part& part : _parts) {
            if (part.node->_end != End::None || part.node->isDone()) continue;
            next = std::min(next, part.node->_phase == Phase::Waiting ? part.start : part.end);
        }
        for (const Phase phase : {Phase::Running, Phase::Waiting})
            for (const Part& part : _parts) {
                if (part.node->_phase != phase || part.start > next + Instant) continue;
                part.node->advance(std::max(next - part.start, 0.));
                if (part.node->isDone()) part.node->reportCompleted();
                if (!isRunning()) return;
            }
    }
}

void SequenceNode::show(double time) {
    const Place place = placeAt(time);
    showParts(time < 0 ? BeforeStart : ease(isOnWayBack(place.run) ? 1 - place.part : place.part) * _length);
}

void SequenceNode::showParts(double time) {
    // Several parts may change the same thing: what has begun last decides, or what will begin first.
    const auto show = [](const Part& part, double partTime) {
        if (part.node->_begun && !part.node->isOver()) part.node->show(partTime);
    };
    for (auto part = _parts.rbegin(); part != _parts.rend(); ++part)
        if (part->start > time) show(*part, BeforeStart);
    for (const Part& part : _parts)
        if (part.start <= time) show(part, std::min(time, part.end) - part.start);
}

void SequenceNode::reset(bool further) {
    MotionNode::reset(further);
    _run = 0;
    _now = -1;
    for (const Part& part : _parts) part.node->reset(further);
}

void CallNode::begin() {
    guarded(_action);
}

}  // namespace engine
