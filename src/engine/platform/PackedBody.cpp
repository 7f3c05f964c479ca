#include "engine/platform/PackedBody.h"

namespace engine {

namespace {
constexpr int AnyHeader = MAX_WBITS + 32;  // zlib's way to say "gzip or zlib"
}  // namespace

PackedBody::PackedBody() {
    if (inflateInit2(&_stream, AnyHeader) != Z_OK) throw std::runtime_error("The decompressor can't start");
}

PackedBody::~PackedBody() {
    inflateEnd(&_stream);
}

void PackedBody::unpack(std::span<const std::byte> bytes, const Receiver& receive) {
    _stream.next_in = reinterpret_cast<Bytef*>(const_cast<std::byte*>(bytes.data()));
    _stream.avail_in = static_cast<uInt>(bytes.size());
    // What doesn't fit the last part comes with the next bytes: a stream ends with a checksum.
    while (_stream.avail_in > 0) {
        std::array<std::byte, 16384> part;
        _stream.next_out = reinterpret_cast<Bytef*>(part.data());
        _stream.avail_out = part.size();
        const int result = inflate(&_stream, Z_NO_FLUSH);
        if (result != Z_OK && result != Z_STREAM_END) throw std::runtime_error("The packed answer is damaged");
        receive(std::span(part).first(part.size() - _stream.avail_out));
        _isInStream = result != Z_STREAM_END;
        if (!_isInStream) inflateReset(&_stream);
    }
}

void PackedBody::finish() const {
    if (_isInStream) throw std::runtime_error("The packed answer ends too early");
}

}  // namespace engine
