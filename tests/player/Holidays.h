#pragma once

#include "modules/events_core/ui/components/EventBinding.h"
#include "modules/events_preparation/EventPreparationController.h"
#include "modules/events_preparation/event/PreparationEvent.h"
#include "modules/events_preparation/ui/screen/EventPreparationScreenView.h"
#include "player/BoardPlayer.h"
#include "player/LiveEvent.h"

/// For a player of the holiday event.
namespace holidays {

using quillora::preparation::EventPreparationController;
using quillora::preparation::PreparationEvent;

inline EventPreparationController& controller() {
    return *EventPreparationController::Instance();
}

/// None before it is known, and once it is gone.
inline PreparationEvent* find(std::uint32_t id) {
    return EventPreparationController::Instance() ? controller().GetEvent(id) : nullptr;
}

/// Until its screen can open.
inline PreparationEvent& waitUntilReady(GamePlayer& player, std::uint32_t id) {
    player.waitUntil("the event's packages", [&] { return find(id) && find(id)->IsCanShowFullUi(); });
    return *find(id);
}

inline std::string text(const char* key, std::uint32_t id) {
    return quillora::events::EventText(key, 101, id);
}

/// As somebody who has met a holiday before, from the invitation that stands over the menu.
inline void declineInvitation(GamePlayer& player, std::uint32_t id) {
    player.waitForScreen("g_promo_popup");
    find(id)->SavedForAll().IsTutorialPopUpShown = find(id)->SavedForAll().IsPlayButtonPressed = true;
    find(id)->SaveForAll();
    player.tapText(text("events_promo_later", id));
    player.waitForScreen("main_screen");
}

/// In the menu, with no other event than this one, which has just begun and whose invitation is about to come. Answers
/// its id.
inline std::uint32_t begin(GamePlayer& player, int days = 12, const char* event = "treehouse") {
    const std::uint32_t id = beginEvent(player, event, days);
    waitUntilReady(player, id);
    return id;
}

/// The same, with the invitation declined.
inline std::uint32_t start(GamePlayer& player, int days = 12, const char* event = "treehouse") {
    const std::uint32_t id = begin(player, days, event);
    declineInvitation(player, id);
    return id;
}

/// On the menu.
inline void tapBanner(GamePlayer& player, std::uint32_t id) {
    tapEventBanner(player, text("um_holiday_banner_play", id));
}

/// On the event's screen, which first shows what was won.
inline void waitForControls(GamePlayer& player) {
    player.waitUntil(
        "the screen's controls",
        [&] {
            const auto* view = player.find<quillora::preparation::EventPreparationScreenView>();
            return view && view->ActionButton().isInteractable();
        },
        60);
}

/// On the event's screen.
inline void play(BoardPlayer& player, std::uint32_t id) {
    waitForControls(player);
    player.tapText(text("um_holiday_play", id));
    player.waitForTurn();
}

/// Reports so many levels as won, without playing them.
inline void complete(std::uint32_t id, int levels) {
    for (int i = 0; i < levels; ++i) controller().Levels().EventLevelCompleted(find(id)->PlayRequest(), 60, {}, {});
}

}  // namespace holidays
