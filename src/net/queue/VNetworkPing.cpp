/*
 * A round asks several addresses at once and turns their echoes into a single yes or no.
 * Initialize checks the settings and has one item built per address, looking the host up if no
 * addresses are given. Ping opens a round or joins the running one, each item polls its echo in a
 * routine, and OnAnswer ends the round.
 */
#include "net/queue/VNetworkPing.h"

#include "core/extensions/Delays.h"
#include "engine/app/Application.h"
#include "net/Call.h"

namespace quillora::net {

namespace {

// Drops the scheme and everything from the first slash on: "host:80/a/b" becomes "host:80", port
// included.
std::string HostOf(std::string url) {
    for (const std::string_view scheme : {"https://", "http://"})
        for (auto at = url.find(scheme); at != std::string::npos; at = url.find(scheme)) url.erase(at, scheme.size());
    const auto path = url.find('/');
    return path == 0 ? url : url.substr(0, path);
}

std::string Trimmed(const std::string& text) {
    const auto first = text.find_first_not_of(" \t\r\n");
    return first == std::string::npos ? "" : text.substr(first, text.find_last_not_of(" \t\r\n") - first + 1);
}

}  // namespace

VNetworkPingSettings VNetworkPingSettings::GetDefaultSettings() {
    return {.Ips = {"1.1.1.1", "8.8.8.8"}};
}

bool VNetworkPingSettings::IsValid() const {
    const bool isTarget =
        Ips.empty()
            ? !HostOrUrl.empty()
            : std::all_of(Ips.begin(), Ips.end(), [](const std::string& ip) { return engine::isAddress(Trimmed(ip)); });
    return isTarget && ResponseWaitLimit >= 2 && ResponseCheckRate > 0;
}

std::string VNetworkPingSettings::GetLogString() const {
    return fmt::format(
        "Ips:{};HostOrUrl:{};MaxConnectionAttempts:{};ConnectionAttemptsInterval:{};ResponseWaitLimit:{};"
        "ResponseCheckRate:{};",
        Ips.empty() ? "null" : fmt::format("{}", fmt::join(Ips, ",")), HostOrUrl, MaxConnectionAttempts,
        ConnectionAttemptsInterval, ResponseWaitLimit, ResponseCheckRate);
}

VNetworkPingIpItem::VNetworkPingIpItem(engine::Ref<VNetworkRequestHelper> helper, std::string ip, int responseWaitLimit,
                                       float responseCheckRate)
    : _helper(std::move(helper)),
      _ip(std::move(ip)),
      _responseWaitLimit(responseWaitLimit),
      _pingResponseCheckRate(responseCheckRate) {}

void VNetworkPingIpItem::Ping(Callback callback) {
    if (!_helper) return callback(0, true);
    AbortPing();
    _ping = std::make_unique<engine::Ping>(_ip);
    _routine = _helper->start(WaitForAnswer(std::move(callback)));
}

engine::Routine VNetworkPingIpItem::WaitForAnswer(Callback callback) {
    const double start = engine::app().clock().realTime();
    const auto waited = [start] { return (engine::app().clock().realTime() - start) * 1000; };
    // An echo that is done with a negative time is still waited for until the limit, as only a
    // time of 0 or more counts as an answer.
    while (!(_ping->isDone() && _ping->time() >= 0) && waited() <= _responseWaitLimit)
        co_await engine::seconds(_pingResponseCheckRate);
    const bool isReachable = _ping->time() >= 0;
    // Has to come last, since an answer can lead through OnAnswer to AbortPing, which resets
    // _ping.
    callback(isReachable ? _ping->time() : _responseWaitLimit, isReachable);
}

void VNetworkPingIpItem::AbortPing() {
    _routine.stop();
    _ping.reset();
}

void VNetworkPing::Initialize(VNetworkPingSettings settings) {
    if (!settings.IsValid()) return;
    _settings = std::move(settings);
    _host = HostOf(_settings.HostOrUrl);
    Connect();
}

void VNetworkPing::Connect() {
    const auto ips = _settings.Ips.empty() ? engine::addressesOf(_host) : _settings.Ips;
    if (ips.empty()) {
        ++_connectionAttempt;
        // With a limit of 3, lookups 1 and 2 are followed by another and the third is not.
        const bool isAgain =
            _settings.MaxConnectionAttempts <= 0 || _connectionAttempt < _settings.MaxConnectionAttempts;
        if (isAgain && _helper)
            extensions::InvokeAction(
                *_helper, [this] { Connect(); }, static_cast<float>(_settings.ConnectionAttemptsInterval));
        return;
    }
    // AbortPing empties the list, so those who wait are copied first and asked again on the new
    // addresses. The routines use their items and must be stopped before these are cleared.
    const auto callbacks = _pingCallbacks;
    AbortPing();
    _pingIpItems.clear();
    for (const std::string& ip : ips)
        _pingIpItems.emplace_back(_helper, Trimmed(ip), _settings.ResponseWaitLimit, _settings.ResponseCheckRate);
    for (const Callback& callback : callbacks) Ping(callback);
}

void VNetworkPing::Ping(Callback callback) {
    if (IsPingLogicSkipped()) return callback(true);
    _pingCallbacks.push_back(std::move(callback));
    if (_pingCallbacks.size() > 1) return;
    _unansweredItems = _pingIpItems.size();
    // Without a helper an item answers inside this call; OnAnswer then sets the count to 0 and the
    // remaining addresses are not asked.
    for (VNetworkPingIpItem& item : _pingIpItems)
        if (_unansweredItems > 0) item.Ping([this](int, bool isReachable) { OnAnswer(isReachable); });
}

void VNetworkPing::OnAnswer(bool isReachable) {
    // With three items, two failures bring the count to 2 and 1 and return; a third brings 0 and
    // reports no. One success skips the count and ends the round.
    if (!isReachable && --_unansweredItems > 0) return;
    const auto callbacks = _pingCallbacks;
    // The round is closed before the callbacks run, so that a Ping from one of them opens a new
    // round.
    AbortPing();
    for (const Callback& callback : callbacks) Call(callback, isReachable);
}

void VNetworkPing::RemovePingCallback(const Callback& callback) {
    std::erase(_pingCallbacks, callback);
    if (_pingCallbacks.empty()) AbortPing();
}

void VNetworkPing::AbortPing() {
    _pingCallbacks.clear();
    _unansweredItems = 0;
    for (VNetworkPingIpItem& item : _pingIpItems) item.AbortPing();
}

}  // namespace quillora::net
