/*
 * Moves a letter tile between its hand container, the drag container and a cell of the grid. Lift
 * frees the tile from its slot, pointer events set a target that onUpdate follows, and the drop
 * ends in PlaceInSlot or ReturnToHandContainer. Both stop a running movement first and finish in
 * RestIn, at once or from an animation's callback. While an animation runs, a hold on the drag
 * handler marks the tile as busy, and the slot and the tile refer to each other as long as it is
 * placed.
 */
#include "screens/board/tiles/DraggableLetter.h"

#include "engine/app/Application.h"
#include "screens/board/BoardDependencies.h"
#include "screens/board/grid/GridView.h"
#include "screens/board/input/FrameBlend.h"
#include "screens/board/layout/GameScreenLayoutData.h"
#include "screens/board/layout/LayoutRect.h"
#include "screens/board/tiles/DynamicOffsetController.h"
#include "screens/board/tiles/LetterText.h"
#include "screens/board/tiles/TileHighlightController.h"
#include "screens/board/zoom/ZoomBehaviour.h"
#include "shell/services/SoundManager.h"
#include "shell/services/VibrationManager.h"

namespace quillora::board {

using engine::Vec2;

namespace {
// In the hand there is room around a tile; in the grid its neighbours need theirs.
constexpr float TouchAreaInHand = 1.44f, TouchAreaInCell = 1;
}  // namespace

void DraggableLetter::onCreated() {
    // Raycasts depend on both the lock and the drag, so a change of either recalculates them.
    _dragHandler.OnLock().subscribe(this, &DraggableLetter::UpdateRaycasts);
    _dragHandler.OnUnlock().subscribe(this, &DraggableLetter::UpdateRaycasts);
    _dragHandler.DragStatusChanged.subscribe(this, [this](DraggableLetter&) { UpdateRaycasts(); });
    // Puts the tile at rest before Initialize has run; the immediate path here doesn't read
    // _dependencies.
    ReturnToHandContainer(HandReturnAnimationType::Immediate);
}

void DraggableLetter::Initialize(int deckIndex, ILetterSlotProvider& slotProvider, BoardDependencies& dependencies) {
    _deckIndex = deckIndex;
    _dependencies = &dependencies;
    // Below the zoomed content, a tile at rest in its cell follows the grid's zoom and scrolling
    // without further work.
    _cellSlotContainer->object().setParent(&dependencies.ZoomBehaviour->Content().object(), false);
    if (TileHighlightController::IsConfigured(*dependencies.NimboConfig))
        _placementCalculator = std::make_unique<DraggableLetterTileHighlightPlacement>(rect(), slotProvider);
    else
        _placementCalculator = std::make_unique<DraggableLetterDefaultPlacement>(rect(), slotProvider);
    UpdateLetterSize();
}

void DraggableLetter::SetLetter(char16_t letter, bool updateText, bool silent) {
    // The letter is stored even if the text is left alone, so the two may differ until a later
    // call updates the text.
    _letter = letter;
    if (!updateText) return;
    _letterText->setText(LetterText(letter, *_dependencies->GameInstance));
    if (!silent) OnLetterTextUpdated.raise();
}

void DraggableLetter::Appear() {
    object().setActive(true);
    _animations.Appear(CurrentAlpha());
    _isShown = true;  // last, as a fade home that has just been cut short clears it
}

void DraggableLetter::Hide() {
    // The release of the finger would never reach it.
    if (_dragHandler.IsDragging()) ReturnToHandContainer(HandReturnAnimationType::Immediate);
    _isShown = false;
    object().setActive(false);
    _dragHandler.ClearDragLock();
}

void DraggableLetter::SetInteractable(bool interactable) {
    _isInteractable = interactable;
    _animations.UpdateInteractableVisualState(false);
}

void DraggableLetter::PlayPlacementFeedback() {
    _dependencies->SoundManager->PlayLetterPlacement();
    _dependencies->VibrationManager->Vibrate(shell::VibrationType::LightImpact);
}

void DraggableLetter::Lift() {
    // Stop first, or the end of a running animation could put the tile to rest in its old
    // container during the drag.
    StopMoving();
    ClearCurrentSlot();
    SetSortingActive(true);
    MoveToParentWithoutPositionChange(*_dragContainer);
}

void DraggableLetter::UpdateDragTargetPosition(const engine::PointerEvent& event) {
    const DynamicOffsetController& dynamicOffset = *_dependencies->DynamicOffsetController;
    // The dynamic offset is for drags that began in the deck; a tile picked up from the grid keeps
    // the constant one.
    const float offset = dynamicOffset.IsEnabled && _dragHandler.StartedDraggingFromDeck()
                             ? dynamicOffset.Apply(DragTranslateOffset, event.position)
                             : DragTranslateOffset;
    // Read again on each event, as the drag container lies outside the zoomed content and the zoom
    // may change during a drag.
    SetScaleOfGrid();
    _dragTargetPosition = _dragContainer->localPoint(event.position) + Vec2{0, offset};
    // The point without the offset, kept for the slot search of the tutorial.
    _fingerPosition = event.position;
    OnDragOffsetCalculated.raise(offset);
}

void DraggableLetter::onUpdate() {
    if (!_dragHandler.IsDragging()) return;
    // Covers a share of the remaining way each frame: with a blend of 0.25, a gap of 100 shrinks
    // to 75, then to 56.25. The placement is worked out after the move, so it sees the new
    // position.
    rect().setLocalPosition(engine::lerp(rect().localPosition().xy(), _dragTargetPosition, FrameBlend()));
    _placementCalculator->OnDrag();
    OnLetterDragged.raise(*this);
}

void DraggableLetter::AttemptSlotPlacementOrReturnToHand() {
    LetterSlot* slot = _placementCalculator->GetSlot();
    // In the tutorial layer a drop that the calculator finds no slot for is tried again at the
    // finger itself.
    if (!slot && _isTutorialLayer) slot = _dependencies->GridView->GetLetterSlot(_fingerPosition);
    // An occupied slot counts like none, and the tile flies home.
    if (slot && slot->IsAvailable())
        PlaceInSlot(*slot, true);
    else
        ReturnToHandContainer(HandReturnAnimationType::Fly);
}

void DraggableLetter::PlaceInSlot(LetterSlot& slot, bool animated) {
    StopMoving();
    // A tile put back into its own slot skips this, so the slot isn't emptied in between.
    if (_currentSlot && _currentSlot != &slot) _currentSlot->SetCurrentLetter(nullptr);
    // SlotChangedEvent is raised in here, before the slot itself names this tile as its letter.
    SetCurrentSlot(&slot);
    slot.SetCurrentLetter(this);
    // The container is laid over the cell, so the tile only has to rest at its zero position.
    SetRect(_cellSlotContainer,
            _dependencies->GameInstance->GameScreenLayoutData->GetCellRectOnGrid(slot.GridPosition()), CenterPivot);
    if (animated) {
        // Taken before the animation starts, so that its callback has a hold to end.
        _moving = _dragHandler.Hold();
        _animations.AnimatePlacementIntoSlot(*_cellSlotContainer, [this] {
            RestIn(*_cellSlotContainer);
            _moving.end();
        });
    } else {
        RestIn(*_cellSlotContainer);
    }
    _eventListener->SetScale(TouchAreaInCell);
    _dragHandler.ResetDragging();
}

void DraggableLetter::ReturnToHandContainer(HandReturnAnimationType animationType) {
    // Read before ClearCurrentSlot forgets it, as the animations differ by where the tile came
    // from.
    const LetterSlot* fromSlot = CurrentSlot();
    StopMoving();
    ClearCurrentSlot();
    switch (animationType) {
        case HandReturnAnimationType::Immediate:
            RestIn(*_handContainer);
            break;
        case HandReturnAnimationType::Fade:
            FadeHome(fromSlot);
            break;
        case HandReturnAnimationType::Fly:
            FlyHome(fromSlot);
            break;
        default:
            throw std::out_of_range("animationType");
    }
    // This runs while a fade or flight is still under way; only RestIn waits for its end.
    _eventListener->SetScale(TouchAreaInHand);
    _dragHandler.ResetDragging();
}

void DraggableLetter::FadeHome(const LetterSlot* fromSlot) {
    // The tile comes to rest in the hand invisible and counts as not shown until Appear is called.
    _animations.MoveToHandWithFade(fromSlot, [this] {
        _canvasGroup->setAlpha(0);
        _isShown = false;
        RestIn(*_handContainer);
        _fading.end();
    });
    _fading = _dragHandler.Hold();  // after a fade before this one has let go
}

void DraggableLetter::FlyHome(bool fromSlot) {
    _moving = _dragHandler.Hold();
    SetSortingActive(true);
    MoveToParentWithoutPositionChange(*_dragContainer);
    // In its cell the tile had scale 1 below the zoomed content. Outside it, the tile must carry
    // the zoom itself, or at a zoom of 1.5 it would shrink by a third as the flight begins.
    if (fromSlot) SetScaleOfGrid();
    _animations.MoveToHandWithFly(CurrentAlpha(), [this] {
        RestIn(*_handContainer);
        _moving.end();
    });
}

// The common end of every way into a hand or a cell: it removes the offset, zoom scale and raised
// sorting that a drag or flight left.
void DraggableLetter::RestIn(engine::RectTransform& container) {
    SetParent(container, false);
    rect().setAnchoredPosition({});
    rect().setScale(1);
    SetSortingActive(false);
}

void DraggableLetter::StopMoving() {
    _animations.StopMoving();
    // An animation cut short may not reach its callback, so the hold is ended here too. The hold
    // of a fade is left to the fade's own callback.
    _moving.end();
}

void DraggableLetter::ClearCurrentSlot() {
    if (!_currentSlot) return;
    // The slot has to be told while the pointer to it is still there.
    _currentSlot->SetCurrentLetter(nullptr);
    SetCurrentSlot(nullptr);
}

void DraggableLetter::SetCurrentSlot(LetterSlot* slot) {
    // No event for an unchanged slot, so listeners hear only of real changes.
    if (_currentSlot == slot) return;
    _currentSlot = slot;
    SlotChangedEvent.raise(*this);
    UpdateSortingLayers();
}

void DraggableLetter::SetScaleOfGrid() {
    const float zoom = _dependencies->ZoomBehaviour->CurrentZoom();
    rect().setScale({zoom, zoom, 1});
}

void DraggableLetter::MoveToParentWithoutPositionChange(engine::RectTransform& parent) {
    // The world position is saved and restored by hand, since letting the engine keep it would
    // also alter the local scale to make up for the new parent.
    const engine::Vec3 position = rect().position();
    SetParent(parent, false);
    rect().setPosition(position);
}

void DraggableLetter::SetParent(engine::RectTransform& parent, bool worldPositionStays) {
    if (rect().parent() != &parent) object().setParent(&parent.object(), worldPositionStays);
}

void DraggableLetter::SetTutorialLayer(bool tutorialLayer) {
    _isTutorialLayer = tutorialLayer;
    UpdateSortingLayers();
}

void DraggableLetter::SetSortingActive(bool active) {
    _isSortingActive = active;
    UpdateSortingLayers();
}

void DraggableLetter::UpdateSortingLayers() {
    using enum kit::UISortingElement;
    const auto ordinary = _isSortingActive ? GameFieldLettersActive : GameFieldLettersInactive;
    const auto tutorial = _isSortingActive ? GameFieldLettersActiveTutorial : GameFieldLettersInactiveTutorial;
    _sortingComponent->SetSortingElement(_isTutorialLayer ? tutorial : ordinary);
    // In the grid the row orders the tiles among themselves, so row 3 gives 3; a tile without a
    // slot uses 0.
    _sortingComponent->SetDynamicOffset(_currentSlot ? _currentSlot->GridPosition().Y : 0);
}

void DraggableLetter::UpdateRaycasts() {
    // A tile that is locked or in the drag lets pointers through to what lies beneath it.
    _canvasGroup->setBlocksRaycasts(!_dragHandler.IsLocked() && !_dragHandler.IsDragging());
}

}  // namespace quillora::board
