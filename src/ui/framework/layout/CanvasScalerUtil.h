#pragma once

#include "engine/object/Component.h"

namespace quillora::ui {

/// Beside a canvas scaler: makes a canvas unit one point of the device, whatever the screen's size.
class CanvasScalerUtil : public engine::Component {
public:
    void ApplyReferenceResolution();
    /// `scaleFactor`: pixels for a canvas unit.
    void ApplyDynamicReferenceResolution(float scaleFactor);

protected:
    void onCreated() override;

private:
    REFLECT(CanvasScalerUtil, (engine::Component))
};

}  // namespace quillora::ui
