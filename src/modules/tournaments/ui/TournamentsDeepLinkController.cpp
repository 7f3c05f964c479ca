/*
 * Maps a tournament link to the UI controller's general opening method and reports to analytics
 * whether that method accepted it.
 */
#include "modules/tournaments/ui/TournamentsDeepLinkController.h"

#include "modules/common/links/Deeplink.h"
#include "modules/tournaments/TournamentsAnalytics.h"
#include "modules/tournaments/ui/TournamentsScreens.h"

namespace quillora::tournaments {

bool TournamentsDeepLinkController::OpenTournamentsScreenFromDeeplink(const std::string& deeplink) {
    const modules::Deeplink link(deeplink);
    if (!link.IsValid || (link.Target != "tournaments" && link.Target != "universal")) return false;
    const ui::IWindowsManager* windows = _ui.WindowsManager();
    if (!windows) return false;
    // Leaderboards that are already open, even beneath other windows, count as success; nothing is
    // opened a second time or reported.
    if (TournamentsScreens::AreLeaderboardsOpen(*windows)) return true;
    const bool isOpened = _ui.OpenCurrentTournamentInfoScreen(nullptr, "deeplink", true);
    TournamentsAnalytics::Deeplink(link.Target, isOpened);
    return isOpened;
}

}  // namespace quillora::tournaments
