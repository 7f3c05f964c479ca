#pragma once

#include <cstdint>
#include <filesystem>
#include <iosfwd>
#include <memory>
#include <span>
#include <string>

#include "storage/Bytes.h"

/// A resource package: the file header, a table of categories, a table of resources, and their contents. Numbers are
/// stored with the lowest byte first.
namespace quillora::packages {

inline constexpr std::uint16_t QlrResourceDefinition = 2020, QlrFormatVersion = 1000;
/// The resource that describes the package, if it has one.
inline constexpr char QlrContentName[] = "qlr_content";

enum class QLRDataType : std::uint8_t {
    TYPE_UNCOMPRESSED = 1,
    TYPE_COMPRESSED = 2  ///< each resource is a gzip stream of its own
};

#pragma pack(push, 1)
struct QLRFileHeader {
    std::uint16_t resource_definition = QlrResourceDefinition;
    std::uint16_t format_verison = QlrFormatVersion;
    QLRDataType data_type = QLRDataType::TYPE_COMPRESSED;
    std::uint32_t categories_count = 0, resources_count = 0;
};
struct QLRCategoryHeader {
    std::uint32_t hash_name = 0;
    std::uint16_t count = 0;  ///< of its files
};
struct QLRResourceHeader {
    std::uint32_t hash_name = 0;
    std::uint32_t offset = 0;  ///< from the end of the tables
    std::uint32_t length = 0;  ///< when it is unpacked
};
#pragma pack(pop)
static_assert(sizeof(QLRFileHeader) == 13 && sizeof(QLRCategoryHeader) == 6 && sizeof(QLRResourceHeader) == 12);

std::unique_ptr<std::istream> OpenFile(const std::filesystem::path& path);  ///< none when it can't be read
std::unique_ptr<std::istream> OpenBytes(std::span<const std::byte> bytes);  ///< which must stay

std::uint64_t PositionOf(std::istream& stream);
std::uint64_t LengthOf(std::istream& stream);
/// How many bytes there were.
std::size_t Read(std::istream& stream, std::span<std::byte> bytes);
/// Reads records as they lie in the file; false when there are fewer.
template <class Record>
bool ReadRecords(std::istream& stream, std::span<Record> records) {
    return Read(stream, std::as_writable_bytes(records)) == records.size_bytes();
}
/// A resource from the present position. It has fewer than `length` bytes when the package ends before. Throws on
/// damaged data.
Bytes ReadResource(std::istream& stream, QLRDataType type, std::uint32_t length);

enum class TextEncoding { Utf8, Utf16 };
/// Answers in UTF-8.
std::string TextOf(std::span<const std::byte> resource, TextEncoding encoding);

}  // namespace quillora::packages
