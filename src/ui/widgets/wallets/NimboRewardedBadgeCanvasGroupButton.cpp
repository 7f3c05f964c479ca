/*
 * Passes a button's tint on to canvas groups as a fade of their alpha.
 */
#include "ui/widgets/wallets/NimboRewardedBadgeCanvasGroupButton.h"

#include "engine/motion/Tween.h"
#include "ui/widgets/Constants.h"

namespace quillora::widgets {

void NimboRewardedBadgeCanvasGroupButton::fadeTint(engine::Color to, float seconds) {
    EmptyGraphic::fadeTint(to, seconds);
    // Ends the previous fade first, so that the comparison below sees final alphas and not values
    // halfway.
    _fade.complete();
    engine::Sequence fades = engine::sequence();
    for (const auto& group : _groups)
        if (group && group->alpha() != to.a)
            fades.insert(0, engine::fade(group, to.a).over(seconds).ease(Constants::Animations::DefaultCurve));
    _fade.play(std::move(fades));
}

}  // namespace quillora::widgets
