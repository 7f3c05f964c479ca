/*
 * Binds a listening socket to a loopback port and serves it from one background thread for the
 * object's whole life. Each connection goes through accept, receive, the test's function and send,
 * and is closed before the next one is taken. The function therefore runs on that thread, not on
 * the test's, and data they share needs guarding. Destruction raises a flag, wakes the thread and
 * joins it before the socket is closed.
 */
#pragma once

#include <arpa/inet.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <functional>
#include <map>
#include <mutex>
#include <stdexcept>
#include <string>
#include <thread>
#include <vector>

/// A web server for tests, on this machine's loopback address only. It answers one request at a time, each with what
/// the test's function returns: the whole answer as it goes over the wire. An empty one keeps silent until the client
/// leaves.
class LocalServer {
public:
    using Answer = std::function<std::string(const std::string& request)>;

    explicit LocalServer(Answer answer)
        : _answer(std::move(answer)), _socket(socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof(address);
        if (bind(_socket, reinterpret_cast<sockaddr*>(&address), size) != 0 || listen(_socket, 16) != 0)
            throw std::runtime_error("The test server can't listen");
        // The port asked for was 0, so bind picked a free one; it has to be read back before url()
        // can name it.
        getsockname(_socket, reinterpret_cast<sockaddr*>(&address), &size);
        _port = ntohs(address.sin_port);
        _thread = std::thread([this] { run(); });
    }
    ~LocalServer() {
        _ending = true;
        // Wakes a thread that waits in accept. The flag is set before, so the loop ends instead of
        // waiting again, and the descriptor is closed only after the join, when the thread no
        // longer uses it.
        shutdown(_socket, SHUT_RDWR);
        _thread.join();
        close(_socket);
    }
    std::string url(const std::string& path = "/") const { return "http://127.0.0.1:" + std::to_string(_port) + path; }

    // Extra headers must each end in \r\n, since the blank line follows them directly.
    static std::string respond(const std::string& status, const std::string& body, const std::string& headers = "") {
        return "HTTP/1.1 " + status + "\r\nContent-Length: " + std::to_string(body.size()) +
               "\r\nConnection: close\r\n" + headers + "\r\n" + body;
    }

private:
    void run() {
        while (!_ending) {
            const int client = accept(_socket, nullptr, nullptr);
            if (client < 0) continue;
            const timeval patience{5, 0};
            setsockopt(client, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof(patience));
            const std::string answer = _answer(receive(client));
            char rest;
            if (answer.empty())
                while (recv(client, &rest, 1, 0) > 0) {
                }
            for (std::size_t sent = 0; sent < answer.size();) {
                // May take only a part, hence the loop. MSG_NOSIGNAL turns a client that has left
                // into an error here instead of a SIGPIPE, which would end the test process.
                const ssize_t count = send(client, answer.data() + sent, answer.size() - sent, MSG_NOSIGNAL);
                if (count <= 0) break;
                sent += static_cast<std::size_t>(count);
            }
            close(client);
        }
    }

    /// The head and as much of the body as it announces.
    static std::string receive(int client) {
        std::string request;
        std::size_t wanted = std::string::npos;
        char buffer[4096];
        while (request.size() < wanted) {
            const ssize_t count = recv(client, buffer, sizeof(buffer), 0);
            if (count <= 0) break;
            request.append(buffer, static_cast<std::size_t>(count));
            const auto end = request.find("\r\n\r\n");
            if (end == std::string::npos) continue;
            const auto length = request.find("Content-Length: ");
            // With the blank line at 40 and a length of 5 this is 40 + 4 + 5 = 49. A length found
            // only in the body, or not at all (npos), isn't below end and counts as 0.
            wanted = end + 4 + (length < end ? std::stoul(request.substr(length + 16)) : 0);
        }
        return request;
    }

    Answer _answer;
    int _socket;
    int _port = 0;
    std::atomic<bool> _ending = false;
    std::thread _thread;
};
