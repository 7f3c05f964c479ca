/*
 * Keeps a list of host addresses filled: the cached answer fills it at construction, then a
 * request goes out, and a failure sets a timer for the next attempt. A usable answer replaces the
 * list, is cached for the next run and raises OnCDNsUpdated, which the cached list does not. One
 * flag keeps a single request under way, and one handle holds the pending wait.
 */
#include "net/resources/CoordController.h"

#include "core/app/ApplicationUtils.h"
#include "core/extensions/Delays.h"
#include "net/resources/Analytics.h"

namespace quillora::qgas {

CoordController::CoordController(engine::Ref<engine::Component> requestHelper,
                                 net::IWebRequestProvider& webRequestProvider, engine::Ref<QGASServerLink> serverLink,
                                 CacheController& cacheController, engine::Ref<json::IJsonProvider> jsonProvider,
                                 engine::Ref<IRequestsHeadersProvider> requestsHeadersProvider)
    : _requestHelper(std::move(requestHelper)),
      _webRequestProvider(webRequestProvider),
      _serverLink(std::move(serverLink)),
      _cacheController(cacheController),
      _jsonProvider(std::move(jsonProvider)),
      _requestsHeadersProvider(std::move(requestsHeadersProvider)) {
    ReadCachedCdns();
    RequestCoordUntilGot();
}

void CoordController::ReadCachedCdns() {
    const std::string content = _cacheController.GetCoordsContent();
    if (content.empty()) return;
    // A text that fails to parse leaves _cdns as it was and is cleared, so the next start doesn't
    // fail on it again.
    const bool isRead = Analytics::Guard(GameHandledException::parse_error, "coord", [&] {
        _cdns = _jsonProvider->FromJson<CoordContentResponseModel>(content).cdn;
    });
    if (!isRead) _cacheController.ClearCoordsContent();
}

void CoordController::ResetRequestCoordCooldown() {
    // While a request is under way only this line has an effect: should that request fail, the
    // wait is the first delay again.
    _requestCoordCooldownIndex = 0;
    RequestCoordUntilGot();
}

void CoordController::RefreshCDNs() {
    _cdns.clear();
    ResetRequestCoordCooldown();
}

void CoordController::RequestCoordUntilGot() {
    if (_isRequesting) return;
    _cooldown.stop();
    if (!utils::ApplicationUtils::IsInternetConnection()) return RequestLater();
    // Set before Get, so that an answer arriving inside the call is not overwritten by a late
    // true.
    _isRequesting = true;
    _webRequestProvider.Get(
        {.Url = _serverLink->GetLink() + "coord",
         .TimeOut = _serverLink->GetTimeout(),
         .Headers = RequestHeaders::Common(*_requestsHeadersProvider),
         .FirstByteDownloadedTimeOutSeconds = _serverLink->GetRequestStartedTimeOutSeconds(),
         .DownloadedBytesChangedTimeoutSeconds = _serverLink->GetRequestDoesntProgressTimeOutSeconds()},
        [this](const net::WebRequestResponse& response) { OnResponse(response); });
}

void CoordController::OnResponse(const net::WebRequestResponse& response) {
    _isRequesting = false;
    // An answer that parses but names no host counts as none, and another attempt follows.
    const bool isRead = response.Success && !response.Bytes.empty() && TryReadCdns(response.GetText());
    if (isRead && HasCDNs())
        OnCDNsUpdated.raise();
    else
        RequestLater();
}

bool CoordController::TryReadCdns(const std::string& json) {
    return Analytics::Guard(GameHandledException::parse_error, _serverLink->GetLink() + "coord", [&] {
        const auto answer = _jsonProvider->FromJson<CoordResponseModel>(json);
        if (!answer.content) throw std::runtime_error("The answer has no content");
        _cdns = answer.content->cdn;
        _cacheController.CacheCoord(_jsonProvider->ToJson(*answer.content));
    });
}

void CoordController::RequestLater() {
    const std::vector<int> delays = _serverLink->GetRequestDelays();
    if (delays.empty()) return;
    // The index grows with each failure, but min() holds it at the last entry: of 30, 60, 120, 240
    // and 300 the sixth failure waits 300 again. For an empty list size() - 1 would wrap around,
    // hence the return above.
    const int delay = delays[std::min(_requestCoordCooldownIndex++, delays.size() - 1)];
    _cooldown =
        extensions::InvokeAction(*_requestHelper, [this] { RequestCoordUntilGot(); }, static_cast<float>(delay));
}

}  // namespace quillora::qgas
