/*
 * Queues at most one notification per room and plays the queue as toasts. Adding one starts a
 * coroutine that shows the first in the queue, waits until it has gone and repeats until the queue
 * is empty. The toast manager's events come back to the handlers here, which end in EndToast; that
 * clears `_shownToast`, the signal the coroutine waits for. A toast that leaves with time left
 * stays queued and its remaining time is kept for the next showing.
 */
#include "modules/multiplayer/notifications/MultiplayerNotificationController.h"

#include "core/time/Updaters.h"

namespace quillora::multiplayer {

namespace {

constexpr float WaitPeriod = 1;  ///< seconds

std::string ScreenIdOf(MultiplayerNotificationType type) {
    using enum MultiplayerNotificationType;
    switch (type) {
        case InviteAccepted:
            return "friend_added";
        case NewGameStarted:
            return "new_friend_game_started";
        case NewMove:
            return "friend_made_move";
        case GameFinished:
            return "friend_game_finished";
    }
    // Reached only by a value outside the enum, since each enumerator returns above.
    return "unknown";
}

}  // namespace

bool MultiplayerNotificationController::AddNotification(const std::string& id, const std::string& opponentName,
                                                        MultiplayerNotificationType type) {
    // The earlier one wins: a room with NewMove queued that now reports GameFinished keeps
    // NewMove, and neither event nor badge follows.
    if (_services.Queue->FindNotification(id)) return false;
    const NotificationData added{id, opponentName, type};
    _services.Queue->AddNotification(added);
    NotificationAddedEvent.raise(added);
    // Has no effect while the coroutine runs, which finds the new entry by itself as it reads the
    // queue again each round.
    TryToShowToast(false);
    AddBadge(id);
    return true;
}

bool MultiplayerNotificationController::RemoveNotification(const std::string& id, bool removeBadge) {
    const NotificationData* found = _services.Queue->FindNotification(id);
    if (!found) return false;
    // A copy, because the pointer leads into the queue and the entry is needed for the event and
    // the badge after its removal.
    const NotificationData removed = *found;
    _services.Queue->RemoveNotification(id);
    _services.Queue->SaveData();
    NotificationRemovedEvent.raise(removed);
    if (removeBadge) RemoveBadge(removed.Id);
    return true;
}

// Raises no NotificationRemovedEvent and leaves badges and a visible toast alone.
void MultiplayerNotificationController::RemoveAllNotifications() {
    _services.Queue->RemoveAllNotifications();
    _services.Queue->SaveData();
}

void MultiplayerNotificationController::AddBadge(const std::string& id) {
    if (IsAvailableToShowBadge()) _services.Profile->AddNotificationBadge(id);
}

bool MultiplayerNotificationController::TryToShowToast(bool isDelayBeforeShow) {
    auto* host = core::CoroutineManager::Instance();  // it outlives the scenes
    if (_toasts.isRunning() || !host || !_toastManagerTemplate) return false;
    // The coroutine uses this object but runs on a host that may live longer, so the handle is
    // kept for the destructor to stop it.
    _toasts = host->StartCor(ShowToasts(isDelayBeforeShow));
    return true;
}

engine::Routine MultiplayerNotificationController::ShowToasts(bool isDelayBeforeShow) {
    // The argument decides the pause before the first toast only; from the second round on there
    // is always one second between toasts.
    for (; GetFirstNotification(); isDelayBeforeShow = true) {
        if (isDelayBeforeShow) co_await engine::seconds(WaitPeriod);
        while (GetFirstNotification() && !_services.Ui->IsAvailableToShowToast()) co_await engine::seconds(WaitPeriod);
        // Looked up again because the queue may have changed or emptied during the waits. If it is
        // empty, nothing is shown and the loop ends.
        if (const NotificationData* next = GetFirstNotification()) ShowToast(*next);
        co_await engine::until([this] { return _shownToast.empty(); });
    }
}

// Taken by value, as the caller's reference leads into the queue, which may change while the toast
// is shown and the event is raised.
void MultiplayerNotificationController::ShowToast(NotificationData notification) {
    _services.Analytics->SendToastScreen(ScreenIdOf(notification.Type), _services.Ui->TopScreenId(), notification.Id);
    // A toast hidden with 6 seconds left leaves 6 here and the next one gets 6 instead of 15.
    const float duration = _currentToastDisplayTimer > 0 ? _currentToastDisplayTimer : ToastDisplayDuration;
    // Set before the toast is asked for, since EndToast ignores a toast that isn't noted here.
    _shownToast = notification.Id;
    ToastManager().ShowToast(notification.Id, notification.Type, notification.OpponentName, duration);
    ToastShowingEvent.raise(notification);
}

IMultiplayerToastManager& MultiplayerNotificationController::ToastManager() {
    // Created on first use, then shared by later toasts until the scene takes it away and
    // OnToastDestroyed clears the reference.
    if (_toastManager) return *_toastManager;
    using Self = MultiplayerNotificationController;
    _toastManager = &_toastManagerTemplate.instantiate(_services.Ui->ToastParent());
    _toastManager->ToastClickEvent.subscribe(this, &Self::OnToastClick);
    _toastManager->ToastCloseEvent.subscribe(this, &Self::OnToastClose);
    _toastManager->ToastHiddenEvent.subscribe(this, &Self::OnToastHidden);
    _toastManager->ToastDestroyEvent.subscribe(this, &Self::OnToastDestroyed);
    return *_toastManager;
}

void MultiplayerNotificationController::OnToastClick(const std::string& id) {
    const NotificationData* found = _services.Queue->FindNotification(id);
    if (!found) return;
    const NotificationData clicked = *found;
    ToastClickEvent.raise(clicked);
    // Comes after the event, whose listeners still find it queued. Once it is removed,
    // OnToastHidden no longer finds it and raises no ToastHiddenEvent for a clicked toast.
    RemoveNotification(clicked.Id, true);
    _services.Analytics->SendToastScreenAction(ScreenIdOf(clicked.Type), "continue");
}

// Only reports the click on close; whether the notification leaves the queue is settled in
// EndToast.
void MultiplayerNotificationController::OnToastClose(const std::string& id) {
    if (const NotificationData* closed = _services.Queue->FindNotification(id))
        _services.Analytics->SendToastScreenAction(ScreenIdOf(closed->Type), "close");
}

void MultiplayerNotificationController::OnToastHidden(const std::string& id) {
    const NotificationData* found = _services.Queue->FindNotification(id);
    // Copied first, because EndToast may remove the entry that `found` points to.
    const std::optional hidden = found ? std::optional(*found) : std::nullopt;
    EndToast();
    if (hidden) ToastHiddenEvent.raise(*hidden);
}

void MultiplayerNotificationController::OnToastDestroyed() {
    // Must come before the reference is dropped, as EndToast reads the remaining time from the
    // toast manager.
    EndToast();
    _toastManager = nullptr;
}

/// One that has time left comes back for it, in the next scene if need be.
void MultiplayerNotificationController::EndToast() {
    // Hiding and destruction can both arrive for one toast; the second finds nothing to end.
    if (_shownToast.empty()) return;
    _currentToastDisplayTimer = _toastManager->ToastDisplayTimer();
    const std::string ended = std::exchange(_shownToast, "");
    // With 0 seconds left it is done and leaves the queue, with 4 left it stays. The badge remains
    // in either case, because the player hasn't followed the toast.
    if (_currentToastDisplayTimer <= 0) RemoveNotification(ended, false);
}

}  // namespace quillora::multiplayer
