/*
 * Looks for a new press on every update while enabled, and keeps track of at most one enlarged
 * clue. A press is resolved to a clue or to null, and OnHintClick shrinks the old clue before it
 * enlarges another.
 */
#include "screens/board/clues/HintsEnlarger.h"

#include "engine/app/Application.h"
#include "engine/input/HitTest.h"
#include "engine/input/Input.h"
#include "screens/board/zoom/ZoomBehaviour.h"

namespace quillora::board {

namespace {

HintEnlargementAnimation* EnlargeableHintAt(engine::Vec2 screenPoint) {
    const auto hits = engine::graphicsAt(screenPoint);
    // Only the frontmost graphic counts, so anything lying over a clue keeps the press from it.
    auto* hint = hits.empty() ? nullptr : hits.front()->getInParents<HintEnlargementAnimation>();
    return hint && hint->CanBeEnlarged() ? hint : nullptr;
}

}  // namespace

void HintsEnlarger::Enable() {
    setEnabled(!_dependencies->ZoomBehaviour->IsFeatureEnabled());
}

void HintsEnlarger::Disable() {
    ScaleDownHint();
    setEnabled(false);
}

void HintsEnlarger::ScaleDownHint() {
    if (const auto hint = std::exchange(_enlargedHint, nullptr)) hint->ScaleDown();
}

void HintsEnlarger::onUpdate() {
    const auto& touches = engine::app().input().touches();
    // Only the first touch counts, and only as it begins, so holding a finger down doesn't toggle
    // the clue.
    if (touches.empty() || touches.front().phase != engine::TouchPhase::Began) return;
    OnHintClick(EnlargeableHintAt(touches.front().position));
}

void HintsEnlarger::OnHintClick(HintEnlargementAnimation* hint) {
    // A new layout of the board has put it back.
    const bool wasEnlarged = _enlargedHint == hint && hint && hint->IsOutOfItsCell();
    // This clears _enlargedHint, so wasEnlarged has to be worked out before.
    ScaleDownHint();
    if (wasEnlarged || !hint) return;
    _enlargedHint = hint;
    hint->Enlarge(*_enlargedHintsParent);
}

}  // namespace quillora::board
