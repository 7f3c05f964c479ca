#include "ui/widgets/players/PlayerNames.h"

#include "core/extensions/Drawable.h"
#include "core/extensions/Unicode.h"
#include "localization/arabic/ArabicFixer.h"

namespace quillora::widgets {

std::string ShownName(std::string_view name) {
    std::string shown = extensions::Drawable(name);
    return shown.find_first_not_of(" \t\r\n") == shown.npos ? "Anonymous" : shown;
}

std::string ShapedName(std::string_view name) {
    return ShapedWithNames(ShownName(name));
}

std::string ShapedWithNames(std::string_view text) {
    const auto isArabic = [](char16_t letter) { return letter >= 0x600 && letter < 0x700; };
    const std::string drawn = extensions::Drawable(text);
    const bool hasArabic = std::ranges::any_of(extensions::ToUtf16(drawn), isArabic);
    return hasArabic ? localization::ArabicFixer::Fix(drawn, false) : drawn;
}

}  // namespace quillora::widgets
