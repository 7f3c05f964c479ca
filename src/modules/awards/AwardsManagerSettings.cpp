/*
 * Finds the crown settings for a medal type and builds the two service addresses from configured
 * hosts and fixed paths.
 */
#include "modules/awards/AwardsManagerSettings.h"

#include "modules/awards/Constants.h"

namespace quillora::awards {

bool CrownAwardSettings::TryGetSettingsByMedalType(MedalSubType subType, CrownSettings& settings) const {
    const auto found = std::ranges::find(_crowns, subType, &CrownSettings::CrownType);
    // A miss resets the output to defaults, so nothing from an earlier lookup lingers.
    settings = found == _crowns.end() ? CrownSettings() : *found;
    return found != _crowns.end();
}

// Nothing is put between host and path, so any separator must be in one of them.
std::string AwardsManagerSettings::UpServerUrl() const {
    return _upServerHost + Constants::UpServerPath;
}

std::string AwardsManagerSettings::AwardsServerUrl() const {
    return _awardsServerHost + Constants::AwardsServerPath;
}

}  // namespace quillora::awards
