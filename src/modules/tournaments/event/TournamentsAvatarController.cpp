/*
 * Lets the tournament screens load, share, claim and wear avatars through the game's own avatar
 * controller, and turns to harmless defaults when the game has none. Loaded pictures are counted
 * by avatar id in `_loaded`: `Lease` adds a holder, and the lease's release callback takes it away
 * and gives the picture back after the last one. Pictures of the player, or of somebody without a
 * known avatar id, stay out of that table and are released one by one. Prizes are looked up in the
 * tournament itself.
 */
#include "modules/tournaments/event/TournamentsAvatarController.h"

#include "engine/base/WhileAlive.h"
#include "modules/tournaments/Constants.h"

namespace quillora::tournaments {

// The list grows over all tournaments of the run and is passed on whole, but only when it has
// grown. With 3 and 5 known and 5 and 8 on offer, it becomes 3, 5, 8 and is passed; a second call
// with the same tournament does nothing.
void TournamentsAvatarController::CacheAvatars(const TournamentEvent& tournament) {
    if (!HasAvatars()) return;
    const std::size_t before = _cachedSpecialAvatars.size();
    for (const auto type : {LeaderboardType::None, LeaderboardType::total_score, LeaderboardType::max_score})
        for (const TournamentsAvatarInfo& avatar : tournament.AvailableAvatars(type))
            if (!std::ranges::count(_cachedSpecialAvatars, avatar.Id)) _cachedSpecialAvatars.push_back(avatar.Id);
    if (_cachedSpecialAvatars.size() > before) _avatars->CacheAvatars(_cachedSpecialAvatars);
}

engine::TemplateOf<PlayerAvatarView> TournamentsAvatarController::GetAvatarViewPrefab() const {
    return HasAvatars() ? _avatars->AvatarViewPrefab() : engine::TemplateOf<PlayerAvatarView>();
}

engine::Ref<engine::Sprite> TournamentsAvatarController::GetDefaultAvatarSprite() const {
    return HasAvatars() ? _avatars->DefaultAvatarSprite() : nullptr;
}

int TournamentsAvatarController::GetUserStage(const std::string& userName, bool isPlayer) const {
    return HasAvatars() ? _avatars->GetUserStage(userName, isPlayer) : 0;
}

// Each call counts one holder and must be matched by one release of the returned lease. If two
// views ask for avatar 7 before it has loaded, the first answer stores its picture with a count of
// 1. The second answer's picture, if it is another one, is given back at once, the count becomes
// 2, and both views show the first.
modules::PictureLease TournamentsAvatarController::Lease(std::uint32_t avatarId, engine::Ref<engine::Sprite> picture) {
    Shared& shared = _loaded[avatarId];
    if (shared.Leases > 0 && shared.Picture != picture) _avatars->ReleaseAvatar(picture);  // two views asked at once
    if (shared.Leases++ == 0) shared.Picture = std::move(picture);
    return {shared.Picture, engine::whileAlive(this, [this, avatarId](engine::Sprite*) {
                const auto held = _loaded.find(avatarId);
                if (--held->second.Leases > 0) return;
                // This tests the controller itself and not `HasAvatars`, so pictures are still
                // given back if avatars were switched off after loading.
                if (_avatars) _avatars->ReleaseAvatar(held->second.Picture);
                _loaded.erase(held);
            })};
}

void TournamentsAvatarController::LoadAvatar(std::uint32_t avatarId, OnLoaded onSuccess,
                                             std::function<void()> onFailure) {
    if (!HasAvatars()) return onFailure();
    // A picture that some view holds is leased again without a load, and the callback then runs
    // before this method returns.
    if (const auto loaded = _loaded.find(avatarId); loaded != _loaded.end())
        return onSuccess(Lease(avatarId, loaded->second.Picture));
    const auto onLoaded = [=, this](bool isSuccess, engine::Ref<engine::Sprite> picture) {
        // Success without a picture counts as failure, so a lease made here holds a picture.
        if (!isSuccess || !picture) return onFailure();
        onSuccess(Lease(avatarId, picture));
    };
    _avatars->LoadAvatar(avatarId, engine::whileAlive(this, onLoaded));
}

void TournamentsAvatarController::LoadAvatar(const std::string& userName, bool isPlayer, std::uint32_t avatarId,
                                             OnLoaded onSuccess) {
    // No callback runs here or after a failed load, so the view has to show something by itself
    // until a picture comes.
    if (!HasAvatars()) return;
    // The player may have changed avatars since.
    const auto loaded = isPlayer || avatarId == 0 ? _loaded.end() : _loaded.find(avatarId);
    if (loaded != _loaded.end()) return onSuccess(Lease(avatarId, loaded->second.Picture));
    const auto onLoaded = [=, this](bool isSuccess, engine::Ref<engine::Sprite> picture) {
        if (!isSuccess || !picture) return;
        if (!isPlayer && avatarId != 0) return onSuccess(Lease(avatarId, picture));
        // This lease belongs to one view alone. It holds its own reference to the avatar
        // controller instead of `this`, so the picture can be given back even after this object is
        // gone.
        onSuccess({picture, [avatars = _avatars](engine::Sprite* shown) {
                       if (avatars) avatars->ReleaseAvatar(shown);
                   }});
    };
    _avatars->LoadAvatar(userName, isPlayer, avatarId, engine::whileAlive(this, onLoaded));
}

// The result points into the tournament's own list, so use it at once and don't keep it past the
// tournament or a change of its prizes.
const TournamentsAvatarInfo* TournamentsAvatarController::TryGetAvatarForLeaderboard(const TournamentEvent& tournament,
                                                                                     LeaderboardType type) const {
    const auto& avatars = tournament.AvailableAvatars(type);
    return HasAvatars() && !avatars.empty() ? &avatars.front() : nullptr;
}

// Only the leaderboard's first avatar is considered: a place that misses it gets null, even if a
// later avatar in the list would suit.
const TournamentsAvatarInfo* TournamentsAvatarController::TryGetAvatarToReceiveForUser(
    const TournamentEvent& tournament, LeaderboardType type, int rank) const {
    const TournamentsAvatarInfo* avatar = TryGetAvatarForLeaderboard(tournament, type);
    return avatar && avatar->IsAvailableFor(rank) ? avatar : nullptr;
}

void TournamentsAvatarController::ClaimAvatar(std::uint32_t avatarId) const {
    if (HasAvatars()) _avatars->ClaimAvatar(avatarId, Module.Name);
}

void TournamentsAvatarController::SetAvatar(std::uint32_t avatarId) const {
    if (HasAvatars()) _avatars->SetAvatar(avatarId);
}

}  // namespace quillora::tournaments
