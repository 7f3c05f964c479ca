#pragma once

#include <cstdint>
#include <type_traits>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/base/Reflect.h"

namespace engine {

class Object;
class RectTransform;
class Routine;
class RoutineHandle;

/// A part of an object, with the moments of its life as hooks. The hooks of one moment run parents first.
class Component : public Tracked {
public:
    Component() = default;
    ~Component() override;

    Object& object() const { return *_object; }
    RectTransform& rect() const;

    /// The component's own switch.
    bool enabled() const { return _enabled; }
    void setEnabled(bool enabled);
    /// Enabled, on an object that is active with everything above it.
    bool isActiveAndEnabled() const { return _running; }

    /// Ends the component and leaves the object.
    void destroy();
    bool isDestroyed() const { return isForgotten(); }

    // Short for the look-ups of the object.
    template <class T>
    T* get() const;
    template <class T>
    T* getInParents() const;
    template <class T>
    T* getInChildren() const;

    /// Runs the routine's first step now and the rest in later frames; it ends with this component or when its object
    /// is switched off.
    RoutineHandle start(Routine routine);
    /// The same for a function or lambda, which is kept as long as its routine runs. Needs motion/Routine.h.
    template <class F>
        requires std::is_invocable_r_v<Routine, F&>
    RoutineHandle start(F routine);
    void stopRoutines();

protected:
    /// Once, when first active: inside `instantiate`, after the whole tree is built and wired.
    virtual void onCreated() {}
    virtual void onEnabled() {}
    /// Once, before the component's first frame.
    virtual void onStarted() {}
    // An override must not call the base class's version of these two: it is how the engine learns that there is none.
    virtual void onUpdate() { _updates = false; }
    virtual void onLateUpdate() { _lateUpdates = false; }
    /// The size of the own rectangle has changed; called in the frame's layout step, or in the first one after the
    /// component was hidden.
    virtual void onRectChanged() {}
    /// The object, or one above it, has been moved to another parent.
    virtual void onParentChanged() {}
    virtual void onFocusChanged(bool focused) {}
    virtual void onPauseChanged(bool paused) {}
    virtual void onDisabled() {}
    /// Once, if it was ever created. The object and its tree can still be read.
    virtual void onDestroyed() {}

private:
    friend class Object;
    friend class ObjectLife;
    friend class Routines;
    friend class TemplateBuilder;

    Object* _object = nullptr;
    bool _enabled = true;
    bool _created = false;
    bool _creating = false;  // inside its created hook
    bool _ended = false;     // its destruction has begun
    bool _running = false;
    bool _missedResize = false;
    bool _started = false;
    bool _updates = true;
    bool _lateUpdates = true;
    std::uint32_t _listed = 0;  // place in the frame's list, from 1

    REFLECT(Component, (Tracked), _enabled)
};

}  // namespace engine

#include "engine/object/Object.h"
