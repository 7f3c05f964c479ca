#pragma once

#include "engine/ui/Control.h"

namespace engine {

/// Reports clicks while it is interactable.
class Button : public Control, public ClickHandler {
public:
    Event<> onClick;

    void onPointerClick(const PointerEvent&) override {
        if (isActiveAndEnabled() && isInteractable()) onClick.raise();
    }

private:
    REFLECT(Button, (Control))
};

}  // namespace engine
