/*
 * Shows the count, or the advertisement label once it falls below one, and fades the background
 * between two colours; an inactive badge skips the fade, so UpdateState must be called again after
 * activation.
 */
#include "screens/session/swaps/CounterOrAdBadge.h"

#include "engine/motion/Tween.h"
#include "ui/kit/motion/Faces.h"

namespace quillora::session {

void CounterOrAdBadge::UpdateCounter() {
    _hintsCounterText->setText(_itemCount < 1 ? "" : std::to_string(_itemCount));
    _hintsAdText->setEnabled(_itemCount < 1);
}

void CounterOrAdBadge::UpdateState() {
    if (!isActiveAndEnabled()) return;
    _recolor.play(tint(_backImage, _isEnabled ? _activeBackColor : _inactiveBackColor)
                      .over(kit::FaceFadeDuration)
                      .ease(kit::DesignConstants::MainCurve_25_01_25_1));
}

}  // namespace quillora::session
