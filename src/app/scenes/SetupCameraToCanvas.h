#pragma once

#include "engine/app/Application.h"
#include "engine/draw/Camera.h"
#include "engine/object/Object.h"
#include "engine/ui/Canvas.h"

namespace quillora::app {

/// Gives the canvas on its object the main camera of whichever scene is current.
class SetupCameraToCanvas : public engine::Component {
protected:
    void onCreated() override {
        engine::app().scenes().onLoaded.subscribe(this, [this](engine::Scene&) { TakeCamera(); });
        TakeCamera();
    }

private:
    void TakeCamera() { get<engine::Canvas>()->setCamera(engine::Camera::main()); }

    REFLECT(SetupCameraToCanvas, (engine::Component))
};

}  // namespace quillora::app
