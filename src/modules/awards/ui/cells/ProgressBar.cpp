/*
 * Sizes and colours the line that shows how far a cup has come.
 */
#include "modules/awards/ui/cells/ProgressBar.h"

#include "engine/object/RectTransform.h"
#include "modules/awards/ui/Palette.h"

namespace quillora::awards {

void ProgressBar::SetProgress(float progress, bool showZero) {
    _progressLine->setEnabled(progress != 0 || showZero);
    // With a parent 200 wide and a minimum of 8, progress 0.5 gives 100, 0.01 gives 8 instead of
    // 2, and 1.2 is capped at 200.
    _progressLine->rect().setSizeDelta({std::max(_minimalSize, std::min(progress, 1.f) * _parent->width()), 0});
}

void ProgressBar::UpdateColors() {
    _background->setColor(Palette::awards_dc_progress_background);
    _progressLine->setColor(Palette::awards_dc_progress_bar);
}

}  // namespace quillora::awards
