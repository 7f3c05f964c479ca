#pragma once

#include <functional>

#include "modules/awards/AwardsManager.h"
#include "modules/tournaments/event/TournamentEvent.h"

namespace quillora::tournaments {

class TournamentsAvatarController;

/// Hands a tournament's prizes to the player.
class TournamentsAwardsController {
public:
    using OnReward = std::function<void(const awards::AwardEvent&)>;

    TournamentsAwardsController(awards::AwardsManager& awards, const TournamentsAvatarController& avatars,
                                OnReward onReward)
        : _awards(awards), _avatars(avatars), _onReward(std::move(onReward)) {}

    /// Those that name no medal are left out.
    void ApplyAchievements(const std::vector<AchievementInfo>& achievements);
    void ApplyAchievedAvatars(const std::vector<TournamentsAchievementAvatarInfo>& avatars);

    /// Fetches the pictures of the medals on offer ahead.
    void TryLoadTrophyAssets(const TournamentEvent& tournament);
    /// There is no call without a picture. It stays for as long as its lease is kept.
    void LoadMedalSprite(std::uint32_t awardId, awards::AwardResourceType type,
                         std::function<void(modules::PictureLease)> onLoaded) {
        _awards.ProvideSprite(awardId, type, std::move(onLoaded));
    }

private:
    awards::AwardsManager& _awards;
    const TournamentsAvatarController& _avatars;
    const OnReward _onReward;
};

}  // namespace quillora::tournaments
