#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/base/Math.h"
#include "engine/base/Ref.h"

namespace engine {

class PointerProcess;

enum class TouchPhase { Began, Moved, Stationary, Ended, Cancelled };

/// One finger in this frame. All positions are screen pixels from the lower left.
struct Touch {
    int id;
    Vec2 position;
    Vec2 delta;  ///< since the frame before
    TouchPhase phase;
};

/// `Back` is the back key of a phone and Escape on a keyboard.
enum class Key { Back, Enter, Backspace, Delete, Left, Right, Home, End };

/// Takes what `Input` hears from the keyboard while it has the focus.
class KeyboardTarget {
public:
    virtual ~KeyboardTarget() = default;
    virtual void onTyped(std::string_view text) = 0;
    virtual void onKey(Key key, bool shift) = 0;
    virtual void onFocusLost() = 0;
};

/// Step 2 of the frame: fingers and keys. Objects hear of the fingers that touch them through the handlers in
/// `Pointer.h`; gestures read the fingers themselves.
class Input {
public:
    Input();
    ~Input();

    // What a window or a script tells. It takes effect in the next frame's input step.
    void touch(int id, Vec2 position, TouchPhase phase);
    /// The mouse is a finger while its button is down. A second finger mirrors it about the place where `pinching`
    /// began.
    void mouse(Vec2 position, bool down, bool pinching = false);
    /// In notches, y away from the user.
    void wheel(Vec2 position, Vec2 notches);
    void key(Key key, bool shift = false);
    /// What a keyboard made of its keys, in UTF-8.
    void type(std::string_view text);

    /// The fingers on the screen, the first one first. One that was lifted stays for the frame that tells of it.
    const std::vector<Touch>& touches() const { return _touches; }
    /// Any finger is down.
    bool isTouching() const;
    /// Off: only one finger at a time is heard.
    bool multiTouch() const { return _multiTouch; }
    void setMultiTouch(bool on) { _multiTouch = on; }
    /// The key went down in this frame.
    bool wasPressed(Key key) const;

    /// Who gets the typed text; the soft keyboard shows while there is someone.
    const Ref<KeyboardTarget>& focus() const { return _focus; }
    void setFocus(Ref<KeyboardTarget> target);

    /// How far a finger moves, in pixels, before a press becomes a drag.
    float dragThreshold() const;
    /// None returns to the engine's own, which follows the screen's density.
    void setDragThreshold(std::optional<float> pixels) { _dragThreshold = pixels; }

    // For the engine.
    void dispatch();
    /// The program leaves the screen: every finger is cancelled now, and what was told but not yet heard is dropped.
    void interrupt();

private:
    struct TouchReport {
        int id;
        Vec2 position;
        TouchPhase phase;
    };
    struct WheelReport {
        Vec2 position, notches;
    };
    struct KeyReport {
        Key key;
        bool shift;
    };
    using Report = std::variant<TouchReport, WheelReport, KeyReport, std::string>;

    bool take(const TouchReport& report);
    void tell(const Touch& touch);
    void tell(const Report& report);

    std::vector<Report> _reports;
    std::vector<Touch> _touches;
    std::vector<Key> _keys;
    bool _multiTouch = true;
    std::optional<float> _dragThreshold;
    Ref<KeyboardTarget> _focus;
    bool _mouseDown[2] = {}, _pinching = false;
    Vec2 _pinchCenter;
    std::unique_ptr<PointerProcess> _pointers;
};

}  // namespace engine
