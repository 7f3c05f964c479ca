#pragma once

#include "engine/base/Event.h"
#include "modules/awards/LegacyAwards.h"
#include "modules/awards/backend/ServiceRecords.h"

namespace quillora::json {
class IJsonProvider;
}

namespace quillora::awards {

class AwardsBackendController;
class AwardsDataManager;
class AwardsManagerSettings;

/// Brings the awards of versions that had no service into the present data, in two steps.
class AwardsMigrator {
public:
    AwardsMigrator(AwardsDataManager& dataManager, AwardsBackendController& backend,
                   engine::Ref<json::IJsonProvider> jsonProvider)
        : _dataManager(dataManager), _backend(backend), _jsonProvider(std::move(jsonProvider)) {}

    /// Gives the old cups their text ids, and the data its tabs. True when there is something to save.
    bool ActualizeFor160(const AwardsManagerSettings& settings);
    /// Asks the service for the ids of the old awards, and copies them. Without any it is complete at once.
    void ActualizeFor200();
    bool MigrationCompleted() const { return _migrationCompleted; }

    /// Only after an answer of the service; with whether awards were copied.
    engine::Event<bool> OnMigrationCompleted;

private:
    using Translations = std::vector<AwardsMigrationResponseAwardModel>;

    bool IsDataAtLeast(const std::string& version) const;
    /// Cups, then medals.
    std::vector<Award*> LegacyAwardsWith(const std::function<bool(const Award&)>& condition);
    void OnTranslated(const std::vector<std::string>& asked, const Translations& translations);
    void ReportMismatch(std::vector<std::string> asked, const Translations& translations);
    std::string LegacyJson(const std::string& id);
    void MarkActual();

    AwardsDataManager& _dataManager;
    AwardsBackendController& _backend;
    engine::Ref<json::IJsonProvider> _jsonProvider;
    bool _migrationCompleted = false;
};

}  // namespace quillora::awards
