/*
 * Packs and unpacks gzip data in memory with zlib. Compress writes one stream in a single call;
 * DecompressFile calls DecompressStream for one stream after another, each call moving the span
 * past what it consumed. Each zlib state is ended before its result is checked, so the throws for
 * failed data don't leak it.
 */
#include "core/extensions/GZip.h"

#include <zlib.h>

#include <stdexcept>

namespace quillora::utils {

namespace {
constexpr int GZipWindow = 15 + 16;  // zlib's way to say "with a gzip header"
}

std::optional<ByteArray> GZipUtils::Compress(const std::optional<ByteArray>& bytes) {
    if (!bytes) return std::nullopt;
    z_stream stream{};
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, GZipWindow, 8, Z_DEFAULT_STRATEGY) != Z_OK)
        throw std::runtime_error("The compressor can't start");
    // The bound is zlib's worst case for this size, so one call with Z_FINISH can complete the
    // stream; the array is cut to the real length afterwards.
    ByteArray out(deflateBound(&stream, bytes->size()));
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<std::byte*>(bytes->data()));
    stream.avail_in = static_cast<uInt>(bytes->size());
    stream.next_out = reinterpret_cast<Bytef*>(out.data());
    stream.avail_out = static_cast<uInt>(out.size());
    const int result = deflate(&stream, Z_FINISH);
    out.resize(stream.total_out);
    deflateEnd(&stream);
    if (result != Z_STREAM_END) throw std::runtime_error("The compressor failed");
    return out;
}

std::optional<ByteArray> GZipUtils::DecompressFile(const std::optional<ByteArray>& bytes, std::size_t limit) {
    if (!bytes || bytes->empty()) return std::nullopt;
    std::span<const std::byte> rest(*bytes);
    ByteArray out = DecompressStream(rest, limit);
    // Goes on only while the next two bytes are the gzip signature, so padding after the last
    // stream ends the loop.
    while (rest.size() > 1 && rest[0] == std::byte{0x1F} && rest[1] == std::byte{0x8B}) {
        // The limit covers the sum: with 100 allowed and 60 already out, the next stream may give
        // 40. The subtraction can't go below zero, as a longer result would have thrown.
        const ByteArray next = DecompressStream(rest, limit - out.size());
        out.insert(out.end(), next.begin(), next.end());
    }
    return out;
}

ByteArray GZipUtils::DecompressStream(std::span<const std::byte>& bytes, std::size_t limit) {
    z_stream stream{};
    if (inflateInit2(&stream, GZipWindow) != Z_OK) throw std::runtime_error("The decompressor can't start");
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<std::byte*>(bytes.data()));
    stream.avail_in = static_cast<uInt>(bytes.size());
    ByteArray out;
    int result = Z_OK;
    // Content grows by at most 16384 bytes a round and is measured between rounds, so oversized
    // data is stopped early instead of filling memory. Input that breaks off makes inflate report
    // an error, which also ends the loop.
    while (result == Z_OK && out.size() <= limit) {
        std::byte part[16384];
        stream.next_out = reinterpret_cast<Bytef*>(part);
        stream.avail_out = sizeof(part);
        result = inflate(&stream, Z_NO_FLUSH);
        out.insert(out.end(), part, part + (sizeof(part) - stream.avail_out));
    }
    inflateEnd(&stream);
    if (out.size() > limit) throw std::runtime_error("The content is too large");
    if (result != Z_STREAM_END) throw std::runtime_error("The gzip data is damaged");
    // What zlib left unread is the start of the next stream. After a throw the caller's span is
    // unchanged.
    bytes = bytes.last(stream.avail_in);
    return out;
}

}  // namespace quillora::utils
