/*
 * Plays an endless gesture in which a hand fades in, moves through three points, presses while a
 * cell lights up, lets go and fades out. It is one sequence: append waits for the step before it,
 * and join runs beside that step.
 */
#include "modules/events_postcard/ui/popups/PostcardTutorialStep1.h"

#include "engine/motion/Tween.h"
#include "ui/framework/transitions/AnimationUtils.h"
#include "ui/widgets/common/Texts.h"

namespace quillora::postcard {

void PostcardTutorialStep1::ShowAnimation() {
    using namespace engine;
    // Both scales carry the sign, so a mirrored hand goes from -1 to -0.825 on x and isn't flipped
    // back by the press.
    const float side = _fixHandOnArabic && widgets::IsArabic() ? -1 : 1;
    const Vec3 resting{side, 1, 1}, pressing{side * _handScale.x, _handScale.y, _handScale.z};
    const Ease curve = ui::AnimationUtils::DefaultCurve();

    HideAnimation();
    _hand->rect().setScale(resting);
    _hand->rect().setAnchoredPosition(_handPos0);
    // Both start transparent, because their first fades only name the target of 1.
    for (const auto& image : {_hand, _cell}) image->setColor(Color::white().withAlpha(0));
    // With the default durations a round takes 0.3 + 3 * 0.5 + 0.3 + 0.3 + 0.3 = 2.7 seconds. The
    // hand returns to its first point after it has faded out, so the jump isn't seen.
    _sequence.play(sequence()
                       .append(fade(_hand, 1).over(_durationFadeOn).ease(curve))
                       .append(move(_hand, _handPos1).over(_durationMove).ease(curve))
                       .append(move(_hand, _handPos2).over(_durationMove).ease(curve))
                       .append(move(_hand, _handPos3).over(_durationMove).ease(curve))
                       .append(scale(_hand, pressing).over(_durationScaleClick).ease(curve))
                       .join(fade(_cell, 1).over(_durationCellFadeOn).ease(curve))
                       .append(scale(_hand, resting).over(_durationScaleClick).ease(curve))
                       .join(fade(_cell, 0).over(_durationFadeOff).ease(curve))
                       .append(fade(_hand, 0).over(_durationFadeOff).ease(curve))
                       .call([this] { _hand->rect().setAnchoredPosition(_handPos0); })
                       .forever());
}

}  // namespace quillora::postcard
