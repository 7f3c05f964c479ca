#pragma once

#include <array>
#include <limits>
#include <map>
#include <optional>
#include <string>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "engine/base/Math.h"
#include "engine/base/Ref.h"
#include "engine/base/Reflect.h"
#include "engine/base/Value.h"

namespace engine {

class Asset;
class AssetSource;
class Object;

/// Finds what a data file refers to: other parts of the same object tree, and assets.
class ReadScope {
public:
    virtual ~ReadScope() = default;
    /// The object at a path such as "." or "Icon/Image"; throws when there is none.
    virtual Object& object(const Value& path) = 0;
    /// The asset of that name and type; throws when there is none.
    virtual Asset& asset(const Value& name, const TypeInfo& wanted) = 0;
    /// Where the file itself comes from.
    virtual AssetSource& source() = 0;
};

/// How a field's type is read from a data file.
template <class T>
struct Reader;

template <class T>
concept Readable = requires(const Value& value, T& out, ReadScope& scope) { Reader<T>::read(value, out, scope); };

/// The objects and components of a tree, each with its counterpart in a copy of that tree.
using Copies = std::unordered_map<const Tracked*, Tracked*>;

/// The operations of one field type without its type.
struct ValueType {
    std::type_index id;
    /// True when values refer to the object tree, so that every copy of a template needs its own.
    bool (*perCopy)();
    void (*read)(const Value& value, void* out, ReadScope& scope);
    void (*assign)(void* to, const void* from);
    /// What refers to the tree leads into its copy from now on.
    void (*redirect)(void* value, const Copies& copies);
    std::shared_ptr<void> (*create)();
};

template <class T>
bool readPerCopy() {
    if constexpr (requires { Reader<T>::perCopy(); })
        return Reader<T>::perCopy();
    else
        return false;
}

void redirectFields(const TypeInfo& type, void* object, const Copies& copies);

template <class T>
void redirect(T& value, const Copies& copies) {
    if constexpr (requires { Reader<T>::redirect(value, copies); }) {
        Reader<T>::redirect(value, copies);
    } else if constexpr (requires { typename T::mapped_type; }) {
        for (auto& [key, element] : value) redirect(element, copies);
    } else if constexpr (requires { value.begin(); }) {
        for (auto&& element : value) redirect(element, copies);
    } else if constexpr (requires { value.has_value(); }) {
        if (value) redirect(*value, copies);
    } else if constexpr (requires { &T::template reflect<int>; }) {
        redirectFields(typeOf<T>(), &value, copies);
    }
}

template <class T>
const ValueType& valueType() {
    static const ValueType type{
        typeid(T),
        &readPerCopy<T>,
        [](const Value& value, void* out, ReadScope& scope) { Reader<T>::read(value, *static_cast<T*>(out), scope); },
        [](void* to, const void* from) {
            if constexpr (std::is_copy_assignable_v<T>) *static_cast<T*>(to) = *static_cast<const T*>(from);
        },
        [](void* value, const Copies& copies) { engine::redirect(*static_cast<T*>(value), copies); },
        []() -> std::shared_ptr<void> { return std::make_shared<T>(); }};
    return type;
}

bool anyFieldPerCopy(const TypeInfo& type);
/// Sets one field of a reflected class by name; an unknown name is an error.
void readField(const TypeInfo& type, void* object, std::string_view name, const Value& value, ReadScope& scope);
void readFields(const TypeInfo& type, void* object, const Value& value, ReadScope& scope);

template <>
struct Reader<bool> {
    static void read(const Value& value, bool& out, ReadScope&) { out = value.asBool(); }
};
template <class T>
    requires(std::is_integral_v<T> && !std::is_same_v<T, bool>)
struct Reader<T> {
    static void read(const Value& value, T& out, ReadScope&) {
        out = static_cast<T>(value.asInteger(static_cast<std::int64_t>(std::numeric_limits<T>::min()),
                                             std::in_range<std::int64_t>(std::numeric_limits<T>::max())
                                                 ? static_cast<std::int64_t>(std::numeric_limits<T>::max())
                                                 : INT64_MAX));
    }
};
template <class T>
    requires std::is_floating_point_v<T>
struct Reader<T> {
    static void read(const Value& value, T& out, ReadScope&) { out = static_cast<T>(value.asNumber()); }
};
template <>
struct Reader<std::string> {
    static void read(const Value& value, std::string& out, ReadScope&) { out = value.asString(); }
};

// [x, y] and so on; a single number fills every part.
void readNumbers(const Value& value, std::span<float> out);
template <>
struct Reader<Vec2> {
    static void read(const Value& value, Vec2& out, ReadScope&) {
        float v[2];
        readNumbers(value, v);
        out = {v[0], v[1]};
    }
};
template <>
struct Reader<Vec3> {
    static void read(const Value& value, Vec3& out, ReadScope&) {
        float v[3];
        readNumbers(value, v);
        out = {v[0], v[1], v[2]};
    }
};
template <>
struct Reader<Vec4> {
    static void read(const Value& value, Vec4& out, ReadScope&) {
        float v[4];
        readNumbers(value, v);
        out = {v[0], v[1], v[2], v[3]};
    }
};
template <>
struct Reader<Vec2i> {
    static void read(const Value& value, Vec2i& out, ReadScope&) {
        float v[2];
        readNumbers(value, v);
        out = {static_cast<int>(v[0]), static_cast<int>(v[1])};
    }
};
template <>
struct Reader<Insets> {
    static void read(const Value& value, Insets& out, ReadScope&) {
        float v[4];
        readNumbers(value, v);
        out = {v[0], v[1], v[2], v[3]};
    }
};
template <>
struct Reader<Rect> {
    static void read(const Value& value, Rect& out, ReadScope&) {
        float v[4];
        readNumbers(value, v);
        out = {v[0], v[1], v[2], v[3]};
    }
};
/// "#rrggbb", "#rrggbbaa" or [r, g, b, a] from 0 to 1.
template <>
struct Reader<Color> {
    static void read(const Value& value, Color& out, ReadScope&);
};

template <class E>
    requires std::is_enum_v<E>
struct Reader<E> {
    static void read(const Value& value, E& out, ReadScope&) {
        if (value.isNumber()) {
            out = static_cast<E>(value.asInteger());
            return;
        }
        E result{};
        std::string_view text = value.asString();
        for (bool first = true; first || !text.empty(); first = false) {  // flags are joined with "|"
            const auto bar = text.find('|');
            const auto name = text.substr(0, bar);
            const auto part = enumValue<E>(name);
            if (!part) throw ValueError(value.line(), "\"" + std::string(name) + "\" is no " + typeOf<E>().shortName());
            result = static_cast<E>(static_cast<std::int64_t>(result) | static_cast<std::int64_t>(*part));
            text = bar == std::string_view::npos ? std::string_view() : text.substr(bar + 1);
        }
        out = result;
    }
};

template <class T>
struct Reader<std::vector<T>> {
    static bool perCopy() { return readPerCopy<T>(); }
    static void read(const Value& value, std::vector<T>& out, ReadScope& scope) {
        out.clear();
        for (const Value& item : value.items()) {
            T element{};
            Reader<T>::read(item, element, scope);
            out.push_back(std::move(element));
        }
    }
};
template <class T, std::size_t N>
struct Reader<std::array<T, N>> {
    static bool perCopy() { return readPerCopy<T>(); }
    static void read(const Value& value, std::array<T, N>& out, ReadScope& scope) {
        if (value.items().size() != N) throw ValueError(value.line(), "expected " + std::to_string(N) + " elements");
        for (std::size_t i = 0; i < N; ++i) Reader<T>::read(value.items()[i], out[i], scope);
    }
};
template <class T>
struct Reader<std::optional<T>> {
    static bool perCopy() { return readPerCopy<T>(); }
    static void read(const Value& value, std::optional<T>& out, ReadScope& scope) {
        if (value.isNull()) return out.reset();
        Reader<T>::read(value, out.emplace(), scope);
    }
};
template <class Map>
    requires requires { typename Map::mapped_type; } && std::is_same_v<typename Map::key_type, std::string>
struct Reader<Map> {
    static bool perCopy() { return readPerCopy<typename Map::mapped_type>(); }
    static void read(const Value& value, Map& out, ReadScope& scope) {
        out.clear();
        for (const auto& member : value.members())
            Reader<typename Map::mapped_type>::read(member.value, out[member.name], scope);
    }
};

/// A plain record with a REFLECT line, written as an object with its fields.
template <class T>
    requires(requires { &T::template reflect<int>; } && !std::is_base_of_v<Tracked, T>)
struct Reader<T> {
    static bool perCopy() {
        static const bool value = anyFieldPerCopy(typeOf<T>());
        return value;
    }
    static void read(const Value& value, T& out, ReadScope& scope) { readFields(typeOf<T>(), &out, value, scope); }
};

}  // namespace engine
