/*
 * Keeps the catalogs in use in one stored record and decides when a built-in or downloaded one
 * replaces an entry. At start each supported locale without a general catalog gets the built-in
 * one. Downloads go through the loader, which leaves them in files; an update reads such a file,
 * puts the catalog into the record, writes the record and then raises `OnDataUpdate`. The wrapper
 * and the loader exist only after `OnInitialize`, so the methods that use them must not be called
 * earlier.
 */
#include "game_data/catalogs/VexaCatalogDataProvider.h"

#include "core/di/ProjectContext.h"
#include "engine/assets/Assets.h"
#include "engine/platform/Files.h"
#include "game/model/analytics/GameHandledException.h"
#include "game_data/catalogs/CatalogAnalytics.h"

namespace kelda::vexa {

using quillora::core::ProjectContext;
using quillora::platform::HandledExceptionReason;
using quillora::platform::QuilloraAnalytics;

namespace {

void Report(HandledExceptionReason reason, const std::string& message) {
    QuilloraAnalytics::GameHandledException("VexaCatalogDataProvider", reason, {}, message);
}

/// A file that could be read is deleted, whatever it holds. Throws with the reason when it gives no catalog.
VexaRegularCatalogServerData TakeCatalogFromFile(const std::filesystem::path& path) {
    // Read first, then deleted: once the file is gone, `UpdatePendingCatalogs` drops its entry, so
    // a file with broken content is tried only once.
    const auto bytes = engine::loadFile(path);
    // With an error code a failed removal doesn't throw, and the catalog that was read is still
    // used. The entry then stays pending and is applied again at the next update.
    std::error_code ignored;
    std::filesystem::remove(path, ignored);
    return *quillora::storage::GeneratedContainer<VexaRegularCatalogServerData>::DeserializeContainer(bytes);
}

}  // namespace

VexaCatalogDataProvider::VexaCatalogDataProvider(engine::Ref<IVexaNetworkConfig> networkConfig,
                                                 engine::Ref<DefaultCatalogsCollection> builtInCatalogs)
    : _networkConfig(std::move(networkConfig)), _builtInCatalogs(std::move(builtInCatalogs)) {
    // The constructor of the loader, which `OnInitialize` creates, also takes these three from
    // `ProjectContext`.
    DependOn<quillora::platform::INimboAbController, quillora::game::ILocaleProvider,
             quillora::platform::INimboAppController>();
}

// One record in the general directory holds the multiplayer catalogs too.
std::shared_ptr<CatalogsStorageDataWrapper> VexaCatalogDataProvider::CreateDataWrapper(
    const quillora::storage::LocalStorage& storage) {
    return storage.CreateDataWrapper<CatalogsStorageDataWrapper>(
        VexaPathHelper::GetCatalogDirectory(CatalogType::General), VexaPathHelper::CatalogsStorageFileName);
}

void VexaCatalogDataProvider::OnInitialize() {
    _wrapper = CreateDataWrapper(*ProjectContext::GetInstance<quillora::storage::LocalStorage>());
    _abController = ProjectContext::GetInstance<quillora::platform::INimboAbController>();
    // The loader keeps plain references to this object and to the network config. It asks back for
    // etags, which are read from `_wrapper`, so the wrapper is set first.
    _loader = std::make_unique<VexaRemoteCatalogLoader>(*this, *_networkConfig);
    // Only gaps are filled: an entry from an earlier run stays, whether it was built in or
    // downloaded.
    for (const auto& locale : ProjectContext::GetInstance<quillora::game::ILocaleProvider>()->SupportedLocaleCodes())
        if (!GetCatalog(CatalogType::General, locale)) ApplyDefaultCatalog(CatalogType::General, locale);
    WriteCatalogsData();
    SetInitialized();
}

// Points into the wrapper's own data, so changes made through it are what the next `Write` stores.
// Null for `None` and `DailyChallenges`.
StoredCatalogs* VexaCatalogDataProvider::Catalogs(CatalogType type) const {
    switch (type) {
        case CatalogType::General:
            return &_wrapper->Data().Catalogs;
        case CatalogType::Multiplayer:
            return &_wrapper->Data().MultiplayerCatalogs;
        default:
            return nullptr;
    }
}

const StoredCatalogs* VexaCatalogDataProvider::GetCatalogs(CatalogType type) const {
    return Catalogs(type);
}

const VexaRegularCatalogServerData* VexaCatalogDataProvider::GetCatalog(CatalogType type,
                                                                        const std::string& locale) const {
    const auto* catalogs = Catalogs(type);
    const auto* found = catalogs ? catalogs->find(locale) : nullptr;
    return found ? &found->Catalog : nullptr;
}

// Also empty when the locale has no entry or the type isn't kept.
std::string VexaCatalogDataProvider::GetEtagOfSavedCatalog(CatalogType type, const std::string& locale) const {
    const auto* catalogs = Catalogs(type);
    const auto* found = catalogs ? catalogs->find(locale) : nullptr;
    return found ? found->Etag : "";
}

std::optional<VexaRegularCatalogServerData> VexaCatalogDataProvider::ReadBuiltInCatalog(
    CatalogType type, const std::string& locale) const {
    // The choice depends on the test groups of this moment, so a later call can give another
    // catalog for the same locale.
    const auto* builtIn = _builtInCatalogs->Get(type, locale, _abController->ActualGroups());
    const auto file = builtIn ? engine::app().assets().files().read(builtIn->Catalog) : std::nullopt;
    std::optional<VexaRegularCatalogServerData> catalog;
    if (file)
        VexaSerializer::TryDeserialize(*file, catalog);
    else
        Report(HandledExceptionReason::no_data, "Failed to find default catalog for locale: '" + locale + "'");
    return catalog;
}

// The type must be one that `Catalogs` keeps, as the pointer is used unchecked; the callers here
// see to that.
void VexaCatalogDataProvider::ApplyDefaultCatalog(CatalogType type, const std::string& locale) {
    auto catalog = ReadBuiltInCatalog(type, locale);
    // Without a built-in catalog the present entry stays as it is.
    if (!catalog) return;
    (*Catalogs(type))[locale] = {"", std::move(*catalog), false};
    WriteCatalogsData();
}

// Downloads of every type are applied first, which sets `RemoteCatalog` on their entries. The
// built-in catalogs are then chosen anew only for the entries of `type` that still have it false.
void VexaCatalogDataProvider::UpdateLocalCatalogs(CatalogType type) {
    ApplyPendingCatalogs([](const auto&) { return true; });
    // Gathered beforehand because `ApplyDefaultCatalog` assigns into the dictionary that the loop
    // walks through.
    std::vector<std::string> builtIn;
    if (const auto* catalogs = Catalogs(type))
        for (const auto& [locale, stored] : *catalogs)
            if (!stored.RemoteCatalog) builtIn.push_back(locale);
    for (const auto& locale : builtIn) ApplyDefaultCatalog(type, locale);
}

void VexaCatalogDataProvider::UpdateLocalCatalog(CatalogType type, const std::string& locale) {
    ApplyPendingCatalogs([&](const auto& pending) { return pending.IsFor(type, locale); });
}

void VexaCatalogDataProvider::ApplyPendingCatalogs(const std::function<bool(const VexaPendingCatalog&)>& isWanted) {
    // A copy on purpose of `auto`: applying raises `OnDataUpdate`, and a handler that fetches or
    // updates catalogs could change the loader's list during the loop.
    const auto pendingCatalogs = _loader->PendingCatalogs();
    for (const auto& pending : pendingCatalogs)
        if (isWanted(pending)) ApplyDownloadedCatalog(pending);
    // Entries whose files were just taken go; those that weren't wanted still have their files and
    // wait on.
    _loader->UpdatePendingCatalogs();
}

void VexaCatalogDataProvider::ApplyDownloadedCatalog(const VexaPendingCatalog& pending) {
    const auto& locale = pending.Locale;
    VexaRegularCatalogServerData catalog;
    try {
        catalog =
            TakeCatalogFromFile(VexaPathHelper::GetCatalogPath(_networkConfig->Target(), pending.CatalogType, locale));
    } catch (const std::exception& error) {
        // The entry in use and its etag are left alone, so the game keeps its former catalog.
        return Report(
            HandledExceptionReason::parse_error,
            fmt::format("Locale: {}. Exception: {}", locale, quillora::game::GetExceptionSummary(error, 128)));
    }
    auto* catalogs = Catalogs(pending.CatalogType);
    // A catalog without levels never replaces one in use, though its file is already deleted.
    if (!catalogs || catalog.VexaContentLevels.Sequence.empty()) return;
    (*catalogs)[locale] = {pending.Etag, std::move(catalog), true};
    // What couldn't be saved isn't kept as downloaded if a built-in catalog can take its place.
    // That one has an empty etag, so the next request no longer names the catalog that failed to
    // be stored.
    if (!WriteCatalogsData()) return ApplyDefaultCatalog(pending.CatalogType, locale);
    SendLevelsUpdateCompleted(locale);
}

// Listeners are told only after a successful write; after a failed one the data in memory may
// differ from what is stored.
bool VexaCatalogDataProvider::WriteCatalogsData() {
    const bool isWritten = _wrapper->Write().IsSuccess();
    if (isWritten) OnDataUpdate.raise();
    return isWritten;
}

}  // namespace kelda::vexa
