/*
 * Runs each outgoing entry through one helper, which passes the entry's own lock and a fixed delay
 * to the shared coroutine manager. With a lock for each entry, a pending tap on one doesn't hold
 * back another. The closures copy the service reference they call, not `this`.
 */
#include "app/modules/profile/MeWindowActionsController.h"

#include "core/time/Updaters.h"
#include "ui/kit/motion/CoroutineUtils.h"

namespace quillora::app {

namespace {

constexpr int SupportTheme = 0;

void Guarded(const shell::BoolWrapper& lock, std::function<void()> action) {
    constexpr float Delay = 0.2f;
    // The delay is in effect for all four entries; the `nullptr` leaves the helper's third
    // argument unused.
    kit::CoroutineUtils::TryDoDelayAction(core::CoroutineManager::Instance(), std::move(action), nullptr, lock, Delay);
}

}  // namespace

void MeWindowActionsController::OpenHelpCenter() const {
    Guarded(_actionLockForHelpButton, [support = _zendeskWrapper] { support->ShowHelpCenter(SupportTheme); });
}

void MeWindowActionsController::OpenTickets() const {
    Guarded(_actionLockForNewMessageButton, [support = _zendeskWrapper] { support->ShowUserTickets(SupportTheme); });
}

void MeWindowActionsController::OpenPrivacyRights() const {
    Guarded(_actionLockForPrivacyRightsButton, [app = _appController] { app->ShowPrivacyRights(); });
}

void MeWindowActionsController::OpenPrivacyPreferences() const {
    Guarded(_actionLockForPrivacyPreferencesButton, [app = _appController] { app->ShowPrivacyPreferences(); });
}

}  // namespace quillora::app
