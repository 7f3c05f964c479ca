/*
 * Checks that running games are stored, found again and removed under the right keys. Savers copy
 * a GameInstance into the saved data when Save is called, and GamesInProgressManager keeps that
 * data by mode, level, version and, where the mode has one, date, event or room. One test plays in
 * a child process that kills itself, then compares what the player saw with what a new Program
 * loads from the same folder. StartSaves has to run before games are read or written.
 */
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include "Program.h"
#include "core/extensions/Unicode.h"
#include "game/model/TestGame.h"
#include "game_data/games/GameInstanceSavers.h"

using namespace quillora;
using namespace quillora::game;
using namespace quillora::game::test;
using kelda::vexa::VexaLevel;

namespace {

// Twelve letters, of which the small t is given, so eleven cells are left to fill.
const std::vector<std::u16string> level = {u"#####", u"#CAtS", u"#AREA", u"#TEAM"};

// The setup holds the saver before the game is built, but the saver can only be tied to the game
// once that exists. Init already makes the entry in the saved games, before the first Save.
std::shared_ptr<GameInstance> Start(std::shared_ptr<BaseGameInstanceSaver> saver, GameMode mode = GameMode::Default) {
    auto setup = Setup(level);
    setup.GameMode = mode;
    setup.RoomId = "room-1";
    setup.InstanceSaver = saver;
    auto game = std::make_shared<GameInstance>(setup);
    saver->Init(*game);
    return game;
}

/// What the player sees of a game, and who is next.
std::string Describe(const GameInstance& game) {
    std::string placed;
    for (const auto position : game.PreSubmitLettersData.LetterPositionsOnGrid) placed += position.ToString();
    return fmt::format("{}\n{} {}:{} {} {}", game.Grid.ToString(), game.LetterHands[PlayerType::User].ToString(),
                       game.GetScore(PlayerType::User), game.GetScore(PlayerType::Opponent), placed,
                       engine::enumName(game.LastMovePlayer));
}

/// The running game that a saved one becomes.
std::string DescribeSaved(const GameInstanceData& data) {
    auto game = std::make_shared<GameInstance>(Setup(level));
    // Just the positions are saved. The letters come from the level, so this has to be the same
    // drawing that the game was started with.
    for (const auto position : data.GetOpenedPositions()) game->Grid[position].State = CellState::Filled;
    game->SetHandLetters(PlayerType::User, extensions::ToUtf16(data.UserHand));
    game->SetScore(PlayerType::User, data.UserScore);
    game->SetScore(PlayerType::Opponent, data.OpponentScore);
    game->PreSubmitLettersData.LetterPositionsOnGrid = data.GetPreSubmitLetters();
    game->LastMovePlayer = data.GetLastMovePlayer();
    return Describe(*game);
}

/// Three moves, a tile on the grid, and then nothing more: the device has killed the program.
void PlayAndDie(const fs::path& folder) {
    Program program(folder);
    program.StartSaves();
    // Tiles that are placed but not yet submitted are saved only once the tutorial is over, and
    // one is placed below.
    program.saves->TutorialProgress.SetTutorialCompleted(true);
    auto saver = std::make_shared<DefaultGameInstanceSaver>();
    auto game = Start(saver);
    game->RefillEmptyLetterInHand(PlayerType::User);
    game->RefillEmptyLetterInHand(PlayerType::Opponent);
    const auto play = [&](PlayerType player, std::vector<LetterMove> moves) {
        // SubmitLetterOnGrid only reports the points. Score and last player have to be set before
        // Save, or the file would lag one move behind.
        game->AddScore(player, GetTotalScore(game->SubmitLetterOnGrid(moves), *game));
        game->LastMovePlayer = player;
        game->LastMove = {moves.front().Position};
        saver->Save();
    };
    play(PlayerType::User, Moves(*game, {{1, 1}, {2, 1}}));
    play(PlayerType::Opponent, Moves(*game, {{1, 2}}));
    // With the given T, the S ends CATS, and the T in the corner ends CAT downwards. The scores to
    // be restored thus include points for words.
    play(PlayerType::User, Moves(*game, {{4, 1}, {1, 3}}));
    // A tile taken from the hand and laid on the grid without being submitted: the hand has a gap,
    // and the position is noted apart from the grid.
    game->LetterHands[PlayerType::User].Set(2, u'\0');
    game->PreSubmitLettersData.LetterPositionsOnGrid[1] = {3, 3};
    saver->Save();
    // The stream is a temporary, so the file is written and closed at the end of this statement,
    // before the kill.
    std::ofstream(folder / "seen") << Describe(*game);
    // SIGKILL can't be caught and runs no destructors, so nothing gets a last chance to save. What
    // the parent finds is what the Save calls had written.
    raise(SIGKILL);
}

TEST(KilledProgramTest, GoesOnWithTheSameGame) {
    TemporaryFolder folder;
    const pid_t child = fork();
    if (child == 0) {
        engine::guarded([&] { PlayAndDie(folder.path); });
        // Reached only if the child wasn't killed. _exit skips destructors, so the child neither
        // deletes the shared folder nor goes on with the other tests.
        _exit(1);
    }
    int status = 0;
    ASSERT_EQ(waitpid(child, &status, 0), child);
    // Shows that the child got as far as its own kill and didn't leave early with status 1.
    ASSERT_TRUE(WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL);

    // Built only after the child is gone, so two programs never work in the folder at once.
    Program program(folder.path);
    program.StartSaves();
    const auto& data = program.saves->GamesInProgress.Default.Data();
    ASSERT_TRUE(data.HasSavedData());
    EXPECT_TRUE(data.CheckSavedDataVersion(1));
    EXPECT_EQ(data.UserHand.size(), 5u);
    // The gap is stored as a zero character inside the string, which keeps the other four letters
    // in their places.
    EXPECT_EQ(data.UserHand[2], '\0');
    EXPECT_EQ(DescribeSaved(data), Files(folder.path).at("seen"));
}

// Gives a fixed day, which ends up in the key of the saved game, and notes each progress it is
// told.
struct DailyChallenge : engine::Tracked, IDailyChallengeAppState {
    core::DateTime CurrentDate() const override { return {2026, 3, 7}; }
    void OnLevelProgressChanged(core::DateTime, float progress) override { told.push_back(progress); }
    std::vector<float> told;
    REFLECT(DailyChallenge, (engine::Tracked, IDailyChallengeAppState))
};

class GamesTest : public testing::Test {
protected:
    GamesTest() { _program.StartSaves(); }
    std::string Keys() {
        std::string keys;
        // The keys come in the order in which the games were made, which the expected strings
        // below rely on.
        for (const auto& [key, game] : _games.Data().GameInstances) keys += key + " ";
        return keys;
    }

    TemporaryFolder _folder;
    Program _program{_folder.path};
    // Bound before the constructor's body runs StartSaves, so it relies on saves existing as soon
    // as Program is built. The folder comes first because it has to outlive the program.
    GamesInProgressManager& _games = _program.saves->GamesInProgress;
};

TEST_F(GamesTest, EachModeFindsItsOwnGames) {
    const core::DateTime day(2026, 3, 7), next(2026, 3, 8);
    // Numbers are chosen so that one begins another: event 5 and 50, level 57 and 570, room 7 and
    // 71. A search by the start of a key would hit the wrong game.
    const EventKey event{107, 5}, nextEvent{107, 50};
    for (const std::uint32_t version : {1, 2}) {
        _games.EventsCore.Create({57, version, 0}, event).LevelId = 57;
        _games.DailyChallenge.Create({57, version, 0}, day);
    }
    _games.EventsCore.Create({570, 1, 0}, event);
    _games.EventsCore.Create({57, 1, 0}, nextEvent);
    _games.DailyChallenge.Create({57, 1, 0}, next);
    for (const std::string room : {"7", "71"}) _games.Multiplayer.Create({57, 1, 0}, room);
    // Asking for the default game makes an entry without saved data, which is why "Default" shows
    // up last among the keys.
    EXPECT_FALSE(_games.Default.Data().HasSavedData());
    // Making games only changes memory. The file appears with the first deletion below.
    EXPECT_EQ(CountFiles("GameInProgressDataCollection"), 0u);

    const GameInstanceData* held = _games.Multiplayer.Get({57, 1, 0}, "71");
    // Version 9 was never made, yet versions 1 and 2 both go: deletion looks at level and event
    // and not at the version.
    _games.EventsCore.Delete({57, 9, 0}, event);
    _games.EventsCore.Delete({57, 9, 0}, event);
    EXPECT_EQ(CountFiles("GameInProgressDataCollection"), 1u);
    _games.DailyChallenge.Delete({57, 1, 0}, day);
    _games.Multiplayer.Delete({57, 1, 0}, "7");
    EXPECT_EQ(Keys(), "EC-107_5-570-1 EC-107_50-57-1 DC-2026-03-08-57-1 MP-57-71-1 Default ");
    EXPECT_EQ(_games.Multiplayer.Get({57, 1, 0}, "71"), held) << "a game stays in place while others come and go";

    int cleared = 0;
    _games.OnClearAllProgress.subscribe([&] { ++cleared; });
    _games.ClearAllData();
    EXPECT_EQ(Keys(), "");
    EXPECT_EQ(cleared, 1);
}

TEST_F(GamesTest, GamesSavedWithoutTheirDateOrEventAreFound) {
    // A key without the event, as the test's name says. Get finds it for the event asked for, and
    // Delete must leave neither form behind.
    _games.CreateData("EC-57-1").UserScore = 3;
    EXPECT_EQ(_games.EventsCore.Get({57, 1, 0}, {107, 5})->UserScore, 3);
    _games.CreateData("EC-57-1");
    _games.EventsCore.Delete({57, 1, 0}, {107, 5});
    EXPECT_EQ(Keys(), "");

    const core::DateTime day(2026, 3, 7);
    _games.CreateData("DC-57-1").UserScore = 4;
    EXPECT_EQ(_games.DailyChallenge.Get({57, 1, 0}, day)->UserScore, 4);
    // Reading the game moved it to the key with the date.
    EXPECT_EQ(Keys(), "DC-2026-03-07-57-1 ");
    // With both forms present the dated game wins, and the undated one is dropped instead of
    // replacing it.
    _games.CreateData("DC-57-1").UserScore = 5;
    EXPECT_EQ(_games.DailyChallenge.Get({57, 1, 0}, day)->UserScore, 4) << "the later form counts";
    EXPECT_EQ(Keys(), "DC-2026-03-07-57-1 ");
}

TEST_F(GamesTest, SaversWriteWhereTheirModeLooks) {
    const auto challenge = std::make_shared<DailyChallenge>();
    // Bound before the saver is made, since the saver reports its progress to it.
    _program.Context().BindWithImplementation<IDailyChallengeAppState>(challenge);
    auto saver = std::make_shared<DailyChallengeInstanceSaver>();
    const auto daily = Start(saver, GameMode::DailyChallenge);
    daily->Hints.HintsLeft = 3;
    daily->PreSubmitLettersData.LetterPositionsOnGrid[0] = {3, 3};
    saver->Save();
    daily->LastMovePlayer = PlayerType::Opponent;
    saver->Save();
    // Skips {3, 1}, the given letter. These seven and the four below fill the eleven open cells,
    // so the game is complete.
    daily->SubmitLetterOnGrid(Moves(*daily, {{1, 1}, {2, 1}, {4, 1}, {1, 2}, {2, 2}, {3, 2}, {4, 2}}));
    daily->SubmitLetterOnGrid(Moves(*daily, {{1, 3}, {2, 3}, {3, 3}, {4, 3}}));
    daily->SetScore(PlayerType::Opponent, 9);
    // The opponent is still the last to have moved, but a finished game is told all the same. With
    // 0 against 9 it counts as lost; 10 against 9 below is a win.
    saver->Save();
    daily->SetScore(PlayerType::User, 10);
    saver->Save();
    ASSERT_EQ(challenge->told.size(), 3u) << "nothing is told after the opponent's move";
    // No move has been made yet: the one given letter out of twelve already counts.
    EXPECT_NEAR(challenge->told[0], 1 / 12.f, 0.001f);
    EXPECT_EQ(challenge->told[1], 0) << "lost";
    EXPECT_EQ(challenge->told[2], 1);
    EXPECT_EQ(_program.saves->ConsumableItems.Hints(), 3);
    EXPECT_TRUE(saver->GameInstanceData()->GetPreSubmitLetters().empty()) << "the tutorial isn't over";
    EXPECT_EQ(saver->GameInstanceData()->GetOpenedPositions().size(), 12u);

    const auto multiplayer = std::make_shared<MultiplayerInstanceSaver>();
    const auto room = Start(multiplayer, GameMode::Multiplayer);
    EXPECT_EQ(Keys(), "DC-2026-03-07-1-1 MP-1-room-1-1 ");
    _games.Multiplayer.Delete({1, 1, 0}, "room-1");
    // The saver still holds its game here, so a late Save must not bring the deleted entry back.
    multiplayer->Save();
    EXPECT_EQ(Keys(), "DC-2026-03-07-1-1 ") << "a game that has ended stays ended";
}

}  // namespace
