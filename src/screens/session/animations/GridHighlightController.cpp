/*
 * Frames the cells of a scored move and sends a counter with the points flying to a target. The
 * controller keeps a pool of highlights and starts each request on one that is idle, so several
 * can run at once. A highlight sizes itself to the cells, resets its look and then plays its
 * timeline.
 */
#include "screens/session/animations/GridHighlightController.h"

#include <fmt/format.h>

#include "engine/motion/Tween.h"
#include "screens/board/grid/GridCellView.h"
#include "screens/session/GameFieldUtils.h"
#include "ui/kit/DesignConstants.h"

namespace quillora::session {

using engine::fade;

void GridHighlightController::HighlightCells(HighlightAnimation::Cells cells, int score) {
    auto free = std::ranges::find_if(_animationPool, [](const auto& highlight) { return !highlight->IsAnimating(); });
    // When all are busy the pool grows by one. The iterator is taken from emplace, because growing
    // the vector may invalidate the old one.
    if (free == _animationPool.end())
        free = _animationPool.emplace(free, &_highlightTemplate->instantiate<HighlightAnimation>(&object()));
    (*free)->FlyTarget = _flyTarget;
    start((*free)->HighlightCells(std::move(cells), score));
}

engine::Routine HighlightAnimation::HighlightCells(Cells cells, int score) {
    // Without points or cells there is nothing to frame, and the routine ends before it touches
    // the visuals.
    if (score == 0 || cells.empty()) co_return;
    std::vector<board::GridCellView*> views;
    for (const auto& cell : cells) views.push_back(cell.get());
    const engine::Rect zone = GameFieldUtils::GetHighlightZone(views, *rect().parent());
    rect().setSize(zone.size());
    rect().setLocalPosition(zone.center());
    UpdateVisual(score);
    co_await PlayAnimation();
}

void HighlightAnimation::UpdateVisual(int score) {
    const engine::Color color = score > 0 ? _positiveScoreColor : _negativeScoreColor;
    // Only the plus has to be added, since a negative number brings its own sign: 12 becomes "+12"
    // and -5 stays "-5".
    _counterText->setText(fmt::format("{}{}", score > 0 ? "+" : "", score));
    _borderImage->setColor(color);
    _counterBackImage->setColor(color);
    // A pooled highlight still has its counter at the last target and at half size, so both are
    // reset.
    _counterTransform->setAnchoredPosition(_defaultCounterPosition);
    _counterTransform->setScale(1);
}

engine::Routine HighlightAnimation::PlayAnimation() {
    constexpr engine::Ease Curve = kit::DesignConstants::MainCurve_25_01_25_1;
    constexpr engine::Ease RunUp = kit::DesignConstants::CreateCurve(0.62f, -0.31f, 0.25f, 1);
    const engine::Vec3 target = FlyTarget->position();

    auto motion = engine::sequence();
    for (const auto& frame : {_shadowCanvasGroup, _borderCanvasGroup}) {
        motion.insert(0, fade(frame, 1).from(0).over(0.3f).ease(Curve));
        motion.insert(0.5, fade(frame, 0).over(0.3f).ease(Curve));
    }
    // The counter pops up to 1.2 between 0.1 and 0.3, settles at 1 by 0.4, and flies from 0.5 to
    // 1.0. It shrinks from 0.7 and fades from 0.85, so all three end together, after the frame has
    // gone at 0.8.
    _tween.play(motion.insert(0.1, engine::scale(_counterTransform, 1.2f).from(0.f).over(0.2f).ease(Curve))
                    .insert(0.1, fade(_counterCanvasGroup, 1).over(0.1f).ease(Curve))
                    .insert(0.3, engine::scale(_counterTransform, 1.f).over(0.1f).ease(Curve))
                    .insert(0.5, engine::moveInWorld(_counterTransform, {target.x, target.y}).over(0.5f).ease(RunUp))
                    .insert(0.7, engine::scale(_counterTransform, 0.5f).over(0.3f).ease(Curve))
                    .insert(0.85, fade(_counterCanvasGroup, 0).over(0.15f).ease(Curve)));
    co_await _tween;
}

}  // namespace quillora::session
