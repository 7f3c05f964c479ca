/*
 * Plays games with friends through the app's own screens against local services and checks that
 * moves, scores and finished games count exactly once. A usual test starts among friends, joins a
 * game, opens it, waits for the turn, places tiles, submits and waits for the friend. In between,
 * spoil makes chosen requests fail, stay silent or answer late, and heal ends that. The results
 * are then compared in up to three places: the board, the hub data that the app keeps, and its
 * saves. Waiting for the turn before placing tiles matters, since the board and the server must
 * agree on whose move it is.
 */
#include <thread>

#include "app/modules/multiplayer/MultiplayerWrapper.h"
#include "game/flow/GameController.h"
#include "game_data/saves/SaveDataManager.h"
#include "player/FriendsPlayer.h"
#include "services/tournaments/Players.h"

using namespace quillora;
using multiplayer::ErrorReason;
using multiplayer::MultiplayerGameStatus;
using services::Fault;

namespace {

constexpr char Nora[] = "111111";

/// What both players together score when nobody makes a mistake.
int worthOfAllCells(const game::GameInstance& game) {
    // A cell filled from the beginning earns nothing by itself. A word still earns its length if
    // at least one of its cells was open: four letters with two open cells are worth 2 + 4 = 6
    // points.
    const auto isOpen = [&](game::GridPosition cell) { return !game.LevelConfig().GetCell(cell)->IsPreFilled; };
    int points = game.LevelConfig().OpenCellsCount();
    for (const auto& [length, words] : game.WordFinder.LengthMap())
        for (const game::Word& word : words)
            if (std::ranges::any_of(word.CellPositions, isOpen)) points += static_cast<int>(length);
    return points;
}

TEST_F(BoardTest, AsShippedNoServerHearsOfGamesWithFriends) {
    setServices(Services::Up);
    startPastFirstLevel();
    startGame();
    placeRightTiles(1);
    submit();
    waitForTurn();
    leave();
    comeBack();
    back();
    waitForScreen("main_screen");
    // Gives anything that asks the server at intervals the time to do so before the list of
    // requests is examined.
    wait(40);
    for (const auto& request : services().requests())
        EXPECT_FALSE(request.path.starts_with("/friends/") || request.path.ends_with("/multiplayer")) << request.path;
    const auto& wrapper = service<app::MultiplayerWrapper>();
    EXPECT_FALSE(wrapper.IsFeatureAvailable());
    EXPECT_FALSE(sees(text("multiplayer_friends")));
}

TEST_F(FriendsTest, AGameGoesToItsEndWithAFriendWhoAnswers) {
    startAmongFriends();
    ASSERT_EQ(join(Nora), ErrorReason::None);
    // A second game with the same friend is refused while the first is active.
    EXPECT_EQ(join(Nora), ErrorReason::FoundActiveGame);
    openGame();
    ASSERT_TRUE(waitForTurn());
    EXPECT_TRUE(sees(text("game_screen_vs") + " Nora Lind"));
    placeRightTiles(2);
    submit();
    waitForFriendsTurn();

    // Away, and back when the friend has moved.
    const auto room = game().Setup.RoomId;
    back();
    waitUntil(
        "the move",
        [&] {
            return friends().GameHubDataManager().GetActiveGame(room)->Status == MultiplayerGameStatus::CanMakeMove;
        },
        20);
    const int mine = friends().GameHubDataManager().GetActiveGame(room)->PlayerScore;
    EXPECT_GT(mine, 0);
    openGame();
    ASSERT_TRUE(waitForTurn());
    // The board is opened anew and must arrive at the score that the hub already showed, with the
    // friend's move added to the other side.
    EXPECT_EQ(scores().first, mine);
    EXPECT_GT(scores().second, 0);
    EXPECT_EQ(game().LastMove.size(), 1u) << "Nora places one letter in a turn";

    playToEnd();
    waitUntil("the result", [&] { return friends().FinishedGameCount() == 1; });

    // From here a change of language must not lead to the main menu.
    tapText(text("multiplayer_friends"));
    waitForScreen("play_with_friend_screen");
    EXPECT_FALSE(service<game::GameController>().CurrentGame());
}

TEST_F(FriendsTest, AGameThatAFriendEndsElsewhereCountsAndLeavesNoSave) {
    startAmongFriends();
    // The friend starts this game on the server, so the app learns of it only by asking. The name
    // contains markup on purpose.
    const auto room = services().friends().join(service<platform::INimboAppController>().Quid(), "<size=1>Ada");
    waitUntil("the game", [&] { return friends().ActiveGameCount() == 1; });
    openGame();
    waitForTurn();
    const auto* title = findText(text("game_screen_vs") + " <size=1>Ada");
    ASSERT_TRUE(title);
    // Equal texts mean that the tag in the name is shown letter by letter and doesn't change the
    // size of the title.
    EXPECT_EQ(title->plainText(), title->text());
    const auto level = game().LevelConfig().VexaData;
    submit();
    waitForFriendsTurn();
    wait(1);
    back();
    waitForScreen("play_with_friend_screen");
    auto& saves = service<game::SaveDataManager>();
    EXPECT_TRUE(saves.GamesInProgress.Multiplayer.Get(level, room));
    // Taken before the end, because the count may only rise by one, however often the app hears of
    // the result.
    const auto matches = saves.ProgressAnalytics.TotalMatches();

    services().friends().finishNow(room);
    waitForText(text("multiplayer_toast_over_title"));
    EXPECT_EQ(saves.ProgressAnalytics.TotalMatches(), matches + 1);
    EXPECT_FALSE(saves.GamesInProgress.Multiplayer.Get(level, room));

    // Ends the app without an orderly exit. The message about the finished game appears again
    // after the start, but the match was already saved as counted.
    kill();
    startAmongFriends();
    waitForText(text("multiplayer_toast_over_title"));
    EXPECT_EQ(service<game::SaveDataManager>().ProgressAnalytics.TotalMatches(), matches + 1) << "told twice";
}

TEST_F(FriendsTest, AMoveThatTheServerRefusesWasNeverMade) {
    startAmongFriends();
    join(Nora);
    openGame();
    waitForTurn();
    // Copied before a tile is placed, so the comparison after the refusal shows that the tile came
    // back to the hand.
    const auto hand = game().LetterHands[game::PlayerType::User].Letters();
    const int open = game().OpenedCellsLeft();

    services().spoil("/friends/game", Fault::Status, 1, 503);
    placeRightTiles(1);
    // Fetched before submitting, so that the checks after the popup look at the very game in which
    // the move was tried.
    const auto played = service<game::GameController>().CurrentGame();
    submit();
    waitForText(text("um_smth_wrong_popup_title"));
    EXPECT_EQ(played->LetterHands[game::PlayerType::User].Letters(), hand);
    EXPECT_EQ(played->OpenedCellsLeft(), open);
    EXPECT_EQ(played->GetScore(game::PlayerType::User), 0);
    EXPECT_EQ(gameReports().back().at("object").asString(), "move_submit");
}

TEST_F(FriendsTest, ASilentServerCostsNoMoveAndCountsNoneTwice) {
    startAmongFriends();
    join(Nora);
    openGame();
    waitForTurn();
    placeRightTiles(1);
    // The move arrives, but nobody hears of it.
    services().spoil("/friends/game", Fault::Silence, 1);
    submit();
    waitForText(text("multiplayer_no_connection_popup_title"), 20);
    tapText(text("common_ok"));
    waitUntil(
        "the friend's answer",
        [&] {
            const auto& game = friends().GameHubDataManager().ActiveGames().begin()->value;
            // A score above zero proves that the unanswered move did reach the server, and the
            // turn shows that the friend has replied to it.
            return game.Status == MultiplayerGameStatus::CanMakeMove && game.PlayerScore > 0;
        },
        30);
    const int score = friends().GameHubDataManager().ActiveGames().begin()->value.PlayerScore;
    openGame();
    waitForTurn();
    // The letter would be worth more on the board than in the hub if the app had added the move
    // once itself and once from the server.
    EXPECT_EQ(scores().first, score);
}

TEST_F(FriendsTest, AnAnswerFromBeforeAMoveIsNoMoveOfTheFriend) {
    startAmongFriends();
    join(Nora);
    openGame();
    waitForTurn();
    // The count is read before the fault is set, so the wait ends with a question asked from here
    // on. Its answer describes the board before the move, when it was still the player's turn.
    const auto asked = services().requestsTo("/friends/game").size();
    services().spoil("/friends/game", Fault::Late, 1);
    waitUntil("the question", [&] { return services().requestsTo("/friends/game").size() > asked; });
    submit();
    waitForFriendsTurn();
    // Blocks this thread until the late answer is due; the wait after it lets the game take the
    // answer in. The turn must stay with the friend until a real move arrives.
    std::this_thread::sleep_for(std::chrono::seconds(services::LocalServices::LateSeconds));
    wait(1);
    EXPECT_TRUE(isFriendsTurn());
    EXPECT_TRUE(waitForTurn());
}

TEST_F(FriendsTest, AHubFromBeforeAGameDoesNotHideIt) {
    startAmongFriends();
    const auto asked = services().requestsTo("/api/v1/games").size();
    services().spoil("/api/v1/games", Fault::Late, 1);
    waitUntil("the question", [&] { return services().requestsTo("/api/v1/games").size() > asked; });
    // The hub was asked for before this game existed, so the late answer lists no such game. It
    // must not remove the one just joined.
    join(Nora);
    std::this_thread::sleep_for(std::chrono::seconds(services::LocalServices::LateSeconds));
    wait(4);
    EXPECT_EQ(friends().ActiveGameCount(), 1);
    EXPECT_FALSE(friends().ProfileDataManager().NotificationBadge()) << "nobody else has begun it";
}

TEST_F(FriendsTest, TheNetworkComesAndGoesThroughAWholeGame) {
    constexpr char Mila[] = "333333";
    startAmongFriends();
    join(Mila);
    // A fixed seed gives the same sequence of troubles in every run.
    engine::Random chance(11);
    int troubles = 0, worth = 0;
    for (int turn = 0; friends().FinishedGameCount() == 0; ++turn) {
        ASSERT_LT(turn, 100) << "the game doesn't end";
        // Every round begins with a working network, so a trouble lasts for one move at most and
        // the game can go on. The popup it left behind has to be closed before anything else can
        // be tapped.
        setOnline(true);
        services().heal();
        if (sees(text("common_ok"))) tapText(text("common_ok"));
        wait(2);
        if (friends().FinishedGameCount() > 0 || isGameOver()) continue;
        if (screen() != "game_screen") openGame();
        if (!waitForTurn()) continue;
        // Worked out once, when a board is first open. The two final scores must add up to it.
        if (worth == 0) worth = worthOfAllCells(game());
        placeRightTiles(3);  // a whole hand would earn a bonus
        switch (chance.below(5)) {
            case 0:
                setOnline(false);
                break;
            case 1:
                services().spoil("/friends/game", Fault::CutOff, 1);
                break;
            case 2:
                services().spoil("/friends/", Fault::Status, 2, 500);
                break;
            default:
                // Cancels the increment below, so that only rounds with a trouble count. Of the
                // five draws, 0 to 2 bring one and 3 and 4 don't.
                --troubles;
        }
        ++troubles;
        submit();
        wait(3);
    }
    // Without a few real troubles the equality of the scores would prove little.
    EXPECT_GT(troubles, 2);
    const auto& result = friends().GameHubDataManager().FinishedGames().begin()->value;
    EXPECT_EQ(result.PlayerScore + result.OpponentScore, worth) << "every letter and word counts once";
}

TEST_F(FriendsTest, TheSameHubTwiceWritesNothing) {
    startAmongFriends();
    const std::string user = service<platform::INimboAppController>().Quid();
    // One game is over and one is running before the app first lists them, so a single answer can
    // bring both.
    services().friends().finishNow(services().friends().join(user, "Ada"));
    services().friends().join(user, "Ben");
    const auto& hub = friends().GameHubDataManager();
    waitUntil("both games", [&] { return friends().ActiveGameCount() == 1 && friends().FinishedGameCount() == 1; });
    EXPECT_EQ(friends().FriendCount(), 1);
    EXPECT_EQ(hub.ActiveGames().begin()->value.OpponentName, "Ben");
    EXPECT_TRUE(friends().ProfileDataManager().NotificationBadge());

    int changes = 0;
    friends().GameHubDataChangedEvent.subscribe([&] { ++changes; });
    const auto hubFile = dataFolder() / "files/save/multiplayer";
    const auto before = std::filesystem::last_write_time(hubFile);
    const auto asked = services().requestsTo("/cm/api/v1/games").size();
    // Waits for at least four further requests, as they are counted when asked and the latest may
    // still lack its answer. None of the unchanged answers may raise the event or touch the file.
    waitUntil("more answers", [&] { return services().requestsTo("/cm/api/v1/games").size() > asked + 3; });
    EXPECT_EQ(changes, 0);
    EXPECT_EQ(std::filesystem::last_write_time(hubFile), before);

    restart();
    waitForScreen("main_screen");
    // After a restart the running game and the badge must be there again.
    waitUntil("the saved hub", [&] { return friends().IsInitialized(); });
    EXPECT_EQ(friends().ActiveGameCount(), 1);
    EXPECT_TRUE(friends().ProfileDataManager().NotificationBadge());
}

TEST_F(FriendsTest, InALanguageWithoutThemTheyStop) {
    setInAsset("locales/de_de.json", "IsMultiplayerEnabled", false);
    startAmongFriends();
    auto& wrapper = service<app::MultiplayerWrapper>();
    EXPECT_TRUE(wrapper.IsFeatureAvailable());
    service<game::GameController>().SetLocale("de-DE");
    EXPECT_FALSE(wrapper.IsFeatureAvailable());
    // Lets a request that was already on its way be counted before the number is noted; after that
    // it must stand still for ten seconds.
    wait(1);
    const auto asked = services().requestsTo("/cm/api/v1/games").size();
    wait(10);
    EXPECT_EQ(services().requestsTo("/cm/api/v1/games").size(), asked);
    service<game::GameController>().SetLocale("fr-FR");
    waitUntil("the loop", [&] { return services().requestsTo("/cm/api/v1/games").size() > asked; });
}

/// They look at the server as seldom as the game does.
class FriendsNewsTest : public FriendsTest {
protected:
    static constexpr char Hub[] = "/cm/api/v1/games", GameServer[] = "/friends/game";

    FriendsNewsTest() {
        setConfig("multiplayer_update_interval", 30);
        setConfig("rate_us_enabled", 0);
    }
    std::string me() const { return service<platform::INimboAppController>().Quid(); }

    // Notes the counts just before the game ends. It has to run before expectCountedOnce, which
    // measures against them.
    void openAtLastMove(bool isFriendsTurn) {
        startAmongFriends();
        _room = friends::openAtLastMove(*this, isFriendsTurn);
        _matches = saves().ProgressAnalytics.TotalMatches();
        _level = game().LevelConfig().LevelId();
    }
    /// After the next start, whose hub answers.
    void expectCountedOnce() {
        // Begins with a new start even if the app is still running, so that both what was saved
        // and what the hub reports again are included. The play count must be exactly 1, hence the
        // need to forget everything between two cases.
        if (isRunning()) quit();
        startAmongFriends();
        wait(3);
        EXPECT_EQ(saves().ProgressAnalytics.TotalMatches() - _matches, 1u);
        EXPECT_EQ(saves().ContentProgress.GetLevelPlayCount("en-US", _level), 1);
        const auto played = services::levelsIn(services().store().read("tournaments/players/" + me()));
        std::vector<int> points;
        for (const auto& level : played.in(services().tournaments().current()->id)) points.push_back(level.score);
        // Comparing whole lists catches a level entered twice in the tournament as well as a
        // missing one or wrong points.
        EXPECT_EQ(points, std::vector{friends().GameHubDataManager().GetFinishedGame(_room)->PlayerScore});
    }

private:
    game::SaveDataManager& saves() const { return service<game::SaveDataManager>(); }

    std::string _room;
    std::uint32_t _level = 0;
    std::uint64_t _matches = 0;
};

TEST_F(FriendsNewsTest, AGameCountsOnceThoughTheHubDoesNotAnswer) {
    struct Case {
        bool isFriendsTurn;
        Fault hub;
        bool isKilled;
    };
    // Covers a last move by either side, with a hub that fails, stays silent or answers with old
    // data. One case also kills the app right after the end, before the list of games is opened.
    for (const auto& [isFriendsTurn, hub, isKilled] :
         {Case{false, Fault::Status, false}, Case{true, Fault::Silence, false}, Case{true, Fault::Status, true},
          Case{false, Fault::Outdated, false}}) {
        SCOPED_TRACE(engine::enumName(hub));
        openAtLastMove(isFriendsTurn);
        services().spoil(Hub, hub);
        // The hub is already spoiled here, so the friend's last move can reach the app only
        // through the game itself.
        if (isFriendsTurn) services().friends().moveNow(me());
        playToEnd();
        if (isKilled) {
            kill();
        } else {
            tapText(text("multiplayer_friends"));
            waitForScreen("play_with_friend_screen");
            waitForText("Ada");
            wait(1);
            // The finished game has left the active ones although the hub never confirmed it.
            EXPECT_EQ(friends().ActiveGameCount(), 0);
        }
        services().heal();
        expectCountedOnce();
        forgetEverything();
    }
}

TEST_F(FriendsNewsTest, AGameCountsOnceThoughNobodyHearsOfItsLastMove) {
    for (const bool isKilled : {false, true}) {
        SCOPED_TRACE(isKilled);
        openAtLastMove(false);
        waitForTurn();
        placeRightTiles();
        const auto asked = services().requestsTo(GameServer).size();
        // Spoils one request only, so a later question can still bring the result.
        services().spoil(GameServer, isKilled ? Fault::Silence : Fault::CutOff, 1);
        submit();
        if (isKilled) {
            // Without this wait the app could be killed before the move had left it, and the
            // server would know of no finished game.
            waitUntil("the move", [&] { return services().requestsTo(GameServer).size() > asked; });
            kill();
        } else {
            waitForText(text("um_smth_wrong_popup_title"));
            tapText(text("common_ok"));
            // Longer than the update interval of 30 seconds, so at least one regular question
            // falls into the wait.
            waitForText(text("multiplayer_toast_over_title"), 40);
        }
        expectCountedOnce();
        forgetEverything();
    }
}

TEST_F(FriendsNewsTest, AMoveIsNewsUnlessTheBoardHasShownIt) {
    startAmongFriends();
    join(Nora);
    for (const bool isShown : {true, false}) {
        openGame();
        waitForTurn();
        submit();
        waitForFriendsTurn();
        wait(1);
        // With the hub failing, the friend's move can be seen on the board and nowhere else. In
        // the first round the board shows it before the player leaves; in the second the player
        // leaves at once.
        services().spoil(Hub, Fault::Status);
        services().friends().moveNow(me());
        if (isShown) waitForTurn();
        services().heal();
        back();
        waitForScreen("play_with_friend_screen");
        // 35 seconds leave room for one update at the interval of 30. The message must appear just
        // in the round where the board hadn't shown the move.
        EXPECT_EQ(waitAtMost(35, [&] { return sees("Nora Lind has made a move."); }), !isShown);
    }
}

}  // namespace
