#pragma once

#include <GLES3/gl3.h>

#include "engine/draw/Picture.h"

/// The graphics card's commands, for the sources of this folder. They work on the window's context, or without a window
/// on one of our own that is made when first needed and lasts as long as the program.
namespace engine::gl {

/// The window has made its context current, and destroys it after the renderer.
void useWindow();
void leaveWindow();
/// To be called before the first command of each entry from outside.
void require();
/// False once the context that held everything is gone, and what it held with it.
bool available();
/// The framebuffer that is bound for reading.
Picture read(Vec2i size);

}  // namespace engine::gl
