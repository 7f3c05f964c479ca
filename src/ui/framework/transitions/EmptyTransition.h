#pragma once

#include "ui/framework/transitions/IWindowTransition.h"

namespace quillora::ui {

/// One window takes the other's place at once, without the animations that they have of their own.
class EmptyTransition : public IWindowTransition {
public:
    void Transition(engine::Object&, engine::Object&, std::function<void()> onComplete) override {
        if (onComplete) onComplete();
    }
};

}  // namespace quillora::ui
