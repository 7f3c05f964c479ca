#pragma once

#include "engine/draw/Image.h"
#include "engine/motion/Motion.h"
#include "engine/ui/Canvas.h"
#include "modules/tournaments/ui/gifts/LeaderboardPlayerEntryGift.h"

namespace quillora::tournaments {

/// A press on such a button only closes the popover, and doesn't close the window as well.
class TournamentsLeaderboardsModalWindowCloseButtonTag : public engine::Component {
    REFLECT(TournamentsLeaderboardsModalWindowCloseButtonTag, (engine::Component))
};

/// Lies over the whole window while the popover is open. A press closes that, and still reaches the button beneath.
class LeaderboardPlayerEntryGiftPopoverCloseButton : public engine::Component, public engine::PointerDownHandler {
public:
    engine::Event<> OnPressed;

    void onPointerDown(const engine::PointerEvent& event) override;

private:
    REFLECT(LeaderboardPlayerEntryGiftPopoverCloseButton, (engine::Component))
};

/// One picture of the popover, and what turns until it is there.
class LeaderboardPlayerEntryGiftPopoverPicture : public engine::Component {
public:
    void Show(modules::PictureLease picture) {
        _picture = std::move(picture);
        _image->setSprite(_picture.Picture());
        _image->object().setActive(static_cast<bool>(_picture));
        _loader->setActive(!_picture);
    }

private:
    engine::Ref<engine::Image> _image;
    engine::Ref<engine::Object> _loader;
    modules::PictureLease _picture;

    REFLECT(LeaderboardPlayerEntryGiftPopoverPicture, (engine::Component), _image, _loader)
};

/// Says what is in a gift: the avatar and, for some places, the medal. A board has one; it goes by itself.
class LeaderboardPlayerEntryGiftPopover : public engine::Component {
public:
    void Show(const LeaderboardPlayerEntryGift& gift);
    void Hide(bool animated);

private:
    using Picture = LeaderboardPlayerEntryGiftPopoverPicture;

    void LoadPictures(const PlacePrize& prize);
    void LayOut(bool hasMedal);
    engine::Motion MoveTo(float alpha, float y) const;

    engine::Ref<engine::RectTransform> _card, _arrow;
    engine::Ref<engine::CanvasGroup> _canvasGroup;
    engine::Ref<LeaderboardPlayerEntryGiftPopoverCloseButton> _closeButton;
    engine::Ref<Picture> _avatar, _medal;
    float _paddingAvatar = 12, _paddingMedal = 15;
    float _positionY = 64.1f;  ///< of the card, above the gift's middle
    float _edge = 8;           ///< that the card keeps from its parent's right side

    engine::Vec2 _place;  ///< of the card when it is open
    PlacePrize _prize;
    engine::Animation _sequence{this};

    REFLECT(LeaderboardPlayerEntryGiftPopover, (engine::Component), _card, _arrow, _canvasGroup, _closeButton, _avatar,
            _medal, _paddingAvatar, _paddingMedal, _positionY, _edge)
};

}  // namespace quillora::tournaments
