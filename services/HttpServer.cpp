#include "HttpServer.h"

#include <httplib.h>
#include <netinet/tcp.h>
#include <strings.h>

#include <future>

namespace services {

namespace {

constexpr char Loopback[] = "127.0.0.1", ContentType[] = "application/octet-stream";
constexpr std::size_t LongestRequest = 1u << 20;  // unpacked too
constexpr std::chrono::minutes LongestSilence{10};
/// Of a client on a busy machine, between two of its frames.
constexpr std::chrono::minutes LongestPause{1};

/// Programs on this machine name it as they reach it and have no origin. A web page, which may send requests to any
/// address, has one; or it reaches this machine under a name of its own. Of a page's picture only the browser tells.
bool isFromWebPage(const httplib::Request& request) {
    const std::string host = request.get_header_value("Host"), name = host.substr(0, host.find(':'));
    const std::string site = request.get_header_value("Sec-Fetch-Site");
    const bool isForPage = !site.empty() && site != "none";  // none: somebody has typed the address
    return isForPage || request.has_header("Origin") || (name != Loopback && name != "localhost");
}

/// The library would read the body of any other, and unpack it whole.
bool isKnown(const std::string& method) {
    constexpr std::string_view All[] = {"GET", "HEAD", "POST", "PUT", "DELETE"};
    return std::ranges::count(All, method) > 0;
}

/// Answers that are held back must not keep others waiting, as they would in a pool.
class ThreadForEach : public httplib::TaskQueue {
    // Newer versions of the library ask whether the work was taken; older ones ask nothing.
    using IsTaken = decltype(std::declval<httplib::TaskQueue&>().enqueue({}));

public:
    IsTaken enqueue(std::function<void()> work) override {
        _running.remove_if(
            [](const auto& task) { return task.wait_for(std::chrono::seconds(0)) == std::future_status::ready; });
        _running.push_back(std::async(std::launch::async, std::move(work)));
        return IsTaken(true);
    }
    void shutdown() override { _running.clear(); }

private:
    std::list<std::future<void>> _running;
};

}  // namespace

std::string_view HttpRequest::header(std::string_view name) const {
    for (const auto& [key, value] : headers)
        if (key.size() == name.size() && strncasecmp(key.data(), name.data(), name.size()) == 0) return value;
    return {};
}

std::string HttpRequest::text() const {
    std::string all = method + " " + target + "\n";
    for (const auto& [name, value] : headers) all += name + ": " + value + "\n";
    return all + "\n" + body;
}

class HttpServer::Listener : private httplib::Server {
public:
    explicit Listener(HttpServer::Handler handler) : _handler(std::move(handler)) {
        new_task_queue = [] { return new ThreadForEach; };
        set_keep_alive_max_count(1);
        set_payload_max_length(LongestRequest);
        set_read_timeout(LongestPause);
        set_write_timeout(LongestPause);
        // The library's own options would let two servers share a port.
        set_socket_options([](int socket) {
            const int again = 1, seconds = std::chrono::seconds(LongestPause).count();
            setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &again, sizeof(again));
            // Only who speaks is let in: the library would soon drop a client that pauses before its first word.
            setsockopt(socket, IPPROTO_TCP, TCP_DEFER_ACCEPT, &seconds, sizeof(seconds));
        });
        set_pre_routing_handler([](const httplib::Request& request, httplib::Response& response) {
            if (!isFromWebPage(request) && isKnown(request.method)) return HandlerResponse::Unhandled;
            response.status = 403;
            return HandlerResponse::Handled;
        });
        const auto withoutBody = [this](const auto& request, auto& response) { serve(request, "", response); };
        const auto withBody = [this](const auto& request, auto& response, const httplib::ContentReader& read) {
            std::string body;
            const auto take = [&](const char* data, std::size_t size) {
                body.append(data, size);
                return body.size() <= LongestRequest;
            };
            // Without either header there is no body, and the library would wait for one.
            const bool hasBody = request.has_header("Content-Length") || request.has_header("Transfer-Encoding");
            if (!hasBody || read(take)) return serve(request, std::move(body), response);
            response.status = 413;
        };
        Get(".*", withoutBody).Delete(".*", withoutBody);
        Post(".*", withBody).Put(".*", withBody).Delete(".*", withBody);
    }
    ~Listener() override {
        _end.set_value();
        stop();
        if (_thread.joinable()) _thread.join();
    }

    /// Answers the port.
    int start(int port) {
        const int taken = port == 0 ? bind_to_any_port(Loopback) : bind_to_port(Loopback, port) ? port : -1;
        if (taken < 0) throw std::runtime_error("Please end the program that has port " + std::to_string(port));
        ::listen(svr_sock_, SOMAXCONN);  // the library lets only five connections wait; the game opens more at once
        _thread = std::thread([this] { listen_after_bind(); });
        while (!is_running()) std::this_thread::yield();  // until then it can't be stopped
        return taken;
    }

private:
    void serve(const httplib::Request& request, std::string body, httplib::Response& response) const {
        using Ending = HttpAnswer::Ending;
        HttpAnswer answer = _handler({request.method,
                                      request.target,
                                      request.path,
                                      {request.headers.begin(), request.headers.end()},
                                      std::move(body)});
        if (answer.ending == Ending::Silent) holdBack();
        response.status = answer.status;
        response.headers.insert(answer.headers.begin(), answer.headers.end());
        if (answer.ending == Ending::Whole || answer.body.empty())
            return response.set_content(answer.body, ContentType);
        response.set_content_provider(answer.body.size(), ContentType,
                                      [this, answer](std::size_t, std::size_t, httplib::DataSink& sink) {
                                          sink.write(answer.body.data(), answer.body.size() / 2);
                                          if (answer.ending == Ending::Stalled) holdBack();
                                          return false;
                                      });
    }
    void holdBack() const { std::shared_future(_ended).wait_for(LongestSilence); }

    const HttpServer::Handler _handler;
    std::promise<void> _end;
    const std::shared_future<void> _ended = _end.get_future();
    std::thread _thread;
};

HttpServer::HttpServer(Handler handler, int port)
    : _listener(std::make_unique<Listener>(std::move(handler))), _port(_listener->start(port)) {}

HttpServer::~HttpServer() = default;

std::string askServer(int port, const std::string& path) {
    const auto answer = httplib::Client(Loopback, port).Get(path);
    return answer ? answer->body : "";
}

}  // namespace services
