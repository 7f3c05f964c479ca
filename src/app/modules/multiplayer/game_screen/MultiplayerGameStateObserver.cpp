/*
 * Polls the server's state of the current game and raises OnGameStateChanged when it differs from
 * the local one. The timer drives it: each tick raises _secondsCounter, and reaching the interval
 * sends a request, while a push, a game start or regained focus only moves the counter to one tick
 * before that. An answer is compared only if the board is stable and hasn't changed since the
 * question; otherwise the state is requested again.
 */
#include "app/modules/multiplayer/game_screen/MultiplayerGameStateObserver.h"

#include "engine/base/WhileAlive.h"
#include "screens/session/GameInstanceBehaviour.h"
#include "screens/session/GameInstanceDependencies.h"
#include "shell/Constants.h"
#include "shell/config/ConfigExtensions.h"
#include "shell/notifications/RemoteNotificationsWrapper.h"
#include "ui/framework/windows/WindowsManager.h"
#include "ui/kit/Services.h"

namespace quillora::app {

using multiplayer::ErrorReason;
using multiplayer::RequestGameStateCommand;
using ScreenId = shell::Constants::ScreenId;

MultiplayerGameStateObserver::MultiplayerGameStateObserver(session::GameInstanceDependencies& dependencies,
                                                           multiplayer::MultiplayerManager& manager)
    : _dependencies(dependencies), _manager(manager) {
    // Subscribed for the observer's whole life, not just between Subscribe and Unsubscribe, since
    // the windows that matter open while the game's screen is without input.
    ui::WindowsManager::OpenWindowStatic.subscribe(this, [this](ui::IWindowController& window, ui::IWindowsManager&) {
        if (const std::string id = window.ScreenId(); id != ScreenId::GameScreen) _lastScreenId = id;
    });
}

MultiplayerGameStateObserver::~MultiplayerGameStateObserver() {
    // Cleared before the abort, so that an answer delivered by the abort itself is ignored.
    _isSubscribed = false;
    AbortRequest();
}

void MultiplayerGameStateObserver::Subscribe() {
    if (std::exchange(_isSubscribed, true)) return;
    using Self = MultiplayerGameStateObserver;
    _subscriptions = {
        _dependencies.Timer.OnSecondElapsed.subscribe(this, &Self::OnSecondElapsed),
        _dependencies.GameStateMonitor.OnStateChanged.subscribe(this, [this](bool) { _isAnswerOld = true; }),
        _dependencies.GameInstanceBehaviour->OnGameStarted.subscribe(this, &Self::InitiateStateUpdate),
        _dependencies.NimboAppController->GameboxFocusChanged().subscribe(this, &Self::OnFocusChanged),
        _dependencies.NimboConfig->ConfigUpdated().subscribe(this, &Self::ReadInterval)};
    if (const auto pushes = kit::FindService<shell::RemoteNotificationsWrapper>())
        _subscriptions.add(pushes->OnRemoteNotificationReceived.subscribe(
            this, [this](shell::RemoteNotificationData) { InitiateStateUpdate(); }));
    // Has to come before the counter is set, which is worked out from the interval.
    ReadInterval();
    // The player has just closed a message about the connection: no hurry.
    const bool wasOffline = _lastScreenId == ScreenId::NoInternet || _lastScreenId == ScreenId::NoConnection ||
                            _lastScreenId == ScreenId::SomethingWrong;
    // With an interval of 10 the counter starts at 9 and the next tick sends a request; after a
    // connection message it starts at 0 and waits the full 10.
    _secondsCounter = wasOffline ? 0 : _requestIntervalInSeconds - 1;
}

void MultiplayerGameStateObserver::Unsubscribe() {
    // A running request isn't aborted; an answer that arrives while this is false is dropped.
    _isSubscribed = false;
    _subscriptions.end();
    _untilStable.end();
}

void MultiplayerGameStateObserver::ReadInterval() {
    // The counter keeps its value. If it stands at 12 when the interval drops from 20 to 10, the
    // next tick sends a request.
    _requestIntervalInSeconds = shell::GetMultiplayerUpdateInterval(*_dependencies.NimboConfig);
}

void MultiplayerGameStateObserver::OnSecondElapsed() {
    if (++_secondsCounter >= _requestIntervalInSeconds) TryRequestGameState();
}

void MultiplayerGameStateObserver::OnFocusChanged(bool hasFocus) {
    hasFocus ? InitiateStateUpdate() : AbortRequest();
}

void MultiplayerGameStateObserver::AbortRequest() {
    // The field is emptied before the abort, so a callback run by it finds no current command.
    if (const auto running = std::exchange(_command, nullptr)) running->Abort();
}

void MultiplayerGameStateObserver::TryRequestGameState() {
    const game::GameInstance& game = *_dependencies.GameInstance;
    // Returns without resetting the counter, so a game that starts late is asked about on the next
    // tick.
    if (!_isSubscribed || !_dependencies.IsGameStarted() || game.IsGameCompleted()) return;
    // Reset even if no request follows, so that being offline or still waiting for an answer costs
    // a full interval, not a new try every second.
    _secondsCounter = 0;
    if (_command || !session::GameInstanceInternetChecker::HasInternet()) return;
    // Asked in the middle of a move, the answer is old from the start; otherwise a later state
    // change marks it.
    _isAnswerOld = !_dependencies.GameStateMonitor.IsStable();
    const auto command = _manager.RequestGameState(
        game.Setup.RoomId, game.Setup.SessionId,
        engine::whileAlive(this, [this](const RequestGameStateCommand& answer) { OnGameStateReceived(answer); }));
    // It may have been answered within the call.
    if (command && command->IsRequested() && !command->IsResultReceived()) _command = command;
}

void MultiplayerGameStateObserver::OnGameStateReceived(const RequestGameStateCommand& command) {
    _command = nullptr;
    if (!_isSubscribed) return;
    if (!command.IsSuccessful()) {
        const ErrorReason reason = command.ErrorReason();
        // An abort is the game's own doing and a network error may pass by the next interval, so
        // both are ignored. Any other failure ends the game.
        if (reason != ErrorReason::Abort && !IsNetworkError(reason)) ExitWithError(command);
        return;
    }
    if (!_dependencies.GameStateMonitor.IsStable()) {
        // This answer is given up; once the move or swap is over, a new one is requested.
        _untilStable = {_dependencies.GameStateMonitor.OnStateChanged.subscribe(this, [this](bool isStable) {
            if (!isStable) return;
            _untilStable.end();
            TryRequestGameState();
        })};
        return;
    }
    // The server may have answered before it heard of a move that is on the screen by now.
    if (_isAnswerOld) return TryRequestGameState();
    const auto result = MultiplayerGameStateComparer::Compare(command.GameState(), *_dependencies.GameInstance, true);
    if (result.OverallResult != StateComparisonResult::Equal) OnGameStateChanged.raise(command.GameState(), result);
}

void MultiplayerGameStateObserver::ExitWithError(const RequestGameStateCommand& command) {
    _dependencies.GameInstanceBehaviour->ExitWithError(game::GameErrorType::SomethingWentWrong,
                                                       {command.Url(), game::GameHandledExceptionReason::download_error,
                                                        "game_state_observer", command.ErrorMessage()});
}

}  // namespace quillora::app
