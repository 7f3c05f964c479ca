/*
 * Takes one resource straight out of a package: the header is checked, the table of resources is
 * searched in blocks, and the content is read from its offset. The helpers throw on a damaged
 * package, and the stream overload of TryGetBytes turns that into a fail reason; the overloads for
 * a path and for bytes end in it. Nothing is kept between calls, so each lookup reads the table
 * anew.
 */
#include "localization/packages/OptimizedSingleResourceQlrPackageParser.h"

#include "localization/packages/HashValue.h"
#include "localization/packages/QlrFormat.h"

namespace quillora::packages {

namespace {

// With records of 12 bytes this makes 85 in a block.
constexpr std::size_t MaxBufferSize = 1020;  // of the table at a time

[[noreturn]] void FailTooSmall(std::string_view part) {
    throw std::runtime_error(fmt::format("provided stream is too small to contain {}", part));
}
void RequireRead(std::string_view part, std::size_t read, std::size_t required) {
    if (read == required) return;
    throw std::runtime_error(
        fmt::format("read bytes count not equals to required for {}. read: {}, req: {}", part, read, required));
}
void RequireValue(std::string_view field, int has, int valid) {
    if (has == valid) return;
    throw std::runtime_error(
        fmt::format("provided stream is not a valid QLR file. header.{}. has: {}, valid: {}", field, has, valid));
}

QLRFileHeader ReadHeader(std::istream& package) {
    QLRFileHeader header;
    // LengthOf counts from the stream's beginning, so when the header starts further on, it is
    // RequireRead that notices missing bytes.
    if (LengthOf(package) < sizeof(header)) FailTooSmall("a valid header");
    RequireRead("header", Read(package, std::as_writable_bytes(std::span(&header, 1))), sizeof(header));
    RequireValue("resource_definition", header.resource_definition, QlrResourceDefinition);
    RequireValue("format_version", header.format_verison, QlrFormatVersion);
    return header;
}

/// None when the resource is not there.
std::optional<QLRResourceHeader> FindResource(std::istream& package, std::uint32_t count, std::uint32_t hash) {
    std::array<QLRResourceHeader, MaxBufferSize / sizeof(QLRResourceHeader)> buffer;
    while (count > 0) {
        // The last block is shorter: 200 records come as 85, 85 and 30.
        const auto block = std::span(buffer).first(std::min<std::size_t>(count, buffer.size()));
        if (!ReadRecords(package, block)) FailTooSmall("declared resources count");
        // The first match wins; a later record with the same hash is never reached.
        for (const QLRResourceHeader& resource : block)
            if (resource.hash_name == hash) return resource;
        count -= static_cast<std::uint32_t>(block.size());
    }
    return std::nullopt;
}

std::optional<Bytes> ReadOne(std::istream& package, std::uint32_t hash) {
    const QLRFileHeader header = ReadHeader(package);
    const std::uint64_t length = LengthOf(package);
    // Counted in 64 bits, because a large count times the record size would overflow 32. After a
    // header at the stream's start the position is 13, so 2 categories put the table at 25, and 3
    // resources put the data at 61.
    const std::uint64_t table =
        PositionOf(package) + std::uint64_t(header.categories_count) * sizeof(QLRCategoryHeader);
    if (length < table) FailTooSmall("declared categories count");
    const std::uint64_t data = table + std::uint64_t(header.resources_count) * sizeof(QLRResourceHeader);
    if (length < data) FailTooSmall("declared resources count");

    package.seekg(static_cast<std::streamoff>(table));
    const auto resource = FindResource(package, header.resources_count, hash);
    if (!resource) return std::nullopt;
    // An offset exactly at the end is refused as well, even for an empty resource.
    if (data + resource->offset >= length) FailTooSmall("declared resource");
    package.seekg(static_cast<std::streamoff>(data + resource->offset));
    Bytes bytes = ReadResource(package, header.data_type, resource->length);
    // ReadResource answers fewer bytes when the package ends early, and this makes an exception of
    // it.
    RequireRead("resource", bytes.size(), resource->length);
    return bytes;
}

// Sets the outcome and answers whether it is a success, so that callers can return it directly. A
// success also wipes an older failure from `fail`.
bool Fail(QlrFailMessage& fail, QlrFailReason reason, std::string exception = {}) {
    fail = {reason, std::move(exception)};
    return reason == QlrFailReason::None;
}

}  // namespace

std::string QlrFailMessage::GetAsStringMessage() const {
    if (Reason == QlrFailReason::None) return {};
    return Reason == QlrFailReason::Exception ? Exception : std::string(engine::enumName(Reason));
}

bool OptimizedSingleResourceQlrPackageParser::TryGetBytes(std::istream* package, std::uint32_t hash, Bytes& bytes,
                                                          QlrFailMessage& fail) {
    // Cleared before anything can fail, so a failure never leaves the bytes of an earlier call.
    bytes.clear();
    if (!package) return Fail(fail, QlrFailReason::PackageStreamIsNull);
    try {
        auto found = ReadOne(*package, hash);
        if (!found) return Fail(fail, QlrFailReason::ResourceNotFound);
        bytes = std::move(*found);
        return Fail(fail, QlrFailReason::None);
    } catch (const std::exception& error) {
        return Fail(fail, QlrFailReason::Exception, error.what());
    }
}

bool OptimizedSingleResourceQlrPackageParser::TryGetBytes(const std::filesystem::path& package, std::uint32_t hash,
                                                          Bytes& bytes, QlrFailMessage& fail) {
    bytes.clear();
    if (package.empty()) return Fail(fail, QlrFailReason::InvalidPackageName);
    // This stands outside the try of the stream overload, so the form with an error code is used:
    // it answers false where the other would throw.
    if (std::error_code error; !std::filesystem::is_regular_file(package, error))
        return Fail(fail, QlrFailReason::PackageNotFound);
    const auto stream = OpenFile(package);
    if (!stream) return Fail(fail, QlrFailReason::Exception, "The file can't be read: " + package.string());
    return TryGetBytes(stream.get(), hash, bytes, fail);
}

bool OptimizedSingleResourceQlrPackageParser::TryGetBytes(std::span<const std::byte> package, std::uint32_t hash,
                                                          Bytes& bytes, QlrFailMessage& fail) {
    bytes.clear();
    if (package.empty()) return Fail(fail, QlrFailReason::PackageBytesAreNull);
    // The stream only views the package. As a temporary it lives until the call has returned,
    // which is long enough.
    return TryGetBytes(OpenBytes(package).get(), hash, bytes, fail);
}

// Leaves `fail` alone on success, since the lookup by hash that follows sets it.
bool OptimizedSingleResourceQlrPackageParser::TryGetHash(const std::string& name, std::uint32_t& hash,
                                                         QlrFailMessage& fail) {
    if (name.empty()) return Fail(fail, QlrFailReason::InvalidResourceName);
    hash = HashValue::Hash(name);
    return true;
}

}  // namespace quillora::packages
