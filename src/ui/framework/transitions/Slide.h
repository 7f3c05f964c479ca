#pragma once

#include <functional>

#include "engine/motion/Ease.h"
#include "engine/object/Object.h"
#include "engine/object/RectTransform.h"

namespace quillora::ui {

/// How far and on what curve windows slide. All of it runs on real time, also while the game is paused.
struct Slide {
    engine::Vec2 Way;
    float Duration;
    engine::Ease Ease;

    /// Starts so far away and arrives at its place.
    void In(engine::RectTransform& content, std::function<void()> onComplete) const;
    /// Leaves above all other windows. It is back in its place, for the next time, once `onComplete` has been called.
    void Out(engine::Object& window, engine::RectTransform& content, std::function<void()> onComplete) const;
};

}  // namespace quillora::ui
