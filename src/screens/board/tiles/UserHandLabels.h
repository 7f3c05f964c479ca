#pragma once

#include "engine/motion/Motion.h"
#include "engine/ui/Canvas.h"

namespace quillora::board {

class BoardDependencies;

/// Stands in place of the tiles when there are no letters left for a player of a multiplayer game.
class UserHandIsEmptyLabel : public engine::Component {
public:
    bool IsVisible() const { return _isVisible; }
    /// Does nothing when it is so already.
    void SetVisibility(bool isVisible, bool immediate = false);
    void AnimateVisibility(bool isVisible, bool immediate);

protected:
    void onCreated() override { AnimateVisibility(false, true); }

private:
    engine::Ref<engine::CanvasGroup> _textCanvasGroup;
    bool _isVisible = false;
    engine::Animation _fadeTween{this};

    REFLECT(UserHandIsEmptyLabel, (engine::Component), _textCanvasGroup)
};

/// Asks the player to wait for the opponent.
class UserHandHiddenStateView : public engine::Component {
public:
    static constexpr float AppearDelay = 0.15f, AppearDuration = 0.3f;

    void Initialize(BoardDependencies& dependencies);
    /// At once while the game has not started.
    void SetVisibility(bool isActive);

private:
    engine::Ref<engine::CanvasGroup> _waitForOpponentText;
    engine::Ref<BoardDependencies> _dependencies;
    engine::Animation _currentTween{this};

    REFLECT(UserHandHiddenStateView, (engine::Component), _waitForOpponentText)
};

}  // namespace quillora::board
