#pragma once

#include "engine/base/Math.h"
#include "ui/framework/layout/SafeAreaBase.h"

namespace quillora::ui {

/// Base of safe areas that follow the screen by themselves.
class WatchingSafeArea : public SafeAreaBase {
public:
    void Apply() override { Apply(false); }
    void ApplyForce() override { Apply(true); }

protected:
    /// False when there is nothing to place.
    virtual bool Place() = 0;
    void onLateUpdate() override;

private:
    void Apply(bool force);

    engine::Rect _lastArea;
    int _width = 0;

    REFLECT(WatchingSafeArea, (SafeAreaBase))
};

}  // namespace quillora::ui
