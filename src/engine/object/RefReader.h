#pragma once

#include "engine/assets/Asset.h"
#include "engine/base/ValueType.h"
#include "engine/object/Object.h"

namespace engine {

/// A handle in a data file: the name of an asset, or the path of an object of the same tree ("." for itself), of which
/// the wanted component is taken.
template <class T>
struct Reader<Ref<T>> {
    static constexpr bool isAsset = std::is_base_of_v<Asset, T>;
    static bool perCopy() { return !isAsset; }

    static void read(const Value& value, Ref<T>& out, ReadScope& scope) {
        out = nullptr;
        if (value.isNull()) return;
        if constexpr (isAsset) {
            out = dynamic_cast<T*>(&scope.asset(value, typeOf<T>()));
        } else if constexpr (std::is_same_v<std::remove_const_t<T>, Object>) {
            out = &scope.object(value);
        } else {
            out = scope.object(value).template get<T>();
        }
        if (!out) throw ValueError(value.line(), "\"" + value.asString() + "\" has no " + typeOf<T>().shortName());
    }

    static void redirect(Ref<T>& value, const Copies& copies) {
        const auto copy = copies.find(dynamic_cast<const Tracked*>(value.get()));
        if (copy != copies.end()) value = dynamic_cast<T*>(copy->second);
    }
};

}  // namespace engine
