/*
 * Decides by the top window at the moment of the request; a request that comes at a bad time is
 * dropped, not kept for later.
 */
#include "app/modules/events/SomethingWrongPopup.h"

#include "shell/scenes/SceneHelper.h"
#include "ui/framework/popups/LoadingScreen.h"
#include "ui/framework/popups/NimboPopup.h"
#include "ui/kit/popups/CommonPopups.h"

namespace quillora::app {

void SomethingWrongPopup::RequestToShowAlertPopup() {
    const ui::IWindowController* top = shell::SceneHelper::TopWindow();
    // Without a top window both casts give null, so the alert still opens.
    if (dynamic_cast<const ui::LoadingScreen*>(top) || dynamic_cast<const ui::NimboPopupController*>(top)) return;
    kit::CommonPopups::OpenSomethingWrongPopupStatic();
}

}  // namespace quillora::app
