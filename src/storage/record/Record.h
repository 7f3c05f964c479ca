#pragma once

#include <cstdint>
#include <string_view>
#include <utility>
#include <vector>

namespace quillora::storage {

/// Below 200; unique among the classes of one container.
struct ClassId {
    std::uint8_t value;
};
/// What a root record's file or body says of itself.
struct ContainerId {
    std::uint16_t value;
    std::uint16_t version = 1;
};

enum class Sequence : std::uint8_t { List, Array };

/// `sequence` tells which of the two a vector is stored as.
template <class Owner, class T, Sequence sequence>
struct RecordField {
    std::uint8_t index;
    T Owner::* member;
};

/// A stored member. A vector is stored as a list. An index is never used again for anything else, also when its member
/// is gone; a new member takes a new index and keeps its default when an older file lacks it.
template <std::uint8_t index, class Owner, class T>
constexpr auto field(T Owner::* member) {
    constexpr bool isBytes = std::is_same_v<T, std::vector<std::byte>>;
    return RecordField<Owner, T, (isBytes ? Sequence::Array : Sequence::List)>{index, member};
}
/// A vector that is stored as an array; bytes always are.
template <std::uint8_t index, class Owner, class T>
constexpr auto array(T Owner::* member) {
    return RecordField<Owner, T, Sequence::Array>{index, member};
}

/// How a record is stored. Made by `describe`.
template <class Fields>
struct RecordTable {
    ClassId id;
    std::string_view name;
    ContainerId container;
    Fields fields;  ///< calls the function it is given with every RecordField, in stored order
    bool isTolerant = false;

    /// The fields of the base class follow its own.
    template <class BaseFields>
    constexpr auto inherits(const RecordTable<BaseFields>& base) const {
        auto all = [own = fields, inherited = base.fields](auto&& visit) -> decltype(auto) {
            return own([&](const auto&... first) -> decltype(auto) {
                return inherited([&](const auto&... then) -> decltype(auto) { return visit(first..., then...); });
            });
        };
        return RecordTable<decltype(all)>{id, name, container, all, isTolerant};
    }
    /// An absent nested record is written as a new one, a class that the data doesn't describe reads as absent, and
    /// every failure is reported to analytics. Other records fail instead and leave the report to the caller.
    constexpr RecordTable tolerant() const {
        auto table = *this;
        table.isTolerant = true;
        return table;
    }
};

/// Says once how a struct is stored; everything that reads or writes it follows from this table:
///
///     struct TutorialProgress {
///         bool completed = false;
///         std::int32_t step = 0;
///
///         static constexpr auto record = describe(ContainerId{13}, ClassId{24}, "TutorialProgress",
///             field<1>(&TutorialProgress::completed), field<2>(&TutorialProgress::step));
///     };
///
/// Only the root record of a file or body has a container id. A member is a bool, an integer, an enumeration, a float,
/// a char16_t, a string, another record, or a vector or Dictionary of these. Empty and absent are stored alike and read
/// as empty; `std::optional` reads them as absent. A nested record that may be missing or shared is a `std::optional`
/// or a smart pointer.
template <class... Fields>
consteval auto describe(ContainerId container, ClassId id, std::string_view name, Fields... fields) {
    auto all = [fields...](auto&& visit) -> decltype(auto) { return visit(fields...); };
    return RecordTable<decltype(all)>{id, name, container, all};
}
template <class... Fields>
consteval auto describe(ClassId id, std::string_view name, Fields... fields) {
    return describe(ContainerId{0, 0}, id, name, fields...);
}

template <class T>
concept Record = requires { T::record.fields; };

}  // namespace quillora::storage

// Records stand in every part of the game; there these words need no namespace.
namespace quillora {
using storage::array;
using storage::ClassId;
using storage::ContainerId;
using storage::describe;
using storage::field;
}  // namespace quillora
