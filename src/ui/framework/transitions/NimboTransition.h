#pragma once

#include "engine/motion/Ease.h"
#include "engine/object/RectTransform.h"
#include "ui/framework/transitions/AnimationUtils.h"
#include "ui/framework/transitions/IWindowTransition.h"

namespace quillora::ui {

/// Whether a window comes or goes.
enum class NimboTransitionType { Forward, Back };
ENUM_NAMES(NimboTransitionType, Forward, Back)
enum class NimboTransitionDirection { FromLeftToRight, FromRightToLeft, UpToDown, DownToUp };
ENUM_NAMES(NimboTransitionDirection, FromLeftToRight, FromRightToLeft, UpToDown, DownToUp)

/// Beside the view of a window of which only a part slides, and which can be dimmed.
class IAnimatedTransitionWindow {
public:
    virtual ~IAnimatedTransitionWindow() = default;
    virtual engine::RectTransform& GetContent() = 0;
    virtual void PlayContentBlackoutFade(NimboTransitionType type, float duration, engine::Ease curve) = 0;
    virtual void DisableBlackout() = 0;
};

/// Slides the window that comes over the old one, or the one that goes away from above the new one.
class NimboTransition : public IWindowTransition {
public:
    static constexpr float AnimationDuration = 0.3f;

    NimboTransition(NimboTransitionType type, NimboTransitionDirection direction)
        : _type(type), _direction(direction) {}
    void Transition(engine::Object& oldWindow, engine::Object& newWindow, std::function<void()> onComplete) override;

protected:
    NimboTransitionType _type;
    NimboTransitionDirection _direction;
    engine::Ease _curve = AnimationUtils::DefaultCurve();
};

/// The same, with the window behind dimmed as long as it can be seen.
class NimboTransitionWithFading : public NimboTransition {
public:
    using NimboTransition::NimboTransition;
    void Transition(engine::Object& oldWindow, engine::Object& newWindow, std::function<void()> onComplete) override;
};

}  // namespace quillora::ui
