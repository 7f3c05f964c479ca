#pragma once

#include "app/modules/multiplayer/game_screen/GameStateComparison.h"
#include "engine/base/Subscriptions.h"
#include "modules/multiplayer/MultiplayerManager.h"

namespace quillora::session {
class GameInstanceDependencies;
}

namespace quillora::app {

/// Looks at the server's state of the game on the screen from time to time, and at once when there is a reason. It
/// never compares while a move or a swap is under way.
class MultiplayerGameStateObserver : public engine::Tracked {
public:
    MultiplayerGameStateObserver(session::GameInstanceDependencies& dependencies,
                                 multiplayer::MultiplayerManager& manager);
    ~MultiplayerGameStateObserver() override;

    // The screen has got the input, or lost it.
    void Subscribe();
    void Unsubscribe();
    /// With the next tick.
    void InitiateStateUpdate() { _secondsCounter = _requestIntervalInSeconds - 1; }

    /// The two differ.
    engine::Event<const multiplayer::GameState&, const GameStateComparisonResult&> OnGameStateChanged;

private:
    void ReadInterval();
    void OnSecondElapsed();
    void TryRequestGameState();
    void OnGameStateReceived(const multiplayer::RequestGameStateCommand& command);
    void OnFocusChanged(bool hasFocus);
    void AbortRequest();
    void ExitWithError(const multiplayer::RequestGameStateCommand& command);

    session::GameInstanceDependencies& _dependencies;
    multiplayer::MultiplayerManager& _manager;
    engine::Ref<multiplayer::RequestGameStateCommand> _command;  // until it is answered
    float _requestIntervalInSeconds = 0, _secondsCounter = 0;
    std::string _lastScreenId;  // of the last window before this screen
    bool _isSubscribed = false;
    bool _isAnswerOld = false;  // a move or a swap has come between the question and now
    engine::Subscriptions _subscriptions, _untilStable;
};

}  // namespace quillora::app
