#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Reflect.h"

namespace quillora::tournaments {

enum class LeaderboardType : std::int32_t {
    None,
    total_score,  ///< all of the player's levels together
    max_score     ///< the best single level
};
ENUM_NAMES(LeaderboardType, None, total_score, max_score)

enum class TrophyType : std::int32_t { None, Gold, Silver, Bronze, Copper };
ENUM_NAMES(TrophyType, None, Gold, Silver, Bronze, Copper)

enum class TournamentsAvatarGiveType : std::int32_t { None, FirstPlace, PrizePlace, MinScore };
ENUM_NAMES(TournamentsAvatarGiveType, None, FirstPlace, PrizePlace, MinScore)

namespace TournamentsHelper {

/// The best first.
std::vector<TrophyType> Medals();

// The names that the service uses. Others, also in another letter case, are `None`.
LeaderboardType ParseLeaderboardType(std::string_view name);
TrophyType ParseTrophyType(std::string_view name);
TournamentsAvatarGiveType ParseAvatarGiveType(std::int32_t value);
std::string NameOf(TrophyType type);

}  // namespace TournamentsHelper

}  // namespace quillora::tournaments
