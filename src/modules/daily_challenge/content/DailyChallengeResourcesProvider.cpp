/*
 * Looks up one resource in the package of a date's month. Both public readers go through
 * ReadPackage, which finds the file, reads it whole and tests its checksum, and then through
 * ResourceOf, which parses the bytes. Nothing is kept between calls, so each one reads and parses
 * anew.
 */
#include "modules/daily_challenge/content/DailyChallengeResourcesProvider.h"

#include "engine/platform/Files.h"
#include "localization/packages/QlrPackageParser.h"

namespace quillora::daily {

namespace {

std::optional<Bytes> ResourceOf(Bytes package, std::string_view name) {
    packages::QLRPackageParser parser;
    return parser.Initialize(std::move(package)) ? parser.ResourceBytes(name) : std::nullopt;
}

}  // namespace

std::optional<Bytes> DailyChallengeResourcesProvider::GetResourceBytes(core::DateTime date,
                                                                       std::string_view assetName) {
    auto package = ReadPackage(date);
    return package ? ResourceOf(std::move(*package), assetName) : std::nullopt;
}

std::optional<std::string> DailyChallengeResourcesProvider::GetResourceString(core::DateTime date,
                                                                              std::string_view assetName) {
    auto package = ReadPackage(date);
    if (!package) return std::nullopt;
    const Bytes text = ResourceOf(std::move(*package), assetName).value_or(Bytes());
    return std::string(reinterpret_cast<const char*>(text.data()), text.size());
}

std::optional<Bytes> DailyChallengeResourcesProvider::ReadPackage(core::DateTime date) {
    const auto* file = _dataController.GetFileByDateWithRepeatableReplacement(date);
    if (!_cacheManager.IsFileAndDataExists(file)) return std::nullopt;
    auto package = engine::readFile(DailyChallengeCacheManager::GetPath(file->FileId));
    // A file that can't be read comes back as none here and is not deleted.
    if (!package || DailyChallengeCacheManager::CheckCrc(*package, *file, "ResourceManager")) return package;
    // Raised only if the file was really removed. It stays on record, but the next read stops at
    // the existence test above, so one damaged file doesn't raise the event again and again.
    if (_cacheManager.DeleteFile(*file)) FileInvalidated.raise();
    return std::nullopt;
}

}  // namespace quillora::daily
