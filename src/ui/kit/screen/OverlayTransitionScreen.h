#pragma once

#include "engine/motion/Motion.h"
#include "engine/ui/Canvas.h"
#include "shell/locks/Locker.h"
#include "ui/kit/LazyInstance.h"

namespace quillora::kit {

/// Covers the screen while anyone asks, so that nobody sees it jump when an advertisement comes or goes. It outlives
/// scenes; its template is "kit/overlay_transition".
class OverlayTransitionScreen : public engine::Component {
public:
    /// Until the answer goes.
    [[nodiscard]] engine::AtEnd Show() { return _locker.Hold(); }

protected:
    void onCreated() override;

private:
    engine::CanvasGroup& Screen();

    LazyInstance<engine::CanvasGroup> _screen;
    shell::Locker _locker{"OverlayTransitionScreen"};
    engine::Animation _currentTween{this};

    REFLECT(OverlayTransitionScreen, (engine::Component), _screen)
};

}  // namespace quillora::kit
