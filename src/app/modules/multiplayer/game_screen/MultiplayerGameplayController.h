#pragma once

#include "app/modules/multiplayer/game_screen/MultiplayerGameStateObserver.h"
#include "app/modules/multiplayer/game_screen/MultiplayerGameTitleUpdater.h"
#include "app/modules/multiplayer/game_screen/StateComparisonHandler.h"
#include "screens/session/turns/BaseGameplayController.h"

namespace quillora::app {

/// Turns against a friend. The player's move counts once the server has accepted it; the friend's comes from there.
class MultiplayerGameplayController final : public session::BaseGameplayController {
public:
    explicit MultiplayerGameplayController(multiplayer::MultiplayerManager& manager) : _manager(manager) {}

protected:
    void InitializeInternal() override;
    void OnGameStartedInternal() override;
    void SubscribeInternal() override;
    void UnsubscribeInternal() override;
    void DisposeInternal() override { _observer.reset(); }
    engine::Routine UserMoveCoroutineInternal() override;

private:
    /// What has become of a move.
    struct MoveAnswer {
        bool IsAccepted = false;
        multiplayer::ErrorReason Reason = multiplayer::ErrorReason::None;
        std::string Url, Message;
    };

    engine::Routine SubmitMove(bool* isAccepted, session::MoveResults* results);
    engine::Ref<multiplayer::RequestGameActionCommand> SendMove(const session::MoveResults& results,
                                                                std::function<void(MoveAnswer)> callback);
    engine::Routine ShowUserMove(session::MoveResults results);
    engine::Routine ShowOpponentMove(multiplayer::GameState server, int scoreDelta,
                                     std::vector<game::LetterMove> moves);
    void ExitWithError(const MoveAnswer& answer);
    /// The player has no letter left, and none to draw.
    bool NeedAutoPass() const;
    void ProcessAutoPass();

    multiplayer::MultiplayerManager& _manager;
    std::unique_ptr<MultiplayerGameStateObserver> _observer;
    std::unique_ptr<StateComparisonHandler> _comparisonHandler;
    std::unique_ptr<MultiplayerGameTitleUpdater> _titleUpdater;
};

}  // namespace quillora::app
