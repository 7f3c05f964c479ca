/*
 * Holds the book as plain data: its chapters with their state, picture and levels, and the place
 * the player has reached on the open page. The helpers answer from these fields alone, and some of
 * them need at least one page.
 */
#pragma once

#include "engine/draw/Texture.h"
#include "modules/events_book_story/balance/SegmentBalance.h"

namespace quillora::book {

enum class EventsBookStoryPageState { Locked, InProgress, Finished };
ENUM_NAMES(EventsBookStoryPageState, Locked, InProgress, Finished)

/// One chapter.
struct EventsBookStoryPageData {
    int Index = 0;
    EventsBookStoryPageState State = EventsBookStoryPageState::Locked;
    engine::Ref<engine::Sprite> PictureSprite;
    std::vector<LevelBalance> Levels;

    int LevelsCount() const { return static_cast<int>(Levels.size()); }
};

/// The book, open at one of its pages.
struct EventsBookStoryPagesData {
    std::vector<EventsBookStoryPageData> Pages;
    int OpenPageIndex = 0;
    int CurrentLevelIndexOnPage = 0;  ///< of the level that is played next
    float CurrentLevelProgress = 0;   ///< of that level, from 0 to 1

    // An index outside the list throws std::out_of_range.
    const EventsBookStoryPageData& OpenPage() const { return Pages.at(OpenPageIndex); }
    int PagesCount() const { return static_cast<int>(Pages.size()); }
    bool HasReachedUpBorder(int pageIndex) const { return pageIndex >= PagesCount() - 1; }
    bool HasReachedLowBorder(int pageIndex) const { return pageIndex == 0; }
    // Judges by the last page alone, and the list must not be empty.
    bool HasFinishedAllPages() const { return Pages.back().State == EventsBookStoryPageState::Finished; }
    bool IsCurrentPageFinishedOrLocked() const { return OpenPage().State != EventsBookStoryPageState::InProgress; }
    /// -1 when all are finished.
    int GetPageInProgressIndex() const {
        // Takes the first match and returns the Index stored in the page, not its place in the
        // list, so the two must agree wherever the result is used to look up a page.
        const auto found =
            std::ranges::find(Pages, EventsBookStoryPageState::InProgress, &EventsBookStoryPageData::State);
        return found == Pages.end() ? -1 : found->Index;
    }
};

}  // namespace quillora::book
