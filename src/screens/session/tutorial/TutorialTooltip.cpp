/*
 * Sets a speech bubble at a place of the layout and animates it in and out. Show takes text, size
 * and offsets from the state stored for the type, pushes the bubble back inside the parent and
 * lets it rise while it fades in. Hide rises and fades out from there, and the next Show lays
 * everything out anew. Save goes the other way and writes the present layout into the state.
 */
#include "screens/session/tutorial/TutorialTooltip.h"

#include "core/di/ProjectContext.h"
#include "core/screen/ScreenUtils.h"
#include "engine/base/Log.h"
#include "engine/motion/Tween.h"
#include "localization/ILocalizationController.h"
#include "ui/kit/DesignConstants.h"
#include "ui/kit/layout/Rectangles.h"

namespace quillora::session {

namespace {

constexpr float Rise = 10, Duration = 0.4f;

}  // namespace

void TutorialTooltip::Show(Place target, TutorialTooltipType type, const std::string& text) {
    _showAgain = [this, target, type, text] { Show(target, type, text); };
    // The rise is relative and would go on shifting the position that Set is about to write.
    _motion.stop();
    board::SetRect(&rect(), target());
    Set(type, text);
    _canvasGroup->setAlpha(0);
    // Starts lower by what the animation adds: an offset of 50 begins at 40 and ends at 50. Hide
    // then goes on to 60.
    kit::SetAnchoredPositionY(*_contentRectTransform, _contentRectTransform->anchoredPosition().y - Rise);
    RiseAndFade(1);
}

void TutorialTooltip::Hide() {
    _showAgain = nullptr;
    RiseAndFade(0);
}

void TutorialTooltip::RiseAndFade(float alpha) {
    constexpr engine::Ease Curve = kit::DesignConstants::MainCurve_023_156_057_124;
    _motion.play(engine::sequence()
                     .append(moveY(_contentRectTransform, Rise).relative().over(Duration).ease(Curve))
                     .join(fade(_canvasGroup, alpha).over(Duration).ease(Curve)));
}

void TutorialTooltip::Set(TutorialTooltipType type, const std::string& text) {
    const TutorialTooltipState* state = TryGetState(type);
    // Leaves the earlier text and layout as they are.
    if (!state) return engine::Log::error(fmt::format("Tooltip state not found for type: {}", engine::enumName(type)));
    const auto texts = core::ProjectContext::GetInstance<localization::ILocalizationController>();
    _label->setText(text.empty() ? texts->GetValueByKey(state->Text) : text);
    _bubbleRectTransform->setWidth(state->Width);
    kit::SetAnchoredPositionX(*_bubbleRectTransform, state->BubbleShift);
    _contentRectTransform->setAnchoredPosition(state->Offset);
    _contentRectTransform->setScale(core::ScreenUtils::IsTablet() ? _tabletScale : 1);
    // Measures the bubble, so width, shift and scale have to be set before.
    KeepBubbleInside(state->MinCanvasMargin);
    if (_arrowRectTransform)
        kit::SetAnchoredPositionX(*_arrowRectTransform,
                                  core::ScreenUtils::IsTablet() ? state->ArrowShiftTablet : state->ArrowShift);
}

void TutorialTooltip::KeepBubbleInside(float margin) {
    const engine::RectTransform& parent = *rect().parent();
    const engine::Rect bubble = kit::GetRectIn(*_bubbleRectTransform, parent), room = parent.rectangle();
    const float outLeft = room.min().x + margin - bubble.min().x, outRight = bubble.max().x - (room.max().x - margin);
    // The left side goes first if both stick out. In a room from 0 to 400 with margin 8, a bubble
    // reaching 410 is 18 too far; at a scale of 1.5 it moves by -12, as its position is in scaled
    // units.
    const float shift = (outLeft > 0 ? outLeft : -std::max(outRight, 0.f)) / _contentRectTransform->scale().x;
    kit::SetAnchoredPositionX(*_bubbleRectTransform, _bubbleRectTransform->anchoredPosition().x + shift);
}

TutorialTooltipState* TutorialTooltip::TryGetState(TutorialTooltipType type) {
    const auto state = std::ranges::find(_states, type, &TutorialTooltipState::Type);
    // Points into the vector, so it is invalid once Save has added a state.
    return state == _states.end() ? nullptr : &*state;
}

void TutorialTooltip::Save(TutorialTooltipType type) {
    TutorialTooltipState* state = TryGetState(type);
    // A new state starts with an empty text key, no arrow shifts and a margin of 8, none of which
    // is saved here.
    if (!state) state = &_states.emplace_back(TutorialTooltipState{.Type = type});
    state->Offset = _contentRectTransform->anchoredPosition();
    state->Width = _bubbleRectTransform->width();
    state->BubbleShift = _bubbleRectTransform->anchoredPosition().x;
}

}  // namespace quillora::session
