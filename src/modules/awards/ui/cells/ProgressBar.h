#pragma once

#include "engine/draw/Image.h"

namespace quillora::awards {

/// The line below a cup that is not won yet.
class ProgressBar : public engine::Component {
public:
    /// From 0 to 1. `showZero`: at 0 too there is a bit of line.
    void SetProgress(float progress, bool showZero);
    void UpdateColors();

private:
    engine::Ref<engine::RectTransform> _parent;  ///< as wide as the full line
    engine::Ref<engine::Image> _background, _progressLine;
    float _minimalSize = 0;

    REFLECT(ProgressBar, (engine::Component), _parent, _background, _progressLine, _minimalSize)
};

}  // namespace quillora::awards
