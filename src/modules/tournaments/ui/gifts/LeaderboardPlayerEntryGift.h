#pragma once

#include "engine/motion/Motion.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "modules/common/pictures/PictureLease.h"
#include "modules/tournaments/event/Prizes.h"

namespace engine {
class Image;
}

namespace quillora::tournaments {

/// What a place of a leaderboard wins besides its number. An id of 0 is none.
struct PlacePrize {
    std::uint32_t AvatarId = 0, MedalId = 0;

    friend bool operator==(const PlacePrize&, const PlacePrize&) = default;
};

/// The box beside a place that wins an avatar. A tap tells what is in it.
class LeaderboardPlayerEntryGift : public engine::Component {
public:
    /// A hidden one is on its way: it keeps its room, and `CreateLandingAnimation` shows it.
    void Show(const PlacePrize& prize, bool isVisible);
    void Hide() { object().setActive(false); }
    const PlacePrize& Prize() const { return _prize; }

    /// None until it has come.
    engine::Ref<engine::Sprite> Avatar() const { return _avatar.Picture(); }
    engine::Motion CreateLandingAnimation();
    /// For another place: the box comes or goes. `onSwitched`: it takes room now.
    engine::Motion CreateStateAnimation(bool isOn, bool fromNothing, std::function<void()> onSwitched);

protected:
    void onEnabled() override;
    void onDisabled() override { _click.end(); }

private:
    void LoadAvatar();
    void ShowPicture(modules::PictureLease avatar);

    engine::Ref<engine::Button> _button;
    engine::Ref<engine::Image> _avatarImage;
    engine::Ref<engine::Object> _loader;
    engine::Ref<engine::CanvasGroup> _canvasGroup;

    PlacePrize _prize;
    modules::PictureLease _avatar;
    engine::Subscription _click;

    REFLECT(LeaderboardPlayerEntryGift, (engine::Component), _button, _avatarImage, _loader, _canvasGroup)
};

}  // namespace quillora::tournaments
