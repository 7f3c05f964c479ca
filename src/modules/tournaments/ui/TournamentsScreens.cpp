#include "modules/tournaments/ui/TournamentsScreens.h"

#include "engine/object/Component.h"

namespace quillora::tournaments::TournamentsScreens {

void OpenCalibration(ui::IWindowsManager&, const TournamentUISettings&, ui::WindowTransition) {}
void OpenLeaderboards(ui::IWindowsManager&, const TournamentUISettings&, bool, ui::WindowTransition) {}
bool AreLeaderboardsOpen(const ui::IWindowsManager&) { return false; }
bool PlayFinishOnLeaderboards(ui::IWindowsManager&, std::function<void()>) { return false; }
void OpenTutorial(ui::IWindowsManager&, const TournamentWithStepsSettings&) {}
void OpenAvatarsPromotion(ui::IWindowsManager&, LeaderboardType, const TournamentsAvatarInfo&, std::function<void()>) {}
bool IsAvatarsPromotionOnTop(const ui::IWindowsManager&) { return false; }
bool ShowPopUp(PopUpType, TournamentEvent&, std::function<void()>) { return false; }
const engine::TypeInfo& BannerType(bool) { return engine::typeOf<engine::Component>(); }

}  // namespace quillora::tournaments::TournamentsScreens
