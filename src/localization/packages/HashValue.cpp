/*
 * Boils a text down to 32 bits: Hash adds its UTF-16 units to three lanes in blocks of twelve, and
 * Mix stirs the lanes after each block and once after the rest. Packages store these hashes, so
 * another result here would make their resources unfindable.
 */
#include "localization/packages/HashValue.h"

#include "core/extensions/Unicode.h"

namespace quillora::packages {

// Bob Jenkins' lookup2, fed with the 16-bit units of the text where it takes bytes.
std::uint32_t HashValue::Hash(std::string_view text) {
    const std::u16string units = extensions::ToUtf16(text);
    const auto length = static_cast<std::uint32_t>(units.size());
    std::uint32_t a = 0x9E3779B9, b = a, c = 0;
    std::uint32_t* const lanes[] = {&a, &b, &c};
    const std::uint32_t wholeBlocks = length / 12 * 12;
    // Unit 6 is added to b, shifted by 16 bits. A unit above 255 reaches into the next byte's
    // place too.
    for (std::uint32_t i = 0; i < wholeBlocks; ++i) {
        *lanes[i % 12 / 4] += static_cast<std::uint32_t>(units[i]) << (i % 4 * 8);
        if (i % 12 == 11) Mix(a, b, c);
    }
    c += length;
    for (std::uint32_t i = wholeBlocks; i < length; ++i) {
        const std::uint32_t place = i % 12 + (i % 12 >= 8);  // the lowest byte of c is the length's
        *lanes[place / 4] += static_cast<std::uint32_t>(units[i]) << (place % 4 * 8);
    }
    Mix(a, b, c);
    return c;
}

// Each line uses what the lines before it changed, so their order matters.
void HashValue::Mix(std::uint32_t& a, std::uint32_t& b, std::uint32_t& c) {
    a = (a - b - c) ^ (c >> 13);
    b = (b - c - a) ^ (a << 8);
    c = (c - a - b) ^ (b >> 13);
    a = (a - b - c) ^ (c >> 12);
    b = (b - c - a) ^ (a << 16);
    c = (c - a - b) ^ (b >> 5);
    a = (a - b - c) ^ (c >> 3);
    b = (b - c - a) ^ (a << 10);
    c = (c - a - b) ^ (b >> 15);
}

}  // namespace quillora::packages
