/*
 * Shows the tab's badge while there are unwatched awards or support messages. It does so only if
 * both services are found; otherwise the badge is left as it is.
 */
#include "app/modules/profile/MeTabButtonBadgeController.h"

#include "app/modules/profile/MeController.h"
#include "ui/kit/Services.h"

namespace quillora::app {

void MeTabButtonBadgeController::onEnabled() {
    const auto profile = kit::FindService<MeController>();
    const auto support = kit::FindService<shell::ZendeskWrapper>();
    if (!profile || !support) return;
    const auto update = [=, this](auto...) {
        _badge->setActive(profile->MeBadgesController().ShowBadgeOnTab() || support->MessagesCount() > 0);
    };
    update();
    _changes = {profile->MeBadgesController().OnBadgesStateChanged.subscribe(this, update),
                support->MessagesCountChanged.subscribe(this, update)};
    // Asked for last, so that a change reported in response finds the subscription already in
    // place.
    support->RequestUnreadMessagesCount();
}

}  // namespace quillora::app
