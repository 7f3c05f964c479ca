#pragma once

#include "modules/common/time/TimeStampController.h"
#include "modules/tournaments/backend/Request.h"

namespace quillora::tournaments {

/// Sends requests to the tournaments service. Whatever comes back, its headers set the service's clock first.
class BackendControllerBase {
public:
    using Callback = std::function<void(const net::WebRequestResponse&)>;

    BackendControllerBase(const AppInfoProvider& app, net::IWebRequestProvider& requests,
                          modules::TimeStampController& clock)
        : _app(app), _requests(requests), _clock(clock) {}

    /// Calls back once, perhaps before it returns; also when nothing could be sent, and then answers none.
    net::IWebRequestProvider::Handle Request(const HeadersInfo& info, const TournamentsRequestData& data,
                                             Callback callback);
    void Abort(std::int64_t requestId) { _requests.Abort(requestId); }
    /// The body; none without a response.
    static const net::WebRequestResponse::ByteArray* DeserializeResponse(const net::WebRequestResponse* response) {
        return response ? &response->Bytes : nullptr;
    }
    /// Only for the clock.
    void RequestTime(const HeadersInfo& info);

    /// With the seconds until the service wants to be asked again, before the request's own callback.
    engine::Event<std::int64_t> OnNextUpdateReceived;

private:
    net::WebRequestModel ModelOf(const char* endpoint, const HeadersInfo& info) const;
    void ReadTime(const engine::WebHeaders& headers);
    std::int64_t SecondsToNextUpdate(const engine::WebHeaders& headers) const;

    const AppInfoProvider& _app;
    net::IWebRequestProvider& _requests;
    modules::TimeStampController& _clock;
};

}  // namespace quillora::tournaments
