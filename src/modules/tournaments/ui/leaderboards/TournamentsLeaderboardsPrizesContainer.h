#pragma once

#include <array>

#include "engine/draw/Image.h"
#include "engine/motion/Tween.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"
#include "modules/common/pictures/PictureLease.h"
#include "modules/tournaments/event/LeaderboardData.h"
#include "modules/tournaments/ui/avatars/LazyPicture.h"

namespace quillora::tournaments {

/// One place of the podium.
class LeaderboardPrizesElement : public engine::Component {
public:
    /// `hasGift`: the place wins an avatar.
    void Show(const LeaderboardUserData& user, bool hasGift);
    void Hide();
    /// The same size for all three: of the longest name.
    float GetFontSize() const;
    void SetFontSize(float size) { _name->setFontSize(_isPlayer ? _largestName : size); }

    engine::CanvasGroup& Group() const { return *_canvasGroup; }
    bool IsPlayer() const { return _isPlayer; }
    /// A light passes over it.
    engine::Motion CreateFlareAnimation() const;

private:
    void ShowAvatar(const LeaderboardUserData& user);

    engine::Ref<engine::CanvasGroup> _canvasGroup;
    engine::Ref<engine::Object> _giftBox;
    engine::Ref<engine::Image> _avatar, _avatarBackground;
    engine::Ref<engine::Label> _name, _score;
    engine::Ref<engine::Object> _specialIcon;  ///< a star before the score, in games that count stars
    engine::Ref<engine::Object> _borderImage;  ///< around the player
    engine::Ref<engine::RectTransform> _flare;
    float _smallestName = 9, _largestName = 15;

    bool _isPlayer = false;
    std::pair<std::string, std::uint32_t> _avatarOf;
    modules::PictureLease _picture;

    REFLECT(LeaderboardPrizesElement, (engine::Component), _canvasGroup, _giftBox, _avatar, _avatarBackground, _name,
            _score, _specialIcon, _borderImage, _flare, _smallestName, _largestName)
};

/// The podium above a leaderboard, with its first three.
class TournamentsLeaderboardsPrizesContainer : public engine::Component {
public:
    static constexpr int Count = 3;
    struct Place {
        LeaderboardUserData User;
        bool HasGift = false;
    };
    using Podium = std::vector<Place>;

    /// Places that nobody has stay empty.
    void Show(const Podium& podium);
    /// They go, and come back in a new order; with a flare for the player, who has moved up.
    engine::Motion CreatePrizesAnimation(const Podium& podium, bool needFlare);

    /// Fits it to the screen, and to a game with or without avatars.
    void ConfigureView();
    void OnHide();

private:
    std::array<engine::Ref<LeaderboardPrizesElement>, Count> _prizesElements;  ///< gold, silver, bronze
    std::vector<engine::Ref<LazyPicture>> _pictures;
    float _preferredSize = 359;

    REFLECT(TournamentsLeaderboardsPrizesContainer, (engine::Component), _prizesElements, _pictures, _preferredSize)
};

}  // namespace quillora::tournaments
