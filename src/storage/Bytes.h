#pragma once

#include <cstddef>
#include <vector>

namespace quillora {
using Bytes = std::vector<std::byte>;
}
