/*
 * Builds, searches and rearranges the tree of objects and manages the components on its nodes. A
 * node is owned through a unique_ptr in its parent's child list, or in its scene's root list when
 * it has no parent. siblings() picks that list from _parent and _scene, so a node has to leave its
 * old list before those fields change and enter the new one after. The tree is changed first; then
 * the shared ObjectLife activates, deactivates or buries what is affected, and Layout is told
 * which parent to rebuild.
 */
#include "engine/object/Object.h"

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/object/ObjectLife.h"
#include "engine/object/RectTransform.h"
#include "engine/ui/Layout.h"

namespace engine {

// _rect is a plain pointer to a component that _components owns, so the rectangle has to stay in
// that list as long as the object lives.
Object::Object(std::string name) : _name(std::move(name)) {
    ++app().objectLife()._objects;
    auto rect = std::make_unique<RectTransform>();
    _rect = rect.get();
    attach(std::move(rect));
}

Object::~Object() {
    --app().objectLife()._objects;
}

void Object::checkParent(const Object* parent) {
    if (parent && parent->isDestroyed()) throw std::logic_error(parent->_name + " is destroyed and takes no children");
}

Object& Object::create(std::string name, Object* parent) {
    checkParent(parent);
    return settle(std::unique_ptr<Object>(new Object(std::move(name))), parent);
}

Object& Object::settle(std::unique_ptr<Object> made, Object* parent) {
    Object& object = *made;
    object._parent = parent;
    // Only an object without a parent gets a scene, and one that already has a scene keeps it.
    if (!parent && !object._scene) object._scene = &app().scenes().current();
    object.siblings().push_back(std::move(made));
    object._rect->parentChanged();
    if (object._active && (!parent || parent->_activeInHierarchy)) app().objectLife().activate(object);
    if (parent) Layout::markForRebuild(*parent);
    return object;
}

std::string Object::path() const {
    return _parent ? _parent->path() + "/" + _name : _name;
}

Object& Object::root() {
    return _parent ? _parent->root() : *this;
}

// "Icon/Image" splits at index 4: a child named "Icon" is sought, then "Image" is looked up in it.
// "." counts only as the whole path.
Object* Object::find(std::string_view path) const {
    if (path == ".") return const_cast<Object*>(this);
    const auto slash = path.find('/');
    const auto name = path.substr(0, slash);
    if (name == "..")
        return slash == std::string_view::npos || !_parent ? _parent : _parent->find(path.substr(slash + 1));
    for (const auto& child : _children) {
        if (child->_name != name) continue;
        if (slash == std::string_view::npos) return child.get();
        // Siblings may share a name, so a failed search below one of them goes on with the next.
        if (Object* found = child->find(path.substr(slash + 1))) return found;
    }
    return nullptr;
}

bool Object::isChildOf(const Object& other) const {
    for (const Object* object = this; object; object = object->_parent)
        if (object == &other) return true;
    return false;
}

std::vector<std::unique_ptr<Object>>& Object::siblings() const {
    return _parent ? _parent->_children : _scene->_roots;
}

std::size_t Object::siblingIndex() const {
    const auto& all = siblings();
    return std::find_if(all.begin(), all.end(), [this](const auto& o) { return o.get() == this; }) - all.begin();
}

void Object::setSiblingIndex(std::size_t index) {
    if (_destroying) return;
    auto& all = siblings();
    // The object is in its own list here, so size() - 1 can't wrap, and the huge index from
    // setAsLastSibling() becomes the last place.
    const std::size_t from = siblingIndex(), to = std::min(index, all.size() - 1);
    if (from == to) return;
    // Moving A from 0 to 2 in A B C D gives B C A D; moving D from 3 to 1 gives A D B C. The
    // others keep their order.
    if (from < to)
        std::rotate(all.begin() + from, all.begin() + from + 1, all.begin() + to + 1);
    else
        std::rotate(all.begin() + to, all.begin() + from, all.begin() + from + 1);
    app().objectLife().noteStructure();
    if (_parent) Layout::markForRebuild(*_parent);
}

std::unique_ptr<Object> Object::takeFromSiblings() {
    auto& all = siblings();
    const auto place = all.begin() + siblingIndex();
    // Ownership moves out before the erase, which would otherwise delete the object.
    std::unique_ptr<Object> self = std::move(*place);
    all.erase(place);
    if (_parent) Layout::markForRebuild(*_parent);
    return self;
}

void Object::setParent(Object* parent, bool keepPlace) {
    if (parent == _parent || _destroying) return;
    checkParent(parent);
    // isChildOf() counts the object itself, so this also refuses the object as its own parent.
    if (parent && parent->isChildOf(*this)) throw std::logic_error(path() + " can't become a child of itself");
    // The placement has to be read while the old parent still applies.
    const RectTransform::Placement place = keepPlace ? _rect->placement() : RectTransform::Placement();
    std::unique_ptr<Object> self = takeFromSiblings();
    // root() climbs through _parent, so the scene is looked up before _parent is overwritten; an
    // object that becomes a root stays in the scene of its former root.
    Scene* scene = _scene ? _scene : root()._scene;
    _parent = parent;
    _scene = parent ? nullptr : scene;
    siblings().push_back(std::move(self));
    app().objectLife().noteStructure();
    _rect->parentChanged();
    if (keepPlace) _rect->place(place);
    if (parent) Layout::markForRebuild(*parent);
    app().objectLife().parentChanged(*this);

    // The hooks may have moved or destroyed it.
    const bool active = _active && !_destroying && (!_parent || _parent->_activeInHierarchy);
    // A move between two active parents ends here, without switching the object off and on.
    if (active == _activeInHierarchy) return;
    active ? app().objectLife().activate(*this) : app().objectLife().deactivate(*this);
}

void Object::setActive(bool active) {
    if (_active == active || _destroying) return;
    _active = active;
    if (_parent) Layout::markForRebuild(*_parent);
    // Below an inactive parent only the switch is remembered, as the state in the hierarchy stays
    // off either way.
    if (_parent && !_parent->_activeInHierarchy) return;
    active ? app().objectLife().activate(*this) : app().objectLife().deactivate(*this);
}

void Object::destroy() {
    // The flag is set before the object leaves its list, so a repeated call does nothing.
    if (std::exchange(_destroying, true)) return;
    app().objectLife().bury(takeFromSiblings());
}

void Object::keepAcrossScenes() {
    // The whole tree up to its root moves, not just this object, because only roots belong to a
    // scene directly.
    Object& top = root();
    Scene& persistent = app().scenes().persistent();
    if (top._scene == &persistent || top._destroying || _destroying) return;
    auto self = top.takeFromSiblings();
    top._scene = &persistent;
    persistent._roots.push_back(std::move(self));
}

Component& Object::add(const TypeInfo& type) {
    Component& component = attach(createComponent(type));
    wake(component);
    return component;
}

std::unique_ptr<Component> Object::createComponent(const TypeInfo& type) {
    if (!type.is<Component>() || !type.canCreate())
        throw std::invalid_argument(type.fullName() + " is no component that can be made");
    return std::unique_ptr<Component>(static_cast<Component*>(type.cast(type.createRaw(), typeOf<Component>())));
}

// Runs no hooks, which lets add() set up the component before wake().
Component& Object::attach(std::unique_ptr<Component> component) {
    component->_object = this;
    _components.push_back(std::move(component));
    return *_components.back();
}

void Object::wake(Component& component) {
    if (!_activeInHierarchy) return;
    app().objectLife().wake(component);
    app().objectLife().enable(component);
}

void Object::reportResized() {
    // One that doesn't run now hears of it when it does.
    if (std::exchange(_rect->_reportedSize, _rect->size()) != _rect->size())
        for (const auto& component : _components) component->_missedResize = true;
    // A handler may add or destroy components.
    for (std::size_t i = 0; i < _components.size(); ++i) {
        Component& component = *_components[i];
        // The flag is cleared only for a running component, and before its hook; one that isn't
        // running keeps it for a later call.
        if (component._running && std::exchange(component._missedResize, false))
            guarded([&] { component.onRectChanged(); });
    }
}

Component::~Component() = default;

RectTransform& Component::rect() const {
    return _object->rect();
}

void Component::setEnabled(bool enabled) {
    if (_enabled == enabled) return;
    _enabled = enabled;
    // On an inactive object the switch is only stored.
    if (!_object->activeInHierarchy()) return;
    enabled ? app().objectLife().enable(*this) : app().objectLife().disable(*this);
}

void Component::destroy() {
    if (isDestroyed()) return;
    auto& all = _object->_components;
    const auto place = std::find_if(all.begin(), all.end(), [this](const auto& c) { return c.get() == this; });
    // The rectangle can't be removed on its own, since _rect would be left dangling.
    if (place == all.end() || this == &rect()) return;
    std::unique_ptr<Component> self = std::move(*place);
    all.erase(place);
    app().objectLife().bury(std::move(self));
}

}  // namespace engine
