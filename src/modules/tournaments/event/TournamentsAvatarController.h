#pragma once

#include "modules/common/pictures/PictureLease.h"
#include "modules/tournaments/GameContracts.h"
#include "modules/tournaments/event/TournamentEvent.h"

namespace quillora::tournaments {

/// The avatars of a game that has some: as prizes, and beside the names. Without any there are no prizes, and nothing
/// is loaded, claimed or worn.
///
/// A view keeps the lease of the avatar that it shows. Pictures are shared between views, and given back with the last
/// lease.
class TournamentsAvatarController : public engine::Tracked {
public:
    using OnLoaded = std::function<void(modules::PictureLease)>;

    explicit TournamentsAvatarController(engine::Ref<IPlayerAvatarController> avatars) : _avatars(std::move(avatars)) {}

    bool HasAvatars() const {
        return _avatars && _avatars->AreAvatarsEnabled() && _avatars->AreSpecialAvatarsEnabled();
    }
    /// Fetches the prizes of the tournament ahead, each once in a run.
    void CacheAvatars(const TournamentEvent& tournament);

    engine::TemplateOf<PlayerAvatarView> GetAvatarViewPrefab() const;
    engine::Ref<engine::Sprite> GetDefaultAvatarSprite() const;
    int GetUserStage(const std::string& userName, bool isPlayer) const;
    /// Calls one of the two, perhaps at once.
    void LoadAvatar(std::uint32_t avatarId, OnLoaded onSuccess, std::function<void()> onFailure);
    /// Of somebody in a leaderboard. Without a picture there is no call.
    void LoadAvatar(const std::string& userName, bool isPlayer, std::uint32_t avatarId, OnLoaded onSuccess);

    /// That the leaderboard offers; none without one.
    const TournamentsAvatarInfo* TryGetAvatarForLeaderboard(const TournamentEvent& tournament,
                                                            LeaderboardType type) const;
    /// The same, if the place, from 0, wins it.
    const TournamentsAvatarInfo* TryGetAvatarToReceiveForUser(const TournamentEvent& tournament, LeaderboardType type,
                                                              int rank) const;
    void ClaimAvatar(std::uint32_t avatarId) const;
    void SetAvatar(std::uint32_t avatarId) const;

private:
    struct Shared {
        engine::Ref<engine::Sprite> Picture;
        int Leases = 0;
    };

    modules::PictureLease Lease(std::uint32_t avatarId, engine::Ref<engine::Sprite> picture);

    const engine::Ref<IPlayerAvatarController> _avatars;
    std::vector<std::uint32_t> _cachedSpecialAvatars;  ///< in the order in which they were first seen
    std::map<std::uint32_t, Shared> _loaded;

    REFLECT(TournamentsAvatarController, (engine::Tracked))
};

}  // namespace quillora::tournaments
