#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace services {

using HttpHeaders = std::vector<std::pair<std::string, std::string>>;

struct HttpRequest {
    std::string method;
    std::string target;  ///< as it came, with the query
    std::string path;    ///< decoded, without the query
    HttpHeaders headers;
    std::string body;  ///< unpacked

    /// Letter case doesn't matter; empty when there is none.
    std::string_view header(std::string_view name) const;
    /// For people to read: the head, an empty line, the body.
    std::string text() const;
};

struct HttpAnswer {
    enum class Ending {
        Whole,
        Silent,   ///< not a byte, for longer than any client waits
        Stalled,  ///< nothing more after half of the body, for as long
        CutOff    ///< the connection ends after half of the body
    };

    int status = 200;
    std::string body;
    HttpHeaders headers = {};
    Ending ending = Ending::Whole;
};

/// A web server for the programs on this machine: it listens on the loopback address only and refuses what web pages
/// send. It answers each connection on a thread of its own; a handler that throws answers with the status 500.
class HttpServer {
public:
    using Handler = std::function<HttpAnswer(const HttpRequest&)>;

    /// Port 0 is any free one.
    explicit HttpServer(Handler handler, int port = 0);
    ~HttpServer();

    std::string url(const std::string& path = "/") const { return "http://127.0.0.1:" + std::to_string(_port) + path; }

private:
    class Listener;

    std::unique_ptr<Listener> _listener;
    int _port;
};

/// What another server on this machine answers; empty when it doesn't.
std::string askServer(int port, const std::string& path);

}  // namespace services
