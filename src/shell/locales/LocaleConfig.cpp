/*
 * Picks a locale code for a device language and lists the locales that a group or the whole
 * configuration offers. The language selects a group, then the country selects one of its
 * variations, with the group's main locale as the last resort.
 */
#include "shell/locales/LocaleConfig.h"

#include "core/extensions/Unicode.h"
#include "localization/languages/Codes.h"

namespace quillora::shell {

bool LocaleSettings::IsRareLetter(char16_t letter) const {
    return extensions::ToUtf16(RareLetters).find(letter) != std::u16string::npos;
}

std::string LanguageGroupSettings::GetLocale(const std::string& country) const {
    // The first variation that lists the country wins, so order matters if two share one.
    for (const auto& variation : LocaleVariations)
        if (localization::Contains(variation.Countries, country)) return variation.LocaleSettings->Code;
    return MainLocaleSettings->Code;
}

std::vector<std::string> LanguageGroupSettings::GetLocalesInGroup() const {
    std::vector codes = {MainLocaleSettings->Code};
    for (const auto& variation : LocaleVariations) codes.push_back(variation.LocaleSettings->Code);
    return codes;
}

std::vector<std::string> LanguageGroupSettings::GetLocalesForScreencast() const {
    // The main locale is included without a test; `CanBeScreencasted` is asked of variations only.
    std::vector codes = {MainLocaleSettings->Code};
    for (const auto& variation : LocaleVariations)
        if (variation.CanBeScreencasted) codes.push_back(variation.LocaleSettings->Code);
    return codes;
}

std::string LocaleConfig::GetLocaleCode(const std::optional<platform::Language>& language) const {
    const auto fallback = std::ranges::find(_languageGroups, true, &LanguageGroupSettings::IsDefault);
    // Checked before the language is looked at, so a missing default group throws even when the
    // language has a group.
    if (fallback == _languageGroups.end()) throw std::logic_error(name() + " has no default language group");
    if (!language) return fallback->MainLocaleSettings->Code;
    const auto group = std::ranges::find(_languageGroups, language->Code, &LanguageGroupSettings::Code);
    // An unknown language still uses its country within the default group, and may get a variation
    // there.
    return (group == _languageGroups.end() ? fallback : group)->GetLocale(language->Country);
}

std::vector<std::string> LocaleConfig::LocalesForScreencast() const {
    std::vector<std::string> codes;
    for (const auto& group : _languageGroups)
        std::ranges::copy(group.GetLocalesForScreencast(), std::back_inserter(codes));
    return codes;
}

}  // namespace quillora::shell
