#pragma once

#include <functional>
#include <vector>

#include "engine/app/Application.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Tweens.h"
#include "engine/object/Object.h"

namespace quillora::widgets {

/// A sequence that ends with the element and that `StopAnimations` finds. `settle` comes when it completes or is
/// stopped, and puts the element into its end state.
inline engine::Sequence SequenceOf(const engine::Component& element, const std::function<void()>& settle = [] {}) {
    return engine::sequence().of(&element.object()).onCompleted(settle).onStopped(settle);
}

inline void StopAnimations(const engine::Component& element) {
    engine::app().tweens().stop(element.object());
}

/// Shows one value after the other.
inline engine::Sequence CountUp(const std::vector<int>& values, float interval, const std::function<void(int)>& show) {
    engine::Sequence count = engine::sequence();
    for (std::size_t i = 0; i < values.size(); ++i)
        count.callAt(static_cast<double>(i) * interval, std::bind(show, values[i]));
    return count;
}

}  // namespace quillora::widgets
