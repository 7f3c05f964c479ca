/*
 * Carries the legacy records over into the module's current files. Migrate reads up to three of
 * them, brings them up to date through MigrateTo270 and MigrateTo280, then converts and writes
 * them. Flags in the main record say which steps are behind it, and the last flag is set only
 * after the progress has been written. The package files move along: first their folder, later
 * each file to a numbered name. Dates become unsigned seconds, with 0 for one that can't be used.
 */
#include "modules/daily_challenge/legacy/DailyChallengeMigrator.h"

#include "engine/platform/Files.h"
#include "modules/daily_challenge/DailyChallengeTimeManager.h"
#include "modules/daily_challenge/content/DailyChallengeCacheManager.h"
#include "modules/daily_challenge/progress/DailyChallengeDataProvider.h"
#include "storage/files/CrcCalculator.h"

namespace quillora::daily {

namespace fs = std::filesystem;
using core::DateTime;

namespace {

constexpr char DailyChallengeDataKey[] = "DailyChallenge_Data",
               ResourcesManagerDataKey[] = "DailyChallengeResourceManager.Data";

/// 0 for a date that can't be stored.
std::uint32_t SecondsOf(std::optional<DateTime> date) {
    // Unsigned 32-bit seconds run out in February 2106, hence the upper bound. The first second of
    // 1970 also gives 0 and so counts as no date.
    return date && date->Year() >= 1970 && date->Year() < 2106 ? ToUnixTimestamp(*date) : 0;
}

std::uint32_t SecondsOfBinaryDate(const std::string& text) {
    // Keeps the low 62 bits. Ticks t stored with the highest bit set read as the negative number t
    // - 2^63, and the mask gives t back.
    constexpr std::int64_t TicksMask = 0x3FFF'FFFF'FFFF'FFFF;
    std::int64_t binary = 0;
    const char* end = text.data() + text.size();
    // Text after the number gives 0. A number too big for 64 bits gets past the first test with
    // binary still 0, and SecondsOf then judges the date made of that.
    if (std::from_chars(text.data(), end, binary).ptr != end || (binary & TicksMask) > DateTime::MaxTicks) return 0;
    const DateTime date(binary & TicksMask);
    const bool isLocal = binary < 0;  // and then kept as universal time
    return isLocal && SecondsOf(date) != 0 ? SecondsOf(date.ToLocalTime()) : SecondsOf(date);
}

/// Fractions and the zone, if the text has them, are passed over.
std::uint32_t SecondsOfText(std::string_view text) {
    // The text is cut to the pattern's length, so 2023-05-01T10:20:30.5Z is read as
    // 2023-05-01T10:20:30. The bare date comes last, because it would match that text too and lose
    // the time.
    for (const std::string_view pattern : {"yyyy-MM-ddTHH:mm:ss", "yyyy-MM-dd HH:mm:ss", "yyyy-MM-dd"})
        if (const auto date = DateTime::ParseExact(text.substr(0, pattern.size()), pattern)) return SecondsOf(date);
    return 0;
}

/// Empty, which is no file, for a stored name or path that leads out of the packages' folder.
fs::path GetResourcesPath(const std::string& name) {
    const fs::path folder = DailyChallengeCacheManager::GetFolder().lexically_normal();
    const fs::path file = (folder / name).lexically_normal();
    // With the path normalized, ../x and a/b both have another parent and fail, while an absolute
    // path to a file directly in the folder passes. A name that comes down to the folder itself,
    // such as a dot, has no filename.
    return file.parent_path() == folder && file.has_filename() ? file : fs::path();
}

std::optional<std::uint32_t> CrcOfPackage(const std::string& name) {
    const auto bytes = engine::readFile(GetResourcesPath(name));
    return bytes ? std::optional(data_management::CrcCalculator::GetCrc(*bytes)) : std::nullopt;
}

template <class Record>
std::optional<Record> ReadLegacy(const data_management::IDataProvider& store, const char* key) try {
    return store.GetValue<std::optional<Record>>(key);
} catch (const std::exception& error) {
    Analytics::SendGameHandledException(key, Analytics::GameHandledException::parse_error, {}, error.what());
    return std::nullopt;
}

}  // namespace

bool DailyChallengeMigrator::Migrate() {
    auto legacy = ReadLegacy<DailyChallengeCommonData>(_dataProvider, DailyChallengeDataKey);
    if (!legacy || legacy->IsCompletedCacheMigrationFor300) return true;
    auto cache = ReadLegacy<CacheManagerData>(_dataProvider, Constants::Legacy::DataKey);
    const auto resources =
        ReadLegacy<ResourceManagerData>(_dataProvider, ResourcesManagerDataKey).value_or(ResourceManagerData());
    // The folder has to move before MigrateTo280, which reads the packages in their new place to
    // get their checksums.
    MigrateTo270(*legacy);
    if (cache) MigrateTo280(*legacy, *cache);

    const DailyChallengeDataProvider saves;
    const bool isWritten = saves.WriteRecord(Constants::ModuleDataFile, MigrateModuleData(*legacy, _settings));
    if (cache)
        saves.WriteRecord(
            Constants::CacheManagerDataFile,
            MigrateCacheManagerData(*cache, resources.Content.value_or(std::vector<DailyChallengeContent>())));
    if (resources.Content)
        saves.WriteRecord(Constants::ResourcesManagerDataFile, MigrateResourceManagerData(resources));
    if (!isWritten) return false;
    legacy->IsCompletedCacheMigrationFor300 = true;
    SaveLegacyData(*legacy);
    return true;
}

void DailyChallengeMigrator::SaveLegacyData(const DailyChallengeCommonData& legacy) {
    _dataProvider.SetValue(DailyChallengeDataKey, legacy);
}

void DailyChallengeMigrator::MigrateTo270(DailyChallengeCommonData& legacy) {
    // The flag is stored before any file is touched, so a move that was cut short is not repeated.
    if (std::exchange(legacy.IsCompletedFileMigrationFor270, true)) return;
    SaveLegacyData(legacy);
    const fs::path from = utils::ApplicationUtils::PersistentDataPath() / Constants::Legacy::LegacyDataFolder;
    const fs::path to = DailyChallengeCacheManager::GetFolder();
    std::error_code failure;  // costs only another download
    if (!fs::exists(from, failure)) return;
    // A folder can't be renamed onto one that holds files, so the target is cleared. This must
    // stay behind the check for the source, or packages would be deleted with nothing to replace
    // them.
    fs::remove_all(to, failure);
    fs::create_directories(to.parent_path(), failure);
    fs::rename(from, to, failure);
    if (failure) fs::remove_all(from, failure);
}

void DailyChallengeMigrator::MigrateTo280(DailyChallengeCommonData& legacy, CacheManagerData& cache) {
    if (std::exchange(legacy.IsCompletedCacheMigrationFor280, true)) return;
    SaveLegacyData(legacy);
    // Each table is filled only while empty, so entries that already have checksums are kept. A
    // package whose file can't be read is left out.
    if (cache.CacheManagerContents.empty())
        for (const auto& [month, content] : cache.DailyChallengeContents)
            if (const auto crc = CrcOfPackage(month))
                cache.CacheManagerContents[month] = {content.dc_path, content.updated_at, *crc};
    // Both files of an update must be readable, but the checksum kept is that of the current one.
    if (cache.CacheManagerContentsToUpdate.empty())
        for (const auto& [month, pack] : cache.PacksToUpdates)
            if (const auto crc = CrcOfPackage(pack.CurrentPackPath); crc && CrcOfPackage(pack.OriginalPackPath))
                cache.CacheManagerContentsToUpdate[month] = {
                    {pack.DcPath, pack.UpdatedAt, *crc}, pack.OriginalPackPath, pack.CurrentPackPath};
}

DailyChallengeModuleDataModel DailyChallengeMigrator::MigrateModuleData(const DailyChallengeCommonData& legacy,
                                                                        const DailyChallengeSettings& settings) {
    DailyChallengeModuleDataModel data{.InstallDate = SecondsOfBinaryDate(legacy.InstallDateRaw),
                                       .FirstMonthDate = SecondsOfBinaryDate(legacy.FirstMonthRaw),
                                       .IsTutorialShown = legacy.IsTutorialShown};
    // One bad date replaces both: a good install date is given up along with a bad first month.
    if (data.InstallDate == 0 || data.FirstMonthDate == 0) {
        data.InstallDate = ToUnixTimestamp(DailyChallengeTimeManager::Now());
        data.FirstMonthDate = ToUnixTimestamp(settings.ChooseFirstMonth());
        Analytics::SendGameHandledException(
            "MigrateModuleData", Analytics::GameHandledException::invalid_value,
            fmt::format("install date is {}, first month is {}", legacy.InstallDateRaw, legacy.FirstMonthRaw),
            "some value is invalid, use default date");
    }
    // 5_2023 and 05_2023 give the same key, and the later of two such entries replaces the
    // earlier.
    for (const auto& [monthText, month] : legacy.Months)
        if (const auto key = SecondsOf(FromDateStringBackend(monthText)))
            data.Months[key] = {key, month.IsAwardReceived, month.IsCompletedMonth, month.Days};
    return data;
}

DailyChallengeCacheManagerDataModel DailyChallengeMigrator::MigrateCacheManagerData(
    const CacheManagerData& cache, const std::vector<DailyChallengeContent>& contents) {
    DailyChallengeCacheManagerDataModel data;
    std::error_code failure;  // costs only another download
    // Numbers follow the stored order from 1: if 5_2023 is stored before 4_2023, their files
    // become 1 and 2.
    for (std::uint32_t id = 0; const auto& [monthText, package] : cache.CacheManagerContents) {
        ++id;
        data.CachedFiles[id] = {id, package.DcPath, package.Crc, SecondsOfText(package.UpdatedAt)};
        fs::rename(GetResourcesPath(monthText), DailyChallengeCacheManager::GetPath(id), failure);
        const auto content = std::ranges::find(contents, monthText, &DailyChallengeContent::date);
        // The file is listed in any case. A content entry also needs a readable month and a
        // backend record with the same month text, since the award comes from there.
        if (const auto key = SecondsOf(FromDateStringBackend(monthText)); key != 0 && content != contents.end())
            data.CachedContent[key] = {key, id, content->award_id, SecondsOfText(content->updated_at)};
    }
    // Comes after the renaming, so a package that an update still names by its old file has
    // already moved and isn't deleted.
    for (const auto& [monthText, update] : cache.CacheManagerContentsToUpdate)
        fs::remove(GetResourcesPath(update.CurrentPackPath), failure);
    return data;
}

DailyChallengeBackendDataModel DailyChallengeMigrator::MigrateResourceManagerData(
    const ResourceManagerData& resources) const {
    DailyChallengeBackendDataModel data{.Response{.Cdn = resources.Cdn}, .ResponseEtag = resources.ContentHash};
    // Content must hold a value, which Migrate checks. The file entry raises the number and the
    // content entry uses it again, which ties the two together.
    for (std::uint32_t id = 0; const DailyChallengeContent& content : *resources.Content) {
        data.Response.Files.push_back({++id, content.dc_path, content.crc, SecondsOfText(content.updated_at)});
        data.Response.Content.push_back({SecondsOf(FromDateStringBackend(content.date)), id, content.award_id});
    }
    // The legacy record has no such setting, so it is taken from the local content settings;
    // without them the default stays.
    if (const auto* shipped = _settings.LocalContentSettings())
        data.Response.IsRepeatable = shipped->Response.IsRepeatable;
    return data;
}

}  // namespace quillora::daily
