/*
 * Fetches, activates and searches the level catalogs of CatalogType::Multiplayer, one per locale,
 * on top of a shared catalog data provider that holds them. A catalog goes through two steps: a
 * fetch downloads it, and an update makes it the one that lookups read. Lookups therefore see a
 * downloaded catalog only after UpdateCatalog, UpdateCatalogs or a fetch with autoUpdate. Nothing
 * is cached here, so the locale adapter is asked for the player's language at each call that needs
 * it.
 */
#include "app/modules/multiplayer/MultiplayerContentProvider.h"

#include "net/Call.h"

namespace quillora::app {

using kelda::vexa::CatalogType;
using kelda::vexa::VexaLevel;

MultiplayerContentProvider::MultiplayerContentProvider(
    engine::Ref<kelda::vexa::VexaCatalogDataProvider> catalogs,
    engine::Ref<kelda::vexa::VexaLevelsDataLoader> levelsLoader,
    engine::Ref<multiplayer::IMultiplayerLocaleAdapter> localeAdapter,
    engine::Ref<shell::LocaleProvider> localeProvider)
    : _vexaCatalogDataProvider(std::move(catalogs)),
      _vexaLevelsDataLoader(std::move(levelsLoader)),
      _multiplayerLocaleAdapter(std::move(localeAdapter)),
      _localeProvider(std::move(localeProvider)) {}

void MultiplayerContentProvider::Subscribe() {
    // The new locale in the event is ignored: the fetch covers all locales enabled for
    // multiplayer, so it doesn't depend on which one was chosen.
    _multiplayerLocaleAdapter->LocaleChangeEvent.subscribe(this, [this](const std::string&) { FetchRemoteCatalogs(); });
}

std::vector<std::string> MultiplayerContentProvider::Locales() const {
    std::vector<std::string> codes;
    for (const auto& locale : _localeProvider->SupportedLocales())
        if (locale->IsMultiplayerEnabled) codes.push_back(locale->Code);
    return codes;
}

void MultiplayerContentProvider::FetchRemoteCatalogs() {
    for (const std::string& locale : Locales())
        _vexaCatalogDataProvider->FetchRemoteCatalog(CatalogType::Multiplayer, locale);
}

void MultiplayerContentProvider::FetchRemoteCatalog(bool autoUpdate, const std::string& locale,
                                                    std::function<void(bool)> callback) {
    // Resolved once and captured by value, so that the catalog updated in the answer is the one
    // that was requested, even if the player changes language while the download runs.
    const std::string code = locale.empty() ? _multiplayerLocaleAdapter->Locale() : locale;
    _vexaCatalogDataProvider->FetchRemoteCatalog(CatalogType::Multiplayer, code,
                                                 [this, autoUpdate, code, callback](const auto& result) {
                                                     // The update comes before the callback, so a
                                                     // callback that looks up a level at once already
                                                     // finds the new catalog. Without autoUpdate the
                                                     // callback still hears true, but lookups go on
                                                     // reading the old one.
                                                     if (result.IsNewCatalogDownloaded && autoUpdate)
                                                         UpdateCatalog(code);
                                                     net::Call(callback, result.IsNewCatalogDownloaded);
                                                 });
}

void MultiplayerContentProvider::UpdateCatalog(const std::string& locale) {
    _vexaCatalogDataProvider->UpdateLocalCatalog(CatalogType::Multiplayer,
                                                 locale.empty() ? _multiplayerLocaleAdapter->Locale() : locale);
}

void MultiplayerContentProvider::UpdateCatalogs() {
    for (const std::string& locale : Locales()) UpdateCatalog(locale);
}

void MultiplayerContentProvider::LoadLevelsInExistingCatalogs() {
    // The highest 32-bit number stands in for "no limit" on how many levels are loaded.
    _vexaLevelsDataLoader->LoadLevelsFromCatalog(GetCatalog(_multiplayerLocaleAdapter->Locale()),
                                                 std::numeric_limits<std::int32_t>::max());
}

const MultiplayerContentProvider::Catalog* MultiplayerContentProvider::GetCatalog(const std::string& locale) const {
    return _vexaCatalogDataProvider->GetCatalog(CatalogType::Multiplayer, locale);
}

std::optional<MultiplayerContentProvider::FoundLevel> MultiplayerContentProvider::FindLevelById(
    std::uint32_t levelId) const {
    // The player's own language goes first, so a level listed in several catalogs is played in
    // that one. The loop below then takes the others in the order in which the provider stores
    // them.
    if (const auto found = FindLevelById(_multiplayerLocaleAdapter->Locale(), levelId)) return found;
    for (const auto& [locale, stored] : *_vexaCatalogDataProvider->GetCatalogs(CatalogType::Multiplayer))
        if (const auto found = FindLevelById(locale, levelId)) return found;
    return {};
}

std::optional<MultiplayerContentProvider::FoundLevel> MultiplayerContentProvider::FindLevelById(
    const std::string& locale, std::uint32_t levelId) const {
    const Catalog* catalog = GetCatalog(locale);
    if (!catalog) return {};
    const auto& levels = catalog->VexaContentLevels.Sequence;
    const auto level = std::ranges::find(levels, levelId, &VexaLevel::LevelId);
    // The level is copied into the result, while the catalog is only pointed to and stays the
    // provider's.
    return level == levels.end() ? std::nullopt : std::optional(FoundLevel{*level, locale, catalog});
}

const MultiplayerContentProvider::Catalog* MultiplayerContentProvider::FindLevelCatalog(const std::string& locale,
                                                                                        const VexaLevel& level) const {
    const auto found = FindLevelById(locale, level.LevelId);
    // With version 3 in the catalog and version 2 asked for, the level is found by its id but the
    // answer is still nullptr.
    return found && found->Level.Version == level.Version ? found->Catalog : nullptr;
}

int MultiplayerContentProvider::GetLevelNumber(const std::string& locale, std::uint32_t levelId) const {
    const Catalog* catalog = GetCatalog(locale);
    if (!catalog) return -1;
    const auto& levels = catalog->VexaContentLevels.Sequence;
    const auto found = std::ranges::find(levels, levelId, &VexaLevel::LevelId);
    // The index counts from 0 and the number from 1: the first level gives 0 + 1 = 1, the third 2
    // + 1 = 3.
    return found == levels.end() ? -1 : static_cast<int>(found - levels.begin()) + 1;
}

}  // namespace quillora::app
