#pragma once

#include <vector>

#include "engine/base/Ref.h"

namespace engine {

class Object;
class RectTransform;

/// Step 7 of the frame: groups place their children, and components hear of rectangles that changed their size.
class Layout {
public:
    void run();
    /// Places everything below the object now; the sizes read afterwards are final.
    static void rebuildNow(Object& root);
    /// Has the groups around the object placed in the next layout step.
    static void markForRebuild(Object& object);

    /// The rectangle may have another size now.
    void noteResized(RectTransform& rect);

private:
    std::vector<Ref<RectTransform>> _resized;
};

}  // namespace engine
