/*
 * Turns the device's preferred languages into codes or language objects, in the device's order.
 * The codes keep the device's letter case, while the objects are in lower case.
 */
#include "localization/languages/LanguageDetector.h"

namespace quillora::localization {

std::vector<std::string> LanguageDetector::GetLocalizationCodes() const {
    std::vector<std::string> codes;
    for (const auto& language : _utils->GetDevicePreferredLanguages()) {
        // Narrower codes come before the bare one. Nothing removes duplicates: en_US and en_GB
        // give "en" twice.
        for (const std::string& part : {language.Script, language.Country})
            if (!part.empty()) codes.push_back(language.Code + "_" + part);
        codes.push_back(language.Code);
    }
    return codes;
}

std::vector<LocalizationLanguage> LanguageDetector::GetLanguages() const {
    std::vector<LocalizationLanguage> languages;
    for (const auto& language : _utils->GetDevicePreferredLanguages()) languages.emplace_back(language);
    return languages;
}

}  // namespace quillora::localization
