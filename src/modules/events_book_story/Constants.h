/*
 * Gathers the fixed data that makes a general stage event a book: the type record with its asset
 * names and switches, the text keys, the limits for chapters and two motion curves. The controller
 * hands the record to its base class and later reads the id, module and directory back through
 * `Type()`.
 */
#pragma once

#include "engine/motion/Ease.h"
#include "modules/events_stages/StagesType.h"
#include "modules/events_stages/ui/StagesUi.h"

namespace quillora::book {

struct Constants {
    // The named fields must keep the order in which `StagesType` declares them, and one left out
    // takes its default. The id is also the number by which the controller looks up the player's
    // segment, so changing it changes that lookup too.
    static constexpr stages::StagesType Type{.Id = 103,
                                             .Module = {"book", "1.7.3"},
                                             .Directory = "com.quillora.events.bookstory",
                                             .Switch = "events_book_story_enabled",
                                             .OldestPackages = "1.4.0",
                                             .Link = "storybook",
                                             .Assets = {.Banner = "EventsBookStoryBanner",
                                                        .Resources = "EventsBookStoryData",
                                                        .Texts = "EventsBookStoryLocalizationFiles",
                                                        .Themes = "EventsBookStoryThemesProvider"},
                                             .KeepsDropped = true,
                                             .NeedsDuration = true,
                                             .KeepsEndOfWon = true,
                                             .KeepsLevels = true,
                                             .SharesDefaultLevels = true,
                                             .ReportsAllMissing = true,
                                             .ReportsWinAtOnce = true,
                                             .RepeatsTimeout = true,
                                             .EndNeedsBalance = true};

    // Returned by value, so a caller may alter its set without touching another's.
    static stages::StagesKeys Keys() {
        return {.Title = "um_book_title",
                .TutorialTitle = "um_book_tutorial_title",
                .TutorialNext = "um_book_continue",
                .Ok = "um_book_ok",
                .PromoText = "um_book_promo_popup_text",
                .PlayNow = "um_book_play_now",
                .PromoWidgetText = "um_book_promo_widget_text",
                .WidgetButton = "um_book_to_event",
                .Timer = "um_book_timer_",
                .Colors = "um_event_bookstory"};
    }

    /// What is painted on a page is covered by so many pieces.
    static constexpr int PicturePiecesCount = 5;
    // One more than `PicturePiecesCount`: even in the shortest chapter, of 6 levels, each of the 5
    // pieces can have a level of its own, with one left over.
    static constexpr int MinLevelsInChapterCount = 6;

    // The control points of the `ease` curve in CSS: it gains speed early and slows down over a
    // long end.
    static constexpr engine::Ease DefaultCurve = engine::bezier(0.25f, 0.1f, 0.25f, 1);
    // Both control points lie level with their ends, at 0 and 1, so the motion starts and stops
    // softly. With the first as far along as 0.6, it sets off later than `DefaultCurve`.
    static constexpr engine::Ease CustomCurve = engine::bezier(0.6f, 0, 0.75f, 1);
};

}  // namespace quillora::book
