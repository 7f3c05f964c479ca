/*
 * Checks when the game asks for a rating, in which language, and what becomes of the answer. Tests
 * force the window open with ask(), or win games until the rules bring it up, then answer through
 * its texts. The languages come in a downloaded bundle, so several tests start local services and
 * spoil either the download or the stored file. Failures are read back from the reports as source
 * and reason.
 */
#include "player/BoardPlayer.h"
#include "player/Failures.h"
#include "services/LocalServices.h"
#include "ui/framework/windows/WindowsManager.h"
#include "ui/widgets/rate_us/RateUsController.h"

namespace {

using namespace quillora;
using Placement = widgets::RateUsController::Placement;

class RateUsTest : public BoardTest {
protected:
    widgets::RateUsController& rateUs() const { return service<widgets::RateUsController>(); }
    void ask() {
        // A failed ASSERT leaves this helper but not the test that called it, so the caller goes
        // on to its next step.
        ASSERT_TRUE(rateUs().ShowRateDialogForced(Placement::core));
        waitForScreen("rate_us");
    }
    /// Asks until the window says so, as its texts and fonts take their time to arrive.
    void askUntilItSays(const std::string& no) {
        // Until the bundle arrives the window speaks like the game, so a miss is closed with the
        // game's own text and tried again, up to 20 times. On success the window stays open for
        // the caller.
        for (int tries = 0; tries < 20; ++tries) {
            ask();
            if (sees(no)) return;
            tapText(text("rate_us_no"));
            waitForScreen("main_screen");
        }
        FAIL() << "It never said " << no;
    }
    void waitPastAdvertisements(const std::function<bool()>& condition) {
        waitUntil(
            "the game to go on",
            [&] {
                // Runs at each poll, so several advertisements in a row are closed one by one
                // before the condition is met.
                if (const auto* close = findText("Close")) tap(close);
                return condition();
            },
            20);
    }
    static auto failures() { return failuresOf("com.quillora.rateus", "source", "reason"); }
};

TEST_F(RateUsTest, TheWindowComesAfterTheFirstFifthAndFifteenthWin) {
    // The list gives the first two wins, 1 and 5. After it the interval of 10 counts on from the
    // last, and 5 + 10 makes 15.
    setConfig("rate_us_impression", "1,5");
    setConfig("rate_us_interval", 10);
    setConfig("rate_us_days_after_rate", 0);
    setConfig("rate_us_actual_level_error", -1);
    setConfig("rate_us_prev_level_error", -1);
    startGame();
    std::vector<int> asked;
    auto& rules = *rateUs().Controller();
    // The cap of 60 games ends the loop if the counter of wins stops growing.
    for (int games = 0; games < 60 && rules.SuccessCounter() < 15; ++games) {
        ASSERT_TRUE(waitForTurn());
        skipToLastMove(5);
        playToEnd();
        // After most wins no window is due, so its absence within three seconds is a normal
        // result.
        if (waitAtMost(3, [&] { return screen() == "rate_us"; })) {
            asked.push_back(rules.SuccessCounter());
            tapText(text("rate_us_no"));
        }
        tapPicture("kit/key");
        waitPastAdvertisements([&] { return !isGameOver(); });
    }
    EXPECT_EQ(asked, (std::vector{1, 5, 15}));
}

TEST_F(RateUsTest, YesEndsTheAskingOnlyWhenTheStoreHasOpened) {
    setFact("store", false);
    startInMenu();
    ask();
    // The back key must not close the window, as the next line still finds its button.
    back();
    tapText(text("rate_us_yes"));
    waitForScreen("main_screen");

    setFact("store", true);
    // The store failed to open, so the earlier yes hasn't counted and ask() must succeed again.
    ask();
    tapText(text("rate_us_yes"));
    waitForText("The store");
    quit();
    startInMenu();
    // The refusal after a restart shows that the answer was saved.
    EXPECT_FALSE(rateUs().ShowRateDialogForced(Placement::core));
}

TEST_F(RateUsTest, TheStoresOwnDialogTakesTheWindowsPlace) {
    setConfig("rate_us_custom_ui", false);
    startInMenu();
    ASSERT_TRUE(rateUs().ShowRateDialogForced(Placement::dc));
    tapText("Rate it");
    // The dialog belongs to the store, so the game's own screen hasn't changed beneath it.
    EXPECT_EQ(screen(), "main_screen");
    EXPECT_EQ(Journal::Events("rate_us_display").at(0).at("type").asString(), "standart");

    setOnline(false);
    EXPECT_FALSE(rateUs().ShowRateDialog(Placement::core));
    EXPECT_EQ(Journal::Events("rate_us_failed").at(0).at("reason").asString(), "[no_internet]");
}

TEST_F(RateUsTest, ItSpeaksLanguagesThatTheGameLacks) {
    setLanguage("es-MX");
    setServices(Services::Up);
    startInMenu();
    rateUs().LocalizationFacade().ResetPreferredLanguage();
    askUntilItSays("Ahora no");
    tapText("Ahora no");
    waitForScreen("main_screen");

    rateUs().LocalizationFacade().SetPreferredLanguage("ru-RU");
    // The bundle is already there, so the change of language shows at the first asking, with no
    // retries.
    ask();
    EXPECT_TRUE(sees("Не сейчас"));
    EXPECT_EQ(failures(), std::vector<std::string>());
}

TEST_F(RateUsTest, WithoutItsBundleItSpeaksLikeTheGame) {
    setLanguage("de");
    setServices(Services::Up);
    services().spoil("rate_us_loc", ::services::Fault::Status, 1'000'000, 404);
    startInMenu();
    // The window is opened after the download has been given up, so it can't be caught in between.
    waitUntil("the report", [] { return !failures().empty(); }, 60);
    rateUs().LocalizationFacade().SetPreferredLanguage("es");
    ask();
    // Spanish was preferred, but without the bundle the window falls back to German, the language
    // of the game.
    EXPECT_TRUE(sees("Gefällt dir Quillora?"));
    EXPECT_EQ(failures(), std::vector<std::string>{"rate_us_loc/download_error"});
}

TEST_F(RateUsTest, ADamagedBundleIsReportedAndFetchedAnewAtTheNextStart) {
    setServices(Services::Up);
    startInMenu();
    rateUs().LocalizationFacade().SetPreferredLanguage("sv");
    askUntilItSays("Inte nu");
    std::string bundle;
    // The path has to be fetched while the game is running, and the file is cut short after it has
    // quit, so the next start meets the damage.
    ASSERT_TRUE(service<qgas::ResourcesProvider>().GetResourcePath("rate_us_loc", bundle));
    quit();
    std::filesystem::resize_file(bundle, 100);

    startInMenu();
    waitUntil("the report", [] { return !failures().empty(); });
    EXPECT_EQ(failures(), std::vector<std::string>{"rate_us_loc/read_exception"});
    quit();
    // The start that finds the damage reports it; the one after it has a sound bundle again.
    startInMenu();
    rateUs().LocalizationFacade().SetPreferredLanguage("sv");
    askUntilItSays("Inte nu");
}

TEST_F(RateUsTest, ConfigurationsThatArriveDuringTheDownloadDontStartAnother) {
    setConfig("rate_us_custom_ui", false);
    setServices(Services::Up);
    services().spoil("rate_us_loc", ::services::Fault::Silence);
    startInMenu();
    setConfig("rate_us_custom_ui", true);
    // The request is still unanswered while these arrive. If one of them began another download,
    // its failure would add a second report.
    for (const int interval : {7, 8, 9}) {
        setConfig("rate_us_interval", interval);
        wait(1.5f);
    }
    waitUntil("the report", [] { return !failures().empty(); }, 120);
    // Leaves time for a second report to follow the first.
    wait(2);
    EXPECT_EQ(failures().size(), 1u);
}

}  // namespace
