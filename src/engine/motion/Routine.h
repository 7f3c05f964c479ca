#pragma once

#include "engine/object/Component.h"

namespace engine {

class Routine {};
class RoutineHandle {};

/// Steps 4 and 9 of the frame.
class Routines {
public:
    void step();
    void endOfFrame();
    /// Ends everything that runs on the component.
    void stopAll(Component& host);
};

}  // namespace engine
