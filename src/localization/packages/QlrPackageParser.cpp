/*
 * Keeps a package's stream open and reads resources from it by hash. Initialize checks the header
 * and both tables, and hands the tables on only when all was read; TryGetResourceBytes then seeks
 * to a content behind them. The unpacking methods build on that and write files, named by the
 * package's own description or by hash. All reads move the one stream, so calls on the same parser
 * must not overlap.
 */
#include "localization/packages/QlrPackageParser.h"

#include "core/extensions/Json.h"
#include "engine/base/Log.h"
#include "engine/platform/Files.h"
#include "localization/packages/QlrContentData.h"

namespace quillora::packages {

bool QlrPackageParserBase::Initialize(const std::filesystem::path& path) {
    auto file = OpenFile(path);
    // Only logged here; the null stream makes the last overload answer false.
    if (!file) engine::Log::error("Can't open the package " + path.string());
    return Initialize(std::move(file));
}

bool QlrPackageParserBase::Initialize(Bytes bytes) {
    // Moved into the member first, because the stream views these bytes and needs them for as long
    // as it is read.
    _bytes = std::move(bytes);
    return Initialize(OpenBytes(_bytes));
}

bool QlrPackageParserBase::Initialize(std::unique_ptr<std::istream> stream) {
    _resourceStream = std::move(stream);
    if (!_resourceStream) return false;
    // Room is made only for what the package can hold. Something always follows a table.
    const std::uint64_t length = LengthOf(*_resourceStream);
    // Measured from the present position, so the stream must stand at the start of the table in
    // question.
    const auto hasMoreThan = [&](std::uint64_t count, std::size_t size) {
        return PositionOf(*_resourceStream) + count * size < length;
    };
    const auto hasTable = [&](std::uint64_t count, std::size_t size) {
        const bool isWhole = hasMoreThan(count, size);
        // Some but not all records fit: with 30 bytes left, 3 records of 12 bytes call OnCutTable,
        // whereas with 10 bytes left not even one fits and it isn't called.
        if (!isWhole && hasMoreThan(1, size)) OnCutTable();
        return isWhole;
    };
    QLRFileHeader header;
    if (!hasMoreThan(1, sizeof(header)) || !ReadRecords(*_resourceStream, std::span(&header, 1))) return false;
    if (header.resource_definition != QlrResourceDefinition || header.format_verison != QlrFormatVersion) return false;
    _dataType = header.data_type;

    if (!hasTable(header.categories_count, sizeof(QLRCategoryHeader))) return false;
    std::vector<QLRCategoryHeader> categories(header.categories_count);
    if (!ReadRecords(*_resourceStream, std::span(categories))) return false;

    // Asked separately, since a table of no records passes the next check if anything follows.
    if (header.resources_count == 0 && !AcceptsNoResources()) return false;
    if (!hasTable(header.resources_count, sizeof(QLRResourceHeader))) return false;
    std::vector<QLRResourceHeader> resources(header.resources_count);
    if (!ReadRecords(*_resourceStream, std::span(resources))) return false;

    // Offsets of resources count from here, so this has to be taken right after the second table
    // is read.
    _dataOffset = PositionOf(*_resourceStream);
    KeepCategories(std::move(categories));
    KeepResources(std::move(resources));
    return true;
}

// -1 tells an unknown category from an empty one.
int QlrPackageParserBase::CategoryCount(std::uint32_t hash) const {
    const QLRCategoryHeader* category = GetCategoryHeader(hash);
    return category ? category->count : -1;
}

bool QlrPackageParserBase::TryGetResourceBytes(std::uint32_t hash, Bytes& bytes) {
    bytes.clear();
    const QLRResourceHeader* header = GetResourceHeader(hash);
    // An offset exactly at the end passes, so an empty resource may lie there; the comparison of
    // sizes below refuses a longer one.
    if (!header || !_resourceStream || _dataOffset + header->offset > LengthOf(*_resourceStream)) return false;
    _resourceStream->seekg(static_cast<std::streamoff>(_dataOffset + header->offset));
    // After a throw `bytes` is still empty, so the comparison below fails for any length but zero.
    try {
        bytes = ReadResource(*_resourceStream, _dataType, header->length);
    } catch (const std::exception&) {
    }
    if (bytes.size() == header->length) return true;
    bytes.clear();
    return false;
}

std::optional<Bytes> QlrPackageParserBase::ResourceBytes(std::uint32_t hash) {
    Bytes bytes;
    return TryGetResourceBytes(hash, bytes) ? std::optional(std::move(bytes)) : std::nullopt;
}

bool QlrPackageParserBase::TryGetResourceString(std::uint32_t hash, std::string& text, TextEncoding encoding) {
    Bytes bytes;
    const bool found = TryGetResourceBytes(hash, bytes);
    text = TextOf(bytes, encoding);
    return found;
}

std::optional<QlrContentData> QLRPackageParser::FindContent() {
    // Gives an empty description when the resource can't be read; what the parser throws is left
    // to the two uses below, which treat it differently.
    const auto read = [&](std::uint32_t hash) {
        std::string text;
        return TryGetResourceString(hash, text) ? extensions::ParseJsonCorvane<QlrContentData>(text) : QlrContentData();
    };
    const std::uint32_t usual = HashValue::Hash(QlrContentName);
    // A resource with the usual name settles it: if it can't be parsed, the others aren't tried.
    if (ContainsHash(usual)) {
        try {
            return read(usual);
        } catch (const std::exception& error) {
            engine::Log::exception(error);
            return std::nullopt;
        }
    }
    // Otherwise the first resource that parses and lists at least one resource is taken.
    for (const QLRResourceHeader& resource : _resources.All()) {
        try {
            if (auto content = read(resource.hash_name); !content.resources.empty()) return content;
        } catch (const std::exception&) {  // it is something else
        }
    }
    return std::nullopt;
}

bool QLRPackageParser::UnpackByContentFile(const std::filesystem::path& destination) {
    std::filesystem::create_directories(destination);
    const auto content = FindContent();
    if (!content) return false;
    bool isComplete = true;
    for (const QlrContentResource& resource : content->resources) {
        // Without relative_path the leading "/" would make `destination / path` drop the
        // destination. Normalising moves what is left of ".." to the front, so "/a/../../b"
        // becomes "../b" and is refused below.
        const auto path = std::filesystem::path(resource.path).relative_path().lexically_normal();
        const auto bytes = ResourceBytes(resource.name);
        if (!bytes || path.empty() || *path.begin() == "..") {
            // One bad entry doesn't stop the rest; it only makes the answer false.
            isComplete = false;
            continue;
        }
        std::filesystem::create_directories((destination / path).parent_path());
        engine::replaceFile(destination / path, *bytes);
    }
    return isComplete;
}

void QLRPackageParser::UnpackByHashes(const std::filesystem::path& destination) {
    std::filesystem::create_directories(destination);
    // Works without a description. Resources that can't be read are left out silently.
    for (const QLRResourceHeader& resource : _resources.All())
        if (const auto bytes = ResourceBytes(resource.hash_name))
            engine::replaceFile(destination / std::to_string(resource.hash_name), *bytes);
}

}  // namespace quillora::packages
