// The manager's start and its claims. The rest of it is in AwardsManagerSync, -Tabs and -Texts.

#include "modules/awards/AwardsManager.h"

#include "localization/LocalizationController.h"
#include "modules/awards/AwardPictures.h"
#include "modules/awards/AwardRules.h"
#include "modules/awards/Logs.h"
#include "modules/awards/backend/AwardsBackendController.h"
#include "modules/awards/backend/AwardsDataManager.h"
#include "modules/awards/backend/AwardsMetaManager.h"
#include "modules/awards/backend/AwardsMigrator.h"
#include "modules/awards/backend/UserAwardsManager.h"
#include "platform/app/INimboAppController.h"

namespace quillora::awards {

using modules::PictureLease;

engine::Ref<AwardsManager> AwardsManager::_Instance;

AwardsManager::AwardsManager() {
    _Instance = this;
}

// Defined here because the header only forward-declares the types behind the unique_ptr members,
// and destroying those needs the complete types. The refs are dropped first, while the members
// still exist.
AwardsManager::~AwardsManager() {
    forgetRefs();
}

// The order of construction matters: the backend holds the data manager, the catalog needs both,
// and the pictures and the user awards need what was built before them. Listeners can hear
// OnDataActualized before OnInitialized, since a migration that is already complete is handled in
// here.
void AwardsManager::Init(AwardsManagerSetup setup, engine::Ref<AwardsManagerSettings> settings) {
    _setup = std::move(setup);
    _settings = std::move(settings);

    _dataManager = std::make_unique<AwardsDataManager>(_setup.DataProvider);
    _dataManager->Initialize();
    _backend = std::make_unique<AwardsBackendController>(_setup, *_settings, *_dataManager);
    _metaManager = std::make_unique<awards::AwardsMetaManager>(*_backend, *_dataManager);
    _pictures = std::make_unique<AwardPictures>(_setup.Network, *_metaManager);
    // Subscribed before Initialize, so that an update which finishes within that call is passed on
    // as well.
    _metaManager->OnUpdated.subscribe(this, [this](bool success) { OnCatalogUpdated.raise(success); });
    _metaManager->Initialize();
    _userAwardsManager = std::make_unique<awards::UserAwardsManager>(*_backend);

    _migrator = std::make_unique<AwardsMigrator>(*_dataManager, *_backend, _setup.JsonProvider);
    if (_migrator->ActualizeFor160(*_settings)) _dataManager->SaveLegacy();
    // Has to be in place before ActualizeFor200, which may start the work that raises this event.
    _migrator->OnMigrationCompleted.subscribe(this, &AwardsManager::HandleMigrationCompleted);
    _migrator->ActualizeFor200();
    // With nothing left to convert there are no migrated awards to post first, hence false: the
    // sync starts directly.
    if (_migrator->MigrationCompleted()) HandleMigrationCompleted(false);

    _isInitialized = true;
    OnInitialized.raise();
}

// Unsubscribes at once, because MigrateSyncEventAwardsData can run the migration again later, and
// that must not start a second sync from here.
void AwardsManager::HandleMigrationCompleted(bool anyAwardMigrated) {
    _migrator->OnMigrationCompleted.unsubscribe(this, &AwardsManager::HandleMigrationCompleted);
    // Set before the event, so that a listener can already call SetSyncData, which refuses while
    // this is false.
    _dataActualized = true;
    OnDataActualized.raise();
    OnAwardsCountChanged();
    // Freshly migrated awards are posted first, and the sync starts from the confirmation, so that
    // it follows the service's answer to them.
    if (anyAwardMigrated)
        Post(Data().AllAwards(), [this] { StartSync(); });
    else
        StartSync();
}

localization::LocalizationControllerBase& AwardsManager::Localization() const {
    return *_setup.LocalizationController;
}

platform::INimboAppController& AwardsManager::AppController() const {
    return *_setup.NimboAppController;
}

AwardsDataModel& AwardsManager::Data() const {
    return _dataManager->Data;
}

// Works on a copy to force the award to be unwatched. A cup is added as Locked and so doesn't
// raise the unwatched count yet; a medal is accepted at once and can.
void AwardsManager::ClaimAward(const ClaimAwardModel& claim) {
    ClaimAwardModel unwatched = claim;
    unwatched.IsWatched = false;
    const AwardPtr award = ApplyClaim(Data(), unwatched);
    if (!award) return;
    CheckUnwatched();
    SaveChangedAwards();
    Post({award});
}

// Without `save`, AwardsCountChanged isn't raised either, as both happen in SaveChangedAwards. The
// data can still be written then, because CheckUnwatched saves when the unwatched total has moved.
bool AwardsManager::ClaimAwards(const std::vector<ClaimAwardModel>& claims, bool save) {
    std::vector<AwardPtr> changed;
    for (const ClaimAwardModel& claim : claims)
        if (const AwardPtr award = ApplyClaim(Data(), claim)) changed.push_back(award);
    if (changed.empty()) return false;
    Post(changed);
    if (save) SaveChangedAwards();
    CheckUnwatched();
    return true;
}

// Unknown ids give a null cup, which ApplyCupProgress answers with false. Known cups are posted
// even when their values change nothing, so one that still waits for synchronising gets another
// try. The unwatched total isn't refreshed here; SetTabWatched allows for that.
void AwardsManager::SetChallengeAwardsValues(const std::vector<ChallengeAwardValueModel>& values) {
    bool isChanged = false;
    std::vector<AwardPtr> cups;
    for (const ChallengeAwardValueModel& value : values) {
        const CupPtr cup = Data().FindCup(value.AwardId);
        isChanged |= ApplyCupProgress(cup, value.CurrentValue, value.RequiredValue, false);
        if (cup) cups.push_back(cup);
    }
    if (isChanged) SaveChangedAwards();
    Post(cups);
}

// The event stands for any change of the awards, not just of their number: progress from 3 to 4 of
// 30 raises it too.
void AwardsManager::SaveChangedAwards() {
    OnAwardsCountChanged();
    _dataManager->Save();
}

// The exchange stores the new total and compares it with the old one in a single step: a stored 2
// and a counted 3 lead to a save and an event, while a second call finds 3 and 3 and stays silent.
// With `disableNotify` the total is still replaced in memory, so a later call doesn't announce
// that change.
void AwardsManager::CheckUnwatched(bool disableNotify) {
    const int total = GetTotalUnwatched();
    if (std::exchange(Data().TotalUnwatched, total) == total || disableNotify) return;
    _dataManager->Save();
    UnwatchedCountChanged.raise();
}

void AwardsManager::Post(const std::vector<AwardPtr>& awards, std::function<void()> onConfirmed) {
    _userAwardsManager->OnUserClaimedAwards(awards, [this, onConfirmed](const auto& confirmed) {
        // The marks are cleared before onConfirmed runs, so a sync that starts there doesn't post
        // the confirmed awards once more.
        OnSuccessPostUserClaimedAwards(confirmed);
        if (onConfirmed) onConfirmed();
    });
}

// Looks the awards up by id when the answer arrives rather than keeping the posted list. Confirmed
// ids that aren't held locally are passed over, and without a known one there is nothing to save.
void AwardsManager::OnSuccessPostUserClaimedAwards(const std::vector<UserClaimedAwardModel>& confirmed) {
    const AwardsById local = _dataManager->GetLocalAwardsAsDictionary();
    bool isAnyKnown = false;
    for (const UserClaimedAwardModel& each : confirmed) {
        const AwardPtr* award = local.find(each.Id);
        if (!award) continue;
        (*award)->IsSyncRequired = false;
        isAnyKnown = true;
    }
    if (isAnyKnown) _dataManager->Save();
}

void AwardsManager::Clear() {
    _dataManager->Clear();
}

// Completion is reported before this returns, so the callback must not count on running later.
void AwardsManager::RemoveAwards(const std::function<void()>& onComplete) {
    Clear();
    if (onComplete) onComplete();
}

bool AwardsManager::IsCatalogDownloaded() const {
    return _metaManager->HasAwards();
}

void AwardsManager::UpdateAwardsCatalog() {
    if (!_metaManager->AwardsCatalog()) _metaManager->UpdateAwardsCatalog();
}

// Only the exact name of `dc` makes a cup. Any other string, the empty one included, counts as an
// event.
AwardType AwardsManager::GetAwardType(std::string_view catalogType) {
    return catalogType == engine::enumName(AwardBackendType::dc) ? AwardType::Challenge : AwardType::Event;
}

void AwardsManager::ProvideSprite(std::uint32_t awardId, AwardResourceType type,
                                  std::function<void(PictureLease)> onSuccess, std::function<void()> onFailed) {
    _pictures->Provide(awardId, type, {std::move(onSuccess), std::move(onFailed)});
}

// Both lambdas hold a copy of the award's pointer, so the award lives until the answer comes. On
// failure the event goes out before the callback, and the callback has to cope with an empty
// lease.
void AwardsManager::GetAwardSpriteAsync(AwardPtr award, AwardResourceType type,
                                        std::function<void(const AwardPtr&, PictureLease)> callback) {
    const auto onSuccess = [award, callback](PictureLease picture) { callback(award, std::move(picture)); };
    const auto onFailed = [this, award, callback] {
        AwardLoadFail.raise(award->Type, award->AwardId);
        callback(award, {});
    };
    ProvideSprite(award->AwardId, type, onSuccess, onFailed);
}

void AwardsManager::CacheSprite(std::uint32_t awardId, AwardResourceType type) {
    _pictures->Cache(awardId, type);
}

}  // namespace quillora::awards
