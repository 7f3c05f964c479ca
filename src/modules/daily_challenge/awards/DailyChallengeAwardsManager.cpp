/*
 * Keeps the awards in step with the player's months, in two ways. When the saved data has been
 * migrated or new content arrives, AddAwardsToAwardModule goes through all cached months and sends
 * them in one batch; when a day's progress changes, OnMonthProgressChanged sends just that month.
 * Both send the claim first and the day counts after it, built by the same two helpers.
 */
#include "modules/daily_challenge/awards/DailyChallengeAwardsManager.h"

#include "modules/awards/AwardsManager.h"
#include "modules/daily_challenge/content/DailyChallengeResourceManager.h"

namespace quillora::daily {

using Month = DailyChallengeMonthDataModel;

namespace {

// An unfinished month yields a claim too, with the completion flag false.
awards::ClaimAwardModel ClaimOf(const Month& month, std::uint32_t awardId) {
    return {awardId, awards::AwardType::Challenge, month.IsCompletedMonth};
}

// Done days against the length of the month: 12 solved days of March give 12 and 31.
awards::ChallengeAwardValueModel ValueOf(const Month& month, std::uint32_t awardId) {
    return {awardId, month.CompletedDays(), month.DaysInMonth()};
}

}  // namespace

DailyChallengeAwardsManager::DailyChallengeAwardsManager(engine::Ref<awards::AwardsManager> awardsManager,
                                                         DailyChallengeDataController& dataController,
                                                         DailyChallengeResourceManager& resourceManager)
    : _awardsManager(std::move(awardsManager)), _dataController(dataController), _resourceManager(resourceManager) {}

void DailyChallengeAwardsManager::Initialize() {
    // Without awards nothing is subscribed, which is why the two handlers use _awardsManager
    // unchecked.
    if (!_awardsManager) return;
    _dataController.MigrationCompleted.subscribe(this, &DailyChallengeAwardsManager::AddAwardsToAwardModule);
    _dataController.ProgressChanged.subscribe(this, &DailyChallengeAwardsManager::OnMonthProgressChanged);
    _resourceManager.OnContentUpdated.subscribe(this, &DailyChallengeAwardsManager::AddAwardsToAwardModule);
}

void DailyChallengeAwardsManager::AddAwardsToAwardModule() {
    std::vector<awards::ClaimAwardModel> claims;
    std::vector<awards::ChallengeAwardValueModel> values;
    for (const auto& [key, content] : _dataController.CacheManagerData().CachedContent) {
        // Null when the player has no data for that content's month; such a month is left out.
        const Month* month = _dataController.Data().Months.find(content.Date);
        // A wrong date makes months that the player will never see again, but a claimed cup stays.
        if (!month || (month->CompletedDays() == 0 && _resourceManager.IsDateWrong())) continue;
        claims.push_back(ClaimOf(*month, content.AwardId));
        values.push_back(ValueOf(*month, content.AwardId));
    }
    if (claims.empty()) return;
    _awardsManager->ClaimAwards(claims, true);
    _awardsManager->SetChallengeAwardsValues(values);
}

void DailyChallengeAwardsManager::OnMonthProgressChanged(const Month& month, core::DateTime date) {
    const auto* content = _dataController.GetContentByDate(date);
    // An AwardId of 0 means that the month has no cup, so there is nothing to report.
    if (!content || content->AwardId == 0) return;
    _awardsManager->ClaimAward(ClaimOf(month, content->AwardId));
    _awardsManager->SetChallengeAwardValues(ValueOf(month, content->AwardId));
}

}  // namespace quillora::daily
