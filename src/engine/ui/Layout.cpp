/*
 * Collects objects whose layout may have changed and rectangles that were resized, and settles
 * both in rounds. Marks climb to the highest object that depends on them, whose tree is then
 * placed, first along the horizontal axis and then the vertical; new sizes found on the way are
 * reported afterwards, which may lead to further marks. Flags on the rectangles keep each from
 * being listed twice.
 */
#include "engine/ui/Layout.h"

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/object/Object.h"
#include "engine/object/RectTransform.h"

namespace engine {

namespace {

bool controlsLayout(const Object& object, bool ofChildren) {
    for (const auto& component : object.components()) {
        const auto* controller = quickCast<const LayoutController>(component.get());
        if (controller && component->isActiveAndEnabled() && (!ofChildren || controller->placesChildren())) return true;
    }
    return false;
}

/// The highest object whose layout depends on this one; none when nothing does.
Object* layoutRoot(Object& object) {
    Object* root = controlsLayout(object, false) ? &object : nullptr;
    // The climb ends at the first parent that does not place its children, as a change below
    // cannot move anything beyond it.
    for (Object* above = object.parent(); above && controlsLayout(*above, true); above = above->parent()) root = above;
    return root;
}

void layOut(const Object& object, Axis axis) {
    // First the object's own size, on which its children's places depend.
    for (const bool ofChildren : {false, true})
        for (const auto& component : object.components()) {
            // Asks for enabled rather than active in the hierarchy, so that rebuildNow also works
            // on a hidden tree.
            auto* controller = quickCast<LayoutController>(component.get());
            if (controller && controller->placesChildren() == ofChildren && component->enabled())
                guarded([&] { controller->layOut(axis); });
        }
    for (std::size_t i = 0; i < object.childCount(); ++i)
        if (object.child(i).active()) layOut(object.child(i), axis);
}

}  // namespace

LayoutSize Layout::sizeOf(const Object& object, Axis axis) {
    struct Best {
        float length = 0;
        int priority = std::numeric_limits<int>::min();
        void offer(float other, int by) {
            // Each of the three lengths keeps its own priority, so a component that answers only
            // one leaves the others open. Offers of 40 and 30 at equal priority give 40; if the 30
            // has the higher priority, it wins.
            if (other < 0 || by < priority) return;
            length = by == priority ? std::max(length, other) : other;
            priority = by;
        }
    } min, preferred, flexible;
    for (const auto& component : object.components()) {
        auto* source = quickCast<LayoutSource>(component.get());
        if (!source || !component->enabled()) continue;
        const LayoutSize size = source->layoutSize(axis);
        const int priority = source->layoutPriority();
        min.offer(size.min, priority);
        preferred.offer(size.preferred, priority);
        flexible.offer(size.flexible, priority);
    }
    return {min.length, std::max(min.length, preferred.length), flexible.length};
}

void Layout::markForRebuild(Object& object) {
    if (std::exchange(object.rect()._marked, true)) return;
    app().layout()._marked.emplace_back(&object);
}

void Layout::noteResized(RectTransform& rect) {
    if (!std::exchange(rect._waitsForLayout, true)) _resized.emplace_back(&rect);
    // Sizes set by the layout itself are reported but mark nothing, or each placing would ask for
    // another.
    if (!_placing) markForRebuild(rect.object());
}

void Layout::rebuildNow(Object& root) {
    app().layout().place(root);
}

void Layout::place(Object& root) {
    // The former value is put back, as a rebuildNow may come from within another placing.
    const bool outer = std::exchange(_placing, true);
    layOut(root, Axis::Horizontal);
    layOut(root, Axis::Vertical);
    _placing = outer;
}

void Layout::placeMarked() {
    std::vector<Object*> roots;
    // The list is taken out whole, so marks made from here on wait for the next round.
    for (const auto& object : std::exchange(_marked, {})) {
        if (!object) continue;
        object->rect()._marked = false;
        Object* root = object->activeInHierarchy() ? layoutRoot(*object) : nullptr;
        if (root && std::find(roots.begin(), roots.end(), root) == roots.end()) roots.push_back(root);
    }
    for (Object* root : roots) {
        // A root below another is skipped, since placing the upper one reaches it too.
        const auto holds = [&](const Object* other) { return other != root && root->isChildOf(*other); };
        if (std::none_of(roots.begin(), roots.end(), holds)) place(*root);
    }
}

void Layout::tellResized() {
    for (const auto& rect : std::exchange(_resized, {})) {
        if (!rect) continue;
        // Cleared before the report, so that a listener that resizes the rectangle again gets it
        // listed again.
        rect->_waitsForLayout = false;
        rect->object().reportResized();
    }
}

void Layout::run() {
    if (std::exchange(_running, true)) return;
    // What hears of a new size may change others; what does so without end goes on in the next frame.
    constexpr int Rounds = 10;
    for (int i = 0; i < Rounds && !(_marked.empty() && _resized.empty()); ++i) {
        placeMarked();
        tellResized();
    }
    _running = false;
}

}  // namespace engine
