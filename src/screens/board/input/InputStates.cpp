/*
 * Moves the board between waiting, dragging a tile, zooming, panning and being blocked: the
 * current state subscribes to tile and gesture events, and its handlers enter the next state.
 * Waiting is the hub, which a press, a drag, a pinch or a double tap leads out of and the other
 * states lead back to. A placed tile goes through the blocked state while it lands. Entering a
 * state first ends the subscriptions of the one before, so the handlers of two states are not live
 * together.
 */
#include "screens/board/input/InputStates.h"

#include "screens/board/BoardDependencies.h"
#include "screens/board/input/InputController.h"
#include "screens/board/tiles/UserLetterHandBehaviour.h"
#include "screens/board/zoom/ZoomBehaviour.h"

namespace quillora::board {

using engine::PointerEvent;
using engine::Vec2;

// The release counts as a tap only for the tile that was pressed, and only while that tile still
// lies in a cell.
void ReturnLetterToHandOnTouch::OnPointerUp(DraggableLetter& letter) {
    if (_selectedLetter != &letter || !letter.Interactable() || !letter.CurrentSlot()) return;
    letter.PlayPlacementFeedback();
    letter.ReturnToHandContainer(HandReturnAnimationType::Fly);
}

void WaitInputState::Enter() {
    for (const auto& letter : _dependencies.UserLetterHandBehaviour->Letters()) ListenTo(*letter);
    if (!_dependencies.ZoomBehaviour->IsFeatureEnabled()) return;
    GridTouchGestureDetector& gestures = _dependencies.ZoomBehaviour->GestureDetector();
    _subscriptions.add(gestures.OnZoomStarted.subscribe(this, [this] { _stateMachine.EnterState<ZoomInputState>(); }));
    _subscriptions.add(gestures.OnDragStarted.subscribe(this, [this] { _stateMachine.EnterState<GridMoveState>(); }));
    _subscriptions.add(gestures.OnDoubleTap.subscribe(this, &WaitInputState::OnDoubleTap));
}

void WaitInputState::Enter(AfterLanding) {
    Enter();
    for (const auto& letter : _dependencies.UserLetterHandBehaviour->Letters())
        if (const auto finger = letter->EventListener().Finger()) {
            // The press came while the blocked state was listening to nothing, so it is made up
            // for here. A finger that hasn't moved on a tile in a cell is noted as a press, and
            // its release then sends the tile home. Otherwise the drag starts now.
            const bool isTap = finger->position == finger->pressPosition;
            if (isTap && letter->CurrentSlot()) return _returnLetterToHand.OnPointerDown(*letter);
            OnBeginDrag(*letter, *finger);
            // The way that the finger has already gone is passed on at once instead of with its
            // next move.
            if (!isTap) letter->DragHandler().HandleDrag(*finger);
            return;
        }
}

void WaitInputState::ListenTo(DraggableLetter& letter) {
    DraggableLetterEventListener& listener = letter.EventListener();
    _subscriptions.add(listener.OnPointerDownEvent.subscribe(this, [this, &letter](const PointerEvent& event) {
        // One in the hand rises at once. For one in a cell it is still open whether this is a tap.
        if (letter.CurrentSlot())
            _returnLetterToHand.OnPointerDown(letter);
        else
            OnBeginDrag(letter, event);
    }));
    _subscriptions.add(listener.OnBeginDragEvent.subscribe(
        this, [this, &letter](const PointerEvent& event) { OnBeginDrag(letter, event); }));
    _subscriptions.add(listener.OnPointerUpEvent.subscribe(
        this, [this, &letter](const PointerEvent&) { _returnLetterToHand.OnPointerUp(letter); }));
}

void WaitInputState::Exit() {
    // The state object is used again, so a press left over from this visit could turn a later
    // release into a tap.
    _returnLetterToHand.Reset();
    InputStateBase::Exit();
}

void WaitInputState::OnBeginDrag(DraggableLetter& letter, const PointerEvent& event) {
    // A second finger keeps a drag from starting. Since lifted fingers count until the frame ends,
    // so does one that has just left the screen.
    if (letter.Interactable() && letter.IsShown() && _dependencies.InputController->TouchCount() == 1)
        _stateMachine.EnterState<DragLetterInputState>(DragStateInput{event, &letter});
}

void WaitInputState::OnDoubleTap() {
    // Blocked before the zoom begins: the other way round, a callback that came at once would
    // enter the waiting state and then be overruled by the block.
    _stateMachine.EnterState<BlockInputState>();
    // The callback may come after the machine is gone, hence the reference that is checked before
    // use.
    _dependencies.ZoomBehaviour->ZoomOnDoubleTap().OnDoubleTap([machine = engine::Ref(&_stateMachine)] {
        if (machine) machine->EnterState<WaitInputState>();
    });
}

void ZoomInputState::Enter() {
    ZoomBehaviour& zoom = *_dependencies.ZoomBehaviour;
    zoom.ZoomAnalytics().ZoomStarted();
    LockButtons();
    _subscriptions = {
        zoom.GestureDetector().OnZoom.subscribe(&zoom, &ZoomBehaviour::HandleZoomInput),
        zoom.GestureDetector().OnZoomFinished.subscribe(this,
                                                        [this, &zoom] {
                                                            zoom.ZoomAnalytics().ZoomFinished();
                                                            // Comes last, as it ends the subscriptions of this
                                                            // state, the running one included.
                                                            _stateMachine.EnterState<WaitInputState>();
                                                        }),
    };
}

void GridMoveState::Enter() {
    ZoomBehaviour& zoom = *_dependencies.ZoomBehaviour;
    _subscriptions = {
        zoom.GestureDetector().OnDrag.subscribe(&zoom.GridDragger(), &GridDragger::ApplyMoverDelta),
        zoom.GestureDetector().OnDragFinished.subscribe(this, [this] { _stateMachine.EnterState<WaitInputState>(); }),
    };
}

void DragLetterInputState::Enter(const DragStateInput& input) {
    _letter = input.Letter;
    // Started before `DragStatusChanged` is subscribed to, because the handler takes a change of
    // status for the end of the drag. One raised by the start itself would end the drag at once.
    _letter->DragHandler().StartDrag(input.EventData);
    LockButtons();
    DraggableLetterEventListener& listener = _letter->EventListener();
    _subscriptions = {
        listener.OnDragEvent.subscribe(this, &DragLetterInputState::OnDrag),
        listener.OnEndDragEvent.subscribe(this, &DragLetterInputState::OnDragEnd),
        listener.OnPointerUpEvent.subscribe(this, &DragLetterInputState::OnDragEnd),
        _letter->DragHandler().DragStatusChanged.subscribe(this, &DragLetterInputState::OnDragStatusChanged),
    };

    ZoomBehaviour& zoom = *_dependencies.ZoomBehaviour;
    if (!zoom.IsFeatureEnabled()) return;
    zoom.DraggerOnLetterMove().OnDragStarted();
    _subscriptions.add(_letter->OnLetterDragged.subscribe(
        &zoom, [&zoom](DraggableLetter& letter) { zoom.DraggerOnLetterMove().LetterDragged(letter); }));
    _subscriptions.add(_letter->SlotChangedEvent.subscribe(
        &zoom, [&zoom](DraggableLetter& letter) { zoom.GridMoveOnLetterPlacedOutsideBounds().OnSlotChanged(letter); }));
}

void DragLetterInputState::OnDrag(const PointerEvent& event) {
    _letter->DragHandler().HandleDrag(event);
}

// Doesn't change the state itself. That is left to `OnDragStatusChanged`, so a release and a tile
// taken away end in the same place. It hears both the end of a drag and the release, since a tile
// from the hand is picked up by the press alone and may be let go without having moved.
void DragLetterInputState::OnDragEnd(const PointerEvent&) {
    _letter->PlayPlacementFeedback();
    _letter->DragHandler().HandleEndDrag();
}

/// The drag is over, whether the finger let go or the game took the tile away.
void DragLetterInputState::OnDragStatusChanged(DraggableLetter& letter) {
    _dependencies.ZoomBehaviour->DraggerOnLetterMove().OnDragFinished();
    if (!letter.CurrentSlot()) return _stateMachine.EnterState<WaitInputState>();
    _stateMachine.EnterState<BlockInputState>();
    // This runs on after the state is left, because `Exit` ends the subscriptions and the hold on
    // the buttons but not this animation. It leads out of the blocked state, which has no way out
    // of its own.
    _delayedReturn.play(engine::sequence()
                            .wait(DraggableLetterAnimations::SlotPlacementDuration)
                            .call([this] { _stateMachine.EnterState<WaitInputState>(AfterLanding()); })
                            .linkedTo(_letter));
}

}  // namespace quillora::board
