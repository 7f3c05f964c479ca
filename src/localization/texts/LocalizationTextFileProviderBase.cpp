/*
 * Turns a wish for a language, given as device languages or as loosely written codes, into one
 * current text file. Both ways try candidates in order and end in TrySetFile, which replaces the
 * current texts, languages and codes together. When no candidate works the default is tried, and
 * when that fails too the former state stays. The fallbacks read what ConfigureDefaultCode has
 * stored, so it must run before them.
 */
#include "localization/texts/LocalizationTextFileProviderBase.h"

#include "localization/languages/Codes.h"
#include "localization/languages/LocalizationFileSelector.h"

namespace quillora::localization {

// An empty list when the files are gone, so the searches below simply find nothing.
std::vector<ILocalizationTextFile*> LocalizationTextFileProviderBase::Files() const {
    return _localizationFiles ? _localizationFiles->Files() : std::vector<ILocalizationTextFile*>();
}

bool LocalizationTextFileProviderBase::AnyFileHasCode(std::string_view code) const {
    const auto files = Files();
    return std::any_of(files.begin(), files.end(), [&](auto* file) { return Contains(file->LanguageCodes(), code); });
}

void LocalizationTextFileProviderBase::ConfigureDefaultCode() {
    const auto files = Files();
    const auto file = std::find_if(files.begin(), files.end(), [](auto* one) { return one->IsDefault(); });
    if (file == files.end()) return;
    _defaultCode = (*file)->LanguageCode();
    _defaultLanguages = (*file)->Languages();
}

void LocalizationTextFileProviderBase::ParseLanguages(const std::vector<LocalizationLanguage>& languages) {
    if (!TrySetLanguages(languages)) TrySetLanguages(_defaultLanguages);
}

bool LocalizationTextFileProviderBase::TrySetLanguages(const std::vector<LocalizationLanguage>& languages) {
    const auto files = Files();
    // Stops at the first language whose file could be set. The font is checked before the file
    // creates its data, and front() needs a file that serves at least one code.
    return std::any_of(languages.begin(), languages.end(), [&](const LocalizationLanguage& language) {
        ILocalizationTextFile* file = LocalizationFileSelector::SelectPreferredFile(language, files);
        return file && HasFontForCode(file->LanguageCodes().front()) && TrySetFile(*file);
    });
}

void LocalizationTextFileProviderBase::ParseLanguageCodes(const std::vector<std::string>& codes) {
    for (const std::string& code : codes)
        if (const std::string fixed = FixCode(code); HasFontForCode(fixed) && TrySetCode(fixed)) return;
    // The default is the last resort, so it is tried without the font check.
    TrySetCode(_defaultCode);
}

bool LocalizationTextFileProviderBase::TrySetCode(const std::string& code) {
    const auto files = Files();
    return std::any_of(files.begin(), files.end(),
                       [&](auto* file) { return Contains(file->LanguageCodes(), code) && TrySetFile(*file); });
}

bool LocalizationTextFileProviderBase::TrySetFile(ILocalizationTextFile& file) {
    // The data comes first: if there is none, no current value has been touched.
    auto data = file.CreateData();
    if (!data) return false;
    _actualLocalizationData = std::move(*data);
    _actualLanguages = file.Languages();
    _actualCode = file.LanguageCode();
    _actualFileCode = file.FileCode();
    OnActualCodeSet(file);
    return true;
}

std::string LocalizationTextFileProviderBase::FormatLangCode(std::string_view code, std::vector<std::string>& parts) {
    // Only two parts enter the result: "zh-Hans-CN" gives "zhhans", while `parts` keeps all three.
    parts = Split(ToLower(code), " -_");
    return parts.size() > 1 ? parts[0] + parts[1] : parts[0];
}

std::string LocalizationTextFileProviderBase::FixCode(std::string_view code) const {
    std::vector<std::string> parts;
    const std::string whole = ParseLanguageCode(FormatLangCode(code, parts));
    // With no match for "ptxx", "pt" alone is tried.
    return whole.empty() ? ParseLanguageCode(parts[0]) : whole;
}

/// The code of a file that serves this code, or else of one whose code begins with it.
std::string LocalizationTextFileProviderBase::ParseLanguageCode(std::string_view code) const {
    // Exact matches in all files go before beginnings, so a file that serves "pt" wins over an
    // earlier one with "ptbr".
    const auto files = Files();
    for (ILocalizationTextFile* file : files)
        for (const std::string& served : file->LanguageCodes())
            if (Trim(served) == code) return file->LanguageCode();
    for (ILocalizationTextFile* file : files)
        for (const std::string& own : Split(ToLower(file->LanguageCode()), ","))
            if (Trim(own).starts_with(code)) return file->LanguageCode();
    return {};
}

void LocalizationTextFileProviderBase::TryUpdateLanguageCode(const std::string& code) {
    // The code is compared as written, so another spelling of the current one passes and sets its
    // file anew.
    if (code.empty() || code == _actualCode) return;
    for (ILocalizationTextFile* file : Files()) file->UnloadFiles();
    ParseLanguageCodes({code});
}

bool LocalizationTextFileProviderBase::TryGetValueByKey(std::string_view key, std::string& value) const {
    const TextsByKey& texts = _actualLocalizationData.LocalizationDictionary;
    const auto text = texts.find(key);
    // A miss clears `value` too. The result, not an empty text, tells whether the key exists.
    value = text == texts.end() ? std::string() : text->second;
    return text != texts.end();
}

}  // namespace quillora::localization
