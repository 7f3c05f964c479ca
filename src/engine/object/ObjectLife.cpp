/*
 * Takes components through creation, enabling, start, frame updates, disabling and end. Hooks may
 * destroy or move anything, so trees are first gathered into lists of Ref, and each entry is
 * tested again before use. Enabled components stand in _running, where one that leaves only
 * empties its slot; free() closes the gaps. What has ended goes to the buried lists and keeps its
 * memory until free() runs, so code still on the stack can return through it.
 */
#include "engine/object/ObjectLife.h"

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/motion/Routine.h"
#include "engine/motion/Tweens.h"
#include "engine/object/Object.h"
#include "engine/ui/Layout.h"

namespace engine {

// An object counts as active only if it and everything above it are: below a child that is
// switched off, a grandchild with _active set still gets false.
void ObjectLife::mark(Object& object, bool active) {
    object._activeInHierarchy = active;
    for (const auto& child : object._children) mark(*child, active && child->_active);
}

void ObjectLife::gather(Object& object, std::vector<Ref<Component>>& found) {
    for (const auto& component : object._components) found.emplace_back(component.get());
    for (const auto& child : object._children) gather(*child, found);
}

// Two rounds, so that the components below are created before the first onEnabled() runs. The
// second needs no test of the hierarchy, since enable() makes it.
void ObjectLife::activate(Object& object) {
    mark(object, true);
    std::vector<Ref<Component>> below;
    gather(object, below);
    // Hooks may switch off or destroy what comes after them, so each is looked at anew.
    for (const auto& component : below)
        if (component && component->_object->_activeInHierarchy) wake(*component);
    for (const auto& component : below)
        if (component) enable(*component);
}

void ObjectLife::deactivate(Object& object) {
    switchOff(object);
    app().tweens().stopInactive();
}

// The whole tree is marked inactive before the first hook runs, so no onDisabled() sees a half
// switched-off tree. A component whose object is active again by its turn, because a hook moved or
// reactivated it, is left running.
void ObjectLife::switchOff(Object& object) {
    std::vector<Ref<Component>> below;
    gather(object, below);
    mark(object, false);
    for (const auto& component : below) {
        if (!component || component->_object->_activeInHierarchy) continue;
        app().routines().stopAll(*component);
        disable(*component);
    }
}

void ObjectLife::parentChanged(Object& object) {
    std::vector<Ref<Component>> below;
    gather(object, below);
    for (const auto& component : below)
        if (component && component->_created && !component->_ended) guarded([&] { component->onParentChanged(); });
}

void ObjectLife::wake(Component& component) {
    // The flag is set before the hook runs, so a nested call returns here and onCreated() runs
    // once. An ended component returns before it is marked as created.
    if (component._ended || std::exchange(component._created, true)) return;
    component._creating = true;
    guarded([&] { component.onCreated(); });
    component._creating = false;
}

void ObjectLife::noteSwitched(Component& component) {
    noteStructure();
    if (quickCast<LayoutSource>(&component)) Layout::markForRebuild(component.object());
}

void ObjectLife::enable(Component& component) {
    // Whoever is about to create it, or is doing so, enables it afterwards.
    if (!component._created || component._creating) return;
    if (component._running || !component._enabled || component._ended || !component._object->_activeInHierarchy) return;
    component._running = true;
    noteSwitched(component);
    if (component._missedResize) app().layout().noteResized(component.rect());
    _running.push_back(&component);
    // The place in _running plus one, so that 0 can mean not listed: the third component gets 3
    // and stands at index 2.
    component._listed = static_cast<std::uint32_t>(_running.size());
    // One that is switched off and on again before start() stands here twice; start() skips the
    // second entry by its _started flag.
    if (!component._started) _toStart.emplace_back(&component);
    guarded([&] { component.onEnabled(); });
}

void ObjectLife::disable(Component& component) {
    if (!component._running) return;
    component._running = false;
    noteSwitched(component);
    // Emptied rather than erased, because each() may be walking the list by index and the _listed
    // numbers of those behind must stay right.
    _running[component._listed - 1] = nullptr;
    component._listed = 0;
    _hasHoles = true;
    guarded([&] { component.onDisabled(); });
}

// The flag goes up first, so a hook that destroys the component again changes nothing. A running
// component gets onDisabled() before onDestroyed(), and one that was never created gets no
// onDestroyed().
void ObjectLife::end(Component& component) {
    if (std::exchange(component._ended, true)) return;
    app().routines().stopAll(component);
    disable(component);
    if (component._created) guarded([&] { component.onDestroyed(); });
}

bool ObjectLife::end(Object& object) {
    bool any = !std::exchange(object._destroying, true);
    // Hooks may destroy what comes after them, or move it elsewhere.
    std::vector<Ref<Component>> components;
    for (const auto& component : object._components)
        if (!component->_ended) components.emplace_back(component.get());
    for (const auto& component : components)
        if (component) end(*component);
    std::vector<Ref<Object>> children;
    for (const auto& child : object._children) children.emplace_back(child.get());
    // A child that a hook has moved to another parent is spared. The |= calls end() even when any
    // is already true, which || would not.
    for (const auto& child : children)
        if (child && child->_parent == &object) any |= end(*child);
    return any || !components.empty();
}

// Switching off the whole tree first puts its onDisabled() hooks before the onDestroyed() ones.
// The first end() returns true because the object wasn't marked yet; the loop stops after a pass
// that finds nothing new.
void ObjectLife::bury(std::unique_ptr<Object> object) {
    switchOff(*object);
    while (end(*object)) continue;  // once more for what a hook has moved into the tree
    // References are dropped only after the hooks are through, so that onDestroyed() can still
    // reach its neighbours by Ref.
    const auto forget = [](const auto& self, Object& dead) -> void {
        for (const auto& component : dead._components) component->forgetRefs();
        for (const auto& child : dead._children) self(self, *child);
        dead.forgetRefs();
    };
    forget(forget, *object);
    _buriedObjects.push_back(std::move(object));
    app().tweens().stopInactive();  // of what was rescued
}

void ObjectLife::bury(std::unique_ptr<Component> component) {
    end(*component);
    component->forgetRefs();
    _buriedComponents.push_back(std::move(component));
}

template <class F>
void ObjectLife::each(F&& call) {
    // What is enabled meanwhile stands behind the old end and waits for the next frame.
    const std::size_t count = _running.size();
    // By index, since a hook that enables a component appends to _running and may move its
    // storage.
    for (std::size_t i = 0; i < count; ++i)
        if (Component* component = _running[i]) call(*component);
}

void ObjectLife::start() {
    // The size is read anew each time, so what an onStarted() hook enables is started in this same
    // pass.
    for (std::size_t i = 0; i < _toStart.size(); ++i) {
        // A copy, because the list may grow and move while the hook runs. A component switched off
        // before its start is dropped here and listed again by the next enable().
        const Ref<Component> component = _toStart[i];
        if (!component || !component->_running || component->_started) continue;
        component->_started = true;
        guarded([&] { component->onStarted(); });
    }
    _toStart.clear();
}

void ObjectLife::update() {
    each([](Component& component) {
        if (component._updates && component._started) guarded([&] { component.onUpdate(); });
    });
}

void ObjectLife::lateUpdate() {
    each([](Component& component) {
        if (component._lateUpdates && component._started) guarded([&] { component.onLateUpdate(); });
    });
}

void ObjectLife::focusChanged(bool focused) {
    each([&](Component& component) { guarded([&] { component.onFocusChanged(focused); }); });
}

void ObjectLife::pauseChanged(bool paused) {
    each([&](Component& component) { guarded([&] { component.onPauseChanged(paused); }); });
}

void ObjectLife::free() {
    // Destructors may destroy more.
    while (!_buriedComponents.empty() || !_buriedObjects.empty()) {
        // The lists are moved out before anything is deleted, so destructors can add to the empty
        // members and the loop comes round again. Objects go before components, as locals are
        // destroyed in reverse order.
        const auto components = std::exchange(_buriedComponents, {});
        const auto objects = std::exchange(_buriedObjects, {});
    }
    if (!std::exchange(_hasHoles, false)) return;
    std::erase(_running, nullptr);
    // Closing the gaps shifts the places: of A, none, C the last moves from 3 to 2, and disable()
    // would empty a wrong slot with the old number.
    for (std::size_t i = 0; i < _running.size(); ++i) _running[i]->_listed = static_cast<std::uint32_t>(i + 1);
}

}  // namespace engine
