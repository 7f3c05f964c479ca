/*
 * Reuses copies of a template instead of making new ones. Initialize sets the template and parent,
 * Collect hands out a free copy or makes one, and Release frees it again. There is no separate
 * list of free objects: each object carries its own flag, which OnCollect and OnRelease change and
 * Collect searches by.
 */
#pragma once

#include <optional>
#include <vector>

#include "engine/assets/Template.h"
#include "engine/base/Event.h"
#include "engine/object/RectTransform.h"

namespace quillora::awards {

// What a pool asks of its objects. The pool doesn't call setUsing itself, so OnCollect and
// OnRelease must see to the flag, and an override of either in a PoolingObject has to call the
// base.
class IPooling {
public:
    virtual ~IPooling() = default;
    virtual std::string objectName() const = 0;
    virtual bool isUsing() const = 0;
    virtual void setUsing(bool isUsing) = 0;
    virtual void OnCollect() = 0;
    virtual void OnRelease() = 0;
};

/// Switched on while it is in use.
class PoolingObject : public engine::Component, public IPooling {
public:
    std::string objectName() const override { return {}; }
    bool isUsing() const override { return _isUsing; }
    void setUsing(bool isUsing) override { _isUsing = isUsing; }
    void OnCollect() override { Switch(true); }
    void OnRelease() override { Switch(false); }

private:
    void Switch(bool on) {
        setUsing(on);
        object().setActive(on);
    }

    bool _isUsing = false;

    REFLECT(PoolingObject, (engine::Component))
};

/// Copies of one template that are used again and again. They end with their parent, never with the pool.
template <class T>
class Pooling {
public:
    bool CreateMoreIfNeeded = true;
    engine::Event<T&> OnObjectCreationCallBack;

    /// Makes `amount` objects at once; `startState` says whether those are in use.
    Pooling& Initialize(int amount, engine::TemplateOf<T> refObject, engine::Object* parent, engine::Vec3 position,
                        bool startState) {
        _referenceObject = std::move(refObject);
        _mParent = parent;
        _mStartPos = position;
        // Objects from an earlier call are forgotten here, not destroyed; they stay with their
        // parent.
        _objects.clear();
        // Free copies go through OnRelease too, as a new one may come switched on from its
        // template.
        for (int i = 0; i < amount; ++i) startState ? Create().OnCollect() : Create().OnRelease();
        return *this;
    }
    Pooling& Initialize(int amount, engine::TemplateOf<T> refObject, engine::Object* parent, bool startState) {
        return Initialize(amount, std::move(refObject), parent, {}, startState);
    }
    Pooling& Initialize(engine::TemplateOf<T> refObject, engine::Object* parent) {
        // Makes nothing yet; the first Collect creates the first object.
        return Initialize(0, std::move(refObject), parent, false);
    }

    /// The oldest free object, now in use; none when there is none and no more may be made.
    T* Collect(engine::Object* parent = nullptr, std::optional<engine::Vec3> position = {}, bool localPosition = true) {
        // Objects stay in the order of their making, so if the second and third of three are free,
        // the second is taken.
        const auto free = std::ranges::find_if(_objects, [](const auto& each) { return !each->isUsing(); });
        if (free == _objects.end() && !CreateMoreIfNeeded) return nullptr;
        // The reference outlasts a growing vector, which holds references to the objects and not
        // the objects themselves.
        T& taken = free != _objects.end() ? **free : Create();
        taken.object().setParent(parent ? parent : _mParent.get(), false);
        // Without a position the object returns to the start position, so a reused one doesn't
        // keep its last place.
        const engine::Vec3 place = position.value_or(_mStartPos);
        localPosition ? taken.rect().setLocalPosition(place) : taken.rect().setPosition(place);
        // Comes last, so that the object is switched on only when its parent and place are set.
        taken.OnCollect();
        return &taken;
    }
    void Release(T* used) {
        // The object stays in `_objects`; with its flag cleared, the next Collect can find it.
        // Null is passed over.
        if (used) used->OnRelease();
    }
    std::vector<T*> GetAllWithState(bool isUsing) const {
        std::vector<T*> found;
        for (const auto& each : _objects)
            if (each->isUsing() == isUsing) found.push_back(each.get());
        return found;
    }

private:
    T& Create() {
        T& made = _referenceObject.instantiate(_mParent.get());
        made.rect().setLocalPosition(_mStartPos);
        _objects.emplace_back(&made);
        // Raised once for each object, before OnCollect or OnRelease has set its state.
        OnObjectCreationCallBack.raise(made);
        return made;
    }

    engine::TemplateOf<T> _referenceObject;
    engine::Ref<engine::Object> _mParent;
    engine::Vec3 _mStartPos;
    std::vector<engine::Ref<T>> _objects;
};

}  // namespace quillora::awards
