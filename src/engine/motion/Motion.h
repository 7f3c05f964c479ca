#pragma once

#include <functional>
#include <memory>

#include "engine/motion/Ease.h"
#include "engine/object/Component.h"

namespace engine {

class MotionNode;
class SequenceNode;

/// What a motion does after it has reached its end.
enum class Loop {
    Restart,       ///< from the start again
    BackAndForth,  ///< every second time backwards; callbacks run on the way forth only
    Further,       ///< again, from where it arrived
};

/// A motion that was given away, to be played or placed in a sequence. Everything is legal at any moment, also inside
/// the motion's own callbacks and after its end.
class Playing {
public:
    Playing() = default;
    explicit Playing(MotionNode* node);

    /// It has not ended. Also true before it was played, and in a sequence until the whole of it has ended.
    bool isActive() const;
    /// It is active, was played, and is not paused.
    bool isPlaying() const;
    /// For a motion that plays by itself; one in a sequence follows that.
    void pause();
    void resume();
    /// Ends it and leaves everything where it is. In a sequence the rest goes on, and its time passes empty.
    void stop();
    /// Takes it to its end now and runs the callbacks on the way. One without an end stops where it is.
    void complete();

protected:
    Ref<MotionNode> _node;
};

/// A tween or a sequence as a value: described now, played alone or placed in a sequence later, or never.
class [[nodiscard]] Motion {
public:
    /// None. Playing or placing it does nothing.
    Motion();
    Motion(Motion&&) noexcept;
    Motion& operator=(Motion&&) noexcept;
    ~Motion();
    explicit operator bool() const { return _node != nullptr; }

    using Handler = std::function<void()>;
    /// When a handler is called.
    enum class Moment : std::uint8_t { Started, Updated, Completed, Stopped, Ended };

    /// Plays until its end or the owner's, a component or object: once that is destroyed, no callback runs any more.
    /// What is played during a frame is in its start state before that frame is drawn.
    Playing play(Ref<const Tracked> owner);
    /// For a motion whose callbacks hold nothing that can die before it, or that names its owner with `linkedTo`.
    Playing playUnowned();
    /// To find the motion again after it was given away.
    Playing handle() const { return Playing(_node.get()); }
    /// Seconds with all its loops, but without its own delay. Infinite when it loops for ever.
    float duration() const;

protected:
    friend class Animation;
    friend class Sequence;
    explicit Motion(std::unique_ptr<MotionNode> node);

    void at(Moment moment, Handler handler);
    void setEase(Ease ease);
    void setDelay(float seconds);
    void setLoops(int times, Loop loop);
    void setUnscaled();
    void setFixedSteps();
    void link(Ref<const Tracked> owner);
    void linkWhileActive(Ref<const Component> owner);
    void tag(Ref<const Tracked> object);

    std::unique_ptr<MotionNode> _node;
};

/// What tweens and sequences have in common. Every call returns the motion itself, to go on with or to give away:
///
///     return fade(_badge, 1.f).over(0.2f).ease(outBack).onEnded([this] { _badge->setAlpha(1); });
template <class Self, class Base = Motion>
class MotionOptions : public Base {
public:
    /// On a sequence, bends the time of everything inside it. Without one, tweens take `defaultEase` and sequences run
    /// evenly.
    Self&& ease(Ease ease) { return this->setEase(ease), self(); }
    /// Waits before the start, and moves what is joined to it later by as much.
    Self&& after(float seconds) { return this->setDelay(seconds), self(); }
    Self&& loops(int times, Loop loop = Loop::Restart) { return this->setLoops(times > 1 ? times : 1, loop), self(); }
    Self&& forever(Loop loop = Loop::Restart) { return this->setLoops(0, loop), self(); }

    // The clock of a motion that plays by itself; game time when nothing is said.
    Self&& unscaled() { return this->setUnscaled(), self(); }
    /// Unscaled time that moves on by whole steps of 0.02 seconds.
    Self&& fixedSteps() { return this->setFixedSteps(), self(); }

    /// Ends silently with the component or object: no callback runs any more. Without it, a tween ends with its target.
    Self&& linkedTo(Ref<const Tracked> owner) { return this->link(std::move(owner)), self(); }
    /// The same, and stops when the component's object is switched off.
    Self&& whileActive(Ref<const Component> owner) { return this->linkWhileActive(std::move(owner)), self(); }
    /// `Tweens::stop`, `complete` and `isPlaying` find it by the object, as they find a tween by its target.
    Self&& taggedWith(Ref<const Tracked> object) { return this->tag(std::move(object)), self(); }
    /// Linked to and tagged with the same.
    Self&& of(const Ref<const Tracked>& owner) { return this->link(owner), this->tag(owner), self(); }

    // Several handlers of one moment run in the order they were added.
    /// Each time it starts, before a tween reads the value it starts from.
    Self&& onStarted(Motion::Handler handler) { return this->at(Motion::Moment::Started, std::move(handler)), self(); }
    /// After each step.
    Self&& onUpdated(Motion::Handler handler) { return this->at(Motion::Moment::Updated, std::move(handler)), self(); }
    /// It has reached its end, by itself or by `complete`; in a looping sequence each time.
    Self&& onCompleted(Motion::Handler handler) {
        return this->at(Motion::Moment::Completed, std::move(handler)), self();
    }
    /// It was ended before that.
    Self&& onStopped(Motion::Handler handler) { return this->at(Motion::Moment::Stopped, std::move(handler)), self(); }
    /// Exactly once, after any end. What is in a sequence ends with it, in the order it was placed, also when its turn
    /// never came.
    Self&& onEnded(Motion::Handler handler) { return this->at(Motion::Moment::Ended, std::move(handler)), self(); }

protected:
    using Base::Base;
    Self&& self() { return static_cast<Self&&>(*this); }
};

/// Motions, calls and waits along one line of time. What is placed is given away and no longer plays by itself.
class [[nodiscard]] Sequence : public MotionOptions<Sequence> {
public:
    /// At the present end.
    Sequence&& append(Motion motion);
    /// Together with what was placed last: with its start, or with the place of a call or wait.
    Sequence&& join(Motion motion);
    /// At a time from the start, past the end too.
    Sequence&& insert(double seconds, Motion motion);
    Sequence&& wait(float seconds);
    Sequence&& call(Handler action);
    Sequence&& callAt(double seconds, Handler action);

private:
    friend Sequence sequence();
    Sequence();
    SequenceNode& line();
};

Sequence sequence();

/// A member that plays one motion at a time: each ends the one before.
///
///     _reveal.play(sequence().append(...));      // _reveal.complete() first, to let the one before arrive
class Animation : public Playing {
public:
    Animation() = default;
    /// What it plays is linked to the owner, unless it says otherwise: nothing runs on a component once it is
    /// destroyed.
    explicit Animation(const Tracked* owner) : _owner(owner), _owned(true) {}
    /// Ends silently what still plays.
    ~Animation();
    Animation(const Animation&) = delete;
    Animation& operator=(const Animation&) = delete;

    /// What the callbacks of the one before try to play here meanwhile comes too late and is never played.
    Playing play(Motion motion);

private:
    Ref<const Tracked> _owner;
    bool _owned = false, _replacing = false;
};

}  // namespace engine
