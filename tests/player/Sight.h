#pragma once

// What a person sees of the running program.

#include <string>
#include <vector>

#include "engine/draw/Image.h"
#include "engine/text/Label.h"

namespace sight {

/// It is switched on and not faded out, wherever it is.
bool isShown(const engine::Graphic& graphic);
/// It is shown, and its middle is on the screen and inside its masks. What another window covers still counts.
bool isVisible(const engine::Graphic& graphic);
/// A finger on its middle reaches it, or the button that it is a part of.
bool isReachable(const engine::Graphic& graphic);
engine::Vec2 middleOf(const engine::Component& component);

/// The top objects of the scene, and those that outlive scenes.
std::vector<engine::Object*> roots();

/// All of a class that are switched on.
template <class T>
std::vector<T*> active() {
    std::vector<T*> found;
    for (const engine::Object* root : roots())
        for (T* each : root->allInChildren<T>())
            if (each->isActiveAndEnabled()) found.push_back(each);
    return found;
}

/// The middles of all that takes a finger there.
std::vector<engine::Vec2> touchable();
/// The visible ones that have a text.
std::vector<engine::Label*> labels();
/// The visible ones that have a picture.
std::vector<engine::Image*> images();

}  // namespace sight
