#pragma once

#include "modules/tournaments/ui/layout/NarrowScreens.h"

namespace quillora::tournaments {

/// Makes a card or one of its pages narrower on phones that are too narrow for it.
class ScalerPaginationElement : public engine::Component {
protected:
    void onCreated() override {
        const float gaps = _offsetX + _offsetY;
        FitToPhone(rect(), _preferredWidth + gaps, gaps, _isProportional);
    }

private:
    float _preferredWidth = 328;
    float _offsetX = 20, _offsetY = 20;  ///< that stay free at the left and at the right
    bool _isProportional = false;

    REFLECT(ScalerPaginationElement, (engine::Component), _preferredWidth, _offsetX, _offsetY, _isProportional)
};

}  // namespace quillora::tournaments
