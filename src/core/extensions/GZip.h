#pragma once

#include <cstddef>
#include <optional>
#include <span>
#include <vector>

namespace quillora::utils {

using ByteArray = std::vector<std::byte>;

/// The gzip format. None stays none.
struct GZipUtils {
    static std::optional<ByteArray> Compress(const std::optional<ByteArray>& bytes);
    // Both throw on damaged data, and on more than `limit` bytes of content.
    /// Of one stream or several, one after the other; what else follows is passed over. None for an empty array.
    static std::optional<ByteArray> DecompressFile(const std::optional<ByteArray>& bytes,
                                                   std::size_t limit = 256u << 20);
    /// Of the first stream, which is taken off the bytes.
    static ByteArray DecompressStream(std::span<const std::byte>& bytes, std::size_t limit);
};

}  // namespace quillora::utils
