#include "engine/platform/Ping.h"

#include <fcntl.h>
#include <netdb.h>
#include <netinet/icmp6.h>
#include <netinet/ip_icmp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/app/Application.h"

namespace engine {

namespace {

// Where the system doesn't let programs send echoes, a try to connect tells the same: even a refusal is an answer. Name
// servers, which are what is asked most, listen here.
constexpr char ConnectionPort[] = "53";

using Addresses = std::unique_ptr<addrinfo, decltype(&freeaddrinfo)>;

Addresses lookUp(const std::string& name, int flags) {
    addrinfo wanted{};
    wanted.ai_flags = flags;
    wanted.ai_socktype = SOCK_STREAM;
    addrinfo* found = nullptr;
    if (getaddrinfo(name.c_str(), ConnectionPort, &wanted, &found) != 0) found = nullptr;
    return {found, &freeaddrinfo};
}

}  // namespace

bool isAddress(const std::string& text) {
    return lookUp(text, AI_NUMERICHOST | AI_NUMERICSERV) != nullptr;
}

std::vector<std::string> addressesOf(const std::string& host) {
    std::vector<std::string> texts;
    const Addresses found = lookUp(host, AI_NUMERICSERV);
    for (const addrinfo* address = found.get(); address; address = address->ai_next) {
        char text[NI_MAXHOST];
        getnameinfo(address->ai_addr, address->ai_addrlen, text, sizeof(text), nullptr, 0, NI_NUMERICHOST);
        if (std::find(texts.begin(), texts.end(), text) == texts.end()) texts.emplace_back(text);
    }
    return texts;
}

Ping::Ping(const std::string& address) : _sentAt(app().clock().realTime()) {
    const Addresses found = lookUp(address, AI_NUMERICHOST | AI_NUMERICSERV);
    if (!found) {
        _done = true;
        return;
    }
    const bool six = found->ai_family == AF_INET6;
    _socket = socket(found->ai_family, SOCK_DGRAM | SOCK_NONBLOCK | SOCK_CLOEXEC,
                     six ? int(IPPROTO_ICMPV6) : int(IPPROTO_ICMP));
    _byConnection = _socket < 0;
    if (_byConnection) {
        _socket = socket(found->ai_family, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
        _done = connect(_socket, found->ai_addr, found->ai_addrlen) != 0 && errno != EINPROGRESS;
    } else {
        icmphdr echo{};  // the system fills in the rest
        echo.type = six ? ICMP6_ECHO_REQUEST : ICMP_ECHO;
        _done = sendto(_socket, &echo, sizeof(echo), 0, found->ai_addr, found->ai_addrlen) < 0;
    }
}

Ping::~Ping() {
    if (_socket >= 0) close(_socket);
}

bool Ping::isDone() {
    pollfd answer{_socket, static_cast<short>(_byConnection ? POLLOUT : POLLIN), 0};
    if (_done || poll(&answer, 1, 0) <= 0) return _done;
    _done = true;
    int error = 0;
    socklen_t size = sizeof(error);
    getsockopt(_socket, SOL_SOCKET, SO_ERROR, &error, &size);
    if (error == 0 || error == ECONNREFUSED) _time = static_cast<int>((app().clock().realTime() - _sentAt) * 1000);
    return true;
}

}  // namespace engine
