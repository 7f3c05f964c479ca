#pragma once

#include <vector>

#include "engine/base/Ref.h"
#include "engine/base/Reflect.h"

namespace engine {

class Object;
class RectTransform;

enum class Axis { Horizontal, Vertical };
ENUM_NAMES(Axis, Horizontal, Vertical)

/// Lengths along one axis; a negative one leaves it to others.
struct LayoutSize {
    float min = -1, preferred = -1;
    float flexible = -1;  ///< share of the space that is left over
};

/// A component that knows how large its object should be: labels, images, layout elements, groups. When the answer may
/// have changed it calls `Layout::markForRebuild(object())`.
class LayoutSource {
public:
    virtual ~LayoutSource() = default;
    /// The vertical answer may depend on the rectangle's width, which is final by then.
    virtual LayoutSize layoutSize(Axis axis) = 0;
    /// The higher one wins where several components of an object answer; among equals the larger length.
    virtual int layoutPriority() const { return 0; }
};

/// A component that sets sizes and places in the layout step: first the horizontal ones of a whole tree, from the top
/// down, then the vertical ones.
class LayoutController {
public:
    virtual ~LayoutController() = default;
    virtual void layOut(Axis axis) = 0;
    /// Whether it places the object's children, so that a change of one of them concerns it.
    virtual bool placesChildren() const { return false; }
};

/// Step 7 of the frame: groups place their children, and components hear of rectangles that changed their size.
class Layout {
public:
    void run();
    /// Places everything below the object now, also while that is hidden; the sizes read afterwards are final.
    static void rebuildNow(Object& root);
    /// Has the object and the groups around it placed in the next layout step.
    static void markForRebuild(Object& object);
    /// What the object's components ask for, taken together; 0 where none answers.
    static LayoutSize sizeOf(const Object& object, Axis axis);

    /// The rectangle may have another size now.
    void noteResized(RectTransform& rect);

private:
    void placeMarked();
    void tellResized();
    void place(Object& root);

    std::vector<Ref<Object>> _marked;
    std::vector<Ref<RectTransform>> _resized;
    bool _running = false;
    bool _placing = false;
};

}  // namespace engine
