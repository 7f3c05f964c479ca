#pragma once

#include "engine/text/Label.h"
#include "modules/common/leaderboard/LeaderboardRow.h"
#include "modules/common/leaderboard/PlaceBadge.h"
#include "modules/tournaments/ui/avatars/PlayerAvatarView.h"
#include "modules/tournaments/ui/gifts/LeaderboardPlayerEntryGift.h"

namespace quillora::tournaments {

class LeaderboardBoard;
class LeaderboardUserData;

/// A player's row of a leaderboard: place, avatar, name, prize and score. The board that it stands on knows the
/// players.
class LeaderboardPlayerEntryView : public modules::LeaderboardRow {
public:
    void Show(const Entry& entry) override;
    engine::Motion ChangePlace(int place, bool fromNothing) override;
    /// The gift of another place comes, or this one's goes.
    engine::Motion ChangeGift(int place, bool fromNothing);
    /// Its list isn't shown any more.
    void OnHide();

    /// While the score counts up to the last one, the name keeps the room that this leaves.
    void SetScore(int current, int last);
    /// None without one.
    engine::Ref<LeaderboardPlayerEntryGift> Gift() const { return _gift->object().active() ? _gift : nullptr; }

protected:
    void onCreated() override;

private:
    const LeaderboardBoard& Board() const;
    bool IsHighlighted(int place) const;
    engine::Color TextColor(int place) const;
    /// The player's number is bold too, but not on its way.
    modules::PlaceBadge::Look BadgeOf(int place, bool isBold) const;
    void ShowAvatar(const LeaderboardUserData& user);
    /// From the right: the score, the star, the gift, and what is left is the name's.
    void LayOut();

    engine::Ref<modules::PlaceBadge> _rank;
    engine::Ref<engine::Label> _username, _scoreText;
    engine::Ref<engine::Graphic> _highlighter, _divider;
    engine::Ref<engine::RectTransform> _specialIcon;  ///< a star before the score, in games that count stars
    engine::Ref<LeaderboardPlayerEntryGift> _gift;
    float _nameStart = 68, _padding = 8;

    bool _isPlayer = false;
    std::string _widestScore;
    engine::Ref<PlayerAvatarView> _avatarView;
    std::pair<std::string, std::uint32_t> _avatarOf;
    modules::PictureLease _avatar;

    REFLECT(LeaderboardPlayerEntryView, (modules::LeaderboardRow), _rank, _username, _scoreText, _highlighter, _divider,
            _specialIcon, _gift, _nameStart, _padding)
};

}  // namespace quillora::tournaments
