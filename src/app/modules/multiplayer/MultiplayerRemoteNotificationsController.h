#pragma once

#include "engine/base/Subscriptions.h"
#include "modules/multiplayer/MultiplayerManager.h"
#include "shell/notifications/RemoteNotificationsWrapper.h"

namespace quillora::app {

/// Keeps the device's push token registered for as long as the games with friends are available.
class MultiplayerRemoteNotificationsController : public engine::Tracked {
public:
    MultiplayerRemoteNotificationsController(multiplayer::MultiplayerManager& manager,
                                             engine::Ref<shell::RemoteNotificationsWrapper> remoteNotificationsWrapper)
        : _manager(manager), _remoteNotificationsWrapper(std::move(remoteNotificationsWrapper)) {}

    bool RemoteNotificationsEnabled() const { return _remoteNotificationsEnabled; }
    void SetRemoteNotificationsEnabled(bool enabled);

private:
    void RequestToNotificationSubscribe();
    void RequestToNotificationUnsubscribe();

    multiplayer::MultiplayerManager& _manager;
    const engine::Ref<shell::RemoteNotificationsWrapper> _remoteNotificationsWrapper;
    bool _remoteNotificationsEnabled = false;
    engine::Ref<multiplayer::RequestCommand> _currentCommand;  // until it is answered
    engine::Subscriptions _token;                              // while there is none yet
};

}  // namespace quillora::app
