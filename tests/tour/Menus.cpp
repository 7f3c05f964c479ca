/*
 * Visits the main menu, the settings and the general messages. Settings and facts that change what
 * is shown are set while the game isn't running, which is why the first two legs quit halfway and
 * start again. The messages are opened directly from their service, one at a time, each closed
 * before the next.
 */
#include "Tour.h"
#include "ui/kit/popups/CommonPopups.h"

using namespace quillora;

namespace {

const Leg menu("menu", [](Tour& tour) {
    tour.startInMenu();
    tour.look("new");
    // Gives the menu a saved game, without which there would be nothing to restart.
    tour.leaveAGameUnfinished();
    tour.look("saved_game");
    tour.go("common_button_restart_game", "are_you_sure_popup");
    tour.look("are_you_sure");
    tour.quit();

    tour.setConfig("playbutton_title_mode", 2);
    tour.startInMenu();
    tour.look("one_line_button");
});

const Leg settings("settings", [](Tour& tour) {
    tour.startInMenu();
    tour.openSettings();
    tour.look("top");
    tour.go("settings_options", "settings");
    tour.look("options");
    tour.go("settings_language", "language_settings");
    tour.look("language");
    tour.go("common_done", "main_screen");

    tour.openSettings();
    tour.go("settings_about", "about");
    tour.look("about");
    tour.back();
    tour.waitForScreen("options");
    // The row's name serves both as the end of its text key, such as "settings_help", and as the
    // name of the picture. What the row opens is answered before the next one is tapped.
    for (const std::string row : {"help", "privacy_rights"}) {
        tour.tapText(tour.text("settings_" + row));
        tour.look(row);
        tour.answerSheet();
    }
    tour.quit();

    // With every row that there can be, and over a game.
    tour.setFact("region", "US_CA");
    tour.setFact("unread_replies", 12);
    tour.startGame();
    tour.openSettings();
    tour.look("in_game");
});

const Leg messages("messages", [](Tour& tour) {
    tour.startInMenu();
    auto& popups = tour.service<kit::CommonPopups>();
    // For messages with a single "ok". The two that offer a choice are left with "cancel" instead,
    // so the empty callbacks they're given have nothing to do.
    const auto read = [&](const std::string& name) {
        tour.look(name);
        tour.tapText(tour.text("common_ok"));
        tour.waitForScreen("main_screen");
    };
    popups.OpenNoInternetPopup();
    read("no_internet");
    popups.OpenNoConnectionPopup();
    read("no_connection");
    popups.OpenSomethingWrongPopup();
    read("something_wrong");
    popups.OpenDamagedGamePopup([] {});
    tour.look("damaged_game");
    tour.tapText(tour.text("restart_popup_button_cancel"));
    tour.waitForScreen("main_screen");
    popups.OpenMissingPuzzlePopup([] {});
    tour.look("missing_puzzle");
    tour.tapText(tour.text("restart_popup_button_cancel"));
    tour.waitForScreen("main_screen");
    // Comes last because the tour has no button to close it with.
    popups.OpenWaitingIndicator();
    tour.waitForScreen("waiting_indicator");
    tour.look("waiting");
});

}  // namespace
