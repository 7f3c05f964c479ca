#pragma once

#include "engine/base/Ref.h"
#include "modules/awards/LegacyAwards.h"
#include "modules/awards/backend/ServiceRecords.h"
#include "modules/common/files/ModuleFolder.h"

namespace quillora::data_management {
class IDataProvider;
}

namespace quillora::awards {

/// All that the awards keep on the device: two files, and for each a key in the settings store with which only changes
/// are asked of the service. A key never outlives its file and is never ahead of it, so what the device loses comes
/// back from the service.
class AwardsDataManager {
public:
    explicit AwardsDataManager(engine::Ref<data_management::IDataProvider> dataProvider);
    /// Reads `Data`, or begins a new one.
    void Initialize();

    AwardsDataModel Data;
    void Save() { SetModuleSaveFile(Data); }
    /// What the file holds; none when it can't be read.
    std::optional<AwardsDataModel> GetModuleSaveFile();
    void SetModuleSaveFile(const AwardsDataModel& model);
    /// The cups, then the medals, without id 0.
    Dictionary<std::uint32_t, AwardPtr> GetLocalAwardsAsDictionary() const;
    /// 0 without one.
    std::int64_t GetUserAwardsRequestTimestamp() const;
    void SetUserAwardsRequestTimestamp(std::int64_t timestamp);

    std::optional<AwardsCatalogResponseModel> GetSavedCatalogFile();
    std::string GetSavedCatalogEtag() const;
    /// Without a tag the stored one stays.
    void SetSavedCatalogFile(std::span<const std::byte> bytes, const std::optional<std::string>& etag);

    /// The record of the older format; an empty one when there is none that can be read.
    static AwardsManagerData ReadLegacy(const data_management::IDataProvider& dataProvider);
    AwardsManagerData& LegacyData();
    void SaveLegacy();
    /// Copies its awards that have got their ids into `Data`. True when there were any.
    bool MigrateAwardsToNewModelsFor200();

    /// Deletes files and keys; `Data` stays.
    void Clear();
    const std::filesystem::path& CachePath() const { return _folder.Path(); }

private:
    void CarryOverLegacyFlags();
    void Forget(const std::string& key);

    engine::Ref<data_management::IDataProvider> _dataProvider;
    modules::ModuleFolder _folder;
    std::optional<AwardsManagerData> _legacyData;
    bool _hasSaveFailed = false;
};

}  // namespace quillora::awards
