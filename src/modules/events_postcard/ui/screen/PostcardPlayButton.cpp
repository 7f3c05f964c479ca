/*
 * Chooses the button's label from where the postcard in front stands relative to the one being
 * played, and looks its key up in the event's texts.
 */
#include "modules/events_postcard/ui/screen/PostcardPlayButton.h"

#include "modules/events_postcard/PostcardController.h"
#include "ui/widgets/common/Texts.h"

namespace quillora::postcard {

void PostcardMultiTextButtonThreeStates::SetState(States state) {
    // None returns before the exchange, so the stored state survives it. A repeated state skips
    // the lookup.
    if (state == States::None || std::exchange(_state, state) == state) return;
    const std::string& key = state == States::Current ? _keyCurrent : state == States::GoNext ? _keyGoNext : _keyGoBack;
    const SubControllerLocalization& texts = PostcardController::Instance()->Localization();
    widgets::ShowText(*_text, texts.GetTranslation(_eventId, key, {.UseGeneralAsFallback = true}));
}

void PostcardPlayButton::SetCurrentIndex(int currentIndex) {
    // With a play index of 3, postcard 1 gives GoNext, 3 gives Current and 5 gives GoBack.
    if (currentIndex == _playIndex) return _localizedButton->SetState(States::Current);
    _localizedButton->SetState(currentIndex < _playIndex ? States::GoNext : States::GoBack);
}

}  // namespace quillora::postcard
