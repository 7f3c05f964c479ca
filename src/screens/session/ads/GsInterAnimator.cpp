/*
 * Builds the motions for the start and the end of a GsInter: the start fades the board's
 * surroundings out, the end brings them back. One animator only fades panels; the other also
 * scales tiles and slides scores and names. `GsInterAnimator` picks between them by the current
 * style. The methods return a sequence and leave the playing to the caller.
 */
#include "screens/session/ads/GsInterAnimator.h"

#include "engine/motion/Tween.h"
#include "screens/board/styles/GameWindowStyleController.h"
#include "ui/kit/DesignConstants.h"
#include "ui/kit/motion/TweenUtils.h"

namespace quillora::session {

using engine::Sequence;

namespace {

constexpr float Slow = 0.5f, Quick = 0.3f;
constexpr engine::Ease Curve = kit::DesignConstants::MainCurve_25_01_25_1;

// `insert` places by time, so the groups fade together from `start` and not one after another.
void FadeAll(Sequence& motion, float start, const IGsInterAnimator::Groups& groups, float alpha) {
    for (const auto& group : groups) motion.insert(start, engine::fade(group, alpha).over(Slow).ease(Curve));
}

/// From beside its place into it.
engine::Motion SlideIn(const engine::Ref<engine::CanvasGroup>& group, engine::Vec2 offset, float duration) {
    // The resting place is read when the motion is built, so the group must be in it by then. With
    // a rest of (100, 0) and an offset of (10, 0) it slides from (110, 0) to (100, 0).
    const engine::Vec2 rest = group->rect().anchoredPosition();
    return engine::move(group, rest).from(rest + offset).over(duration).ease(Curve);
}

}  // namespace

Sequence DefaultGsInterAnimator::PlayStartGsInter() const {
    Sequence motion = engine::sequence();
    FadeAll(motion, 0, _topPanelsCanvasGroups, 0);
    FadeAll(motion, 0, _bottomPanelsCanvasGroups, 0);
    return motion;
}

Sequence DefaultGsInterAnimator::PlayEndGsInter() const {
    Sequence motion = engine::sequence();
    FadeAll(motion, 0, _topPanelsCanvasGroups, 1);
    // Starts at 0.5, just as the top panels finish, so the whole takes 1.0.
    FadeAll(motion, Slow, _bottomPanelsCanvasGroups, 1);
    return motion;
}

Sequence GsUi2InterAnimator::PlayStartGsInter() const {
    constexpr float SmallTile = 0.5f;
    Sequence motion = engine::sequence();
    FadeAll(motion, 0, _hideCanvasGroups, 0);
    FadeAll(motion, 0, _letters, 0);
    FadeAll(motion, 0, {_userName, _opponentName}, 0);
    // The scaling ends at 0.3 and the fade at 0.5, so the tiles are already small when they
    // vanish.
    for (const auto& letter : _letters)
        motion.insert(0, kit::TweenkitExtensions::DOScaleFromCenterPivot(letter->rect(), SmallTile, Quick).ease(Curve));
    return motion;
}

Sequence GsUi2InterAnimator::PlayEndGsInter() const {
    constexpr float PanelsAt = 0.4f, NamesAt = 0.6f, BetweenTiles = 0.1f, Slide = 10;
    Sequence motion = engine::sequence();
    FadeAll(motion, PanelsAt, _hideCanvasGroups, 1);
    for (const auto& score : _scoreObjects) motion.insert(PanelsAt, SlideIn(score, {0, Slide}, Slow));
    // The tiles follow each other 0.1 apart: three of them start at 0.4, 0.5 and 0.6. Each takes
    // 0.3, so neighbours overlap.
    float start = PanelsAt;
    for (const auto& letter : _letters) {
        motion.insert(start, engine::fade(letter, 1).over(Quick).ease(Curve));
        motion.insert(start, kit::TweenkitExtensions::DOScaleFromCenterPivot(letter->rect(), 1, Quick).ease(Curve));
        start += BetweenTiles;
    }
    // The names come in from opposite sides, the user's from 10 to the right of its place and the
    // opponent's from 10 to the left.
    for (const auto& [name, side] : {std::pair(_userName, Slide), std::pair(_opponentName, -Slide)}) {
        motion.insert(NamesAt, SlideIn(name, {side, 0}, Quick));
        motion.insert(NamesAt, engine::fade(name, 1).over(Quick).ease(Curve));
    }
    return motion;
}

void GsInterAnimator::Initialize(board::BoardDependencies& dependencies) {
    _dependencies = &dependencies;
    // A new style can change what `Implementation` picks, so `Dispose` runs then.
    dependencies.StyleController->OnStyleChanged.subscribe(this, &GsInterAnimator::Dispose);
}

// Chosen anew at each call; a style other than Default gets `_gsUi2Animator`.
const IGsInterAnimator& GsInterAnimator::Implementation() const {
    if (_dependencies->StyleController->CurrentStyle() == game::GameWindowStyle::Default) return _defaultAnimator;
    return _gsUi2Animator;
}

}  // namespace quillora::session
