#pragma once

#include "modules/multiplayer/MultiplayerManager.h"
#include "player/BoardPlayer.h"
#include "screens/session/GameInstanceDependencies.h"
#include "services/LocalServices.h"

/// A player for whom the games with friends are switched on. They look at the server every two seconds.
class FriendsPlayer : public BoardPlayer {
public:
    FriendsPlayer() {
        setInAsset("multiplayer/settings.json", "isFeatureEnabled", true);
        setConfig("multiplayer_update_interval", 2);
    }

    quillora::multiplayer::MultiplayerManager& friends() const {
        return service<quillora::multiplayer::MultiplayerManager>();
    }
    /// Until the server knows the player.
    void startAmongFriends() {
        startInMenu();
        waitUntil("the friends' server", [&] {
            const auto manager =
                quillora::core::ProjectContext::GetInstance<quillora::multiplayer::MultiplayerManager>();
            return manager && manager->IsProfileInitialized() && manager->GameHubDataManager().HasPrevState();
        });
    }
    /// Answers why it didn't work; `None` when the game has been joined.
    quillora::multiplayer::ErrorReason join(const std::string& code) {
        std::optional<quillora::multiplayer::ErrorReason> reason;
        friends().RequestJoin(code, [&](const auto& command) { reason = command.ErrorReason(); });
        waitUntil("the answer", [&] { return reason.has_value(); });
        return *reason;
    }
    /// The first of the running games, up to the moment at which its board is shown.
    void openGame() {
        const auto game = friends().GameHubDataManager().ActiveGames().begin()->value;
        friends().StartLevel(game.RoomId, game.SessionId, game.LevelId, game.LevelVersion, screen(), nullptr);
        const auto isShown = [&] {
            closeAdvertisement();
            return screen() == "game_screen" && session().IsGameStarted();
        };
        waitUntil("the board", isShown, 30);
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
