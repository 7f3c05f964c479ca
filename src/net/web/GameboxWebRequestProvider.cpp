/*
 * Sends web requests with the engine's `WebRequest`, one routine on the host component for each.
 * `Request` checks the headers, enters the request in `_requests` under an id taken from the clock
 * and starts `Run`, which sends it and looks at it once a frame until it is done or a `Watch`
 * gives up. The callback then gets one response, be it a success or a failure. `Abort` takes the
 * entry out and stops the routine, so a request stopped this way gets no callback.
 */
#include "net/web/GameboxWebRequestProvider.h"

#include <algorithm>
#include <chrono>

#include "core/extensions/GZip.h"
#include "core/time/DateTime.h"
#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "net/web/HeaderValidator.h"

namespace quillora::net {

namespace {

constexpr std::string_view RequestTimeoutError = "Request timeout";  // the engine's text for it

WebRequestResponse Failure(std::string error) {
    return {.Error = std::move(error)};
}

/// Leaves out the bad ones; false when there is one and none may be.
bool ValidateHeaders(Headers& headers, const std::string& url, bool abortOnError) {
    const auto isBad = [&](const auto& header) {
        const auto& [key, value] = header;
        const HeaderErrorType error = HeaderValidator::ValidateHeaderKeyValue(key, value);
        if (error == HeaderErrorType::None) return false;
        engine::Log::error(fmt::format("Invalid header. key: '{}', value: '{}', error: {}, url: '{}'", key,
                                       value.value_or(""), engine::enumName(error), url));
        return true;
    };
    // Stops at the first bad header, so only that one is logged, while the erasing below logs
    // each. Either way, after true every header left has a value, which `Run` relies on when it
    // dereferences them.
    if (abortOnError) return std::none_of(headers.begin(), headers.end(), isBad);
    std::erase_if(headers, isBad);
    return true;
}

std::string MethodOf(RequestType type) {
    std::string method(engine::enumName(type));
    std::transform(method.begin(), method.end(), method.begin(),
                   [](char c) { return static_cast<char>(std::toupper(c)); });
    return method;
}

/// Tells when a download has stood still for too long.
class Watch {
public:
    explicit Watch(const WebRequestModel& model)
        : _firstByte(model.FirstByteDownloadedTimeOutSeconds.value_or(0)),
          _noProgress(model.DownloadedBytesChangedTimeoutSeconds.value_or(0)) {}

    enum class State { Fine, ServerTimedOut, ClientTimedOut };
    // Called once a frame. Until the first byte only `_firstByte` counts, if it is set; after that
    // the bytes are compared only at the end of each `_noProgress` window, not every frame. With a
    // window of 5 seconds that starts at 100 bytes, a download that reaches 200 after one second
    // and then stalls passes at 5 seconds, as 200 is not 100, and times out at 10. Without a
    // first-byte limit, the wait for the first byte falls under `_noProgress` too.
    State Check(std::uint64_t downloadedBytes) {
        _waited += engine::app().clock().deltaTime();
        if (_firstByte > 0) {
            if (downloadedBytes == 0) return _waited < _firstByte ? State::Fine : State::ServerTimedOut;
            _firstByte = 0;
        } else if (_noProgress <= 0 || _waited < _noProgress) {
            return State::Fine;
        } else if (downloadedBytes == _bytes) {
            return State::ClientTimedOut;
        }
        _waited = 0;
        _bytes = downloadedBytes;
        return State::Fine;
    }

private:
    float _firstByte, _noProgress;
    float _waited = 0;         // since the last look at the bytes
    std::uint64_t _bytes = 0;  // that there were then
};

WebRequestResponse ResponseOf(const engine::WebRequest& request) {
    WebRequestResponse response{.Success = request.result() == engine::WebResult::Success,
                                .Headers = request.responseHeaders(),
                                .Code = request.responseCode(),
                                .Error = request.error()};
    if (request.downloadHandler()) {
        const auto bytes = request.downloadHandler()->bytes();
        response.Bytes.assign(bytes.begin(), bytes.end());
    }
    if (!response.Success) {
        response.Headers["responseCode"] = std::to_string(response.Code);
        // The engine's own timeout is recognised by its text alone, so the constant has to match
        // it exactly.
        response.ClientTimedOut = response.Error == RequestTimeoutError;
    }
    return response;
}

}  // namespace

std::string WebRequestResponse::GetHeader(const std::string& key) const {
    const auto header = Headers.find(key);
    return header == Headers.end() ? "" : header->second;
}

GameboxWebRequestProvider::Handle GameboxWebRequestProvider::Request(RequestType type, WebRequestModel model,
                                                                     Callback callback) {
    const auto fail = [&](std::string error) {
        callback(Failure(std::move(error)));
        return nullptr;
    };
    if (!ValidateHeaders(model.Headers, model.Url, model.AbortOnIncorrectHeader)) return fail("Incorrect Headers");
    if (!_host) return fail("The component that ran the requests is gone");

    // The machine's clock, as the application's may stand still between two requests.
    using Ticks = std::chrono::duration<std::int64_t, std::ratio<1, core::TimeSpan::TicksPerSecond>>;
    const auto now = std::chrono::duration_cast<Ticks>(std::chrono::system_clock::now().time_since_epoch()).count();
    // The id is the current tick, so a second request within the same tick finds it taken and is
    // refused; the earlier entry stays as it is.
    const auto [entry, isNew] = _requests.try_emplace(core::DateTime::UnixEpochTicks + now);
    if (!isNew) return fail("Web Request Ticks Limit");

    const auto handle = entry->second.request = std::make_shared<WebRequest>(entry->first);
    const auto routine = _host->start(Run(handle, type, std::move(model), std::move(callback)));
    // Looked up anew because `entry` may be invalid by now: if sending throws, `Run` gets to its
    // end without waiting for a frame and erases the entry itself.
    if (const auto running = _requests.find(handle->Id()); running != _requests.end())
        running->second.routine = routine;
    return handle;
}

engine::Routine GameboxWebRequestProvider::Run(Handle handle, RequestType type, WebRequestModel model,
                                               Callback callback) {
    handle->_request = std::make_unique<engine::WebRequest>(MethodOf(type), model.Url);
    engine::WebRequest& request = *handle->_request;
    WebRequestResponse response;
    try {
        for (const auto& [key, value] : model.Headers) request.setHeader(key, *value);
        if (!model.Data.empty() && model.UseGzipCompression.value_or(_useGzipCompression)) {
            model.Data = *utils::GZipUtils::Compress(model.Data);
            request.setHeader("Content-Encoding", "gzip");
            request.setHeader("Accept-Encoding", "gzip, deflate");
        }
        request.setBody(std::move(model.Data));
        request.setTimeout(model.TimeOut);
        request.setDownloadHandler(std::make_shared<engine::DownloadBuffer>());
        request.send();
    } catch (const std::exception& error) {
        response = Failure(error.what());
    }

    auto state = Watch::State::Fine;
    for (Watch watch(model); response.Error.empty() && !request.isDone() && state == Watch::State::Fine;) {
        co_await engine::nextFrame();
        // Asked again after the frame, so that a request that has just ended is not taken for one
        // that timed out.
        if (!request.isDone()) state = watch.Check(request.downloadedBytes());
    }
    if (state != Watch::State::Fine) {
        response =
            Failure(state == Watch::State::ClientTimedOut ? "Client connection timeout" : "Server connection timeout");
        response.ClientTimedOut = state == Watch::State::ClientTimedOut;
        response.ServerTimedOut = state == Watch::State::ServerTimedOut;
    } else if (response.Error.empty()) {
        response = ResponseOf(request);
    }
    // Erased before the callback, so that an `Abort` or `AbortAll` from within it finds no entry
    // and doesn't stop the routine that is running it.
    _requests.erase(handle->Id());
    response.WebRequest = handle;
    callback(response);
    handle->_request.reset();
}

void GameboxWebRequestProvider::Abort(std::int64_t requestId) {
    const auto running = _requests.find(requestId);
    if (running == _requests.end()) return;
    Running aborted = std::move(running->second);
    _requests.erase(running);
    // The routine holds a reference to the engine's request, so it is stopped before that is
    // freed.
    aborted.routine.stop();
    aborted.request->_request.reset();
}

void GameboxWebRequestProvider::AbortAll() {
    while (!_requests.empty()) Abort(_requests.begin()->first);
}

}  // namespace quillora::net
