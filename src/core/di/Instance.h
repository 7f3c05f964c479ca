#pragma once

#include <memory>
#include <stdexcept>

#include "engine/base/Ref.h"
#include "engine/base/Reflect.h"

namespace quillora::core {

using Type = const engine::TypeInfo*;

/// An object of any class, as the service container holds it. It keeps the object alive, unless the object belongs to
/// somebody else, like a component of a scene. Every such object is `engine::Tracked`, so that others can hold handles.
class Instance {
public:
    Instance() = default;

    template <class T>
    Instance(std::shared_ptr<T> object) : Instance(object.get()) {
        _owner = std::move(object);
    }
    /// An object that belongs to somebody else.
    template <class T>
    static Instance borrowed(T& object) {
        return Instance(&object);
    }

    /// The same object, not kept alive.
    Instance WithoutOwner() const {
        Instance borrowed = *this;
        borrowed._owner = nullptr;
        return borrowed;
    }

    /// False also when an object that belonged to somebody else is gone.
    explicit operator bool() const { return static_cast<bool>(_tracked); }
    engine::TypeInfo const& type() const { return *_type; }
    bool Is(Type type) const { return _type && _type->is(*type); }

    /// None when the object is of another class, or gone.
    template <class T>
    engine::Ref<T> As() const {
        return _tracked ? engine::Ref<T>(dynamic_cast<T*>(_tracked.get())) : engine::Ref<T>();
    }

    friend bool operator==(const Instance& a, const Instance& b) { return a._object == b._object; }

private:
    template <class T>
    explicit Instance(T* object) {
        if (!object) return;
        auto* tracked = dynamic_cast<engine::Tracked*>(object);
        if (!tracked) throw std::invalid_argument(engine::typeOf(*object).fullName() + " is not engine::Tracked");
        _object = dynamic_cast<void*>(object);
        _type = &engine::typeOf(*object);
        _tracked = tracked;
    }

    void* _object = nullptr;
    Type _type = nullptr;
    engine::Ref<engine::Tracked> _tracked;
    std::shared_ptr<void> _owner;
};

}  // namespace quillora::core
