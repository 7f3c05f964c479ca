#pragma once

#include <memory>

#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"
#include "screens/board/tiles/DraggableLetterAnimations.h"
#include "screens/board/tiles/DraggableLetterDragHandler.h"
#include "screens/board/tiles/DraggableLetterEventListener.h"
#include "screens/board/tiles/LetterPlacement.h"
#include "screens/board/tiles/LetterSlot.h"
#include "ui/kit/layout/UISorting.h"

namespace quillora::board {

class BoardDependencies;

enum class HandReturnAnimationType {
    Immediate,
    Fade,  ///< fades out where it is, and waits unseen in the hand for `Appear`
    Fly,
};

/// One tile of the player's hand. It rests in the hand, follows a finger, lies in a cell, or is on its way to one of
/// the two. Placing it changes only the screen: the game reads `CurrentSlot` when the move is submitted.
class DraggableLetter : public engine::Component {
public:
    /// The longest press, in seconds, that is still a tap.
    static constexpr float MinimumDraggingTime = 0.5f;
    /// How far above the finger a dragged tile is held, so that the finger doesn't hide it.
    static constexpr float DragTranslateOffset = 70;

    void Initialize(int deckIndex, ILetterSlotProvider& slotProvider, BoardDependencies& dependencies);
    /// Its place in the hand.
    int DeckIndex() const { return _deckIndex; }

    /// 0 for none.
    char16_t GetLetter() const { return _letter; }
    void SetLetter(char16_t letter, bool updateText = true, bool silent = false);

    bool IsShown() const { return _isShown; }
    void Appear();
    /// Also clears the drag lock.
    void Hide();

    bool Interactable() const { return _isInteractable; }
    void SetInteractable(bool interactable);
    /// The opacity that it has at rest.
    float CurrentAlpha() const { return _isInteractable || _currentSlot ? 1 : 0.5f; }

    /// The cell that it lies in or is landing in; none otherwise.
    LetterSlot* CurrentSlot() const { return _currentSlot.get(); }
    /// These two end a running drag.
    void PlaceInSlot(LetterSlot& slot, bool animated);
    void ReturnToHandContainer(HandReturnAnimationType animationType);
    void ClearCurrentSlot();
    void PlayPlacementFeedback();

    /// Draws it above a tutorial's blackout. Meanwhile it also lands in the cell under the finger, where the tutorial's
    /// hand points, although it is held above that.
    void ApplyTutorialLayer() { SetTutorialLayer(true); }
    void RemoveTutorialLayer() { SetTutorialLayer(false); }
    void SetTutorialLayer(bool tutorialLayer);
    bool IsTutorialLayer() const { return _isTutorialLayer; }
    /// It is drawn above the tiles at rest, as it is while it moves.
    bool IsSortingActive() const { return _isSortingActive; }
    void SetSortingActive(bool active);

    /// After its place in the hand has been laid out.
    void UpdateLetterSize() { OnSizeUpdated.raise(); }
    void MoveToParentWithoutPositionChange(engine::RectTransform& parent);
    void SetParent(engine::RectTransform& parent, bool worldPositionStays);

    engine::RectTransform& RectTransform() const { return rect(); }
    engine::RectTransform* ParentRectTransform() const { return rect().parent(); }
    engine::RectTransform& HandContainer() const { return *_handContainer; }
    engine::RectTransform& DragContainer() const { return *_dragContainer; }
    engine::CanvasGroup& CanvasGroup() const { return *_canvasGroup; }
    engine::Label& Text() const { return *_letterText; }
    DraggableLetterEventListener& EventListener() const { return *_eventListener; }
    DraggableLetterDragHandler& DragHandler() { return _dragHandler; }
    const DraggableLetterDragHandler& DragHandler() const { return _dragHandler; }
    DraggableLetterAnimations& Animations() { return _animations; }
    const ILetterPlacementStrategy& PlacementCalculator() const { return *_placementCalculator; }

    engine::Event<DraggableLetter&> SlotChangedEvent;
    engine::Event<DraggableLetter&> OnLetterDragged;  ///< in every frame of a drag, after it has moved
    engine::Event<float> OnDragOffsetCalculated;
    engine::Event<> OnLetterTextUpdated, OnSizeUpdated;

protected:
    void onCreated() override;
    void onUpdate() override;

private:
    friend class DraggableLetterDragHandler;

    void Lift();
    void UpdateDragTargetPosition(const engine::PointerEvent& event);
    void AttemptSlotPlacementOrReturnToHand();

    void FadeHome(const LetterSlot* fromSlot);
    void FlyHome(bool fromSlot);
    void RestIn(engine::RectTransform& container);
    void StopMoving();
    void SetCurrentSlot(LetterSlot* slot);
    void SetScaleOfGrid();
    void UpdateSortingLayers();
    void UpdateRaycasts();

    engine::Ref<kit::UISortingComponent> _sortingComponent;
    engine::Ref<engine::CanvasGroup> _canvasGroup;
    /// Its parents: at rest in the hand, on its way, and in a cell. The first two lie on each other; the third is moved
    /// into the grid.
    engine::Ref<engine::RectTransform> _handContainer, _dragContainer, _cellSlotContainer;
    engine::Ref<engine::Label> _letterText;
    engine::Ref<DraggableLetterEventListener> _eventListener;

    engine::Ref<BoardDependencies> _dependencies;
    DraggableLetterDragHandler _dragHandler{*this};
    DraggableLetterAnimations _animations{*this};
    std::unique_ptr<ILetterPlacementStrategy> _placementCalculator;
    engine::Ref<LetterSlot> _currentSlot;
    engine::Vec2 _dragTargetPosition;  // in the drag container
    engine::Vec2 _fingerPosition;      // on the screen
    int _deckIndex = 0;
    char16_t _letter = 0;
    bool _isShown = false, _isInteractable = false, _isTutorialLayer = false, _isSortingActive = false;
    engine::AtEnd _moving, _fading;  // no finger takes it meanwhile

    REFLECT(DraggableLetter, (engine::Component), _sortingComponent, _canvasGroup, _handContainer, _dragContainer,
            _cellSlotContainer, _letterText, _eventListener)
};

}  // namespace quillora::board
