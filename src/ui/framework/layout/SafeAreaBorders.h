#pragma once

#include "engine/object/RectTransform.h"
#include "ui/framework/layout/WatchingSafeArea.h"

namespace quillora::ui {

/// Gives four rectangles at the edges the size of what the safe area leaves out there. Each may be missing.
class SafeAreaBorders : public WatchingSafeArea {
public:
    const engine::Ref<engine::RectTransform>& Top() const { return _top; }
    const engine::Ref<engine::RectTransform>& Bottom() const { return _bottom; }
    const engine::Ref<engine::RectTransform>& Left() const { return _left; }
    const engine::Ref<engine::RectTransform>& Right() const { return _right; }
    void SetFullScreen(engine::Ref<engine::RectTransform> rect) { _fullScreen = std::move(rect); }

    void OnRotate(NimboScreenOrientation) override {}

protected:
    void onStarted() override {
        if (_autoApply) ApplyForce();
    }
    bool Place() override;

private:
    engine::Ref<engine::RectTransform> _fullScreen;  ///< spans the whole screen
    engine::Ref<engine::RectTransform> _top, _bottom, _left, _right;
    bool _autoApply = true;

    REFLECT(SafeAreaBorders, (WatchingSafeArea), _fullScreen, _top, _bottom, _left, _right, _autoApply)
};

}  // namespace quillora::ui
