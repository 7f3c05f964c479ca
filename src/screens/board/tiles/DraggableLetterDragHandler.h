#pragma once

#include "engine/base/Event.h"
#include "engine/input/Pointer.h"
#include "shell/locks/Locker.h"

namespace quillora::board {

class DraggableLetter;

/// One tile's drag from the press to the release, and the lock that keeps fingers off the tile.
class DraggableLetterDragHandler {
public:
    explicit DraggableLetterDragHandler(DraggableLetter& letter) : _letter(letter) {}

    void StartDrag(const engine::PointerEvent& event);
    void HandleDrag(const engine::PointerEvent& event);
    /// The tile lands in the slot below it. It flies home when there is none, after a mere tap, and when it has been
    /// switched off meanwhile.
    void HandleEndDrag();
    /// Ends the drag and leaves the tile where it is.
    void ResetDragging() { SetDragging(false); }

    bool IsDragging() const { return _isDragging; }
    /// The running drag began in the hand, not in a cell.
    bool StartedDraggingFromDeck() const { return _startedDraggingFromDeck; }

    /// Fingers pass through the tile until the answer goes.
    [[nodiscard]] engine::AtEnd Hold() { return _dragLocker.Hold(); }
    void ClearDragLock() { _dragLocker.Clear(); }
    bool IsLocked() const { return _dragLocker.IsLocked(); }

    engine::Event<DraggableLetter&> DragStatusChanged;
    engine::Event<>& OnLock() { return _dragLocker.OnLock; }
    engine::Event<>& OnUnlock() { return _dragLocker.OnUnlock; }

private:
    void SetDragging(bool dragging);

    DraggableLetter& _letter;
    shell::Locker _dragLocker{"DraggableLetterDragHandler"};
    bool _isDragging = false, _startedDraggingFromDeck = false;
    int _dragFrameCount = 0;
    double _dragStartTime = 0;
};

}  // namespace quillora::board
