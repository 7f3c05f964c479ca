#pragma once

#include <optional>
#include <string>

namespace engine {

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
