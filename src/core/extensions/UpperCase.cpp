/*
 * Upper-cases UTF-8 text by way of ICU's own string type, so the named locale decides: Turkish "i"
 * becomes "İ".
 */
#include "core/extensions/UpperCase.h"

#include <unicode/locid.h>
#include <unicode/unistr.h>

namespace quillora::extensions {

std::string ToUpper(std::string_view text, const std::string& locale) {
    std::string upper;
    icu::UnicodeString::fromUTF8(text).toUpper(icu::Locale(locale.c_str())).toUTF8String(upper);
    return upper;
}

}  // namespace quillora::extensions
