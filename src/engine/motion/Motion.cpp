/*
 * Passes what a `Motion` is told on to its node, and gives that node away when it is played or
 * placed. Until then the `Motion` owns the node; `playUnowned` moves it to the application's
 * tweens and `insert` into a sequence, and from then on a `Playing` is the way to reach it.
 * `Animation` is such a `Playing` that stops its present motion before it starts the next.
 */
#include "engine/motion/Motion.h"

#include "engine/app/Application.h"
#include "engine/motion/MotionNode.h"
#include "engine/motion/Tweens.h"

namespace engine {

Playing::Playing(MotionNode* node) : _node(node) {}
bool Playing::isActive() const {
    return _node && !_node->isOver();
}
bool Playing::isPlaying() const {
    return _node && _node->isPlaying();
}
void Playing::pause() {
    if (_node) _node->paused = true;
}
void Playing::resume() {
    if (_node) _node->paused = false;
}
void Playing::stop() {
    if (_node) _node->end();
}
void Playing::complete() {
    if (_node) _node->complete();
}

Motion::Motion() = default;
Motion::Motion(std::unique_ptr<MotionNode> node) : _node(std::move(node)) {}
Motion::Motion(Motion&&) noexcept = default;
Motion& Motion::operator=(Motion&&) noexcept = default;
Motion::~Motion() = default;

Playing Motion::play(Ref<const Tracked> owner) {
    if (_node) _node->owner = std::move(owner);
    return playUnowned();
}
Playing Motion::playUnowned() {
    // Taken before the move, which leaves `_node` empty. An empty motion gives a `Playing` that is
    // never active.
    const Playing playing = handle();
    if (_node) app().tweens().play(std::move(_node));
    return playing;
}
float Motion::duration() const {
    return _node ? static_cast<float>(_node->total()) : 0;
}

// This and the setters below use the node unchecked, so they must come before the motion is played
// or placed.
void Motion::at(Moment moment, Handler handler) {
    _node->handlers.emplace_back(moment, std::move(handler));
}
void Motion::setEase(Ease ease) {
    _node->ease = ease;
}
void Motion::setDelay(float seconds) {
    _node->delay = seconds;
}
void Motion::setLoops(int times, Loop loop) {
    // 0 stands for no end, as `forever` passes it; `loops` never passes less than 1.
    _node->runs = times;
    _node->loop = loop;
}
void Motion::setUnscaled() {
    _node->clock = MotionNode::Clock::Unscaled;
}
void Motion::setFixedSteps() {
    _node->clock = MotionNode::Clock::FixedSteps;
}
void Motion::link(Ref<const Tracked> owner) {
    _node->linked = true;
    _node->link = std::move(owner);
}
void Motion::linkWhileActive(Ref<const Component> owner) {
    // Passes a copy, because the owner is still needed for `activity`.
    link(owner);
    _node->activity = std::move(owner);
}
void Motion::tag(Ref<const Tracked> object) {
    _node->tag = std::move(object);
}

Sequence::Sequence() : MotionOptions(std::make_unique<SequenceNode>()) {}
Sequence sequence() {
    return {};
}

Sequence&& Sequence::append(Motion motion) {
    return insert(line().length(), std::move(motion));
}
Sequence&& Sequence::join(Motion motion) {
    return insert(line().reference(), std::move(motion));
}
Sequence&& Sequence::insert(double seconds, Motion motion) {
    // An empty motion leaves the line as it was, so a later `join` still refers to what was placed
    // before.
    if (motion) line().place(seconds, std::move(motion._node));
    return self();
}
Sequence&& Sequence::wait(float seconds) {
    return line().wait(seconds), self();
}
Sequence&& Sequence::call(Handler action) {
    return callAt(line().length(), std::move(action));
}
Sequence&& Sequence::callAt(double seconds, Handler action) {
    line().place(seconds, std::make_unique<CallNode>(std::move(action)));
    return self();
}
SequenceNode& Sequence::line() {
    // The constructor puts a `SequenceNode` there, which makes the cast valid until the sequence
    // is given away.
    return static_cast<SequenceNode&>(*_node);
}

Animation::~Animation() {
    if (_node) _node->drop();
}

Playing Animation::play(Motion motion) {
    if (_replacing) return {};
    if (isActive()) {
        // `stop` runs callbacks, and one of them may call `play` here. The flag turns that call
        // away, so it cannot put its motion in place of the one being started.
        _replacing = true;
        stop();
        _replacing = false;
        // The callbacks may have undone the start that the new motion was given.
        if (motion) motion._node->visit([](MotionNode& node) { node.applyStart(); });
    }
    // A link that the motion brought along wins over the owner of this member.
    if (motion && _owned && !motion._node->linked) motion.link(_owner);
    // Only the `Playing` part is replaced, so `stop` and `isActive` now mean the new motion.
    // Playing an empty one just ends the one before.
    return static_cast<Playing&>(*this) = motion.playUnowned();
}

}  // namespace engine
