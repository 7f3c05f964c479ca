#pragma once

#include <zlib.h>

#include <cstddef>
#include <functional>
#include <span>

namespace engine {

/// Unpacks a body in the gzip or zlib format while it arrives. Several streams in a row are one content.
class PackedBody {
public:
    using Receiver = std::function<void(std::span<const std::byte>)>;

    PackedBody();
    ~PackedBody();
    PackedBody(const PackedBody&) = delete;

    /// Throws when the bytes are damaged.
    void unpack(std::span<const std::byte> bytes, const Receiver& receive);
    /// Throws when the body has ended in the middle of a stream.
    void finish() const;

private:
    z_stream _stream{};
    bool _isInStream = false;
};

}  // namespace engine
