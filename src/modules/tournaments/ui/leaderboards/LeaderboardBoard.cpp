/*
 * Keeps a snapshot of one leaderboard together with the medal and the avatar prize of its places,
 * and answers the rows' questions from it. `TakeLeaderboard` replaces the whole snapshot and has
 * to run before any lookup, because the lookups read `_shown` without a check.
 */
#include "modules/tournaments/ui/leaderboards/LeaderboardBoard.h"

#include "modules/tournaments/event/TournamentsAvatarController.h"
#include "modules/tournaments/ui/Tournaments.h"
#include "modules/tournaments/ui/leaderboards/LeaderboardPlayerEntryView.h"

namespace quillora::tournaments {

std::vector<RankLook> RankLook::Of(const std::vector<TrophyInfo>& trophies, const std::vector<RankInfo>& looks) {
    std::vector<RankLook> places;
    for (const TrophyInfo& trophy : trophies) {
        const auto look = std::ranges::find(looks, trophy.TrophyType, &RankInfo::Type);
        if (look == looks.end()) continue;
        // `MaxPlace` counts from 1 and is the last place of a trophy: limits of 1, 2 and 10 fill
        // the indices 0, 1 and 2 to 9. The trophies have to come in rising order for this.
        while (static_cast<int>(places.size()) < trophy.MaxPlace)
            places.push_back({look->Sprite, look->Color, trophy.AwardResourceId});
    }
    return places;
}

void LeaderboardBoard::TakeLeaderboard(const TournamentEvent& tournament, int index) {
    const LeaderboardData& board = tournament.Leaderboards().at(index);
    _shown = Shown{board, RankLook::Of(tournament.AvailableTrophies(board.Type), _ranksInfo->Medals), {}};
    const auto& avatars = Tournaments().AvatarController();
    for (int place = 0; place < static_cast<int>(board.Data.size()); ++place) {
        const auto* avatar = avatars.TryGetAvatarToReceiveForUser(tournament, board.Type, place);
        if (!avatar) break;  // prizes go to the first ones
        _shown->Avatars.push_back(avatar->Id);
    }
}

// The pointer leads into the snapshot, so it must not be kept beyond the next `TakeLeaderboard`.
const RankLook* LeaderboardBoard::LookOf(int place) const {
    return place >= 0 && place < static_cast<int>(_shown->Looks.size()) ? &_shown->Looks[place] : nullptr;
}

// A place without an avatar reports no medal here either, even if `LookOf` finds one.
PlacePrize LeaderboardBoard::PrizeOf(int place) const {
    if (place < 0 || place >= static_cast<int>(_shown->Avatars.size())) return {};
    const RankLook* look = LookOf(place);
    return {.AvatarId = _shown->Avatars[place], .MedalId = look ? look->MedalId : 0};
}

LeaderboardPlayerEntryView* LeaderboardBoard::RowAt(int index) const {
    return static_cast<LeaderboardPlayerEntryView*>(_list->RowAt(index));
}

void LeaderboardBoard::ShowPopover(const LeaderboardPlayerEntryGift& gift) {
    if (_popover) _popover->Show(gift);
}
void LeaderboardBoard::HidePopovers(bool animated) {
    if (_popover) _popover->Hide(animated);
}

}  // namespace quillora::tournaments
