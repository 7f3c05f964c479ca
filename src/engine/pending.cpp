// Parts of the engine that are declared but not built yet. Whoever builds one takes it out of here.
#include "engine/app/Application.h"
#include "engine/draw/Texture.h"
#include "engine/motion/Routine.h"
#include "engine/motion/Tweens.h"
#include "engine/object/Object.h"

namespace engine {

// motion
void Tweens::step() {}
void Routines::step() {}
void Routines::endOfFrame() {}
void Routines::stopAll(Component&) {}
RoutineHandle Component::start(Routine) { return {}; }
void Component::stopRoutines() {}

}  // namespace engine
