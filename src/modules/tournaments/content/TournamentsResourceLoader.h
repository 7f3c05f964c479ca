#pragma once

#include "engine/assets/Bundle.h"
#include "modules/tournaments/Constants.h"
#include "modules/tournaments/content/TournamentsBundleData.h"
#include "modules/tournaments/data/Files.h"
#include "net/resources/ResourcesProvider.h"

namespace quillora::tournaments {

/// Fetches what a tournament shows, and has it at hand while that tournament is on: at first only as bytes, as nothing
/// is shown before the start.
class TournamentsResourceLoader : public engine::Tracked {
public:
    TournamentsResourceLoader(qgas::ResourcesProvider& resources, const TournamentsFiles& files,
                              const std::string& appVersion, std::string bannerType);

    /// Calls back once the bytes are there. Nothing while another download runs, and no call after a failure: whoever
    /// wants it asks again.
    void DownloadTournamentResources(const std::string& resourceId, const std::string& tournamentName,
                                     std::function<void()> onSuccess);
    /// From the bytes. False when they are missing or bad; then they are forgotten, and fetched anew the next time.
    bool LoadBundleData(const std::string& tournamentName);
    bool HasBytes() const { return !_bytes.empty(); }

    /// None before it is loaded.
    TournamentsBundleData* CurrentBundleData() const { return _current.get(); }
    /// It has come, or is about to go.
    engine::Event<TournamentsBundleData&> Loaded, Unloading;
    void ClearAllData();

    /// By its type; none, with one report in a run, when the content lacks it.
    engine::Ref<engine::Template> LoadBannerPrefab(const std::string& type, const engine::TypeInfo& banner);
    /// None without a promotion.
    engine::Ref<engine::Sprite> LoadPromoWidgetSprite(bool isArabic);

private:
    void Drop(const std::string& resourceId);
    void InvalidateResourcesFromOldVersion(const std::string& appVersion);
    void ReportBanner(modules::FailureReason reason, const std::string& message);

    qgas::ResourcesProvider& _resources;
    const FilePtr<CachedResourcesData> _cached;
    const std::string _bannerType;

    std::string _loadingResourceId;  ///< while it is downloaded
    std::string _resourceId;         ///< of the bytes, also once they are loaded
    Bytes _bytes;
    std::unique_ptr<engine::Bundle> _bundle;
    engine::Ref<TournamentsBundleData> _current;
    std::set<modules::FailureReason> _reported;

    REFLECT(TournamentsResourceLoader, (engine::Tracked))
};

}  // namespace quillora::tournaments
