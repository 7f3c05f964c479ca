// The tournament's windows in the running game.

#include "engine/assets/Assets.h"
#include "modules/tournaments/ui/leaderboards/LeaderboardPlayerEntryView.h"
#include "modules/tournaments/ui/leaderboards/TournamentsLeaderboardsScreenController.h"
#include "modules/tournaments/ui/widget/TournamentsWidgetController.h"
#include "player/Tournaments.h"
#include "shell/services/SoundManager.h"
#include "ui/framework/windows/WindowsManager.h"

namespace quillora::tournaments {
namespace {

constexpr char FinishPopup[] = "tournaments_finish_awards", Leaderboards[] = "tournaments_leaderboards";

// Brings a tournament to just before its end and past it, so that the tests differ mainly in where
// the player is when it ends.
class TournamentScreensTest : public BoardTest {
protected:
    /// On the leaderboards, with a medal in sight; two hours before the end.
    void begin() {
        weekly::begin(*this);
        setDate(date().AddSeconds(4 * weekly::Day - 7200));
        // The first score completes the calibration and brings up its popup; the second, far
        // higher one is what earns the medal.
        weekly::score(*this, 40);
        waitForScreen("tournaments_calibration_finished_pop_up");
        go("tournaments_ok", "main_screen");
        weekly::score(*this, 9000);
    }
    void openLeaderboards() {
        weekly::tapBanner(*this);
        waitForScreen("tournaments_tutorial_popup");
        // The tutorial has two pages with a next button, and a last one whose button leads on to
        // the leaderboards.
        for (int page = 0; page < 2; ++page) tapText(text("tournaments_tutorial_next"));
        go("tournaments_ok", Leaderboards);
    }
    void passTheEnd() {
        if (isRunning()) settle();  // an answer that is on its way would set the service's clock back
        // begin stops two hours before the end, so three hours lead to one hour after it.
        setDate(date().AddHours(3));
    }
    // Takes the awards and proves that they come once: the menu must then stay undisturbed for
    // five seconds, and the reward screen must have been reported exactly one time.
    void collectOnce() {
        waitForScreen(FinishPopup, 30);
        tapText(text("tournaments_finished_btn_next"));
        go("tournaments_finished_btn_ok", "main_screen");
        EXPECT_FALSE(waitAtMost(5, [&] { return screen() != "main_screen"; })) << screen();
        EXPECT_EQ(std::ranges::count(reported("tournaments_screen", "screen"), "tr_event_reward"), 1);
    }
    // Dereferences what it finds, so it may be called only while the leaderboards are open.
    ui::VirtualList& list() const { return *find<LeaderboardView>()->getInChildren<ui::VirtualList>(); }
};

TEST_F(TournamentScreensTest, TheEndComesUpOnTheMenu) {
    begin();
    passTheEnd();
    collectOnce();
}

TEST_F(TournamentScreensTest, TheEndIsPlayedOutOnTheLeaderboards) {
    begin();
    openLeaderboards();
    passTheEnd();
    collectOnce();
}

TEST_F(TournamentScreensTest, WhoComesBackDuringTheEndHearsOfIt) {
    begin();
    openLeaderboards();
    passTheEnd();
    // The app has to know of the end before it is left; otherwise the end would be discovered only
    // on coming back, which is another case.
    waitUntil("the end", [] { return weekly::current()->IsFinished(); });
    leave();
    comeBack();  // which brings news
    collectOnce();
}

TEST_F(TournamentScreensTest, AWindowWhoseTournamentGoesWhileItOpensLeadsBack) {
    weekly::begin(*this);
    for (const char* window : {"tournaments_calibration", Leaderboards}) {
        // Compares addresses, which works because the list holds the very array Leaderboards. The
        // second round needs a fresh tournament with its calibration done, since the banner opens
        // the calibration window before that.
        if (window == Leaderboards) {
            restart();
            weekly::waitForAnswer(*this);
            weekly::score(*this, 40);
            waitForScreen("tournaments_calibration_finished_pop_up");
            go("tournaments_ok", "main_screen");
        }
        weekly::tapBanner(*this);
        EXPECT_EQ(screen(), window);
        // Ends the tournament right after the tap, without waiting for the window to finish
        // opening.
        TournamentsController::Instance()->BackendController().FinishCurrentTournament();
        waitForScreen("main_screen");
    }
}

TEST_F(TournamentScreensTest, TheEndClosesWhatCoversTheLeaderboards) {
    begin();
    openLeaderboards();
    wait(3);
    tapPicture("kit/icons/help");
    waitForScreen("tournaments_tutorial_popup");
    passTheEnd();
    collectOnce();
}

TEST_F(TournamentScreensTest, WhoLeavesTheLeaderboardsMeanwhileHearsOfTheEndOnTheMenu) {
    begin();
    openLeaderboards();
    wait(3);
    passTheEnd();
    waitUntil("the end", [] { return weekly::current()->IsFinished(); });
    // Half a second into the end the player goes back, and the awards must then appear on the
    // menu, still only once.
    wait(0.5f);
    back();
    collectOnce();
}

TEST_F(TournamentScreensTest, TheEndWaitsForTheNextStart) {
    begin();
    quit();
    // The app isn't running here, so passTheEnd moves the date without settling any answers first.
    passTheEnd();
    start();
    collectOnce();
}

TEST_F(TournamentScreensTest, TheLoadingScreenClicksOnlyForWhoLeavesIt) {
    begin();
    const auto isClicking = [] {
        return sound::PlaybackController::GetPlayingSounds(shell::SoundType::ButtonClick) > 0;
    };
    const auto openLoading = [&] {
        weekly::tapBanner(*this, "tournaments_banner_results");
        waitForScreen("loading_screen");
        // The tap on the banner may itself click, so the sound has to fade before a later click
        // can be told apart.
        waitUntil("silence", [&] { return !isClicking(); });
    };
    // Without an answer about the end the loading screen stays, which gives time to leave it by
    // hand.
    services().spoil("/2.0", services::Fault::Silence);
    passTheEnd();
    openLoading();
    back();
    EXPECT_TRUE(isClicking());
    waitForScreen("main_screen");

    openLoading();
    services().heal();
    waitUntil("the answer", [&] { return screen() != "loading_screen"; }, 60);
    // Here the answer closes the screen, and a click would suggest that the player had done it.
    EXPECT_FALSE(isClicking());
}

TEST_F(TournamentScreensTest, FreshRowsLeaveTheListWhereThePlayerHasScrolledIt) {
    begin();
    openLeaderboards();
    wait(3);
    const engine::Vec2 middle = sight::middleOf(list());
    drag(middle, middle + engine::Vec2{0, 300});
    wait(2);
    const float position = list().ScrollPosition();
    // Makes sure that the drag really moved the list, since an unmoved one would pass the
    // comparison below without proving anything.
    ASSERT_GT(position, 100);
    tournaments::TournamentsController::Instance()->TournamentUpdated.raise();
    wait(1);
    EXPECT_FLOAT_EQ(list().ScrollPosition(), position);
}

TEST_F(TournamentScreensTest, AHostMayHaveTheClimbAndFitsTheStarsToItsOwn) {
    begin();
    startGame();
    skipToLastMove(5);
    playToEnd();
    waitForScreen("win_screen");
    wait(3);
    auto& climb = *find<TournamentsWidgetController>()->getInChildren<WidgetAnimationState>();
    climb.SetEnabled(true);
    climb.SetWidgetParameters(true, LeaderboardType::max_score);
    const int rank = weekly::current()->GetPlayerRank(1);
    weekly::current()->Data().SetVisitedLeaderboards(2);
    // Pretends that the player was last seen five places further down, which gives the climb a
    // distance to cover.
    weekly::current()->Data().Progress().ModifySeenData(1, rank + 5, 100);
    climb.InitLeaderboard();
    auto& board = *climb.getInChildren<WidgetLeaderboardView>();
    EXPECT_FALSE(board.object().active());
    waitUntil("the leaderboard", [&] { return board.object().active(); });
    EXPECT_EQ(climb.Rank(*weekly::current()), rank);
    const auto& rows = *board.getInChildren<modules::LeaderboardList>();
    // Before the climb the player's own row still stands at the old place, rank + 5; afterwards it
    // must be found at rank.
    EXPECT_EQ(rows.CompetitorAt(rank + 5), rank);
    climb.TryPlayAnimation();
    // The climb is still running after 1.2 seconds and over after 1.4.
    wait(1.2f);
    EXPECT_TRUE(board.IsAnimating());
    wait(0.2f);
    EXPECT_FALSE(board.IsAnimating());
    EXPECT_EQ(rows.CompetitorAt(rank), rank);
    climb.SetEnabled(false);

    go("tournaments_widget_see_all", Leaderboards);
    auto& window = dynamic_cast<TournamentsLeaderboardsScreenControllerBase&>(*service<ui::WindowsManager>().GetTop());
    auto& stars = *find<TournamentsLeaderboardsScreenView>()->getInChildren<engine::ParticleSystem>();
    const float gravity = stars.gravity();
    // Called twice to show that the factor applies to the original gravity. With a scale of 6 the
    // argument is 2 and the factor 6 / 2 = 3, so the result is three times the gravity both times,
    // where a factor that piled up would give nine.
    for (int times = 0; times < 2; ++times)
        window.SetParticleGravityModifierMultiplier(stars.rect().placement().scale.x / 3);
    EXPECT_FLOAT_EQ(stars.gravity(), 3 * gravity);
    window.SetParticleScale(stars.rect().placement().scale.x / 2);
    EXPECT_FLOAT_EQ(stars.rect().scale().x, 2);
}

TEST_F(TournamentScreensTest, EachMedalIsDrawnForTheAwardsAndTheLeaderboards) {
    start();
    const auto& looks = engine::app().assets().get<RanksInfo>("tournaments/board/medals").Medals;
    for (const TrophyType medal : TournamentsHelper::Medals()) {
        const std::string name = TournamentsHelper::NameOf(medal);
        // A medal needs both a sprite for the awards and an entry in the leaderboards' list, so a
        // new TrophyType fails here until it has the two.
        EXPECT_TRUE(engine::app().assets().find<engine::Sprite>("awards/medals/" + name)) << name;
        EXPECT_TRUE(std::ranges::count(looks, medal, &RankInfo::Type)) << name << " in tournaments/board/medals.json";
    }
}

TEST_F(TournamentScreensTest, AClimbThatIsLeftMidwayHasArrived) {
    begin();
    openLeaderboards();
    const int rank = weekly::current()->GetPlayerRank(0);
    // Leaves the climb at different moments, from shortly after its start to late.
    for (const float seconds : {0.2f, 0.8f, 1.2f, 1.9f}) {
        back();
        waitForScreen("main_screen");
        // Seen data is set back on the menu, before the window opens, so that each round has a
        // climb of seven places to interrupt.
        weekly::current()->Data().Progress().ModifySeenData(0, rank + 7, 100);
        weekly::tapBanner(*this);
        waitForScreen(Leaderboards);
        wait(seconds);
        back();
        waitForScreen("main_screen");
        weekly::tapBanner(*this);
        waitForScreen(Leaderboards);
        wait(0.5f);
        const auto* shown = find<LeaderboardView>()->getInChildren<modules::LeaderboardList>();
        for (const auto& row : list().ActiveCellViews()) {
            EXPECT_TRUE(row->object().active());
            // In a list that has arrived each place shows its own competitor; a row left behind by
            // the broken climb would show another index.
            EXPECT_EQ(shown->CompetitorAt(row->DataIndex()), row->DataIndex()) << "after " << seconds;
        }
    }
}

}  // namespace
}  // namespace quillora::tournaments
