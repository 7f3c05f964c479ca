#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace quillora::storage {

/// The analytics event "game_handled_exception", its parameters in the order in which they are sent.
struct HandledException {
    std::vector<std::pair<std::string_view, std::string>> parameters;
};

/// What the storage asks of the services that stand beside it.
struct Outside {
    std::function<void(const HandledException&)> send;
    /// Of the device's disk, in bytes; asked on the main thread.
    std::function<std::int64_t()> availableDiskBytes;
    /// A number of the remote configuration; none until that has arrived.
    std::function<std::optional<int>(std::string_view name, int otherwise)> remoteValue;

    static Outside& current();
};

}  // namespace quillora::storage
