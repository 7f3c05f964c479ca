#pragma once

#include <array>
#include <limits>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/base/Reflect.h"
#include "engine/base/Value.h"

namespace quillora::json {

/// Turns records into JSON and back. A record's REFLECT line names its members; a leading underscore is left out.
/// Unknown members are passed over, missing ones keep their defaults, and the case of a name doesn't matter. Simple
/// values are converted where nothing is lost: `5.0`, `"5"` and `true` are whole numbers, and a member of an
/// enumeration may stand by its name.
template <class T>
engine::Value ToValue(const T& object);
template <class T>
void FromValue(const engine::Value& value, T& object);

namespace detail {

template <class T>
concept Record = requires { &T::template reflect<int>; };
template <class T>
concept Map = requires { typename T::mapped_type; };
template <class T>
concept List = !Map<T> && requires(T& list) { list.push_back(std::declval<typename T::value_type>()); };

constexpr std::string_view memberName(std::string_view field) {
    return field.starts_with('_') ? field.substr(1) : field;
}

/// The one that is written just so, else the first that differs in case only. None when there is neither.
const engine::Value* FindMember(const engine::Value& object, std::string_view name);

// Each throws an `engine::ValueError` when the value can't be converted.
bool ToBool(const engine::Value& value);
std::string ToString(const engine::Value& value);
double ToNumber(const engine::Value& value);
std::int64_t ToSigned(const engine::Value& value, std::int64_t min, std::int64_t max);
std::uint64_t ToUnsigned(const engine::Value& value, std::uint64_t max);

template <class T>
T ToInteger(const engine::Value& value) {
    using Limits = std::numeric_limits<T>;
    if constexpr (std::is_signed_v<T>)
        return static_cast<T>(ToSigned(value, Limits::min(), Limits::max()));
    else
        return static_cast<T>(ToUnsigned(value, Limits::max()));
}

template <class T>
T ToEnum(const engine::Value& value) {
    if constexpr (requires(T* kind) { enumMembers(kind); })
        if (const auto named = value.isString() ? engine::enumValue<T>(value.asString()) : std::nullopt) return *named;
    return static_cast<T>(ToInteger<std::underlying_type_t<T>>(value));
}

template <class Owner>
struct Writer {
    const Owner& object;
    engine::Value& out;
    template <class>
    void type() {}
    template <class, class... Bases>
    void bases() {
        (base<Bases>(), ...);
    }
    template <class Member, class Class>
    void field(std::string_view name, Member Class::* member) {
        out.set(std::string(memberName(name)), ToValue(object.*member));
    }

private:
    template <class Base>
    void base() {
        Writer<Base> inherited{object, out};
        Base::reflect(inherited);
    }
};

template <class Owner>
struct Reader {
    Owner& object;
    const engine::Value& from;
    template <class>
    void type() {}
    template <class, class... Bases>
    void bases() {
        (base<Bases>(), ...);
    }
    template <class Member, class Class>
    void field(std::string_view name, Member Class::* member) {
        if (const engine::Value* value = FindMember(from, memberName(name))) FromValue(*value, object.*member);
    }

private:
    template <class Base>
    void base() {
        Reader<Base> inherited{object, from};
        Base::reflect(inherited);
    }
};

}  // namespace detail

template <class T>
engine::Value ToValue(const T& object) {
    if constexpr (std::is_same_v<T, engine::Value>) {
        return object;
    } else if constexpr (std::is_enum_v<T>) {
        return engine::Value(static_cast<std::int64_t>(object));
    } else if constexpr (std::is_floating_point_v<T>) {
        return engine::Value(static_cast<double>(object));
    } else if constexpr (std::is_constructible_v<engine::Value, const T&>) {
        return engine::Value(object);
    } else if constexpr (requires { object.has_value(); }) {
        return object ? ToValue(*object) : engine::Value();
    } else if constexpr (detail::Map<T>) {
        auto out = engine::Value::object();
        for (const auto& [key, value] : object) out.set(detail::ToString(ToValue(key)), ToValue(value));
        return out;
    } else if constexpr (detail::List<T>) {
        auto out = engine::Value::array();
        for (const auto& item : object) out.add(ToValue<typename T::value_type>(item));
        return out;
    } else {
        static_assert(detail::Record<T>, "This type has no REFLECT line");
        auto out = engine::Value::object();
        detail::Writer<T> writer{object, out};
        T::reflect(writer);
        return out;
    }
}

template <class T>
void FromValue(const engine::Value& value, T& object) {
    if (value.isNull()) {
        object = T();
    } else if constexpr (std::is_same_v<T, engine::Value>) {
        object = value;
    } else if constexpr (std::is_same_v<T, bool>) {
        object = detail::ToBool(value);
    } else if constexpr (std::is_same_v<T, std::string>) {
        object = detail::ToString(value);
    } else if constexpr (std::is_enum_v<T>) {
        object = detail::ToEnum<T>(value);
    } else if constexpr (std::is_integral_v<T>) {
        object = detail::ToInteger<T>(value);
    } else if constexpr (std::is_floating_point_v<T>) {
        object = static_cast<T>(detail::ToNumber(value));
    } else if constexpr (requires { object.has_value(); }) {
        FromValue(value, object.emplace());
    } else if constexpr (detail::Map<T>) {
        object.clear();
        for (const auto& [name, member] : value.members()) {
            typename T::key_type key{};
            FromValue(engine::Value(name), key);
            FromValue(member, object[key]);
        }
    } else if constexpr (detail::List<T>) {
        object.clear();
        for (const engine::Value& item : value.items()) {
            typename T::value_type element{};
            FromValue(item, element);
            object.push_back(std::move(element));
        }
    } else {
        static_assert(detail::Record<T>, "This type has no REFLECT line");
        value.members();  // says so when it is no object
        detail::Reader<T> reader{object, value};
        T::reflect(reader);
    }
}

/// The JSON facade that the project context binds.
class IJsonProvider {
public:
    virtual ~IJsonProvider() = default;
    virtual std::string Write(const engine::Value& value) const = 0;
    virtual engine::Value Read(const std::string& json) const = 0;

    template <class T>
    std::string ToJson(const T& object) const {
        return Write(ToValue(object));
    }
    /// Throws an `engine::ValueError` when the text is no JSON or does not fit.
    template <class T>
    T FromJson(const std::string& json) const {
        T object{};
        FromValue(Read(json), object);
        return object;
    }

    REFLECT(IJsonProvider, ())
};

class CorvaneJsonProvider : public engine::Tracked, public IJsonProvider {
public:
    std::string Write(const engine::Value& value) const override { return value.text(); }
    engine::Value Read(const std::string& json) const override { return engine::Value::parse(json); }

    REFLECT(CorvaneJsonProvider, (engine::Tracked, IJsonProvider))
};

/// The engine's own JSON, for the platform bridge. It is the same here; each reads back what it wrote.
class GameboxJsonProvider : public CorvaneJsonProvider {
    REFLECT(GameboxJsonProvider, (CorvaneJsonProvider))
};

}  // namespace quillora::json
