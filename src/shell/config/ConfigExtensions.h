#pragma once

#include <map>

#include "core/time/DateTime.h"
#include "game/model/letters/PseudorandomConfig.h"
#include "shell/config/ConfigController.h"

namespace quillora::shell {

// Values of the remote configuration that need more than reading.

/// In seconds. One outside the accepted range counts as missing.
float GetMultiplayerUpdateInterval(const platform::IConfigController& config);

struct LessIgnoringCase {
    bool operator()(const std::string& a, const std::string& b) const;
};
using StartDates = std::map<std::string, core::DateTime, LessIgnoringCase>;
/// The first month of the daily challenge by locale, from "en-US:2024-03; de-DE:2024-05". Entries that make no sense
/// are passed over.
StartDates GetDailyChallengeStartDates(const platform::IConfigController* config);

/// What the play button says beneath its title; 0 for nothing.
int GetPlaybuttonMode(const platform::IConfigController& config);
inline bool IsPlaybuttonMode1(const platform::IConfigController& config) {
    return GetPlaybuttonMode(config) == 1;
}
inline bool IsPlaybuttonMode2(const platform::IConfigController& config) {
    return GetPlaybuttonMode(config) == 2;
}
inline bool IsPlaybuttonTitleEnabled(const platform::IConfigController& config) {
    return IsPlaybuttonMode1(config) || IsPlaybuttonMode2(config);
}

using game::GetPseudorandomLettersCount;
bool IsPseudorandomEnabled(const platform::IConfigController& config, game::LettersProviderType providerType);

}  // namespace quillora::shell
