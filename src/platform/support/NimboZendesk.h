#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/di/Initialize.h"
#include "core/log/Tag.h"
#include "platform/support/ZendeskRequestMessagesController.h"

namespace quillora::platform {

/// The support desk, whose screens the plug-in shows. Every operation throws a `core::VNotInitializedException` before
/// the service is ready, except `SetCustomParameter`.
class INimboZendesk : public virtual core::IVInitialize {
public:
    /// Replies that the player has not read, as far as known.
    virtual int MessagesCount() const = 0;
    virtual engine::Event<int>& UpdateMessagesCount() = 0;
    /// The player has left a screen of the desk.
    virtual engine::Event<>& ZendeskClosed() = 0;
    virtual void ShowUserTickets(int themeId) = 0;
    virtual void ShowHelpCenter(int themeId) = 0;
    /// A field that goes with every ticket.
    virtual void SetCustomParameter(const std::string& key, const std::string& value) = 0;
    /// Asks for the count, if a reply is to be expected.
    virtual void RequestUnreadMessagesCount() = 0;
    virtual void StartNewRequest(int themeId) = 0;
    virtual void SendTicketWithoutUI(int themeId, const std::string& description) = 0;

    REFLECT(INimboZendesk, (core::IVInitialize))
};

class NimboZendesk : public core::VInitializeBase, public INimboZendesk {
public:
    static inline const log::Tag Tag{"[zendesk]"};
    // Fields for `SetCustomParameter`; the service itself fills others.
    static constexpr const char* GameplayLanguage = "8490070238106";
    static constexpr const char* TournamentKey = "360009075998";

    NimboZendesk();

    int MessagesCount() const override { return _requests.MessagesCount(); }
    engine::Event<int>& UpdateMessagesCount() override { return _updateMessagesCount; }
    engine::Event<>& ZendeskClosed() override { return _zendeskClosed; }
    void ShowUserTickets(int themeId) override;
    void ShowHelpCenter(int themeId) override;
    void SetCustomParameter(const std::string& key, const std::string& value) override;
    void RequestUnreadMessagesCount() override;
    void StartNewRequest(int themeId) override;
    void SendTicketWithoutUI(int themeId, const std::string& description) override;

protected:
    void OnInitialize() override;

private:
    void CheckInitialized() const;
    void OnOpen();
    std::string Payload();
    void OnNativeMessage(const std::string& message, const std::string& data);
    void OnClosed();

    std::vector<std::pair<std::string, std::string>> _customKeys;
    ZendeskRequestMessagesController _requests;
    bool _isZendeskOpened = false;
    engine::Event<int> _updateMessagesCount;
    engine::Event<> _zendeskClosed;

    REFLECT(NimboZendesk, (core::VInitializeBase, INimboZendesk))
};

}  // namespace quillora::platform
