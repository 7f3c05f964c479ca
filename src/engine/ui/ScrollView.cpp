/*
 * Moves a content under a window by finger, by wheel or to a caller's position, and lets it glide
 * and spring back once it is free. The same code serves both axes, with a member pointer picking x
 * or y, and ranges are compared in the viewport's own coordinates. Input events move the content
 * at once; onLateUpdate then measures its speed or lets it glide, and last tells the listeners.
 * The methods that use _content without a null check need their callers to make it.
 */
#include "engine/ui/ScrollView.h"

#include "engine/app/Application.h"
#include "engine/object/RectTransform.h"

namespace engine {

namespace {
constexpr float Tolerance = 0.01f;
constexpr Vec2 Unit(float Vec2::* side) {
    return side == &Vec2::x ? Vec2{1, 0} : Vec2{0, 1};
}
}  // namespace

RectTransform* ScrollView::content() const {
    return _content.get();
}
RectTransform& ScrollView::viewport() const {
    return _viewport ? *_viewport : rect();
}

ScrollView::Range ScrollView::view(Side side) const {
    const Rect area = viewport().rectangle();
    return {area.min().*side, area.max().*side};
}

ScrollView::Range ScrollView::filled(Side side) const {
    Range range{1e30f, -1e30f};
    for (const Vec3& corner : _content->worldCorners()) {
        const float place = viewport().localPoint(corner.xy()).*side;
        range = {std::min(range.low, place), std::max(range.high, place)};
    }
    // A content that is too short rests where its pivot keeps it.
    const float spare = std::max(0.f, view(side).length() - range.length());
    const float pivot = _content->pivot().*side;
    return {range.low - spare * pivot, range.high + spare * (1 - pivot)};
}

float ScrollView::normalizedPosition(Side side) const {
    if (!_content) return 0;
    const Range content = filled(side), window = view(side);
    const float hidden = content.length() - window.length();
    return hidden > Tolerance ? (window.low - content.low) / hidden : 0;
}

float ScrollView::wayBack(Side side) const {
    const Range content = filled(side), window = view(side);
    // The filled range is at least as long as the window, so a gap can be open at one end only.
    // Content at 20 to 220 in a window of 0 to 100 gives -20, the distance to move it.
    const float back = std::min(window.low - content.low, 0.f) + std::max(window.high - content.high, 0.f);
    return std::fabs(back) > Tolerance ? back : 0;
}

void ScrollView::move(Side side, float distance) {
    if (distance != 0) _content->setAnchoredPosition(_content->anchoredPosition() + Unit(side) * distance);
}

void ScrollView::moveTo(Side side, float position) {
    if (!_content) return;
    const Range content = filled(side), window = view(side);
    move(side, window.low - content.low - position * (content.length() - window.length()));
    _velocity.*side = 0;
    // Keeps this frame's glide from pulling at the place just set.
    _placed = true;
}

void ScrollView::setNormalizedPosition(Vec2 position) {
    moveTo(&Vec2::x, position.x);
    moveTo(&Vec2::y, position.y);
}

void ScrollView::onPotentialDrag(const PointerEvent&) {
    stopMovement();
}

void ScrollView::onBeginDrag(const PointerEvent& event) {
    if (!_content || !isActiveAndEnabled()) return;
    _finger = event.id;
    _fingerStart = viewport().localPoint(event.position);
    _contentStart = _content->anchoredPosition();
}

void ScrollView::onDrag(const PointerEvent& event) {
    if (_finger != event.id || !_content) return;
    // Reckoned from where the drag began, not from the last event, so that the resistance in
    // follow doesn't add up.
    const Vec2 wanted = _contentStart + viewport().localPoint(event.position) - _fingerStart;
    const Vec2 distance = wanted - _content->anchoredPosition();
    if (_horizontal) follow(&Vec2::x, distance.x);
    if (_vertical) follow(&Vec2::y, distance.y);
}

/// Follows a finger, beyond the bounds ever more slowly.
void ScrollView::follow(Side side, float distance) {
    move(side, distance);
    const float beyond = wayBack(side), room = view(side).length();
    // With 100 of room, a finger 100 beyond the bounds leaves the content 33.3 beyond, and no
    // distance gets it further than 100.
    const float given = _elasticity > 0 && room > 0 ? beyond * room / (2 * room + std::fabs(beyond)) : 0;
    move(side, beyond - given);
}

void ScrollView::onEndDrag(const PointerEvent& event) {
    if (_finger == event.id) _finger.reset();
}

void ScrollView::onWheel(const PointerEvent& event) {
    if (!_content || !isActiveAndEnabled()) return;
    const bool lying = _horizontal && !_vertical;
    const Side side = lying ? &Vec2::x : &Vec2::y;
    if (!lying && !_vertical) return;
    // Without sideways notches the upright ones move a lying view, with the sign reversed.
    const float notches = lying && event.notches.x == 0 ? -event.notches.y : event.notches.*side;
    move(side, -notches * _wheelStep);
    move(side, wayBack(side));
    stopMovement();
}

void ScrollView::onDisabled() {
    _finger.reset();
    stopMovement();
}

void ScrollView::onLateUpdate() {
    if (!_content) return;
    const float seconds = app().clock().unscaledDeltaTime();
    if (_finger && _inertia && seconds > 0) {
        const Vec2 speed = (_content->anchoredPosition() - _lastPlace) / seconds;
        // Taking only a share of the new speed smooths out jumps: 0.2 in a frame of 0.02 seconds,
        // capped at 1 from 0.1 seconds on.
        _velocity = lerp(_velocity, speed, std::min(1.f, 10 * seconds));
    } else if (!_finger && !_placed) {
        if (_horizontal) glide(&Vec2::x, seconds);
        if (_vertical) glide(&Vec2::y, seconds);
    }
    _placed = false;
    _lastPlace = _content->anchoredPosition();

    const Range x = filled(&Vec2::x), y = filled(&Vec2::y);
    const std::array now{x.low, x.high, y.low, y.high, view(&Vec2::x).length(), view(&Vec2::y).length()};
    const auto same = [](float a, float b) { return std::fabs(a - b) < Tolerance; };
    // _told stays as it was on a skipped frame, so slow drift adds up until it passes the
    // tolerance.
    if (_told && std::equal(now.begin(), now.end(), _told->begin(), same)) return;
    _told = now;
    onValueChanged.raise(normalizedPosition());
}

/// One frame of the movement after a finger has let go.
void ScrollView::glide(Side side, float seconds) {
    float& speed = _velocity.*side;
    const float back = wayBack(side);
    if (back == 0) {
        speed = _inertia ? speed * std::pow(_decelerationRate, seconds) : 0;
        if (std::fabs(speed) < 1) speed = 0;
        move(side, speed * seconds);
        if (_elasticity <= 0) move(side, wayBack(side));
        return;
    }
    constexpr float Near = 0.1f;
    // The spring only ever nears its goal, so the last bit is covered in one step.
    if (_elasticity <= 0 || (std::fabs(back) < Near && std::fabs(speed) < 1)) {
        move(side, back);
        speed = 0;
        return;
    }
    // A spring that is damped just so much that it doesn't swing.
    const float pull = 2 / _elasticity, rest = std::exp(-pull * seconds), swing = speed - pull * back;
    move(side, back + (swing * seconds - back) * rest);
    speed = (speed - pull * swing * seconds) * rest;
}

}  // namespace engine
