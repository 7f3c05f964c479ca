#pragma once

#include "modules/daily_challenge/progress/DailyChallengeDataController.h"

namespace quillora::awards {
class AwardsManager;
}

namespace quillora::daily {

class DailyChallengeResourceManager;

/// Tells the awards which cups there are and how far each is. They grant one when all its days are done.
class DailyChallengeAwardsManager : public engine::Tracked {
public:
    DailyChallengeAwardsManager(engine::Ref<awards::AwardsManager> awardsManager,
                                DailyChallengeDataController& dataController,
                                DailyChallengeResourceManager& resourceManager);
    void Initialize();

private:
    void AddAwardsToAwardModule();
    void OnMonthProgressChanged(const DailyChallengeMonthDataModel& month, core::DateTime date);

    engine::Ref<awards::AwardsManager> _awardsManager;
    DailyChallengeDataController& _dataController;
    DailyChallengeResourceManager& _resourceManager;
};

}  // namespace quillora::daily
