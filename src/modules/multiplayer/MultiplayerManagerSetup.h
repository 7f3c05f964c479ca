#pragma once

#include "modules/multiplayer/GameContracts.h"
#include "modules/multiplayer/data/GameHubDataManager.h"
#include "modules/multiplayer/notifications/MultiplayerNotificationController.h"
#include "net/queue/VNetwork.h"

namespace quillora::multiplayer {

/// All that the manager works with.
struct MultiplayerManagerSetup {
    engine::Ref<platform::IConfigController> NimboConfig;
    engine::Ref<json::IJsonProvider> JsonProvider;
    engine::Ref<platform::INimboAppController> NimboAppController;
    engine::Ref<net::VNetwork> Network;
    engine::Ref<multiplayer::ProfileDataManager> ProfileDataManager;
    engine::Ref<multiplayer::GameHubDataManager> GameHubDataManager;
    std::shared_ptr<MultiplayerNotificationController> NotificationController;
    std::shared_ptr<IMultiplayerLevelAdapter> LevelAdapter;
    std::shared_ptr<IMultiplayerUiAdapter> UiAdapter;
    std::shared_ptr<IMultiplayerLocaleAdapter> LocaleAdapter;
    std::shared_ptr<IMultiplayerAnalytics> Analytics;
    /// Seconds between two looks at the hub, as the remote configuration has said last.
    std::function<float()> GetUpdateInterval;
};

}  // namespace quillora::multiplayer
