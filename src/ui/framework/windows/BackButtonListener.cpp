/*
 * Calls the stored callback on an update that finds the back key pressed; without a callback the
 * key does nothing here.
 */
#include "ui/framework/windows/BackButtonListener.h"

#include "engine/app/Application.h"
#include "engine/input/Input.h"

namespace quillora::ui {

void DefaultBackButtonListener::onUpdate() {
    if (_backClick && engine::app().input().wasPressed(engine::Key::Back)) _backClick();
}

}  // namespace quillora::ui
