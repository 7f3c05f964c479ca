/*
 * Works out from the object tree and the engine's hit test what a player could see and touch.
 * `isVisible()` adds the screen and the masks to what `isShown()` checks, while `isReachable()`
 * asks only what a finger would hit first. The lists start at the roots of the current and the
 * persistent scene and keep what passes.
 */
#include "player/Sight.h"

#include "Player.h"
#include "engine/draw/Mask.h"
#include "engine/draw/Texture.h"
#include "engine/input/HitTest.h"
#include "engine/platform/Device.h"
#include "engine/ui/Control.h"

namespace sight {

using namespace engine;

namespace {

constexpr float FaintestAlpha = 0.05f;

/// With all that fades it; 0 on a canvas that is off, or on none.
float shownAlpha(const Graphic& graphic) {
    float alpha = graphic.alpha();
    bool fades = true, onCanvas = false;
    for (const Object* object = &graphic.object(); object; object = object->parent()) {
        // Groups multiply upwards until one ignores its parents: an opaque graphic in a 0.5 group
        // inside another 0.5 group ends at 0.25, but at 0.5 if the inner one ignores the outer.
        // Canvases further up still count, so the walk goes on.
        if (const auto* group = object->get<CanvasGroup>(); group && group->enabled() && fades) {
            alpha *= group->alpha();
            fades = !group->ignoreParentGroups();
        }
        if (const auto* canvas = object->get<Canvas>()) {
            if (!canvas->enabled() || !canvas->isOnScreen()) return 0;
            onCanvas = true;
        }
    }
    return onCanvas ? alpha : 0;
}

}  // namespace

Vec2 middleOf(const Component& component) {
    return Spot(component);
}

bool isShown(const Graphic& graphic) {
    return graphic.isActiveAndEnabled() && shownAlpha(graphic) >= FaintestAlpha;
}

bool isVisible(const Graphic& graphic) {
    if (!isShown(graphic)) return false;
    const Vec2 middle = middleOf(graphic);
    // One unit away in the graphic's own space. Both points coincide when it is scaled down to
    // nothing, which its alpha would not tell.
    const Vec2 beside = graphic.rect().worldPoint(graphic.rect().rectangle().center() + Vec2{1, 1});
    const Vec2i screen = app().device().screenSize();
    const bool onScreen = middle.x >= 0 && middle.y >= 0 && middle.x <= screen.x && middle.y <= screen.y;
    return onScreen && beside != middle && maskAllows(graphic.object(), middle);
}

bool isReachable(const Graphic& graphic) {
    const auto hit = graphicsAt(middleOf(graphic));
    if (hit.empty()) return false;
    const Object& top = hit.front()->object();
    // The topmost graphic may be another part of the same button, so the whole button is what
    // counts.
    const auto* control = top.getInParents<Control>();
    return graphic.object().isChildOf(control ? control->object() : top);
}

std::vector<Object*> roots() {
    std::vector<Object*> all;
    for (const Scene* scene : {&app().scenes().current(), &app().scenes().persistent()})
        for (const auto& root : scene->roots()) all.push_back(root.get());
    return all;
}

std::vector<Vec2> touchable() {
    std::vector<Vec2> places;
    for (const Component* each : active<Component>()) {
        if (!dynamic_cast<const PointerDownHandler*>(each)) continue;
        const Vec2 middle = middleOf(*each);
        const auto hit = graphicsAt(middle);
        if (!hit.empty() && hit.front()->object().isChildOf(each->object())) places.push_back(middle);
    }
    return places;
}

std::vector<Label*> labels() {
    auto all = active<Label>();
    std::erase_if(all, [](const Label* label) { return label->text().empty() || !isVisible(*label); });
    return all;
}

std::vector<Image*> images() {
    auto all = active<Image>();
    std::erase_if(all, [](const Image* image) { return !image->sprite() || !isVisible(*image); });
    return all;
}

}  // namespace sight
