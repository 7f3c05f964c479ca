/*
 * Declares the two commands that put a token on the notification server and take it off again. The
 * first needs SetParams before Execute on each use after a Reset, which empties both values; the
 * second has no parameters, so its request carries only the common headers.
 */
#pragma once

#include "modules/multiplayer/protocol/RequestCommand.h"

// The notification server sends push messages to the devices whose tokens it has.
namespace quillora::multiplayer {

class RequestToNotificationSubscribeCommand : public RequestCommand {
public:
    explicit RequestToNotificationSubscribeCommand(const RequestServices& services);

    void SetParams(std::string token, std::string locale);
    const std::string& Token() const { return _token; }
    const std::string& Locale() const { return _locale; }
    void Reset() override;

protected:
    net::Headers GetAdditionalHeaders(const Bytes& body) const override;
    // Takes the place of the base's empty list of delays.
    std::vector<int> GetRetryDelays() const override;

private:
    std::string _token, _locale;

    REFLECT(RequestToNotificationSubscribeCommand, (RequestCommand))
};

class RequestToNotificationUnsubscribeCommand : public RequestCommand {
public:
    explicit RequestToNotificationUnsubscribeCommand(const RequestServices& services);

protected:
    std::vector<int> GetRetryDelays() const override;

private:
    REFLECT(RequestToNotificationUnsubscribeCommand, (RequestCommand))
};

}  // namespace quillora::multiplayer
