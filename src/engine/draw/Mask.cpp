#include "engine/draw/Mask.h"

#include "engine/draw/Graphic.h"
#include "engine/object/RectTransform.h"
#include "engine/ui/Canvas.h"

namespace engine {

bool maskAllows(const Object& object, Vec2 world) {
    const Object* below = &object;
    for (const Object* above = object.parent(); above; below = above, above = above->parent()) {
        // A canvas with its own place in the order is drawn outside the masks above it.
        if (const auto* canvas = below->get<Canvas>(); canvas && canvas->overrideSorting()) return true;
        const auto* mask = above->get<Mask>();
        const auto* rectMask = above->get<RectMask>();
        const auto* shape = mask && mask->isActiveAndEnabled() ? above->get<Graphic>() : nullptr;
        const bool masks = (shape && shape->isActiveAndEnabled()) || (rectMask && rectMask->isActiveAndEnabled());
        if (masks && (!above->rect().containsWorldPoint(world) || (shape && !shape->hits(world)))) return false;
    }
    return true;
}

}  // namespace engine
