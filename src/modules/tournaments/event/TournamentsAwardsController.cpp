/*
 * Passes won medals and avatars on to the systems that own them, and asks for medal thumbnails
 * before they are needed. A medal is claimed with the awards manager and then reported through
 * `_onReward` as an already collected event award; an avatar goes to the avatar controller.
 * Nothing here remembers what was handed out, so the caller has to make sure that each result is
 * applied once.
 */
#include "modules/tournaments/event/TournamentsAwardsController.h"

#include "core/extensions/Dates.h"
#include "modules/tournaments/event/TournamentsAvatarController.h"

namespace quillora::tournaments {

namespace {

awards::AwardEvent CreateAward(const AchievementInfo& achievement) {
    awards::AwardEvent award;
    award.id = achievement.Id;
    award.award_type = awards::AwardType::Event;
    award.state = awards::AwardState::Accepted;
    award.received_timestamp = extensions::ToSecondsPrecision(achievement.ClaimedDate);
    award.award_id = achievement.AwardResourceId;
    award.EventState = awards::AwardEventState::Collected;
    award.EventType = awards::AwardEventType::Tournaments;
    return award;
}

}  // namespace

// The medal is claimed before `_onReward` runs, so whoever hears of it comes after the claim. An
// entry needs both an award resource and a medal; one without either is skipped and the rest go
// on.
void TournamentsAwardsController::ApplyAchievements(const std::vector<AchievementInfo>& achievements) {
    for (const AchievementInfo& achievement : achievements) {
        if (achievement.AwardResourceId == 0 || achievement.Medal == TrophyType::None) continue;
        _awards.ClaimAward({achievement.AwardResourceId, awards::AwardType::Event, true});
        _onReward(CreateAward(achievement));
    }
}

// In a game without avatars the claims end in `ClaimAvatar`, which then does nothing.
void TournamentsAwardsController::ApplyAchievedAvatars(const std::vector<TournamentsAchievementAvatarInfo>& avatars) {
    for (const TournamentsAchievementAvatarInfo& avatar : avatars)
        if (avatar.Id != 0 && avatar.GiveType != TournamentsAvatarGiveType::None) _avatars.ClaimAvatar(avatar.Id);
}

// A silent tournament is never shown, so its pictures aren't worth fetching. Resource id 0 means
// that there is no picture to ask for.
void TournamentsAwardsController::TryLoadTrophyAssets(const TournamentEvent& tournament) {
    if (tournament.Silent()) return;
    for (const auto type : {LeaderboardType::total_score, LeaderboardType::max_score})
        for (const TrophyInfo& trophy : tournament.AvailableTrophies(type))
            if (trophy.AwardResourceId != 0)
                _awards.CacheSprite(trophy.AwardResourceId, awards::AwardResourceType::Thumbnail);
}

}  // namespace quillora::tournaments
