/*
 * Builds a zip archive in memory. Pack goes through the files once and fills two buffers in step:
 * `out` gets each file's header and content, `directory` the matching entry that points back to
 * it. The directory and the closing record are appended at the end, when their offset and size are
 * known. Dates are fixed, so nothing in the output depends on when it is made.
 */
#include "Archive.h"

#include <zlib.h>

#include <cstdint>
#include <initializer_list>
#include <stdexcept>

namespace quillora::tools {
namespace {

struct Writer {
    std::vector<std::byte> bytes;

    void number(std::uint32_t value, int size) {
        // Lowest byte first, whatever the machine's own order: 0x800 in two bytes becomes 00 08.
        for (int i = 0; i < size; ++i) bytes.push_back(static_cast<std::byte>(value >> 8 * i));
    }
    void short2(std::initializer_list<std::uint32_t> values) {
        for (const auto value : values) number(value, 2);
    }
    void long4(std::initializer_list<std::uint32_t> values) {
        for (const auto value : values) number(value, 4);
    }
    void text(const std::string& text) {
        const auto* begin = reinterpret_cast<const std::byte*>(text.data());
        bytes.insert(bytes.end(), begin, begin + text.size());
    }
};

std::vector<std::byte> Deflate(const std::vector<std::byte>& bytes) {
    z_stream stream{};
    // A negative window size makes zlib leave out its own header and checksum, as zip entries
    // require.
    constexpr int withoutHeader = -15;
    if (deflateInit2(&stream, Z_BEST_COMPRESSION, Z_DEFLATED, withoutHeader, 9, Z_DEFAULT_STRATEGY) != Z_OK)
        throw std::runtime_error("can't start zlib");
    // deflateBound gives the largest size the result can have, so a single call with Z_FINISH is
    // enough. The surplus is cut off afterwards.
    std::vector<std::byte> packed(deflateBound(&stream, bytes.size()));
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<std::byte*>(bytes.data()));
    stream.avail_in = static_cast<uInt>(bytes.size());
    stream.next_out = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_out = static_cast<uInt>(packed.size());
    deflate(&stream, Z_FINISH);
    packed.resize(stream.total_out);
    deflateEnd(&stream);
    return packed;
}

}  // namespace

std::vector<std::byte> Pack(const std::vector<ArchiveFile>& files) {
    // A zip date holds years since 1980, month and day: month 1 shifted by 5 bits, plus day 1, is
    // 0x21.
    constexpr std::uint32_t version = 20, utf8 = 0x800, firstOfJanuary1980 = 0x21;
    Writer out, directory;
    for (const auto& file : files) {
        const auto packed = Deflate(file.bytes);
        // A file that doesn't shrink is stored as it is, with method 0. An empty one goes that
        // way, since even its deflated form takes some bytes.
        const bool isSmaller = packed.size() < file.bytes.size();
        const auto& content = isSmaller ? packed : file.bytes;
        // Taken before the header is written, because the directory must point to the header and
        // not to the content.
        const auto offset = static_cast<std::uint32_t>(out.bytes.size());
        const auto crc = static_cast<std::uint32_t>(
            crc32(0, reinterpret_cast<const Bytef*>(file.bytes.data()), static_cast<uInt>(file.bytes.size())));

        // The header and the directory entry have this run of fields in common, so both are
        // written from here and can't disagree.
        const auto describe = [&](Writer& writer) {
            writer.short2({version, utf8, isSmaller ? 8u : 0u, 0, firstOfJanuary1980});
            writer.long4(
                {crc, static_cast<std::uint32_t>(content.size()), static_cast<std::uint32_t>(file.bytes.size())});
            writer.short2({static_cast<std::uint32_t>(file.name.size()), 0});
        };
        out.long4({0x04034b50});
        describe(out);
        out.text(file.name);
        out.bytes.insert(out.bytes.end(), content.begin(), content.end());

        directory.long4({0x02014b50});
        directory.short2({version});
        describe(directory);
        directory.short2({0, 0, 0});
        directory.long4({0, offset});
        directory.text(file.name);
    }
    const auto directoryOffset = static_cast<std::uint32_t>(out.bytes.size());
    const auto count = static_cast<std::uint32_t>(files.size());
    out.bytes.insert(out.bytes.end(), directory.bytes.begin(), directory.bytes.end());
    out.long4({0x06054b50});
    out.short2({0, 0, count, count});
    out.long4({static_cast<std::uint32_t>(directory.bytes.size()), directoryOffset});
    out.short2({0});
    // A member isn't moved by a plain return, so without std::move the whole archive would be
    // copied.
    return std::move(out.bytes);
}

}  // namespace quillora::tools
