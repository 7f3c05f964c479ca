#pragma once

#include "modules/awards/AwardModels.h"
#include "modules/common/pictures/PictureLease.h"
#include "modules/daily_challenge/progress/DailyChallengeDataController.h"

namespace quillora::awards {
class AwardsManager;
}

namespace quillora::daily {

class DailyChallengeResourceManager;

/// The pictures of the months' cups, which the awards keep.
class DailyChallengeCupsProvider : public engine::Tracked {
public:
    using OnPicture = std::function<void(modules::PictureLease, core::DateTime date)>;
    /// True: the month has a cup, and another attempt may bring its picture.
    using OnFailed = std::function<void(bool hasCup)>;

    DailyChallengeCupsProvider(DailyChallengeDataController& dataController,
                               DailyChallengeResourceManager& resourceManager,
                               engine::Ref<awards::AwardsManager> awardsManager);

    /// One of the two is called once, perhaps at once.
    void LoadCupSprite(core::DateTime date, OnPicture onSuccess, OnFailed onFailed,
                       awards::AwardResourceType resourceType);
    static void UnloadSprite(modules::PictureLease& picture) { picture.Release(); }
    /// Downloads the large picture for later.
    void CacheHResCupForMonth(core::DateTime date);
    /// Both pictures, as soon as the awards and the month's content are there.
    void TryCacheCupsForCurrentMonth();
    /// Only while the awards have none.
    void UpdateAwardsCatalog();

    /// With the success of each attempt.
    engine::Event<bool> CatalogUpdated;

private:
    DailyChallengeDataController& _dataController;
    DailyChallengeResourceManager& _resourceManager;
    engine::Ref<awards::AwardsManager> _awardsManager;
    std::vector<engine::Subscription> _waits;
};

}  // namespace quillora::daily
