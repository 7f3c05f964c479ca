// Makes the twelve months that ship with the game from the pool of daily levels: a package for each, their list, and
// the levels themselves. They are dated in a leap year before any player's calendar, and stand in for every year.
//
// usage: make_daily_months <pools> <folder of qlrpacker> <scratch folder> <assets>

#include <fmt/format.h>

#include <cstdio>
#include <map>

#include "core/extensions/Dates.h"
#include "core/json/Json.h"
#include "engine/platform/Files.h"
#include "game_data/catalogs/CatalogRecords.h"
#include "game_data/catalogs/VexaPathHelper.h"
#include "localization/packages/QLRDataPacker.h"
#include "modules/daily_challenge/records/ContentRecords.h"
#include "services/DailyMonths.h"
#include "storage/files/CrcCalculator.h"
#include "storage/record/GeneratedContainer.h"

namespace fs = std::filesystem;
using namespace quillora;

namespace {

using Catalog = kelda::vexa::VexaRegularCatalogServerData;
using CatalogFile = storage::GeneratedContainer<Catalog>;
using Pools = std::map<std::string, Catalog>;  // by locale; each has a level for every day of a leap year

constexpr int LeapYear = 2000;

void Write(const fs::path& file, std::span<const std::byte> content) {
    fs::create_directories(file.parent_path());
    engine::NewFile(file, content).putInPlace();
}

Pools ReadPools(const fs::path& folder) {
    constexpr std::string_view prefix = "catalog_daily_";
    Pools pools;
    for (const auto& file : fs::directory_iterator(folder / "catalogs"))
        if (const std::string name = file.path().stem(); name.starts_with(prefix))
            pools[name.substr(prefix.size())] = *CatalogFile::DeserializeContainer(engine::loadFile(file));
    return pools;
}

Catalog MonthOf(const Catalog& pool, core::DateTime month) {
    const int daysBefore = (month - core::DateTime(LeapYear, 1, 1)).Days();
    Catalog catalog{.Meta = pool.Meta};
    for (int day = 0; day < core::DateTime::DaysInMonth(LeapYear, month.Month()); ++day)
        catalog.VexaContentLevels.Sequence.push_back(pool.VexaContentLevels.Sequence.at(daysBefore + day));
    return catalog;
}

Bytes MakePackage(const Pools& pools, core::DateTime month, const fs::path& packer, const fs::path& scratch) {
    const fs::path folder = scratch / "month";
    fs::remove_all(folder);
    for (const auto& [locale, pool] : pools)
        Write(folder / "catalogs" / (locale + ".bytes"), CatalogFile::SerializeContainer(MonthOf(pool, month)));
    std::string message;
    if (!packages::QLRDataPacker().PackData(packer, folder, scratch, message)) throw std::runtime_error(message);
    return engine::loadFile(scratch / "month.qlr");
}

/// Answers the newest version among them. Versions are times, so a game that is updated takes its new months.
std::uint32_t CopyLevels(const Pools& pools, const fs::path& from, const fs::path& to) {
    std::uint32_t newest = 0;
    for (const auto& [locale, pool] : pools)
        for (const auto& level : pool.VexaContentLevels.Sequence) {
            const std::string file = kelda::vexa::VexaPathHelper::GetLevelPath(level, pool.Meta.Quality);
            Write(to / file, engine::loadFile(from / file));
            newest = std::max(newest, level.Version);
        }
    return newest;
}

}  // namespace

int main(int count, char** arguments) try {
    if (count != 5)
        throw std::runtime_error("usage: make_daily_months <pools> <folder of qlrpacker> <scratch folder> <assets>");
    const fs::path source = arguments[1], packer = arguments[2], scratch = arguments[3], assets = arguments[4];
    const Pools pools = ReadPools(source);
    const std::uint32_t updatedAt = CopyLevels(pools, source / "levels", assets / "levels");

    daily::DailyChallengeBackendResponseModel list{.IsRepeatable = true};
    for (std::uint32_t id = 1; id <= 12; ++id) {
        const core::DateTime month(LeapYear, static_cast<int>(id), 1);
        const Bytes package = MakePackage(pools, month, packer, scratch);
        Write(assets / services::shippedDailyMonth(month.Month()), package);
        list.Files.push_back(
            {.FileId = id, .Crc = data_management::CrcCalculator::GetCrc(package), .UpdatedAt = updatedAt});
        list.Content.push_back({.Date = extensions::ToUnixTimestamp(month), .FileId = id, .UpdatedAt = updatedAt});
    }
    auto settings = engine::Value::object();
    settings.set("type", "DailyChallengeLocalContentSettings");
    settings.set("Response", json::ToValue(list));
    const std::string text = settings.text();
    Write(assets / "daily/shipped_months.json", std::as_bytes(std::span(text)));
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
