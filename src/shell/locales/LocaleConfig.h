#pragma once

#include <optional>

#include "platform/utils/NimboUtils.h"
#include "shell/locales/LocaleSettings.h"

namespace quillora::shell {

/// A language as it is written in certain countries.
struct LocaleVariationSettings {
    engine::Ref<shell::LocaleSettings> LocaleSettings;
    bool CanBeScreencasted = false;
    std::vector<std::string> Countries;

    REFLECT(LocaleVariationSettings, (), LocaleSettings, CanBeScreencasted, Countries)
};

/// The locales of one language.
struct LanguageGroupSettings {
    std::string Code;  ///< of the language
    bool IsDefault = false;
    engine::Ref<LocaleSettings> MainLocaleSettings;
    std::vector<LocaleVariationSettings> LocaleVariations;

    std::string GetLocale(const std::string& country) const;
    // The main one first.
    std::vector<std::string> GetLocalesInGroup() const;
    std::vector<std::string> GetLocalesForScreencast() const;

    REFLECT(LanguageGroupSettings, (), Code, IsDefault, MainLocaleSettings, LocaleVariations)
};

/// All locales that the game can be played in.
class LocaleConfig : public engine::Settings {
public:
    /// For a device that names none.
    const platform::Language& DefaultLanguage() const { return _defaultLanguage; }
    /// In the order in which they are offered.
    const std::vector<LanguageGroupSettings>& LanguageGroups() const { return _languageGroups; }
    /// A language that there isn't gets a locale of the default group. Throws when no group is that.
    std::string GetLocaleCode(const std::optional<platform::Language>& language) const;
    std::vector<std::string> LocalesForScreencast() const;

private:
    platform::Language _defaultLanguage;
    std::vector<LanguageGroupSettings> _languageGroups;

    REFLECT(LocaleConfig, (engine::Settings), _defaultLanguage, _languageGroups)
};

}  // namespace quillora::shell
