/*
 * Declares the two objects through which the daily challenge module uses the app, one for its
 * screens and one for its notifications. Both implement interfaces of the module, so the module
 * needs to know only those.
 */
#pragma once

#include "app/notifications/ModuleNotificationProviders.h"
#include "modules/daily_challenge/GameContracts.h"
#include "platform/utils/NimboUtils.h"
#include "screens/menus/TabBarManager.h"

namespace quillora::app {

// Keeps no state besides its two references. Both are used without a test, so they must be valid
// whenever the module calls.
class DailyChallengeAdapterUi : public engine::Tracked, public daily::IDailyChallengeAdapterUi {
public:
    DailyChallengeAdapterUi(engine::Ref<platform::INimboUtils> utils, engine::Ref<menus::TabBarManager> tabBarManager)
        : _utils(std::move(utils)), _tabBarManager(std::move(tabBarManager)) {}

    ui::IWindowsManager* GetWindowsManager() const override;
    void OnBackEscape() override;
    void OnTabBarClick(ui::TabBarButtonType type) override { _tabBarManager->OnTabClicked(type); }
    std::vector<ui::TabBarButtonType> GetTabBarButtons() const override { return _tabBarManager->GetTabs(); }
    void ShowLoadingScreen(std::function<void()> onLoadingScreenClosed) override;
    void CloseLoadingScreen() override;

private:
    engine::Ref<platform::INimboUtils> _utils;
    engine::Ref<menus::TabBarManager> _tabBarManager;
};

// Stands between the provider, which asks for reminders, and the module, which supplies them
// through AddNotifications.
class DailyChallengeNotificationAdapter : public engine::Tracked, public daily::IDailyChallengeNotificationAdapter {
public:
    DailyChallengeNotificationAdapter(shell::LocalNotificationScheduler& scheduler,
                                      engine::Ref<IDailyChallenge> wrapper);

    void AddNotificationsRequest(engine::Event<>::Handler handler) override;
    void RemoveNotificationsRequest(const engine::Event<>::Handler& handler) override {
        _notificationsRequest.unsubscribe(handler);
    }
    void AddNotifications(const std::vector<daily::NotificationData>& notifications) override;

private:
    // Its callback raises the event below. It is initialized in the constructor's body, when both
    // members exist, so even an immediate request finds the event ready.
    DailyChallengeNotificationProvider _provider;
    engine::Event<> _notificationsRequest;
};

}  // namespace quillora::app
