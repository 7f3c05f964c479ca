/*
 * Opens the popups shared by the live events one after another, without running an event. The data
 * comes from the helpers in event_popups, and the popups are opened through the same door() and
 * popups() once the menu is up. After each one the tour must be back in the menu before the next
 * is opened.
 */
#include "player/EventPopups.h"
#include "Tour.h"
#include "modules/events_core/ui/components/CommonUiTimer.h"
#include "modules/events_core/ui/popups/CommonAvatarPopups.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace {

using namespace event_popups;

// For popups that door() isn't asked to open here. The controller is fetched first, so its object
// can be bound to the event and its timer started before the window opens. A popup without a timer
// is opened just the same.
template <class Popup>
void openAvatarPopup() {
    quillora::ui::IWindowsManager& windows = *door().GetWindowsManager();
    engine::Object& popup = windows.GetController<Popup>()->object();
    const auto ev = promo();
    BindToEvent(popup, ev.EventType, ev.AnalyticsEventMeta.EventId);
    if (auto* timer = popup.getInChildren<CommonUiTimer>()) {
        timer->Initialize(ev.EventType, ev.AnalyticsEventMeta.EventId, ev.TimerKeys);
        timer->StartTimer({.Finish = ev.FinishDateTime, .ZerosOnFinish = true});
    }
    windows.Open<Popup>(true);
}

const Leg eventPopups("event_popups", [](Tour& tour) {
    tour.setServices(Tour::Services::Up);
    startInMenu(tour);
    // Remembered once, as every popup below must lead back to this screen.
    const std::string menu = tour.screen();
    const auto lookAndLeave = [&](const char* name) {
        tour.look(name);
        tour.back();
        tour.waitForScreen(menu);
    };
    // Fits popups of exactly two pages: the first is left with "continue", the second with "ok",
    // which also closes the popup.
    const auto lookAtPages = [&](const std::string& name) {
        tour.look(name + "_1");
        tour.tapText(tour.text("common_continue"));
        tour.look(name + "_2");
        tour.go("common_ok", menu);
    };
    door().OpenCommonTutorial(tutorial());
    lookAtPages("tutorial");
    door().OpenCommonReward(reward());
    lookAtPages("reward");
    door().OpenCommonFinish(timeUp());
    lookAndLeave("time_up");
    door().OpenCommonPromo(promo());
    lookAndLeave("promo");
    door().OpenCommonPromoWithGradient(promoWithGradient());
    lookAndLeave("promo_gradient");
    openAvatarPopup<CommonAvatarPromotionPopupVc>();
    lookAndLeave("avatar_promo");
    openAvatarPopup<CommonAvatarRewardPopupVc>();
    lookAndLeave("avatar_reward");
    popups().ShowAlert({EventsAlertPopupType::SomethingWrong}, "");
    lookAndLeave("something_wrong");
    popups().ShowAlert({EventsAlertPopupType::NoDiskSpace}, "");
    lookAndLeave("storage_full");
    door().ShowLoadingScreen(nullptr, popups().Meta);
    lookAndLeave("loading");
});

}  // namespace
