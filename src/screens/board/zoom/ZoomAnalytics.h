#pragma once

#include <string>

#include "screens/board/zoom/ContentWrapper.h"

namespace quillora::board {

class BoardDependencies;

/// Reports each zoom that the player makes, and counts it in the saved game.
class ZoomAnalytics {
public:
    ZoomAnalytics(BoardDependencies& dependencies, const ContentWrapper& contentWrapper);

    // Of a pinch.
    void ZoomStarted() { _zoomStartSize = _contentWrapper.Scale(); }
    void ZoomFinished() { SendZoomEvent(GetZoomType(_contentWrapper.Scale())); }
    /// "out" when the scale is below the one at which the pinch began, else "in".
    std::string GetZoomType(float scale) const;

    void SendZoomEvent(const std::string& type);

private:
    engine::Ref<BoardDependencies> _dependencies;
    const ContentWrapper& _contentWrapper;
    float _zoomStartSize = 1;
};

}  // namespace quillora::board
