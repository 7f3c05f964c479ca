/*
 * One object stands behind three interfaces, for the menus, the game's screen and the scoreboard,
 * and passes their calls to the multiplayer manager it owns. Initialize hands over the services
 * and has to come before the feature can become available. From then on availability follows the
 * player's locale, and the same switch drives the request loop, the toasts and the push
 * subscription.
 */
#pragma once

#include <set>

#include "app/modules/multiplayer/MultiplayerContentProvider.h"
#include "app/modules/multiplayer/MultiplayerRemoteNotificationsController.h"
#include "screens/board/score/ScoreboardView.h"
#include "screens/menus/MenuModules.h"
#include "screens/session/IMultiplayerManager.h"

namespace quillora::game {
class DudurazarAnalytics;
class SaveDataManager;
}  // namespace quillora::game

namespace quillora::app {

/// The game's hold on the games with friends. Until it is initialised they are switched off: no request is made, and no
/// screen offers them.
class MultiplayerWrapper : public engine::Tracked,
                           public menus::IMultiplayerMenu,
                           public session::IMultiplayerManager,
                           public board::IMultiplayerNames {
public:
    // What the wrapper needs from the rest of the game, handed over once and kept until the
    // wrapper is destroyed. Initialize and the methods behind it use the members without checking
    // them, so they have to be filled in.
    struct Services {
        engine::Ref<shell::LocaleProvider> LocaleProvider;
        engine::Ref<shell::RemoteNotificationsWrapper> RemoteNotifications;
        engine::Ref<game::SaveDataManager> SaveDataManager;
        engine::Ref<game::DudurazarAnalytics> DudurazarAnalytics;
        std::shared_ptr<MultiplayerContentProvider> ContentProvider;
    };

    /// A second call does nothing.
    void Initialize(multiplayer::MultiplayerManagerSetup setup,
                    engine::Ref<const multiplayer::MultiplayerManagerSettings> settings, Services services);
    // The presence of the services is the flag itself. Initialize stores them as its first step,
    // so this is already true while the manager is being set up.
    bool IsInitialized() const { return _services.has_value(); }
    multiplayer::MultiplayerManager& MultiplayerManager() { return _multiplayerManager; }
    /// None until it is initialised.
    MultiplayerContentProvider* ContentProvider() const {
        // The pointer doesn't own the provider; a caller that keeps it must not outlive the
        // wrapper's share.
        return _services ? _services->ContentProvider.get() : nullptr;
    }

    // For the menus.
    /// Switched on, and offered in the player's language.
    bool IsFeatureAvailable() const override { return _isFeatureAvailable; }
    bool IsMainMenuButtonDisplayed() const override;
    void SetMainMenuButtonDisplayed(bool displayed) override;
    bool IsProfileInitialized() const override { return _multiplayerManager.IsProfileInitialized(); }
    void RequestProfile(std::function<void()> completed) override;
    bool HasActiveGamesOrFriends() const override { return _multiplayerManager.TotalFriendCount() > 0; }
    bool IsTabWindow(const ui::IWindowController& window) const override;
    void OpenWindow(ui::IWindowsManager& windows, std::optional<menus::MultiplayerWindowSettings> settings) override;
    void OpenAddFriendPopup(ui::IWindowsManager& windows) override;

    // For the game's screen.
    std::unique_ptr<session::BaseGameplayController> CreateGameplayController() override;
    // Raised for each successful command of the manager, without its argument, so that listeners
    // don't depend on the command types.
    engine::Event<>& RequestCommandSuccessEvent() override { return _requestSucceeded; }
    void HideNotificationToast() override;
    void RequestGameSwap(const std::string& roomId, const std::string& sessionId, const std::u16string& letters,
                         std::function<void(SwapAnswer)> answer) override;
    std::string PlayerName() const override { return _multiplayerManager.PlayerName(); }
    std::string OpponentName() const override;

private:
    void UpdateFeatureState();
    void OnToastClicked(const multiplayer::NotificationData& notification);
    void StartLevel(const std::string& roomId);
    void LoadFinishedGames();
    void SaveFinishedGames() const;
    void CountFinishedGame(const std::string& roomId);
    void ReportFinishedGame(const multiplayer::FinishedGameData& game);

    // Declared before the notifications controller, which keeps a reference to it: members are
    // destroyed in reverse order, so the controller goes first.
    multiplayer::MultiplayerManager _multiplayerManager;
    std::optional<Services> _services;
    // Null until Initialize, which creates it before the first UpdateFeatureState.
    std::unique_ptr<MultiplayerRemoteNotificationsController> _remoteNotificationsController;
    // The last decision of UpdateFeatureState, kept to tell a real change from a repeated one.
    bool _isFeatureAvailable = false;
    std::set<std::string> _finishedGames;  // rooms whose game has been counted, until its news is gone
    engine::Event<> _requestSucceeded;

    REFLECT(MultiplayerWrapper,
            (engine::Tracked, menus::IMultiplayerMenu, session::IMultiplayerManager, board::IMultiplayerNames))
};

}  // namespace quillora::app
