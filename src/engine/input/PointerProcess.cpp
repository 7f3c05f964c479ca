/*
 * Follows each finger from press to release and tells the objects beneath it what happens. `down`
 * settles at the press who gets the release, the click and the drag, and keeps that in a `Finger`.
 * `move` and `up` look it up by the touch's id and do nothing when there is none. Both end in
 * `tellOver`, which turns the change in what lies beneath into enters and exits. The wheel needs
 * no press and leaves no state.
 */
#include "engine/input/PointerProcess.h"

#include "engine/base/Log.h"
#include "engine/draw/Graphic.h"
#include "engine/input/HitTest.h"
#include "engine/object/Object.h"

namespace engine {

namespace {

// A handler on a disabled component does not count, so `nearest` passes that object by and goes on
// to its parent.
template <class Handler>
bool hears(const Object& object) {
    for (const auto& component : object.components())
        if (component->isActiveAndEnabled() && quickCast<Handler>(component.get())) return true;
    return false;
}

template <class Handler>
Object* nearest(Object* from) {
    while (from && !hears<Handler>(*from)) from = from->parent();
    return from;
}

template <class Handler>
void send(const Ref<Object>& target, void (Handler::*event)(const PointerEvent&), const PointerEvent& data) {
    if (!target) return;
    // A handler may add or destroy components.
    std::vector<Ref<Component>> components;
    for (const auto& component : target->components()) components.emplace_back(component.get());
    for (const auto& component : components) {
        // Asked again for each component just before its turn, since the handler before it may
        // have switched it off.
        if (!component || !component->isActiveAndEnabled()) continue;
        if (auto* handler = quickCast<Handler>(component.get())) guarded([&] { (handler->*event)(data); });
    }
}

}  // namespace

PointerProcess::Finger* PointerProcess::find(const Touch& touch) {
    for (Finger& finger : _fingers)
        if (finger.event.id == touch.id) {
            finger.event.position = touch.position;
            finger.event.delta = touch.delta;
            return &finger;
        }
    return nullptr;
}

/// The topmost object under the finger. One that shrank or slid away from under a resting finger counts as still there;
/// not one that something new has covered.
Object* PointerProcess::under(const Finger& finger) {
    const auto graphics = graphicsAt(finger.event.position);
    Object* top = graphics.empty() ? nullptr : &graphics[0]->object();
    const auto& before = finger.underPress;
    if (!finger.atRest || before.empty() || !before[0]) return top;
    // Say a button on a panel was pressed. If the button shrinks and the panel is now on top, the
    // panel was in the list at the press, so the answer is still the button. A popup that opened
    // since is not in that list and is the answer itself.
    return !top || std::find(before.begin(), before.end(), top) != before.end() ? before[0].get() : top;
}

void PointerProcess::tellOver(Finger& finger, Object* now) {
    // The new list is in place before anyone is told, and the sends use local copies, not the
    // finger. Objects in both lists hear nothing: from one button to another on the same panel,
    // the first gets an exit, the second an enter, and the panel neither.
    const auto left = std::exchange(finger.over, {});
    for (Object* object = now; object; object = object->parent()) finger.over.emplace_back(object);
    const auto entered = finger.over;
    const PointerEvent event = finger.event;
    for (const auto& object : left)
        if (std::find(entered.begin(), entered.end(), object) == entered.end())
            send(object, &PointerOverHandler::onPointerExit, event);
    for (const auto& object : entered)
        if (std::find(left.begin(), left.end(), object) == left.end())
            send(object, &PointerOverHandler::onPointerEnter, event);
}

Object* PointerProcess::down(const Touch& touch) {
    Finger finger;
    finger.event = {touch.id, touch.position, {}, touch.position, {}};
    for (Graphic* graphic : graphicsAt(touch.position)) finger.underPress.emplace_back(&graphic->object());
    const Ref<Object> top = finger.underPress.empty() ? nullptr : finger.underPress[0];
    // Each of the three is looked up on its own and before any handler runs. With a button in a
    // scrolling list, the button can get the click and the list the drag.
    finger.clicked = nearest<ClickHandler>(top.get());
    finger.pressed = nearest<PointerDownHandler>(top.get());
    finger.dragged = nearest<DragHandler>(top.get());
    tellOver(finger, top.get());
    // Stored after `tellOver`, so that the copy has its `over` list; with an empty one the next
    // move would send the enters again.
    _fingers.push_back(finger);
    send(finger.pressed, &PointerDownHandler::onPointerDown, finger.event);
    send(finger.dragged, &DragHandler::onPotentialDrag, finger.event);
    return top.get();
}

void PointerProcess::move(const Touch& touch, float dragThreshold) {
    Finger* finger = find(touch);
    if (!finger) return;
    const PointerEvent& event = finger->event;
    // Measured from the press, so slow steps add up: with a threshold of 10, three steps of 4 in
    // one direction pass it at 12. It is never set back, even when the finger returns.
    if ((event.position - event.pressPosition).length() > dragThreshold) finger->atRest = false;
    tellOver(*finger, under(*finger));
    // Where nobody takes drags, the click survives any distance, as long as the finger is lifted
    // over the same click object.
    if (!finger->dragged) return;
    if (!finger->dragging && !finger->atRest) {
        finger->dragging = true;
        // From here on the release makes no click, even if the dragged object is the one that
        // would get it. Another object that was pressed gets its release now, and the exchange
        // keeps `up` from sending a second one.
        finger->clicked = nullptr;
        send(finger->dragged, &DragHandler::onBeginDrag, event);
        if (finger->pressed != finger->dragged)
            send(std::exchange(finger->pressed, nullptr), &PointerUpHandler::onPointerUp, event);
    }
    if (finger->dragging) send(finger->dragged, &DragHandler::onDrag, event);
}

void PointerProcess::up(const Touch& touch) {
    if (!find(touch)) return;
    const auto place =
        std::find_if(_fingers.begin(), _fingers.end(), [&](const Finger& f) { return f.event.id == touch.id; });
    // Taken out of the list before any handler runs, so that a handler finds this finger gone
    // already.
    Finger finger = std::move(*place);
    _fingers.erase(place);
    // Decided before `onPointerUp`, whose handler may move or cover things. A cancelled touch
    // loses only the click; the release, the end of a drag and the exits still come.
    const bool clicks = touch.phase != TouchPhase::Cancelled && finger.clicked &&
                        nearest<ClickHandler>(under(finger)) == finger.clicked.get();
    send(finger.pressed, &PointerUpHandler::onPointerUp, finger.event);
    if (clicks) send(finger.clicked, &ClickHandler::onPointerClick, finger.event);
    if (finger.dragging) send(finger.dragged, &DragHandler::onEndDrag, finger.event);
    tellOver(finger, nullptr);
}

void PointerProcess::wheel(Vec2 position, Vec2 notches) {
    const auto graphics = graphicsAt(position);
    if (graphics.empty()) return;
    PointerEvent event;
    event.position = event.pressPosition = position;
    event.notches = notches;
    send(nearest<WheelHandler>(&graphics[0]->object()), &WheelHandler::onWheel, event);
}

}  // namespace engine
