#include "ui/widgets/players/PlayerNames.h"

#include "core/extensions/Emoji.h"
#include "core/extensions/Unicode.h"
#include "localization/arabic/ArabicFixer.h"

namespace quillora::widgets {

std::string ShapedName(std::string_view name) {
    const auto isArabic = [](char16_t letter) { return letter >= 0x600 && letter < 0x700; };
    const bool hasArabic = std::ranges::any_of(extensions::ToUtf16(name), isArabic);
    const std::string drawn = extensions::WithoutEmoji(name);
    return hasArabic ? localization::ArabicFixer::Fix(drawn, false) : drawn;
}

}  // namespace quillora::widgets
