#pragma once

#include "screens/session/tutorial/TutorialBlackoutController.h"
#include "screens/session/tutorial/TutorialPointerController.h"
#include "screens/session/tutorial/TutorialTooltip.h"

namespace quillora::session {

/// What all tutorials show themselves with.
class ITutorialVisual {
public:
    virtual ~ITutorialVisual() = default;

    /// Swallows every touch while it is active.
    virtual engine::Object& ScreenLockerObject() = 0;
    virtual TutorialBlackoutController& BlackoutController() = 0;
    virtual TutorialTooltip& Tooltip() = 0;
    virtual TutorialPointerController& PointerController() = 0;
};

}  // namespace quillora::session
