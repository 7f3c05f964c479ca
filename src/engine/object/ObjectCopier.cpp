/*
 * Duplicates an object tree in two passes. The first builds the new objects, assigns the reflected
 * fields and records each original with its copy; the second goes through that record and lets
 * each field's type redirect its references. A reference to something outside the tree has no
 * entry there and keeps its target. Only the finished tree is handed to Object::settle().
 */
#include "engine/base/ValueType.h"
#include "engine/object/RectTransform.h"

namespace engine {

/// Copies all objects and components first, and then leads the references, which may go anywhere in the tree.
class ObjectCopier {
public:
    static Object& copy(const Object& original) {
        Object::checkParent(original._parent);
        ObjectCopier copier;
        std::unique_ptr<Object> made = copier.tree(original);
        for (const auto& [from, to] : copier._copies)
            redirectFields(typeOf(*to), dynamic_cast<void*>(to), copier._copies);
        made->_scene = original._scene;
        return Object::settle(std::move(made), original._parent);
    }

private:
    std::unique_ptr<Object> tree(const Object& original) {
        std::unique_ptr<Object> made(new Object(original._name));
        _copies.emplace(&original, made.get());
        made->_active = original._active;
        // Written straight to the fields, since the setters would note layout changes for a tree
        // that isn't in place yet.
        place(*original._rect, *made->_rect);
        for (const auto& component : original._components) {
            const TypeInfo& type = typeOf(*component);
            const bool isRect = component.get() == original._rect;
            // The new object already has its rectangle, so that one is filled; attaching another
            // would leave it with two.
            Component& copy = isRect ? *made->_rect : made->attach(Object::createComponent(type));
            _copies.emplace(component.get(), &copy);
            // Field offsets count from the start of the most derived object, which dynamic_cast to
            // void finds even where Component isn't its first base.
            const auto* from = static_cast<const char*>(dynamic_cast<const void*>(component.get()));
            auto* to = static_cast<char*>(dynamic_cast<void*>(&copy));
            for (const Field& field : type.fields()) field.type->assign(to + field.offset, from + field.offset);
        }
        for (const auto& child : original._children) {
            made->_children.push_back(tree(*child));
            made->_children.back()->_parent = made.get();
        }
        return made;
    }

    static void place(const RectTransform& from, RectTransform& to) {
        to._anchorMin = from._anchorMin;
        to._anchorMax = from._anchorMax;
        to._pivot = from._pivot;
        to._anchoredPosition = from._anchoredPosition;
        to._sizeDelta = from._sizeDelta;
        to._z = from._z;
        to._scale = from._scale;
        to._rotation = from._rotation;
    }

    Copies _copies;
};

Object& Object::duplicate() const {
    return ObjectCopier::copy(*this);
}

}  // namespace engine
