/*
 * Passes the events' requests on to the awards manager and the levels adapter, filling in what is
 * the same for all events: an award is claimed as an event award and pictured by its thumbnail.
 * Each class needs its Initialize first, since its pointer is used unchecked.
 */
#include "modules/events_core/services/GameServices.h"

#include "modules/awards/AwardsManager.h"

namespace quillora::events {

void SubControllerAwards::CacheAward(std::uint32_t award) const {
    _awardsManager->CacheSprite(award, awards::AwardResourceType::Thumbnail);
}

void SubControllerAwards::CacheAwards(const std::vector<std::uint32_t>& awards) const {
    for (const std::uint32_t award : awards) CacheAward(award);
}

void SubControllerAwards::CacheAwards(const std::vector<MasterConfigEventAward>& awards) const {
    for (const MasterConfigEventAward& award : awards) CacheAward(award.AwardId);
}

void SubControllerAwards::ClaimAward(std::uint32_t award, AdditionalParams additionalParams,
                                     bool isSyncRequired) const {
    _awardsManager->ClaimAward({award, awards::AwardType::Event, isSyncRequired, std::move(additionalParams)});
}

void SubControllerAwards::GetAwardSprite(std::uint32_t award,
                                         std::function<void(modules::PictureLease)> callback) const {
    // The callback is copied into the failure handler, so both outcomes end in the same function.
    _awardsManager->ProvideSprite(award, awards::AwardResourceType::Thumbnail, callback, [callback] { callback({}); });
}

void SubControllerClient::Initialize(IEventsAdapterLevels& adapterLevels) {
    _adapterLevels = &adapterLevels;
    // The adapter is kept as a plain pointer and must outlive the calls made through it.
    adapterLevels.ActiveVariantsChanged.subscribe(this, [this] { ActiveVariantChanged.raise(); });
}

}  // namespace quillora::events
