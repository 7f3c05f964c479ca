#include "HttpServer.h"

#include <arpa/inet.h>
#include <netinet/in.h>
#include <strings.h>
#include <sys/socket.h>
#include <unistd.h>

#include <stdexcept>

namespace services {

namespace {

constexpr std::size_t LongestRequest = 64u << 20;

/// False when the client has left before the whole request was there.
bool receive(int socket, HttpRequest& request) {
    std::size_t headSize = std::string::npos, size = std::string::npos;
    char buffer[16384];
    while (request.text.size() < size) {
        const ssize_t count = recv(socket, buffer, sizeof(buffer), 0);
        if (count <= 0 || request.text.size() > LongestRequest) return false;
        request.text.append(buffer, static_cast<std::size_t>(count));
        if (headSize != std::string::npos) continue;
        headSize = request.text.find("\r\n\r\n");
        if (headSize == std::string::npos) continue;
        const std::string length(request.header("Content-Length"));
        size = headSize + 4 + std::strtoul(length.c_str(), nullptr, 10);
    }
    const auto methodEnd = request.text.find(' '), pathEnd = request.text.find(' ', methodEnd + 1);
    request.method = request.text.substr(0, methodEnd);
    request.path = request.text.substr(methodEnd + 1, pathEnd - methodEnd - 1);
    request.body = request.text.substr(headSize + 4);
    return true;
}

void send(int socket, std::string_view text) {
    while (!text.empty()) {
        const ssize_t count = ::send(socket, text.data(), text.size(), MSG_NOSIGNAL);
        if (count <= 0) return;
        text.remove_prefix(static_cast<std::size_t>(count));
    }
}

void send(int socket, const HttpAnswer& answer, bool withBody) {
    std::string head = "HTTP/1.1 " + answer.status + "\r\nContent-Length: " + std::to_string(answer.body.size()) +
                       "\r\nConnection: close\r\n";
    for (const auto& [name, value] : answer.headers) head += name + ": " + value + "\r\n";
    send(socket, head + "\r\n");
    const bool isWhole = answer.ending == HttpAnswer::Ending::Whole;
    if (withBody)
        send(socket, std::string_view(answer.body).substr(0, isWhole ? std::string::npos : answer.body.size() / 2));
}

void waitUntilLeft(int socket) {
    char rest[1024];
    while (recv(socket, rest, sizeof(rest), 0) > 0) {
    }
}

}  // namespace

std::string_view HttpRequest::header(std::string_view name) const {
    const std::string_view all(text);
    for (auto line = all.find("\r\n"); line != std::string_view::npos && all.substr(line, 4) != "\r\n\r\n";
         line = all.find("\r\n", line + 2)) {
        const auto found = all.substr(line + 2, name.size());
        auto value = line + 2 + name.size();
        if (found.size() != name.size() || strncasecmp(found.data(), name.data(), name.size()) != 0 ||
            all.substr(value, 1) != ":")
            continue;
        value = all.find_first_not_of(" \t", value + 1);
        return all.substr(value, all.find("\r\n", value) - value);
    }
    return {};
}

HttpServer::HttpServer(Handler handler, int port)
    : _handler(std::move(handler)), _socket(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
    const int again = 1;
    setsockopt(_socket, SOL_SOCKET, SO_REUSEADDR, &again, sizeof(again));
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    address.sin_port = htons(static_cast<std::uint16_t>(port));
    socklen_t size = sizeof(address);
    if (bind(_socket, reinterpret_cast<sockaddr*>(&address), size) != 0 || listen(_socket, 64) != 0)
        throw std::runtime_error("The server can't listen on port " + std::to_string(port));
    getsockname(_socket, reinterpret_cast<sockaddr*>(&address), &size);
    _port = ntohs(address.sin_port);
    _thread = std::thread([this] { accept(); });
}

HttpServer::~HttpServer() {
    {
        std::lock_guard lock(_mutex);
        _ending = true;
    }
    shutdown(_socket, SHUT_RDWR);
    _thread.join();
    endConnections(true);
    close(_socket);
}

void HttpServer::accept() {
    while (true) {
        const int client = accept4(_socket, nullptr, nullptr, SOCK_CLOEXEC);
        std::unique_lock lock(_mutex);
        if (_ending) {
            if (client >= 0) close(client);
            return;
        }
        lock.unlock();
        if (client < 0) continue;
        endConnections(false);
        lock.lock();
        Connection& connection = _connections.emplace_back(Connection{client});
        connection.thread = std::thread([this, &connection] {
            serve(connection.socket);
            std::lock_guard ended(_mutex);
            connection.ended = true;
        });
    }
}

void HttpServer::serve(int socket) {
    HttpRequest request;
    if (!receive(socket, request)) return;
    const HttpAnswer answer = _handler(request);
    if (answer.ending != HttpAnswer::Ending::Silent) send(socket, answer, request.method != "HEAD");
    if (answer.ending == HttpAnswer::Ending::Silent || answer.ending == HttpAnswer::Ending::Stalled)
        waitUntilLeft(socket);
    shutdown(socket, SHUT_RDWR);
}

/// Of those that have ended; or all, however far they are.
void HttpServer::endConnections(bool all) {
    std::list<Connection> ended;
    {
        std::lock_guard lock(_mutex);
        for (auto place = _connections.begin(); place != _connections.end();) {
            const auto next = std::next(place);
            if (all) shutdown(place->socket, SHUT_RDWR);
            if (all || place->ended) ended.splice(ended.end(), _connections, place);
            place = next;
        }
    }
    for (Connection& connection : ended) {
        connection.thread.join();
        close(connection.socket);
    }
}

}  // namespace services
