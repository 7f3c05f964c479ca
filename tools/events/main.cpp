// Turns the levels/ of an event's folder into its resource package: once for each set of levels that the pool has room
// for, as <packages>/levels.0, levels.1 and so on. The runs of the event take them in turn.
//
// usage: pack_event_levels <folder> <pools> <folder of qlrpacker> <scratch folder> <packages>

#include <fmt/format.h>

#include <cstdio>
#include <map>

#include "core/json/Json.h"
#include "engine/platform/Files.h"
#include "game_data/catalogs/CatalogRecords.h"
#include "localization/packages/QLRDataPacker.h"
#include "modules/events_postcard/balance/PostcardEventBalanceData.h"
#include "modules/events_preparation/balance/EventBalance.h"
#include "storage/record/GeneratedContainer.h"

namespace fs = std::filesystem;
using namespace quillora;
using engine::Value;

namespace {

template <class Record>
Bytes Pack(const Value& value) {
    Record record;
    json::FromValue(value, record);
    return storage::GeneratedContainer<Record>::SerializeContainer(record);
}

/// What a JSON file may name as its "type". An event type adds its own: {"Balance", &Pack<some::Balance>}.
const std::map<std::string, Bytes (*)(const Value&)> Records = {
    {"PostcardEventBalanceData", &Pack<postcard::PostcardEventBalanceData>},
    {"preparation::EventBalance", &Pack<preparation::EventBalance>},
    {"preparation::SegmentBalance", &Pack<preparation::SegmentBalance>}};

constexpr char CatalogsFile[] = "catalogs.json";
using Catalog = kelda::vexa::VexaRegularCatalogServerData;
using CatalogFile = storage::GeneratedContainer<Catalog>;
using Files = std::map<fs::path, Bytes>;

Value ReadJson(const fs::path& file) {
    const Bytes text = engine::loadFile(file);
    return Value::parse({reinterpret_cast<const char*>(text.data()), text.size()});
}

Bytes ReadResource(const fs::path& file) try {
    if (file.extension() != ".json") return engine::loadFile(file);
    const Value value = ReadJson(file);
    const Value& type = value.at("type");
    if (!Records.contains(type.asString())) throw engine::ValueError(type.line(), "the packer knows no such record");
    return Records.at(type.asString())(value);
} catch (const engine::ValueError& error) {
    throw std::runtime_error(fmt::format("{}:{}: {}", file.string(), error.line, error.what()));
}

Files ReadResources(const fs::path& folder) {
    Files files;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file() && entry.path() != folder / CatalogsFile && entry.path().extension() != ".md")
            files[entry.path().lexically_relative(folder)] = ReadResource(entry);
    return files;
}

/// For every locale, the `count` levels of one set. False when a pool ends before.
bool AddCatalogs(Files& files, const fs::path& pools, std::size_t set, std::size_t count) {
    constexpr std::string_view prefix = "catalog_events_";
    bool hasPool = false;
    for (const auto& file : fs::directory_iterator(pools / "catalogs")) {
        const std::string name = file.path().filename();
        if (!name.starts_with(prefix)) continue;
        Catalog catalog = CatalogFile::DeserializeContainer(engine::loadFile(file)).value();
        auto& levels = catalog.VexaContentLevels.Sequence;
        if (levels.size() < (set + 1) * count) return false;
        levels = std::vector(levels.begin() + set * count, levels.begin() + (set + 1) * count);
        files["catalogs/" + name.substr(prefix.size())] = CatalogFile::SerializeContainer(catalog);
        hasPool = true;
    }
    return hasPool;
}

void MakePackage(const Files& files, const fs::path& packer, const fs::path& scratch, const fs::path& package) {
    fs::remove_all(scratch);
    for (const auto& [name, content] : files) {
        fs::create_directories((scratch / name).parent_path());
        engine::NewFile(scratch / name, content).putInPlace();
    }
    if (std::string message; !packages::QLRDataPacker().PackData(packer, scratch, package.parent_path(), message))
        throw std::runtime_error(message);
    fs::rename(package.parent_path() / (scratch.filename().string() + ".qlr"), package);
}

}  // namespace

int main(int count, char** arguments) try {
    if (count != 6)
        throw std::runtime_error(
            "usage: pack_event_levels <folder> <pools> <folder of qlrpacker> <scratch folder> <packages>");
    const fs::path folder = arguments[1], pools = arguments[2], packer = arguments[3], scratch = arguments[4];
    const auto packageOf = [&](std::size_t set) { return fs::path(arguments[5]) / fmt::format("levels.{}", set); };
    for (std::size_t set = 0; fs::exists(packageOf(set)); ++set) fs::remove(packageOf(set));

    const auto levels = static_cast<std::size_t>(ReadJson(folder / CatalogsFile).at("count").asInteger(1));
    Files files = ReadResources(folder);
    for (std::size_t set = 0; AddCatalogs(files, pools, set, levels); ++set)
        MakePackage(files, packer, scratch, packageOf(set));
    if (!fs::exists(packageOf(0))) throw std::runtime_error(fmt::format("The pool has no {} levels", levels));
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
