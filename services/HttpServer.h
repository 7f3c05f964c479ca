#pragma once

#include <functional>
#include <list>
#include <mutex>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

namespace services {

struct HttpRequest {
    std::string text;  ///< as it came: the head, an empty line, the body
    std::string method, path, body;
    /// Letter case doesn't matter; empty when there is none.
    std::string_view header(std::string_view name) const;
};

struct HttpAnswer {
    enum class Ending {
        Whole,
        Silent,   ///< not a byte until the client leaves
        Stalled,  ///< nothing more after half of the body, until the client leaves
        CutOff    ///< the connection ends after half of the body
    };

    std::string status = "200 OK";
    std::string body;
    std::vector<std::pair<std::string, std::string>> headers = {};
    Ending ending = Ending::Whole;
};

/// A small web server on this machine's loopback address only. It answers each connection on a thread of its own.
class HttpServer {
public:
    using Handler = std::function<HttpAnswer(const HttpRequest&)>;

    /// Port 0 is any free one.
    explicit HttpServer(Handler handler, int port = 0);
    ~HttpServer();

    std::string url(const std::string& path = "/") const { return "http://127.0.0.1:" + std::to_string(_port) + path; }

private:
    struct Connection {
        int socket;
        bool ended = false;
        std::thread thread;
    };

    void accept();
    void serve(int socket);
    void endConnections(bool all);

    Handler _handler;
    int _socket, _port = 0;
    std::mutex _mutex;
    bool _ending = false;
    std::list<Connection> _connections;
    std::thread _thread;
};

}  // namespace services
