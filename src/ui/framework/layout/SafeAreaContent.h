#pragma once

#include "ui/framework/layout/WatchingSafeArea.h"

namespace quillora::ui {

/// Keeps its own rectangle, which stands in one as high as the screen, within the safe area's height.
class SafeAreaContent : public WatchingSafeArea {
public:
    /// What is left out above and below, in canvas units, also where the rectangle ignores it.
    float TopSafeAreaSize() const { return _topSafeAreaSize; }
    float BottomSafeAreaSize() const { return _bottomSafeAreaSize; }

    void OnRotate(NimboScreenOrientation) override { ApplyForce(); }

protected:
    void onStarted() override {
        if (!_manualApply) ApplyForce();
    }
    bool Place() override;

private:
    bool _manualApply = false, _ignoreTop = false, _ignoreBottom = false;
    float _topSafeAreaSize = 0, _bottomSafeAreaSize = 0;

    REFLECT(SafeAreaContent, (WatchingSafeArea), _manualApply, _ignoreTop, _ignoreBottom)
};

}  // namespace quillora::ui
