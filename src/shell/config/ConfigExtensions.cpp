/*
 * Reads values from the remote configuration and checks or parses them before the game uses them.
 * Unusable input leads to a default or is left out, so callers need no error handling for it.
 */
#include "shell/config/ConfigExtensions.h"

#include "localization/languages/Codes.h"

namespace quillora::shell {

using Params = ExtendedParams;

float GetMultiplayerUpdateInterval(const platform::IConfigController& config) {
    const float interval = ConfigController::GetOverrideConfigValue(config, Params::MultiplayerStateUpdateInterval,
                                                                    Params::MultiplayerStateUpdateIntervalDefaultValue);
    // Both bounds are accepted. With the range 2 to 900, a value of 1.5 gives the default 30 and
    // is not raised to 2.
    const bool accepted = interval >= Params::MultiplayerStateUpdateIntervalDefaultMinValue &&
                          interval <= Params::MultiplayerStateUpdateIntervalDefaultMaxValue;
    return accepted ? interval : Params::MultiplayerStateUpdateIntervalDefaultValue;
}

bool LessIgnoringCase::operator()(const std::string& a, const std::string& b) const {
    // Lowering both sides makes "en-US" and "EN-us" the same key, for lookups as well as for
    // inserts.
    return localization::ToLower(a) < localization::ToLower(b);
}

StartDates GetDailyChallengeStartDates(const platform::IConfigController* config) {
    if (!config) return {};
    const std::string text = ConfigController::GetOverrideConfigValue(*config, Params::DailyChallengeStartDate,
                                                                      Params::DailyChallengeStartDateDefaultValue);
    StartDates dates;
    for (const std::string& entry : localization::Split(text, ";")) {
        auto parts = localization::Split(entry, ":");
        // Empty pieces go before the count, so "en-US:2024-03:" still yields a locale and a month,
        // while "en-US" alone is skipped.
        std::erase(parts, "");
        if (parts.size() != 2) continue;
        if (const auto month = core::DateTime::ParseExact(localization::Trim(parts[1]), "yyyy-MM"))
            dates[std::string(localization::Trim(parts[0]))] = *month;
    }
    return dates;
}

int GetPlaybuttonMode(const platform::IConfigController& config) {
    return ConfigController::GetOverrideConfigValue(config, Params::PlayButtonTitleMode,
                                                    Params::PlayButtonTitleModeDefaultValue);
}

bool IsPseudorandomEnabled(const platform::IConfigController& config, game::LettersProviderType providerType) {
    // Only the easy refill ever has a count.
    return GetPseudorandomLettersCount(config, providerType) > 0 &&
           ConfigController::GetOverrideConfigValue(config, Params::PseudorandomRefillEasyEnabled,
                                                    Params::PseudorandomRefillEasyEnabledDefaultValue);
}

}  // namespace quillora::shell
