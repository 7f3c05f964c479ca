/*
 * Looks up awards in the player's data, converts numbers and times to and from their stored form,
 * and fills in what a claim leaves out. The lookups return shared pointers to the stored models,
 * so a change made through one is a change to the data itself. Times pass between ticks and whole
 * seconds, and a claim keeps its time in seconds.
 */
#include "modules/awards/AwardModels.h"

#include "core/time/VTime.h"

namespace quillora::awards {

using core::DateTime;
using core::TimeSpan;

namespace {

// A linear search by id for cups and medals alike. The list must hold no null pointers, as each
// one is followed.
template <class Ptr>
Ptr Find(const std::vector<Ptr>& awards, std::uint32_t awardId) {
    const auto found = std::ranges::find_if(awards, [&](const Ptr& award) { return award->AwardId == awardId; });
    return found == awards.end() ? nullptr : *found;
}

}  // namespace

bool TryConvertToMedalSubType(std::uint32_t value, MedalSubType& subType) {
    // The range is checked before the cast, which would otherwise cut 65636 down to 100 and make
    // it `Gold`.
    const bool isMember = value <= UINT16_MAX && !engine::enumName(static_cast<MedalSubType>(value)).empty();
    subType = isMember ? static_cast<MedalSubType>(value) : MedalSubType::None;
    return isMember;
}

std::uint64_t DateTimeExtensions::ToUnixTime(DateTime dateTime) {
    // A time a second or more before 1970 wraps round to a huge number, which ToDateTimeFromUnix
    // then turns into the start of 1970.
    return static_cast<std::uint64_t>((dateTime.Ticks() - DateTime::UnixEpochTicks) / TimeSpan::TicksPerSecond);
}

DateTime DateTimeExtensions::ToDateTimeFromUnix(std::uint64_t seconds) {
    // The last second that still fits a date. Checking against it also keeps the multiplication
    // below from overflowing.
    constexpr std::uint64_t Latest = (DateTime::MaxTicks - DateTime::UnixEpochTicks) / TimeSpan::TicksPerSecond;
    const auto inRange = static_cast<std::int64_t>(seconds <= Latest ? seconds : 0);
    return DateTime(DateTime::UnixEpochTicks + inRange * TimeSpan::TicksPerSecond);
}

std::int32_t DateTimeExtensions::GetTime1s(DateTime start) {
    // The start has to be a reading of the same clock. Fractions are dropped, so 1.9 seconds count
    // as 1.
    return static_cast<std::int32_t>((core::VTime::Now() - start).ticks / TimeSpan::TicksPerSecond);
}

CupPtr AwardsDataModel::FindCup(std::uint32_t awardId) const {
    return Find(ChallengeModels, awardId);
}

MedalPtr AwardsDataModel::FindMedal(std::uint32_t awardId) const {
    return Find(EventModels, awardId);
}

std::vector<AwardPtr> AwardsDataModel::AllAwards() const {
    std::vector<AwardPtr> all(ChallengeModels.begin(), ChallengeModels.end());
    all.insert(all.end(), EventModels.begin(), EventModels.end());
    return all;
}

// Each constructor supplies one missing value and passes on to the next: the time is now, the
// award is unwatched, the date becomes seconds. The last one alone sets the fields.
ClaimAwardModel::ClaimAwardModel(std::uint32_t awardId, awards::AwardType awardType, bool isSyncRequired,
                                 AwardParams params)
    : ClaimAwardModel(awardId, awardType, isSyncRequired, core::VTime::Now(), std::move(params)) {}

ClaimAwardModel::ClaimAwardModel(std::uint32_t awardId, awards::AwardType awardType, bool isSyncRequired,
                                 DateTime received, AwardParams params)
    : ClaimAwardModel(awardId, awardType, isSyncRequired, received, false, std::move(params)) {}

ClaimAwardModel::ClaimAwardModel(std::uint32_t awardId, awards::AwardType awardType, bool isSyncRequired,
                                 DateTime received, bool isWatched, AwardParams params)
    : ClaimAwardModel(awardId, awardType, isSyncRequired, DateTimeExtensions::ToUnixTime(received), isWatched,
                      std::move(params)) {}

ClaimAwardModel::ClaimAwardModel(std::uint32_t awardId, awards::AwardType awardType, bool isSyncRequired,
                                 std::uint64_t receivedTime, bool isWatched, AwardParams params)
    : AwardId(awardId),
      AwardType(awardType),
      IsSyncRequired(isSyncRequired),
      ReceivedTime(receivedTime),
      IsWatched(isWatched),
      AdditionalParams(std::move(params)) {}

}  // namespace quillora::awards
