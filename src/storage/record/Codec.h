/*
 * Turns values into bytes and back with one codec per type, each built from the codecs of its
 * elements. A writer calls GetSize, allocates that much and then calls Serialize on the same
 * unchanged value, which moves the pointer on without a bound. Describe and DescribeClasses yield
 * at compile time what a container says about its types. The content itself holds no field
 * indices: without a description a reader takes the fields in table order, with one it follows the
 * stored order and skips what it doesn't know.
 */
#pragma once

#include <algorithm>
#include <bit>
#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "storage/record/Dictionary.h"
#include "storage/record/Record.h"
#include "storage/record/SerializationDescription.h"

// How each kind of member is stored. Writing takes two passes, so that the bytes are allocated once: `GetSize` counts
// them and refuses what the format can't hold, `Serialize` then needs no checks.
namespace quillora::storage {

// Serialize copies numbers as they lie in memory, so another byte order would change the format.
static_assert(std::endian::native == std::endian::little, "numbers are stored with their lowest byte first");

inline constexpr std::size_t sizeLimit = 65535;  // of texts in bytes, of collections in elements

[[noreturn]] void FailTooLong(std::string_view what, std::size_t length);
[[noreturn]] void FailNull(std::string_view record);
[[noreturn]] void FailMissingClass(std::string_view record);
void LogNullRef(std::string_view record);

/// Collects the classes that a container describes, each once; counts them first and keeps them in a second run.
template <std::size_t capacity>
struct DescriptionBytes {
    std::array<std::uint8_t, capacity> bytes{};
    std::size_t size = 0;
    // An empty name means that the id is not taken yet.
    std::array<std::string_view, 200> classes{};  ///< their names, by id

    constexpr void Add(std::uint8_t byte) {
        // Beyond the capacity a byte is only counted. A run with capacity 0 thus gives the size
        // for the run that keeps the bytes.
        if (size < capacity) bytes[size] = byte;
        ++size;
    }
};

template <class T, Sequence sequence = Sequence::List>
struct Codec {
    // Lets a vector copy its elements as one block. That can't work for bool, because
    // std::vector<bool> packs its elements into bits.
    static constexpr bool isNumber = !std::is_same_v<T, bool>;

    static constexpr TypeId typeId = [] {
        if constexpr (std::is_enum_v<T>)
            return Codec<std::underlying_type_t<T>>::typeId;
        else if constexpr (std::is_same_v<T, bool>)
            return TypeId::Bool;
        else if constexpr (std::is_same_v<T, char16_t>)
            return TypeId::Char;
        else if constexpr (std::is_same_v<T, float>)
            return TypeId::Float;
        else {
            // Refuses signed 8-bit integers, for which the table below has no type of their own,
            // and double. An enumeration is judged by its underlying type.
            static_assert(std::is_integral_v<T> && (sizeof(T) > 1 || std::is_unsigned_v<T>),
                          "records can't hold this type");
            constexpr TypeId bySize[][2] = {{TypeId::UInt8, TypeId::UInt8},
                                            {TypeId::UInt16, TypeId::Int16},
                                            {TypeId::UInt32, TypeId::Int32},
                                            {TypeId::UInt64, TypeId::Int64}};
            // The row is the logarithm of the size, the column the sign: a std::int32_t has 4
            // bytes, so row 2, column 1, Int32.
            return bySize[std::countr_zero(sizeof(T))][std::is_signed_v<T>];
        }
    }();

    static constexpr void Describe(auto& out) { out.Add(std::uint8_t(typeId)); }
    static constexpr void DescribeClasses(auto&) {}
    static std::size_t GetSize(const T&) { return sizeof(T); }
    static void Serialize(std::byte*& at, const T& value) {
        std::memcpy(at, &value, sizeof(T));
        at += sizeof(T);
    }
    static void Deserialize(ByteReader& data, T& value) {
        // A bool is compared and not copied, since a byte such as 2 is no valid bool; it reads as
        // false.
        if constexpr (isNumber)
            value = data.Number<T>();
        else
            value = data.Number<std::uint8_t>() == 1;
    }
};

template <>
struct Codec<std::string> {
    static constexpr void Describe(auto& out) { out.Add(std::uint8_t(TypeId::String)); }
    static constexpr void DescribeClasses(auto&) {}
    static std::size_t GetSize(const std::string& text) {
        if (text.size() > sizeLimit) [[unlikely]]
            FailTooLong("string. length (bytes)", text.size());
        // The length, then the text without a terminator: "abc" takes 5 bytes.
        return 2 + text.size();
    }
    static void Serialize(std::byte*& at, const std::string& text) {
        Codec<std::uint16_t>::Serialize(at, static_cast<std::uint16_t>(text.size()));
        std::memcpy(at, text.data(), text.size());
        at += text.size();
    }
    /// What is not UTF-8 becomes U+FFFD.
    static void Deserialize(ByteReader& data, std::string& text);
};

template <class T, Sequence sequence>
struct Codec<std::vector<T>, sequence> {
    using Element = Codec<T>;
    // False for bool and for every element whose codec has no isNumber: texts, collections and
    // records.
    static constexpr bool isPlain = requires { requires Element::isNumber; };
    static constexpr bool isArray = sequence == Sequence::Array;

    static constexpr void Describe(auto& out) {
        out.Add(std::uint8_t(isArray ? TypeId::Array : TypeId::List));
        // Element uses the default sequence, so a vector within a vector is described as a list,
        // even when the outer one is an array.
        Element::Describe(out);
    }
    static constexpr void DescribeClasses(auto& out) { Element::DescribeClasses(out); }
    static std::size_t GetSize(const std::vector<T>& list) {
        if (list.size() > sizeLimit) [[unlikely]]
            FailTooLong(!isArray                    ? "list. length"
                        : sizeof(T) == 1 && isPlain ? "byte[]. length"
                                                    : "array. length",
                        list.size());
        std::size_t size = 2;
        if constexpr (isPlain)
            size += list.size() * sizeof(T);
        else
            for (const T& item : list) size += Element::GetSize(item);
        return size;
    }
    static void Serialize(std::byte*& at, const std::vector<T>& list) {
        Codec<std::uint16_t>::Serialize(at, static_cast<std::uint16_t>(list.size()));
        if constexpr (isPlain) {
            // An empty vector may have no storage, and memcpy must not be given a null pointer
            // even for zero bytes.
            if (list.empty()) return;
            std::memcpy(at, list.data(), list.size() * sizeof(T));
            at += list.size() * sizeof(T);
        } else {
            for (const T& item : list) Element::Serialize(at, item);
        }
    }
    static void Deserialize(ByteReader& data, std::vector<T>& list) {
        const auto count = data.Count();
        list.clear();
        if constexpr (isPlain) {
            const auto* items = data.Take(count * sizeof(T));
            list.resize(count);
            if (count) std::memcpy(list.data(), items, count * sizeof(T));
        } else if constexpr (std::is_same_v<T, bool>) {
            // A std::vector<bool> hands out proxies instead of bool&, so its elements can't be
            // read in place.
            for (std::size_t i = 0; i < count; ++i) list.push_back(data.Number<std::uint8_t>() == 1);
        } else {
            const auto left = data.Left();
            list.reserve(count);
            for (std::size_t i = 0; i < count; ++i) Element::Deserialize(data, list.emplace_back());
            // Passes what would be left had each element taken one byte: with 100 bytes left and
            // 10 elements, 90.
            data.RequireTaken(left - count);
        }
    }
};

template <class K, class V>
struct Codec<Dictionary<K, V>> {
    static constexpr void Describe(auto& out) {
        out.Add(std::uint8_t(TypeId::Dictionary));
        Codec<K>::Describe(out);
        Codec<V>::Describe(out);
    }
    // Keys add no classes; only values can bring records into the description.
    static constexpr void DescribeClasses(auto& out) { Codec<V>::DescribeClasses(out); }
    static std::size_t GetSize(const Dictionary<K, V>& dictionary) {
        if (dictionary.size() > sizeLimit) [[unlikely]]
            FailTooLong("dictionary. length", dictionary.size());
        std::size_t size = 2;
        for (const auto& [key, value] : dictionary) size += Codec<K>::GetSize(key) + Codec<V>::GetSize(value);
        return size;
    }
    static void Serialize(std::byte*& at, const Dictionary<K, V>& dictionary) {
        Codec<std::uint16_t>::Serialize(at, static_cast<std::uint16_t>(dictionary.size()));
        for (const auto& [key, value] : dictionary) {
            Codec<K>::Serialize(at, key);
            Codec<V>::Serialize(at, value);
        }
    }
    static void Deserialize(ByteReader& data, Dictionary<K, V>& dictionary) {
        const auto count = data.Count();
        dictionary.clear();
        for (std::size_t i = 0; i < count; ++i) {
            K key;
            Codec<K>::Deserialize(data, key);
            // The value is created first and then read in place. A key that is there already gives
            // null, as `add` never overwrites.
            V* value = dictionary.add(std::move(key));
            if (!value)
                throw SerializerError(SerializerError::Kind::Argument,
                                      "[Serializer] A dictionary holds the same key twice");
            Codec<V>::Deserialize(data, *value);
        }
    }
};

// The field serves only to deduce the types; its value is not used.
template <class Owner, class T, Sequence sequence>
constexpr Codec<T, sequence> codecOf(const RecordField<Owner, T, sequence>&) {
    return {};
}

/// What follows from one record's table.
template <Record R>
struct GeneratedClass {
    static constexpr const auto& table = R::record;
    static constexpr std::uint8_t ClassId = table.id.value;

    // As the type of a member, a record is just its class id. Its fields stand once, in the entry
    // that DescribeClasses writes.
    static constexpr void Describe(auto& out) { out.Add(table.id.value); }
    static constexpr void DescribeClasses(auto& out) {
        // An id of 200 or more throws here. In a constant expression this and the throws below
        // stop the build.
        std::string_view& known = out.classes.at(table.id.value);
        if (known == table.name) return;
        if (!known.empty()) throw "two classes of one container share an id";
        // Set before the fields are visited, or a class that holds itself through a pointer would
        // be described without end.
        known = table.name;
        out.Add(table.id.value);
        table.fields([&](const auto&... field) {
            const std::array indices{field.index...};
            for (std::size_t i = 1; i < indices.size(); ++i)
                if (std::find(indices.begin(), indices.begin() + i, indices[i]) != indices.begin() + i)
                    throw "two fields of one class share an index";
            // An entry is the class id, the number of fields, then index and type of each. Class
            // 24 with a bool at 1 and a std::int32_t at 2 gives 24, 2, 1, Bool, 2, Int32. Nested
            // classes follow in a second pass, so that they don't split this entry.
            out.Add(sizeof...(field));
            (..., (out.Add(field.index), codecOf(field).Describe(out)));
            (..., codecOf(field).DescribeClasses(out));
        });
    }
    static std::size_t GetSize(const R& record) {
        return table.fields([&](const auto&... field) {
            return (std::size_t{0} + ... + codecOf(field).GetSize(record.*field.member));
        });
    }
    static void Serialize(std::byte*& at, const R& record) {
        // Must visit the fields in the same order as the undescribed read below, since nothing in
        // the content tells them apart.
        table.fields([&](const auto&... field) { (..., codecOf(field).Serialize(at, record.*field.member)); });
    }
    /// False when the data doesn't describe the class; only tolerant records may be absent so.
    static bool Deserialize(ByteReader& data, R& record) {
        const ByteReader::Depth depth(data);
        // No description means that the stored fields are taken to be exactly those of this table.
        if (!data.description) {
            table.fields([&](const auto&... field) { (..., codecOf(field).Deserialize(data, record.*field.member)); });
            return true;
        }
        return DeserializeDescribed(data, record);
    }
    [[gnu::cold]] static bool DeserializeDescribed(ByteReader& data, R& record) {
        const auto* stored = data.description->GetClass(table.id.value);
        // Nothing has been read yet, so false leaves the record as it was.
        if (!stored) {
            if constexpr (table.isTolerant)
                return false;
            else
                FailMissingClass(table.name);
        }
        for (int count = *stored++; count > 0; --count) {
            const auto index = *stored++;
            const bool isKnown = table.fields([&](const auto&... field) {
                // Stops at the first field with this index; the `true` after the comma makes the
                // void call count as found. A field whose index the data lacks is not touched and
                // keeps its default in a new record.
                return (... ||
                        (field.index == index && (codecOf(field).Deserialize(data, record.*field.member), true)));
            });
            // The bytes of an unknown field are still in the content. Without the skip the next
            // field would be read from the wrong place.
            if (!isKnown) data.description->SkipData(data, stored);
            // Up to here `stored` points at the field's type, which SkipData needs; now it moves
            // on to the next index.
            stored = data.description->EndOfType(stored);
        }
        return true;
    }
};
template <Record R>
struct Codec<R> : GeneratedClass<R> {};

/// A nested record that may be missing in memory. The format has no form for that: it is an error or, where the record
/// is tolerant, written as a new one.
template <class Pointer, Record R>
struct PointerCodec {
    static constexpr void Describe(auto& out) { Codec<R>::Describe(out); }
    static constexpr void DescribeClasses(auto& out) { Codec<R>::DescribeClasses(out); }
    // Where absence is an error it is thrown in this pass, before the caller has allocated
    // anything.
    static std::size_t GetSize(const Pointer& pointer) { return Codec<R>::GetSize(Present(pointer)); }
    // A record shared by two pointers is written twice and reads back as two separate ones.
    static void Serialize(std::byte*& at, const Pointer& pointer) { Codec<R>::Serialize(at, Present(pointer)); }

    static void Deserialize(ByteReader& data, Pointer& pointer) {
        // The old record is replaced and not filled, so fields that the data lacks get their
        // defaults, and other owners of a std::shared_ptr keep what they had.
        if constexpr (requires { pointer.emplace(); })
            pointer.emplace();
        else
            pointer.reset(new R());
        // The class is not described, so the new record is dropped again and the pointer reads as
        // absent.
        if (!Codec<R>::Deserialize(data, *pointer)) pointer.reset();
    }

private:
    static const R& Present(const Pointer& pointer) {
        if (pointer) [[likely]]
            return *pointer;
        if constexpr (!R::record.isTolerant) FailNull(R::record.name);
        LogNullRef(R::record.name);
        // Both passes get this same default record, so the bytes counted match the bytes written.
        static const R fresh{};
        return fresh;
    }
};

template <Record R>
struct Codec<std::shared_ptr<R>> : PointerCodec<std::shared_ptr<R>, R> {};
template <Record R>
struct Codec<std::unique_ptr<R>> : PointerCodec<std::unique_ptr<R>, R> {};
template <Record R>
struct Codec<std::optional<R>> : PointerCodec<std::optional<R>, R> {};

/// A text or collection that reads as absent instead of empty.
template <class T, Sequence sequence>
    requires(!Record<T>)
struct Codec<std::optional<T>, sequence> {
    using Value = Codec<T, sequence>;

    static constexpr void Describe(auto& out) { Value::Describe(out); }
    static constexpr void DescribeClasses(auto& out) { Value::DescribeClasses(out); }
    // An absent value takes the 2 bytes of a zero length, the same as an empty one.
    static std::size_t GetSize(const std::optional<T>& value) { return value ? Value::GetSize(*value) : 2; }
    static void Serialize(std::byte*& at, const std::optional<T>& value) {
        if (value)
            Value::Serialize(at, *value);
        else
            Codec<std::uint16_t>::Serialize(at, 0);
    }
    static void Deserialize(ByteReader& data, std::optional<T>& value) {
        Value::Deserialize(data, value.emplace());
        // A stored zero length can mean either, and here it becomes absent. This needs `empty()`,
        // so numbers can't be read this way.
        if (value->empty()) value.reset();
    }
};

}  // namespace quillora::storage
