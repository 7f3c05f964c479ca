/*
 * Runs one exchange at a time: Execute builds the URL, body and headers, hands them to the network
 * queue and starts a time-out of its own. The queue's answer goes to OnSuccessfulRequest or
 * OnFailedRequest, which end in the success event or in Fail; Abort and the time-out get there
 * through Cancel. The exchange number and the state Sent decide whether a callback still counts,
 * so one that comes after the end is ignored.
 */
#include "modules/multiplayer/protocol/RequestCommand.h"

#include "core/extensions/Delays.h"
#include "core/time/Updaters.h"
#include "engine/base/WhileAlive.h"
#include "modules/multiplayer/Constants.h"

namespace quillora::multiplayer {

using Reason = multiplayer::ErrorReason;

namespace {

constexpr int Priority = 5;
/// The queue has a limit of its own, and its answer tells more.
constexpr float ExtraSeconds = 0.5f;
/// The web request has one too, which comes with the next whole second and looks like a lost connection.
constexpr float BeforeWholeSecond = 0.05f;

// A reason that isn't listed becomes None, so a failed command can carry None; the state, not the
// reason, tells whether it failed.
Reason ReasonOf(net::VNetworkRequestFailedReason reason) {
    using enum net::VNetworkRequestFailedReason;
    switch (reason) {
        case DownloadHandlerDisposed:
            return Reason::DownloadHandlerDisposed;
        case TimeOut:
            return Reason::TimeOut;
        case NoInternet:
            return Reason::NoInternet;
        case ResponseCode:
            return Reason::ResponseCode;
        case ConnectionError:
            return Reason::ConnectionError;
        case DataProcessingError:
            return Reason::DataProcessingError;
        case InvalidHeaders:
            return Reason::InvalidHeaders;
        default:
            return Reason::None;
    }
}

/// Of an answer that the queue hands over. The receiver ends with this.
class Body {
public:
    explicit Body(std::shared_ptr<engine::DownloadHandler> handler) : _handler(std::move(handler)) {}
    Body(const Body&) = delete;
    // Execute tells the queue not to dispose the handler, so it has to happen here, on each way
    // out of the two receivers, early returns included.
    ~Body() {
        if (_handler) _handler->dispose();
    }
    // Without a handler the span is empty, so a missing body is treated like one without content.
    std::span<const std::byte> Bytes() const { return _handler ? _handler->bytes() : std::span<const std::byte>(); }

private:
    const std::shared_ptr<engine::DownloadHandler> _handler;
};

}  // namespace

void RequestCommand::Execute() {
    // Makes the callbacks of earlier uses stale: those of exchange 1 no longer pass IsOpen once
    // this is 2.
    const std::uint64_t exchange = ++_exchange;
    // Has to be set before Send, which may call back at once; IsOpen would turn that answer away
    // in any other state.
    _state = State::Sent;
    _requestId = 0;
    _errorReason = Reason::None;
    _errorMessage.clear();
    _url = GetUrl();
    // Built before the headers, because a command may derive headers from it, and moved into the
    // model only after that.
    auto body = GetRequestBody();
    auto headers = _services.HeadersBuilder.BuildHeaders(_route.ContentType, GetAdditionalHeaders(body));
    const auto finishWith = [this, exchange](auto method) {
        return engine::whileAlive(this, [this, exchange, method](const auto& result) {
            if (IsOpen(exchange)) (this->*method)(result);
        });
    };
    // With a time-out of 5 seconds the queue gets 4.95 and the command's own one waits 5.5, so the
    // queue normally ends the exchange first.
    const std::uint64_t id = Send({.Url = _url,
                                   .Priority = Priority,
                                   .Headers = std::move(headers),
                                   .Data = std::move(body),
                                   .TimeOutSeconds = GetTimeout() - BeforeWholeSecond,
                                   .OnSuccess = finishWith(&RequestCommand::OnSuccessfulRequest),
                                   .OnFailed = finishWith(&RequestCommand::OnFailedRequest),
                                   .DisposeDownloadHandlerAfterSuccess = false,
                                   .RetryDelays = GetRetryDelays(),
                                   .DisposeDownloadHandlerAfterFailByProtocol = false});
    // It may have ended within the call, and then it may even be on its way again.
    if (!IsOpen(exchange)) return;
    // Stored only while this exchange is open: a listener that called Execute again within Send
    // has already stored the newer id.
    _requestId = id;
    // Without a coroutine manager there is no second time-out, and ending the exchange is left to
    // the queue or Abort.
    if (auto* host = core::CoroutineManager::Instance())
        _timeOut = extensions::InvokeAction(*host,
                                            engine::whileAlive(this,
                                                               [this, exchange] {
                                                                   if (IsOpen(exchange)) Cancel(Reason::TimeOut);
                                                               }),
                                            GetTimeout() + ExtraSeconds, true);
}

std::string RequestCommand::GetUrl() const {
    const MultiplayerNetworkConfig& config = *_services.NetworkConfig;
    const std::string& server = _route.Server == ServerType::Main   ? config.GetMainServerUrl()
                                : _route.Server == ServerType::Game ? config.GetGameServerUrl()
                                                                    : config.GetNotificationServerUrl();
    // The server address has no slash at its end, so the one between the two has to come from the
    // endpoint.
    return server + _route.EndPoint;
}

// The separate time-out for game actions isn't used here; a command gets it only by overriding
// this.
float RequestCommand::GetTimeout() const {
    const MultiplayerNetworkConfig& config = *_services.NetworkConfig;
    if (_route.Server == ServerType::Main) return config.MainServerTimeOut();
    return _route.Server == ServerType::Game ? config.GameServerTimeOut() : config.NotificationServerTimeOut();
}

std::uint64_t RequestCommand::Send(net::VNetworkRequestModel model) const {
    if (_route.Method == MethodType::Get) return _services.Network->Get(std::move(model));
    if (_route.Method == MethodType::Post) return _services.Network->Post(std::move(model));
    // Also the fallback: a method added to the enum would go out as a Delete without a branch of
    // its own.
    return _services.Network->Delete(std::move(model));
}

void RequestCommand::OnSuccessfulRequest(const net::VNetworkRequestSucceedResult& result) {
    const Body body(result.DownloadHandler);
    const bool isDataExpected = _route.IsDataExpectedInResponse;
    // Checked before the code: a 404 without content that arrives here is InvalidResponseData when
    // data is expected, and ResponseCode when it isn't.
    if (isDataExpected && body.Bytes().empty())
        return Fail(Reason::InvalidResponseData, ". Errors: 'Invalid response data'");
    if (result.ResponseCode < 200 || result.ResponseCode > 299)
        return Fail(Reason::ResponseCode, ". Errors: 'Response code is not successful'");
    // A good status code isn't enough; the derived command can still refuse what the answer says.
    if (isDataExpected)
        if (const auto refusal = ProcessResponseData(body.Bytes()))
            return Fail(refusal->Reason, fmt::format(". Errors: '{}'", refusal->Errors));
    _timeOut.stop();
    _state = State::Succeeded;
    // Raised last, with the state already final, so that a listener can reset or execute the
    // command again without its new state being overwritten here.
    OnSuccess.raise(*this);
}

void RequestCommand::OnFailedRequest(const net::VNetworkRequestFailedResult& result) {
    const Body body(result.DownloadHandler);
    // Only for this code is the body read as the server's envelope. One that can't be read, or
    // that reports success, falls through to the queue's own reason.
    if (result.ResponseCode == MultiplayerConstants::ResponseCode::Error)
        if (const auto refusal = ReadJson<ResponseData>(body.Bytes()); refusal && !refusal->success)
            return Fail(
                ParseErrorReason(refusal->errors),
                fmt::format(". Code: '{}'. Message: '{}'.", result.ResponseCode, fmt::join(refusal->errors, ", ")));
    Fail(ReasonOf(result.Reason), fmt::format(". Code: '{}'. Message: '{}'", result.ResponseCode, result.Message));
}

// A command that is idle or has ended returns false and raises nothing; otherwise OnFail has been
// raised by the time this returns true.
bool RequestCommand::Abort() {
    if (_state != State::Sent) return false;
    Cancel(Reason::Abort);
    return true;
}

void RequestCommand::Cancel(Reason reason) {
    _services.Network->Abort(_requestId);
    Fail(reason);
}

void RequestCommand::Fail(Reason reason, const std::string& details) {
    _timeOut.stop();
    _state = State::Failed;
    _errorReason = reason;
    // Details follow the reason directly and bring their own full stop: "Reason:
    // 'InvalidResponseData'" is continued by ". Errors: 'Invalid response data'".
    _errorMessage = fmt::format("Request error. Reason: '{}'{}", engine::enumName(reason), details);
    OnFail.raise(*this);
}

// The exchange number is left as it is. Starting again from zero would let a late answer match a
// newer use.
void RequestCommand::Reset() {
    OnSuccess.clear();
    OnFail.clear();
    _timeOut.stop();
    _state = State::Idle;
    _requestId = 0;
    _errorReason = Reason::None;
    _errorMessage.clear();
    _url.clear();
}

void RequestCommand::ReportFailure(platform::HandledExceptionReason reason, const std::string& message) const {
    const std::string name = engine::typeOf(*this).shortName();
    platform::QuilloraAnalytics::GameHandledException(name, reason, name, message);
}

}  // namespace quillora::multiplayer
