/*
 * Keeps the push subscription in step with one flag. Switching the flag drops the request still
 * running and sends the opposite one; a subscription without a device token waits for the token
 * event and then starts over. _currentCommand holds the one request that may still need aborting.
 */
#include "app/modules/multiplayer/MultiplayerRemoteNotificationsController.h"

namespace quillora::app {

void MultiplayerRemoteNotificationsController::SetRemoteNotificationsEnabled(bool enabled) {
    // Setting the same value again sends nothing.
    if (std::exchange(_remoteNotificationsEnabled, enabled) == enabled) return;
    if (const auto running = std::exchange(_currentCommand, nullptr)) running->Abort();
    enabled ? RequestToNotificationSubscribe() : RequestToNotificationUnsubscribe();
}

void MultiplayerRemoteNotificationsController::RequestToNotificationSubscribe() {
    // Read again because the wait for a token may outlast the flag: a token that comes after
    // switching off starts no request.
    if (!_remoteNotificationsEnabled) return;
    const auto& token = _remoteNotificationsWrapper->DeviceToken();
    if (!token || token->empty()) {
        _token = {_remoteNotificationsWrapper->OnDeviceTokenUpdated.subscribe(this, [this](const std::string&) {
            _token.end();
            RequestToNotificationSubscribe();
        })};
        return;
    }
    const auto command =
        _manager.RequestToNotificationSubscribe(*token, [this](const auto&) { _currentCommand = nullptr; });
    // It may have been answered within the call.
    if (command && !command->IsResultReceived()) _currentCommand = command;
}

void MultiplayerRemoteNotificationsController::RequestToNotificationUnsubscribe() {
    const auto command = _manager.RequestToNotificationUnsubscribe([this](const auto&) { _currentCommand = nullptr; });
    if (command && !command->IsResultReceived()) _currentCommand = command;
}

}  // namespace quillora::app
