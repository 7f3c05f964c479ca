#pragma once

#include <functional>

namespace quillora::board {

class ZoomBehaviour;

/// A double tap zooms all the way in on the tapped place, or from any zoom all the way out.
class ZoomOnDoubleTap {
public:
    explicit ZoomOnDoubleTap(ZoomBehaviour& zoom) : _zoom(zoom) {}

    /// `onEnded` is also called when another animation cuts this one short, which is then not reported.
    void OnDoubleTap(std::function<void()> onEnded);

private:
    ZoomBehaviour& _zoom;
};

}  // namespace quillora::board
