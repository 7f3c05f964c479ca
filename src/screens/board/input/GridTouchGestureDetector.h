#pragma once

#include <limits>

#include "engine/base/Event.h"
#include "engine/input/Input.h"
#include "engine/object/RectTransform.h"

namespace quillora::board {

class BoardDependencies;

/// Reads the fingers on the grid as taps, drags and pinches while zooming is possible. It only tells of them. Fingers
/// on tiles are the tiles' own. Lengths are screen pixels.
class GridTouchGestureDetector : public engine::Component {
public:
    void Initialize(BoardDependencies& dependencies);
    /// After each layout; before the first no gesture starts.
    void UpdateGridBorderScreenRect() { _gridBorderScreenRect = _gridBordersRectTransform->worldRectangle(); }

    bool IsDragging() const { return _isDragging; }
    bool IsPinchZoom() const { return _isPinchZoom; }
    bool IsZoomEnabled() const;
    /// Where the last tap ended.
    engine::Vec2 TapPosition() const { return _tapPosition; }

    engine::Event<> OnTouch, OnDoubleTap;
    engine::Event<> OnDragStarted, OnDragFinished;
    engine::Event<engine::Vec2> OnDrag;  ///< the way in this frame
    engine::Event<> OnZoomStarted, OnZoomFinished;
    engine::Event<engine::Vec2, float> OnZoom;  ///< the middle between the fingers, and what to add to the zoom

protected:
    void onUpdate() override;

private:
    static constexpr double Never = -std::numeric_limits<double>::infinity();

    void HandleSingleTouch(const engine::Touch& touch);
    void HandleMove(const engine::Touch& touch);
    void HandleTap(engine::Vec2 position);
    void HandlePinch(engine::Vec2 first, engine::Vec2 second);
    bool IsOnTile(engine::Vec2 position) const;
    void SetDragging(bool dragging);
    void SetPinchZoom(bool pinching);

    engine::Ref<engine::RectTransform> _gridBordersRectTransform;
    float _tapMaxDistance = 100;
    float _doubleTapMaxDelay = 0.5f;
    float _dragThreshold = 10;
    float _zoomSensitivity = 0.01f;  // zoom for each pixel that the fingers move apart

    engine::Ref<BoardDependencies> _dependencies;
    engine::Rect _gridBorderScreenRect;
    engine::Vec2 _initialTouchPosition, _tapPosition;
    double _lastTapTime = Never;
    float _previousPinchDistance = 0;
    bool _isPinchZoom = false, _isDragging = false;

    REFLECT(GridTouchGestureDetector, (engine::Component), _gridBordersRectTransform, _tapMaxDistance,
            _doubleTapMaxDelay, _dragThreshold, _zoomSensitivity)
};

}  // namespace quillora::board
