#pragma once

#include "localization/texts/LocalizationFiles.h"

namespace quillora::localization {

/// Chooses one of several language files and holds its texts.
class LocalizationTextFileProviderBase : public engine::Tracked {
public:
    /// "pt-BR", "PT_br" and "pt br" give "ptbr"; `parts` are what the code consists of.
    static std::string FormatLangCode(std::string_view code, std::vector<std::string>& parts);

protected:
    /// Once the files are gone, the current texts stay and there is nothing to change to.
    explicit LocalizationTextFileProviderBase(engine::Ref<ILocalizationFiles> localizationFiles)
        : _localizationFiles(std::move(localizationFiles)) {}

    std::vector<ILocalizationTextFile*> Files() const;
    bool AnyFileHasCode(std::string_view code) const;

    void ConfigureDefaultCode();
    /// The first of a device's languages that can be shown, else the default one.
    void ParseLanguages(const std::vector<LocalizationLanguage>& languages);
    /// The same by codes as others write them.
    void ParseLanguageCodes(const std::vector<std::string>& codes);
    /// Changes to another language. Nothing happens when it is the current one or the code is empty.
    void TryUpdateLanguageCode(const std::string& code);
    bool TryGetValueByKey(std::string_view key, std::string& value) const;

    /// Another file has become the current one.
    virtual void OnActualCodeSet(const ILocalizationFile&) {}
    virtual bool HasFontForCode(const std::string&) const { return true; }

    const engine::Ref<ILocalizationFiles> _localizationFiles;
    std::string _actualCode, _defaultCode, _actualFileCode;
    std::vector<LocalizationLanguage> _actualLanguages, _defaultLanguages;
    LocalizationData _actualLocalizationData;

private:
    bool TrySetLanguages(const std::vector<LocalizationLanguage>& languages);
    bool TrySetCode(const std::string& code);
    bool TrySetFile(ILocalizationTextFile& file);
    std::string FixCode(std::string_view code) const;
    std::string ParseLanguageCode(std::string_view code) const;
};

}  // namespace quillora::localization
