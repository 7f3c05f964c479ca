#pragma once

#include "engine/ui/Canvas.h"
#include "modules/events_core/banners/EventBannerBase.h"
#include "modules/events_core/files/PathFilesUtils.h"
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

/// On the menu, by the text of its button. The banner answers once it has slid into its place.
inline void tapEventBanner(GamePlayer& player, const std::string& button) {
    player.waitUntil("the event's banner", [&] {
        const auto* banner = player.find<quillora::events::EventBannerBase>();
        return banner && banner->IsSubscribed() && banner->getInParents<engine::CanvasGroup>()->blocksRaycasts();
    });
    player.tapText(button);
}

/// How far the events have come in this run, as they told analytics. Those that wait say so more than once.
inline std::vector<std::string> eventStatesButWaiting() {
    std::vector<std::string> states = GamePlayer::reported("lo_state", "state");
    std::erase(states, "wait");
    return states;
}

/// How many files of events are on the device.
inline int eventPackageFiles() {
    std::error_code none;
    const auto folder = quillora::events::PathFilesUtils::Downloadable().Directory() / "packages-save";
    return static_cast<int>(std::distance(std::filesystem::directory_iterator(folder, none), {}));
}
