/*
 * Decides whether the service's records can be used, from the leaves up: a tournament asks its
 * info and rows, and an info asks its trophies and avatars.
 */
#include "modules/tournaments/data/ServiceRecords.h"

#include "net/web/HeaderValidator.h"

namespace quillora::tournaments {

using namespace TournamentsHelper;

namespace {

constexpr int FurthestTimeZone = 12;

bool AreValid(const auto& records) {
    return std::ranges::all_of(records, [](const auto& record) { return record.IsValid(); });
}

}  // namespace

bool TournamentsResponseTournamentTrophyData::IsValid() const {
    return AwardResourceId != 0 && MaxPlace > 0 && IsLeaderboardTypeValid(Type) && IsTrophyTypeValid(Medal);
}

bool TournamentsResponseAvatarData::IsValid() const {
    return Id != 0 && MaxPlace >= 0 && MinScore >= 0 && IsLeaderboardTypeValid(BoardType) &&
           IsAvatarGiveTypeValid(GiveType);
}

bool TournamentsResponseTournamentInfoData::IsValid() const {
    // Trophies are required, but avatars may be missing, as AreValid is true for an empty list.
    return !Name.empty() && StartTime > 0 && StartTime < EndTime && !Trophies.empty() && AreValid(Trophies) &&
           AreValid(Avatars);
}

bool TournamentsResponseTournamentLeaderboardData::IsValid() const {
    return !U.empty() && std::min({Ms, Ts}) >= 0 && std::min({Mt, Tt}) >= 0;
}

bool TournamentsResponseTournamentData::IsValid() const {
    const bool hasPlayer = std::ranges::any_of(Scores, &TournamentsResponseTournamentLeaderboardData::P);
    // Widened to 64 bits first, since the lowest 32-bit value has no positive counterpart. Rows
    // are optional, but when there are some, one must be the player's.
    return !Uuid.empty() && std::abs(std::int64_t{TimeZone}) <= FurthestTimeZone && AreValid(InfoOptionalField) &&
           AreValid(Scores) && (Scores.empty() || hasPlayer);
}

void TournamentsResponseData::DropDamage() {
    using net::HeaderValidator, net::HeaderErrorType;
    // The uuid has to fit in a header. Without a tournament, clearing changes nothing.
    const bool canBeNamed = HeaderValidator::ValidateHeaderValue(GetLastTournamentUuid()) == HeaderErrorType::None;
    if (!canBeNamed) TournamentOptionalField.clear();
}

}  // namespace quillora::tournaments
