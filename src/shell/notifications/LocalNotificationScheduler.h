#pragma once

#include <memory>

#include "core/di/Initialize.h"
#include "shell/notifications/Backends.h"

namespace quillora::shell {

/// Schedules what its providers want each time the game loses the focus, and takes it all back when the focus returns.
/// No two notifications come within ten minutes. It does nothing until the player has allowed them in this run.
class LocalNotificationScheduler : public core::VInitializeBase {
public:
    LocalNotificationScheduler();

    /// The provider stays its owner's.
    void Add(engine::Ref<ILocalNotificationProvider> provider) { _providers.push_back(std::move(provider)); }
    bool Remove(const engine::Ref<ILocalNotificationProvider>& provider);

    /// Once in each run.
    void RequestPermissions();
    bool IsEnabled() const { return _implementation != nullptr; }

    void ScheduleNotifications();
    void CancelNotifications();

protected:
    void OnInitialize() override { SetInitialized(); }
    virtual std::unique_ptr<ILocalNotificationScheduler> CreateImplementation();

private:
    void OnPermissionAnswered(bool granted);
    void OnGameboxFocusChanged(bool hasFocus);

    std::vector<engine::Ref<ILocalNotificationProvider>> _providers;
    std::unique_ptr<ILocalNotificationScheduler> _implementation;
    engine::Subscription _permission;

    REFLECT(LocalNotificationScheduler, (core::VInitializeBase))
};

}  // namespace quillora::shell
