#pragma once

#include "engine/assets/Template.h"

namespace quillora::kit {

/// A part of a screen that is made from its template when it is first needed, and then kept. As a field, data names the
/// template: `"pointer": "tutorial/pointer"`.
///
///     _pointer.Get(object()).Show();
///     if (_pointer) _pointer->Hide();      // only when it has been made
template <class T>
class LazyInstance {
public:
    LazyInstance() = default;
    explicit LazyInstance(engine::LazyRef<engine::Template> source) : _source(std::move(source)) {}

    T& Get(engine::Object& parent) {
        return Get(parent, [](T&) {});
    }
    /// `setUp` runs once, on the new instance.
    template <std::invocable<T&> SetUp>
    T& Get(engine::Object& parent, SetUp setUp) {
        return _instance ? *_instance : GetFrom(_source.load(), parent, setUp);
    }
    /// For a template that is chosen at run time, such as the one of a style.
    template <std::invocable<T&> SetUp = void(*)(T&)>
    T& GetFrom(const engine::Template& source, engine::Object& parent, SetUp setUp = [](T&) {}) {
        if (!_instance) {
            _instance = &source.instantiate<T>(&parent);
            setUp(*_instance);
        }
        return *_instance;
    }

    /// None until it has been made.
    const engine::Ref<T>& Instance() const { return _instance; }
    explicit operator bool() const { return static_cast<bool>(_instance); }
    T* operator->() const { return &*_instance; }

private:
    friend struct engine::Reader<LazyInstance>;

    engine::LazyRef<engine::Template> _source;
    engine::Ref<T> _instance;
};

}  // namespace quillora::kit

template <class T>
struct engine::Reader<quillora::kit::LazyInstance<T>> {
    static void read(const Value& value, quillora::kit::LazyInstance<T>& out, ReadScope& scope) {
        LazyRef<Template> source;
        Reader<LazyRef<Template>>::read(value, source, scope);
        out = quillora::kit::LazyInstance<T>(std::move(source));
    }
    static void redirect(quillora::kit::LazyInstance<T>& value, const Copies& copies) {
        engine::redirect(value._instance, copies);
    }
};
