/*
 * Shapes the whole name if even one letter lies from U+0600 to U+06FF; any other name is returned
 * unchanged.
 */
#include "modules/common/text/PlayerNames.h"

#include "core/extensions/Unicode.h"
#include "localization/arabic/ArabicFixer.h"

namespace quillora::modules {

std::string ShapedName(std::string_view name) {
    const auto isArabic = [](char16_t letter) { return letter >= 0x600 && letter < 0x700; };
    const bool hasArabic = std::ranges::any_of(extensions::ToUtf16(name), isArabic);
    return hasArabic ? localization::ArabicFixer::Fix(name, false) : std::string(name);
}

}  // namespace quillora::modules
