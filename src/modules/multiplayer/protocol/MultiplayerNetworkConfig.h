#pragma once

#include "engine/assets/Asset.h"

namespace quillora::multiplayer {

enum class MultiplayerServerTarget { Prod, Stage, Test };
ENUM_NAMES(MultiplayerServerTarget, Prod, Stage, Test)

/// The three servers of the games with friends. An address has no slash at its end; time-outs are in seconds. The game
/// always asks the production servers; the others stand here for whoever swaps the values.
class MultiplayerNetworkConfig : public engine::Settings {
public:
    MultiplayerServerTarget Target() const { return _target; }
    const std::string& GetMainServerUrl() const { return _prodMainUrl; }
    const std::string& GetGameServerUrl() const { return _prodGameUrl; }
    const std::string& GetNotificationServerUrl() const { return _prodNotificationUrl; }
    // What goes into a request's hash before its text.
    const std::string& GetMainHashSalt() const { return _prodMainHashSalt; }
    const std::string& GetGameHashSalt() const { return _prodGameHashSalt; }

    float MainServerTimeOut() const { return _mainServerTimeOut; }
    float GameServerTimeOut() const { return _gameServerTimeOut; }
    float GameServerActionTimeOut() const { return _gameServerActionTimeOut; }
    float NotificationServerTimeOut() const { return _notificationServerTimeOut; }

private:
    MultiplayerServerTarget _target = MultiplayerServerTarget::Prod;
    std::string _prodMainUrl, _stageMainUrl, _testMainUrl;
    std::string _prodMainHashSalt, _stageMainHashSalt, _testMainHashSalt;
    std::string _prodGameUrl, _stageGameUrl, _testGameUrl;
    std::string _prodGameHashSalt, _stageGameHashSalt, _testGameHashSalt;
    std::string _prodNotificationUrl, _stageNotificationUrl, _testNotificationUrl;
    float _mainServerTimeOut = 5, _gameServerTimeOut = 5, _gameServerActionTimeOut = 15;
    float _notificationServerTimeOut = 5;

    REFLECT(MultiplayerNetworkConfig, (engine::Settings), _target, _prodMainUrl, _stageMainUrl, _testMainUrl,
            _prodMainHashSalt, _stageMainHashSalt, _testMainHashSalt, _prodGameUrl, _stageGameUrl, _testGameUrl,
            _prodGameHashSalt, _stageGameHashSalt, _testGameHashSalt, _prodNotificationUrl, _stageNotificationUrl,
            _testNotificationUrl, _mainServerTimeOut, _gameServerTimeOut, _gameServerActionTimeOut,
            _notificationServerTimeOut)
};

class MultiplayerManagerSettings : public engine::Settings {
public:
    /// The switch of the whole mode. Without it nothing is asked of a server, and nobody sees that there is such a
    /// mode.
    bool IsFeatureEnabled() const { return _isFeatureEnabled; }
    const MultiplayerNetworkConfig& NetworkConfig() const { return *_networkConfig; }

private:
    bool _isFeatureEnabled = false;
    engine::Ref<MultiplayerNetworkConfig> _networkConfig;

    REFLECT(MultiplayerManagerSettings, (engine::Settings), _isFeatureEnabled, _networkConfig)
};

}  // namespace quillora::multiplayer
