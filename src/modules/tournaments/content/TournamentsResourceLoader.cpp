/*
 * Takes a tournament's content from download to display in two steps: DownloadTournamentResources
 * keeps the raw bytes, and LoadBundleData later turns them into a bundle with a checked record,
 * from which banners and promotion pictures are taken. The id of the running download ties a late
 * callback to the request that still matters; ClearAllData empties it to disown that download.
 * Content that turns out bad is invalidated in the resource provider and struck from the list of
 * cached ids, so that the next attempt fetches it anew.
 */
#include "modules/tournaments/content/TournamentsResourceLoader.h"

#include "engine/app/Application.h"
#include "engine/base/WhileAlive.h"
#include "modules/tournaments/TournamentsAnalytics.h"

namespace quillora::tournaments {

TournamentsResourceLoader::TournamentsResourceLoader(qgas::ResourcesProvider& resources, const TournamentsFiles& files,
                                                     const std::string& appVersion, std::string bannerType)
    : _resources(resources), _cached(files.CachedResources()), _bannerType(std::move(bannerType)) {
    InvalidateResourcesFromOldVersion(appVersion);
}

void TournamentsResourceLoader::InvalidateResourcesFromOldVersion(const std::string& appVersion) {
    CachedResourcesData& cached = _cached->Data();
    if (cached.CachedAppVersion == appVersion) return;
    for (const std::string& id : cached.CachedResources) _resources.InvalidateResource(id);
    // Stores the new version with an empty list, so the next start with this version returns early
    // above.
    cached = {appVersion, {}};
    _cached->WriteAsync();
}

void TournamentsResourceLoader::DownloadTournamentResources(const std::string& resourceId,
                                                            const std::string& tournamentName,
                                                            std::function<void()> onSuccess) {
    if (!_loadingResourceId.empty()) return;
    // Reported before the loading id is set, so an empty id doesn't block later downloads.
    if (resourceId.empty()) return TournamentsAnalytics::DownLoadError(tournamentName, "");
    _loadingResourceId = resourceId;
    const auto onBytes = [=, this](const Bytes& bytes) {
        // The download was disowned in the meantime. If the same id was requested twice around a
        // ClearAllData, the first callback delivers the bytes and the second ends up here; the
        // comparison with _resourceId then keeps the resource in use from being dropped.
        if (_loadingResourceId != resourceId) {
            // Its tournament is gone, but the next one may show the same.
            if (_resourceId != resourceId) Drop(resourceId);
            return;
        }
        // Cleared before the outcome is handled, so that onSuccess may start another download and
        // empty bytes don't block the next attempt.
        _loadingResourceId.clear();
        if (bytes.empty()) {
            TournamentsAnalytics::ContentError(tournamentName);
            return Drop(resourceId);
        }
        auto& ids = _cached->Data().CachedResources;
        // Each id is listed once, however often it is downloaded; the list tells what to
        // invalidate after a change of version.
        if (std::ranges::find(ids, resourceId) == ids.end()) {
            ids.push_back(resourceId);
            _cached->WriteAsync();
        }
        _resourceId = resourceId;
        _bytes = bytes;
        onSuccess();
    };
    _resources.GetResourceAsBytesArray(resourceId, engine::whileAlive(this, onBytes),
                                       engine::whileAlive(this, [=, this] {
                                           TournamentsAnalytics::DownLoadError(tournamentName, "");
                                           // A late failure of a disowned download must not end
                                           // the one that has replaced it.
                                           if (_loadingResourceId == resourceId) _loadingResourceId.clear();
                                       }));
}

bool TournamentsResourceLoader::LoadBundleData(const std::string& tournamentName) {
    if (_bytes.empty()) return false;
    try {
        // The bytes are moved out, so HasBytes is false from here on, and a second call without a
        // new download returns false.
        _bundle = engine::Bundle::fromMemory(std::exchange(_bytes, {}));
        _current = dynamic_cast<TournamentsBundleData*>(
            _bundle->find(TournamentsBundleData::Name, engine::typeOf<TournamentsBundleData>()));
    } catch (const std::exception& error) {
        engine::Log::warning(error.what());
    }
    if (_current && _current->IsValid(_bannerType)) {
        Loaded.raise(*_current);
        return true;
    }
    TournamentsAnalytics::ContentError(tournamentName);
    // The record was found in the bundle, so the reference to it goes first.
    _current = nullptr;
    _bundle.reset();
    Drop(_resourceId);
    return false;
}

void TournamentsResourceLoader::ClearAllData() {
    // Raised while the record and its bundle still exist, so that listeners can let go of what
    // they took from it.
    if (_current) Unloading.raise(*_current);
    _current = nullptr;
    // Makes the callback of a running download take its outdated branch instead of storing bytes.
    _loadingResourceId.clear();
    _resourceId.clear();
    _bytes.clear();
    // What is on the screen stays until it is gone from there.
    if (_bundle) engine::app().assets().adopt(std::move(_bundle));
}

void TournamentsResourceLoader::Drop(const std::string& resourceId) {
    _resources.InvalidateResource(resourceId);
    // The file is written just when the id was really listed.
    if (std::erase(_cached->Data().CachedResources, resourceId) > 0) _cached->WriteAsync();
}

engine::Ref<engine::Template> TournamentsResourceLoader::LoadBannerPrefab(const std::string& type,
                                                                          const engine::TypeInfo& banner) {
    if (!_current) return nullptr;
    const auto found = std::ranges::find_if(
        _current->Banners, [&](const auto& each) { return each.IsValid() && each.BannerType == type; });
    if (found == _current->Banners.end()) {
        ReportBanner(modules::FailureReason::no_data,
                     (_current->Banners.empty() ? "TryGetBannerPath - banners list in bundle data is null or empty. "
                                                : "TryGetBannerPath - can't find banner settings in bundle data. ") +
                         ("Required banner type " + type));
        return nullptr;
    }
    auto* prefab =
        dynamic_cast<engine::Template*>(_bundle->find(found->BannerPath, engine::typeOf<engine::Template>()));
    // The path may lead to nothing or to another kind of asset, which the cast turns into null, or
    // to a template without the wanted view; these cases share one report.
    if (prefab && prefab->has(banner)) return prefab;
    ReportBanner(modules::FailureReason::no_file, "Banner loaded from bundle is null. Required banner type " + type);
    return nullptr;
}

void TournamentsResourceLoader::ReportBanner(modules::FailureReason reason, const std::string& message) {
    // The set lets each reason through once for this loader, so a missing entry and a missing
    // template can both be reported, but repeated lookups stay silent.
    if (_reported.insert(reason).second)
        Module.ReportFailure("TournamentsUiController", reason, "TournamentsBannerView", message);
}

engine::Ref<engine::Sprite> TournamentsResourceLoader::LoadPromoWidgetSprite(bool isArabic) {
    // A current record implies a bundle, as LoadBundleData sets both and they are cleared
    // together.
    if (!_current || !_current->PromoWidgetScriptable) return nullptr;
    const TournamentsPromoWidgetScriptable& promo = *_current->PromoWidgetScriptable;
    return dynamic_cast<engine::Sprite*>(
        _bundle->find(isArabic ? promo.SpriteArabicPath : promo.SpritePath, engine::typeOf<engine::Sprite>()));
}

}  // namespace quillora::tournaments
