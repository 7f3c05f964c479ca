/*
 * Flattens the configured language groups into one list of locales and answers lookups by index or
 * code from it. The main locale of a group comes before its variations, so an index follows the
 * order of the configuration. Questions about a whole group go back to the configuration, and the
 * device's language comes from the platform utilities, which are fetched only on initialization.
 */
#include "shell/locales/LocaleProvider.h"

#include "core/di/ProjectContext.h"
#include "localization/languages/Codes.h"

namespace quillora::shell {

LocaleProvider::LocaleProvider(engine::Ref<LocaleConfig> config) : _config(std::move(config)) {
    DependOn<platform::INimboUtils>();
    for (const auto& group : _config->LanguageGroups()) {
        Add(group.MainLocaleSettings);
        for (const auto& variation : group.LocaleVariations) Add(variation.LocaleSettings);
    }
}

void LocaleProvider::Add(const engine::Ref<LocaleSettings>& locale) {
    // Lookups by code stop at the first match, so a second locale with the same code could never
    // be found by it.
    if (GetIndexOfLocale(locale->Code) >= 0)
        throw std::invalid_argument("The locale " + locale->Code + " is listed twice");
    _supportedLocales.push_back(locale);
}

void LocaleProvider::OnInitialize() {
    _nimboUtils = core::ProjectContext::GetInstance<platform::INimboUtils>();
    SetInitialized();
}

std::vector<std::string> LocaleProvider::SupportedLocaleCodes() const {
    std::vector<std::string> codes;
    for (const auto& locale : _supportedLocales) codes.push_back(locale->Code);
    return codes;
}

platform::Language LocaleProvider::GetPreferredLanguage() const {
    const auto languages = _nimboUtils->GetDevicePreferredLanguages();
    // Only the first language of the device counts; the others aren't tried, even when the
    // configuration has no group for it.
    return languages.empty() ? _config->DefaultLanguage() : languages.front();
}

std::string LocaleProvider::GetLocaleByIndex(int index) const {
    // The signed size lets -1, the answer of GetIndexOfLocale for an unknown code, fail the range
    // check and give an empty string.
    return index >= 0 && index < std::ssize(_supportedLocales) ? _supportedLocales[index]->Code : "";
}

int LocaleProvider::GetIndexOfLocale(const std::string& code) const {
    for (int index = 0; index < std::ssize(_supportedLocales); ++index)
        if (_supportedLocales[index]->Code == code) return index;
    return -1;
}

const LocaleSettings& LocaleProvider::GetSettings(const std::string& code) const {
    const int index = GetIndexOfLocale(code);
    if (index < 0) throw std::out_of_range("There is no locale \"" + code + "\"");
    return *_supportedLocales[index];
}

std::vector<std::string> LocaleProvider::GetLocalesInLanguageGroup(const std::string& locale) const {
    for (const auto& group : _config->LanguageGroups())
        if (auto codes = group.GetLocalesInGroup(); localization::Contains(codes, locale)) return codes;
    return {};
}

}  // namespace quillora::shell
