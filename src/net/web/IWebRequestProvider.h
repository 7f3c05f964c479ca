#pragma once

#include <cstdint>
#include <functional>
#include <memory>

#include "engine/platform/Web.h"
#include "net/Headers.h"

namespace quillora::net {

enum class RequestType { Get, Post, Put, Delete, Head };
ENUM_NAMES(RequestType, Get, Post, Put, Delete, Head)

/// One request of an `IWebRequestProvider`, for as long as somebody wants to know of it.
class WebRequest {
public:
    explicit WebRequest(std::int64_t id) : _id(id) {}
    std::int64_t Id() const { return _id; }
    // From 0 to 1; 0 also when the request is over.
    float DownloadProgress() const { return _request ? _request->downloadProgress() : 0; }
    float UploadProgress() const { return _request ? _request->uploadProgress() : 0; }
    std::string Url() const { return _request ? _request->url() : ""; }

private:
    friend class GameboxWebRequestProvider;
    const std::int64_t _id;
    std::unique_ptr<engine::WebRequest> _request;
};

struct WebRequestResponse {
    using ByteArray = std::vector<std::byte>;

    bool Success = false;
    /// After an error of the network or the server also "responseCode", the status in decimal.
    engine::WebHeaders Headers;
    ByteArray Bytes;
    bool ClientTimedOut = false;  ///< the download stood still, or the whole took too long
    bool ServerTimedOut = false;  ///< nothing came at all
    std::int64_t Code = -1;       ///< the status
    std::string Error;
    std::shared_ptr<net::WebRequest> WebRequest;  ///< that it answers; none when that never started

    std::string GetText() const { return {reinterpret_cast<const char*>(Bytes.data()), Bytes.size()}; }
    std::string GetHeader(const std::string& key) const;
};

struct WebRequestModel {
    std::string Url;
    int TimeOut = 0;  ///< of the whole request; 0 is none
    net::Headers Headers;
    WebRequestResponse::ByteArray Data;
    std::optional<bool> UseGzipCompression;  ///< of the data; without a value the provider's own setting holds
    /// Ends a request to a server that stays silent.
    std::optional<float> FirstByteDownloadedTimeOutSeconds;
    /// Ends a download that stands still.
    std::optional<float> DownloadedBytesChangedTimeoutSeconds;
    bool AbortOnIncorrectHeader = true;  ///< else the header is left out
};

/// Sends single requests without a queue or repetitions. Times are in seconds. Each request ends with one call of its
/// callback, which may come before the operation returns; then it answers none.
class IWebRequestProvider {
public:
    using Callback = std::function<void(const WebRequestResponse&)>;
    using Handle = std::shared_ptr<WebRequest>;

    virtual ~IWebRequestProvider() = default;

    Handle Get(WebRequestModel model, Callback callback) {
        return Request(RequestType::Get, std::move(model), std::move(callback));
    }
    Handle Head(WebRequestModel model, Callback callback) {
        return Request(RequestType::Head, std::move(model), std::move(callback));
    }
    Handle Delete(WebRequestModel model, Callback callback) {
        return Request(RequestType::Delete, std::move(model), std::move(callback));
    }
    Handle Post(WebRequestModel model, Callback callback) {
        return Request(RequestType::Post, std::move(model), std::move(callback));
    }
    Handle Put(WebRequestModel model, Callback callback) {
        return Request(RequestType::Put, std::move(model), std::move(callback));
    }
    virtual Handle Request(RequestType type, WebRequestModel model, Callback callback) = 0;

    /// Without a call of its callback.
    virtual void Abort(std::int64_t requestId) = 0;
    virtual void AbortAll() = 0;

    REFLECT(IWebRequestProvider, ())
};

}  // namespace quillora::net
