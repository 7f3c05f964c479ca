/*
 * Converts the service's records of medals and avatars, on offer or won, into typed values. Names
 * and numbers go through the parsers, so an unknown one becomes None instead of stopping the
 * conversion. Claim times become local dates.
 */
#include "modules/tournaments/event/Prizes.h"

#include "modules/tournaments/data/Times.h"

namespace quillora::tournaments {

using namespace TournamentsHelper;

TrophyInfo TrophyInfo::Create(const TournamentsResponseTournamentTrophyData& trophy) {
    // The values are matched to the members by position, so their order must follow the
    // declaration.
    return {ParseTrophyType(trophy.Medal), trophy.MaxPlace, trophy.AwardResourceId};
}

AchievementInfo AchievementInfo::Create(const TournamentsResponseTournamentAchievementData& achievement) {
    return {Times::ConvertFromUnixTimestamp(achievement.ClaimedAt), ParseTrophyType(achievement.Medal),
            ParseLeaderboardType(achievement.Type), achievement.Award, achievement.Trophy};
}

TournamentsAvatarInfo TournamentsAvatarInfo::Create(const TournamentsResponseAvatarData& avatar) {
    return {avatar.Id, ParseLeaderboardType(avatar.BoardType), avatar.MaxPlace, avatar.MinScore,
            ParseAvatarGiveType(avatar.GiveType)};
}

bool TournamentsAvatarInfo::IsAvailableFor(int place) const {
    // Places count from 0, so a MaxPlace of 3 covers places 0, 1 and 2. FirstPlace ignores
    // MaxPlace, and a MinScore avatar is never available by place.
    if (GiveType == TournamentsAvatarGiveType::PrizePlace) return place < MaxPlace;
    return GiveType == TournamentsAvatarGiveType::FirstPlace && place == 0;
}

TournamentsAchievementAvatarInfo TournamentsAchievementAvatarInfo::Create(
    const TournamentsResponseAchievementAvatarData& avatar) {
    return {avatar.Id, ParseLeaderboardType(avatar.BoardType), Times::ConvertFromUnixTimestamp(avatar.ClaimedAt),
            ParseAvatarGiveType(avatar.GiveType)};
}

std::string TournamentsAchievementAvatarInfo::Text() const {
    return fmt::format("Id: {}, BoardType: {}, ClaimedDate: {}, GiveType: {}", Id, engine::enumName(BoardType),
                       ClaimedDate.Format("yyyy-MM-dd HH:mm:ss"), engine::enumName(GiveType));
}

}  // namespace quillora::tournaments
