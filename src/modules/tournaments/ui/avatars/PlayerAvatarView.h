#pragma once

#include "engine/draw/Image.h"
#include "engine/object/RectTransform.h"
#include "modules/tournaments/ui/ThemeSettingTournaments.h"
#include "ui/framework/themes/ThemeManager.h"

namespace quillora::tournaments {

/// A player's avatar, and its plate. `isEmpty`: the picture of those who have none.
inline void ShowAvatar(engine::Image& avatar, engine::Graphic& plate, engine::Ref<engine::Sprite> picture,
                       bool isEmpty) {
    using enum TournamentsThemeColorsKey;
    avatar.setSprite(std::move(picture));
    avatar.setColor(ui::ThemeManager::GetColorStatic(isEmpty ? tn_player_empty_avatar : tn_player_avatar));
    plate.setColor(ui::ThemeManager::GetColorStatic(isEmpty ? tn_player_empty_avatar_inner_background
                                                            : tn_player_avatar_inner_background));
}

/// Base of the avatars beside the names in a leaderboard. A game may have one of its own.
class PlayerAvatarView : public engine::Component {
public:
    /// At first, and for as long as no picture comes. `stage` is how far the game says that this player has come.
    virtual void Init(int stage, engine::Ref<engine::Sprite> defaultAvatar, bool isPlayer) {}
    virtual void SetAvatar(engine::Ref<engine::Sprite> avatar, bool isPlayer) {}
    /// The leaderboard isn't shown any more. `Init` comes again before it is.
    virtual void OnHide() {}

private:
    REFLECT(PlayerAvatarView, (engine::Component))
};

class PlayerAvatarViewDefault : public PlayerAvatarView {
public:
    void Init(int stage, engine::Ref<engine::Sprite> defaultAvatar, bool isPlayer) override {
        Show(std::move(defaultAvatar), isPlayer, true);
    }
    void SetAvatar(engine::Ref<engine::Sprite> avatar, bool isPlayer) override {
        Show(std::move(avatar), isPlayer, false);
    }

private:
    void Show(engine::Ref<engine::Sprite> picture, bool isPlayer, bool isEmpty) {
        ShowAvatar(*_avatarImage, *_innerBackgroundImage, std::move(picture), isEmpty);
        const float margin = isPlayer ? 1 : 0;  // for the ring around the player's own
        _content->fillParent({margin, margin, margin, margin});
    }

    engine::Ref<engine::RectTransform> _content;
    engine::Ref<engine::Image> _avatarImage, _innerBackgroundImage;

    REFLECT(PlayerAvatarViewDefault, (PlayerAvatarView), _content, _avatarImage, _innerBackgroundImage)
};

}  // namespace quillora::tournaments
