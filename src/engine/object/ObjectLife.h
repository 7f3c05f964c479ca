#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

#include "engine/base/Ref.h"

namespace engine {

class Component;
class Object;

/// Wakes, runs and ends components in their right order. For the engine's own use.
class ObjectLife {
public:
    // The frame's steps.
    void start();
    void update();
    void lateUpdate();
    void free();

    void focusChanged(bool focused);
    void pauseChanged(bool paused);

    /// The object has become active together with what is above it: creates and enables what is new below it.
    void activate(Object& object);
    void deactivate(Object& object);
    void parentChanged(Object& object);
    void wake(Component& component);
    void enable(Component& component);
    void disable(Component& component);
    /// Ends the tree below the object, which nobody owns any more, and keeps its memory until the frame ends.
    void bury(std::unique_ptr<Object> object);
    void bury(std::unique_ptr<Component> component);

    std::size_t objectCount() const { return _objects; }

    /// Counts up whenever other components run than before, or in another order: what draws must look again.
    std::uint64_t structureVersion() const { return _structure; }
    void noteStructure() { ++_structure; }

private:
    friend class Object;

    static void mark(Object& object, bool active);
    static void gather(Object& object, std::vector<Ref<Component>>& found);
    void switchOff(Object& object);
    /// False when all of it had ended before.
    bool end(Object& object);
    void end(Component& component);
    void noteSwitched(Component& component);
    template <class F>
    void each(F&& call);

    std::vector<Component*> _running;  // none where one has left since the frame began
    std::vector<Ref<Component>> _toStart;
    std::vector<std::unique_ptr<Object>> _buriedObjects;
    std::vector<std::unique_ptr<Component>> _buriedComponents;
    std::size_t _objects = 0;
    std::uint64_t _structure = 0;
    bool _hasHoles = false;
};

}  // namespace engine
