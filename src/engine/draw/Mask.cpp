/*
 * Finds the masks at work on an object and tests points against those above it. A mask counts only
 * while it is active and enabled, and one with a shape only while its graphic is too.
 */
#include "engine/draw/Mask.h"

#include "engine/app/Application.h"
#include "engine/draw/Graphic.h"
#include "engine/object/ObjectLife.h"
#include "engine/object/RectTransform.h"

namespace engine {

void Mask::setShowGraphic(bool show) {
    if (std::exchange(_showGraphic, show) != show) app().objectLife().noteStructure();
}

Graphic* maskShapeOf(const Object& object) {
    const auto* mask = object.get<Mask>();
    auto* shape = mask && mask->isActiveAndEnabled() ? object.get<Graphic>() : nullptr;
    return shape && shape->isActiveAndEnabled() ? shape : nullptr;
}

bool hasRectMask(const Object& object) {
    const auto* mask = object.get<RectMask>();
    return mask && mask->isActiveAndEnabled();
}

bool maskAllows(const Object& object, Vec2 world) {
    // Starts at the parent, so an object's own mask doesn't limit the object itself.
    for (const Object* above = object.parent(); above; above = above->parent()) {
        const Graphic* shape = maskShapeOf(*above);
        if (!shape && !hasRectMask(*above)) continue;
        // A point must pass each working mask up to the root; the first refusal settles it.
        if (!above->rect().containsWorldPoint(world) || (shape && !shape->hits(world))) return false;
    }
    return true;
}

}  // namespace engine
