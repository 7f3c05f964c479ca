#pragma once

#include <algorithm>
#include <concepts>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/assets/Template.h"
#include "engine/object/Object.h"

namespace quillora::pool {

namespace detail {
/// Every T below the parent, without the parent's own.
template <class T>
std::vector<T*> childrenOf(engine::Object& parent) {
    auto found = parent.allInChildren<T>();
    std::erase_if(found, [&](T* object) { return &object->object() == &parent; });
    return found;
}
}  // namespace detail

/// Recycles copies of a template instead of destroying and making them.
template <class T>
class MonoPool {
public:
    /// `cacheInChildren` takes over the copies that stand below the parent already.
    MonoPool(engine::TemplateOf<T> objectPrefab, engine::Ref<engine::Object> parent, bool cacheInChildren)
        : _objectPrefab(std::move(objectPrefab)), _parent(std::move(parent)) {
        if (!_objectPrefab) throw std::invalid_argument("objectPrefab");
        if (!_parent || !cacheInChildren) return;
        const auto children = detail::childrenOf<T>(*_parent);
        for (auto child = children.rbegin(); child != children.rend(); ++child) {
            _pool.emplace_back(*child);
            (*child)->object().setActive(false);
        }
    }

    /// A reused object stays off unless it is to be switched on.
    T& GetObject(engine::Object* parent, const std::string& name, bool isActivateGO) {
        std::erase_if(_pool, [](const auto& object) { return !object; });
        T* object;
        if (_pool.empty()) {
            object = &_objectPrefab.instantiate(parent);
        } else {
            object = _pool.back().get();
            _pool.pop_back();
            object->object().setParent(parent, false);
        }
        if (!name.empty()) object->object().setName(name);
        if (isActivateGO) object->object().setActive(true);
        return *object;
    }
    T& GetObject(const std::string& name, bool isActivateGO) { return GetObject(_parent.get(), name, isActivateGO); }
    T& GetObject(bool isActivate) { return GetObject(_parent.get(), "", isActivate); }

    void ReturnToPool(const engine::Ref<T>& object) {
        if (!object || std::find(_pool.begin(), _pool.end(), object) != _pool.end()) return;
        _pool.push_back(object);
        object->stopRoutines();
        object->object().setActive(false);
    }
    void ReturnToPool(const std::vector<engine::Ref<T>>& objects) {
        for (const auto& object : objects) ReturnToPool(object);
    }

private:
    std::vector<engine::Ref<T>> _pool;
    engine::TemplateOf<T> _objectPrefab;
    engine::Ref<engine::Object> _parent;
};

/// The same, and it knows what it has handed out.
template <class T>
class MonoPoolExtended {
public:
    /// With `dontDisable`, existing copies that are on count as handed out.
    MonoPoolExtended(engine::TemplateOf<T> objectPrefab, engine::Ref<engine::Object> parent, bool cacheInChildren,
                     bool dontDisable)
        : _objectPrefab(std::move(objectPrefab)), _parent(std::move(parent)) {
        if (!_objectPrefab) throw std::invalid_argument("objectPrefab");
        if (!_parent || !cacheInChildren) return;
        for (T* child : detail::childrenOf<T>(*_parent)) {
            const bool stays = dontDisable && child->object().active();
            (stays ? _active : _pool).emplace_back(child);
            if (!stays) child->object().setActive(false);
        }
    }

    const std::vector<engine::Ref<T>>& Active() const { return _active; }
    const engine::TemplateOf<T>& ObjectPrefab() const { return _objectPrefab; }

    /// The object handed out at that position, or a fresh one. For a true bool only, as a plain text would become one.
    T& GetObject(std::same_as<bool> auto isActive, std::size_t index) {
        return index < _active.size() ? *_active[index] : GetObject(isActive);
    }
    T& GetObject(bool isActivate) { return GetObject(std::string(), isActivate); }
    /// Only new copies take the name.
    T& GetObject(const std::string& name, bool isActivate) {
        std::erase_if(_pool, [](const auto& object) { return !object; });
        T* object;
        if (_pool.empty()) {
            object = &_objectPrefab.instantiate(_parent.get());
            if (!name.empty()) object->object().setName(name);
        } else {
            object = _pool.back().get();
            _pool.pop_back();
        }
        if (isActivate) object->object().setActive(true);
        _active.emplace_back(object);
        return *object;
    }

    void ReturnToPool(const engine::Ref<T>& object) {
        if (!object) return;
        std::erase(_active, object);
        if (std::find(_pool.begin(), _pool.end(), object) != _pool.end()) return;  // returned before
        _pool.push_back(object);
        object->object().setActive(false);
    }
    /// All but the first `restCount` that are out.
    void ReturnToPool(int restCount) {
        while (static_cast<int>(_active.size()) > std::max(restCount, 0)) {
            if (_active.back())
                ReturnToPool(engine::Ref<T>(_active.back()));
            else
                _active.pop_back();
        }
    }
    void ReturnToPool(const std::vector<engine::Ref<T>>& objects) {
        for (const auto& object : std::vector(objects)) ReturnToPool(object);
    }

private:
    std::vector<engine::Ref<T>> _pool, _active;
    engine::TemplateOf<T> _objectPrefab;
    engine::Ref<engine::Object> _parent;
};

}  // namespace quillora::pool
