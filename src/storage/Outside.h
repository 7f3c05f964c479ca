#pragma once

#include <functional>
#include <optional>
#include <string_view>

namespace quillora::storage {

/// What the storage asks of services that don't exist yet.
struct Outside {
    /// A number of the remote configuration; none until that has arrived.
    static inline std::function<std::optional<int>(std::string_view name, int otherwise)> RemoteValue;
};

}  // namespace quillora::storage
