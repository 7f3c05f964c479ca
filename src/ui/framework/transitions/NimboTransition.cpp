/*
 * Turns a direction and the size of the old window's content into one displacement, then slides
 * the new window in or the old one out along it. One displacement serves both: an entering content
 * starts at its negative, a leaving one ends at it. The fading variant starts the slide first,
 * then has the window behind play its blackout over the same duration and curve.
 */
#include "ui/framework/transitions/NimboTransition.h"

#include <stdexcept>

#include "ui/framework/transitions/Slide.h"

namespace quillora::ui {

namespace {

// A window without the component slides whole, by its own rect.
engine::RectTransform& contentOf(engine::Object& window) {
    auto* animated = window.get<IAnimatedTransitionWindow>();
    return animated ? animated->GetContent() : window.rect();
}

// For a width of 1080, FromLeftToRight gives (1080, 0): an entering window runs from x = -1080 to
// 0, a leaving one ends at 1080.
engine::Vec2 way(NimboTransitionDirection direction, engine::Vec2 size) {
    switch (direction) {
        case NimboTransitionDirection::FromLeftToRight:
            return {size.x, 0};
        case NimboTransitionDirection::FromRightToLeft:
            return {-size.x, 0};
        case NimboTransitionDirection::UpToDown:
            return {0, -size.y};
        case NimboTransitionDirection::DownToUp:
            return {0, size.y};
    }
    return {};
}

}  // namespace

void NimboTransition::Transition(engine::Object& oldWindow, engine::Object& newWindow,
                                 std::function<void()> onComplete) {
    engine::RectTransform& oldContent = contentOf(oldWindow);
    const Slide slide{way(_direction, oldContent.size()), AnimationDuration, _curve};
    switch (_type) {
        case NimboTransitionType::Forward:
            return slide.In(contentOf(newWindow), std::move(onComplete));
        case NimboTransitionType::Back:
            return slide.Out(oldWindow, oldContent, std::move(onComplete));
    }
    throw std::out_of_range("type");
}

void NimboTransitionWithFading::Transition(engine::Object& oldWindow, engine::Object& newWindow,
                                           std::function<void()> onComplete) {
    NimboTransition::Transition(oldWindow, newWindow, std::move(onComplete));
    // Going forward the old window gets covered; going back the new one is uncovered. Without the
    // component it is simply not dimmed.
    engine::Object& behind = _type == NimboTransitionType::Forward ? oldWindow : newWindow;
    if (auto* window = behind.get<IAnimatedTransitionWindow>())
        window->PlayContentBlackoutFade(_type, AnimationDuration, _curve);
}

}  // namespace quillora::ui
