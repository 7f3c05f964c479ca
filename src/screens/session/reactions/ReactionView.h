#pragma once

#include <functional>

#include "engine/base/Math.h"
#include "engine/motion/Motion.h"
#include "screens/session/reactions/ReactionSettings.h"

namespace quillora::session {

/// Base of the ways to draw a reaction.
class ReactionView : public engine::Component {
public:
    /// `callback` comes at the end, or at once when nothing can be shown; then the answer is false.
    virtual bool Show(const ReactionConfig& config, std::function<void()> callback) = 0;

protected:
    /// Ends the reaction that still plays, switches the view on and plays its sound.
    void Begin();
    void Play(engine::Sequence motion, std::function<void()> onEnded);
    /// That the texts may take.
    engine::Vec2 AreaSize() const;

private:
    int _maxWidth = 0;  ///< 0: as wide as the screen
    engine::Animation _animation{this};

    REFLECT(ReactionView, (engine::Component), _maxWidth)
};

}  // namespace quillora::session
