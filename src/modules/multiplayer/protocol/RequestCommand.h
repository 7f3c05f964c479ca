#pragma once

#include "core/json/Json.h"
#include "engine/motion/Routine.h"
#include "modules/multiplayer/protocol/MainServerRecords.h"
#include "modules/multiplayer/protocol/MultiplayerNetworkConfig.h"
#include "modules/multiplayer/protocol/RequestHeadersBuilder.h"
#include "net/queue/VNetwork.h"
#include "platform/analytics/QuilloraAnalytics.h"
#include "storage/Bytes.h"

namespace quillora::multiplayer {

enum class ServerType { Main, Game, Notification };
enum class MethodType { Get, Post, Delete };

/// What all commands share. It outlives them.
struct RequestServices {
    engine::Ref<net::VNetwork> Network;
    RequestHeadersBuilder HeadersBuilder;
    engine::Ref<const MultiplayerNetworkConfig> NetworkConfig;
    engine::Ref<json::IJsonProvider> JsonProvider;
};

/// One exchange with a server. A command is made once and used again and again:
///
///     command.AbortAndReset();
///     command.SetParams(code);
///     command.OnSuccess.subscribe(...);
///     command.OnFail.subscribe(...);
///     command.Execute();
///
/// Exactly one of the two events comes, perhaps before `Execute` returns.
class RequestCommand : public engine::Tracked {
public:
    void Execute();
    /// Fails with the reason `Abort`. False when there is nothing to abort.
    bool Abort();
    /// Forgets the last exchange with its results, and all who listen. One that is still open has to be aborted before.
    virtual void Reset();
    void AbortAndReset() {
        Abort();
        Reset();
    }

    bool IsRequested() const { return _state != State::Idle; }
    bool IsResultReceived() const { return _state == State::Succeeded || _state == State::Failed; }
    bool IsSuccessful() const { return _state == State::Succeeded; }
    bool IsDone() const { return IsResultReceived(); }
    multiplayer::ErrorReason ErrorReason() const { return _errorReason; }
    const std::string& ErrorMessage() const { return _errorMessage; }
    const std::string& Url() const { return _url; }
    std::uint64_t RequestId() const { return _requestId; }

    engine::Event<RequestCommand&> OnSuccess, OnFail;

protected:
    struct Route {
        MethodType Method;
        ServerType Server;
        const char* EndPoint;
        multiplayer::ContentType ContentType;
        bool IsDataExpectedInResponse = true;
    };
    /// Why an answer is of no use.
    struct Refusal {
        multiplayer::ErrorReason Reason;
        std::string Errors;
    };

    RequestCommand(const RequestServices& services, const Route& route) : _services(services), _route(route) {}

    virtual Bytes GetRequestBody() const { return {}; }
    virtual net::Headers GetAdditionalHeaders(const Bytes& /*body*/) const { return {}; }
    virtual float GetTimeout() const;
    virtual std::vector<int> GetRetryDelays() const { return {}; }
    /// Takes an answer over; only called when one is expected, and never without content.
    virtual std::optional<Refusal> ProcessResponseData(std::span<const std::byte>) { return {}; }
    virtual multiplayer::ErrorReason ParseErrorReason(const std::vector<std::string>& /*errors*/) const {
        return ErrorReason::Unknown;
    }

    const RequestServices& Services() const { return _services; }
    /// None for a text that can't be read.
    template <class T>
    std::optional<T> ReadJson(std::span<const std::byte> body) const {
        try {
            const engine::Value value =
                Services().JsonProvider->Read({reinterpret_cast<const char*>(body.data()), body.size()});
            if (value.isNull()) return std::nullopt;
            std::optional<T> answer(std::in_place);
            json::FromValue(value, *answer);
            return answer;
        } catch (const engine::ValueError&) {
            return std::nullopt;
        }
    }
    void ReportFailure(platform::HandledExceptionReason reason, const std::string& message) const;

private:
    enum class State { Idle, Sent, Succeeded, Failed };

    std::string GetUrl() const;
    std::uint64_t Send(net::VNetworkRequestModel model) const;
    bool IsOpen(std::uint64_t exchange) const { return _state == State::Sent && _exchange == exchange; }
    void OnSuccessfulRequest(const net::VNetworkRequestSucceedResult& result);
    void OnFailedRequest(const net::VNetworkRequestFailedResult& result);
    void Fail(multiplayer::ErrorReason reason, const std::string& details = {});
    void Cancel(multiplayer::ErrorReason reason);

    const RequestServices& _services;
    const Route _route;

    State _state = State::Idle;
    std::uint64_t _exchange = 0;  // counts the uses, so that a late answer can't be taken for a newer one
    std::uint64_t _requestId = 0;
    engine::RoutineHandle _timeOut;
    multiplayer::ErrorReason _errorReason = multiplayer::ErrorReason::None;
    std::string _errorMessage, _url;

    REFLECT(RequestCommand, (engine::Tracked))
};

}  // namespace quillora::multiplayer
