/*
 * Picks the direction of a double-tap zoom from the current scale and hands the animation two
 * endings: one that reports, announces the zoom and then ends, and one that only ends.
 */
#include "screens/board/zoom/ZoomOnDoubleTap.h"

#include "screens/board/zoom/ZoomBehaviour.h"

namespace quillora::board {

void ZoomOnDoubleTap::OnDoubleTap(std::function<void()> onEnded) {
    // Taken before the animation starts and kept by value, because by the time `onComplete` runs
    // the scale has changed and would name the wrong direction.
    const bool zoomsIn = _zoom.ContentWrapper().IsFullyZoomedOut();
    const auto onComplete = [this, zoomsIn, onEnded] {
        _zoom.ZoomAnalytics().SendZoomEvent(zoomsIn ? "in" : "out");
        _zoom.TriggerAfterZoomApplied();
        onEnded();
    };
    if (zoomsIn)
        _zoom.Animations().ZoomIn(_zoom.GestureDetector().TapPosition(), onComplete, onEnded);
    else
        _zoom.Animations().ZoomOut(true, onComplete, onEnded);
}

}  // namespace quillora::board
