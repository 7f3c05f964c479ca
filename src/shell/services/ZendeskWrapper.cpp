/*
 * Connects the support desk with the app and the player's profile. OnInitialize fetches the
 * services and subscribes to their events: a contact request opens the help center, and regained
 * focus asks for the unread count. Counts from a request and from the desk's own event both end in
 * ApplyCount.
 */
#include "shell/services/ZendeskWrapper.h"

#include "core/di/ProjectContext.h"
#include "game_data/profile/UserProfileManager.h"

namespace quillora::shell {

using core::ProjectContext;

ZendeskWrapper::ZendeskWrapper() {
    DependOn<platform::NimboZendesk, platform::INimboAppController, game::UserProfileManager>();
}

void ZendeskWrapper::OnInitialize() {
    _userProfile = ProjectContext::GetInstance<game::UserProfileManager>();
    _nimboZendesk = ProjectContext::GetInstance<platform::NimboZendesk>();
    const auto app = ProjectContext::GetInstance<platform::INimboAppController>();
    app->ContactSupport().subscribe(this, [this] { ShowHelpCenter(0); });
    app->GameboxFocusChanged().subscribe(this, [this](bool focused) {
        if (focused) RequestUnreadMessagesCount();
    });
    _nimboZendesk->UpdateMessagesCount().subscribe(this, &ZendeskWrapper::ApplyCount);
    SetInitialized();
}

bool ZendeskWrapper::IsMessageReceivedAtLeastOnce() const {
    return _userProfile && _userProfile->IsZendeskMessageReceivedAtLeastOnce();
}

void ZendeskWrapper::RequestUnreadMessagesCount() {
    _nimboZendesk->RequestUnreadMessagesCount();
    // Takes over the count known right now; later changes come through the UpdateMessagesCount
    // subscription.
    ApplyCount(_nimboZendesk->MessagesCount());
}

void ZendeskWrapper::ApplyCount(int count) {
    // The mark is only ever set: a count that falls back to 0 leaves it.
    if (count > 0) _userProfile->SetZendeskMessageReceivedAtLeastOnce(true);
    // The new count is stored before the event, so handlers that read MessagesCount see it. Going
    // from 2 to 3 raises 3; another 3 raises nothing.
    if (std::exchange(_messagesCount, count) != count) MessagesCountChanged.raise(count);
}

}  // namespace quillora::shell
