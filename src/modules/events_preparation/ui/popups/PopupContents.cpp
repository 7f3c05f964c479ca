/*
 * Shows the award picture of the popup's event, going from a loading sign to either the picture or
 * the no-internet sign. Each enabling starts over and requests the sprite again.
 */
#include "modules/events_preparation/ui/popups/PopupContents.h"

#include "engine/base/WhileAlive.h"
#include "engine/motion/Routine.h"
#include "modules/events_core/services/GameServices.h"
#include "modules/events_preparation/EventPreparationController.h"
#include "modules/events_preparation/event/PreparationEvent.h"

namespace quillora::preparation {

void EventPreparationAwardsPopupContent::onEnabled() {
    _loading->setActive(true);
    _noInternet->setActive(false);
    _image->object().setActive(false);
    start([this]() -> engine::Routine {
        co_await engine::nextFrame();  // by then the content knows its event
        const auto controller = EventPreparationController::Instance();
        const auto* ev = controller->GetEvent(object().get<events::CommonFinishPopupContent>()->EventId());
        // An unknown event ends like a failed load, so the loading sign doesn't stay up forever.
        if (!ev) co_return Show({});
        controller->CoreInitializationData().Awards->GetAwardSprite(
            ev->AwardId(), engine::whileAlive(this, [this](modules::PictureLease award) { Show(std::move(award)); }));
    });
}

void EventPreparationAwardsPopupContent::Show(modules::PictureLease award) {
    // The lease is kept as a member for as long as the image shows its picture, and released on
    // destruction.
    _award = std::move(award);
    _loading->setActive(false);
    _noInternet->setActive(!_award);
    _image->object().setActive(static_cast<bool>(_award));
    if (_award) _image->setSprite(_award.Picture());
}

}  // namespace quillora::preparation
