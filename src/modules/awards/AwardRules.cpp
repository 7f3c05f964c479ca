/*
 * Turns claims and progress values into changes of the awards in memory. A claim is routed by its
 * type: an event claim adds or enriches a medal, a challenge claim adds a locked cup, and other
 * types change nothing. Progress values then bring a cup to Accepted. A null or false result means
 * that nothing changed, so callers know when to skip the save.
 */
#include "modules/awards/AwardRules.h"

#include "core/time/VTime.h"

namespace quillora::awards {

namespace {

template <class Model>
std::shared_ptr<Model> Append(std::vector<std::shared_ptr<Model>>& awards, const ClaimAwardModel& claim,
                              AwardState state) {
    const auto award = awards.emplace_back(std::make_shared<Model>());
    award->AwardId = claim.AwardId;
    award->Type = claim.AwardType;
    award->State = state;
    award->ReceivedTimestamp = claim.ReceivedTime;
    award->IsWatched = claim.IsWatched;
    award->IsSyncRequired = claim.IsSyncRequired;
    return award;
}

MedalPtr ClaimMedal(AwardsDataModel& data, const ClaimAwardModel& claim) {
    MedalPtr medal = data.FindMedal(claim.AwardId);
    // Counts decide, not contents: with two parameters stored, a claim with two is dropped, and
    // one with three replaces the whole set.
    if (medal && medal->AdditionalParams.size() >= claim.AdditionalParams.size()) return nullptr;
    if (!medal) medal = Append(data.EventModels, claim, AwardState::Accepted);
    medal->AdditionalParams = claim.AdditionalParams;
    return medal;
}

}  // namespace

AwardPtr ApplyClaim(AwardsDataModel& data, const ClaimAwardModel& claim) {
    if (claim.AwardType == AwardType::Event) return ClaimMedal(data, claim);
    if (claim.AwardType != AwardType::Challenge || data.FindCup(claim.AwardId)) return nullptr;
    return Append(data.ChallengeModels, claim, AwardState::Locked);
}

bool ApplyCupProgress(const CupPtr& cup, std::int32_t current, std::int32_t required, bool keepWatched) {
    if (!cup) return false;
    // Read before the new values overwrite the old. From 29 of 30 to 30 of 30 the cup becomes
    // unwatched; from 0 of 0 straight to 30 of 30 it counts as watched.
    const bool wereValuesEqual = cup->CurrentValue == cup->RequiredValue;
    if (cup->IsAccepted() && wereValuesEqual) return false;
    if (current == required && !cup->IsAccepted()) {
        cup->State = AwardState::Accepted;
        cup->ReceivedTimestamp = DateTimeExtensions::ToUnixTime(core::VTime::Now());
        cup->IsSyncRequired = true;
        cup->IsWatched = keepWatched || wereValuesEqual;
    }
    cup->CurrentValue = current;
    cup->RequiredValue = required;
    return true;
}

}  // namespace quillora::awards
