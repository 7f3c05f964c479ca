/*
 * Brings the parts of a language to lower case, since the comparison is exact: zh, CN and Hans
 * become zh, cn and hans.
 */
#include "localization/languages/LocalizationLanguage.h"

#include "localization/languages/Codes.h"

namespace quillora::localization {

LocalizationLanguage::LocalizationLanguage(const platform::Language& language)
    : LocalizationLanguage(language.Code, language.Country, language.Script) {
    FixValues();
}

void LocalizationLanguage::FixValues() {
    for (std::string* part : {&Code, &Country, &Script}) *part = ToLower(*part);
}

bool LocalizationLanguage::IsValid(std::string& error) const {
    // Overwritten on success too, because the result is read from it.
    error = Code.empty() ? "Code is null or empty" : "";
    return error.empty();
}

}  // namespace quillora::localization
