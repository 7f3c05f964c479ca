/*
 * Opens a card beside a tapped gift, keeps it for five seconds and closes it again. `Show` stores
 * the prize and sizes the card before placing it, then starts the timed animation and asks for the
 * pictures last, since their callbacks compare against the stored prize. The timer and a press
 * both end in `Hide`, which plays on the same `_sequence`. The close button raises its event first
 * and then hands the press on itself.
 */
#include "modules/tournaments/ui/gifts/LeaderboardPlayerEntryGiftPopover.h"

#include "engine/base/WhileAlive.h"
#include "engine/input/HitTest.h"
#include "engine/motion/Tween.h"
#include "modules/tournaments/event/TournamentsAvatarController.h"
#include "modules/tournaments/event/TournamentsAwardsController.h"
#include "modules/tournaments/ui/Tournaments.h"

namespace quillora::tournaments {

namespace {

constexpr float Duration = 0.3f, ShownFor = 5, Distance = 8;
constexpr engine::Ease Curve = engine::bezier(0.23f, 1.56f, 0.57f, 1.24f);

}  // namespace

void LeaderboardPlayerEntryGiftPopoverCloseButton::onPointerDown(const engine::PointerEvent& event) {
    OnPressed.raise();
    for (const engine::Graphic* graphic : engine::graphicsAt(event.position)) {
        // Its own graphics are passed over, or the search would end at the button that covers the
        // rest.
        if (graphic->object().isChildOf(object())) continue;
        const auto* control = graphic->getInParents<engine::Control>();
        if (!control) return;  // whatever lies further below is covered
        if (!control->get<TournamentsLeaderboardsModalWindowCloseButtonTag>())
            for (engine::ClickHandler* handler : control->object().all<engine::ClickHandler>())
                handler->onPointerClick(event);
        return;
    }
}

void LeaderboardPlayerEntryGiftPopover::Show(const LeaderboardPlayerEntryGift& gift) {
    object().setActive(true);
    _prize = gift.Prize();
    LayOut(_prize.MedalId != 0);
    const engine::Vec2 middle = rect().localPoint(gift.rect().worldPoint(gift.rect().rectangle().center()));
    // Holds the card's right edge `_edge` inside the parent: with xMax 180 and a width of 120, x
    // is at most 112. A gift at 150 then gets its arrow 38 right of the card's middle.
    const float x = std::min(middle.x, rect().rectangle().xMax() - _edge - _card->width() / 2);
    const float half = _card->height() / 2;
    // With the gift at 200 and a card 80 high, the top would be at 304.1. If yMax is 300, the card
    // goes below instead, to 135.9.
    const bool hasRoomAbove = middle.y + _positionY + half <= rect().rectangle().yMax();
    _place = {x,
              hasRoomAbove ? middle.y + _positionY : std::max(middle.y - _positionY, rect().rectangle().yMin() + half)};
    const float side = hasRoomAbove ? 0 : 1;  // of the card, on which the gift is
    _arrow->setAnchors({0.5f, side}, {0.5f, side});
    _arrow->setAnchoredPosition({middle.x - x, 0});
    _card->setAnchoredPosition({_place.x, _place.y - Distance});
    _canvasGroup->setAlpha(0);
    _closeButton->object().setActive(true);
    // `Show` can run again while the popover is open, and handlers would pile up without this.
    _closeButton->OnPressed.clear();
    _closeButton->OnPressed.subscribe(this, [this] { Hide(true); });
    _sequence.play(engine::sequence()
                       .append(engine::fade(_canvasGroup, 1).over(Duration).ease(engine::outBack))
                       .join(engine::move(_card, _place).over(Duration).ease(Curve))
                       .wait(ShownFor)
                       .onCompleted([this] { Hide(true); }));
    LoadPictures(_prize);
}

void LeaderboardPlayerEntryGiftPopover::LoadPictures(const PlacePrize& prize) {
    _avatar->Show({});
    _medal->Show({});
    const auto showIn = [this, prize](engine::Ref<Picture> target) {
        return engine::whileAlive(this, [this, prize, target](modules::PictureLease picture) {
            // A picture may arrive after the popover has closed or moved on to another gift; it is
            // dropped then.
            if (prize == _prize && object().active()) target->Show(std::move(picture));
        });
    };
    Tournaments().AvatarController().LoadAvatar(prize.AvatarId, showIn(_avatar), nullptr);
    if (prize.MedalId != 0)
        Tournaments().AwardsController().LoadMedalSprite(prize.MedalId, awards::AwardResourceType::Thumbnail,
                                                         showIn(_medal));
}

void LeaderboardPlayerEntryGiftPopover::LayOut(bool hasMedal) {
    const float avatar = _avatar->rect().width(), medal = _medal->rect().width();
    _medal->object().setActive(hasMedal);
    // An avatar of 80 alone gives 80 + 24 = 104; with a medal of 40 it is 80 + 12 + 40 + 30 = 162.
    _card->setWidth(avatar + (hasMedal ? _paddingAvatar + medal + 2 * _paddingMedal : 2 * _paddingAvatar));
}

void LeaderboardPlayerEntryGiftPopover::Hide(bool animated) {
    if (!object().active()) return;
    const auto finish = [this] {
        _avatar->Show({});
        _medal->Show({});
        object().setActive(false);
    };
    // Goes at once, so that presses during the fade reach the window directly.
    _closeButton->object().setActive(false);
    if (!animated) {
        _sequence.stop();
        return finish();
    }
    _sequence.play(engine::sequence()
                       .append(engine::fade(_canvasGroup, 0).over(Duration).ease(engine::outCubic))
                       .join(engine::move(_card, {_place.x, _place.y - Distance}).over(Duration).ease(Curve))
                       .onCompleted(finish));
}

}  // namespace quillora::tournaments
