#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace quillora::storage {

/// An analytics event on its way out, its parameters in the order in which they are sent.
struct HandledException {
    std::vector<std::pair<std::string_view, std::string>> parameters;
};

/// What the storage asks of the services that stand beside it.
struct Outside {
    /// Sends a "game_handled_exception"; from any thread.
    std::function<void(const HandledException&)> send;

    static Outside& current();
};

}  // namespace quillora::storage
