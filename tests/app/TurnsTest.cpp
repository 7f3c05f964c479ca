/*
 * Plays turns on the real board and checks that score, hand, board, save and analytics agree, also
 * when the game is killed or a part of the screen fails. A turn is placing tiles, submit() and
 * waitForTurn(). The model already holds the result after submit(), while the screen still shows
 * it; several tests look or interfere in just that gap. Kills and restarts go through the saved
 * files, so those tests show what the save alone can bring back.
 */
#include "engine/platform/Device.h"
#include "engine/platform/Files.h"
#include "game_data/saves/SaveDataManager.h"
#include "player/BoardPlayer.h"
#include "player/Flaws.h"
#include "player/FolderWatch.h"
#include "screens/board/moves/OpponentView.h"
#include "screens/board/score/ScoreboardView.h"
#include "screens/board/tiles/DraggableLetter.h"
#include "screens/board/tiles/LetterSlot.h"
#include "screens/session/GameInstanceDependencies.h"
#include "screens/session/turns/MoveCommands.h"
#include "shell/services/VibrationManager.h"

using namespace quillora;
using game::PlayerType;

namespace {

class TurnsTest : public BoardTest {
protected:
    int score(PlayerType player) const { return game().GetScore(player); }
    std::u16string hand() const { return game().LetterHands[PlayerType::User].Letters(); }
    // All that a move or a swap changes and that taking it back must restore: the grid, the user's
    // hand and both scores. Tiles laid but not submitted aren't part of it.
    std::tuple<std::string, std::u16string, int, int> state() const {
        return {game().Grid.ToString(), hand(), score(PlayerType::User), score(PlayerType::Opponent)};
    }
    // Compares what the scoreboard shows with the model. It is meant for a turn that is over, as
    // the model runs ahead of the display during one.
    void expectScoresShown() const {
        for (const auto player : {PlayerType::User, PlayerType::Opponent})
            EXPECT_EQ(session().ScoreboardView->GetScore(player), score(player));
    }
    /// Leaves the game for the menu, and has its record changed there.
    void changeSavedGame(const std::function<void(game::GameInstanceData&)>& change) {
        back();
        waitForScreen("main_screen");
        // The record is changed in memory, so it has to be saved for the files to follow. The game
        // must be left first, as the steps before this do.
        auto& games = service<game::SaveDataManager>().GamesInProgress;
        change(games.Default.Data());
        games.Save();
    }
    static std::map<std::string, Bytes> savedGameFiles() {
        // Writing happens in background tasks; without finishing them a file could be read before
        // its last change. The contents are keyed by path, so two results can be compared as a
        // whole.
        engine::app().tasks().finish();
        std::map<std::string, Bytes> files;
        for (const auto& file : std::filesystem::directory_iterator(utils::ApplicationUtils::SaveDirectory()))
            if (file.path().filename().string().starts_with("GameInProgress"))
                files[file.path()] = engine::loadFile(file);
        return files;
    }
};

// One way to play a whole game. With playsWell false the player passes, except while the opponent
// hasn't moved yet.
struct Table {
    int style, handSize;
    const char* device;
    bool playsWell;
};
class WholeGameTest : public TurnsTest, public testing::WithParamInterface<Table> {};

TEST_P(WholeGameTest, EndsWithTheScoresThatWereShown) {
    const Table table = GetParam();
    setDevice(table.device);
    setConfig("gsui2_style", table.style);
    setConfig("letter_hand_size", table.handSize);
    // Device, style and hand size are set before this start.
    startInMenu();
    // Past the first level, whose opponent hardly plays.
    service<game::SaveDataManager>().ContentProgress.IncrementLevelPlayCount(1, game::GameMode::Default);
    startGame();
    ASSERT_EQ(std::ssize(hand()), table.handSize);
    // The instance is held on to because the result is read after the session's last turn is over.
    const auto played = session().GameInstance;
    // waitForTurn() returns false once the game has ended, which is what stops the loop.
    while (waitForTurn()) {
        expectScoresShown();
        // Nobody else can fill the cells of the letters that the player holds.
        if (table.playsWell || game().LastMove.empty()) placeRightTiles();
        // Without tiles on the board this is a pass, and the turn goes to the opponent.
        submit();
    }
    const int lead = played->GetScore(PlayerType::User) - played->GetScore(PlayerType::Opponent);
    // One who only passes has to lose; one who plays well may end either way, and the screen must
    // fit the lead: 7 wins, −7 loses, 0 is a tie.
    EXPECT_TRUE(table.playsWell || lead < 0);
    EXPECT_EQ(screen(), lead > 0 ? "win_screen" : lead < 0 ? "loose_screen" : "tie_screen");
    EXPECT_EQ(Journal::Events("g_game_start").size(), 1u);
    EXPECT_EQ(Journal::Events("g_game_finish").size(), 1u);
    EXPECT_TRUE(gameReports().empty());
    // A finished game must not be offered again from the menu.
    EXPECT_FALSE(service<game::SaveDataManager>().GamesInProgress.Default.Data().HasSavedData());
}

INSTANTIATE_TEST_SUITE_P(Styles, WholeGameTest,
                         testing::Values(Table{0, 5, "phone", true}, Table{1, 6, "small phone", true},
                                         Table{2, 4, "tablet", true}, Table{3, 6, "tablet", true},
                                         Table{0, 4, "small phone", false}, Table{3, 5, "phone", false}));

TEST_F(TurnsTest, EqualScoresAreATie) {
    startGame();
    // The argument sets the lead before the last move: 0 ends level, while the test of failing
    // last moves takes 5 to win.
    skipToLastMove(0);
    playToEnd();
    EXPECT_EQ(screen(), "tie_screen");
}

TEST_F(TurnsTest, TheWholeHandEarnsItsBonusOnlyWhereThatIsSwitchedOn) {
    // Plays the same first move in a fresh application, with or without the bonus. As the deal is
    // the same, the difference between two calls is the bonus alone: 12 points without it would be
    // 17 with it.
    const auto pointsOfAWholeHand = [](int hasBonus) {
        BoardPlayer player;  // the same seed deals the same game
        player.setConfig("deckbonus_enabled", hasBonus);
        player.startPastFirstLevel();
        player.startGame();
        // Five is the whole hand; with fewer tiles the bonus wouldn't be due and the comparison
        // would mean nothing.
        EXPECT_EQ(player.placeRightTiles(), 5);
        player.submit();
        player.waitForTurn();
        return player.session().ScoreboardView->GetScore(PlayerType::User);
    };
    const int without = pointsOfAWholeHand(0);
    EXPECT_EQ(pointsOfAWholeHand(1), without + 5);
}

TEST_F(TurnsTest, AnalyticsHearsOfTheCatalogTheGameAndItsMoves) {
    setServices(Services::Up);
    startPastFirstLevel();
    // The catalog loads beside the start, so its event is waited for before the others are looked
    // at.
    waitUntil("the catalog", [] { return !Journal::Events("g_levels_update_completed").empty(); });
    EXPECT_FALSE(Journal::Events("g_levels_update_needed").empty());
    startGame();
    for (int moves = 1; moves <= 4; ++moves) {
        placeRightTiles(1);
        submit();
        waitForTurn();
        // Only the first three moves have an event of their own; the fourth must not bring a
        // "word4".
        EXPECT_EQ(Journal::Events(fmt::format("word{}", moves)).size(), moves <= 3 ? 1u : 0u) << moves;
    }
    std::string journal;
    for (const engine::Value& line : Journal::Lines()) journal += line.text();
    // The place of first mention stands for the time: each common property must be set before the
    // game's start is reported. One that is missing gives npos, the largest position, and fails as
    // well.
    for (const char* common : {"game_id", "mode_global", "game_num_open_global"})
        EXPECT_LT(journal.find(common), journal.find("g_game_start")) << common;
}

TEST_F(TurnsTest, AWrongLetterCostsAPointAndComesBack) {
    setConfig("g_move_game_modes", "0");
    startGame();
    placeRightTiles(2);
    submit();
    waitForTurn();
    // Taken after a first correct move, so that there are points to lose.
    const int before = score(PlayerType::User);
    const char16_t letter = tile(3).GetLetter();
    // With false as its second argument, cellFor() gives a cell where the letter is wrong.
    place(tile(3), *cellFor(tile(3), false));
    EXPECT_TRUE(sees(text("game_screen_submit")));
    submit();
    waitForTurn();

    EXPECT_EQ(score(PlayerType::User), before - 1);
    expectScoresShown();
    EXPECT_EQ(tile(3).GetLetter(), letter);
    EXPECT_EQ(tile(3).CurrentSlot(), nullptr);
    // The button reads "pass" again because no tile lies on the board.
    EXPECT_TRUE(sees(text("game_screen_pass")));
    ASSERT_EQ(Journal::Events("g_mistake").size(), 1u);
    EXPECT_EQ(Journal::Events("g_mistake")[0].at("mistakes_this_turn").asInteger(), 1);
    // Two moves were submitted, but only one of them was the first.
    EXPECT_EQ(Journal::Events("g_first_move").size(), 1u);
}

TEST_F(TurnsTest, APlacedTileGoesHomeWhenItIsPressedWhileAnotherLands) {
    startGame();
    place(tile(0), *cellFor(tile(0)));
    // The target is worked out before the tile is picked up, while it still lies in the hand.
    const engine::Vec2 to = middleOf(*cellFor(tile(1)));
    press(tile(1));
    moveTo(to, 0, 8);
    // The finger is at the target now, but the tile isn't; the second move makes up the distance
    // between the tile and the cell.
    moveBy(to - Spot(tile(1)), 0, 2);  // it is held above the finger
    release();
    // Comes right after the release, with no wait, so the second tile is still on its way. The
    // first must go home, and the landing of the second must not be lost.
    press(tile(0));
    wait(1);
    release();
    wait(1);
    EXPECT_EQ(tile(0).CurrentSlot(), nullptr);
    EXPECT_NE(tile(1).CurrentSlot(), nullptr);
}

TEST_F(TurnsTest, AMoveIsReportedInTheOrderInWhichItsTilesWerePlaced) {
    setConfig("g_move_game_modes", "0");
    startGame();
    std::string order;
    // Tiles are laid as 3, 0, 2. Sorting them by their place in the hand would give another text
    // than the one built here.
    for (const int index : {3, 0, 2}) {
        order += fmt::format("{}{:c}", order.empty() ? "" : ",", static_cast<char>(tile(index).GetLetter()));
        place(tile(index), *cellFor(tile(index)));
    }
    // These two seconds count as thinking time and, with the placing, bring the reported time to
    // at least 3.
    wait(2);
    submit();
    const auto moves = Journal::Events("g_move");
    ASSERT_EQ(moves.size(), 1u);
    EXPECT_EQ(moves[0].at("tiles").asString(), order);
    EXPECT_EQ(moves[0].at("tiles_placed_right").asInteger(), 3);
    EXPECT_GE(moves[0].at("time_1s").asInteger(), 3);
}

TEST_F(TurnsTest, NothingAnswersWhileATurnIsShown) {
    startGame();
    // Open cells stand for the board's state: the opponent's move lowers the number, and ignored
    // input leaves it as it is.
    const int open = game().OpenedCellsLeft();
    submit();
    const int afterTheOpponent = game().OpenedCellsLeft();
    EXPECT_LT(afterTheOpponent, open) << "a pass lets the opponent move";
    // The opponent's move is already in the model but still being shown. Submitting, going back
    // and opening the settings must do nothing now; after waitForTurn() the back key works again.
    submit();
    back();
    tap(findPicture("kit/icons/settings"));
    EXPECT_EQ(screen(), "game_screen");
    EXPECT_EQ(game().OpenedCellsLeft(), afterTheOpponent);
    waitForTurn();
    back();
    waitForScreen("main_screen");
}

TEST_F(TurnsTest, TheBoardFollowsTheScreenToAnotherShape) {
    startPastFirstLevel();  // with swaps
    startGame();
    const GridPosition cell = *cellFor(tile(1));
    place(tile(1), cell);
    for (const char* shape : {"small phone", "tablet", "wide phone"}) {
        // The device changes under the running game; nothing is restarted, so the board has to lay
        // itself out anew with a tile on it.
        engine::app().device().use(engine::DeviceProfile::named(shape));
        waitForTurn();
        // The tile must have moved along with its cell, to within two units of its middle.
        EXPECT_LT((engine::Vec2(Spot(tile(1))) - middleOf(cell)).length(), 2) << shape;
        place(tile(2), *cellFor(tile(2), false));
        // Laying a tile and tapping it home shows that touches are also measured against the new
        // layout.
        tap(tile(2));
        wait(1);
        EXPECT_EQ(tile(2).CurrentSlot(), nullptr);
    }
    for (const char* shape : {"tablet", "wide phone"}) {
        engine::app().device().use(engine::DeviceProfile::named(shape));
        waitForTurn();
        tapPicture("session/swaps/tiles");
        wait(1);
        EXPECT_EQ(sight::flaws(), std::vector<std::string>()) << shape;
        tapPicture("kit/icons/close");
        waitForTurn();
    }
    // Here the shape changes while the popup is open, not before. A turn must still be playable
    // afterwards.
    tapPicture("session/swaps/tiles");
    wait(1);
    engine::app().device().use(engine::DeviceProfile::named("narrow phone"));
    waitForTurn();
    submit();
    waitForTurn();
}

TEST_F(TurnsTest, PlacedTilesLieWhereTheyWereAfterAKill) {
    startGame();
    const GridPosition right = *cellFor(tile(1));
    place(tile(1), right);
    // Looked up after the first tile is laid, so the two can't get the same cell.
    const GridPosition wrong = *cellFor(tile(4), false);
    place(tile(4), wrong);
    const auto letters = hand();
    kill();

    startGame();
    EXPECT_EQ(hand(), letters);
    for (const auto& [index, cell] : {std::pair(1, right), {4, wrong}}) {
        ASSERT_NE(tile(index).CurrentSlot(), nullptr);
        // The slot is compared as well as the place on the screen: a tile could belong to the
        // right cell and yet be drawn elsewhere.
        EXPECT_EQ(tile(index).CurrentSlot()->GridPosition(), cell);
        EXPECT_LT((engine::Vec2(Spot(tile(index))) - middleOf(cell)).length(), 2);
    }
    EXPECT_TRUE(sees(text("game_screen_submit")));
}

TEST_F(TurnsTest, AMoveThatWasBeingShownIsNotOfferedAgainAfterAKill) {
    startGame();
    placeRightTiles(1);
    place(tile(4), *cellFor(tile(4), false));
    submit();
    // Read right after submitting, when the model has the whole turn. The restart has to bring
    // back this number, not the one from before the move.
    const int open = game().OpenedCellsLeft();
    wait(0.7f);
    kill();

    startGame();
    EXPECT_EQ(game().OpenedCellsLeft(), open);
    // The submitted tiles must not lie on the board as if they still had to be played.
    for (int index = 0; index < 5; ++index) EXPECT_EQ(tile(index).CurrentSlot(), nullptr);
    expectScoresShown();
}

TEST_F(TurnsTest, AKillAtAnyStepOfATurnKeepsTheMoveOrTheTilesThatWereLaid) {
    startGame();
    placeRightTiles(2);
    place(tile(4), *cellFor(tile(4), false));
    // The first copy must hold the laid tiles, so pending writes are finished before anything is
    // copied.
    engine::app().tasks().finish();
    const auto look = [this] { return std::pair(hand(), score(PlayerType::User)); };
    const auto before = look();
    const auto opponentsMove = game().LastMove;
    // Beside the data folder, not in it: copies made inside would set off the watch that makes
    // them.
    const std::filesystem::path copies = dataFolder().parent_path() / "copies";
    int steps = 0;
    const auto keep = [&] { copyData(copies / std::to_string(steps++)); };
    // Copy 0 is the state before submitting, the one certain case of a move not yet made.
    keep();
    {
        // Copies the data at each change that the turn makes to the folder. The inner block ends
        // the watch before the replay below, which changes the folder too.
        const FolderWatch watch(dataFolder(), keep);
        submit();
        waitForTurn();
    }
    const auto after = look();

    int kept = 0;
    for (int step = 0; step < steps; ++step) {
        SCOPED_TRACE(step);
        killAsOf(copies / std::to_string(step));
        startGame();
        // Hand and score decide whether this copy holds the move. Anything that is neither before
        // nor after, such as new points with the old hand, fails in the next check.
        const bool isMade = look() == after;
        kept += isMade;
        EXPECT_EQ(look(), isMade ? after : before);
        // The opponent's answer must be saved with the move: a copy has both or neither.
        EXPECT_EQ(game().LastMove != opponentsMove, isMade) << "the opponent answers";
        for (int index = 0; index < 5; ++index)
            EXPECT_EQ(tile(index).CurrentSlot() != nullptr, !isMade && (index < 2 || index == 4)) << index;
    }
    // Both outcomes must have occurred, or the loop has tested only one side of the turn.
    EXPECT_GT(kept, 0);
    EXPECT_LT(kept, steps);
}

TEST_F(TurnsTest, ASavedGameWithACellOutsideTheGridStaysAsItIsUntilThePlayerDecides) {
    startGame();
    // The second position lies far outside the grid, so the record can be read but not played.
    changeSavedGame([](game::GameInstanceData& saved) { saved.SetOpenedPositions({{1, 1}, {1, 40}}); });
    const auto files = savedGameFiles();
    tapPicture("kit/key");
    waitForScreen("damaged_game_popup");
    // Time for a late write, which would show in the comparison of the files.
    wait(3);
    EXPECT_EQ(gameReports().size(), 1u);
    EXPECT_EQ(savedGameFiles(), files);
}

// One part of the screen is missing while the turn is shown, early or late in it.
TEST_F(TurnsTest, ATurnThatFailsGivesItsMoveBackAndGoesOnAnswering) {
    allowError("points to nothing");
    startPastFirstLevel();
    startGame();
    // Takes one part of the session away by its member pointer, submits a correct move into the
    // gap and puts the part back. The state is noted before the tiles are laid and must be the
    // same after the failure, with all five tiles visible and at home.
    const auto failWithout = [&](auto part) {
        SCOPED_TRACE(engine::typeOf<std::remove_cvref_t<decltype(*(session().*part))>>().shortName());
        const auto before = state();
        placeRightTiles(2);
        const auto missing = std::exchange(session().*part, nullptr);
        submit();
        waitForTurn();
        // Put back before anything else is checked, as the next move needs it.
        session().*part = missing;
        EXPECT_EQ(state(), before);
        for (int i = 0; i < 5; ++i) {
            EXPECT_EQ(tile(i).GetLetter(), hand()[i]);
            EXPECT_TRUE(tile(i).IsShown() && !tile(i).CurrentSlot());
        }
        // A second move, now with the part in place, shows that the failed turn left nothing
        // locked.
        placeRightTiles(1);
        submit();
        waitForTurn();
        EXPECT_NE(state(), before);
        expectScoresShown();
    };
    failWithout(&board::BoardDependencies::VibrationManager);
    failWithout(&board::BoardDependencies::ScoreboardView);
    failWithout(&board::BoardDependencies::OpponentView);
    // The scores have to agree after loading too, so the failed turns left nothing wrong in the
    // save.
    kill();
    startGame();
    expectScoresShown();
    back();
    waitForScreen("main_screen");
}

TEST_F(TurnsTest, ALastMoveThatFailsEndsTheGameAllTheSame) {
    allowError("points to nothing");
    setConfig("rate_us_enabled", 0);
    startPastFirstLevel();
    unsigned wins = 0;
    const auto winWithout = [&](auto part) {
        SCOPED_TRACE(++wins);
        startGame();
        skipToLastMove(5);
        placeRightTiles(1);
        // It isn't put back as in the test above: this move ends the game, and the next round
        // starts another one.
        session().*part = nullptr;
        submit();
        // False means that the game is over; the failure must not hand the turn back here.
        EXPECT_FALSE(waitForTurn());
        auto& saves = service<game::SaveDataManager>();
        // Counts 1, 2, 3 over the rounds, so each win is entered once in spite of the failure.
        EXPECT_EQ(saves.ProgressAnalytics.TotalMatches(), wins);
        EXPECT_FALSE(saves.GamesInProgress.Default.Data().HasSavedData());
        tapText(text("win_screen_button_main"));
    };
    winWithout(&board::BoardDependencies::DudurazarAnalytics);
    winWithout(&board::BoardDependencies::VibrationManager);
    winWithout(&board::BoardDependencies::ScoreboardView);
}

TEST_F(TurnsTest, ASubmittedMoveAndASwapCanBeTakenBack) {
    startGame();
    const auto before = state();
    // The commands are run directly, without tiles or screen, so only their effect on the model is
    // tested. The move puts the first letter of the hand on a cell where it fits.
    session::SubmitUserMoveCommand move(session(), {{tile(0).GetLetter(), 0, *cellFor(tile(0))}});
    move.Execute();
    EXPECT_NE(state(), before);
    move.Cancel();
    EXPECT_EQ(state(), before);

    session::SwapLettersInHandCommand swap(session(), PlayerType::User, {0, 9, 2, 3, 4}, {});
    swap.Execute();
    // Place 9 doesn't exist in a hand of five, so it is passed over and four letters are kept for
    // taking the swap back.
    EXPECT_EQ(swap.BackupLetters().size(), 4u);
    EXPECT_NE(state(), before);
    swap.Cancel();
    EXPECT_EQ(state(), before);
}

}  // namespace
