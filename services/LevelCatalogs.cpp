/*
 * Reads the catalog of levels for a language, fits it to this server and serves the files that it
 * leads to. Renewals raise the versions in the catalog without any new files, and the file lookup
 * makes up for that by going back to older version folders. The catalog for friends is a thinned
 * copy of the same data and passes through the same steps.
 */
#include "services/LevelCatalogs.h"

#include <charconv>

#include "services/Bodies.h"

namespace services {

namespace {

using Catalog = kelda::vexa::VexaRegularCatalogServerData;
using CatalogFile = quillora::storage::GeneratedContainer<Catalog>;

/// "en-US" is "en_us" there.
std::string fileNameOf(std::string locale) {
    for (char& c : locale) c = c == '-' ? '_' : static_cast<char>(std::tolower(c));
    return "catalogs/catalog_prod_" + locale + ".bytes";
}

std::optional<Catalog> readCatalog(const Content& content, const std::string& locale) {
    const auto file = content.read(fileNameOf(locale));
    // Empty when there is no such file, which callers have to check.
    return file ? CatalogFile::DeserializeContainer(std::as_bytes(std::span(*file))) : std::nullopt;
}

}  // namespace

Catalog friendsCatalog(const Content& content, const std::string& locale) {
    constexpr std::size_t EveryNth = 5;
    auto catalog = readCatalog(content, locale);
    if (!catalog) return {};
    // Takes only the levels out; the catalog's other fields stay for the result.
    const auto all = std::exchange(catalog->VexaContentLevels.Sequence, {});
    // Starts in the middle: of 20 levels those at 10 and 15 remain.
    for (std::size_t i = all.size() / 2; i < all.size(); i += EveryNth)
        catalog->VexaContentLevels.Sequence.push_back(all[i]);
    return *catalog;
}

HttpAnswer answerCatalog(const Content& content, const HttpRequest& request, const Hosts& hosts, int renewals) {
    const std::string locale(request.header("Accept-Language"));
    // Read for friends too, so that an unknown language is a 404 there as well and not an empty
    // catalog.
    auto found = readCatalog(content, locale);
    if (!found) return {.status = 404};
    Catalog catalog = request.path.ends_with("/multiplayer") ? friendsCatalog(content, locale) : std::move(*found);
    for (const std::string& host : hosts) catalog.CdnData.CdnCollection.push_back(host + "/levels/");
    for (auto& level : catalog.VexaContentLevels.Sequence) level.Version += renewals;
    // The tag is made last, from the raised versions and the hosts, so a client's old tag no
    // longer fits after a renewal of its levels.
    return answerUnlessKnown(request, catalog);
}

HttpAnswer answerFile(const Content& content, const std::string& name, int renewals) {
    if (const auto file = content.read(name)) return {.body = *file};
    // "levels/<quality>/<id>/<version>/level.bundle": newer versions have the content of the one that there is.
    const std::filesystem::path path(name);
    const std::string folder = path.parent_path().filename();
    std::uint32_t version = 0;
    std::from_chars(folder.data(), folder.data() + folder.size(), version);
    // Writing the number back must give the same text. That rules out "007", "12a" and names
    // without a number, for which the version stays 0.
    if (name.starts_with("levels/") && std::to_string(version) == folder)
        for (int i = 1; i <= renewals; ++i)
            if (const auto file =
                    content.read(path.parent_path().parent_path() / std::to_string(version - i) / path.filename()))
                return {.body = *file};
    return {.status = 404, .body = "There is no " + name};
}

}  // namespace services
