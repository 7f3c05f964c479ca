/*
 * Keeps the module's state and the catalog in files, and small values about them in the settings
 * store. `Initialize` loads `Data` or, without a readable file, starts from the flags of the older
 * format; the older awards follow through `MigrateAwardsToNewModelsFor200`. The timestamp and the
 * etag tell the service what is already here, so they must not outlive the files they describe.
 * That is why several methods drop a key when its file is missing, unreadable or could not be
 * written.
 */
#include "modules/awards/backend/AwardsDataManager.h"

#include "core/app/ApplicationUtils.h"
#include "core/data/DataProvider.h"
#include "core/extensions/Dates.h"
#include "core/time/VTime.h"
#include "modules/awards/Analytics.h"
#include "modules/awards/backend/AwardsSerializer.h"

namespace quillora::awards {

using data_management::IDataProvider;

namespace {

/// What doesn't fit counts as absent.
template <class T>
T ReadSetting(const IDataProvider& settings, const std::string& key) {
    try {
        return settings.GetValue<T>(key);
    } catch (const std::exception&) {
        Analytics::SendGameHandledException(key, modules::FailureReason::parse_error);
        return {};
    }
}

// An id of 0 means the service has not given one yet; such an award waits for a later pass.
bool IsReadyToCopy(const Award& legacy) {
    return legacy.award_id != 0 && !legacy.is_migrated;
}

// The reference stays valid when the list grows, because the list holds pointers. The mark on the
// older award is only in memory until `SaveLegacy`.
template <class Model>
Model& AppendCopy(std::vector<std::shared_ptr<Model>>& awards, Award& legacy) {
    Model& award = *awards.emplace_back(std::make_shared<Model>());
    award.AwardId = legacy.award_id;
    award.Type = legacy.award_type;
    award.State = legacy.state;
    award.ReceivedTimestamp =
        DateTimeExtensions::ToUnixTime(extensions::FromSecondsPrecision(legacy.received_timestamp, core::VTime::Now()));
    award.IsWatched = legacy.is_watched;
    legacy.is_migrated = true;
    return award;
}

}  // namespace

AwardsDataManager::AwardsDataManager(engine::Ref<IDataProvider> dataProvider)
    : _dataProvider(std::move(dataProvider)),
      _folder(Analytics::Module, utils::ApplicationUtils::OpsResources() / Constants::PackageId) {}

void AwardsDataManager::Initialize() {
    if (auto saved = GetModuleSaveFile()) {
        Data = std::move(*saved);
        return;
    }
    CarryOverLegacyFlags();
    Save();
}

// A file that lost some awards is still used. With the timestamp gone, the next request names no
// starting point, so the lost ones can come again. The two counts are added so that both lists are
// rid of null entries; later loops rely on that.
std::optional<AwardsDataModel> AwardsDataManager::GetModuleSaveFile() {
    auto saved = _folder.ReadRecord<AwardsDataModel>(Constants::ModuleSaveFileName);
    // Awards of a class that the file doesn't describe read as none: some are lost then.
    if (!saved || std::erase(saved->ChallengeModels, nullptr) + std::erase(saved->EventModels, nullptr) > 0)
        Forget(Constants::SavedUserAwardsTimestampKey);
    return saved;
}

void AwardsDataManager::CarryOverLegacyFlags() {
    AwardsManagerData& legacy = LegacyData();
    // If the flags were carried over before, `Data` stays as it is.
    if (std::exchange(legacy.IsMigratedTo200, true)) return;
    Data = {.VersionStr = legacy.VersionStr,
            .Options = legacy.Options,
            .IsChallengesMigrated = legacy.IsChallengesMigrated,
            .IsEventsMigrated = legacy.IsEventsMigrated,
            .IsDataMigratedFromLegacy = true,
            .TotalUnwatched = legacy.TotalUnwatched};
}

void AwardsDataManager::Forget(const std::string& key) {
    if (!_dataProvider->HasKey(key)) return;
    _dataProvider->Delete(key);
    _dataProvider->ForceSave();  // before a new file is there that the old key would pass for
}

// After a failed write the file lacks awards that the timestamp would claim are here. The key is
// deleted, and `SetUserAwardsRequestTimestamp` stores no new one until a write succeeds.
void AwardsDataManager::SetModuleSaveFile(const AwardsDataModel& model) {
    _hasSaveFailed = !_folder.WriteRecord(Constants::ModuleSaveFileName, model);
    if (_hasSaveFailed) _dataProvider->Delete(Constants::SavedUserAwardsTimestampKey);
}

// Awards without an id are left out. If two share an id, the later one in `AllAwards` stays.
Dictionary<std::uint32_t, AwardPtr> AwardsDataManager::GetLocalAwardsAsDictionary() const {
    Dictionary<std::uint32_t, AwardPtr> byId;
    for (const AwardPtr& award : Data.AllAwards())
        if (award->AwardId != 0) byId[award->AwardId] = award;
    return byId;
}

// An unreadable value counts as 0, for which the request leaves out its starting point.
std::int64_t AwardsDataManager::GetUserAwardsRequestTimestamp() const {
    return ReadSetting<std::int64_t>(*_dataProvider, Constants::SavedUserAwardsTimestampKey);
}

void AwardsDataManager::SetUserAwardsRequestTimestamp(std::int64_t timestamp) {
    if (!_hasSaveFailed) _dataProvider->SetValue(Constants::SavedUserAwardsTimestampKey, timestamp);
}

// An unreadable catalog is put aside and its etag forgotten. With the etag still there, the
// service could answer that nothing has changed while there is no catalog to show.
std::optional<AwardsCatalogResponseModel> AwardsDataManager::GetSavedCatalogFile() {
    const auto bytes = _folder.Read(Constants::SavedCatalogFileName);
    auto catalog = bytes ? TryDeserialize<AwardsCatalogResponseModel>(*bytes) : std::nullopt;
    if (catalog) return catalog;
    if (bytes) _folder.PutAside(Constants::SavedCatalogFileName);
    Forget(Constants::SavedCatalogEtagKey);
    return std::nullopt;
}

std::string AwardsDataManager::GetSavedCatalogEtag() const {
    return _dataProvider->GetValue<std::string>(Constants::SavedCatalogEtagKey);
}

// The etag follows only after the file is written. If the run ends in between, the older etag
// merely leads to another download; the other order could pass an old catalog for the new one.
void AwardsDataManager::SetSavedCatalogFile(std::span<const std::byte> bytes, const std::optional<std::string>& etag) {
    if (_folder.Write(Constants::SavedCatalogFileName, bytes) && etag)
        _dataProvider->SetValue(Constants::SavedCatalogEtagKey, *etag);
}

AwardsManagerData AwardsDataManager::ReadLegacy(const IDataProvider& dataProvider) {
    return ReadSetting<AwardsManagerData>(dataProvider, Constants::DataKey);
}

// Read once and then kept; changes through the reference gather in this copy until `SaveLegacy`.
AwardsManagerData& AwardsDataManager::LegacyData() {
    if (!_legacyData) _legacyData = ReadLegacy(*_dataProvider);
    return *_legacyData;
}

// If the older data was never read, there is nothing to write and the stored value stays.
void AwardsDataManager::SaveLegacy() {
    if (_legacyData) _dataProvider->SetValue(Constants::DataKey, *_legacyData);
}

// Can be run again as more awards get ids; the result tells whether `Data` has gained any.
bool AwardsDataManager::MigrateAwardsToNewModelsFor200() {
    bool isAnyCopied = false;
    for (AwardChallenge& legacy : LegacyData().MedalsChallenges) {
        // The look into `Data` also stops a second copy if an id occurs twice or a mark was not
        // saved.
        if (!IsReadyToCopy(legacy) || Data.FindCup(legacy.award_id)) continue;
        AwardChallengeModel& cup = AppendCopy(Data.ChallengeModels, legacy);
        cup.RequiredValue = legacy.RequiredValue;
        cup.CurrentValue = legacy.CurrentValue;
        // Only a finished cup has to be sent: 30 of 30 does, 12 of 30 and 0 of 0 don't.
        cup.IsSyncRequired = cup.RequiredValue > 0 && cup.RequiredValue == cup.CurrentValue;
        isAnyCopied = true;
    }
    for (AwardEvent& legacy : LegacyData().MedalsEvents) {
        if (!IsReadyToCopy(legacy) || Data.FindMedal(legacy.award_id)) continue;
        AppendCopy(Data.EventModels, legacy).IsSyncRequired = true;
        isAnyCopied = true;
    }
    return isAnyCopied;
}

// An empty record takes the place of the older data, so `LegacyData` won't read the store again.
// The keys go before the files, so that none is left describing a deleted file. `Data` in memory
// is not touched.
void AwardsDataManager::Clear() {
    _legacyData.emplace();
    _hasSaveFailed = false;
    for (const char* key : {Constants::DataKey, Constants::SavedCatalogEtagKey, Constants::SavedUserAwardsTimestampKey})
        Forget(key);
    _folder.Delete(Constants::SavedCatalogFileName);
    _folder.Delete(Constants::ModuleSaveFileName);
}

}  // namespace quillora::awards
