#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "engine/motion/Motion.h"

namespace engine {

/// A motion as the engine runs it: a tween, a call, or a sequence of parts. Its times are seconds since its own start,
/// after its delay.
class MotionNode : public Tracked {
public:
    using Moment = Motion::Moment;
    enum class Clock : std::uint8_t { Game, Unscaled, FixedSteps };

    // What was asked for. Nothing of it changes once the motion was given away.
    Ease ease;
    Loop loop = Loop::Restart;
    Clock clock = Clock::Game;
    int runs = 1;  ///< 0: for ever
    float delay = 0;
    std::vector<std::pair<Moment, std::function<void()>>> handlers;
    bool linked = false;
    Ref<const Tracked> link, tag;
    Ref<const Component> activity;  ///< ends the motion when its object is switched off

    // Of one that plays by itself.
    std::optional<Ref<const Tracked>> owner;
    double position = 0;  ///< below 0 during its delay
    std::uint64_t playedInFrame = 0;
    bool played = false, paused = false;

    /// Too short to be seen, and more than rounding adds up to: what lies so near is reached.
    static constexpr double Instant = 1e-4;
    static constexpr double BeforeStart = -1;

    virtual double length() const { return 0; }  ///< of one run
    double total() const;
    /// What a tween changes.
    virtual const Tracked* target() const { return nullptr; }
    bool concerns(const Tracked& object) const { return tag == &object || target() == &object; }

    /// Moves on, with all callbacks on the way.
    void advance(double time);
    /// Shows how things are at any time, or were before the start, without a callback.
    virtual void show(double time) = 0;
    /// Takes the target to the start it was given, if any.
    virtual void applyStart() {}
    /// Makes it ready to start anew; `further` moves its values on by as much as they went.
    virtual void reset(bool further);

    void end();
    void complete();
    /// Ends it so that no callback runs any more, whatever its links.
    void drop();
    bool hasEnded() const { return _end != End::None; }
    bool isOver() const { return hasEnded() || isGone(); }
    bool isDone() const { return _phase == Phase::Done; }
    bool isPlaying() const { return !isOver() && (_around ? _around->isPlaying() : played && !paused); }

    /// Itself and then all its parts, in order.
    template <class F>
    void visit(const F& call) {
        call(*this);
        for (const Part& part : _parts) part.node->visit(call);
    }

protected:
    struct Part {
        std::unique_ptr<MotionNode> node;
        double start, end;
    };
    struct Place {
        double run;
        float part;  ///< of the run, from 0 to 1
    };

    virtual void begin() {}
    virtual void moveTo(double time) = 0;
    virtual bool isTargetGone() const { return false; }

    /// Who played it, or what it is linked to, by itself or with the sequence around it.
    bool isOwnerGone() const { return (owner && !*owner) || (linked ? !link : _around && _around->isOwnerGone()); }
    bool isGone() const { return isOwnerGone() || isTargetGone(); }
    /// False as soon as a callback has ended it, or what it is linked to.
    bool isRunning() const { return _phase == Phase::Running && _end == End::None && !isGone(); }
    bool isOnWayBack(double run) const { return loop == Loop::BackAndForth && std::fmod(run, 2) == 1; }
    Place placeAt(double time) const;
    void reportCompleted();

    std::vector<Part> _parts;

private:
    friend class SequenceNode;
    enum class Phase : std::uint8_t { Waiting, Running, Done };
    enum class End : std::uint8_t { None, Parts, Self, Over };

    void report(Moment moment);
    bool isSilent() const { return _dropped || isOwnerGone() || (!linked && isTargetGone()); }

    const MotionNode* _around = nullptr;
    Phase _phase = Phase::Waiting;
    End _end = End::None;
    bool _begun = false, _completed = false, _dropped = false;
};

/// Parts along a line of time.
class SequenceNode final : public MotionNode {
public:
    double length() const override { return _length; }
    void show(double time) override;
    void reset(bool further) override;

    void place(double at, std::unique_ptr<MotionNode> node);
    void wait(float seconds);
    double reference() const { return _reference; }

private:
    void moveTo(double time) override;
    void forward(double to);
    void showParts(double time);

    double _length = 0, _reference = 0;
    double _run = 0, _now = -1;  // in which run, and how far in it
};

/// Calls an action at its place in a sequence.
class CallNode final : public MotionNode {
public:
    explicit CallNode(std::function<void()> action) : _action(std::move(action)) {}
    void show(double) override {}

private:
    void begin() override;
    void moveTo(double) override {}

    std::function<void()> _action;
};

}  // namespace engine
