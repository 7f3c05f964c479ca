// Turns the levels/ of an event into its resource package: once for each set of levels, as <packages>/levels.0,
// levels.1 and so on. The runs of the event take them in turn. Of several folders a later one's files stand in for an
// earlier one's.
//
// usage: pack_event_levels <pools> <folder of qlrpacker> <scratch folder> <packages> <folder>...

#include <fmt/format.h>

#include <cstdio>
#include <map>
#include <span>

#include "core/json/Json.h"
#include "engine/platform/Files.h"
#include "game_data/catalogs/CatalogRecords.h"
#include "localization/packages/QLRDataPacker.h"
#include "modules/events_book_story/balance/SegmentBalance.h"
#include "modules/events_core/packages/BalanceVariantsUtils.h"
#include "modules/events_paper_plane/data/BalanceRecords.h"
#include "modules/events_postcard/balance/PostcardEventBalanceData.h"
#include "modules/events_preparation/balance/EventBalance.h"
#include "storage/record/GeneratedContainer.h"

namespace fs = std::filesystem;
using namespace quillora;
using engine::Value;

namespace {

// Every instance has the signature that the Records table below stores, whatever the record type.
template <class Record>
Bytes Pack(const Value& value) {
    Record record;
    json::FromValue(value, record);
    return storage::GeneratedContainer<Record>::SerializeContainer(record);
}

/// Which variant of the balance each group of an experiment plays.
Bytes PackVariants(const Value& value) {
    events::BalanceVariantsUtils::Table table;
    for (const auto& [group, variant] : value.at("variants").members())
        table[static_cast<std::uint32_t>(std::stoul(group))] =
            static_cast<std::uint32_t>(variant.asInteger(0, UINT32_MAX));
    Bytes bytes;
    std::string name, error;
    if (!events::BalanceVariantsUtils::TryPackVariantsTable(table, bytes, name, error)) throw std::runtime_error(error);
    return bytes;
}

/// What a JSON file may name as its "type". An event type adds its own: {"Balance", &Pack<some::Balance>}.
const std::map<std::string, Bytes (*)(const Value&)> Records = {
    {"VariantsTable", &PackVariants},
    {"PostcardEventBalanceData", &Pack<postcard::PostcardEventBalanceData>},
    {"PaperPlaneTournamentEventBalance", &Pack<paper_plane::PaperPlaneTournamentEventBalance>},
    {"book::EventBalance", &Pack<book::EventBalance>},
    {"book::SegmentBalance", &Pack<book::SegmentBalance>},
    {"preparation::EventBalance", &Pack<preparation::EventBalance>},
    {"preparation::SegmentBalance", &Pack<preparation::SegmentBalance>}};

// Guides the packer and lies among the resources of an event, so ReadResources keeps it out of the
// package.
constexpr char LevelSetsFile[] = "catalogs.json";
using Catalog = kelda::vexa::VexaRegularCatalogServerData;
using CatalogFile = storage::GeneratedContainer<Catalog>;
using Files = std::map<fs::path, Bytes>;

/// The levels of the pool that belong to one event: so many in each set, and the first of each, counted from 1.
struct LevelSets {
    // With a count of 30 and from {1, 31}, set 0 holds levels 1 to 30 and set 1 holds 31 to 60.
    std::size_t count = 0;
    std::vector<std::size_t> from;

    REFLECT(LevelSets, (), count, from)
};

Value ReadJson(const fs::path& file) {
    const Bytes text = engine::loadFile(file);
    return Value::parse({reinterpret_cast<const char*>(text.data()), text.size()});
}

// A JSON file becomes the record that its "type" names; other files are taken byte for byte. The
// handler around the whole body adds the file's name to an error that knows only its line.
Bytes ReadResource(const fs::path& file) try {
    if (file.extension() != ".json") return engine::loadFile(file);
    const Value value = ReadJson(file);
    const Value& type = value.at("type");
    // Checked before the lookup so that the message can point to the line of the type.
    if (!Records.contains(type.asString())) throw engine::ValueError(type.line(), "the packer knows no such record");
    return Records.at(type.asString())(value);
} catch (const engine::ValueError& error) {
    throw std::runtime_error(fmt::format("{}:{}: {}", file.string(), error.line, error.what()));
}

// Keys are paths relative to the folder, so a file of a later call replaces one of the same path.
// A converted JSON file keeps its name, extension included. A folder that doesn't exist adds
// nothing.
void ReadResources(const fs::path& folder, Files& files) {
    if (!fs::exists(folder)) return;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file() && entry.path() != folder / LevelSetsFile && entry.path().extension() != ".md")
            files[entry.path().lexically_relative(folder)] = ReadResource(entry);
}

/// None for an event without levels of its own.
std::optional<LevelSets> LevelSetsIn(const fs::path& folder) {
    const fs::path file = folder / LevelSetsFile;
    if (!fs::exists(file)) return std::nullopt;
    LevelSets sets;
    json::FromValue(ReadJson(file), sets);
    // A 0 in `from` is refused because levels count from 1, and AddCatalogs subtracts 1 to get an
    // index.
    if (!sets.count || sets.from.empty() || std::ranges::count(sets.from, 0u))
        throw std::runtime_error(file.string() + ": it has no levels, or one before the first");
    return sets;
}

/// Two events may run at once, and one run may follow another.
void CheckTheyAreFree(const LevelSets& sets, const fs::path& levels) {
    // Expects <events>/<event>/levels without a slash at the end; with one, parent_path() would
    // give the levels folder itself instead of the event.
    const fs::path event = levels.parent_path();
    // Ordered by level, so its last key is the highest level claimed so far, and the message can
    // offer the number after it.
    std::map<std::size_t, std::string> owners;
    // emplace keeps the first owner and reports a level that is already there. Sets of one event
    // must not overlap either: with a count of 30, from {1, 30} fails at level 30.
    const auto claim = [&](const LevelSets& claimed, const std::string& owner) {
        for (const std::size_t from : claimed.from)
            for (std::size_t level = from; level < from + claimed.count; ++level)
                if (const auto [taken, isFree] = owners.emplace(level, owner); !isFree)
                    throw std::runtime_error(fmt::format(
                        "{} wants level {}, which {} has: give it others, in {}. From {} on none is taken", owner,
                        level, taken->second, (levels / LevelSetsFile).string(), owners.rbegin()->first + 1));
    };
    for (const auto& other : fs::directory_iterator(event.parent_path()))
        if (other.path() != event && other.is_directory())
            if (const auto theirs = LevelSetsIn(other.path() / levels.filename()))
                claim(*theirs, other.path().filename());
    // Claimed last, when the levels of all the other events are in the map, so that a clash is put
    // down to this event and the number offered lies beyond theirs.
    claim(sets, event.filename());
}

/// For every locale, one set.
void AddCatalogs(Files& files, const fs::path& pools, std::size_t from, std::size_t count) {
    constexpr std::string_view prefix = "catalog_events_";
    for (const auto& file : fs::directory_iterator(pools / "catalogs")) {
        const std::string name = file.path().filename();
        if (!name.starts_with(prefix)) continue;
        Catalog catalog = CatalogFile::DeserializeContainer(engine::loadFile(file)).value();
        auto& levels = catalog.VexaContentLevels.Sequence;
        // Levels 31 to 60 need a pool of 60: 60 + 1 < 31 + 30 is false and passes, while 59 + 1 is
        // too small.
        if (levels.size() + 1 < from + count)
            throw std::runtime_error(fmt::format("The event wants levels up to {}, and {} has {}", from + count - 1,
                                                 file.path().string(), levels.size()));
        const auto first = levels.begin() + from - 1;
        // The copy is complete before it replaces the sequence that the iterators point into.
        levels = std::vector(first, first + count);
        // catalog_events_en.bytes would become catalogs/en.bytes. The next set writes to the same
        // keys, so main can use one map for all the sets.
        files["catalogs/" + name.substr(prefix.size())] = CatalogFile::SerializeContainer(catalog);
    }
}

void MakePackage(const Files& files, const fs::path& packer, const fs::path& scratch, const fs::path& package) {
    // Deletes the whole scratch folder, so it must hold nothing worth keeping. Otherwise files
    // left from an earlier run would get into the package.
    fs::remove_all(scratch);
    for (const auto& [name, content] : files) {
        fs::create_directories((scratch / name).parent_path());
        engine::NewFile(scratch / name, content).putInPlace();
    }
    if (std::string message; !packages::QLRDataPacker().PackData(packer, scratch, package.parent_path(), message))
        throw std::runtime_error(message);
    // The packer's result bears the name of the scratch folder, so it has to be renamed to
    // levels.0 and so on.
    fs::rename(package.parent_path() / (scratch.filename().string() + ".qlr"), package);
}

}  // namespace

int main(int count, char** arguments) try {
    if (count < 6)
        throw std::runtime_error(
            "usage: pack_event_levels <pools> <folder of qlrpacker> <scratch folder> <packages> <folder>...");
    const fs::path pools = arguments[1], packer = arguments[2], scratch = arguments[3];
    const auto packageOf = [&](std::size_t set) { return fs::path(arguments[4]) / fmt::format("levels.{}", set); };
    // Clears the packages of an earlier run, which may have had more sets than this one. It stops
    // at the first number that is missing.
    for (std::size_t set = 0; fs::exists(packageOf(set)); ++set) fs::remove(packageOf(set));

    Files files;
    std::optional<LevelSets> sets;
    const std::vector<fs::path> folders(arguments + 5, arguments + count);
    for (const fs::path& folder : folders) {
        ReadResources(folder, files);
        // The last folder with such a file decides alone; sets aren't merged as the resources are.
        if (const auto own = LevelSetsIn(folder)) sets = own;
    }
    // The last folder counts as the event's own: its neighbours are the ones compared with it.
    if (sets) CheckTheyAreFree(*sets, folders.back());
    // An event without level sets still gets one package, levels.0, with its resources alone.
    for (std::size_t set = 0; set < (sets ? sets->from.size() : 1); ++set) {
        if (sets) AddCatalogs(files, pools, sets->from[set], sets->count);
        MakePackage(files, packer, scratch, packageOf(set));
    }
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
