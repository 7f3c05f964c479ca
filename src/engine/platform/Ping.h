#pragma once

#include <optional>
#include <string>
#include <vector>

namespace engine {

/// Whether the text is an IPv4 or IPv6 address.
bool isAddress(const std::string& text);
/// Of a host by its name, each once; none when it has none or can't be looked up. Blocks as long as that takes.
std::vector<std::string> addressesOf(const std::string& host);

/// One echo to an address, IPv4 or IPv6. Ask until it is done; one that is never answered never is.
class Ping {
public:
    explicit Ping(const std::string& address);
    ~Ping();
    Ping(const Ping&) = delete;

    bool isDone();
    /// There and back, in milliseconds; -1 before the answer and when the address can't be reached.
    int time() const { return _time; }

private:
    int _socket = -1;
    bool _byConnection = false, _done = false;
    double _sentAt = 0;
    int _time = -1;
};

}  // namespace engine
