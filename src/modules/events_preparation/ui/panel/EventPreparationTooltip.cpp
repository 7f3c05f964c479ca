/*
 * Sizes a bubble to its text, places it at a world position, keeps it within the parent and then
 * plays its rise, pause and fall. Placement must be finished before the motion is built, because
 * the final anchored position is the motion's target.
 */
#include "modules/events_preparation/ui/panel/EventPreparationTooltip.h"

#include "engine/motion/Tween.h"
#include "modules/common/text/LabelText.h"
#include "modules/events_preparation/ui/AnimationConstants.h"

namespace quillora::preparation {

void EventPreparationTooltip::ShowTooltip(const std::string& text, engine::Vec2 worldPosition,
                                          engine::Vec2 additionalOffset) {
    _isShown = true;
    const engine::Vec2 room = _padding * 2;
    // The body has its greatest width while the text is shaped, then closes round the result. With
    // the default padding a text 100 wide gives 124, and one 230 wide is held at 240.
    _contentRectTransform->setWidth(_maxWidth);
    const engine::Vec2 wanted = modules::ShowShaped(*_text, text);
    const float width = std::min(wanted.x + room.x, _maxWidth);
    _contentRectTransform->setSize({width, wanted.y + room.y});

    rect().setPosition(engine::Vec3(worldPosition));
    rect().setAnchoredPosition(rect().anchoredPosition() + additionalOffset + _positionOffset);
    KeepInside();

    const engine::Vec2 place = rect().anchoredPosition();
    rect().setAnchoredPosition(place - engine::Vec2(0, Animation::TooltipMoveDistance));
    _tooltipCanvasGroup->setAlpha(0);
    _sequence.play(
        engine::sequence()
            .append(engine::fade(_tooltipCanvasGroup, 1).over(Animation::TooltipShowDuration).ease(engine::outBack))
            .join(engine::move(this, place).over(Animation::TooltipShowDuration).ease(engine::outBack))
            .wait(Animation::TooltipHideDelay)
            .onCompleted([this] { HideTooltip(); }));
}

void EventPreparationTooltip::KeepInside() {
    const engine::Rect parent = rect().parent()->rectangle();
    const float edge = _arrowOffset + _offsetFromParentSide;
    engine::Vec3 place = rect().localPosition();
    // The inner maximum keeps the upper bound from dropping below the lower one in a narrow
    // parent, which `std::clamp` doesn't allow.
    place.x = std::clamp(place.x, parent.x + edge, std::max(parent.x + edge, parent.x + parent.width - edge));
    place.y = std::min(place.y, parent.y + parent.height);
    rect().setLocalPosition(place);

    const float half = _contentRectTransform->width() / 2;
    // Room left over on each side of the body. In a parent from -200 to 200, with the arrow at
    // -180 and a body 124 wide, left is -50 and right 310, so the body shifts by 50. If both sides
    // lack room, it stays centred on the arrow.
    const float left = place.x - half - _offsetFromParentSide - parent.x,
                right = parent.x + parent.width - (place.x + half) - _offsetFromParentSide;
    float shift = 0;
    if (left < 0 && right > 0) shift = -left;
    if (left > 0 && right < 0) shift = right;
    _contentRectTransform->setAnchoredPosition({shift, _contentRectTransform->anchoredPosition().y});
}

void EventPreparationTooltip::HideTooltip() {
    // A second call must do nothing, since the relative move would push the bubble down again.
    if (!std::exchange(_isShown, false)) return;
    const engine::Vec2 way(0, -Animation::TooltipMoveDistance);
    _sequence.play(
        engine::sequence()
            .append(engine::fade(_tooltipCanvasGroup, 0).over(Animation::TooltipShowDuration).ease(engine::outCubic))
            .join(engine::move(this, way).relative().over(Animation::TooltipShowDuration).ease(engine::outCubic)));
}

}  // namespace quillora::preparation
