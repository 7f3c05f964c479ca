#pragma once

#include <set>

#include "player/BoardPlayer.h"

/// What becomes of a window when the player can't wait for it? Whoever goes back, taps or leaves the game in one of its
/// first frames, or does two of these at once, must always find a window that answers. Each window is tried when the
/// tour first comes to it in a scene, in copies of the game, so the tour goes on undisturbed; a new screen needs
/// nothing here.
class Impatience {
public:
    Impatience();
    /// Between frames. Answers what went wrong with the window that has just opened, if one has.
    std::vector<std::string> tryNewWindow(BoardPlayer& player);

private:
    std::set<std::string> _known;
    std::string _opened;
    bool _isAlone = true;    ///< the next window, in its scene
    bool _isTrying = false;  ///< as a copy does
};
