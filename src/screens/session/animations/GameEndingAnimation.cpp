/*
 * Builds one timeline for the end of a game: the shine crosses, the surrounding parts drop or
 * fade, and a covering layer fades in. The canvas stays enabled and the cover opaque afterwards,
 * as nothing here undoes them.
 */
#include "screens/session/animations/GameEndingAnimation.h"

#include "engine/motion/Tween.h"
#include "ui/kit/DesignConstants.h"

namespace quillora::session {

engine::Routine GameEndingAnimation::Animate() {
    constexpr engine::Ease Glide = kit::DesignConstants::MainCurve_42_0_58_1;
    constexpr engine::Ease Fade = kit::DesignConstants::MainCurve_25_01_25_1;
    constexpr float PartsLeaveAt = 0.6f, ButtonsDrop = 30, CoverAt = 1, Length = 1.3f;
    const bool withFriend = _dependencies->GameInstance->Setup.GameMode == game::GameMode::Multiplayer;
    const engine::Vec3 shineEnd = _shineMoveTarget->position();

    _canvas->setEnabled(true);
    auto motion = engine::sequence();
    motion.insert(0, engine::moveInWorld(_shineRectTransform, {shineEnd.x, shineEnd.y}).over(1.2f).ease(Glide));
    for (const Group& button : {_swapButtonCanvasGroup, _submitButtonCanvasGroup, _hintButtonCanvasGroup})
        if (button) motion.insert(PartsLeaveAt, engine::moveY(button, -ButtonsDrop).relative().over(0.5f).ease(Glide));
    // The three buttons appear in this list too, so they fade while they drop. Depending on the
    // mode, either the empty-hand label or the game title leaves with them.
    for (const Group& part :
         {_backButtonCanvasGroup, _settingsButtonCanvasGroup, _userScoreCanvasGroup, _opponentScoreCanvasGroup,
          _vsTextCanvasGroup, _swapButtonCanvasGroup, _submitButtonCanvasGroup, _hintButtonCanvasGroup,
          withFriend ? _userHandIsEmptyLabel : _gameTitleCanvasGroup})
        if (part) motion.insert(PartsLeaveAt, engine::fade(part, 0).over(0.4f).ease(Fade));
    _animation.play(motion.insert(CoverAt, engine::fade(_loadingCanvasGroup, 1).over(Length - CoverAt).ease(Fade)));
    // Equals the end of the last motion: the shine ends at 1.2, the drop at 1.1, the fades at 1.0
    // and the cover at 1.3.
    co_await engine::seconds(Length);
}

}  // namespace quillora::session
