/*
 * Plays through the settings windows and checks that a choice takes effect at once, is reported to
 * analytics and survives a restart. Most tests reach a window by tapping texts from the menu, then
 * look at the profile, the device, the sound or the screen's name. Config, facts and the device
 * are set before the start or restart that is to see them. One test leaves the windows aside and
 * drives the settings page by hand, as a foreign host would.
 */
#include "app/MenuPlayer.h"
#include "engine/assets/Assets.h"
#include "engine/platform/Device.h"
#include "game_data/profile/UserProfileManager.h"
#include "game_data/saves/SaveDataManager.h"
#include "screens/menus/settings/SubSettingsContent.h"
#include "shell/services/SoundManager.h"

namespace quillora::menus {
namespace {

class SettingsTest : public MenuTest {
protected:
    // Finds the switch through its label: waits for the text, goes up to the label's parent and
    // takes the toggle below it. The window has to be open, and label and toggle must share that
    // parent.
    kit::NimboToggle& toggle(std::string_view key) {
        return *waitForText(text(key)).object().parent()->getInChildren<kit::NimboToggle>();
    }
    void openSwitches() {
        openSettings();
        go("settings_options", "settings");
    }
    game::UserProfileManager& profile() const { return service<game::UserProfileManager>(); }
};

TEST_F(SettingsTest, SwitchesWorkAtOnceAndAreKeptOverARestart) {
    startInMenu();
    openSwitches();
    ASSERT_TRUE(engine::app().device().isKeptAwake());
    // All four are tapped, yet only three actions are expected below: the music switch reports
    // none. Its state is checked after the restart instead. Autolock starts off, so its tap
    // switches it on.
    for (const char* key : {"settings_sound", "settings_music", "settings_vibration", "settings_autolock"})
        tap(toggle(key));
    EXPECT_TRUE(service<shell::SoundManager>().SoundMute());
    EXPECT_FALSE(engine::app().device().isKeptAwake());
    EXPECT_EQ(reported("g_settings_action", "placement", "action"),
              (Texts{"options/sound_off", "options/vibration_off", "options/autolock_on"}));

    quit();
    startInMenu();
    EXPECT_TRUE(service<shell::SoundManager>().SoundMute());
    openSwitches();
    for (const char* key : {"settings_sound", "settings_music", "settings_vibration"})
        EXPECT_FALSE(toggle(key).State()) << key;
    EXPECT_TRUE(toggle("settings_autolock").State());
    tap(toggle("settings_sound"));
    EXPECT_FALSE(service<shell::SoundManager>().SoundMute());
}

TEST_F(SettingsTest, DeletingTheDataTakesEffectAtOnce) {
    startInMenu();
    openSwitches();
    // Sound, autolock, language and a saved game are all moved away from a new player's state
    // first, so each check at the end can tell a reset from a value that was never changed.
    for (const char* key : {"settings_sound", "settings_autolock"}) tap(toggle(key));
    go("settings_language", "language_settings");
    tapText("Deutsch");
    go("common_done", "main_screen");
    leaveAGameUnfinished();

    openSettings();
    tapText(text("settings_privacy_rights"));
    tapText("Delete my data");
    waitForText("Your privacy rights");
    EXPECT_EQ(profile().Locale(), "en-US");
    EXPECT_FALSE(service<shell::SoundManager>().SoundMute());
    EXPECT_TRUE(engine::app().device().isKeptAwake());
    EXPECT_FALSE(service<game::SaveDataManager>().GamesInProgress.Default.Data().HasSavedData());
}

TEST_F(SettingsTest, OffersOnlyTheSwitchesThatCanDoSomething) {
    // Reactions need both a fitting type and a reload time above 0: type 2 with 5 shows the
    // switch, type 4 with 5 doesn't, and type 2 with 0 doesn't either. The vibration switch
    // follows the device's haptics alone.
    const struct {
        int reactionType, reloadTime;
        bool haptics, hasReactions;
    } cases[] = {{2, 5, false, true}, {4, 5, true, false}, {2, 0, true, false}};
    for (const auto& each : cases) {
        setConfig("reaction_type", engine::Value(each.reactionType));
        setConfig("reaction_reload_time", engine::Value(each.reloadTime));
        setFact("haptics", engine::Value(each.haptics));
        startInMenu();
        openSwitches();
        EXPECT_EQ(sees(text("settings_reactions")), each.hasReactions);
        EXPECT_EQ(sees(text("settings_vibration")), each.haptics);
        // Each case needs its own start, as its config and facts are set before the game comes up.
        quit();
    }
}

TEST_F(SettingsTest, TheBackKeyLeadsOneWindowBackAndDoneOutOfAll) {
    for (const char* device : {"small phone", "tablet"}) {
        SCOPED_TRACE(device);
        setDevice(device);
        startInMenu();
        openSwitches();
        go("settings_language", "language_settings");
        // From the languages the first press leads to the switches and the second to the options.
        // The third changes nothing: the back key doesn't close the options.
        for (const char* before : {"settings", "options", "options"}) {
            back();
            wait(0.5f);
            EXPECT_EQ(screen(), before);
        }
        go("common_done", "main_screen");
        // The last screen report names the window that was left as the placement.
        EXPECT_EQ(reported("g_screen", "screen", "placement").back(), "main_screen/options");

        // Done is tried from the options, from a window one step deeper and from one two steps
        // deeper; each time it must close the whole stack.
        openSettings();
        go("settings_about", "about");
        go("common_done", "main_screen");
        openSwitches();
        go("settings_language", "language_settings");
        go("common_done", "main_screen");
        EXPECT_FALSE(sees(text("common_done")));
        // Starting a game shows that no closed window still takes the taps meant for the menu.
        startGame();
        quit();
    }
}

TEST_F(SettingsTest, AnotherLanguageChangesEveryTextAndDropsTheSavedGame) {
    setDevice("tablet");  // where the menu is seen behind the settings
    startInMenu();
    leaveAGameUnfinished();
    openSwitches();
    go("settings_language", "language_settings");
    // Choosing the language already in use must not count as a change, so the unfinished game is
    // still offered.
    tapText("English (US)");
    EXPECT_TRUE(sees("Keep playing"));

    const Texts english = texts();
    tapText("Deutsch");
    const Texts names{"English (US)", "English (UK)", "Français", "Deutsch"};
    // A text that is shown now may have been shown in English only if it is a language's name.
    // "Deutsch" counts 1 on both sides and "Spielen" 0 on both; a label left in English would
    // count at least 1 against 0 and fail.
    for (const std::string& shown : texts())
        EXPECT_EQ(std::ranges::count(english, shown), std::ranges::count(names, shown)) << shown;
    EXPECT_TRUE(sees("Spielen"));
    EXPECT_EQ(reported("g_settings_action", "placement", "action").back(), "options/change_language_to_de_de");
    back();
    waitForScreen("settings");
    EXPECT_TRUE(sees("Deutsch"));

    quit();
    startInMenu();
    tapText("Spielen");
    // The condition also acts: whenever an advertisement's button is found while waiting, it is
    // tapped, since the game's screen can't come up before that.
    waitUntil("the game", [this] {
        if (const auto* advertisementsButton = findText("Close"))
            tap(advertisementsButton);  // in the device's language
        return screen() == "game_screen";
    });
    // The new game is set up in German, so it isn't the English one that was left unfinished.
    EXPECT_EQ(game().Setup.Locale, "de-DE");
}

TEST_F(SettingsTest, AnotherLanguageDuringAGameLeadsToTheMenu) {
    startGame();
    openSwitches();
    // Opening and closing the settings alone returns to the running game; only the change of
    // language ends it.
    go("common_done", "game_screen");
    openSwitches();
    go("settings_language", "language_settings");
    tapText("Français");
    waitForScreen("main_screen");
    EXPECT_TRUE(sees("Jouer"));
}

TEST_F(SettingsTest, InAnotherHostTheLanguagesSlideOverTheSwitches) {
    startInMenu();
    // The page is taken from its prefab and put under the windows' object without a settings
    // window around it. The test plays the host and so has to make the calls of its life itself:
    // OnInit, ShowLogic, OnSubscribe.
    const auto& pages = engine::app().assets().get<MeNestedContentPrefabsSettings>("menus/settings/pages");
    auto& page = pages.GetPrefab(MeWindowNestedContentType::Settings)
                     ->instantiate<ui::AbstractWindowContent>(&windows().object());
    int hostsBackKey = 0;
    // Counts the presses that get through to the host. While the language list is open the page
    // takes the key itself, so the count stays 0.
    windows().SetOnEscape([&] { ++hostsBackKey; });
    page.OnInit({});
    page.ShowLogic();
    page.OnSubscribe();

    tapText("Language");
    tapText("Français");
    EXPECT_EQ(profile().Locale(), "fr-FR");
    EXPECT_EQ(reported("g_settings_action", "placement", "action"),
              (Texts{"me/language_settings", "me/change_language_to_fr_fr"}));
    back();
    wait(0.5f);
    // "Deutsch" is seen only in the list, so its absence shows that the list is closed; "Français"
    // remains as the current language on the switches page.
    EXPECT_FALSE(sees("Deutsch"));
    EXPECT_TRUE(sees("Français"));
    EXPECT_EQ(hostsBackKey, 0);

    // Hidden with a page pushed, it gives the key back too.
    tapText("Langue");
    wait(0.5f);
    // The page is hidden with the list still open and shown again. It must come back on the
    // switches, with no hold on the back key, so the next press reaches the host.
    page.OnUnsubscribe();
    page.HideLogic();
    page.ShowLogic();
    EXPECT_FALSE(sees("Deutsch"));
    back();
    EXPECT_EQ(hostsBackKey, 1);
}

TEST_F(SettingsTest, ADoubleTapLeavesTheGameOnce) {
    startInMenu();
    openSettings();
    go("settings_about", "about");
    EXPECT_TRUE(sees("Version " + engine::buildVersion()));
    Texts opened;
    auto links = engine::app().device().onUrlOpened.subscribe([&](const std::string& url) { opened.push_back(url); });
    // The taps follow each other without a wait. The second one on the terms is swallowed, while
    // the licenses, another button, still open.
    for (const char* key : {"about_terms", "about_terms", "about_licenses"}) tap(findText(text(key)));
    // A link isn't opened within the tap itself but shortly after it, hence the empty list here
    // and the wait below.
    EXPECT_EQ(opened, Texts());
    wait(0.3f);
    EXPECT_EQ(opened, (Texts{"https://quillora.example/terms", "https://quillora.example/licenses"}));
    // The subscription writes into a local list, so it is ended before that list goes.
    links.end();
}

TEST_F(SettingsTest, TheBackKeyClosesAnOutsidePageAndNotTheWindowBelowIt) {
    startInMenu();
    openSettings();
    go("settings_about", "about");
    tapText(text("about_terms"));
    waitForText("Outside page");
    // The key belongs to the topmost thing, the outside page; the window below must still be open
    // a second later.
    back();
    wait(1);
    EXPECT_FALSE(sees("Outside page"));
    EXPECT_EQ(screen(), "about");
}

TEST_F(SettingsTest, TheTwoPrivacyEntriesShareOneGuardAndFollowTheRegion) {
    // The region decides which privacy entries are offered, so it is set before the start.
    setFact("region", engine::Value("US_CA"));
    startInMenu();
    openSettings();
    tap(findText(text("settings_privacy_rights")));
    tap(findText(text("common_do_not_sell")));
    wait(0.5f);
    const Texts actions = reported("g_screen_action", "screen", "action");
    // Both entries were tapped at once, but only the first is reported: its guard also holds back
    // the other.
    EXPECT_EQ(actions, (Texts{"main_screen/settings", "options/privacy_rights"}));
}

TEST_F(SettingsTest, RepliesOfTheSupportDeskAreCountedOnTheMenuAndInTheSettings) {
    startInMenu();
    openSettings();
    EXPECT_FALSE(sees(text("settings_messages")));
    tapText(text("settings_help"));  // only who has been there lately gets replies
    tapText("Back to the game");
    quit();

    // The count is changed between the two runs, so the new start has to fetch it: first for the
    // menu, then for the entry in the settings.
    setFact("unread_replies", engine::Value(3));
    startInMenu();
    waitForText("3");
    openSettings();
    EXPECT_TRUE(sees(text("settings_messages")));
    EXPECT_TRUE(sees("3"));
}

}  // namespace
}  // namespace quillora::menus
