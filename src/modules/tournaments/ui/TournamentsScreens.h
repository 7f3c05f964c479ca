#pragma once

#include "engine/assets/Template.h"
#include "modules/tournaments/ui/UiSettings.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::tournaments {

/// The module's windows, for `TournamentsUiController`, which decides when to open them. A transition that is none is
/// the window's own.
namespace TournamentsScreens {

void OpenCalibration(ui::IWindowsManager& windows, const TournamentUISettings& settings,
                     ui::WindowTransition transition);
/// As a full window or, over the end of a game, as a modal one.
void OpenLeaderboards(ui::IWindowsManager& windows, const TournamentUISettings& settings, bool isModal,
                      ui::WindowTransition transition);
/// The calibration or either kind of leaderboards, perhaps on its way: another one isn't to open now.
bool IsOnTop(const ui::IWindowsManager& windows);
/// One of the two kinds, perhaps beneath other windows.
bool AreLeaderboardsOpen(const ui::IWindowsManager& windows);
/// Goes back to the open leaderboards and plays the tournament's end there; then `onPlayed` is called. False when that
/// can't be.
bool PlayFinishOnLeaderboards(ui::IWindowsManager& windows, std::function<void()> onPlayed);

void OpenTutorial(ui::IWindowsManager& windows, const TournamentWithStepsSettings& settings);
void OpenAvatarsPromotion(ui::IWindowsManager& windows, LeaderboardType type, const TournamentsAvatarInfo& avatar,
                          std::function<void()> onClose);
bool IsAvatarsPromotionOnTop(const ui::IWindowsManager& windows);

/// False when the tournament has no reason for it; then `onClosed`, which may be none, isn't called.
bool ShowPopUp(PopUpType type, TournamentEvent& tournament, std::function<void()> onClosed);

/// Of the menu banner's view; the round one is for menus with round banners.
const engine::TypeInfo& BannerType(bool isRound);

}  // namespace TournamentsScreens

}  // namespace quillora::tournaments
