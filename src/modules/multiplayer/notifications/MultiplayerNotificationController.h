#pragma once

#include "engine/assets/Template.h"
#include "engine/motion/Routine.h"
#include "modules/multiplayer/GameContracts.h"
#include "modules/multiplayer/data/NotificationDataManager.h"
#include "modules/multiplayer/data/ProfileDataManager.h"
#include "modules/multiplayer/notifications/IMultiplayerToastManager.h"

namespace quillora::multiplayer {

/// Tells the player what friends have done: with toasts, one after the other wherever the screen allows it, and with
/// the badge of the module's tab.
class MultiplayerNotificationController : public engine::Tracked {
public:
    static constexpr float ToastDisplayDuration = 15;  ///< seconds

    struct Services {
        engine::Ref<NotificationDataManager> Queue;
        engine::Ref<ProfileDataManager> Profile;
        engine::Ref<IMultiplayerUiAdapter> Ui;
        engine::Ref<IMultiplayerAnalytics> Analytics;
    };
    MultiplayerNotificationController(Services services,
                                      engine::TemplateOf<IMultiplayerToastManager> toastManagerTemplate)
        : _services(std::move(services)), _toastManagerTemplate(std::move(toastManagerTemplate)) {}
    ~MultiplayerNotificationController() override { StopShowingToasts(); }

    /// False when the room has one already. The caller saves.
    bool AddNotification(const std::string& id, const std::string& opponentName, MultiplayerNotificationType type);
    /// Saves. False when there is none.
    bool RemoveNotification(const std::string& id, bool removeBadge);
    void RemoveAllNotifications();
    /// The oldest; none when there is none. It may move with the next change.
    const NotificationData* GetFirstNotification() const { return _services.Queue->GetFirstNotification(); }
    void SaveData() { _services.Queue->SaveData(); }
    /// Not while the player is looking at the module's tab.
    bool IsAvailableToShowBadge() const { return !_services.Ui->IsMultiplayerTabOpen(); }
    /// If it is available.
    void AddBadge(const std::string& id);
    void RemoveBadge(const std::string& id) { _services.Profile->RemoveNotificationBadge(id); }

    /// From now on whatever is queued is shown. False when that is going on already.
    bool TryToShowToast(bool isDelayBeforeShow);
    /// One that is on the screen stays.
    void StopShowingToasts() { _toasts.stop(); }
    // Both answer whether a toast begins to leave.
    bool HideToast() { return _toastManager && _toastManager->HideToast(); }
    /// It comes back for the seconds that it has left.
    bool SoftHideToast() { return _toastManager && _toastManager->SoftHideToast(); }

    using NotificationEvent = engine::Event<const NotificationData&>;
    NotificationEvent NotificationAddedEvent, NotificationRemovedEvent;
    NotificationEvent ToastShowingEvent;
    NotificationEvent ToastClickEvent;   ///< the player follows it; it is still queued
    NotificationEvent ToastHiddenEvent;  ///< it has gone without a click

private:
    engine::Routine ShowToasts(bool isDelayBeforeShow);
    void ShowToast(NotificationData notification);
    IMultiplayerToastManager& ToastManager();
    void OnToastClick(const std::string& id);
    void OnToastClose(const std::string& id);
    void OnToastHidden(const std::string& id);
    void OnToastDestroyed();
    void EndToast();

    const Services _services;
    const engine::TemplateOf<IMultiplayerToastManager> _toastManagerTemplate;  // none: there are only badges
    engine::Ref<IMultiplayerToastManager> _toastManager;
    engine::RoutineHandle _toasts;
    std::string _shownToast;              // its notification's id; empty when there is none
    float _currentToastDisplayTimer = 0;  // what the next toast has left; 0: all of its time
};

}  // namespace quillora::multiplayer
