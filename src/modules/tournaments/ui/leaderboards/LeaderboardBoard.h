#pragma once

#include "engine/draw/Texture.h"
#include "modules/common/leaderboard/LeaderboardList.h"
#include "modules/tournaments/event/TournamentEvent.h"
#include "modules/tournaments/ui/gifts/LeaderboardPlayerEntryGiftPopover.h"

namespace quillora::tournaments {

class LeaderboardPlayerEntryView;

/// How a medal looks.
struct RankInfo {
    TrophyType Type = TrophyType::None;
    engine::Ref<engine::Sprite> Sprite;
    engine::Color Color{1, 1, 1, 1};

    REFLECT(RankInfo, (), Type, Sprite, Color)
};

class RanksInfo : public engine::Settings {
public:
    std::vector<RankInfo> Medals;

    REFLECT(RanksInfo, (engine::Settings), Medals)
};

/// The medal of a place.
struct RankLook {
    engine::Ref<engine::Sprite> Sprite;
    engine::Color Color;
    std::uint32_t MedalId = 0;

    /// By place, from 0.
    static std::vector<RankLook> Of(const std::vector<TrophyInfo>& trophies, const std::vector<RankInfo>& looks);
};

/// Base of what shows one leaderboard. Its rows ask it for what they show.
class LeaderboardBoard : public engine::Component {
public:
    const LeaderboardUserData& UserAt(int competitor) const { return Leaderboard().Data.at(competitor); }
    /// None for a place without a medal.
    const RankLook* LookOf(int place) const;
    PlacePrize PrizeOf(int place) const;
    /// The gifts are about to fly to their places.
    virtual bool AreGiftsAwaited() const { return false; }
    /// On the widget the rows have other colours.
    virtual bool IsWidget() const { return false; }

    void ShowPopover(const LeaderboardPlayerEntryGift& gift);
    void HidePopovers(bool animated);

protected:
    /// Takes over the rows and the prizes, as they are now.
    void TakeLeaderboard(const TournamentEvent& tournament, int index);
    bool HasLeaderboard() const { return _shown.has_value(); }
    const LeaderboardData& Leaderboard() const { return _shown->Leaderboard; }
    modules::LeaderboardList& List() const { return *_list; }
    LeaderboardPlayerEntryView* RowAt(int index) const;

private:
    engine::Ref<modules::LeaderboardList> _list;
    engine::Ref<RanksInfo> _ranksInfo;
    engine::Ref<LeaderboardPlayerEntryGiftPopover> _popover;  ///< may be absent

    struct Shown {
        LeaderboardData Leaderboard;
        std::vector<RankLook> Looks;
        std::vector<std::uint32_t> Avatars;  ///< by place
    };
    std::optional<Shown> _shown;

    REFLECT(LeaderboardBoard, (engine::Component), _list, _ranksInfo, _popover)
};

}  // namespace quillora::tournaments
