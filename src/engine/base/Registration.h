/*
 * Turns the REFLECT line of a class into its TypeInfo at run time. Making a Registered<T> calls
 * TypeRegistry::add(), which hands a Visitor to T::reflect(); that calls type(), bases() and then
 * field() for each listed member, and the Visitor writes the answers into the entry. Each class
 * should be added once, since a second call would append its bases and fields again.
 */
#pragma once

#include "engine/base/Reflect.h"
#include "engine/base/ValueType.h"
#include "engine/object/RefReader.h"

namespace engine {

/// Collects what a REFLECT line says. Only the generated list of reflected types and tests need this header.
class TypeRegistry {
public:
    static TypeInfo& info(std::type_index id);

    template <class T>
    static void add() {
        Visitor<T> visitor{info(typeid(T))};
        T::template reflect<Visitor<T>>(visitor);
        // Abstract classes and those without a public default constructor keep null creators, so
        // canCreate() is false for them.
        if constexpr (std::is_default_constructible_v<T> && !std::is_abstract_v<T>) {
            visitor.info._create = []() -> std::shared_ptr<void> { return std::make_shared<T>(); };
            visitor.info._createRaw = []() -> void* { return new T(); };
        }
        // Comes last, so that findType() can't return a class that is still being filled.
        markReflected(visitor.info);
    }

private:
    static void markReflected(TypeInfo& type);

    template <class T>
    struct Visitor {
        TypeInfo& info;

        template <class Self>
        void type() {
            // Also stops a class without a REFLECT line of its own, which would inherit reflect()
            // from its base.
            static_assert(std::is_same_v<Self, T>, "The REFLECT line names another class");
        }
        // info() makes the entry of a base if there is none yet, so a base may be registered after
        // the classes built on it.
        template <class Self, class... Bases>
        void bases() {
            (info._bases.push_back({&TypeRegistry::info(typeid(Bases)), baseOffset<Bases>()}), ...);
        }
        // Owner differs from T when the member is inherited; the offset still counts from the
        // start of T.
        template <class Member, class Owner>
        void field(std::string_view name, Member Owner::* member) {
            static_assert(Readable<Member>,
                          "This field's type has no engine::Reader, or the type is only declared here");
            info._ownFields.push_back({name, memberOffset(member), &valueType<Member>()});
        }

        // No object is needed to know where its parts lie, so these look at unmade storage.
        template <class Base>
        __attribute__((no_sanitize("undefined"))) static std::size_t baseOffset() {
            // A cast down from a virtual base doesn't compile, which is how such a base is told
            // apart.
            if constexpr (requires(Base* base) { static_cast<T*>(base); }) {
                alignas(T) static char storage[sizeof(T)];
                auto* self = reinterpret_cast<T*>(storage);
                return reinterpret_cast<char*>(static_cast<Base*>(self)) - storage;
            } else {
                return TypeInfo::VirtualBase;
            }
        }
        template <class Member, class Owner>
        __attribute__((no_sanitize("undefined"))) static std::size_t memberOffset(Member Owner::* member) {
            alignas(T) static char storage[sizeof(T)];
            auto* self = reinterpret_cast<T*>(storage);
            return reinterpret_cast<char*>(&(self->*member)) - storage;
        }
    };
};

template <class T>
struct Registered {
    Registered() { TypeRegistry::add<T>(); }
};

}  // namespace engine
