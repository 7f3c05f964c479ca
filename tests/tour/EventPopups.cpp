#include "Tour.h"
#include "player/EventPopups.h"

namespace {

using namespace event_popups;

const Leg eventPopups("event_popups", [](Tour& tour) {
    tour.setServices(Tour::Services::Up);
    startInMenu(tour);
    const std::string menu = tour.screen();
    const auto lookAndLeave = [&](const char* name) {
        tour.look(name);
        tour.back();
        tour.waitForScreen(menu);
    };
    const auto lookAtPages = [&](const std::string& name) {
        tour.look(name + "_1");
        tour.tapText(tour.text("common_continue"));
        tour.look(name + "_2");
        tour.go("common_ok", menu);
    };
    door().OpenCommonTutorial(tutorial(), true);
    lookAtPages("tutorial");
    door().OpenCommonReward(reward(), true);
    lookAtPages("reward");
    door().OpenCommonFinish(timeUp(), true);
    lookAndLeave("time_up");
    door().OpenCommonPromo(promo(), true);
    lookAndLeave("promo");
    door().OpenCommonPromoWithGradient(promoWithGradient(), true);
    lookAndLeave("promo_gradient");
    popups().ShowAlert(EventsAlertPopupType::SomethingWrong, nullptr, nullptr, "", true);
    lookAndLeave("something_wrong");
    popups().ShowAlert(EventsAlertPopupType::NoDiskSpace, nullptr, nullptr, "", true);
    lookAndLeave("storage_full");
    door().ShowLoadingScreen(nullptr, popups().Meta);
    lookAndLeave("loading");
});

}  // namespace
