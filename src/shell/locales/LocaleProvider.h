#pragma once

#include "game_data/ILocaleProvider.h"
#include "shell/locales/LocaleConfig.h"

namespace quillora::shell {

/// Tells which locales there are and which suits the device. The player's own choice is in the user profile.
class LocaleProvider : public core::VInitializeBase, public game::ILocaleProvider {
public:
    /// Throws when a locale is listed twice.
    explicit LocaleProvider(engine::Ref<LocaleConfig> config);

    /// In the order in which they are offered.
    const std::vector<engine::Ref<LocaleSettings>>& SupportedLocales() const { return _supportedLocales; }
    std::vector<std::string> SupportedLocaleCodes() const override;
    platform::Language GetPreferredLanguage() const;
    std::string GetPreferredLocale() const override { return _config->GetLocaleCode(GetPreferredLanguage()); }

    /// Empty outside the list.
    std::string GetLocaleByIndex(int index) const;
    /// -1 for an unknown one.
    int GetIndexOfLocale(const std::string& code) const;
    /// Throws `std::out_of_range` for an unknown one.
    const LocaleSettings& GetSettings(const std::string& code) const;
    std::vector<std::string> GetLocalesInLanguageGroup(const std::string& locale) const override;
    TutorialLevelSettings& GetTutorialLevelSettings(const std::string& locale) const {
        return *GetSettings(locale).TutorialLevelAndroid;
    }

protected:
    void OnInitialize() override;

private:
    void Add(const engine::Ref<LocaleSettings>& locale);

    engine::Ref<LocaleConfig> _config;
    std::vector<engine::Ref<LocaleSettings>> _supportedLocales;
    engine::Ref<platform::INimboUtils> _nimboUtils;

    REFLECT(LocaleProvider, (core::VInitializeBase, game::ILocaleProvider))
};

}  // namespace quillora::shell
