/*
 * Puts files and bytes in memory behind the same kind of stream and reads contents and texts of
 * resources. Positions and lengths count from the stream's beginning, and ReadResource starts
 * where the caller has sought to. A short read shows in the number of bytes, not in the stream's
 * state, which Read clears.
 */
#include "localization/packages/QlrFormat.h"

#include <fstream>

#include "core/extensions/GZip.h"
#include "core/extensions/Unicode.h"

namespace quillora::packages {

namespace {

class MemoryStream : private std::streambuf, public std::istream {
public:
    // The buffer is the first base, so it is built before std::istream receives it.
    explicit MemoryStream(std::span<const std::byte> bytes) : std::istream(this) {
        char* begin = reinterpret_cast<char*>(const_cast<std::byte*>(bytes.data()));  // only ever read
        setg(begin, begin, begin + bytes.size());
    }

private:
    // The base class's seekoff and seekpos only answer -1, so without these overrides PositionOf
    // and LengthOf wouldn't work on memory.
    std::streampos seekoff(std::streamoff offset, std::ios_base::seekdir from, std::ios_base::openmode) override {
        const std::streamoff start = from == std::ios::beg   ? 0
                                     : from == std::ios::cur ? gptr() - eback()
                                                             : egptr() - eback();
        return seekpos(start + offset, std::ios::in);
    }
    std::streampos seekpos(std::streampos position, std::ios_base::openmode) override {
        // The place right behind the last byte is allowed, because LengthOf seeks there.
        if (position < 0 || position > egptr() - eback()) return std::streampos(std::streamoff(-1));
        setg(eback(), eback() + position, egptr());
        return position;
    }
};

}  // namespace

std::unique_ptr<std::istream> OpenFile(const std::filesystem::path& path) {
    auto file = std::make_unique<std::ifstream>(path, std::ios::binary);
    // Some platforms open a directory without complaint and fail only on reading.
    if (std::error_code error; !*file || std::filesystem::is_directory(path, error)) return nullptr;
    return file;
}

std::unique_ptr<std::istream> OpenBytes(std::span<const std::byte> bytes) {
    return std::make_unique<MemoryStream>(bytes);
}

std::uint64_t PositionOf(std::istream& stream) {
    return static_cast<std::uint64_t>(stream.tellg());
}

std::uint64_t LengthOf(std::istream& stream) {
    const auto position = stream.tellg();
    const auto length = stream.seekg(0, std::ios::end).tellg();
    // Puts the position back, so that callers can ask in the middle of reading.
    stream.seekg(position);
    return static_cast<std::uint64_t>(length);
}

std::size_t Read(std::istream& stream, std::span<std::byte> bytes) {
    stream.read(reinterpret_cast<char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
    const auto count = static_cast<std::size_t>(stream.gcount());
    stream.clear();  // the next look elsewhere may succeed
    return count;
}

Bytes ReadResource(std::istream& stream, QLRDataType type, std::uint32_t length) {
    const bool isCompressed = type == QLRDataType::TYPE_COMPRESSED;
    // Nothing says how long the gzip stream is, but no packer makes more of the content than this.
    const std::uint64_t most = isCompressed ? std::uint64_t(length) * 2 + 4096 : length;
    // A false length can't claim more memory than the stream has left. With length 1000 a
    // compressed resource reads up to 6096 bytes. The position must not lie behind the end, or the
    // unsigned difference wraps around.
    Bytes stored(std::min(most, LengthOf(stream) - PositionOf(stream)));
    stored.resize(Read(stream, stored));
    if (!isCompressed) return stored;
    std::span<const std::byte> resources(stored);  // this one and some of those behind it
    return stored.empty() ? Bytes() : utils::GZipUtils::DecompressStream(resources, length);
}

std::string TextOf(std::span<const std::byte> resource, TextEncoding encoding) {
    if (encoding == TextEncoding::Utf8) return {reinterpret_cast<const char*>(resource.data()), resource.size()};
    // An odd last byte is dropped: 5 bytes make 2 units.
    std::u16string text(resource.size() / sizeof(char16_t), u'\0');
    // Copied as bytes, since the resource needn't be aligned for char16_t.
    std::copy_n(resource.begin(), text.size() * sizeof(char16_t), std::as_writable_bytes(std::span(text)).begin());
    return extensions::ToUtf8(text);
}

}  // namespace quillora::packages
