/*
 * Keeps the state that limits questions about unread replies. A request that is let through stays
 * pending until OnAnswer, and a positive count then blocks further ones until the desk is opened.
 * The time of the last opening is saved, so the limit in days holds across runs.
 */
#include "platform/support/ZendeskRequestMessagesController.h"

#include "core/time/VTime.h"

namespace quillora::platform {

namespace {
constexpr const char* OpenedKey = "LastZendeskOpened";
}

bool ZendeskRequestMessagesController::TryBeginRequest() {
    const core::DateTime now = core::VTime::UtcNow();
    if (_isRequested || _isRequestBlocked) return false;
    // Exactly 60 seconds after the last request is still too early with the default interval. A
    // reset time lies so far back that it passes.
    if ((now - _lastRequest).TotalSeconds() <= _requestInterval) return false;
    if ((now - LastZendeskOpened()).TotalDays() >= _daysFromLastZendeskOpen) return false;
    _isRequested = true;
    _lastRequest = now;
    return true;
}

void ZendeskRequestMessagesController::OnAnswer(std::optional<int> count) {
    // An answer without a count also ends the wait, but the interval still runs from the request.
    _isRequested = false;
    if (!count) return;
    _messagesCount = *count;
    if (*count > 0) _isRequestBlocked = true;
}

void ZendeskRequestMessagesController::OnZendeskOpened() {
    _lastZendeskOpened = core::VTime::UtcNow();
    _isRequestBlocked = false;
    _wrapperSaveHelper.Save(OpenedKey, *_lastZendeskOpened);
}

core::DateTime ZendeskRequestMessagesController::LastZendeskOpened() {
    if (!_lastZendeskOpened) {
        // A value that can't be read may have been a recent one.
        core::DateTime saved;
        _lastZendeskOpened = _wrapperSaveHelper.TryToRead(OpenedKey, saved) ? saved : core::VTime::UtcNow();
    }
    return *_lastZendeskOpened;
}

void ZendeskRequestMessagesController::OnConfigUpdated(const IConfigController& config) {
    _requestInterval = config.GetConfigValue("zendesk_requests_interval_sec", _requestInterval);
    _daysFromLastZendeskOpen = config.GetConfigValue("zendesk_days_after_ticket", _daysFromLastZendeskOpen);
}

}  // namespace quillora::platform
