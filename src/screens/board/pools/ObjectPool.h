#pragma once

#include <deque>
#include <vector>

#include "engine/assets/Template.h"
#include "engine/object/Object.h"

namespace quillora::board {

/// For pooled components that want to hear of it.
class IPoolable {
public:
    virtual ~IPoolable() = default;
    virtual void OnTakenFromPool() = 0;
    virtual void OnReturnedToPool() = 0;
};

/// Keeps copies of a template for reuse, below its own object. It grows on demand and destroys nothing. A pool for
/// templates to use is a class of its own:
///
///     class HintBackPool : public ObjectPool<engine::CanvasGroup> {
///         REFLECT(HintBackPool, (engine::Component), _template, _initialSize, _prefilledObjects,
///         _isObjectActivationDisabled)
///     };
template <class T>
class ObjectPool : public engine::Component {
public:
    /// The one that has been idle longest, or a new one.
    T& Get() { return Take(object()); }
    /// The same below `parent`, where its local placement stays.
    T& Get(engine::Object& parent, bool asFirstSibling = false) {
        T& taken = Take(parent);
        if (asFirstSibling) taken.object().setAsFirstSibling();
        return taken;
    }

    void Release(T& released) {
        SetObjectActive(released, false);
        released.object().setParent(&object(), false);
        _pool.emplace_back(&released);
        OnObjectRelease(released);
    }
    /// Releases what is held, if anything, and holds none.
    void ReleaseHeld(engine::Ref<T>& held) {
        if (T* released = std::exchange(held, nullptr).get()) Release(*released);
    }

    std::size_t IdleCount() const { return _pool.size(); }

protected:
    void onCreated() override {
        for (const auto& prefilled : _prefilledObjects)
            if (prefilled) AddIdle(*prefilled);
        for (int count = static_cast<int>(_prefilledObjects.size()); count < _initialSize; ++count)
            AddIdle(_template.instantiate(&object()));
    }

    virtual void OnObjectGet(T& taken) {
        if (auto* poolable = dynamic_cast<IPoolable*>(&taken)) poolable->OnTakenFromPool();
    }
    virtual void OnObjectRelease(T& released) {
        if (auto* poolable = dynamic_cast<IPoolable*>(&released)) poolable->OnReturnedToPool();
    }

    engine::TemplateOf<T> _template;
    int _initialSize = 0;  ///< with the prefilled ones
    std::vector<engine::Ref<T>> _prefilledObjects;
    bool _isObjectActivationDisabled = false;

private:
    T& Take(engine::Object& parent) {
        while (!_pool.empty() && !_pool.front()) _pool.pop_front();
        T& taken = _pool.empty() ? _template.instantiate(&parent) : Reuse(parent);
        OnObjectGet(taken);
        return taken;
    }
    T& Reuse(engine::Object& parent) {
        T& idle = *_pool.front();
        _pool.pop_front();
        idle.object().setParent(&parent, false);
        SetObjectActive(idle, true);
        return idle;
    }
    void AddIdle(T& idle) {
        SetObjectActive(idle, false);
        _pool.emplace_back(&idle);
    }
    void SetObjectActive(T& pooled, bool active) const {
        if (!_isObjectActivationDisabled) pooled.object().setActive(active);
    }

    std::deque<engine::Ref<T>> _pool;
};

}  // namespace quillora::board
