/*
 * Chooses the game's language once with the help of the detector and lists what the language files
 * offer. The lists are built anew at each call by Collect, which walks the files in their order
 * and lets a small function add what it wants from each. Nothing is sorted, and duplicates stay.
 */
#include "localization/texts/LocalizationTextFileProvider.h"

namespace quillora::localization {

LocalizationTextFileProvider::LocalizationTextFileProvider(engine::Ref<ILanguageDetector> languageDetector,
                                                           engine::Ref<ILocalizationFiles> localizationFiles,
                                                           engine::Ref<CultureInfoConfig> cultureInfoConfig,
                                                           LocalizationSettingsChecker settingsChecker)
    : LocalizationTextFileProviderBase(std::move(localizationFiles)),
      _languageDetector(std::move(languageDetector)),
      _cultureInfoConfig(std::move(cultureInfoConfig)),
      _settingsChecker(std::move(settingsChecker)) {}

void LocalizationTextFileProvider::Initialize() {
    // Set before the work, so a first call that throws isn't repeated either.
    if (std::exchange(_isInitialized, true)) return;
    ConfigureDefaultCode();
    ChooseLanguageOf(*_languageDetector);
}

std::string LocalizationTextFileProvider::GetSeparator(SeparatorType type) const {
    return _cultureInfoConfig ? _cultureInfoConfig->GetSeparator(_actualCode, type) : std::string();
}

namespace {

/// What `add` takes from each file, in their order.
template <class T, class Add>
std::vector<T> Collect(const std::vector<ILocalizationTextFile*>& files, Add add) {
    std::vector<T> all;
    // Seen as ILocalizationFile, a file offers its description but not CreateData, so no texts are
    // parsed for a list.
    for (const ILocalizationFile* file : files) add(all, *file);
    return all;
}

template <class T>
void Append(std::vector<T>& all, const std::vector<T>& more) {
    all.insert(all.end(), more.begin(), more.end());
}

}  // namespace

std::vector<std::string> LocalizationTextFileProvider::GetLanguagesList() const {
    // All codes of each file: one with a and b and one with c give a, b, c.
    return Collect<std::string>(Files(), [](auto& all, auto& file) { Append(all, file.LanguageCodes()); });
}
std::vector<std::string> LocalizationTextFileProvider::GetLanguagesListUnique() const {
    // One code per file, so those two give a and c when a is the first one's LanguageCode. Files
    // that share a code are both listed.
    return Collect<std::string>(Files(), [](auto& all, auto& file) { all.push_back(file.LanguageCode()); });
}
std::vector<LocalizationLanguage> LocalizationTextFileProvider::GetLanguages() const {
    return Collect<LocalizationLanguage>(Files(), [](auto& all, auto& file) { Append(all, file.Languages()); });
}
std::vector<LocalizationLanguage> LocalizationTextFileProvider::GetLanguagesUnique() const {
    // Each file needs at least one language, as at() throws on an empty list.
    return Collect<LocalizationLanguage>(Files(), [](auto& all, auto& file) { all.push_back(file.Languages().at(0)); });
}
std::vector<std::string> LocalizationTextFileProvider::GetAllFileCodes() const {
    return Collect<std::string>(Files(), [](auto& all, auto& file) { all.push_back(file.FileCode()); });
}

}  // namespace quillora::localization
