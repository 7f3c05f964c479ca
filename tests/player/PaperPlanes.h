#pragma once

#include "modules/events_core/types/Features.h"
#include "modules/events_paper_plane/PaperPlaneTournamentController.h"
#include "modules/events_paper_plane/ui/Looks.h"
#include "player/BoardPlayer.h"
#include "player/LiveEvent.h"

/// For a player of the paper planes.
namespace planes {

using quillora::paper_plane::PaperPlaneTournamentController;
using quillora::paper_plane::PaperPlaneTournamentEvent;

inline PaperPlaneTournamentController& controller() {
    return *PaperPlaneTournamentController::Instance();
}

/// None before it is known, and once it is gone.
inline PaperPlaneTournamentEvent* find(std::uint32_t id) {
    return PaperPlaneTournamentController::Instance() ? controller().Processor().GetEvent(id) : nullptr;
}

/// Until its screen can open.
inline PaperPlaneTournamentEvent& waitUntilReady(GamePlayer& player, std::uint32_t id) {
    player.waitUntil("the event's packages", [&] { return find(id) && find(id)->IsCanShowFullUi(); }, 20);
    return *find(id);
}

/// In the menu, with no other event than this one, which has just begun. Answers its id; the invitation is about to
/// come.
inline std::uint32_t begin(GamePlayer& player, int days = 9) {
    const std::uint32_t id = beginEvent(player, "sky_race", days);
    waitUntilReady(player, id);
    return id;
}

inline std::string text(const char* key, std::uint32_t id) {
    return quillora::paper_plane::TextOf(*find(id), key);
}

inline void declineInvitation(GamePlayer& player, std::uint32_t id) {
    player.waitForScreen("g_promo_popup");
    player.tapText(player.text("events_promo_later"));
    player.waitForScreen("main_screen");
}

/// On the menu.
inline void tapBanner(GamePlayer& player, std::uint32_t id, const char* button = "um_ppt_banner_play") {
    tapEventBanner(player, text(button, id));
}

/// Reports an ordinary level against the easy opponent, without playing it.
inline void reportLevel(bool isWon) {
    auto& levels = *controller().GetFeature<quillora::events::IEventTypeFeatureAnyLevels>();
    const quillora::events::AnyLevel level{.Id = "1", .Mode = 0, .Difficulty = 1};
    isWon ? levels.AnyLevelCompleted(level, {}) : levels.AnyLevelLose(level, {});
}

}  // namespace planes
