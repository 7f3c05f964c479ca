#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/base/Ref.h"

namespace engine {

class MotionNode;

/// Everything that plays. Step 5 of the frame.
class Tweens {
public:
    Tweens();
    ~Tweens();

    /// Speeds up or slows down all motions, whatever clock they follow.
    float timeScale() const { return _timeScale; }
    void setTimeScale(float scale) { _timeScale = scale; }

    // Every tween that changes the target and everything that is tagged with it, also inside sequences. The target of
    // `move`, `scale` and their like is the rectangle: `stop(tile.rect())`.
    void stop(const Tracked& target);
    void complete(const Tracked& target);
    /// Any of them is under way or waits for its turn.
    bool isPlaying(const Tracked& target) const;

    // For the engine.
    void play(std::unique_ptr<MotionNode> motion);
    void step();
    /// Puts what was played since into its start state; true when there was anything.
    bool start();
    /// Objects were switched off.
    void stopInactive();

private:
    void advance(MotionNode& motion, double seconds);
    template <class F>
    std::vector<MotionNode*> find(const F& wanted) const;

    std::vector<std::unique_ptr<MotionNode>> _motions;
    std::size_t _started = 0;  // so many of them have had their first step
    float _timeScale = 1;
    double _fixedRest = 0;  // time that fills no whole step yet
};

}  // namespace engine
