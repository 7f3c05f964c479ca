/*
 * Fetches cup pictures from the awards by way of each month's content, which holds the AwardId. On
 * construction it starts caching both pictures of the current month and, as long as the awards or
 * the content aren't ready, waits for their events and tries again. LoadCupSprite serves a view
 * that wants a picture now and always names the month by date. Without awards it reports failure,
 * and the other requests for cups do nothing.
 */
#include "modules/daily_challenge/awards/DailyChallengeCupsProvider.h"

#include "modules/awards/AwardsManager.h"
#include "modules/daily_challenge/DailyChallengeTimeManager.h"
#include "modules/daily_challenge/content/DailyChallengeResourceManager.h"

namespace quillora::daily {

using awards::AwardResourceType;

DailyChallengeCupsProvider::DailyChallengeCupsProvider(DailyChallengeDataController& dataController,
                                                       DailyChallengeResourceManager& resourceManager,
                                                       engine::Ref<awards::AwardsManager> awardsManager)
    : _dataController(dataController), _resourceManager(resourceManager), _awardsManager(std::move(awardsManager)) {
    if (!_awardsManager) return;
    _awardsManager->OnCatalogUpdated.subscribe(this, [this](bool result) { CatalogUpdated.raise(result); });
    TryCacheCupsForCurrentMonth();
}

// Needs the awards to exist, as it doesn't check for them; the constructor calls it only after
// doing so. It is its own event handler: each run starts over from the first condition and
// subscribes again to whatever is still lacking. Once both pictures are requested, no wait is
// left.
void DailyChallengeCupsProvider::TryCacheCupsForCurrentMonth() {
    // Two events may be awaited at once, so the one that fires must also end the other, or the
    // waits would pile up with each run. The list is emptied first, ready for the new ones.
    for (auto& wait : std::exchange(_waits, {})) wait.end();
    const auto waitFor = [this](engine::Event<>& event) {
        _waits.push_back(event.subscribe(this, &DailyChallengeCupsProvider::TryCacheCupsForCurrentMonth));
    };
    if (!_awardsManager->IsInitialized() || !_awardsManager->DataActualized()) {
        waitFor(_awardsManager->OnInitialized);
        return waitFor(_awardsManager->OnDataActualized);
    }
    const auto* content = _dataController.GetContentByDate(DailyChallengeTimeManager::Today());
    if (!content) return waitFor(_resourceManager.OnContentUpdated);
    _awardsManager->CacheSprite(content->AwardId, AwardResourceType::Thumbnail);
    _awardsManager->CacheSprite(content->AwardId, AwardResourceType::Fullscreen);
}

void DailyChallengeCupsProvider::LoadCupSprite(core::DateTime date, OnPicture onSuccess, OnFailed onFailed,
                                               AwardResourceType resourceType) {
    using Events = DailyChallengeAnalytics;
    const auto* content = _dataController.GetContentByDate(date);
    if (!content)
        Events::DailyChallengeError(Events::ErrorCode::NoExpectedData, std::to_string(date.Month()),
                                    Events::ErrorType::cup);
    // False tells the caller that trying again is no use: no content, no cup or no awards. Only
    // missing content is reported as an error above.
    if (!content || content->AwardId == 0 || !_awardsManager) return onFailed(false);
    // Captures by copy, since the picture may come after this method has returned. An empty lease
    // counts as a failure worth another attempt.
    const auto deliver = [=](modules::PictureLease picture) {
        picture ? onSuccess(std::move(picture), date) : onFailed(true);
    };
    _awardsManager->ProvideSprite(content->AwardId, resourceType, deliver, [onFailed] { onFailed(true); });
}

void DailyChallengeCupsProvider::CacheHResCupForMonth(core::DateTime date) {
    // Unlike the current month's caching, this doesn't wait: a request made too early is dropped.
    if (!_awardsManager || !_awardsManager->IsInitialized()) return;
    if (const auto* content = _dataController.GetContentByDate(date))
        _awardsManager->CacheSprite(content->AwardId, AwardResourceType::Fullscreen);
}

void DailyChallengeCupsProvider::UpdateAwardsCatalog() {
    if (_awardsManager) _awardsManager->UpdateAwardsCatalog();
}

}  // namespace quillora::daily
