#pragma once

#include "modules/events_book_story/event/BookStoryEvent.h"
#include "modules/events_core/ui/popups/SliderPages.h"

namespace quillora::book {

/// What the screen is opened with.
struct EventsBookStoryScreenUiSettings {
    engine::Ref<BookStoryEvent> Event;
    std::vector<engine::Ref<engine::Sprite>> StoryPictures;  ///< by chapter
    std::vector<engine::TemplateOf<events::CommonTutorialSliderPage>> TutorialPages;
    std::optional<int> SortingOrder;  ///< among the game's canvases; without it the window's own
    std::string Placement;            ///< where it was opened from; for reports only
    bool IsOpenedFromBanner = false;
    bool IsOpenedFromWidget = false;  ///< back leads to the game-end window instead of to the start screen
    bool IsPageFlipBySwipeEnabled = true;
    std::function<void()> OnUnload;
};

}  // namespace quillora::book
