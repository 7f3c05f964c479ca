/*
 * Sets the text of the banner's button before the common banner is shown: a won book offers to be
 * opened, another one to be played. Without an event or a label, the text is left alone and the
 * banner is still shown.
 */
#include "modules/events_book_story/ui/EventsBookStoryBanner.h"

#include "modules/common/text/LabelText.h"
#include "modules/events_book_story/Constants.h"
#include "modules/events_book_story/EventsBookStoryController.h"
#include "modules/events_core/ui/components/EventBinding.h"

namespace quillora::book {

EventsBookStoryBanner::EventsBookStoryBanner() : StagesBanner(Constants::Type.Id, Constants::Keys().TimerKeys()) {}

stages::StagesController& EventsBookStoryBanner::Controller() const {
    return *EventsBookStoryController::Instance();
}

void EventsBookStoryBanner::Show(std::function<void()> onDone) {
    if (const stages::StagesEvent* ev = Ev(); ev && _buttonText) {
        std::string text;
        if (ev->Saved().IsWon) text = events::EventText("um_book_open", Constants::Type.Id, EventId());
        // Also serves a won book whose "open" text came back empty.
        if (text.empty()) text = events::EventText("um_book_play", Constants::Type.Id, EventId());
        modules::ShowShaped(*_buttonText, std::move(text));
    }
    StagesBanner::Show(std::move(onDone));
}

}  // namespace quillora::book
