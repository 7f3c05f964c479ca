#pragma once

#include <array>
#include <memory>
#include <mutex>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

namespace engine {

class TypeInfo;
struct ValueType;

/// One named member of a class, as templates and settings set it.
struct Field {
    std::string_view name;
    std::size_t offset;  ///< from the start of the complete object of the type that lists the field
    const ValueType* type;
};

/// What the program knows of a class at run time. A class takes part with one REFLECT line; any other class still has
/// a name of its own and equals only itself.
class TypeInfo {
public:
    /// In place of an offset, which a virtual base class has only in an object. Such a class has no fields.
    static constexpr std::size_t VirtualBase = static_cast<std::size_t>(-1);
    struct Base {
        const TypeInfo* type;
        std::size_t offset;
    };

    /// With its namespaces: "quillora::core::VUpdater".
    const std::string& fullName() const { return _fullName; }
    const std::string& shortName() const { return _shortName; }
    std::type_index id() const { return _id; }

    /// True for the type itself, its base classes and its interfaces.
    bool is(const TypeInfo& other) const;
    template <class T>
    bool is() const;

    std::span<const Base> bases() const { return _bases; }
    /// Own fields first, then those of the base classes.
    std::span<const Field> fields() const;
    const Field* field(std::string_view name) const;

    bool canCreate() const { return _create != nullptr; }
    /// The complete object, made with the constructor without parameters; none when there is no such constructor.
    std::shared_ptr<void> create() const { return _create ? _create() : nullptr; }
    /// The same for callers that take over the object through a base class with a virtual destructor.
    void* createRaw() const { return _createRaw ? _createRaw() : nullptr; }

    /// `object` is the address of a complete object of this type; the answer is its part of type `to`, or none.
    void* cast(void* object, const TypeInfo& to) const;

private:
    friend class TypeRegistry;
    explicit TypeInfo(std::type_index id);

    std::type_index _id;
    std::string _fullName, _shortName;
    std::vector<Base> _bases;
    std::vector<Field> _ownFields;
    mutable std::vector<Field> _fields;  // with those of the bases; made on first use, when all bases are known
    mutable std::once_flag _fieldsMade;
    std::shared_ptr<void> (*_create)() = nullptr;
    void* (*_createRaw)() = nullptr;
};

namespace detail {
const TypeInfo& typeOf(std::type_index id);
}

template <class T>
const TypeInfo& typeOf() {
    static const TypeInfo& type = detail::typeOf(typeid(T));
    return type;
}
/// The run-time type of an object with virtual functions.
template <class T>
    requires std::is_polymorphic_v<T>
const TypeInfo& typeOf(const T& object) {
    return detail::typeOf(typeid(object));
}
/// By its name with as many of its namespaces as wanted, such as "TileView" or "board::TileView"; none when no
/// reflected class bears it. Of several that do, it is the one whose namespace is named like a folder of `file`, the
/// asset that asks; else the one of the lowest layer.
const TypeInfo* findType(std::string_view name, std::string_view file = {});
/// Every reflected class, in the order of their full names.
std::vector<const TypeInfo*> reflectedTypes();

template <class T>
bool TypeInfo::is() const {
    return is(typeOf<T>());
}

/// The members of an enumeration in the order they were listed; several names may share a value.
template <class E>
struct EnumMember {
    std::string_view name;
    E value;
};

/// The first name listed for the value; empty when it has none.
template <class E>
std::string_view enumName(E value) {
    for (const auto& member : enumMembers(static_cast<E*>(nullptr)))
        if (member.value == value) return member.name;
    return {};
}
template <class E>
std::optional<E> enumValue(std::string_view name) {
    for (const auto& member : enumMembers(static_cast<E*>(nullptr)))
        if (member.name == name) return member.value;
    return std::nullopt;
}

}  // namespace engine

// The macros below repeat a macro for each argument.
#define ENGINE_PARENS ()
#define ENGINE_EXPAND(...) ENGINE_EXPAND3(ENGINE_EXPAND3(ENGINE_EXPAND3(ENGINE_EXPAND3(__VA_ARGS__))))
#define ENGINE_EXPAND3(...) ENGINE_EXPAND2(ENGINE_EXPAND2(ENGINE_EXPAND2(ENGINE_EXPAND2(__VA_ARGS__))))
#define ENGINE_EXPAND2(...) ENGINE_EXPAND1(ENGINE_EXPAND1(ENGINE_EXPAND1(ENGINE_EXPAND1(__VA_ARGS__))))
#define ENGINE_EXPAND1(...) __VA_ARGS__
#define ENGINE_FOR_EACH(macro, a, ...) __VA_OPT__(ENGINE_EXPAND(ENGINE_FOR_EACH_STEP(macro, a, __VA_ARGS__)))
#define ENGINE_FOR_EACH_STEP(macro, a, b, ...) \
    macro(a, b) __VA_OPT__(ENGINE_FOR_EACH_AGAIN ENGINE_PARENS(macro, a, __VA_ARGS__))
#define ENGINE_FOR_EACH_AGAIN() ENGINE_FOR_EACH_STEP

#define ENGINE_STRIP(...) __VA_ARGS__
#define ENGINE_FIELD(Class, member) visit.field(#member, &Class::member);

/// The one line with which a class takes part in templates, the service container, windows and reports; it stands last
/// in the class. Bases in brackets (an empty pair for none), then the fields that templates and settings may set:
///
///     REFLECT(GameWindowButtonsContainer, (engine::Component), _canvasGroup)
#define REFLECT(Class, Bases, ...)                        \
public:                                                   \
    template <class Visitor>                              \
    static void reflect(Visitor& visit) {                 \
        visit.template type<Class>();                     \
        visit.template bases<Class ENGINE_BASES Bases>(); \
        ENGINE_FOR_EACH(ENGINE_FIELD, Class, __VA_ARGS__) \
    }                                                     \
                                                          \
private:
#define ENGINE_BASES(...) __VA_OPT__(, ) __VA_ARGS__

/// Names an enumeration's members, gaps and aliases included; stands behind the enumeration, in its namespace.
#define ENUM_NAMES(Enum, ...)                                               \
    inline std::span<const ::engine::EnumMember<Enum>> enumMembers(Enum*) { \
        static constexpr ::engine::EnumMember<Enum> members[] = {           \
            ENGINE_FOR_EACH(ENGINE_ENUM_MEMBER, Enum, __VA_ARGS__)};        \
        return members;                                                     \
    }
#define ENGINE_ENUM_MEMBER(Enum, member) {#member, Enum::member},
