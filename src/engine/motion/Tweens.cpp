#include "engine/motion/Tweens.h"

#include "engine/app/Application.h"
#include "engine/motion/MotionNode.h"

namespace engine {

namespace {
constexpr double FixedStep = 0.02;
}

Tweens::Tweens() = default;
Tweens::~Tweens() = default;

void Tweens::play(std::unique_ptr<MotionNode> motion) {
    motion->played = true;
    motion->position = -motion->delay;
    motion->playedInFrame = app().clock().frame();
    _motions.push_back(std::move(motion));
}

void Tweens::step() {
    const Clock& clock = app().clock();
    _fixedRest += clock.unscaledDeltaTime() * _timeScale;
    const double fixedSteps = std::floor(_fixedRest / FixedStep);
    _fixedRest -= fixedSteps * FixedStep;
    const double passed[] = {clock.deltaTime() * _timeScale, clock.unscaledDeltaTime() * _timeScale,
                             fixedSteps * FixedStep};

    const std::size_t count = _motions.size();
    for (std::size_t i = 0; i < count; ++i) {
        MotionNode& motion = *_motions[i];
        // What was played during this frame begins with it; what was played before it is as old as the frame is long.
        advance(motion, motion.playedInFrame == clock.frame() ? 0 : passed[static_cast<int>(motion.clock)]);
    }
    _started = count;
    start();

    // Callbacks that are destroyed may hold anything, also something that plays or stops a motion.
    std::vector<std::unique_ptr<MotionNode>> ended;
    for (auto& motion : _motions)
        if (motion->hasEnded()) ended.push_back(std::move(motion));
    if (ended.empty()) return;
    std::erase(_motions, nullptr);
    _started = _motions.size();
}

bool Tweens::start() {
    const std::size_t before = _started;
    // A callback that plays its own motion anew, without any length, must not stop the program: the rest comes later.
    const std::size_t most = before + 10000;
    while (_started < std::min(_motions.size(), most)) advance(*_motions[_started++], 0);
    return _started > before;
}

void Tweens::advance(MotionNode& motion, double seconds) {
    if (motion.isOver()) return motion.end();
    if (motion.paused) return;
    motion.position += seconds;
    if (motion.position < -MotionNode::Instant) return;
    motion.advance(std::max(motion.position, 0.));
    if (motion.isDone()) motion.end();
}

// Callbacks may play more while the found ones are ended; none is freed before the next step is over.
template <class F>
std::vector<MotionNode*> Tweens::find(const F& wanted) const {
    std::vector<MotionNode*> found;
    for (const auto& motion : _motions)
        motion->visit([&](MotionNode& node) {
            if (wanted(node)) found.push_back(&node);
        });
    return found;
}

void Tweens::stop(const Tracked& target) {
    for (MotionNode* motion : find([&](const MotionNode& node) { return node.concerns(target); })) motion->end();
}

void Tweens::complete(const Tracked& target) {
    for (MotionNode* motion : find([&](const MotionNode& node) { return node.concerns(target); })) motion->complete();
}

bool Tweens::isPlaying(const Tracked& target) const {
    return !find([&](const MotionNode& node) {
                return node.concerns(target) && node.isPlaying() && !node.isDone();
            }).empty();
}

void Tweens::stopInactive() {
    const auto inactive = [](const MotionNode& node) {
        return node.activity && !node.activity->object().activeInHierarchy();
    };
    for (MotionNode* motion : find(inactive)) motion->end();
}

}  // namespace engine
