/*
 * Plays the guided first game through the app's screens and checks what the player can do, what
 * survives a kill or restart, and what the journal records. The fixture works by polling: it waits
 * until the lesson is on the game screen, follows the pointer while the lesson lasts, then plays
 * the board to its end. Two later tests cover the hint lessons, which depend on a saved flag
 * cleared before the game starts. The last test needs no board and checks how the blackout hands
 * out slots for its shapes.
 */
#include "engine/platform/Device.h"
#include "game_data/saves/SaveDataManager.h"
#include "player/BoardPlayer.h"
#include "screens/board/tiles/DraggableLetter.h"
#include "screens/session/GameInstanceDependencies.h"
#include "screens/session/hints/HintsBehaviour.h"
#include "screens/session/tutorial/BlackoutMaterialWrapper.h"
#include "screens/session/tutorial/GameplayTutorial.h"
#include "screens/session/tutorial/TutorialPointerController.h"
#include "shell/tutorial/TutorialSettings.h"

using namespace quillora;

namespace {

class TutorialTest : public BoardTest {
protected:
    // The screen is compared first, so the tutorial object is looked up only while the game screen
    // is up.
    bool isTeaching() const { return screen() == "game_screen" && find<session::GameplayTutorial>()->IsShown(); }
    void waitForLesson() {
        waitUntil("the lesson", [&] { return isTeaching(); }, 20);
    }
    /// Wherever it stands.
    void finishFirstGame() {
        // Either state ends the wait, since a player who is past the lesson would otherwise run
        // into the timeout.
        waitUntil("something to do", [&] { return isTeaching() || isMyTurn(); }, 20);
        while (isTeaching()) followPointer(), wait(0.5f);
        playToEnd();
    }
    // Joins the screen fields in journal order, so one comparison checks order and count: "1234"
    // means four events with none repeated.
    static std::string screensOf(std::string_view event) {
        std::string screens;
        for (const auto& each : Journal::Events(event)) screens += each.at("screen").asString();
        return screens;
    }
};

TEST_F(TutorialTest, ANewPlayerIsLedByTheHandAndCanDoNothingElse) {
    start();
    waitForLesson();
    // Before each gesture the test tries what is forbidden, checks that board and lesson are
    // unchanged, and only then makes the permitted move.
    for (int gesture = 0; gesture < 3; ++gesture) {
        engine::app().device().use(engine::DeviceProfile::named(gesture == 1 ? "wide phone" : "small phone"));
        wait(1);
        const int open = game().OpenedCellsLeft();
        const shell::TutorialSettings& script = *session().TutorialSettings;
        const auto firstGap = script.FirstWordTutorialSettings.TargetLetterPosition();
        const auto secondGap = script.SecondWordTutorialSettings.TargetLetterPosition();
        Tile& other = tile(4);
        // A refused move shows itself by the exception from place, so the throw is what proves
        // that the tile was kept out.
        EXPECT_THROW(place(other, gesture == 0 ? firstGap : secondGap), std::runtime_error);
        // The taught tile goes nowhere else either.
        for (int i = 0; gesture == 0 && i < 4; ++i) EXPECT_THROW(place(tile(i), secondGap), std::runtime_error);
        back();
        tap(findPicture("kit/icons/settings"));
        if (gesture < 2) submit();
        wait(1);
        ASSERT_TRUE(isTeaching());
        EXPECT_EQ(other.CurrentSlot(), nullptr);
        EXPECT_EQ(game().OpenedCellsLeft(), open);
        followPointer();
    }
    waitForTurn();
    EXPECT_TRUE(Journal::Events("g_game_message").empty()) << "cheered for a first move";
    playToEnd();
    EXPECT_EQ(screen(), "win_screen");
    // Three gestures are made, yet four steps are reported, each shown once and acted on once.
    EXPECT_EQ(screensOf("g_tutorial_display"), "1234");
    EXPECT_EQ(screensOf("g_tutorial_action"), "1234");
    EXPECT_EQ(Journal::Events("g_tutorial_finish").size(), 1u);
    EXPECT_TRUE(Journal::Events("g_mistake").empty());

    tapPicture("kit/key");
    // The comma expression tries to close an advertisement on every poll, but only isMyTurn
    // decides when the wait ends.
    waitUntil("the next game", [&] { return closeAdvertisement(), isMyTurn(); }, 30);
    back();
    waitForScreen("main_screen");
    restart();
    waitForScreen("main_screen");
}

class TutorialOfLocaleTest : public TutorialTest, public testing::WithParamInterface<const char*> {};

TEST_P(TutorialOfLocaleTest, CanBeFinishedAfterAKillAtEachOfItsSteps) {
    setLanguage(GetParam());
    start();
    waitForScreen("game_screen");
    // The rounds make 0, 1, 2 and 3 gestures. By the last one 0 + 1 + 2 = 3 have been made, as
    // many as the test above needs for a whole lesson, and the lesson must still be shown:
    // gestures do not add up across kills.
    for (int gestures = 0; gestures <= 3; ++gestures) {
        kill();
        start();
        waitForLesson();
        for (int i = 0; i < gestures; ++i) followPointer(), wait(0.5f);
    }
    kill();
    start();
    finishFirstGame();
    EXPECT_TRUE(service<game::SaveDataManager>().TutorialProgress.IsTutorialCompleted());
    EXPECT_TRUE(gameReports().empty());
    EXPECT_EQ(Journal::Events("g_game_finish").at(0).at("result").asString(), "win");
}

INSTANTIATE_TEST_SUITE_P(Locales, TutorialOfLocaleTest, testing::Values("en-US", "en-GB", "fr-FR", "de-DE"));

TEST_F(TutorialTest, WithoutTheTaughtLetterThePlayerGoesOnAlone) {
    start();
    waitForLesson();
    // Only the last tile is left, which the lesson has no use for.
    auto& hand = game().LetterHands[game::PlayerType::User];
    for (int i = 0; i + 1 < hand.Length(); ++i) hand.Set(i, 0);
    wait(2);
    // The reopened game finds no letter for its lesson, and must give the player the turn and file
    // one report.
    restart();
    waitForTurn();
    ASSERT_EQ(gameReports().size(), 1u);
    EXPECT_EQ(gameReports()[0].at("message").asString(), "Letter for tutorial not found");
    playToEnd();
}

TEST_F(TutorialTest, AHesitatingPlayerIsShownTheHintButtonOnce) {
    setDevice("tablet");  // whose buttons are larger than the layout's places for them
    startInMenu();
    service<game::SaveDataManager>().TutorialProgress.SetHintButtonTutorialCompleted(false);
    startGame();
    const std::string advice = text("game_screen_tutorial_hint_button");
    // The tap parts the waiting into two stretches of 15, so the advice must still be hidden after
    // 30 in all.
    wait(15);
    tap(engine::Vec2(5, 5));
    wait(15);
    EXPECT_FALSE(sees(advice));
    waitForText(advice);
    const Spot hand(find<session::TutorialPointerController>());
    EXPECT_TRUE(session().HintsBehaviour->rect().containsWorldPoint(hand));
    tap(engine::Vec2(5, 5));
    wait(30);
    EXPECT_FALSE(sees(advice));
    EXPECT_EQ(screensOf("g_tutorial_action"), "hint");
}

TEST_F(TutorialTest, TheFirstHintIsExplainedUntilATileLiesInALitCell) {
    startInMenu();
    auto& saves = service<game::SaveDataManager>();
    saves.TutorialProgress.SetHintButtonTutorialCompleted(false);
    saves.ConsumableItems.SetHints(2);
    startGame();
    placeRightTiles(1);
    tap(session().HintsBehaviour);
    const std::string advice = text("game_screen_tutorial_hint_move");
    waitForText(advice);
    wait(1);
    EXPECT_EQ(tile(0).CurrentSlot(), nullptr);
    EXPECT_FALSE(sees("Test banner"));

    const int open = game().OpenedCellsLeft();
    // Back, settings and submit must change nothing while the hint is being explained.
    back();
    tap(findPicture("kit/icons/settings"));
    submit();
    wait(3);
    ASSERT_EQ(screen(), "game_screen");
    EXPECT_EQ(game().OpenedCellsLeft(), open);
    EXPECT_EQ(screensOf("g_tutorial_action"), "");

    placeRightTiles(1);
    wait(1);
    EXPECT_EQ(screensOf("g_tutorial_action"), "hint");
    EXPECT_FALSE(sees(advice));
    EXPECT_TRUE(sees("Test banner"));
    back();
    waitForScreen("main_screen");
    restart();
    waitForScreen("main_screen");
    // Read after a restart, so the flag must have been saved and not just held in memory.
    EXPECT_TRUE(service<game::SaveDataManager>().TutorialProgress.IsHintButtonTutorialCompleted());
}

class BlackoutSlotsTest : public PlayerTest {};

TEST_F(BlackoutSlotsTest, AreFreeOnceTheirShapeHasFadedAndOnlyOnce) {
    auto& blackout = open<session::BlackoutMaterialWrapper>("session/tutorial/blackout");
    for (int i = 0; i < 3; ++i) blackout.AddShape({});
    blackout.RemoveShape(1);
    // A second removal during the fade must not free the slot twice.
    blackout.RemoveShape(1);
    // Slots 0 to 2 count as taken while slot 1 fades, so the next shape gets 3.
    EXPECT_EQ(blackout.AddShape({}), 3);
    step(0.4f);
    blackout.RemoveShape(1);
    step(0.4f);
    EXPECT_EQ(blackout.AddShape({}), 1);
    // Slot 1 is in use again, so 4 to 63 follow in turn. Had it been freed twice, the first answer
    // here would be 1. With all 64 taken the answer is -1.
    for (int next = 4; next < 64; ++next) EXPECT_EQ(blackout.AddShape({}), next);
    EXPECT_EQ(blackout.AddShape({}), -1);
}

}  // namespace
