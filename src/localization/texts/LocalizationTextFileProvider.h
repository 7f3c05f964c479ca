/*
 * Answers questions about the current language from state that the base class fills when it puts a
 * file into use. It adds a first choice by the device's languages, a font check before a file is
 * taken and the full list of codes the current file serves. A change of language goes down into
 * the base, which calls back through HasFontForCode and OnActualCodeSet. Lists and codes go out as
 * copies, while the dictionary goes out by reference, so its contents change with the language.
 */
#pragma once

#include "localization/languages/LanguageDetector.h"
#include "localization/languages/LocalizationSettingsChecker.h"
#include "localization/texts/ILocalizationFileProvider.h"
#include "localization/texts/LocalizationTextFileProviderBase.h"

namespace quillora::localization {

/// The game's own texts, at first in the language of the device.
class LocalizationTextFileProvider : public LocalizationTextFileProviderBase, public ILocalizationFileProvider {
public:
    LocalizationTextFileProvider(engine::Ref<ILanguageDetector> languageDetector,
                                 engine::Ref<ILocalizationFiles> localizationFiles,
                                 engine::Ref<CultureInfoConfig> cultureInfoConfig,
                                 LocalizationSettingsChecker settingsChecker);

    void Initialize() override;
    // Compares the code as given. The setter below also understands other spellings, so a code it
    // accepts may be unknown here.
    bool IsExist(std::string_view code) const override { return AnyFileHasCode(code); }
    bool IsArabic() const override { return _actualLocalizationData.IsArabic; }
    std::string GetActualCode() const override { return _actualCode; }
    std::vector<LocalizationLanguage> GetActualLanguages() const override { return _actualLanguages; }
    std::vector<std::string> GetActualCodes() const override { return _actualCodes; }
    std::string GetDefaultCode() const override { return _defaultCode; }
    std::vector<LocalizationLanguage> GetDefaultLanguages() const override { return _defaultLanguages; }
    const TextsByKey& GetActualLocalization() const override { return _actualLocalizationData.LocalizationDictionary; }
    std::vector<std::string> GetLanguagesList() const override;
    std::vector<std::string> GetLanguagesListUnique() const override;
    std::vector<LocalizationLanguage> GetLanguages() const override;
    std::vector<LocalizationLanguage> GetLanguagesUnique() const override;
    // Reports no result: an unknown code leads to the default language, so read GetActualCode
    // afterwards.
    void SetActualLocalization(const std::string& code) override { TryUpdateLanguageCode(code); }
    // The files may be gone before this object, and then the answer is false.
    bool UseHindu() const override { return _localizationFiles && _localizationFiles->UseHindu(); }
    bool UseHijriCalendar() const override { return _localizationFiles && _localizationFiles->UseHijriCalendar(); }
    std::string GetSeparator(SeparatorType type) const override;
    bool TryGetValue(std::string_view key, std::string& value) const override { return TryGetValueByKey(key, value); }
    std::string GetActualFileCode() const override { return _actualFileCode; }
    std::vector<std::string> GetAllFileCodes() const override;

protected:
    // ParseLanguages falls back on _defaultLanguages, so ConfigureDefaultCode has to come first
    // for that fallback to work.
    virtual void ChooseLanguageOf(const ILanguageDetector& device) { ParseLanguages(device.GetLanguages()); }
    // Runs at the end of a successful change, when the other current values are already new.
    void OnActualCodeSet(const ILocalizationFile& file) override { _actualCodes = file.LanguageCodes(); }
    bool HasFontForCode(const std::string& code) const override { return _settingsChecker.HasFontForCode(code); }

private:
    const engine::Ref<ILanguageDetector> _languageDetector;
    const engine::Ref<CultureInfoConfig> _cultureInfoConfig;
    const LocalizationSettingsChecker _settingsChecker;
    std::vector<std::string> _actualCodes;
    bool _isInitialized = false;
};

}  // namespace quillora::localization
