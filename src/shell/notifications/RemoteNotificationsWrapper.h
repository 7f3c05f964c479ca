#pragma once

#include <memory>
#include <optional>

#include "platform/utils/NimboUtils.h"

namespace quillora::shell {

/// Says no more than that a push notification has come.
struct RemoteNotificationData {};

class IRemoteNotificationsListener {
public:
    virtual ~IRemoteNotificationsListener() = default;
    virtual void OnRemoteNotification(RemoteNotificationData data) = 0;
};

/// A platform's source of push notifications.
class IRemoteNotificationEventObserverImplementation {
public:
    virtual ~IRemoteNotificationEventObserverImplementation() = default;
    virtual void Initialize() = 0;
    virtual void AddListener(IRemoteNotificationsListener& listener) = 0;
};

/// Stays silent on a platform that has no such source, as this one.
class RemoteNotificationEventObserver {
public:
    explicit RemoteNotificationEventObserver(
        std::unique_ptr<IRemoteNotificationEventObserverImplementation> implementation = nullptr)
        : _implementation(std::move(implementation)) {}

    void Initialize() {
        if (_implementation) _implementation->Initialize();
    }
    void AddListener(IRemoteNotificationsListener& listener) {
        if (_implementation) _implementation->AddListener(listener);
    }

private:
    std::unique_ptr<IRemoteNotificationEventObserverImplementation> _implementation;
};

/// The one way to push notifications. On this platform no token and no notification ever comes.
class RemoteNotificationsWrapper : public core::VInitializeBase, public IRemoteNotificationsListener {
public:
    RemoteNotificationsWrapper() { DependOn<platform::INimboUtils>(); }

    /// Once in each run.
    void RegisterForRemoteNotifications() { _nimboUtils->RegisterForRemoteNotifications(); }
    const std::optional<std::string>& DeviceToken() const { return _deviceToken; }

    // For a platform that has a push service, in this order.
    void InitializeNotificationEventProvider();
    void SetupDeviceToken() { _deviceToken = _nimboUtils->GetRemoteNotificationsToken(); }
    void Subscribe();
    void OnRemoteNotification(RemoteNotificationData data) override { OnRemoteNotificationReceived.raise(data); }

    engine::Event<RemoteNotificationData> OnRemoteNotificationReceived;
    engine::Event<const std::string&> OnDeviceTokenUpdated;

protected:
    void OnInitialize() override;

private:
    void OnRemoteNotificationsTokenUpdated(const std::string& token);

    engine::Ref<platform::INimboUtils> _nimboUtils;
    RemoteNotificationEventObserver _observer;
    std::optional<std::string> _deviceToken;

    REFLECT(RemoteNotificationsWrapper, (core::VInitializeBase))
};

}  // namespace quillora::shell
