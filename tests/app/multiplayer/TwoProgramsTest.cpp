#include <spawn.h>
#include <sys/wait.h>

#include <fstream>

#include "game/flow/GameController.h"
#include "game_data/saves/SaveDataManager.h"
#include "player/FriendsPlayer.h"
#include "screens/board/tiles/DraggableLetter.h"
#include "screens/session/swaps/SwapBehaviour.h"

using namespace quillora;
using multiplayer::ErrorReason;

// Two programs on one computer play each other. The second one is this test program again, which is told in its
// environment where the services are, which code to type, and where to write how the game has ended.
namespace {

constexpr char Address[] = "FRIEND_SERVICES", Code[] = "FRIEND_CODE", ResultFile[] = "FRIEND_RESULT";

/// Who plays at another speed than the clock of this program. Both end when the grid is full.
class Opponent : public FriendsTest {
protected:
    /// The first letter for another one.
    void swap() {
        tap(session().SwapBehaviour);
        const auto& popup = session().SwapBehaviour->SwapPopup();
        waitUntil("the swap popup", [&] { return popup && !popup->IsAnimating(); });
        tap(find<session::SwapPopupLetterButton>());
        tapText(text("game_screen_swap"));
        waitUntil("the new letter", [&] { return isMyTurn(); });
    }
    /// False when the game is over.
    bool waitForMyTurn() {
        const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(5);
        while (!isMyTurn() && !isGameOver()) {
            if (std::chrono::steady_clock::now() > end) throw std::runtime_error("The other program doesn't move");
            closeAdvertisement();
            wait(0.5f);
        }
        wait(0.5f);
        return isMyTurn() ? true : isGameOver() ? false : waitForMyTurn();
    }
    void playOn() {
        while (waitForMyTurn()) {
            _lastGame = service<game::GameController>().CurrentGame();
            placeRightTiles();
            submit();
            wait(1);
        }
    }
    /// "mine:theirs" and the letters that are found, as this program has them.
    std::string result() const {
        using enum game::PlayerType;
        return fmt::format("{}:{} {}", _lastGame->GetScore(User), _lastGame->GetScore(game::PlayerType::Opponent),
                           _lastGame->OpenedCellsLeft());
    }

    std::shared_ptr<game::GameInstance> _lastGame;
};

TEST_F(Opponent, PlaysInASecondProgram) {
    if (!std::getenv(Address)) GTEST_SKIP() << "only the test below starts it";
    setServices(Services::Down);
    useServicesAt(std::getenv(Address));
    startAmongFriends();
    EXPECT_EQ(join("000000"), ErrorReason::InviteCodeNotFound);
    ASSERT_EQ(join(std::getenv(Code)), ErrorReason::None);
    service<game::SaveDataManager>().ConsumableItems.SetSwaps(1);
    openGame();

    ASSERT_TRUE(waitForMyTurn());
    // One point below nothing is nothing.
    place(tile(0), *cellFor(tile(0), false));
    submit();
    ASSERT_TRUE(waitForMyTurn());
    EXPECT_EQ(scores().first, 0);

    swap();
    EXPECT_EQ(service<game::SaveDataManager>().ConsumableItems.Swaps(), 0);
    placeRightTiles(2);
    submit();
    ASSERT_TRUE(waitForMyTurn());
    const auto before = scores();
    kill();
    startAmongFriends();
    openGame();
    ASSERT_TRUE(waitForMyTurn());
    EXPECT_EQ(scores(), before);
    playOn();
    std::ofstream(std::getenv(ResultFile)) << result();
}

TEST_F(Opponent, InASecondProgramPlaysToTheSameEnd) {
    startAmongFriends();
    std::string code;
    friends().RequestCode([&](const auto& command) { code = command.InviteCode(); });
    waitUntil("the code", [&] { return !code.empty(); });
    EXPECT_EQ(join(code), ErrorReason::InviteCodeNotFound) << "one's own";

    const auto resultFile = dataFolder() / "other_result";
    std::vector<std::string> environment{fmt::format("{}={}", Address, services().url("")),
                                         fmt::format("{}={}", Code, code),
                                         fmt::format("{}={}", ResultFile, resultFile.string())};
    for (char** variable = environ; *variable; ++variable)
        if (!std::string_view(*variable).starts_with("GTEST_")) environment.push_back(*variable);
    std::vector<char*> variables;
    for (std::string& variable : environment) variables.push_back(variable.data());
    variables.push_back(nullptr);
    char program[] = "/proc/self/exe", filter[] = "--gtest_filter=Opponent.PlaysInASecondProgram";
    char* arguments[] = {program, filter, nullptr};
    pid_t other = 0;
    ASSERT_EQ(posix_spawn(&other, program, nullptr, nullptr, arguments, variables.data()), 0);

    const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(5);
    while (friends().ActiveGameCount() == 0 && std::chrono::steady_clock::now() < end) wait(0.5f);
    EXPECT_TRUE(friends().ProfileDataManager().NotificationBadge());
    openGame();
    playOn();

    int status = -1;
    // The other one may still look for the last move.
    while (waitpid(other, &status, WNOHANG) == 0 && std::chrono::steady_clock::now() < end) wait(0.5f);
    EXPECT_EQ(status, 0) << "the second program has failed";
    std::string theirs;
    std::getline(std::ifstream(resultFile), theirs);
    int mine = -1, other_ = -1, left = -1;
    std::sscanf(theirs.c_str(), "%d:%d %d", &mine, &other_, &left);
    EXPECT_EQ(result(), fmt::format("{}:{} {}", other_, mine, left));
    EXPECT_EQ(left, 0);
}

}  // namespace
