/*
 * Turns the service's names and numbers into enum values, with None for those it doesn't
 * recognise.
 */
#include "modules/tournaments/data/Kinds.h"

namespace quillora::tournaments::TournamentsHelper {

LeaderboardType ParseLeaderboardType(std::string_view name) {
    return engine::enumValue<LeaderboardType>(name).value_or(LeaderboardType::None);
}

// Compares with NameOf, which lowers the first letter, so "gold" gives Gold but "Gold" gives None.
TrophyType ParseTrophyType(std::string_view name) {
    for (const TrophyType medal : Medals())
        if (NameOf(medal) == name) return medal;
    return TrophyType::None;
}

TournamentsAvatarGiveType ParseAvatarGiveType(std::int32_t value) {
    using enum TournamentsAvatarGiveType;
    const bool isKnown = value >= static_cast<int>(FirstPlace) && value <= static_cast<int>(MinScore);
    return isKnown ? static_cast<TournamentsAvatarGiveType>(value) : None;
}

}  // namespace quillora::tournaments::TournamentsHelper
