#include "modules/tournaments/data/Kinds.h"

namespace quillora::tournaments::TournamentsHelper {

LeaderboardType ParseLeaderboardType(std::string_view name) {
    return engine::enumValue<LeaderboardType>(name).value_or(LeaderboardType::None);
}

std::vector<TrophyType> Medals() {
    std::vector<TrophyType> medals;
    for (const auto& [name, type] : enumMembers(static_cast<TrophyType*>(nullptr)))
        if (type != TrophyType::None) medals.push_back(type);
    return medals;
}

TrophyType ParseTrophyType(std::string_view name) {
    for (const TrophyType medal : Medals())
        if (NameOf(medal) == name) return medal;
    return TrophyType::None;
}

std::string NameOf(TrophyType type) {
    if (type == TrophyType::None) return "";
    std::string name(engine::enumName(type));
    if (!name.empty()) name.front() = static_cast<char>(std::tolower(name.front()));
    return name;
}

TournamentsAvatarGiveType ParseAvatarGiveType(std::int32_t value) {
    using enum TournamentsAvatarGiveType;
    const bool isKnown = value >= static_cast<int>(FirstPlace) && value <= static_cast<int>(MinScore);
    return isKnown ? static_cast<TournamentsAvatarGiveType>(value) : None;
}

}  // namespace quillora::tournaments::TournamentsHelper
