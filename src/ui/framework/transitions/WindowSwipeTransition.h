#pragma once

#include "ui/framework/transitions/IWindowTransition.h"

namespace quillora::ui {

/// `Down` goes upwards from below, `DownUp` downwards from above.
enum class VSwipeAnimationType { FromLeftToRight, FromRightToLeft, Down, DownUp };
ENUM_NAMES(VSwipeAnimationType, FromLeftToRight, FromRightToLeft, Down, DownUp)

/// Slides the new window over the old one.
class WindowSwipeTransitionForward : public IWindowTransition {
public:
    WindowSwipeTransitionForward(VSwipeAnimationType animationType, float duration)
        : _animationType(animationType), _duration(duration) {}
    void Transition(engine::Object& oldWindow, engine::Object& newWindow, std::function<void()> onComplete) override;

private:
    VSwipeAnimationType _animationType;
    float _duration;
};

/// Slides the old window away from above the new one.
class WindowSwipeTransitionBack : public IWindowTransition {
public:
    WindowSwipeTransitionBack(VSwipeAnimationType animationType, float duration)
        : _animationType(animationType), _duration(duration) {}
    void Transition(engine::Object& oldWindow, engine::Object& newWindow, std::function<void()> onComplete) override;

private:
    VSwipeAnimationType _animationType;
    float _duration;
};

}  // namespace quillora::ui
