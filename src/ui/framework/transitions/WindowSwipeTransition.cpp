/*
 * Builds a slide from the swipe type, the old window's size and the given duration, and runs it on
 * whole windows. Forward moves the new window in, back moves the old one out and leaves the new
 * one where it is.
 */
#include "ui/framework/transitions/WindowSwipeTransition.h"

#include "ui/framework/transitions/Slide.h"

namespace quillora::ui {

namespace {

// For a height of 1920, Down gives (0, 1920), so an entering window climbs from y = -1920 to 0;
// DownUp starts at 1920 and sinks.
Slide slide(VSwipeAnimationType type, engine::Vec2 size, float duration) {
    engine::Vec2 way;
    switch (type) {
        case VSwipeAnimationType::FromLeftToRight:
            way = {size.x, 0};
            break;
        case VSwipeAnimationType::FromRightToLeft:
            way = {-size.x, 0};
            break;
        case VSwipeAnimationType::Down:
            way = {0, size.y};
            break;
        case VSwipeAnimationType::DownUp:
            way = {0, -size.y};
            break;
    }
    // The curve starts fast and slows towards the end.
    return {way, duration, engine::outQuart};
}

}  // namespace

void WindowSwipeTransitionForward::Transition(engine::Object& oldWindow, engine::Object& newWindow,
                                              std::function<void()> onComplete) {
    slide(_animationType, oldWindow.rect().size(), _duration).In(newWindow.rect(), std::move(onComplete));
}

void WindowSwipeTransitionBack::Transition(engine::Object& oldWindow, engine::Object&,
                                           std::function<void()> onComplete) {
    slide(_animationType, oldWindow.rect().size(), _duration).Out(oldWindow, oldWindow.rect(), std::move(onComplete));
}

}  // namespace quillora::ui
