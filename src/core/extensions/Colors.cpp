/*
 * Turns colours into hex text and wraps label text in colour and size tags; float channels are
 * scaled by 255 first, Color32 channels are printed as they are.
 */
#include "core/extensions/Colors.h"

namespace quillora::extensions {

namespace {
// Rounds to the nearest 255th, a half going to the even number: 0.5 gives 127.5, then 128, so
// "80".
std::string hex(float channel) {
    return fmt::format("{:02X}",
                       static_cast<std::uint32_t>(static_cast<std::int32_t>(std::nearbyint(channel * 255.f))));
}
}  // namespace

std::string ToStringHexRGB(Color color) {
    return "#" + hex(color.r) + hex(color.g) + hex(color.b);
}
std::string ToStringHexRGBA(Color color) {
    return ToStringHexRGB(color) + hex(color.a);
}

std::string ToStringColorize(const std::string& text, engine::Color32 color) {
    return fmt::format("<color=#{:02X}{:02X}{:02X}{:02X}>{}</color>", color.r, color.g, color.b, color.a, text);
}
std::string ToStringSized(const std::string& text, float size) {
    return fmt::format("<size={}>{}</size>", size, text);
}

}  // namespace quillora::extensions
