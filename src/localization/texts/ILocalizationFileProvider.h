#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "localization/languages/LocalizationLanguage.h"
#include "localization/numbers/CultureInfoConfig.h"
#include "localization/texts/LocalizationData.h"

namespace quillora::localization {

/// The language files of which one is current. Before one could be read, every code is empty and every key missing.
class ILocalizationFileProvider {
public:
    virtual ~ILocalizationFileProvider() = default;
    /// Chooses the language. Once; later calls do nothing.
    virtual void Initialize() = 0;
    virtual bool IsExist(std::string_view code) const = 0;
    virtual bool IsArabic() const = 0;
    virtual std::string GetActualCode() const = 0;
    virtual std::vector<LocalizationLanguage> GetActualLanguages() const = 0;
    virtual std::vector<std::string> GetActualCodes() const = 0;
    virtual std::string GetDefaultCode() const = 0;
    virtual std::vector<LocalizationLanguage> GetDefaultLanguages() const = 0;
    virtual const TextsByKey& GetActualLocalization() const = 0;
    virtual std::vector<std::string> GetLanguagesList() const = 0;
    virtual std::vector<std::string> GetLanguagesListUnique() const = 0;
    virtual std::vector<LocalizationLanguage> GetLanguages() const = 0;
    virtual std::vector<LocalizationLanguage> GetLanguagesUnique() const = 0;
    virtual void SetActualLocalization(const std::string& code) = 0;
    virtual bool UseHindu() const = 0;
    virtual bool UseHijriCalendar() const = 0;
    /// Of the current language; empty when it has none of its own.
    virtual std::string GetSeparator(SeparatorType type) const = 0;
    virtual bool TryGetValue(std::string_view key, std::string& value) const = 0;
    virtual std::string GetActualFileCode() const { return {}; }
    virtual std::vector<std::string> GetAllFileCodes() const { return {}; }

    REFLECT(ILocalizationFileProvider, ())
};

}  // namespace quillora::localization
