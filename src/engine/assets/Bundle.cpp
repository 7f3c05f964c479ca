/*
 * Serves the files of a zip archive held in memory as a source of assets. The constructor walks
 * the archive's list of files once, through the bounds-checked `View`, and refuses the whole
 * archive at the first entry that doesn't fit; what passes goes into `_entries`. `read` relies on
 * this: it takes offset and sizes from there without testing them again, and unpacks the file anew
 * on each call. The checksum is compared only then, as it needs the unpacked content.
 */
#include "engine/assets/Bundle.h"

#include <zlib.h>

#include "engine/platform/Files.h"

namespace engine {

namespace {

/// A few kilobytes can unpack to gigabytes.
constexpr std::size_t MaxUnpackedSize = 512u << 20;
constexpr std::size_t MaxRatio = 1032;  // what deflating can reach

constexpr std::uint32_t EndMark = 0x06054b50, EntryMark = 0x02014b50, FileMark = 0x04034b50;
// Sizes of the fixed parts; names, extra data and comments of varying length follow them. The
// comment's length is a 16-bit number, hence its limit.
constexpr std::size_t EndSize = 22, EntrySize = 46, FileHeaderSize = 30, LongestComment = 0xffff;

struct Damaged : std::runtime_error {
    explicit Damaged(const std::string& what) : std::runtime_error("bad bundle: " + what) {}
};

/// Little-endian numbers, never beyond the end.
class View {
public:
    explicit View(std::span<const std::byte> bytes) : _bytes(bytes) {}
    std::uint32_t u16(std::size_t at) const {
        const auto bytes = part(at, 2);
        // Bytes 0x50 0x4b give 0x4b50. The result is 32 bits wide so that `u32` can shift the
        // upper half into place.
        return std::to_integer<std::uint32_t>(bytes[0]) | std::to_integer<std::uint32_t>(bytes[1]) << 8;
    }
    std::uint32_t u32(std::size_t at) const { return u16(at) | u16(at + 2) << 16; }
    std::span<const std::byte> part(std::size_t at, std::size_t size) const {
        // Testing `at` first keeps the subtraction from wrapping below zero, where a sum of the
        // two could overflow.
        if (at > _bytes.size() || size > _bytes.size() - at) throw Damaged("it is cut off");
        return _bytes.subspan(at, size);
    }
    std::size_t size() const { return _bytes.size(); }

private:
    std::span<const std::byte> _bytes;
};

std::size_t findEnd(const View& archive) {
    // A comment may follow the end record, so the search runs from the back. With a comment of 5
    // bytes the record starts 27 bytes before the end, and its length field must say 27 - 22 = 5;
    // a mark where this doesn't fit is passed over.
    for (std::size_t back = EndSize; back <= std::min(archive.size(), EndSize + LongestComment); ++back) {
        const std::size_t at = archive.size() - back;
        if (archive.u32(at) == EndMark && archive.u16(at + 20) == back - EndSize) return at;
    }
    throw Damaged("it is no zip archive");
}

bool isSafeName(std::string_view name) {
    // The explicit length 3 keeps the zero character in the set; a plain literal would end before
    // it.
    if (name.empty() || name.front() == '/' ||
        name.find_first_of(std::string_view("\\:\0", 3)) != std::string_view::npos)
        return false;
    const std::filesystem::path path(name);
    // Whole parts are compared, so "a..b" passes while "a/../b" doesn't.
    return std::none_of(path.begin(), path.end(), [](const auto& part) { return part == ".." || part == "."; });
}

}  // namespace

std::unique_ptr<Bundle> Bundle::fromFile(const std::filesystem::path& file) {
    auto archive = readFile(file);
    if (!archive) throw std::runtime_error("there is no file " + file.string());
    return fromMemory(std::move(*archive));
}

std::unique_ptr<Bundle> Bundle::fromMemory(Bytes archive) {
    return std::unique_ptr<Bundle>(new Bundle(std::move(archive)));
}

Bundle::Bundle(Bytes bytes) : _archive(std::move(bytes)) {
    const View archive(_archive);
    const std::size_t end = findEnd(archive);
    std::size_t at = archive.u32(end + 16), unpacked = 0;
    for (std::uint32_t left = archive.u16(end + 10); left > 0; --left) {
        if (archive.u32(at) != EntryMark) throw Damaged("its list of files is broken");
        const auto method = archive.u16(at + 10);
        // Bit 0 of the flags marks an encrypted file; method 0 is stored as it is, 8 is deflated.
        if ((archive.u16(at + 8) & 1) || (method != 0 && method != 8))
            throw Damaged("only plain and deflated files can be read");
        const auto nameBytes = archive.part(at + EntrySize, archive.u16(at + 28));
        std::string name(reinterpret_cast<const char*>(nameBytes.data()), nameBytes.size());
        Entry entry{0, archive.u32(at + 20), archive.u32(at + 24), archive.u32(at + 16), method == 8};

        const std::size_t file = archive.u32(at + 42);
        if (archive.u32(file) != FileMark) throw Damaged("\"" + name + "\" is not where it should be");
        // The lengths come from the file's own header, since its extra data may differ from that
        // in the list.
        entry.offset = file + FileHeaderSize + archive.u16(file + 26) + archive.u16(file + 28);
        // Called only for its check that the packed bytes lie within the archive.
        archive.part(entry.offset, entry.packedSize);
        unpacked += entry.size;
        if (unpacked > MaxUnpackedSize) throw Damaged("it would take too much memory");
        // Dividing avoids an overflow: 10 packed bytes may claim up to 11351, as 11352 / 1032 = 11
        // is more than 10.
        if (entry.size / MaxRatio > entry.packedSize || (!entry.packed && entry.size != entry.packedSize))
            throw Damaged("\"" + name + "\" has an impossible size");

        // Must come before folders are skipped, or the next round would read the same entry again.
        at += EntrySize + nameBytes.size() + archive.u16(at + 30) + archive.u16(at + 32);
        if (name.ends_with('/')) continue;  // a folder
        if (!isSafeName(name)) throw Damaged("\"" + name + "\" is no name for a file");
        if (!_entries.emplace(name, entry).second) throw Damaged("\"" + name + "\" is there twice");
    }
}

std::vector<std::string> Bundle::files() const {
    std::vector<std::string> names;
    for (const auto& [name, entry] : _entries) names.push_back(name);
    return names;
}

std::optional<Bytes> Bundle::read(const std::string& file) const {
    const auto place = _entries.find(file);
    if (place == _entries.end()) return std::nullopt;
    const Entry& entry = place->second;
    const auto packed = std::span(_archive).subspan(entry.offset, entry.packedSize);
    Bytes content(entry.size);
    if (content.empty()) return content;
    if (entry.packed) {
        z_stream stream{};
        stream.next_in = reinterpret_cast<Bytef*>(const_cast<std::byte*>(packed.data()));
        stream.avail_in = static_cast<uInt>(packed.size());
        stream.next_out = reinterpret_cast<Bytef*>(content.data());
        stream.avail_out = static_cast<uInt>(content.size());
        // Negative window bits mean bare deflate data, as zip holds it, without a zlib header.
        inflateInit2(&stream, -MAX_WBITS);
        // The buffer has the full size, so one call must finish. A stream that ends early leaves
        // `avail_out` above 0 and is refused like one that doesn't end.
        const int result = inflate(&stream, Z_FINISH);
        inflateEnd(&stream);
        if (result != Z_STREAM_END || stream.avail_out != 0) throw Damaged("the content can't be unpacked");
    } else {
        std::copy(packed.begin(), packed.end(), content.begin());
    }
    if (crc32_z(0, reinterpret_cast<const Bytef*>(content.data()), content.size()) != entry.crc)
        throw Damaged("the content has changed");
    return content;
}

}  // namespace engine
