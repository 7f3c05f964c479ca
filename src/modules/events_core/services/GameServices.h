#pragma once

// What the event types get from the game and the awards, without knowing either.

#include "modules/common/pictures/PictureLease.h"
#include "modules/events_core/GameContracts.h"
#include "modules/events_core/config/MasterConfig.h"

namespace quillora::awards {
class AwardsManager;
}

namespace quillora::events {

class SubControllerAwards {
public:
    using AdditionalParams = Dictionary<std::uint16_t, std::uint32_t>;

    void Initialize(engine::Ref<awards::AwardsManager> awardsManager) { _awardsManager = std::move(awardsManager); }

    // Download the medals' pictures for later.
    void CacheAward(std::uint32_t award) const;
    void CacheAwards(const std::vector<std::uint32_t>& awards) const;
    void CacheAwards(const std::vector<MasterConfigEventAward>& awards) const;
    void ClaimAward(std::uint32_t award, AdditionalParams additionalParams = {}, bool isSyncRequired = true) const;
    /// Calls once, perhaps at once; with an empty lease when the picture can't be had.
    void GetAwardSprite(std::uint32_t award, std::function<void(modules::PictureLease)> callback) const;

private:
    engine::Ref<awards::AwardsManager> _awardsManager;
};

class SubControllerRewards {
public:
    void Initialize(IEventsAdapterRewards& adapter) { _adapter = &adapter; }

    bool CanShowReward(EventsRewardType rewardType) const { return _adapter->CanShowReward(rewardType); }
    void ClaimReward(const EventsReward& reward) const { _adapter->ClaimRewards({reward}); }
    void ClaimReward(const std::vector<EventsReward>& rewards) const { _adapter->ClaimRewards(rewards); }

private:
    IEventsAdapterRewards* _adapter = nullptr;
};

/// Which of an event's balances this player gets.
class SubControllerClient : public engine::Tracked {
public:
    void Initialize(IEventsAdapterLevels& adapterLevels);

    int GetSegment() const { return _adapterLevels->GetSegment(); }
    int GetSegmentationParameter(std::uint32_t eventTypeId) const {
        return _adapterLevels->GetSegmentationParameter(eventTypeId);
    }
    std::uint32_t GetActiveVariant(std::uint32_t eventTypeId) const {
        return _adapterLevels->GetActiveVariant(eventTypeId);
    }

    engine::Event<> ActiveVariantChanged;

private:
    IEventsAdapterLevels* _adapterLevels = nullptr;
};

}  // namespace quillora::events
