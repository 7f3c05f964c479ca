#pragma once

namespace engine {

/// Web requests; polled at the start of each frame.
class Web {
public:
    void poll() {}
};

}  // namespace engine
