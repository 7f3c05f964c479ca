#pragma once

#include <functional>

namespace quillora::ui {

/// A component beside a window's view that lets it appear in its own way. Both actions are to be called once:
/// `showLogic` makes the window visible, before or while it moves, `onComplete` comes at the end.
class IShowAnimation {
public:
    virtual ~IShowAnimation() = default;
    virtual void PlayShow(std::function<void()> showLogic, std::function<void()> onComplete) = 0;
};

/// The same for the way out: `hideLogic` makes the window invisible once it has played.
class IHideAnimation {
public:
    virtual ~IHideAnimation() = default;
    virtual void PlayHide(std::function<void()> hideLogic, std::function<void()> onComplete) = 0;
};

}  // namespace quillora::ui
