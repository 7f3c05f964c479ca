/*
 * Builds requests to the service, sends them and reads the time and the next update from the
 * headers that come back. Request posts a body and reports to its caller, while RequestTime only
 * sets the clock.
 */
#include "modules/tournaments/backend/BackendControllerBase.h"

#include "modules/tournaments/Constants.h"
#include "net/ServerSettings.h"

namespace quillora::tournaments {

net::WebRequestModel BackendControllerBase::ModelOf(const char* endpoint, const HeadersInfo& info) const {
    using net::ServerSettings;
    return {.Url = ServerSettings::GetLink(Module.Name) + endpoint,
            .TimeOut = ServerSettings::GetTimeout(Module.Name),
            .Headers = info.BuildHeaders(_app)};
}

net::IWebRequestProvider::Handle BackendControllerBase::Request(const HeadersInfo& info,
                                                                const TournamentsRequestData& data, Callback callback) {
    net::WebRequestModel model = ModelOf("/2.0", info);
    std::string error;
    // What can't be serialized is never posted: the callback runs before Request returns, with
    // only an error, and the handle is null. Callers must have their state ready before the call.
    if (!storage::GeneratedContainer<TournamentsRequestData>::SerializeContainerSafe(data, model.Data, &error)) {
        callback({.Error = std::move(error)});
        return nullptr;
    }
    return _requests.Post(std::move(model), [this, callback = std::move(callback)](const auto& response) {
        // The clock comes first, since SecondsToNextUpdate measures from it; with the old time the
        // wait would be off.
        ReadTime(response.Headers);
        OnNextUpdateReceived.raise(SecondsToNextUpdate(response.Headers));
        callback(response);
    });
}

void BackendControllerBase::RequestTime(const HeadersInfo& info) {
    _requests.Get(ModelOf("/timestamp", info), [this](const auto& response) { ReadTime(response.Headers); });
}

void BackendControllerBase::ReadTime(const engine::WebHeaders& headers) {
    auto time = ResponseHeaders::Number(headers, ResponseHeaders::Time);
    if (!time) time = ResponseHeaders::Number(headers, ResponseHeaders::Timestamp);
    if (time) _clock.UpdateTimeStamp(*time);
}

std::int64_t BackendControllerBase::SecondsToNextUpdate(const engine::WebHeaders& headers) const {
    constexpr std::int64_t Hour = 3600, Longest = 365 * 24 * Hour;
    const auto moment = ResponseHeaders::Number(headers, ResponseHeaders::UpdateTime);
    if (!moment) return _app.NextUpdateDefaultValueInHours() * Hour;
    const std::int64_t now = _clock.ServerTimeStamp();
    // Clamping before subtracting keeps the wait between 0 and a year and rules out overflow from
    // an extreme header. With now at 1000, a moment of 4600 gives 3600, and one of 900 gives 0.
    return std::clamp(*moment, now, now + Longest) - now;
}

}  // namespace quillora::tournaments
