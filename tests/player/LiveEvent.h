#pragma once

#include "player/GamePlayer.h"
#include "services/LocalServices.h"

/// In the menu, with no other event than one that has just begun and takes so many days. Answers its id; what it has to
/// say is about to come.
inline std::uint32_t beginEvent(GamePlayer& player, const char* event, int days) {
    player.setFact("session_seconds", 1);
    player.setServices(GamePlayer::Services::Up);
    player.services().liveOps().suspendSchedule();
    player.startInMenu();
    const std::uint32_t id = player.services().liveOps().start(event, player.date(), days);
    player.nextSession();
    return id;
}
