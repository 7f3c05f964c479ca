#pragma once

#include "engine/app/Application.h"
#include "engine/input/Input.h"
#include "ui/framework/windows/IWindowView.h"

namespace quillora::ui {

/// Lets several fingers play, or only one, as long as a window has the input.
class MultiTouchWish {
public:
    void Begin(NimboUiMultiTouch wish) {
        _wasMultiTouch = engine::app().input().multiTouch();
        if (wish != NimboUiMultiTouch::Ignore)
            engine::app().input().setMultiTouch(wish == NimboUiMultiTouch::Enabled);
    }
    void End(NimboUiMultiTouch wish) const {
        if (wish != NimboUiMultiTouch::Ignore) engine::app().input().setMultiTouch(_wasMultiTouch);
    }

private:
    bool _wasMultiTouch = true;
};

}  // namespace quillora::ui
