#pragma once

#include <cstddef>
#include <optional>
#include <vector>

namespace quillora::utils {

using ByteArray = std::vector<std::byte>;

/// The gzip format. None stays none.
struct GZipUtils {
    static std::optional<ByteArray> Compress(const std::optional<ByteArray>& bytes);
    /// Of the first stream; what follows it is passed over. None for an empty array.
    /// Throws on damaged data, and on more than `limit` bytes of content.
    static std::optional<ByteArray> DecompressFile(const std::optional<ByteArray>& bytes, std::size_t limit = 256u << 20);
};

}  // namespace quillora::utils
