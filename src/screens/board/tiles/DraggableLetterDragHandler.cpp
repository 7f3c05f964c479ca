/*
 * Turns the press, moves and release of a finger into one drag of a tile. StartDrag resets the
 * time and the count of moves, HandleDrag adds to the count, and HandleEndDrag chooses the tile's
 * way from both.
 */
#include "screens/board/tiles/DraggableLetterDragHandler.h"

#include "engine/app/Application.h"
#include "screens/board/tiles/DraggableLetter.h"

namespace quillora::board {

void DraggableLetterDragHandler::StartDrag(const engine::PointerEvent& event) {
    _startedDraggingFromDeck = !_letter.CurrentSlot();
    _dragStartTime = engine::app().clock().realTime();
    _dragFrameCount = 0;
    SetDragging(true);
    _letter.Lift();
    _letter.UpdateDragTargetPosition(event);
}

void DraggableLetterDragHandler::HandleDrag(const engine::PointerEvent& event) {
    if (!_letter.Interactable()) return;
    ++_dragFrameCount;
    _letter.UpdateDragTargetPosition(event);
}

void DraggableLetterDragHandler::HandleEndDrag() {
    const double held = engine::app().clock().realTime() - _dragStartTime;
    // A release after 0.3 s without a counted move is a tap. After 0.6 s, or with a single counted
    // move, it is a drop.
    const bool isTap = held <= DraggableLetter::MinimumDraggingTime && _dragFrameCount == 0;
    if (isTap || !_letter.Interactable())
        _letter.ReturnToHandContainer(HandReturnAnimationType::Fly);
    else
        _letter.AttemptSlotPlacementOrReturnToHand();
}

void DraggableLetterDragHandler::SetDragging(bool dragging) {
    // A repeated call raises nothing. Both flags are set before the event, so its listeners read
    // the new state.
    if (_isDragging == dragging) return;
    _isDragging = dragging;
    if (!dragging) _startedDraggingFromDeck = false;
    DragStatusChanged.raise(_letter);
}

}  // namespace quillora::board
