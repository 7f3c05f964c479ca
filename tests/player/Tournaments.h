#pragma once

#include "app/modules/tournaments/TournamentsWrapper.h"
#include "modules/tournaments/event/TournamentEvent.h"
#include "player/BoardPlayer.h"
#include "services/LocalServices.h"

/// For a player of the weekly tournaments.
namespace weekly {

using quillora::tournaments::TournamentEvent;

constexpr std::int64_t Day = 24 * 3600;

/// None before it is known, and once it is over.
inline TournamentEvent* current() {
    const auto module = quillora::tournaments::TournamentsController::Instance();
    return module ? module->CurrentTournament() : nullptr;
}

inline void waitForAnswer(GamePlayer& player) {
    player.waitUntil("the tournament", [] { return current() && !current()->WaitingForUpdate(); }, 20);
}

/// In the menu, with no live event and three days into a tournament that takes a week.
inline void begin(BoardPlayer& player, services::TournamentRun run = {.levelsToCalibrate = 1}) {
    player.setServices(GamePlayer::Services::Up);
    player.setConfig("rate_us_enabled", 0);
    player.services().liveOps().suspendSchedule();
    run.start = player.services().clock().unixSeconds() - 3 * Day;
    player.services().tournaments().start(std::move(run), 7 * Day);
    player.startPastFirstLevel();
    waitForAnswer(player);
}

/// Reports a level as finished, without playing it.
inline void score(GamePlayer& player, int points) {
    player.service<quillora::app::TournamentsWrapper>().LevelCompleted(points);
    waitForAnswer(player);
}

inline void tapBanner(GamePlayer& player, const char* button = "tournaments_banner_open") {
    player.wait(1.5f);  // it slides into its place
    player.tapText(player.text(button));
}

}  // namespace weekly
