#pragma once

#include <optional>

#include "engine/draw/Mask.h"
#include "screens/board/input/GridTouchGestureDetector.h"
#include "screens/board/zoom/GridFollowingTiles.h"
#include "screens/board/zoom/ZoomAnalytics.h"
#include "screens/board/zoom/ZoomInputHandler.h"
#include "screens/board/zoom/ZoomOnDoubleTap.h"

namespace quillora::board {

/// Owns what zooms and pans the grid. The feature is on for a game when the remote switch is and the game has the
/// default style; otherwise the grid stays as it is, and everything here may still be called.
class ZoomBehaviour : public engine::Component {
public:
    void Initialize(BoardDependencies& dependencies);
    /// After each layout of the screen.
    void UpdateLayout();

    bool IsFeatureEnabled() const { return _isFeatureEnabled; }
    /// Fingers may zoom and pan now: nobody holds the lock, and the game waits for the player.
    bool IsEnabled() const;
    float CurrentZoom() const { return _content->scale().x; }
    float MaxZoom() const { return _zoomLimit; }
    float MinZoom() const { return board::ContentWrapper::MinZoom; }

    /// Zooms out; answers the seconds that this takes.
    float ResetZoom(bool animated);
    /// One step of a pinch.
    void HandleZoomInput(engine::Vec2 screenPosition, float factor);
    void TriggerAfterZoomApplied() { AfterZoomApplied.raise(); }

    /// What is scaled and moved: the cells, and the tiles that lie in them.
    engine::RectTransform& Content() const { return *_content; }
    ZoomBlocker& Blocker() { return _blocker; }
    GridTouchGestureDetector& GestureDetector() const { return *_gestureDetector; }
    board::GridDragger& GridDragger() const { return *_gridDragger; }
    ZoomAnimations& Animations() const { return *_animations; }
    board::ZoomOnDoubleTap& ZoomOnDoubleTap() { return _zoomOnDoubleTap; }
    // From `Initialize` on.
    board::ContentWrapper& ContentWrapper() { return _contentWrapper.value(); }
    board::ZoomAnalytics& ZoomAnalytics() { return _analytics.value(); }
    GridDraggerOnLetterMove& DraggerOnLetterMove() { return _draggerOnLetterMove.value(); }
    board::GridMoveOnLetterPlacedOutsideBounds& GridMoveOnLetterPlacedOutsideBounds() {
        return _moveOnLetterPlaced.value();
    }

    engine::Event<> AfterZoomApplied;

private:
    engine::Ref<GridTouchGestureDetector> _gestureDetector;
    engine::Ref<board::GridDragger> _gridDragger;
    engine::Ref<ZoomAnimations> _animations;
    engine::Ref<engine::RectTransform> _content;
    engine::Ref<engine::RectMask> _mask;
    float _zoomLimit = 1.65f;

    engine::Ref<BoardDependencies> _dependencies;
    bool _isFeatureEnabled = false;
    ZoomBlocker _blocker;
    board::ZoomOnDoubleTap _zoomOnDoubleTap{*this};
    std::optional<board::ContentWrapper> _contentWrapper;
    std::optional<board::ZoomAnalytics> _analytics;
    std::optional<GridDraggerOnLetterMove> _draggerOnLetterMove;
    std::optional<board::GridMoveOnLetterPlacedOutsideBounds> _moveOnLetterPlaced;

    REFLECT(ZoomBehaviour, (engine::Component), _gestureDetector, _gridDragger, _animations, _content, _mask,
            _zoomLimit)
};

}  // namespace quillora::board
