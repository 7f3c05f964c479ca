/*
 * Holds the parts of the format that need no template: the errors, the reading of texts and the
 * container header. A text is read by its 16-bit length in bytes and then repaired, so what a
 * caller gets is valid UTF-8. The header is written and read member by member in one fixed order,
 * so both directions must change together.
 */
#include "storage/record/Codec.h"

#include <fmt/format.h>

#include "storage/record/GeneratedContainer.h"

namespace quillora::storage {

namespace {

using Kind = SerializerError::Kind;

/// The length of the character that begins the text; none when it is not UTF-8.
std::size_t characterLength(std::string_view text) {
    // The text must not be empty. Unsigned, since a plain char may be negative from 0x80 on and
    // would pass the next test.
    const auto first = static_cast<unsigned char>(text[0]);
    if (first < 0x80) return 1;
    const std::size_t length = first >= 0xF0 ? 4 : first >= 0xE0 ? 3 : 2;
    // 0x80 to 0xBF only continue a character, 0xC0 and 0xC1 could only begin a needlessly long
    // form.
    if (first < 0xC2 || first > 0xF4 || text.size() < length) return 0;
    // Keeps the payload bits of the first byte. E2 82 AC has length 3 and mask 0x0F: 2, then 0x82,
    // then 0x20AC.
    char32_t code = first & (0x7F >> length);
    for (std::size_t i = 1; i < length; ++i) {
        if ((text[i] & 0xC0) != 0x80) return 0;
        code = code << 6 | (text[i] & 0x3F);
    }
    // By length, the lowest code that needs it. E0 80 80 decodes to 0, below 0x800, and is
    // refused.
    constexpr char32_t smallest[] = {0, 0, 0x80, 0x800, 0x10000};
    const bool isSurrogate = code >= 0xD800 && code < 0xE000;
    return code < smallest[length] || code > 0x10FFFF || isSurrogate ? 0 : length;
}

/// Replaces what is not UTF-8.
void repair(std::string& text) {
    std::size_t good = 0;
    // Passes over plain ASCII eight bytes at a time; from the first block with a high bit on, the
    // loop below goes by character.
    while (good + 8 <= text.size()) {
        std::uint64_t eight;
        std::memcpy(&eight, text.data() + good, 8);
        if (eight & 0x8080808080808080u) break;
        good += 8;
    }
    while (good < text.size()) {
        const auto length = characterLength(std::string_view(text).substr(good));
        // Only one byte is replaced, so the next is looked at anew: C3 41 becomes U+FFFD and "A".
        // U+FFFD itself takes the 3 bytes skipped below.
        if (length == 0) text.replace(good, 1, "\uFFFD");
        good += length ? length : 3;
    }
}

}  // namespace

void FailTooLong(std::string_view what, std::size_t length) {
    throw SerializerError(Kind::General,
                          fmt::format("Try serialize too long {}: {}. limit: {}", what, length, sizeLimit));
}
void FailNull(std::string_view record) {
    throw SerializerError(Kind::NullReference,
                          fmt::format("[Serializer] Try serialize null object of type '{}'", record));
}
void FailMissingClass(std::string_view record) {
    throw SerializerError(Kind::Argument,
                          fmt::format("[Serializer] Can't find deserialization description for type '{}'", record));
}
void FailWrongMarker(std::string_view record, int marker, int expected) {
    throw SerializerError(
        Kind::General, fmt::format("{}GeneratedContainer. DeserializeContent. wrong marker. has: {}, wait: {}", record,
                                   marker, expected));
}

void Codec<std::string>::Deserialize(ByteReader& data, std::string& text) {
    const std::size_t size = data.Number<std::uint16_t>();
    text.assign(reinterpret_cast<const char*>(data.Take(size)), size);
    repair(text);
}

void SerializationHeader::Serialize(std::byte*& at) const {
    const auto put = [&](auto value) { Codec<decltype(value)>::Serialize(at, value); };
    // The format byte, which Deserialize checks before anything else. Each width follows from the
    // member's type: 1 + 2 + 2 + 4 + 2 + 4 + 4 = 19 bytes.
    put(std::uint8_t{1});
    put(PayloadType);
    put(PayloadVersion);
    put(DescriptionPointer);
    put(DescriptionLength);
    put(ContentPointer);
    put(ContentLength);
}

SerializationHeader SerializationHeader::Deserialize(ByteReader& data) {
    if (const auto format = data.Number<std::uint8_t>(); format != 1)
        throw SerializerError(Kind::NotSupported,
                              fmt::format("[Serializer] Required version not equal to supported. required {}", format));
    SerializationHeader header;
    const auto take = [&](auto& value) { value = data.Number<std::remove_reference_t<decltype(value)>>(); };
    take(header.PayloadType);
    take(header.PayloadVersion);
    take(header.DescriptionPointer);
    take(header.DescriptionLength);
    take(header.ContentPointer);
    take(header.ContentLength);
    return header;
}

}  // namespace quillora::storage
