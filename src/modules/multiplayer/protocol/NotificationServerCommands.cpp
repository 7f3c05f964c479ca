/*
 * Registers and removes a push token at the notification server. Both commands go to the same
 * endpoint and differ in the method, POST or DELETE; only the first sends a token and a locale, as
 * headers and not as a body. Neither expects data in the answer, so an answer handed over as a
 * success is judged by its status code alone.
 */
#include "modules/multiplayer/protocol/NotificationServerCommands.h"

#include "modules/multiplayer/Constants.h"

namespace quillora::multiplayer {

namespace {

std::vector<int> RetryDelays() {
    const auto& delays = MultiplayerConstants::RemoteNotificationRetryDelays;
    return {delays.begin(), delays.end()};
}

}  // namespace

RequestToNotificationSubscribeCommand::RequestToNotificationSubscribeCommand(const RequestServices& services)
    : RequestCommand(services, {MethodType::Post, ServerType::Notification,
                                MultiplayerConstants::Network::TokenApiEndpoint, ContentType::Json, false}) {}

void RequestToNotificationSubscribeCommand::SetParams(std::string token, std::string locale) {
    _token = std::move(token);
    _locale = std::move(locale);
}

// The token and locale go as well, so that a reused command can't send those of its last use.
void RequestToNotificationSubscribeCommand::Reset() {
    RequestCommand::Reset();
    SetParams({}, {});
}

net::Headers RequestToNotificationSubscribeCommand::GetAdditionalHeaders(const Bytes&) const {
    using Names = MultiplayerConstants::Headers;
    // The headers builder drops empty values: without a locale its common locale header stands,
    // and without a token no token header is sent.
    return {{Names::TokenHeader, _token}, {Names::LocaleHeader, _locale}};
}

std::vector<int> RequestToNotificationSubscribeCommand::GetRetryDelays() const {
    return RetryDelays();
}

RequestToNotificationUnsubscribeCommand::RequestToNotificationUnsubscribeCommand(const RequestServices& services)
    : RequestCommand(services, {MethodType::Delete, ServerType::Notification,
                                MultiplayerConstants::Network::TokenApiEndpoint, ContentType::Json, false}) {}

std::vector<int> RequestToNotificationUnsubscribeCommand::GetRetryDelays() const {
    return RetryDelays();
}

}  // namespace quillora::multiplayer
