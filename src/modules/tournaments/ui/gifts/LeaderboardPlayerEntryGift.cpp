/*
 * Shows the avatar that a place wins, with a loader until the picture arrives. Show and onEnabled
 * both lead to LoadAvatar, which hands its result to ShowPicture or tries again after a delay.
 * _prize.AvatarId says which picture is wanted, and late answers are checked against it. The
 * animations are returned to the caller, but any starting look is set at once.
 */
#include "modules/tournaments/ui/gifts/LeaderboardPlayerEntryGift.h"

#include "engine/base/WhileAlive.h"
#include "engine/draw/Image.h"
#include "engine/motion/Routine.h"
#include "engine/motion/Tween.h"
#include "modules/tournaments/event/TournamentsAvatarController.h"
#include "modules/tournaments/ui/Tournaments.h"
#include "modules/tournaments/ui/UiConstants.h"
#include "modules/tournaments/ui/leaderboards/LeaderboardBoard.h"

namespace quillora::tournaments {

void LeaderboardPlayerEntryGift::Show(const PlacePrize& prize, bool isVisible) {
    // Compared before _prize is replaced: the same avatar keeps its picture, another one clears
    // it.
    if (_prize.AvatarId != prize.AvatarId) ShowPicture({});
    _prize = prize;
    _canvasGroup->setAlpha(isVisible ? 1 : 0);
    rect().setScale(1);
    // Activation loads through onEnabled, so LoadAvatar is called directly only for an object that
    // is already active.
    if (!object().activeInHierarchy())
        object().setActive(true);
    else if (!_avatar)
        LoadAvatar();
}

void LeaderboardPlayerEntryGift::onEnabled() {
    _click = _button->onClick.subscribe(this, [this] { getInParents<LeaderboardBoard>()->ShowPopover(*this); });
    if (!_avatar) LoadAvatar();
}

void LeaderboardPlayerEntryGift::LoadAvatar() {
    const std::uint32_t avatarId = _prize.AvatarId;
    if (avatarId == 0) return;
    const auto show = [this, avatarId](modules::PictureLease avatar) {
        // The entry may have been given another prize while this picture was loading.
        if (avatarId == _prize.AvatarId) ShowPicture(std::move(avatar));
    };
    const auto retry = [this, avatarId] {
        // An inactive entry needs no retry, as onEnabled loads again.
        if (!isActiveAndEnabled()) return;
        start([this, avatarId]() -> engine::Routine {
            constexpr float RetryDelay = 5;
            co_await engine::seconds(RetryDelay);
            if (avatarId == _prize.AvatarId && !_avatar) LoadAvatar();
        });
    };
    Tournaments().AvatarController().LoadAvatar(avatarId, engine::whileAlive(this, show),
                                                engine::whileAlive(this, retry));
}

void LeaderboardPlayerEntryGift::ShowPicture(modules::PictureLease avatar) {
    _avatar = std::move(avatar);
    _avatarImage->setSprite(_avatar.Picture());
    _avatarImage->object().setActive(static_cast<bool>(_avatar));
    _loader->setActive(!_avatar);
}

engine::Motion LeaderboardPlayerEntryGift::CreateLandingAnimation() {
    constexpr float Duration = 0.3f, StartScale = 0.5f;
    rect().setScale(StartScale);
    // The scale's curve rises above its end: at its midpoint it reaches 1.25, so the scale is 0.5
    // + 0.5 * 1.25 = 1.125 before it settles at 1.
    return engine::sequence()
        .append(engine::fade(_canvasGroup, 1).over(Duration).ease(DefaultAnimationCurve))
        .insert(0, engine::scale(rect(), 1).over(Duration).ease(engine::bezier(0.25f, 1.5f, 0.65f, 1.5f)));
}

engine::Motion LeaderboardPlayerEntryGift::CreateStateAnimation(bool isOn, bool fromNothing,
                                                                std::function<void()> onSwitched) {
    constexpr float Duration = 0.3f, SmallScale = 0.8f;
    if (fromNothing) {
        _canvasGroup->setAlpha(0);
        rect().setScale(SmallScale);
    }
    auto all = engine::sequence();
    // Switching on activates the object and calls onSwitched before the fade, which would
    // otherwise be unseen; switching off does its part after it.
    if (isOn)
        all.call([this, onSwitched] {
            object().setActive(true);
            if (onSwitched) onSwitched();
        });
    all.append(engine::fade(_canvasGroup, isOn ? 1 : 0).over(Duration).ease(DefaultAnimationCurve));
    all.join(engine::scale(rect(), isOn ? 1 : SmallScale).over(Duration).ease(DefaultAnimationCurve));
    if (!isOn)
        all.call([this, onSwitched] {
            object().setActive(false);
            // The scale goes back to 1 for the next time the object is activated; the alpha stays
            // 0.
            rect().setScale(1);
            if (onSwitched) onSwitched();
        });
    return all;
}

}  // namespace quillora::tournaments
