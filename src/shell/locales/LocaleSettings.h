#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/draw/Texture.h"
#include "shell/tutorial/TutorialSettings.h"

namespace quillora::shell {

struct Locales {
    static constexpr char EnUs[] = "en-US", EnGb[] = "en-GB", FrFr[] = "fr-FR", DeDe[] = "de-DE";
};

/// Of the daily challenge.
struct DcLocaleSettings {
    bool IsEnabled = false;
    std::string AvailabilityParameterName;  ///< a key of the remote configuration
    bool AvailabilityParameterDefaultValue = false;
    int InstallDateYear = 0, InstallDateMonth = 0;

    REFLECT(DcLocaleSettings, (), IsEnabled, AvailabilityParameterName, AvailabilityParameterDefaultValue,
            InstallDateYear, InstallDateMonth)
};

/// Of one kind of live event.
struct EventLocaleSettings {
    std::uint32_t EventType = 0;
    bool Enabled = false;
    std::string AvailabilityParameterName;  ///< a key of the remote configuration
    std::uint32_t BalanceVariableId = 0;

    REFLECT(EventLocaleSettings, (), EventType, Enabled, AvailabilityParameterName, BalanceVariableId)
};

struct EventsCoreLocaleSettings {
    std::vector<EventLocaleSettings> EventsSettings;

    /// None when the locale has no such event.
    const EventLocaleSettings* FindEventSettings(std::uint32_t eventType) const {
        const auto found = std::ranges::find(EventsSettings, eventType, &EventLocaleSettings::EventType);
        return found == EventsSettings.end() ? nullptr : &*found;
    }

    REFLECT(EventsCoreLocaleSettings, (), EventsSettings)
};

/// How a locale is offered to the player.
struct MeLocaleSettings {
    engine::Ref<engine::Sprite> FlagSprite;
    std::string LanguageNameLocalizationKey;

    REFLECT(MeLocaleSettings, (), FlagSprite, LanguageNameLocalizationKey)
};

/// What differs from locale to locale, apart from texts and levels. One file each in "assets/locales".
class LocaleSettings : public engine::Settings {
public:
    std::string Code;
    EventsCoreLocaleSettings EventsCoreSettings;
    bool IsMultiplayerEnabled = false;
    DcLocaleSettings DcSettings;
    engine::Ref<TutorialLevelSettings> TutorialLevelIos, TutorialLevelAndroid;
    MeLocaleSettings MeSettings;
    std::string RareLetters;  ///< one after the other: "JQXZ"

    bool IsRareLetter(char16_t letter) const;

    REFLECT(LocaleSettings, (engine::Settings), Code, EventsCoreSettings, IsMultiplayerEnabled, DcSettings,
            TutorialLevelIos, TutorialLevelAndroid, MeSettings, RareLetters)
};

}  // namespace quillora::shell
