#pragma once

#include <functional>

#include "engine/base/Event.h"
#include "engine/motion/Routine.h"
#include "modules/awards/Analytics.h"
#include "modules/awards/AwardsManagerSettings.h"
#include "modules/awards/AwardsManagerSetup.h"
#include "modules/awards/LegacyAwards.h"
#include "modules/common/pictures/PictureLease.h"
#include "storage/Bytes.h"

namespace engine {
class Label;
}
namespace quillora::ui {
struct ToastControllerSettings;
}

namespace quillora::awards {

class AwardPictures;
class AwardsBackendController;
class AwardsDataManager;
class AwardsMetaManager;
class AwardsMigrator;
class UserAwardsManager;
struct UserAwardsResponseAwardModel;
struct UserClaimedAwardModel;

/// The trophy room, and the one way to it: other modules claim awards here, the screen reads them. Subscribe as you
/// like, then `Init` once; everything else needs that.
class AwardsManager : public engine::Tracked {
public:
    /// The names are keys of texts, or their beginnings.
    enum class AmLocalizationKeys {
        awards_tab_,
        month_full_,
        month_short_,
        awards_challenges_progress,
        awards_date_mask,
        um_awards_dc_completed,
        um_awards_toast_network_no_title,
        um_awards_toast_network_no_desc,
        um_awards_toast_network_bad_title,
        um_awards_toast_network_bad_desc,
        tournaments_award_key
    };

    AwardsManager();
    ~AwardsManager() override;
    /// The one that was made last; none before.
    static engine::Ref<AwardsManager> Instance() { return _Instance; }

    void Init(AwardsManagerSetup setup, engine::Ref<AwardsManagerSettings> settings);
    bool IsInitialized() const { return _isInitialized; }
    /// Data of the older format has been converted.
    bool DataActualized() const { return _dataActualized; }

    const AwardsManagerSettings& Settings() const { return *_settings; }
    bool ShowProgressOnZero() const { return _settings->ShowProgressOnZero(); }
    localization::LocalizationControllerBase& Localization() const;
    platform::INimboAppController& AppController() const;
    IAwardsAdapterSounds& Sounds() const { return *_setup.AwardsAdapterSounds; }
    IAwardsAdapterChallenges& AdapterChallenges() const { return *_setup.AdapterChallenges; }
    awards::AwardsMetaManager& AwardsMetaManager() const { return *_metaManager; }
    AwardsDataManager& DataManager() const { return *_dataManager; }
    AwardsBackendController& AwardsBackend() const { return *_backend; }
    awards::UserAwardsManager& UserAwardsManager() const { return *_userAwardsManager; }
    AwardsMigrator& Migrator() const { return *_migrator; }
    AwardPictures& Pictures() const { return *_pictures; }

    // Claims. Each saves, and posts what needs synchronising. A cup is added once; a medal is claimed again only with
    // more parameters.
    /// As not watched, whatever the claim says.
    void ClaimAward(const ClaimAwardModel& claim);
    /// True when an award was added or changed.
    bool ClaimAwards(const std::vector<ClaimAwardModel>& claims, bool save);
    /// A cup is earned when its two values are equal, and then stays as it is.
    void SetChallengeAwardValues(const ChallengeAwardValueModel& value) { SetChallengeAwardsValues({value}); }
    void SetChallengeAwardsValues(const std::vector<ChallengeAwardValueModel>& values);
    /// Deletes the module's files and keys; the awards in memory stay.
    void Clear();
    void RemoveAwards(const std::function<void()>& onComplete = nullptr);

    // The catalog.
    bool IsCatalogDownloaded() const;
    /// Only while there is none.
    void UpdateAwardsCatalog();
    void ShowChallengesAwardsRetry() { OnShowChallengesAwardsRetry.raise(); }
    /// Of a cup; -1 when the catalog doesn't say.
    int GetMonthParam(std::uint32_t awardId) const;
    int GetYearParam(std::uint32_t awardId) const;
    static AwardType GetAwardType(std::string_view catalogType);

    // Pictures. One callback is called once, perhaps at once. The picture stays for as long as its lease is kept.
    void ProvideSprite(std::uint32_t awardId, AwardResourceType type,
                       std::function<void(modules::PictureLease)> onSuccess, std::function<void()> onFailed = nullptr);
    /// A failure raises `AwardLoadFail` and gives an empty lease.
    void GetAwardSpriteAsync(AwardPtr award, AwardResourceType type,
                             std::function<void(const AwardPtr&, modules::PictureLease)> callback);
    /// Downloads it for later.
    void CacheSprite(std::uint32_t awardId, AwardResourceType type);
    static void ReleaseSprite(modules::PictureLease& picture) { picture.Release(); }

    // What the tabs show: the awards that the catalog describes, and of each of its sets the weightiest.
    std::vector<AwardPtr> GetAwards(AwardsTabType tab) const;
    std::vector<CupPtr> GetChallengesAwards() const;
    std::vector<MedalPtr> GetEventsAwards() const;
    /// The newest year first, and in it the newest medal.
    Dictionary<int, std::vector<MedalPtr>> GetCollectedEventAwardsByYears() const;
    bool HasCollectedDailyChallengesAwards() const;
    bool HasCollectedEventAwards() const;
    /// Earned ones, also those that a weightier one hides.
    int GetAwardsCountByType(std::string_view catalogType) const;
    int GetAwardsCountByType(AwardBackendType type) const { return GetAwardsCountByType(engine::enumName(type)); }
    int GetUnwatchedCountByTab(AwardsTabType tab) const;
    int GetTotalUnwatched() const;
    void SetTabWatched(AwardsTabType tab);
    /// Brings the stored total up to date; a change is saved and told unless that is disabled.
    void CheckUnwatched(bool disableNotify = false);
    ActiveOptions GetOptions() const;
    void SetOptions(ActiveOptions options);
    std::vector<AwardsTabType> GetAllTabs() const;
    /// With their unwatched counts, in the order of the tabs.
    Dictionary<AwardsTabType, int> GetAllTabsWithCount() const;
    Dictionary<AwardsTabType, int> GetAllTabsWithCount(std::vector<AwardsTabType>& tabs) const;

    // Texts, shaped for languages from right to left unless it says otherwise.
    bool IsArabic() const;
    std::string ArabicFix(std::string_view text) const;
    std::string GetLocalization(AmLocalizationKeys key) const;
    std::string GetLocalizedRetryTitle(bool offline) const;
    std::string GetLocalizedRetryDescription(bool offline) const;
    std::string GetDcCompleted() const;
    std::string GetProgressTextLocalized(int current, int required) const;
    std::string GetProgressTextLocalized(const AwardChallengeModel& cup) const;
    std::string GetMonthLocalized(int month, bool full, bool fix = true) const;
    std::string GetNewDateLocalized(int day, int month, int year) const;  ///< not shaped
    std::string GetCollectedDateTextLocalized(std::uint64_t seconds) const;
    std::string GetAwardLocalized(const AbstractAwardModel& award) const;
    std::string GetLocalizedTab(AwardsTabType tab) const;
    std::string GetYearLocalized(std::string_view year) const { return ArabicFix(year); }
    std::string LocalizeSectionHeader(std::string_view key) const;  ///< not shaped
    void ConfigureToastTexts(ui::ToastControllerSettings& toastSettings, Analytics::ToastType& toastType) const;
    /// Puts the label's lines in their order, and answers its height at the width.
    float FixMultilineTextExtended(engine::Label& label, float width) const;

    // For a host that keeps a save of its own.
    /// The earned awards; none before `Init` or when that fails.
    std::optional<Bytes> GetSyncData() const;
    /// False when the bytes are no snapshot, or the data isn't actualized yet.
    bool SetSyncData(std::span<const std::byte> snapshot);
    /// Adds medals of the older format, and has them converted. Times are the digits yyyyMMddHHmmss.
    void MigrateSyncEventAwardsData(const Dictionary<std::string, std::int64_t>& receivedById);
    void MigrateSyncEventAwardsData(const std::vector<AwardEvent>& medals);
    static std::optional<std::vector<AwardEvent>> GetLegacyAwards(const data_management::IDataProvider* provider);
    static void SetLegacyAwards(data_management::IDataProvider* provider, const std::vector<AwardEvent>& medals);

    engine::Event<> OnInitialized;
    /// Once, perhaps within `Init`; never in a run whose migration request fails.
    engine::Event<> OnDataActualized;
    /// With the success of each attempt, until the service has once answered "not modified".
    engine::Event<bool> OnCatalogUpdated;
    engine::Event<> OnShowChallengesAwardsRetry;
    engine::Event<> AwardsCountChanged, UnwatchedCountChanged;
    engine::Event<AwardType, std::uint32_t> AwardLoadFail;

protected:
    virtual void OnAwardsCountChanged() { AwardsCountChanged.raise(); }

private:
    using AwardsById = Dictionary<std::uint32_t, AwardPtr>;

    AwardsDataModel& Data() const;
    void HandleMigrationCompleted(bool anyAwardMigrated);
    void SaveChangedAwards();
    /// Those that need it; the service's answer takes that mark away.
    void Post(const std::vector<AwardPtr>& awards, std::function<void()> onConfirmed = nullptr);
    void OnSuccessPostUserClaimedAwards(const std::vector<UserClaimedAwardModel>& confirmed);

    void StartSync();
    static engine::Routine SyncAwards(engine::Ref<AwardsManager> self);
    void FetchUserAwards();
    void OnUserAwardsReceived(const std::vector<UserAwardsResponseAwardModel>& remote);
    bool SyncRemoteAwardsToLocal(const std::vector<UserAwardsResponseAwardModel>& remote, const AwardsById& local);
    void SyncLocalAwardsToRemote(const AwardsById& local);
    void MigrateAgain(bool anyAwardMigrated);

    static engine::Ref<AwardsManager> _Instance;

    AwardsManagerSetup _setup;
    engine::Ref<AwardsManagerSettings> _settings;
    std::unique_ptr<AwardsDataManager> _dataManager;
    std::unique_ptr<AwardsBackendController> _backend;
    std::unique_ptr<awards::AwardsMetaManager> _metaManager;
    std::unique_ptr<awards::UserAwardsManager> _userAwardsManager;
    std::unique_ptr<AwardsMigrator> _migrator;
    std::unique_ptr<AwardPictures> _pictures;
    bool _isInitialized = false, _dataActualized = false;

    REFLECT(AwardsManager, (engine::Tracked))
};
ENUM_NAMES(AwardsManager::AmLocalizationKeys, awards_tab_, month_full_, month_short_, awards_challenges_progress,
           awards_date_mask, um_awards_dc_completed, um_awards_toast_network_no_title, um_awards_toast_network_no_desc,
           um_awards_toast_network_bad_title, um_awards_toast_network_bad_desc, tournaments_award_key)

}  // namespace quillora::awards
