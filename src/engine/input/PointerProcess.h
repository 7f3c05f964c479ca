#pragma once

#include <vector>

#include "engine/base/Ref.h"
#include "engine/input/Input.h"
#include "engine/input/Pointer.h"

namespace engine {

class Object;

/// Turns fingers into presses, clicks and drags of objects. For `Input` only.
class PointerProcess {
public:
    /// Answers the topmost object under the finger.
    Object* down(const Touch& touch);
    void move(const Touch& touch, float dragThreshold);
    void up(const Touch& touch);
    static void wheel(Vec2 position, Vec2 notches);

private:
    struct Finger {
        PointerEvent event;
        Ref<Object> pressed, clicked, dragged;
        bool dragging = false;
        bool atRest = true;                   // has not left the place where it came down
        std::vector<Ref<Object>> underPress;  // what lay there then, topmost first
        std::vector<Ref<Object>> over;        // who has been told of the finger, innermost first
    };
    Finger* find(const Touch& touch);
    static Object* under(const Finger& finger);
    static void tellOver(Finger& finger, Object* now);

    std::vector<Finger> _fingers;
};

}  // namespace engine
