#pragma once

#include <cstddef>
#include <cstdint>
#include <filesystem>
#include <fstream>
#include <map>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Reflect.h"

namespace engine {

struct IgnoreCase {
    using is_transparent = void;
    bool operator()(std::string_view a, std::string_view b) const;
};
/// By name in any letter case; several lines of one name are joined with commas.
using WebHeaders = std::map<std::string, std::string, IgnoreCase>;

/// Receives the body of a response, unpacked if the server has packed it. It may be kept longer than the request.
class DownloadHandler {
public:
    virtual ~DownloadHandler() = default;
    /// The whole body has arrived. Throws when the handler has been disposed of.
    bool isDone() const;
    /// Why it could not take the body; empty when all went well.
    const std::string& error() const { return _error; }
    virtual std::span<const std::byte> bytes() const { return {}; }
    std::string_view text() const;  ///< the bytes as UTF-8

    /// Gives up what it holds, a file that is not complete included. It can't be read any more.
    void dispose();
    bool isDisposed() const { return _disposed; }

protected:
    virtual void begin() = 0;  ///< again after a redirection
    /// Throws when the bytes can't be taken, which ends the request.
    virtual void receive(std::span<const std::byte> bytes) = 0;
    virtual void finish() {}
    virtual void release() = 0;

private:
    friend class WebRequest;
    std::string _error;
    bool _done = false, _disposed = false;
};

class DownloadBuffer final : public DownloadHandler {
public:
    std::span<const std::byte> bytes() const override { return _bytes; }

private:
    void begin() override { _bytes.clear(); }
    void receive(std::span<const std::byte> bytes) override { _bytes.insert(_bytes.end(), bytes.begin(), bytes.end()); }
    void release() override { _bytes = {}; }

    std::vector<std::byte> _bytes;
};

/// Writes the body to a file, which takes its place, in a folder made for it if need be, only when the whole body of a
/// successful answer has arrived.
class DownloadFile final : public DownloadHandler {
public:
    explicit DownloadFile(std::filesystem::path path) : _path(std::move(path)) {}
    ~DownloadFile() override { release(); }

private:
    void begin() override;
    void receive(std::span<const std::byte> bytes) override;
    void finish() override;
    void release() override;

    std::filesystem::path _path, _unfinished = _path.native() + ".part";
    std::ofstream _file;
};

/// `ProtocolError`: the server answered with an error status, or with a redirection that leads nowhere; "not modified"
/// is a success. `DataProcessingError`: the answer could not be unpacked or taken.
enum class WebResult { InProgress, Success, ConnectionError, ProtocolError, DataProcessingError };
ENUM_NAMES(WebResult, InProgress, Success, ConnectionError, ProtocolError, DataProcessingError)

/// One request, which advances once a frame. Whoever made it asks whether it is done; destroying it ends it.
class WebRequest {
public:
    WebRequest(std::string method, std::string url);
    ~WebRequest();
    WebRequest(const WebRequest&) = delete;

    // Before it is sent.
    /// Replaces one of the same name. Throws `std::invalid_argument` for what can't be or mustn't be set.
    void setHeader(const std::string& name, std::string value);
    std::string header(std::string_view name) const;
    void setBody(std::vector<std::byte> body) { _body = std::move(body); }
    /// For the whole request, by the application's clock; 0 is none. Half a minute without a byte ends it anyway.
    void setTimeout(int seconds) { _timeout = seconds; }
    /// Without one the body is dropped.
    void setDownloadHandler(std::shared_ptr<DownloadHandler> handler) { _handler = std::move(handler); }

    void send();
    void abort();

    bool isDone() const { return _result != WebResult::InProgress; }
    WebResult result() const { return _result; }
    const std::string& error() const { return _error; }  ///< "Request timeout" when the time ran out
    long responseCode() const { return _responseCode; }  ///< 0 before there is one
    const WebHeaders& responseHeaders() const { return _responseHeaders; }
    const std::shared_ptr<DownloadHandler>& downloadHandler() const { return _handler; }
    const std::string& url() const { return _url; }
    std::uint64_t downloadedBytes() const { return _downloaded; }
    // From 0 to 1; 0 while the length is not known.
    float downloadProgress() const;
    float uploadProgress() const;

private:
    friend class Web;
    struct Transfer;

    void finish(WebResult result, std::string error);
    void finishTransfer(int curlCode);
    bool takeHeader(std::string_view line);
    bool takeBody(std::span<const std::byte> bytes);

    std::string _method, _url;
    WebHeaders _headers;
    std::vector<std::byte> _body;
    int _timeout = 0;
    std::shared_ptr<DownloadHandler> _handler;

    std::unique_ptr<Transfer> _transfer;
    double _sentAt = 0;
    WebResult _result = WebResult::InProgress;
    std::string _error, _statusLine;
    long _responseCode = 0;
    WebHeaders _responseHeaders;
    std::uint64_t _downloaded = 0;
};

/// The requests under way; polled at the start of each frame.
class Web {
public:
    Web();
    ~Web();
    void poll();

private:
    friend class WebRequest;
    void* _multi;
    std::vector<WebRequest*> _running;
};

}  // namespace engine
