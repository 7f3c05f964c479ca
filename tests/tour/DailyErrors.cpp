/*
 * Shows the daily puzzle's three error popups by reporting a failed level start with the data of
 * each.
 */
#include "Tour.h"
#include "modules/daily_challenge/DailyChallengeController.h"
#include "modules/daily_challenge/settings/DailyChallengeNimboPopupData.h"

using namespace quillora;

namespace {

const Leg dailyErrors("daily_errors", [](Tour& tour) {
    using Popups = daily::DailyChallengeNimboPopupDataProvider;
    tour.startInMenu();
    for (const auto& popup :
         {Popups::GetNoInternetPopupData(), Popups::GetSmthWrongPopupData(), Popups::GetTimeErrorPopupData()}) {
        tour.service<daily::DailyChallengeController>().AppStateSender().RequestLevelStartError({}, popup, nullptr);
        // The popup's own data names its screen, so the same steps serve all three, and each
        // returns to the menu for the next.
        tour.waitForScreen(popup.ScreenId);
        tour.look(popup.ScreenId);
        tour.go("dc_tutorial_ok", "main_screen");
    }
});

}  // namespace
