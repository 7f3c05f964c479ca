/*
 * Builds the paths and names under which catalogs and levels are stored, and takes catalog file
 * names apart again. Locales and targets are brought to one lower-case form first, so that
 * different spellings lead to the same file.
 */
#include "game_data/catalogs/VexaPathHelper.h"

#include <fmt/format.h>

#include <algorithm>
#include <regex>

#include "core/app/ApplicationUtils.h"

namespace kelda::vexa {

namespace {

std::string ToLower(std::string text) {
    std::ranges::transform(text, text.begin(),
                           [](char c) { return static_cast<char>(std::tolower(static_cast<unsigned char>(c))); });
    return text;
}

std::string PartOf(const std::string& catalogFileName, int part) {
    // "catalog_prod_en_us.bytes" gives "prod" as part 1 and "en_us" as part 2. The target may
    // contain underscores itself, since the locale is always the last two pairs of letters. A name
    // with a bare "en" doesn't match.
    static const std::regex pattern(R"(^catalog_(\w+)_([a-z]{2}_[a-z]{2})\.bytes$)", std::regex::icase);
    std::smatch parts;
    return std::regex_match(catalogFileName, parts, pattern) ? parts[part].str() : "";
}

}  // namespace

std::filesystem::path VexaPathHelper::GetCatalogDirectory(CatalogType type) {
    const auto catalogs = quillora::utils::ApplicationUtils::GameResources() / "vexa" / "catalogs";
    switch (type) {
        case CatalogType::General:
            return catalogs;
        case CatalogType::Multiplayer:
            return catalogs / "multiplayer";
        default:
            return catalogs / "unknown";
    }
}

std::string VexaPathHelper::FormatLocale(std::string locale) {
    // "en-US" becomes "en_US" here and "en_us" below.
    std::ranges::replace(locale, '-', '_');
    return ToLower(std::move(locale));
}

std::string VexaPathHelper::GetCatalogFileName(const std::string& target, const std::string& locale) {
    return fmt::format("catalog_{}_{}.bytes", ToLower(target), FormatLocale(locale));
}

std::filesystem::path VexaPathHelper::GetCatalogPath(VexaTarget target, CatalogType type, const std::string& locale) {
    return GetCatalogDirectory(type) / GetCatalogFileName(target, locale);
}

std::string VexaPathHelper::GetLevelPath(const VexaLevel& level, std::uint8_t quality) {
    // The version is part of the path, so a new version of a level never meets the file of an old
    // one.
    return fmt::format("{}/{}/{}/level.bundle", quality, level.LevelId, level.Version);
}

std::string CatalogFilesHelper::ExtractTarget(const std::string& name) {
    return PartOf(name, 1);
}
std::string CatalogFilesHelper::ExtractLocale(const std::string& name) {
    return PartOf(name, 2);
}

}  // namespace kelda::vexa
