#pragma once

#include <optional>

#include "core/time/DateTime.h"
#include "platform/config/IConfigController.h"
#include "platform/wrappers/WrapperSaveHelper.h"

namespace quillora::platform {

/// Decides when to ask the support desk for unread replies: for some days after the player was there, not too often,
/// and no more once there is one.
class ZendeskRequestMessagesController {
public:
    int MessagesCount() const { return _messagesCount; }

    /// True when a request is to be sent now; its answer is then waited for.
    bool TryBeginRequest();
    /// None for an answer that says nothing.
    void OnAnswer(std::optional<int> count);
    void OnZendeskOpened();
    void OnZendeskClosed() { _lastRequest = {}; }
    void OnConfigUpdated(const IConfigController& config);

private:
    core::DateTime LastZendeskOpened();

    WrapperSaveHelper _wrapperSaveHelper;
    std::optional<core::DateTime> _lastZendeskOpened;  // none until read; year 1 when it never was
    core::DateTime _lastRequest;
    int _daysFromLastZendeskOpen = 10;
    int _requestInterval = 60;  // seconds
    bool _isRequested = false, _isRequestBlocked = false;
    int _messagesCount = 0;
};

}  // namespace quillora::platform
