#include "engine/platform/Web.h"

#include <curl/curl.h>

#include "engine/app/Application.h"
#include "engine/platform/PackedBody.h"

namespace engine {

namespace {

constexpr long MaxRedirects = 32, NotModified = 304;
/// A connection may die without a word, and whoever waits for it would wait for ever. In seconds.
constexpr double LongestSilence = 30;
/// In bytes, unpacked. The largest file that ships has a tenth of it.
constexpr std::size_t LargestBody = 64u << 20;
/// Only what is meant to fill the memory grows more than a hundredfold, and taking it would hold up the frame.
constexpr std::size_t LargestGrowth = 100, HarmlessBody = 1u << 20;

char lower(char c) {
    return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c;
}

bool sameName(std::string_view a, std::string_view b) {
    return !IgnoreCase()(a, b) && !IgnoreCase()(b, a);
}

bool isHeaderName(std::string_view name) {
    constexpr std::string_view Marks = "!#$%&'*+-.^_`|~";
    return !name.empty() && std::all_of(name.begin(), name.end(), [&](char c) {
        return (c >= '0' && c <= '9') || (lower(c) >= 'a' && lower(c) <= 'z') ||
               Marks.find(c) != std::string_view::npos;
    });
}

bool isHeaderValue(std::string_view value) {
    return std::none_of(value.begin(), value.end(),
                        [](char c) { return (c >= 0 && c < ' ' && c != '\t') || c == 127; });
}

std::string_view trimmed(std::string_view text) {
    const auto first = text.find_first_not_of(" \t\r\n");
    return first == std::string_view::npos ? std::string_view()
                                           : text.substr(first, text.find_last_not_of(" \t\r\n") - first + 1);
}

/// Of unfinished files, by their names: several downloads may lead to one path.
std::map<std::filesystem::path, const DownloadFile*> writers;

/// This machine, and the hosts that the environment names.
std::string hostsWithoutProxy() {
    const char* named = std::getenv("no_proxy") ? std::getenv("no_proxy") : std::getenv("NO_PROXY");
    if (named && std::string_view(named) == "*") return named;
    return fmt::format("localhost,127.0.0.0/8,::1,{}", named ? named : "");
}

}  // namespace

bool IgnoreCase::operator()(std::string_view a, std::string_view b) const {
    return std::lexicographical_compare(a.begin(), a.end(), b.begin(), b.end(),
                                        [](char x, char y) { return lower(x) < lower(y); });
}

bool DownloadHandler::isDone() const {
    if (_disposed) throw std::logic_error("The download handler was disposed of");
    return _done;
}

std::string_view DownloadHandler::text() const {
    const auto all = bytes();
    return {reinterpret_cast<const char*>(all.data()), all.size()};
}

void DownloadHandler::dispose() {
    if (!std::exchange(_disposed, true)) release();
}

void DownloadFile::begin() {
    _file.close();
    _file.clear();
    while (writers.try_emplace(_unfinished, this).first->second != this) _unfinished += "+";
    std::filesystem::create_directories(_path.parent_path());
    _file.open(_unfinished, std::ios::binary | std::ios::trunc);
    if (!_file) throw std::runtime_error("Can't write " + _path.string());
}

void DownloadFile::receive(std::span<const std::byte> bytes) {
    _file.write(reinterpret_cast<const char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
    if (!_file) throw std::runtime_error("Can't write " + _path.string());
}

void DownloadFile::finish() {
    _file.close();
    if (!_file) throw std::runtime_error("Can't write " + _path.string());
    std::filesystem::rename(_unfinished, _path);
    writers.erase(std::exchange(_unfinished, {}));
}

void DownloadFile::release() {
    const auto writer = writers.find(_unfinished);
    if (writer == writers.end() || writer->second != this) return;
    writers.erase(writer);
    _file.close();
    std::error_code ignored;
    std::filesystem::remove(_unfinished, ignored);
}

struct WebRequest::Transfer {
    Web& web;
    CURL* curl = curl_easy_init();
    curl_slist* headers = nullptr;
    std::optional<PackedBody> packed;  // of the answer that is coming in
    std::size_t taken = 0;             // bytes of its body, unpacked
    curl_off_t moved = 0;              // bytes in both directions
    double movedAt = app().clock().unscaledTime();

    bool isSilent(double now) {
        long headers = 0;
        curl_off_t sent = 0, received = 0;
        curl_easy_getinfo(curl, CURLINFO_HEADER_SIZE, &headers);
        curl_easy_getinfo(curl, CURLINFO_SIZE_UPLOAD_T, &sent);
        curl_easy_getinfo(curl, CURLINFO_SIZE_DOWNLOAD_T, &received);
        const curl_off_t total = headers + sent + received;
        if (std::exchange(moved, total) != total) movedAt = now;
        return now - movedAt >= LongestSilence;
    }
    ~Transfer() {
        curl_easy_cleanup(curl);
        curl_slist_free_all(headers);
    }
};

WebRequest::WebRequest(std::string method, std::string url) : _method(std::move(method)), _url(std::move(url)) {}
WebRequest::~WebRequest() {
    abort();
}

void WebRequest::setHeader(const std::string& name, std::string value) {
    // The length of the body is the transfer's business.
    const bool reserved = sameName(name, "content-length") || sameName(name, "transfer-encoding");
    if (reserved || !isHeaderName(name) || !isHeaderValue(value))
        throw std::invalid_argument(fmt::format("The header \"{}\" can't be set to \"{}\"", name, value));
    _headers.insert_or_assign(name, std::move(value));
}

std::string WebRequest::header(std::string_view name) const {
    const auto place = _headers.find(name);
    return place == _headers.end() ? std::string() : place->second;
}

void WebRequest::send() {
    if (_transfer || isDone()) throw std::logic_error("The request was sent already: " + _url);
    Web& web = app().web();
    _transfer.reset(new Transfer{web});
    CURL* curl = _transfer->curl;
    const auto set = [curl](CURLoption option, auto value) { curl_easy_setopt(curl, option, value); };
    set(CURLOPT_URL, _url.c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_MAXREDIRS, MaxRedirects);
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_NOPROXY, hostsWithoutProxy().c_str());

    if (_method == "HEAD") set(CURLOPT_NOBODY, 1L);
    if (_method == "POST" || _method == "PUT" || !_body.empty()) {
        set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(_body.size()));
        set(CURLOPT_POSTFIELDS, _body.empty() ? "" : reinterpret_cast<const char*>(_body.data()));
        _headers.try_emplace("Content-Type", "application/octet-stream");
        _headers.try_emplace("Expect", "");
    }
    // A redirected POST goes on as a GET unless it is asked for by name.
    if (_method != "POST" && _method != "HEAD") set(CURLOPT_CUSTOMREQUEST, _method.c_str());
    for (const auto& [name, value] : _headers) {
        // An empty Expect header keeps the library from adding its own; other empty ones are sent as they are.
        const std::string line = name + (!value.empty() ? ": " + value : name == "Expect" ? ":" : ";");
        _transfer->headers = curl_slist_append(_transfer->headers, line.c_str());
    }
    set(CURLOPT_HTTPHEADER, _transfer->headers);

    using Receiver = std::size_t (*)(char*, std::size_t, std::size_t, void*);
    const Receiver header = [](char* data, std::size_t, std::size_t size, void* request) {
        return static_cast<WebRequest*>(request)->takeHeader({data, size}) ? size : 0;
    };
    const Receiver body = [](char* data, std::size_t, std::size_t size, void* request) {
        return static_cast<WebRequest*>(request)->takeBody(std::as_bytes(std::span(data, size))) ? size : 0;
    };
    set(CURLOPT_HEADERFUNCTION, header);
    set(CURLOPT_HEADERDATA, this);
    set(CURLOPT_WRITEFUNCTION, body);
    set(CURLOPT_WRITEDATA, this);
    set(CURLOPT_PRIVATE, this);

    _sentAt = app().clock().unscaledTime();
    web._running.push_back(this);
    curl_multi_add_handle(web._multi, curl);
}

bool WebRequest::takeHeader(std::string_view line) {
    if (line.starts_with("HTTP/")) {  // the first line of an answer, of which redirections bring several
        _statusLine = trimmed(line);
        _responseHeaders.clear();
        _downloaded = 0;
        _transfer->packed.reset();
        _transfer->taken = 0;
        if (!_handler || _handler->isDisposed()) return true;
        try {
            _handler->begin();
        } catch (const std::exception& error) {
            _handler->_error = error.what();
            return false;
        }
        return true;
    }
    const auto colon = line.find(':');
    if (colon == std::string_view::npos) return true;
    const std::string value(trimmed(line.substr(colon + 1)));
    const auto [place, isNew] = _responseHeaders.try_emplace(std::string(line.substr(0, colon)), value);
    if (!isNew) place->second += "," + value;
    if (sameName(place->first, "Content-Encoding") && (sameName(value, "gzip") || sameName(value, "deflate")))
        _transfer->packed.emplace();
    return true;
}

bool WebRequest::takeBody(std::span<const std::byte> bytes) {
    _downloaded += bytes.size();
    if (!_handler || _handler->isDisposed()) return true;
    const auto take = [this](std::span<const std::byte> content) {
        const std::size_t size = _transfer->taken += content.size();
        if (size > LargestBody || (size > HarmlessBody && size / LargestGrowth > _downloaded))
            throw std::runtime_error("The answer is too large");
        _handler->receive(content);
    };
    try {
        if (_transfer->packed)
            _transfer->packed->unpack(bytes, take);
        else
            take(bytes);
        return true;
    } catch (const std::exception& error) {
        _handler->_error = error.what();
        return false;
    }
}

void WebRequest::finishTransfer(int curlCode) {
    curl_easy_getinfo(_transfer->curl, CURLINFO_RESPONSE_CODE, &_responseCode);
    const char* reason = curl_easy_strerror(static_cast<CURLcode>(curlCode));
    const bool taken = !_handler || _handler->error().empty();
    if (!taken || curlCode == CURLE_WRITE_ERROR)
        return finish(WebResult::DataProcessingError, taken ? reason : _handler->error());
    if (curlCode != CURLE_OK) return finish(WebResult::ConnectionError, reason);
    const bool isContent = _responseCode < 300;
    if (_handler && !_handler->isDisposed()) {
        try {
            if (_transfer->packed) _transfer->packed->finish();
            if (isContent) _handler->finish();
            _handler->_done = true;
        } catch (const std::exception& error) {
            _handler->_error = error.what();
            return finish(WebResult::DataProcessingError, error.what());
        }
    }
    if (!isContent && _responseCode != NotModified) return finish(WebResult::ProtocolError, _statusLine);
    finish(WebResult::Success, "");
}

void WebRequest::finish(WebResult result, std::string error) {
    _result = result;
    _error = std::move(error);
    std::erase(_transfer->web._running, this);
    curl_multi_remove_handle(_transfer->web._multi, _transfer->curl);
    _transfer.reset();
}

void WebRequest::abort() {
    if (_transfer) finish(WebResult::ConnectionError, "Request aborted");
}

float WebRequest::downloadProgress() const {
    if (!_transfer) return isDone() && _result != WebResult::ConnectionError ? 1 : 0;
    curl_off_t length = 0;
    curl_easy_getinfo(_transfer->curl, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
    return length > 0 ? std::min(1.f, static_cast<float>(_downloaded) / static_cast<float>(length)) : 0;
}

float WebRequest::uploadProgress() const {
    if (!_transfer) return isDone() && _result != WebResult::ConnectionError ? 1 : 0;
    curl_off_t sent = 0;
    curl_easy_getinfo(_transfer->curl, CURLINFO_SIZE_UPLOAD_T, &sent);
    return _body.empty() ? 0 : std::min(1.f, static_cast<float>(sent) / static_cast<float>(_body.size()));
}

Web::Web() {
    static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);
    if (ready != CURLE_OK) throw std::runtime_error(curl_easy_strerror(ready));
    _multi = curl_multi_init();
}

Web::~Web() {
    while (!_running.empty()) _running.back()->abort();
    curl_multi_cleanup(_multi);
}

void Web::poll() {
    if (_running.empty()) return;
    int left = 0;
    curl_multi_perform(_multi, &left);
    while (const CURLMsg* message = curl_multi_info_read(_multi, &left)) {
        if (message->msg != CURLMSG_DONE) continue;
        const CURLcode code = message->data.result;
        char* request = nullptr;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &request);
        reinterpret_cast<WebRequest*>(request)->finishTransfer(code);
    }
    const double now = app().clock().unscaledTime();
    const auto late = [now](const WebRequest* request) {
        const bool isOver = request->_timeout > 0 && now - request->_sentAt >= request->_timeout;
        return request->_transfer->isSilent(now) || isOver;
    };
    for (const auto running = _running; WebRequest * request : running)
        if (late(request)) request->finish(WebResult::ConnectionError, "Request timeout");
}

}  // namespace engine
