#pragma once

#include <string>

#include "engine/assets/Assets.h"
#include "engine/base/ValueType.h"

namespace engine {

/// A field that names an asset which may never be needed: it is loaded when asked for, and then in use until `release`.
template <class T>
class LazyRef {
public:
    LazyRef() = default;
    LazyRef(Ref<AssetSource> source, std::string name) : _source(std::move(source)), _name(std::move(name)) {}
    /// One that is loaded already, from wherever, and stays so.
    explicit LazyRef(T& asset) : _name(asset.name()), _loaded(&asset) {}
    explicit operator bool() const { return !_name.empty() || _loaded; }
    const std::string& name() const { return _name; }
    /// Throws when there is no such asset.
    T& load() const {
        if (!_loaded) _loaded = &dynamic_cast<T&>(_source->resolve(_name, typeOf<T>()));
        return *_loaded;
    }
    void release() {
        if (_source) _loaded = nullptr;
    }

private:
    Ref<AssetSource> _source;
    std::string _name;
    mutable Ref<T> _loaded;
};

template <class T>
struct Reader<LazyRef<T>> {
    static void read(const Value& value, LazyRef<T>& out, ReadScope& scope) {
        out = value.isNull() ? LazyRef<T>() : LazyRef<T>(&scope.source(), value.asString());
    }
};

}  // namespace engine
