#pragma once

#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/assets/Template.h"
#include "engine/input/Input.h"
#include "engine/object/RectTransform.h"
#include "engine/ui/Canvas.h"

namespace engine {
inline void PrintTo(Vec2 v, std::ostream* out) {
    *out << "(" << v.x << ", " << v.y << ")";
}
inline void PrintTo(Vec3 v, std::ostream* out) {
    *out << "(" << v.x << ", " << v.y << ", " << v.z << ")";
}
}  // namespace engine

/// Where a finger goes: a point of the screen, or the middle of an object.
class Spot {
public:
    Spot(engine::Vec2 point) : _point(point) {}
    Spot(const engine::Object& object) : _point(object.rect().worldPoint(object.rect().rectangle().center())) {}
    Spot(const engine::Component& component) : Spot(component.object()) {}
    template <class T>
    Spot(T* target) : Spot(*target) {}
    template <class T>
    Spot(const engine::Ref<T>& target) : Spot(*target) {}
    operator engine::Vec2() const { return _point; }

private:
    engine::Vec2 _point;
};

/// What a player does in front of the screen. Every deed has taken effect when the call returns.
class Player {
public:
    /// One frame, or as many as fill the time.
    virtual void step(float seconds = 1.f / 60) { engine::app().stepFor(seconds); }

    void press(Spot where, int finger = 0) { touch(finger, where, engine::TouchPhase::Began); }
    void moveTo(Spot where, int finger = 0, int frames = 4) {
        const engine::Vec2 from = place(finger), way = engine::Vec2(where) - from;
        for (int i = 1; i <= frames; ++i)
            touch(finger, from + way * (float(i) / float(frames)), engine::TouchPhase::Moved);
    }
    void moveBy(engine::Vec2 way, int finger = 0, int frames = 4) { moveTo(place(finger) + way, finger, frames); }
    void release(int finger = 0) { touch(finger, place(finger), engine::TouchPhase::Ended); }

    void tap(Spot where, int finger = 0) {
        press(where, finger);
        release(finger);
    }
    void drag(Spot from, Spot to) {
        press(from);
        moveTo(to);
        release();
    }
    void key(engine::Key key, bool shift = false) {
        finishFrame();
        engine::app().input().key(key, shift);
        step();
    }
    void type(std::string_view text) {
        finishFrame();
        engine::app().input().type(text);
        step();
    }

private:
    /// One in which a scene was left takes two steps, and the second one hears nobody.
    void finishFrame() {
        if (engine::app().scenes().isWaiting()) step();
    }
    void touch(int finger, engine::Vec2 where, engine::TouchPhase phase) {
        finishFrame();
        engine::app().input().touch(finger, where, phase);
        step();
    }
    static engine::Vec2 place(int finger) {
        for (const engine::Touch& touch : engine::app().input().touches())
            if (touch.id == finger) return touch.position;
        throw std::logic_error("That finger isn't on the screen");
    }
};

/// A program without a window, with an empty full-screen canvas, and its player.
class PlayerTest : public testing::Test, public Player {
protected:
    explicit PlayerTest(const engine::ApplicationSettings& settings = {}) : _app(settings) {
        screen.add<engine::Canvas>();
    }

    /// A copy of a template on the screen.
    template <class T>
    T& open(std::string_view templateName) {
        return engine::app().assets().get<engine::Template>(templateName).instantiate<T>(&screen);
    }
    /// A new object with a component, of the given size around a point of the screen.
    template <class T>
    T& make(std::string name, engine::Vec2 center, engine::Vec2 size, engine::Object* parent = nullptr) {
        engine::Object& object = engine::Object::create(std::move(name), parent ? parent : &screen);
        object.rect().setSize(size);
        object.rect().setPosition(center);
        return object.add<T>();
    }

private:
    engine::Application _app;

protected:
    engine::Object& screen = engine::Object::create("Screen");
};
