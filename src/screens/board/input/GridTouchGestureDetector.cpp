/*
 * Turns the touches of each frame into drag, tap, double tap and pinch events for the zoomable
 * grid. One finger can tap or drag, two can pinch, and starting one kind ends the other. Positions
 * are tested against the grid's frame and the tiles of the hand, so that moving a tile doesn't
 * also move the grid. Initialize must come before gestures are recognised.
 */
#include "screens/board/input/GridTouchGestureDetector.h"

#include "engine/app/Application.h"
#include "screens/board/BoardDependencies.h"
#include "screens/board/tiles/UserLetterHandBehaviour.h"
#include "screens/board/zoom/ZoomBehaviour.h"

namespace quillora::board {

using engine::Touch;
using engine::TouchPhase;
using engine::Vec2;

void GridTouchGestureDetector::Initialize(BoardDependencies& dependencies) {
    _dependencies = &dependencies;
}

bool GridTouchGestureDetector::IsZoomEnabled() const {
    // Answers false until Initialize has run, which also keeps the touch handling from using
    // missing dependencies.
    return _dependencies && _dependencies->ZoomBehaviour->IsEnabled();
}

void GridTouchGestureDetector::onUpdate() {
    const auto& touches = engine::app().input().touches();
    if (touches.empty()) {
        // Also while zoom is locked: a gesture that outlived its fingers would keep the tiles from being picked up.
        SetPinchZoom(false);
        SetDragging(false);
        return;
    }
    if (!IsZoomEnabled()) return;
    if (touches.size() == 1) {
        SetPinchZoom(false);
        HandleSingleTouch(touches[0]);
    } else {
        SetDragging(false);
        HandlePinch(touches[0].position, touches[1].position);
    }
}

void GridTouchGestureDetector::HandleSingleTouch(const Touch& touch) {
    switch (touch.phase) {
        case TouchPhase::Began:
            SetDragging(false);
            if (!IsOnTile(touch.position)) _initialTouchPosition = touch.position;
            break;
        case TouchPhase::Moved:
        case TouchPhase::Stationary:
            HandleMove(touch);
            break;
        case TouchPhase::Ended:
            if (!_isDragging) HandleTap(touch.position);
            SetDragging(false);
            break;
        case TouchPhase::Cancelled:
            break;
    }
}

void GridTouchGestureDetector::HandleMove(const Touch& touch) {
    if (!_gridBorderScreenRect.contains(touch.position)) return SetDragging(false);
    // A drag needs a start within the frame, more than the threshold of travel and no tile under
    // the finger. Once it runs, only the frame is checked, so it may pass over tiles.
    if (!_isDragging && _gridBorderScreenRect.contains(_initialTouchPosition) &&
        (touch.position - _initialTouchPosition).length() > _dragThreshold && !IsOnTile(touch.position))
        SetDragging(true);
    if (_isDragging) OnDrag.raise(touch.delta);
}

void GridTouchGestureDetector::HandleTap(Vec2 position) {
    if ((position - _initialTouchPosition).length() >= _tapMaxDistance || !_gridBorderScreenRect.contains(position))
        return;
    // Stored before the events are raised, so listeners can already read it.
    _tapPosition = position;
    const double now = engine::app().clock().time();
    const bool isSecond = now - _lastTapTime < _doubleTapMaxDelay;
    // A double tap uses up both taps. If the longest delay were 0.3, taps at 1.0, 1.2 and 1.4
    // seconds would give touch, double tap, touch. The first touch is raised at once, without
    // waiting for a second.
    _lastTapTime = isSecond ? Never : now;
    (isSecond ? OnDoubleTap : OnTouch).raise();
}

void GridTouchGestureDetector::HandlePinch(Vec2 first, Vec2 second) {
    const float distance = (first - second).length();
    // The first frame with both fingers in the frame only starts the pinch and notes the distance,
    // so zoom doesn't jump. If the distance then goes from 200 to 220, OnZoom gets 20 times the
    // sensitivity, around the midpoint.
    if (_isPinchZoom)
        OnZoom.raise((first + second) / 2, (distance - _previousPinchDistance) * _zoomSensitivity);
    else if (_gridBorderScreenRect.contains(first) && _gridBorderScreenRect.contains(second))
        SetPinchZoom(true);
    _previousPinchDistance = distance;
}

bool GridTouchGestureDetector::IsOnTile(Vec2 position) const {
    return std::ranges::any_of(_dependencies->UserLetterHandBehaviour->Letters(), [&](const auto& tile) {
        // While any tile is being dragged this is true for every position, so no grid drag can
        // begin.
        return tile->DragHandler().IsDragging() || tile->rect().worldRectangle().contains(position);
    });
}

void GridTouchGestureDetector::SetDragging(bool dragging) {
    // Raises an event only on a real change, which lets onUpdate call this each frame.
    if (std::exchange(_isDragging, dragging) != dragging) (dragging ? OnDragStarted : OnDragFinished).raise();
}

void GridTouchGestureDetector::SetPinchZoom(bool pinching) {
    if (std::exchange(_isPinchZoom, pinching) != pinching) (pinching ? OnZoomStarted : OnZoomFinished).raise();
}

}  // namespace quillora::board
