/*
 * Offers the support desk's screens and its unread count to the rest of the game. The screen calls
 * go straight to the desk, while the count is a stored copy that reports its changes through an
 * event.
 */
#pragma once

#include "platform/support/NimboZendesk.h"

namespace quillora::game {
class UserProfileManager;
}

namespace quillora::shell {

/// The support desk as the settings show it: its screens, and how many of its replies are unread.
class ZendeskWrapper : public core::VInitializeBase {
public:
    ZendeskWrapper();

    int MessagesCount() const { return _messagesCount; }
    // False as well while there is no profile yet, so it may be asked before initialization.
    bool IsMessageReceivedAtLeastOnce() const;
    void RequestUnreadMessagesCount();
    // The desk is fetched in OnInitialize, so this and the other forwarding calls need that to
    // have run.
    void ShowHelpCenter(int themeId) { _nimboZendesk->ShowHelpCenter(themeId); }
    void ShowUserTickets(int themeId) { _nimboZendesk->ShowUserTickets(themeId); }
    void SetCustomParameter(const std::string& key, const std::string& value) {
        _nimboZendesk->SetCustomParameter(key, value);
    }
    operator platform::NimboZendesk&() const { return *_nimboZendesk; }

    engine::Event<int> MessagesCountChanged;

protected:
    void OnInitialize() override;

private:
    void ApplyCount(int count);

    engine::Ref<game::UserProfileManager> _userProfile;
    engine::Ref<platform::NimboZendesk> _nimboZendesk;
    int _messagesCount = 0;

    REFLECT(ZendeskWrapper, (core::VInitializeBase))
};

}  // namespace quillora::shell
