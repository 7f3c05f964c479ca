/*
 * Plays games from the request to the end screen and checks what is saved, counted and reported on
 * the way. The fixture requests a game and leaves it for the menu; leaving keeps the game in
 * savedGame(), where a test can alter it before a request with tryLoadSave takes it up again.
 * Events are read back as text, so the order of their parameters matters.
 */
#include "FullDisk.h"
#include "Helps.h"
#include "core/json/Json.h"
#include "engine/app/Application.h"
#include "engine/base/Subscriptions.h"
#include "engine/draw/Renderer.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Tasks.h"
#include "game/analytics/DudurazarAnalytics.h"
#include "game/flow/GameController.h"
#include "game/flow/GameModules.h"
#include "screens/menus/MainMenuWindowView.h"
#include "screens/session/GameWindowView.h"
#include "services/LocalServices.h"
#include "shell/scenes/SceneHelper.h"
#include "ui/framework/windows/WindowsManager.h"
#include "ui/kit/screen/PreviousPicture.h"

using namespace quillora;
using game::GameMode;

class GameFlowTest : public HelpsTest {
protected:
    game::GameController& controller() const { return service<game::GameController>(); }
    game::GameInstanceData& savedGame() const { return saves().GamesInProgress.Default.Data(); }

    /// The interstitial before a game, if there is one, and the first turn.
    void request(bool tryLoadSave, const std::string& from = "main_screen") {
        controller().RequestGameStart(GameMode::Default, from, std::nullopt, tryLoadSave);
        waitForTurn();
    }
    void leaveGame() {
        back();
        waitForScreen("main_screen");
    }
};

TEST_F(GameFlowTest, AGameIsReportedAndCountedInOrder) {
    startWith(2, 2);
    const auto level = game().LevelConfig().LevelId();
    // The parameters that the start, quit, continue and finish of this level have in common.
    const auto base = fmt::format("content_id={} difficulty=easy level_id=2 catalog=en_us mode=main", level);
    EXPECT_EQ(last("g_game_start"), base + " placement=main_screen");
    placeRightTiles(2);
    submit();
    waitForTurn();
    leaveGame();
    EXPECT_PRED2(Has, last("g_game_quit"),
                 base +
                     " hints=0 swaps=0 rewarded_swaps=0 moves=1 clears=0 zoom=0 "
                     "tiles_placed=2 tiles_placed_right=2");
    EXPECT_EQ(last("g_screen"), "screen=main_screen placement=game_screen");
    EXPECT_FALSE(controller().CurrentGame());

    startGame();
    EXPECT_EQ(last("g_game_continue"), base + " placement=main_screen zoom=0");
    bool wasSavedAtItsEnd = false;
    // Looks at the save from inside the event: it must still exist when the level is completed,
    // and be gone once the game has been played to its end.
    controller().LevelCompleted.subscribe([&](game::GameInstance&) { wasSavedAtItsEnd = savedGame().HasSavedData(); });
    playToEnd();
    EXPECT_TRUE(wasSavedAtItsEnd);
    EXPECT_FALSE(savedGame().HasSavedData());
    EXPECT_PRED2(Has, last("g_game_finish"), base + " result=");

    const std::string endScreen = screen();
    tapText(text("common_button_next_game"));
    waitUntil("the next game", [&] { return waitForTurn(); });
    EXPECT_EQ(counters().Moves, 0);
    EXPECT_PRED2(Has, last("g_game_start"), "level_id=3 catalog=en_us mode=main placement=" + endScreen);
    EXPECT_EQ(eventsLike({"g_game_start", "g_game_quit", "g_game_continue", "g_game_finish", "solved"}),
              (Names{"g_game_start", "g_game_quit", "g_game_continue", "g_game_finish", "solved1", "g_game_start"}));

    kill();
    start();
    waitForScreen("main_screen");
    EXPECT_EQ(saves().ProgressAnalytics.TotalMatches(), 1u);
    // Continuing a saved game counts as an attempt too: the start, the continuation and the next
    // game make three, though only one match was finished.
    EXPECT_EQ(saves().ProgressAnalytics.TotalLevelAttempts(), 3u);
    EXPECT_EQ(saves().ContentProgress.GetLevelPlayCount("en-US", level), 1);
}

TEST_F(GameFlowTest, ABoardAndTheMenuComeOutOfTheScreenBeforeThem) {
    // An advertisement between the menu and the board would spoil the comparison of pictures
    // below.
    setFact("interstitial_pause_seconds", 600);
    startPastFirstLevel();
    engine::Picture before = engine::app().renderer().capture();
    tap(findPicture("kit/key"));
    waitUntil("the board", [&] { return find<session::GameWindowView>() != nullptr; });
    // At the first moment the board exists, the screen must still look exactly as before the tap.
    // PreviousPicture may cover the board only for a while, which is checked after the wait.
    EXPECT_TRUE(engine::app().renderer().capture().pixels == before.pixels);

    waitForTurn();
    wait(3);
    EXPECT_EQ(find<kit::PreviousPicture>(), nullptr) << "it never goes";
    before = engine::app().renderer().capture();
    back();
    waitUntil("the menu", [&] { return find<menus::MainMenuWindowView>() != nullptr; });
    EXPECT_TRUE(engine::app().renderer().capture().pixels == before.pixels);
    wait(1);
    EXPECT_EQ(find<kit::PreviousPicture>(), nullptr) << "it never goes";
}

TEST_F(GameFlowTest, TheFirstStartGivesTwoHintsAndTwoSwapsOnce) {
    start();
    waitForScreen("game_screen");
    EXPECT_EQ(game().LevelConfig().LevelId(), 1u);
    EXPECT_EQ(game().Setup.FirstMovePlayer, game::PlayerType::Opponent);
    EXPECT_EQ(last("g_hint_add"), "content_id=0 reason=free level_id=0 catalog=en_us mode=main");
    // A second start must not give the presents again: the journal still holds one event and both
    // counts stay at 2.
    restart();
    waitForScreen("game_screen");
    EXPECT_EQ(Journal::Events("g_hint_add").size(), 1u);
    EXPECT_EQ(saves().ConsumableItems.Hints(), 2);
    EXPECT_EQ(saves().ConsumableItems.Swaps(), 2);
}

TEST_F(GameFlowTest, TheTutorialIsNotPlayedAgainInAnotherVariantOfItsLanguage) {
    startPastFirstLevel();
    // The first level was passed in another variant of English, and that must count here as well.
    controller().SetLocale("en-GB");
    request(false);
    EXPECT_NE(game().LevelConfig().LevelId(), 1u);
}

TEST_F(GameFlowTest, OnlyOneGameStartsAtATime) {
    startPastFirstLevel();
    controller().RequestGameStart(GameMode::Default, "first", std::nullopt, false);
    // Comes while the first request is still under way and must be dropped, so the placement stays
    // "first" and one attempt is counted.
    controller().RequestGameStart(GameMode::Default, "second", std::nullopt, false);
    waitForTurn();
    EXPECT_EQ(controller().PreviousScreenId(), "first");
    EXPECT_EQ(saves().ProgressAnalytics.TotalLevelAttempts(), 1u);
    EXPECT_THROW(controller().RequestGameStart(GameMode::Unknown, "", std::nullopt, false), std::out_of_range);
}

TEST_F(GameFlowTest, ASavedGameGoesOnOnlyWhileItsLevelIsTheSame) {
    startWith(2, 2);
    const auto level = game().LevelConfig().VexaData;
    const auto goesOnWithVersion = [&](std::uint32_t version) {
        leaveGame();
        savedGame().LevelVersion = version;
        // A new game begins with a score of 0, so finding 77 after the request proves that the
        // save was loaded.
        savedGame().UserScore = 77;
        request(true);
        EXPECT_EQ(game().LevelConfig().LevelId(), level.LevelId);
        return game().GetScore(game::PlayerType::User) == 77;
    };
    EXPECT_TRUE(goesOnWithVersion(level.Version));
    // A saved version of 0 is accepted for any level version, while one that is too high by 1
    // makes the same level start afresh.
    EXPECT_TRUE(goesOnWithVersion(0));
    EXPECT_FALSE(goesOnWithVersion(level.Version + 1));

    leaveGame();
    // An id without a level makes the game ask what to do. Cancelling must keep the save, which
    // the second round checks before it asks again and takes the next game.
    savedGame().LevelId = 987654;
    for (const char* answer : {"restart_popup_button_cancel", "common_button_next_game"}) {
        waitForScreen("main_screen");
        EXPECT_TRUE(savedGame().HasSavedData());
        wait(0.5f);
        tapPicture("kit/key");
        waitForScreen("missing_puzzle_popup");
        tapText(text(answer));
    }
    waitForTurn();
    EXPECT_EQ(game().GetScore(game::PlayerType::User), 0);
}

TEST_F(GameFlowTest, ADamagedGameGoesOnOrOffersToBeStartedOver) {
    startWith(2, 2);
    placeRightTiles(2);
    submit();
    waitForTurn();
    leaveGame();
    // Damage in these two fields must be tolerated: the game goes on and still knows its one move.
    savedGame().EncodedLastMove = savedGame().PreSubmitLetters = {0xffff, 0x0101};
    request(true);
    EXPECT_EQ(counters().Moves, 1);
    leaveGame();
    // A bad opened position is not tolerated. The popup has to come before any advertisement, and
    // cancelling must leave the game as it is, so that the same request leads to the popup again.
    savedGame().EncodedOpenedPositions.push_back(0xffff);
    for (const char* answer : {"restart_popup_button_cancel", "common_button_restart_game"}) {
        controller().RequestGameStart(GameMode::Default, "main_screen", std::nullopt, true);
        waitForScreen("damaged_game_popup");
        EXPECT_FALSE(find<platform::standin::Advertisement>());
        tapText(text(answer));
    }
    waitForTurn();
    EXPECT_EQ(counters().Moves, 0);
}

TEST_F(GameFlowTest, AFullBoardThatWasSavedIsAFinishedGame) {
    startWith(2, 2);
    game::GameInstanceData::Positions all;
    for (const auto& cell : game().LevelConfig().Cells())
        if (cell.Letter) all.push_back(cell.Position);
    leaveGame();
    // With each lettered cell opened there is no move left to make.
    savedGame().SetOpenedPositions(all);
    controller().RequestGameStart(GameMode::Default, "main_screen", std::nullopt, true);
    // No turn may come: the request has to finish the game, count the match and drop the save.
    EXPECT_FALSE(waitForTurn());
    EXPECT_EQ(saves().ProgressAnalytics.TotalMatches(), 1u);
    EXPECT_FALSE(savedGame().HasSavedData());
}

TEST_F(GameFlowTest, AFullDiskAndADamagedCountKeepNoWinFromThePlayer) {
    allowError("Can't write");
    startWith(2, 2);
    // Not a whole number. It must not keep the win from being recorded.
    engine::app().preferences().set("rate_showing_count", "1x");
    {
        // The disk is full only while this object lives. The win happens in that time and must
        // still be found after quitting and starting again.
        const FullDisk disk;
        playToEnd();
    }
    EXPECT_TRUE(isGameOver());
    quit();
    startInMenu();
    EXPECT_EQ(saves().ProgressAnalytics.TotalMatches(), 1u);
    EXPECT_FALSE(savedGame().HasSavedData());
}

TEST_F(GameFlowTest, ACatalogWhoseLevelsCantBeFetchedLeavesTheShippedOnes) {
    setServices(Services::Up);
    services().renewCatalogs();
    services().spoil("/cdn", services::Fault::Status);
    startPastFirstLevel();
    wait(1);
    restart();  // takes the new catalog into use
    waitForScreen("main_screen");
    // Finishing two games makes the third start depend on choosing further levels while the new
    // ones can't be fetched.
    for (int games = 0; games < 2; ++games) {
        startGame();
        skipToLastMove(5);
        playToEnd();
        tapText(text("win_screen_button_main"));
        waitForScreen("main_screen");
    }
    startGame();
    const auto level = game().LevelConfig().LevelId();
    // Leaving and starting again must lead back to the same level, not on to another.
    leaveGame();
    startGame();
    EXPECT_EQ(game().LevelConfig().LevelId(), level);
}

TEST_F(GameFlowTest, TheConfigurationSetsANewGameUpAndASavedOneKeepsItsHand) {
    setConfig("letter_hand_size", 4);
    setConfig("gsui2_style", 2);
    // Level 2 is played. The entry "pc_2" must not match it and 3 is another level, so tracking is
    // off; the later list has a plain 2 and turns it on. The spaces around the entries must not
    // matter.
    setConfig("event_g_move_enabled_for_lvl", " pc_2 , 3");
    startWith(2, 2);
    EXPECT_EQ(game().Setup.Style, game::GameWindowStyle::Blue);
    EXPECT_FALSE(game().Setup.UserMoveTrackingEnabled);
    leaveGame();

    setConfig("letter_hand_size", 3);
    setConfig("gsui2_style", 4);
    setConfig("event_g_move_enabled_for_lvl", " pc_3 , 2");
    wait(1.5f);
    // The saved game keeps its hand of 4 letters, but takes its style and move tracking from the
    // new configuration.
    request(true);
    EXPECT_EQ(hand().size(), 4u);
    EXPECT_EQ(game().Setup.Style, game::GameWindowStyle::Default);
    EXPECT_TRUE(game().Setup.UserMoveTrackingEnabled);
    leaveGame();

    // A new game can't use the hand size of 3: it reports the value and falls back to 5 letters.
    request(false);
    EXPECT_EQ(hand().size(), 5u);
    EXPECT_EQ(last("game_handled_exception"),
              "module=game source=GameInstanceSetupFactory reason=logic_error object=user_hand "
              "message=Invalid hand size for user: 3. hasSavedData=False");
}

TEST_F(GameFlowTest, TheShippedBalanceDiffersFromTheCodesOwnInAWeakerEasyOpponent) {
    startWith(2, 2);
    const game::GameInstanceSetup& setup = game().Setup;
    auto expected = game::BalanceConfig::CreateDefault();
    // A reference into expected. Assigning the shipped bot to it evens out the one entry that is
    // meant to differ, so that comparing both configurations as text covers all the rest.
    game::BotConfig& easy = expected.BotsConfig->DefaultBotsConfigs[0];
    EXPECT_LT(setup.BotConfig.BestScorePercentMax, easy.BestScorePercentMax);
    easy = setup.BotConfig;
    EXPECT_EQ(json::ToValue(*setup.BalanceConfig).text(), json::ToValue(expected).text());
}

TEST_F(GameFlowTest, AnotherLanguageEndsTheGameAndDropsIt) {
    startWith(2, 2);
    tapPicture("kit/icons/settings");
    wait(2);
    // The language changes while the settings lie over a running game, and the player must end up
    // in the main menu with no save.
    controller().SetLocale("fr-FR");
    waitForScreen("main_screen");
    EXPECT_FALSE(savedGame().HasSavedData());
    EXPECT_EQ(text("game_screen_swap"), "Échanger");
}

TEST_F(GameFlowTest, BackLeadsToTheTournamentThatTheGameCameFrom) {
    struct Tournaments : engine::Tracked, game::IGameTournaments {
        bool IsTournamentActive() const override { return IsActive; }
        void OpenLeaderboard(std::function<void()>, ui::WindowTransition) override { ++Opened; }
        void LevelCompleted(int) override {}
        std::optional<widgets::NimboWidgetDataPair> GetWinScreenWidget(GameMode) override { return {}; }
        bool IsActive = true;
        int Opened = 0;
    } tournaments;
    startPastFirstLevel();
    // Declared after tournaments, so that it is unbound before the object it refers to is
    // destroyed.
    const Module<game::IGameTournaments> module(tournaments);
    // The first round opens the leaderboard once. In the second the tournament is over, so the
    // count must stay at 1 although the game came from the same place.
    for (const bool isActive : {true, false}) {
        tournaments.IsActive = isActive;
        request(true, "tournaments_leaderboards");
        leaveGame();
        EXPECT_EQ(tournaments.Opened, 1);
    }
}

TEST_F(GameFlowTest, WithoutWindowsNoStartIsReportedAndTheMenuComesBack) {
    startPastFirstLevel();
    allowError("MissingReference");  // the scene itself misses its manager too
    engine::Subscriptions sabotage;
    // Destroys the windows manager as soon as it is bound, but only while the game scene is
    // loading, so that the menu can still get its own.
    sabotage = {core::ProjectContext::GetGlobalContext().TypeBound().subscribe([](core::Type type) {
        if (type->is<ui::WindowsManager>() && shell::SceneHelper::LoadingScene() == shell::ProjectScenes::Game)
            core::ProjectContext::GetInstance<ui::WindowsManager>()->destroy();
    })};
    controller().RequestGameStart(GameMode::Default, "main_screen", std::nullopt, false);
    watchAdvertisement();
    waitUntil("the report", [] { return !Journal::Events("game_handled_exception").empty(); });
    waitForScreen("main_screen");
    EXPECT_PRED2(Has, last("game_handled_exception"), "Can't start the game, WindowsManager is null");
    // The answer of last() when the journal has no such event: a start that failed must not be
    // reported as one.
    EXPECT_EQ(last("g_game_start"), "never sent");

    // With the sabotage over, a new request must reach its first turn, so the failed start may not
    // block later ones.
    sabotage.end();
    request(false);
}

TEST_F(GameFlowTest, MilestonesFollowTheFinishedMatches) {
    startInMenu();
    Names expected;
    // The events add up over the rounds, and so does expected. 4 reaches no milestone; 30 is a
    // multiple of 5, 10 and 30 and has an event of its own; 40 is a multiple of 5 and 10 only.
    for (const auto& [matches, events] :
         std::vector<std::pair<int, Names>>{{4, {}},
                                            {30, {"solved30", "every5game", "every10game", "every30game"}},
                                            {40, {"every5game", "every10game"}}}) {
        saves().ProgressAnalytics.SetTotalMatches(matches);
        service<game::DudurazarAnalytics>().SendGameFinish(nullptr, {});
        expected.insert(expected.end(), events.begin(), events.end());
        EXPECT_EQ(eventsLike({"solved", "every"}), expected);
    }
    // Without a game the event is still sent, with zeros, empty texts and scores of -1 in place of
    // the level's values.
    EXPECT_PRED2(Has, last("g_game_finish"), "content_id=0 difficulty= level_id=0 catalog= mode=main result= ");
    EXPECT_PRED2(Has, last("g_game_finish"), "user_score=-1 bot_score=-1");
}
