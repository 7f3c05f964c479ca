/*
 * Finds the graphics under a point by going through canvases, children and components against
 * their drawing order, so that the last drawn comes first. `collect` keeps a graphic when the
 * point lies in its area, nothing above it blocks and the masks allow it.
 */
#include "engine/input/HitTest.h"

#include <ranges>

#include "engine/draw/Graphic.h"
#include "engine/draw/Mask.h"
#include "engine/object/Object.h"
#include "engine/object/RectTransform.h"
#include "engine/ui/Canvas.h"

namespace engine {

namespace {

bool isUnder(Graphic& graphic, Vec2 point) {
    if (!graphic.raycastTarget() || !graphic.isActiveAndEnabled()) return false;
    const Transform2& world = graphic.rect().toWorld();
    // Such a transform has no inverse, which is needed below to bring the point into the graphic's
    // own units.
    if (world.a * world.d == world.b * world.c) return false;  // folded flat
    const Rect area = graphic.rect().rectangle();
    const Insets padding = graphic.raycastPadding();
    // Padding shrinks the area, and a negative one widens it: -10 on the left reaches 10 units
    // further out.
    const Rect padded = Rect::between({area.x + padding.left, area.y + padding.bottom},
                                      {area.xMax() - padding.right, area.yMax() - padding.top});
    return padded.contains(world.inverse().apply(point)) && graphic.hits(point);
}

/// Whether nothing above the graphic keeps fingers away.
bool isReachable(const Graphic& graphic) {
    bool groupsCount = true;
    for (const Object* object = &graphic.object(); object; object = object->parent())
        for (const auto& component : object->components()) {
            if (const auto* raycaster = quickCast<const Raycaster>(component.get())) {
                if (!raycaster->enabled()) return false;
            } else if (const auto* group = quickCast<const CanvasGroup>(component.get())) {
                if (!groupsCount || !group->isActiveAndEnabled()) continue;
                if (!group->blocksRaycasts()) return false;
                // From here up other groups no longer count, but a disabled raycaster still does.
                groupsCount = !group->ignoreParentGroups();
            }
        }
    return true;
}

void collect(const Object& object, Vec2 point, std::vector<Graphic*>& found) {
    for (std::size_t i = object.childCount(); i-- > 0;) {
        const Object& child = object.child(i);
        if (!child.active()) continue;
        const Canvas* canvas = child.get<Canvas>();
        // A canvas that isn't drawn with its parent is left out here, as `graphicsAt` starts from
        // it separately; a disabled one hides what is below it.
        if (!canvas || (canvas->enabled() && canvas->isDrawnWithParent())) collect(child, point, found);
    }
    for (const auto& component : std::views::reverse(object.components())) {
        auto* graphic = quickCast<Graphic>(component.get());
        if (graphic && isUnder(*graphic, point) && isReachable(*graphic) && maskAllows(object, point))
            found.push_back(graphic);
    }
}

}  // namespace

std::vector<Graphic*> graphicsAt(Vec2 screen) {
    std::vector<Graphic*> found;
    for (const Canvas* canvas : std::views::reverse(Canvas::inDrawingOrder()))
        if (!canvas->isDrawnWithParent() && canvas->isOnScreen()) collect(canvas->object(), screen, found);
    return found;
}

}  // namespace engine
