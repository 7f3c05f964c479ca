#pragma once

#include "modules/multiplayer/MultiplayerManager.h"
#include "platform/app/INimboAppController.h"
#include "player/BoardPlayer.h"
#include "screens/session/GameInstanceDependencies.h"
#include "screens/session/GameInstanceViewComponents.h"
#include "screens/session/turns/SubmitButton.h"
#include "services/LocalServices.h"

/// For a player who has friends.
namespace friends {

using quillora::multiplayer::MultiplayerManager;

/// Before the start.
inline void switchOn(GamePlayer& player) {
    player.setInAsset("multiplayer/settings.json", "isFeatureEnabled", true);
}
/// Until the server knows the player.
inline void waitForServer(GamePlayer& player) {
    player.waitUntil("the friends' server", [] {
        const auto manager = quillora::core::ProjectContext::GetInstance<MultiplayerManager>();
        return manager && manager->IsProfileInitialized() && manager->GameHubDataManager().HasPrevState();
    });
}
/// The first of the running games, up to the moment at which its board is shown.
inline void openGame(BoardPlayer& player) {
    auto& manager = player.service<MultiplayerManager>();
    const auto game = manager.GameHubDataManager().ActiveGames().begin()->value;
    manager.StartLevel(game.RoomId, game.SessionId, game.LevelId, game.LevelVersion, player.screen(), nullptr);
    const auto isShown = [&] {
        player.closeAdvertisement();
        return player.screen() == "game_screen" && player.session().IsGameStarted();
    };
    player.waitUntil("the board", isShown, 30);
}
/// Ada's, with one cell left on the board, which is on the screen. Answers the room.
inline std::string openAtLastMove(BoardPlayer& player, bool isFriendsTurn = false) {
    const std::string me = player.service<quillora::platform::INimboAppController>().Quid();
    auto& manager = player.service<MultiplayerManager>();
    auto& server = player.services().friends();
    const std::string room = server.join(me, "Ada");
    manager.RequestGameHub();
    player.waitUntil("the game", [&] { return manager.ActiveGameCount() == 1; });
    server.leaveLastCell(room, isFriendsTurn ? manager.GameHubDataManager().GetActiveGame(room)->UserId : me);
    openGame(player);
    return room;
}

}  // namespace friends

/// A player for whom the games with friends are switched on. They look at the server every two seconds.
class FriendsPlayer : public BoardPlayer {
public:
    FriendsPlayer() {
        friends::switchOn(*this);
        setConfig("multiplayer_update_interval", 2);
    }

    quillora::multiplayer::MultiplayerManager& friends() const {
        return service<quillora::multiplayer::MultiplayerManager>();
    }
    void startAmongFriends() { startInMenu(), friends::waitForServer(*this); }
    /// Answers why it didn't work; `None` when the game has been joined.
    quillora::multiplayer::ErrorReason join(const std::string& code) {
        std::optional<quillora::multiplayer::ErrorReason> reason;
        friends().RequestJoin(code, [&](const auto& command) { reason = command.ErrorReason(); });
        waitUntil("the answer", [&] { return reason.has_value(); });
        return *reason;
    }
    void openGame() { friends::openGame(*this); }
    bool isFriendsTurn() const {
        return session().ViewComponents->SubmitButton->State() == quillora::session::SubmitButtonState::WaitForOpponent;
    }
    void waitForFriendsTurn() {
        waitUntil("the friend's turn", [&] { return isFriendsTurn(); });
    }
    /// The player's score and then the friend's.
    std::pair<int, int> scores() const {
        using enum quillora::game::PlayerType;
        return {game().GetScore(User), game().GetScore(Opponent)};
    }
};

class FriendsTest : public testing::Test, public FriendsPlayer {
protected:
    FriendsTest() { setServices(Services::Up); }
};
