// Packs a folder into one resource package, <output folder>/<name of the folder>.qlr.
//
// usage: qlrpacker -i <folder> -o <output folder> [-c <description>]
//
// Without a description it makes one.

#include <fmt/format.h>

#include <cstdio>
#include <map>

#include "core/extensions/GZip.h"
#include "core/extensions/Json.h"
#include "engine/platform/Files.h"
#include "localization/packages/HashValue.h"
#include "localization/packages/QLRDataPacker.h"
#include "localization/packages/QlrFormat.h"

using namespace quillora;
using namespace quillora::packages;

namespace {

Bytes Read(const std::filesystem::path& path) {
    auto content = engine::readFile(path);
    if (!content) throw std::runtime_error(path.string() + " can't be read");
    return *content;
}

// Copies the records' raw memory, so their field order, padding and the machine's byte order
// become the file format.
template <class Record>
void Append(Bytes& file, const std::vector<Record>& records) {
    const auto bytes = std::as_bytes(std::span(records));
    file.insert(file.end(), bytes.begin(), bytes.end());
}

Bytes Pack(const std::filesystem::path& folder, const QlrContentData& content) {
    std::vector<QLRCategoryHeader> categories;
    for (const auto& [category, count] : content.categories)
        categories.push_back({HashValue::Hash(category), static_cast<std::uint16_t>(count)});

    std::vector<QLRResourceHeader> resources;
    std::map<std::uint32_t, std::string> names;
    Bytes data;
    // Offsets count from the start of the data block, and the recorded size is taken before
    // compression. If a first file of 100 bytes compresses to 40, its record holds offset 0 and
    // size 100, and the next offset is 40.
    for (const auto& [name, path] : content.resources) {
        const std::uint32_t hash = HashValue::Hash(name);
        // try_emplace keeps the earlier entry, so the error can show both paths. A name listed
        // twice fails here too.
        if (const auto [other, isNew] = names.try_emplace(hash, path); !isNew)
            throw std::runtime_error(fmt::format("{} and {} can't be told apart by their hashes", other->second, path));
        // Drops the first character, since joining a path with a leading slash would discard the
        // folder. An empty path makes substr throw.
        Bytes file = Read(folder / path.substr(1));
        resources.push_back({hash, static_cast<std::uint32_t>(data.size()), static_cast<std::uint32_t>(file.size())});
        if (content.compress) file = *utils::GZipUtils::Compress(file);
        data.insert(data.end(), file.begin(), file.end());
        // Keeps the next resource's offset within 32 bits.
        if (data.size() > UINT32_MAX) throw std::runtime_error("The package is too large");
    }

    const QLRFileHeader header{
        .data_type = content.compress ? QLRDataType::TYPE_COMPRESSED : QLRDataType::TYPE_UNCOMPRESSED,
        .categories_count = static_cast<std::uint32_t>(categories.size()),
        .resources_count = static_cast<std::uint32_t>(resources.size())};
    Bytes package;
    // The order is fixed: header, categories, resources, data. The counts in the header tell where
    // each table ends and the data begins.
    Append(package, std::vector{header});
    Append(package, categories);
    Append(package, resources);
    Append(package, data);
    return package;
}

}  // namespace

int main(int count, char** arguments) try {
    std::map<std::string, std::filesystem::path> options;
    // Takes arguments in pairs: a last option without a value is ignored, and a repeated one keeps
    // its last value.
    for (int i = 1; i + 1 < count; i += 2) options[arguments[i]] = arguments[i + 1];
    // Looking up a missing option gives an empty path, which the checks below rely on.
    const auto folder = options["-i"], output = options["-o"];
    if (folder.empty() || output.empty())
        throw std::runtime_error("usage: qlrpacker -i <folder> -o <output folder> [-c <description>]");

    auto description = options["-c"];
    if (description.empty()) {
        std::string message;
        // Has to succeed before the description is read from the folder.
        if (!QLRDataPacker().CreateQlrDataContentFileData(folder, message)) throw std::runtime_error(message);
        description = folder / QLRDataPacker::ContentFile;
    }
    const Bytes json = Read(description);
    const auto content =
        extensions::ParseJsonCorvane<QlrContentData>({reinterpret_cast<const char*>(json.data()), json.size()});
    std::filesystem::create_directories(output);
    // Pack finishes before replaceFile is called, so a missing file or a hash clash leaves an
    // earlier package untouched.
    engine::replaceFile(output / (content.package_name + ".qlr"), Pack(folder, content));
} catch (const std::exception& error) {
    std::puts(error.what());
    return 1;
}
