#pragma once

#include "modules/events_postcard/PostcardController.h"
#include "player/BoardPlayer.h"
#include "player/LiveEvent.h"

/// For a player of the postcard event.
namespace postcards {

using quillora::postcard::PostcardController;
using quillora::postcard::PostcardEvent;

/// Before the start: the services are up, and their only event is one that begins after so many hours and asks for no
/// levels first. Answers its id.
inline std::uint32_t schedule(GamePlayer& player, int days = 14, int inHours = 0) {
    player.setServices(GamePlayer::Services::Up);
    player.services().liveOps().suspendSchedule();
    return player.services().liveOps().start("owl_post", player.date().AddHours(inHours), days);
}

inline PostcardController& controller() {
    return *PostcardController::Instance();
}

/// None before it is known, and once it is gone.
inline PostcardEvent* find(std::uint32_t id) {
    return PostcardController::Instance() ? controller().Processor().GetEvent(id) : nullptr;
}

/// Until its screen can open.
inline PostcardEvent& waitUntilReady(GamePlayer& player, std::uint32_t id) {
    player.waitUntil("the event's packages", [&] { return find(id) && find(id)->IsCanShowFullUi(); });
    return *find(id);
}

/// On the menu.
inline void tapBanner(GamePlayer& player) {
    tapEventBanner(player, player.text("um_postcard_banner_play"));
}

/// As somebody who has met an event before.
inline void skipTutorial() {
    controller().CommonData().SetFlag(quillora::postcard::PostcardCommonFlags::TutorialShown);
}

/// For the first level of the current postcard that isn't complete.
inline quillora::events::EventPlayRequest nextLevel(PostcardEvent& ev) {
    ev.Progress().GetStageLevelProgressDatas(ev.Progress().CurrentStageIndex());
    return ev.Progress().GetNextLevels(1).at(0);
}

/// Reports so many levels as won, without playing them. Only the last one is still to be watched.
inline void complete(PostcardEvent& ev, int levels) {
    for (int i = 0; i < levels; ++i) controller().Levels().EventLevelCompleted(nextLevel(ev), 60, {}, {});
}

/// From the first turn of one of its levels, in one move, until the game-end window is left.
inline void winLevel(BoardPlayer& player) {
    player.skipToLastMove(5);
    player.playToEnd();
    player.tapText(player.text("dc_banner_continue"));
}

}  // namespace postcards
