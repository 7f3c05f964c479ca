#pragma once

#include "modules/events_book_story/EventsBookStoryController.h"
#include "modules/events_book_story/event/BookStoryEvent.h"
#include "modules/events_core/ui/components/EventBinding.h"
#include "player/BoardPlayer.h"
#include "player/LiveEvent.h"

/// For a reader of the story books.
namespace books {

using quillora::book::BookStoryEvent;
using quillora::book::EventsBookStoryController;

inline EventsBookStoryController& controller() {
    return *EventsBookStoryController::Instance();
}

/// None before it is known, and once it is gone.
inline BookStoryEvent* find(std::uint32_t id) {
    return EventsBookStoryController::Instance() ? controller().GetEvent(id) : nullptr;
}

/// Until its screen can open.
inline BookStoryEvent& waitUntilReady(GamePlayer& player, std::uint32_t id) {
    player.waitUntil("the event's packages", [&] { return find(id) && find(id)->IsCanShowFullUi(); }, 20);
    return *find(id);
}

/// In the menu, with no other event than this one, which has just begun. Answers its id; the invitation is about to
/// come.
inline std::uint32_t begin(GamePlayer& player, int days = 14, const char* event = "moon_clock") {
    const std::uint32_t id = beginEvent(player, event, days);
    waitUntilReady(player, id);
    return id;
}

inline std::string text(const char* key, std::uint32_t id) {
    return quillora::events::EventText(key, 103, id);
}

/// As somebody who has met a book before.
inline void skipTutorial() {
    auto& common = controller().SavedForAll();
    common.IsTutorialPopUpShown = common.IsTutorialHandShown = true;
    controller().Files().Type().Save();
}

/// On the menu.
inline void declineInvitation(GamePlayer& player, std::uint32_t id) {
    player.waitForScreen("g_promo_popup");
    player.tapText(text("events_promo_later", id));
    player.waitForScreen("main_screen");
}

/// On the menu.
inline void tapBanner(GamePlayer& player, std::uint32_t id, const char* button = "um_book_play") {
    tapEventBanner(player, text(button, id));
}

/// Reports so many levels as won, without playing them.
inline void complete(std::uint32_t id, int levels) {
    for (int i = 0; i < levels; ++i) controller().Levels().EventLevelCompleted(find(id)->PlayRequest(), 60, {}, {});
}

}  // namespace books
