/*
 * Relays the platform's push tokens and notifications to the wrapper's own events, and keeps the
 * latest token.
 */
#include "shell/notifications/RemoteNotificationsWrapper.h"

#include "core/di/ProjectContext.h"

namespace quillora::shell {

void RemoteNotificationsWrapper::OnInitialize() {
    _nimboUtils = core::ProjectContext::GetInstance<platform::INimboUtils>();
    SetInitialized();
}

void RemoteNotificationsWrapper::InitializeNotificationEventProvider() {
    // Replaces the observer, so listeners have to be added afterwards.
    _observer = RemoteNotificationEventObserver();
    _observer.Initialize();
}

void RemoteNotificationsWrapper::Subscribe() {
    _nimboUtils->RemoteNotificationsTokenUpdated().subscribe(
        this, &RemoteNotificationsWrapper::OnRemoteNotificationsTokenUpdated);
    _observer.AddListener(*this);
}

void RemoteNotificationsWrapper::OnRemoteNotificationsTokenUpdated(const std::string& token) {
    // Stored before the event, so that a handler that reads DeviceToken gets the new one.
    _deviceToken = token;
    OnDeviceTokenUpdated.raise(token);
}

}  // namespace quillora::shell
