#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Cast.h"
#include "engine/base/Ref.h"
#include "engine/object/Component.h"

namespace engine {

class Scene;

/// A node of the scene: a rectangle with components and children. Its parent owns it, or the scene when it has none.
class Object final : public Tracked {
public:
    /// A new active object, last among the parent's children; without a parent it stands at the top of the current
    /// scene.
    static Object& create(std::string name, Object* parent = nullptr);
    ~Object() override;

    /// A copy of the whole tree with all that its templates could say of it, as it is now; last among its siblings.
    /// References within the tree lead into the copy, others stay.
    Object& duplicate() const;

    const std::string& name() const { return _name; }
    void setName(std::string name) { _name = std::move(name); }
    /// Names from the top of the scene down to this object, joined with "/".
    std::string path() const;

    RectTransform& rect() const { return *_rect; }

    // The tree. The order of children is their drawing order, the last one on top.
    Object* parent() const { return _parent; }
    Object& root();
    std::size_t childCount() const { return _children.size(); }
    Object& child(std::size_t index) const { return *_children.at(index); }
    /// By name or by a path such as "Icon/Image"; none when there is no such child.
    Object* find(std::string_view path) const;
    bool isChildOf(const Object& other) const;  ///< at any depth; an object counts as its own child
    /// `keepPlace` keeps position, size and turn on the screen; otherwise the values relative to the parent stay.
    /// A hook may rescue an object from a tree that is being destroyed, until that object's own `onDestroyed` hooks
    /// begin. Throws when the parent is destroyed.
    void setParent(Object* parent, bool keepPlace = true);
    std::size_t siblingIndex() const;
    void setSiblingIndex(std::size_t index);
    void setAsFirstSibling() { setSiblingIndex(0); }
    void setAsLastSibling() { setSiblingIndex(static_cast<std::size_t>(-1)); }

    /// The object's own switch.
    bool active() const { return _active; }
    void setActive(bool active);
    /// Switched on together with everything above it.
    bool activeInHierarchy() const { return _activeInHierarchy; }

    /// Legal at any moment, also inside the object's own hooks, routines, tweens and events: the object leaves the tree
    /// and all handles to it at once, its memory goes at the end of the frame.
    void destroy();
    bool isDestroyed() const { return isForgotten(); }
    void keepAcrossScenes();

    // Components, by class, base class or interface. All look-ups find inactive ones too.
    std::span<const std::unique_ptr<Component>> components() const { return _components; }
    template <class T>
    T* get() const {
        for (const auto& component : _components)
            if (T* found = as<T>(component.get())) return found;
        return nullptr;
    }
    template <class T>
    std::vector<T*> all() const {
        std::vector<T*> found;
        collect(found);
        return found;
    }
    /// On this object or the nearest one above it.
    template <class T>
    T* getInParents() const {
        for (const Object* object = this; object; object = object->_parent)
            if (T* found = object->get<T>()) return found;
        return nullptr;
    }
    /// On this object or the first one below it, depth first.
    template <class T>
    T* getInChildren() const {
        if (T* found = get<T>()) return found;
        for (const auto& child : _children)
            if (T* found = child->getInChildren<T>()) return found;
        return nullptr;
    }
    template <class T>
    std::vector<T*> allInChildren() const {
        std::vector<T*> found;
        collectBelow(found);
        return found;
    }

    /// Adds a component; on an active object its created hook has run when this returns. `setUp` runs before that hook.
    template <class T, class F = std::nullptr_t>
    T& add(F&& setUp = nullptr) {
        auto made = std::make_unique<T>();
        T& component = *made;
        attach(std::move(made));
        if constexpr (!std::is_same_v<std::remove_cvref_t<F>, std::nullptr_t>) setUp(component);
        wake(component);
        return component;
    }
    Component& add(const TypeInfo& type);
    template <class T>
    T& getOrAdd() {
        T* found = get<T>();
        return found ? *found : add<T>();
    }

private:
    friend class Component;
    friend class Layout;
    friend class ObjectCopier;
    friend class ObjectLife;
    friend class Scene;
    friend class TemplateBuilder;

    explicit Object(std::string name);

    template <class T>
    static T* as(Component* component) {
        return component->isDestroyed() ? nullptr : quickCast<T>(component);
    }
    template <class T>
    void collect(std::vector<T*>& found) const {
        for (const auto& component : _components)
            if (T* part = as<T>(component.get())) found.push_back(part);
    }
    template <class T>
    void collectBelow(std::vector<T*>& found) const {
        collect(found);
        for (const auto& child : _children) child->collectBelow(found);
    }
    static void checkParent(const Object* parent);
    /// A finished tree gets its place and begins to live.
    static Object& settle(std::unique_ptr<Object> made, Object* parent);
    std::vector<std::unique_ptr<Object>>& siblings() const;
    std::unique_ptr<Object> takeFromSiblings();
    static std::unique_ptr<Component> createComponent(const TypeInfo& type);
    Component& attach(std::unique_ptr<Component> component);
    void wake(Component& component);
    void reportResized();

    std::string _name;
    Object* _parent = nullptr;
    Scene* _scene = nullptr;  // of an object without a parent
    RectTransform* _rect = nullptr;
    std::vector<std::unique_ptr<Object>> _children;
    std::vector<std::unique_ptr<Component>> _components;
    bool _active = true;
    bool _activeInHierarchy = false;
    bool _destroying = false;  // nothing can save it any more
};

template <class T>
T* Component::get() const {
    return _object->get<T>();
}
template <class T>
T* Component::getInParents() const {
    return _object->getInParents<T>();
}
template <class T>
T* Component::getInChildren() const {
    return _object->getInChildren<T>();
}

}  // namespace engine
