#pragma once

#include "screens/board/input/InputStateMachine.h"
#include "screens/board/tiles/DraggableLetter.h"

namespace quillora::board {

/// Sends a placed tile home when it is tapped.
class ReturnLetterToHandOnTouch {
public:
    void OnPointerDown(DraggableLetter& letter) { _selectedLetter = &letter; }
    void OnPointerUp(DraggableLetter& letter);
    void Reset() { _selectedLetter = nullptr; }

private:
    engine::Ref<DraggableLetter> _selectedLetter;
};

/// A tile has landed, and the others answer again.
struct AfterLanding {};

/// Nothing is under way, and anything may begin.
class WaitInputState : public InputStateBase {
public:
    using InputStateBase::InputStateBase;
    void Enter();
    /// A finger that came to rest on a tile meanwhile takes it along, or taps one in a cell.
    void Enter(AfterLanding);
    void Exit() override;

private:
    void ListenTo(DraggableLetter& letter);
    void OnBeginDrag(DraggableLetter& letter, const engine::PointerEvent& event);
    void OnDoubleTap();

    ReturnLetterToHandOnTouch _returnLetterToHand;
};

/// Two fingers zoom the grid.
class ZoomInputState : public InputStateBase {
public:
    using InputStateBase::InputStateBase;
    void Enter();
};

/// Tiles, grid and buttons are deaf while a tile lands or the grid zooms by itself.
class BlockInputState : public InputStateBase {
public:
    using InputStateBase::InputStateBase;
    void Enter() { LockButtons(); }
};

/// One finger pans the grid.
class GridMoveState : public InputStateBase {
public:
    using InputStateBase::InputStateBase;
    void Enter();
};

struct DragStateInput {
    engine::PointerEvent EventData;
    engine::Ref<DraggableLetter> Letter;
};

/// One finger carries a tile.
class DragLetterInputState : public InputStateBase {
public:
    using InputStateBase::InputStateBase;
    void Enter(const DragStateInput& input);

private:
    void OnDrag(const engine::PointerEvent& event);
    void OnDragEnd(const engine::PointerEvent& event);
    void OnDragStatusChanged(DraggableLetter& letter);

    engine::Ref<DraggableLetter> _letter;
    engine::Animation _delayedReturn{this};
};

}  // namespace quillora::board
