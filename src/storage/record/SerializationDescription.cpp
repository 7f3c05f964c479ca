/*
 * Reads class descriptions out of data and uses them to step over values whose type is known only
 * from there. The constructor checks each description against the data's end and keeps pointers
 * into it, so those bytes must outlive the object. SkipData then moves over a value while
 * EndOfType moves over the type bytes that describe it. Both draw on one budget of steps that is
 * never refilled, so it limits the whole reading and not a single call.
 */
#include "storage/record/SerializationDescription.h"

#include <fmt/format.h>

namespace quillora::storage {

namespace {

constexpr std::uint8_t firstTypeId = 200;

/// Of a value whose size doesn't depend on its content; types that nobody knows take no bytes.
std::size_t fixedSize(TypeId type) {
    switch (type) {
        case TypeId::Bool:
        case TypeId::UInt8:
            return 1;
        case TypeId::Int16:
        case TypeId::UInt16:
        case TypeId::Char:
            return 2;
        case TypeId::Int32:
        case TypeId::UInt32:
        case TypeId::Float:
            return 4;
        case TypeId::Int64:
        case TypeId::UInt64:
        case TypeId::Wide:
            return 8;
        default:
            return 0;
    }
}

/// How many types follow a collection's own: its element, or its key and value.
int partCount(TypeId type) {
    return type == TypeId::Dictionary ? 2 : type == TypeId::Array || type == TypeId::List;
}

}  // namespace

void ByteReader::FailTruncated() {
    throw SerializerError(SerializerError::Kind::OutOfRange, "[Serializer] The data ends before its last value");
}
void ByteReader::FailDeep() {
    throw SerializerError(SerializerError::Kind::OutOfRange, "[Serializer] The data is nested too deeply");
}

// A class without fields takes no bytes, so a short description could name more values than a machine can pass over in
// a lifetime. Real data has about two steps a byte.
SerializationDescription::SerializationDescription(ByteReader& data, std::size_t length, bool isTolerant)
    : _isTolerant(isTolerant), _stepsLeft(1000 + 64 * data.Left()) {
    const auto left = data.Left();
    while (left - data.Left() < length) {
        const auto id = data.Number<std::uint8_t>();
        const auto fieldCount = data.Number<std::uint8_t>();
        // Take(0) gives the current place without moving. One byte back lies the field count,
        // where the pointer that GetClass returns has to begin.
        const auto* fields = reinterpret_cast<const std::uint8_t*>(data.Take(0)) - 1;
        // Of two descriptions with the same id the first one counts; the later one is still read
        // through.
        if (!_classes[id]) _classes[id] = fields;
        for (int field = 0; field < fieldCount; ++field) {
            data.Take(1);
            // Counts the types still to come. For a dictionary from UInt8 to a list of Int32 it
            // goes 2, 1, 1, 0 after the four bytes.
            for (int types = 1; types > 0; --types) types += partCount(data.Number<TypeId>());
        }
    }
}

void SerializationDescription::CountStep() {
    if (_stepsLeft-- == 0)
        throw SerializerError(SerializerError::Kind::OutOfRange, "[Serializer] The data describes more than it holds");
}

// Has no end check of its own, so the type must lie in a description that the constructor has read
// through.
const std::uint8_t* SerializationDescription::EndOfType(const std::uint8_t* type) {
    for (int types = 1; types > 0; --types, ++type) {
        CountStep();
        types += partCount(TypeId(*type));
    }
    return type;
}

void SerializationDescription::SkipData(ByteReader& data, const std::uint8_t* type) {
    CountStep();
    const ByteReader::Depth depth(data);
    if (*type < firstTypeId) {
        // _isTolerant only chooses the name in the message; an unknown class can't be skipped
        // either way, as its size is unknown.
        const auto* fields = GetClass(*type);
        if (!fields)
            throw SerializerError(SerializerError::Kind::General,
                                  fmt::format("NimboSerializer.{} Try skip unknown type with id: '{}'",
                                              _isTolerant ? "SkipCustomTypeItem" : "SkipCustomTypeItemV2", *type));
        int count = *fields++;
        for (; count > 0; --count) {
            SkipData(data, fields + 1);
            fields = EndOfType(fields + 1);
        }
        return;
    }
    switch (TypeId(*type)) {
        case TypeId::String:
            data.Take(data.Number<std::uint16_t>());
            break;
        case TypeId::Array:
        case TypeId::List: {
            const std::size_t count = data.Number<std::uint16_t>();
            // 300 Int32 go as 1200 bytes in one step. Strings, collections, records and unknown
            // types have no fixed size and cost at least a step each.
            if (type[1] >= firstTypeId && fixedSize(TypeId(type[1])) > 0)
                data.Take(count * fixedSize(TypeId(type[1])));
            else
                for (std::size_t i = 0; i < count; ++i) SkipData(data, type + 1);
            break;
        }
        case TypeId::Dictionary: {
            const std::size_t count = data.Number<std::uint16_t>();
            const auto* valueType = count ? EndOfType(type + 1) : nullptr;
            for (std::size_t i = 0; i < count; ++i) {
                SkipData(data, type + 1);
                SkipData(data, valueType);
            }
            break;
        }
        default:
            data.Take(fixedSize(TypeId(*type)));
    }
}

}  // namespace quillora::storage
