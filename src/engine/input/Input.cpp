/*
 * Gathers reports as they come and hands them out when `dispatch` is called, once a frame.
 * `touch`, `wheel`, `key` and `type` only queue, and `mouse` plays one or two fingers through
 * `touch`. `dispatch` ages the known touches, lets `take` apply the new reports, and then tells
 * the touches first and the other reports after them. Touch reports that come too early go back
 * into the queue for the next frame.
 */
#include "engine/input/Input.h"

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/input/PointerProcess.h"
#include "engine/object/Object.h"
#include "engine/platform/Device.h"

namespace engine {

namespace {
bool isOver(TouchPhase phase) {
    return phase == TouchPhase::Ended || phase == TouchPhase::Cancelled;
}
}  // namespace

Input::Input() : _pointers(std::make_unique<PointerProcess>()) {}
Input::~Input() = default;

void Input::touch(int id, Vec2 position, TouchPhase phase) {
    _reports.emplace_back(TouchReport{id, position, phase});
}
void Input::wheel(Vec2 position, Vec2 notches) {
    _reports.emplace_back(WheelReport{position, notches});
}
void Input::key(Key key, bool shift) {
    _reports.emplace_back(KeyReport{key, shift});
}
void Input::type(std::string_view text) {
    _reports.emplace_back(std::string(text));
}

void Input::mouse(Vec2 position, bool down, bool pinching) {
    if (pinching && !_pinching) _pinchCenter = position;
    _pinching = pinching;
    // Two fingers never come down on one point, where no distance could grow by a factor.
    constexpr float LeastReachInches = 0.2f;
    const float reach = app().device().density() * LeastReachInches;
    // Only before the second finger is down, so that it never jumps during a pinch. With a reach
    // of 32, a press at the centre moves the centre 32 to the left, and the fingers start 64
    // apart.
    if (pinching && down && !_mouseDown[1] && (position - _pinchCenter).length() < reach / 2)
        _pinchCenter = position - Vec2{reach, 0};
    const auto finger = [this](int id, Vec2 place, bool now) {
        const bool before = std::exchange(_mouseDown[id], now);
        // A mouse that moves with its button up reports nothing.
        if (now || before) touch(id, place, !before ? TouchPhase::Began : now ? TouchPhase::Moved : TouchPhase::Ended);
    };
    finger(0, position, down);
    // The second finger mirrors the first: around a centre at x = 100, a mouse at 130 puts it at
    // 70.
    finger(1, _pinchCenter * 2 - position, down && pinching);
}

bool Input::isTouching() const {
    return std::any_of(_touches.begin(), _touches.end(), [](const Touch& touch) { return !isOver(touch.phase); });
}

bool Input::wasPressed(Key key) const {
    return std::find(_keys.begin(), _keys.end(), key) != _keys.end();
}

float Input::dragThreshold() const {
    constexpr float Inches = 0.05f;
    return _dragThreshold.value_or(app().device().density() * Inches);
}

void Input::setFocus(Ref<KeyboardTarget> target) {
    // The new focus is set before the old one hears of it, so `onFocusLost` may already ask for it
    // or change it.
    const Ref<KeyboardTarget> before = std::exchange(_focus, std::move(target));
    if (before && before != _focus) guarded([&] { before->onFocusLost(); });
}

/// A finger shows one phase a frame, so that nobody who looks once a frame misses one. Answers false when the report
/// has to wait for the next frame.
bool Input::take(const TouchReport& report) {
    const auto known =
        std::find_if(_touches.begin(), _touches.end(), [&](const Touch& touch) { return touch.id == report.id; });
    const bool begins = report.phase == TouchPhase::Began;
    if (known != _touches.end()) {
        // `dispatch` has just reset the phases, so these were set in this frame and have to be
        // seen before the next.
        if (known->phase == TouchPhase::Began || isOver(known->phase)) return false;
        if (begins) {  // its end was never told
            known->phase = TouchPhase::Cancelled;
            return false;
        }
        // Several moves in one frame add up: from 10 to 14 to 19 gives 9.
        known->delta += report.position - known->position;
        known->position = report.position;
        known->phase = report.phase;
        return true;
    }
    if (!begins) return true;  // of a finger that was not heard from the start
    // Without multi-touch another finger is dropped while one is down. If the known one has just
    // ended, the new one waits a frame.
    if (!_multiTouch && !_touches.empty()) return isTouching();
    _touches.push_back({report.id, report.position, {}, TouchPhase::Began});
    return true;
}

void Input::dispatch() {
    std::erase_if(_touches, [](const Touch& touch) { return isOver(touch.phase); });
    for (Touch& touch : _touches) {
        touch.phase = TouchPhase::Stationary;
        touch.delta = {};
    }
    _keys.clear();

    std::vector<Report> others;
    // Once one report of a finger waits, its later ones wait too, which keeps their order. A tap
    // that begins and ends within a frame thus ends in the next.
    std::vector<int> waiting;
    for (Report& report : std::exchange(_reports, {})) {
        const auto* touch = std::get_if<TouchReport>(&report);
        if (!touch) {
            if (const auto* key = std::get_if<KeyReport>(&report)) _keys.push_back(key->key);
            others.push_back(std::move(report));
        } else if (std::find(waiting.begin(), waiting.end(), touch->id) != waiting.end() || !take(*touch)) {
            waiting.push_back(touch->id);
            _reports.push_back(std::move(report));
        }
    }
    // Goes through a copy, as whoever is told may call `interrupt`, which empties `_touches`.
    for (const Touch& touch : std::vector(_touches)) tell(touch);
    for (const Report& report : others) tell(report);
}

void Input::interrupt() {
    _reports.clear();
    _keys.clear();
    // Without this, a button held through the interruption would go on as a move of a finger that
    // is no longer known.
    _mouseDown[0] = _mouseDown[1] = _pinching = false;
    for (Touch& touch : std::exchange(_touches, {})) {
        if (isOver(touch.phase)) continue;
        touch.phase = TouchPhase::Cancelled;
        _pointers->up(touch);
    }
}

void Input::tell(const Touch& touch) {
    if (touch.phase == TouchPhase::Began) {
        const Ref<KeyboardTarget> focus = _focus;
        const Object* top = _pointers->down(touch);
        // A press elsewhere ends the typing.
        const auto* target = dynamic_cast<const Component*>(focus.get());
        // The focus stays if the press has already changed it, if it hit the target or something
        // inside, or if the target is no component and so has no place.
        if (target && _focus == focus && !(top && top->isChildOf(target->object()))) setFocus(nullptr);
        return;
    }
    // A finger that moved and ended in one frame moves first, so its last stretch isn't lost.
    if (touch.phase == TouchPhase::Moved || touch.delta != Vec2()) _pointers->move(touch, dragThreshold());
    if (isOver(touch.phase)) _pointers->up(touch);
}

void Input::tell(const Report& report) {
    if (const auto* wheel = std::get_if<WheelReport>(&report))
        return PointerProcess::wheel(wheel->position, wheel->notches);
    // Keys and text go nowhere without a focus, though `wasPressed` still knows the keys.
    const Ref<KeyboardTarget> focus = _focus;
    if (!focus) return;
    if (const auto* key = std::get_if<KeyReport>(&report)) guarded([&] { focus->onKey(key->key, key->shift); });
    if (const auto* text = std::get_if<std::string>(&report)) guarded([&] { focus->onTyped(*text); });
}

}  // namespace engine
