/*
 * Gives legacy awards the numeric ids of the service and has them copied into the present data.
 * `ActualizeFor160` builds the text ids of the cups, which `ActualizeFor200` sends for
 * translation, so on old data it has to run first. `OnTranslated` writes the answer into the
 * legacy record and saves that before anything is copied, so a later run can still copy without
 * asking again.
 */
#include "modules/awards/backend/AwardsMigrator.h"

#include "core/app/ApplicationUtils.h"
#include "core/json/Json.h"
#include "engine/app/Application.h"
#include "engine/base/Random.h"
#include "modules/awards/Analytics.h"
#include "modules/awards/AwardsManagerSettings.h"
#include "modules/awards/backend/AwardsBackendController.h"
#include "modules/awards/backend/AwardsDataManager.h"

namespace quillora::awards {

using enum Analytics::MigrationExceptionMessage;

namespace {

// An award stops matching once it has a numeric id, so a repeated run asks only for the rest.
bool IsUntranslated(const Award& award) {
    return !award.id.empty() && award.award_id == 0 && award.state == AwardState::Accepted;
}

void ReportInvalid(platform::OptionalText object, std::string_view message) {
    Analytics::SendGameHandledException(Constants::MigrationGameHandledException, modules::FailureReason::invalid_value,
                                        object, message);
}

}  // namespace

bool AwardsMigrator::IsDataAtLeast(const std::string& version) const {
    const std::string& own = _dataManager.Data.VersionStr;
    // An empty version, or one with other characters, such as "2.0b", gives false without being
    // compared.
    const bool isNumber = !own.empty() && own.find_first_not_of("0123456789.") == std::string::npos;
    return isNumber && utils::ApplicationUtils::CompareVersions(own, version) <= 0;
}

bool AwardsMigrator::ActualizeFor160(const AwardsManagerSettings& settings) {
    AwardsDataModel& data = _dataManager.Data;
    // Both conditions are taken before the data changes, since the result still needs them
    // afterwards.
    const bool isOlder = !IsDataAtLeast(Constants::Version160), hasNoTabs = data.Options == ActiveOptions::None;
    if (isOlder) {
        // Two digits each for month and year: month 3 of 2021 becomes "0321".
        for (AwardChallenge& cup : _dataManager.LegacyData().MedalsChallenges)
            cup.id = fmt::format("{:02}{:02}", cup.Month, cup.Year % 100);
        data.VersionStr = Constants::Version160;
    }
    if (hasNoTabs) data.Options = settings.Options;
    return isOlder || hasNoTabs;
}

void AwardsMigrator::ActualizeFor200() {
    AwardsDataModel& data = _dataManager.Data;
    // `OnTranslated` leaves `IsDataMigratedToAwardsApi` unset, so a later run gets past this check
    // and looks again for untranslated awards. The flag is set below, once there are no ids left
    // to ask for.
    if (IsDataAtLeast(Constants::Version200) && data.IsDataMigratedToAwardsApi) {
        _migrationCompleted = true;
        return;
    }
    std::vector<std::string> ids;
    // Several awards may share a text id. It is sent once, as `OnTranslated` gives the translation
    // to every award that matches and compares the number of answers with the number of ids.
    for (const Award* award : LegacyAwardsWith(IsUntranslated))
        if (std::ranges::find(ids, award->id) == ids.end()) ids.push_back(award->id);
    if (!ids.empty())
        return _backend.Migrate(
            ids, [this, ids](const Translations& translations) { OnTranslated(ids, translations); },
            [this] { _migrationCompleted = IsDataAtLeast(Constants::Version200); });

    _dataManager.MigrateAwardsToNewModelsFor200();  // those that an earlier run has translated, but could not save
    // The version and the flag are set before the two saves, so that both files receive them.
    MarkActual();
    data.IsDataMigratedToAwardsApi = true;
    _dataManager.SaveLegacy();
    _dataManager.Save();
    _migrationCompleted = true;
}

// The pointers lead into the legacy record itself, so that callers can change the awards. They
// hold only while no award is added to its lists or removed.
std::vector<Award*> AwardsMigrator::LegacyAwardsWith(const std::function<bool(const Award&)>& condition) {
    std::vector<Award*> found;
    for (Award& cup : _dataManager.LegacyData().MedalsChallenges)
        if (condition(cup)) found.push_back(&cup);
    for (Award& medal : _dataManager.LegacyData().MedalsEvents)
        if (condition(medal)) found.push_back(&medal);
    return found;
}

void AwardsMigrator::OnTranslated(const std::vector<std::string>& asked, const Translations& translations) {
    // A differing count is only reported; the translations that did come are still applied.
    if (translations.size() != asked.size()) ReportMismatch(asked, translations);
    bool isAnyTranslated = false;
    for (const auto& translation : translations) {
        const std::string& id = translation.LegacyAwardId;
        if (std::ranges::find(asked, id) == asked.end()) {
            ReportInvalid(id, engine::enumName(unknown_award));
            continue;
        }
        // The condition is checked anew for each translation, so a second one for the same id
        // can't replace a numeric id already given.
        for (Award* award : LegacyAwardsWith([&](const Award& each) { return each.id == id && IsUntranslated(each); }))
            award->award_id = translation.AwardId;
        isAnyTranslated = true;
    }
    if (isAnyTranslated) _dataManager.SaveLegacy();
    const bool isAnyCopied = isAnyTranslated && _dataManager.MigrateAwardsToNewModelsFor200();
    if (isAnyCopied) {
        _dataManager.Save();
        MarkActual();
    }
    _migrationCompleted = true;
    OnMigrationCompleted.raise(isAnyCopied);
}

// Takes its own copy of the ids and strikes out the answered ones: "a", "b", "c" with answers for
// "a" and "b" leave "c". When none is left, the counts differed for another reason, such as a
// repeated answer, and no example is given.
void AwardsMigrator::ReportMismatch(std::vector<std::string> asked, const Translations& translations) {
    for (const auto& translation : translations) std::erase(asked, translation.LegacyAwardId);
    if (asked.empty()) return ReportInvalid({}, engine::enumName(missing_awards));
    const std::string& example = asked[engine::app().random().below(static_cast<std::uint32_t>(asked.size()))];
    // The report comes before the translations are applied, so an exception from the JSON must not
    // escape and stop them.
    try {
        ReportInvalid({}, "missing award: " + LegacyJson(example));
    } catch (const std::exception& error) {
        Analytics::SendGameHandledException(Constants::MigrationGameHandledException,
                                            modules::FailureReason::parse_error, {},
                                            fmt::format("exception on sending game handled: {}", error.what()));
    }
}

// The first match counts, cups before medals; without one the bare id serves as the text.
std::string AwardsMigrator::LegacyJson(const std::string& id) {
    const AwardsManagerData& legacy = _dataManager.LegacyData();
    for (const AwardChallenge& cup : legacy.MedalsChallenges)
        if (cup.id == id) return _jsonProvider->ToJson(cup);
    for (const AwardEvent& medal : legacy.MedalsEvents)
        if (medal.id == id) return _jsonProvider->ToJson(medal);
    return id;
}

void AwardsMigrator::MarkActual() {
    _dataManager.Data.VersionStr = _dataManager.LegacyData().VersionStr = Constants::VersionStr;
}

}  // namespace quillora::awards
