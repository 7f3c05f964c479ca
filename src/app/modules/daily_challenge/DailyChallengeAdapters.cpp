/*
 * Carries calls from the daily challenge module to the app's windows, status bar, tabs and
 * notifications. The windows manager is looked up again at each call, and opening or closing the
 * loading screen does nothing when there is none. For notifications, a request from the provider
 * reaches the module as an event, and the module's reminders come back to the provider.
 */
#include "app/modules/daily_challenge/DailyChallengeAdapters.h"

#include "core/di/ProjectContext.h"
#include "ui/framework/popups/LoadingScreen.h"
#include "ui/framework/windows/WindowsManager.h"

namespace quillora::app {

ui::IWindowsManager* DailyChallengeAdapterUi::GetWindowsManager() const {
    return core::ProjectContext::GetInstance<ui::WindowsManager>().get();
}

void DailyChallengeAdapterUi::OnBackEscape() {
    _utils->SetStatusBar(platform::StatusBarStyle::Dark);
    _utils->ShowStatusBar();
    _tabBarManager->OnTabClicked(ui::TabBarButtonType::Main);
}

void DailyChallengeAdapterUi::ShowLoadingScreen(std::function<void()> onLoadingScreenClosed) {
    if (auto* windows = GetWindowsManager()) windows->Open<ui::LoadingScreen>(onLoadingScreenClosed, false);
}

void DailyChallengeAdapterUi::CloseLoadingScreen() {
    if (auto* windows = GetWindowsManager()) windows->Close<ui::LoadingScreen>();
}

DailyChallengeNotificationAdapter::DailyChallengeNotificationAdapter(shell::LocalNotificationScheduler& scheduler,
                                                                     engine::Ref<IDailyChallenge> wrapper) {
    _provider.Initialize(scheduler, std::move(wrapper), [this] { _notificationsRequest.raise(); });
}

void DailyChallengeNotificationAdapter::AddNotificationsRequest(engine::Event<>::Handler handler) {
    // Taking the handler out first keeps one that is added twice from being called twice for a
    // request.
    _notificationsRequest.unsubscribe(handler);
    _notificationsRequest.subscribe(std::move(handler));
}

void DailyChallengeNotificationAdapter::AddNotifications(const std::vector<daily::NotificationData>& notifications) {
    std::vector<shell::NotificationData> reminders;
    // The binding goes by position, so the five names must follow the order in which the module's
    // structure declares its fields.
    for (const auto& [id, title, body, icon, time] : notifications) reminders.push_back({id, title, body, icon, time});
    _provider.AddNotifications(std::move(reminders));
}

}  // namespace quillora::app
