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

// In this header, as the service uses them and nothing else of the module.
/// The best first.
inline std::vector<TrophyType> Medals() {
    std::vector<TrophyType> medals;
    for (const auto& [name, type] : enumMembers(static_cast<TrophyType*>(nullptr)))
        if (type != TrophyType::None) medals.push_back(type);
    return medals;
}
/// By which the service calls it.
inline std::string NameOf(TrophyType type) {
    if (type == TrophyType::None) return "";
    std::string name(engine::enumName(type));
    if (!name.empty()) name.front() = static_cast<char>(std::tolower(name.front()));
    return name;
}

// The names that the service uses. Others, also in another letter case, are `None`.
LeaderboardType ParseLeaderboardType(std::string_view name);
TrophyType ParseTrophyType(std::string_view name);
TournamentsAvatarGiveType ParseAvatarGiveType(std::int32_t value);
inline bool IsLeaderboardTypeValid(std::string_view name) {
    return ParseLeaderboardType(name) != LeaderboardType::None;
}
inline bool IsTrophyTypeValid(std::string_view name) {
    return ParseTrophyType(name) != TrophyType::None;
}
inline bool IsAvatarGiveTypeValid(std::int32_t value) {
    return ParseAvatarGiveType(value) != TournamentsAvatarGiveType::None;
}

}  // namespace TournamentsHelper

}  // namespace quillora::tournaments
