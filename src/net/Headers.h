#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace quillora::net {

/// The headers that a caller gives a request, in their order. A value may be missing, which is refused when it is sent.
using Headers = std::vector<std::pair<std::string, std::optional<std::string>>>;

}  // namespace quillora::net
