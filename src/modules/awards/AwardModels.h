#pragma once

// The player's awards as they live on the device, and what other modules hand in.

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/time/DateTime.h"
#include "engine/base/Reflect.h"
#include "storage/record/Dictionary.h"
#include "storage/record/Record.h"

namespace quillora::awards {

enum class AwardType {
    None,
    Challenge,  ///< the cup of a month of daily challenges
    Event       ///< a medal of a live event or a tournament
};
ENUM_NAMES(AwardType, None, Challenge, Event)

/// `Hidden` and `Wait` come only with data of the older format.
enum class AwardState {
    None,
    Hidden,
    Locked,  ///< a cup whose month is in progress
    Wait,
    Accepted  ///< earned
};
ENUM_NAMES(AwardState, None, Hidden, Locked, Wait, Accepted)

enum class AwardsTabType { None, Challenges, Events };
ENUM_NAMES(AwardsTabType, None, Challenges, Events)

/// Flags: the tabs that are shown.
enum class ActiveOptions { None = 0, Challenges = 1, Events = 2, Both = 3 };
ENUM_NAMES(ActiveOptions, None, Challenges, Events, Both)

enum class AwardResourceType { Thumbnail, Fullscreen };
ENUM_NAMES(AwardResourceType, Thumbnail, Fullscreen)

/// The names are the catalog's types.
enum class AwardBackendType { liveops, tournaments, dc };
ENUM_NAMES(AwardBackendType, liveops, tournaments, dc)

/// The crown on a medal.
enum class MedalSubType : std::uint16_t { None = 0, Gold = 100, Silver = 200, Bronze = 300, White = 400 };
ENUM_NAMES(MedalSubType, None, Gold, Silver, Bronze, White)

/// False, and `None`, for a number that is no member.
bool TryConvertToMedalSubType(std::uint32_t value, MedalSubType& subType);

/// What a medal has besides its id, by the keys of `Constants::AdditionalParams`.
using AwardParams = Dictionary<std::uint16_t, std::uint32_t>;

/// Time stamps are seconds since 1970 of a clock's reading, whatever its zone.
struct DateTimeExtensions {
    static std::uint64_t ToUnixTime(core::DateTime dateTime);
    /// The start of 1970 when there is no such date.
    static core::DateTime ToDateTimeFromUnix(std::uint64_t seconds);
    /// Whole seconds since then.
    static std::int32_t GetTime1s(core::DateTime start);
};

struct AbstractAwardModel {
    virtual ~AbstractAwardModel() = default;

    std::uint32_t AwardId = 0;  ///< in the catalog; 0 is none
    AwardType Type = AwardType::None;
    AwardState State = AwardState::None;
    std::uint64_t ReceivedTimestamp = 0;  ///< when it was claimed or, for a cup, completed
    bool IsWatched = false;               ///< it has been seen on its tab
    bool IsSyncRequired = false;          ///< the service hasn't confirmed it yet

    bool IsAccepted() const { return State == AwardState::Accepted; }
};

/// A cup.
struct AwardChallengeModel : AbstractAwardModel {
    std::int32_t RequiredValue = 0, CurrentValue = 0;  ///< days

    // clang-format off
    static constexpr auto record = describe(ClassId{20}, "AwardChallengeModel",
        field<1>(&AbstractAwardModel::AwardId), field<2>(&AbstractAwardModel::Type),
        field<3>(&AbstractAwardModel::State), field<4>(&AbstractAwardModel::ReceivedTimestamp),
        field<5>(&AbstractAwardModel::IsWatched), field<6>(&AbstractAwardModel::IsSyncRequired),
        field<7>(&AwardChallengeModel::RequiredValue), field<8>(&AwardChallengeModel::CurrentValue)).tolerant();
    // clang-format on
};

/// A medal.
struct AwardEventModel : AbstractAwardModel {
    AwardParams AdditionalParams;

    // clang-format off
    static constexpr auto record = describe(ClassId{21}, "AwardEventModel",
        field<1>(&AbstractAwardModel::AwardId), field<2>(&AbstractAwardModel::Type),
        field<3>(&AbstractAwardModel::State), field<4>(&AbstractAwardModel::ReceivedTimestamp),
        field<5>(&AbstractAwardModel::IsWatched), field<6>(&AbstractAwardModel::IsSyncRequired),
        field<7>(&AwardEventModel::AdditionalParams)).tolerant();
    // clang-format on
};

using AwardPtr = std::shared_ptr<AbstractAwardModel>;
using CupPtr = std::shared_ptr<AwardChallengeModel>;
using MedalPtr = std::shared_ptr<AwardEventModel>;

/// The file "ModuleData". There is at most one cup and one medal for an id, in the order in which they were claimed.
struct AwardsDataModel {
    std::string VersionStr;
    ActiveOptions Options = ActiveOptions::None;
    bool IsChallengesMigrated = false, IsEventsMigrated = false;  ///< of the older format; only carried along
    bool IsDataMigratedFromLegacy = false, IsDataMigratedToAwardsApi = false;
    std::int32_t TotalUnwatched = 0;  ///< as it was counted last
    std::vector<CupPtr> ChallengeModels;
    std::vector<MedalPtr> EventModels;

    /// None when the player hasn't got it.
    CupPtr FindCup(std::uint32_t awardId) const;
    MedalPtr FindMedal(std::uint32_t awardId) const;
    /// The cups, then the medals.
    std::vector<AwardPtr> AllAwards() const;

    // clang-format off
    static constexpr auto record = describe(ContainerId{10}, ClassId{1}, "AwardsDataModel",
        field<1>(&AwardsDataModel::VersionStr), field<2>(&AwardsDataModel::Options),
        field<3>(&AwardsDataModel::IsChallengesMigrated), field<4>(&AwardsDataModel::IsEventsMigrated),
        field<5>(&AwardsDataModel::IsDataMigratedFromLegacy), field<6>(&AwardsDataModel::IsDataMigratedToAwardsApi),
        field<7>(&AwardsDataModel::TotalUnwatched), field<8>(&AwardsDataModel::ChallengeModels),
        field<9>(&AwardsDataModel::EventModels)).tolerant();
    // clang-format on
};

/// The earned awards for another device: when each was received, by its id.
struct AwardsSyncData {
    Dictionary<std::uint32_t, std::uint64_t> ChallengeAwardsDict, EventAwardsDict;

    // clang-format off
    static constexpr auto record = describe(ContainerId{11}, ClassId{2}, "AwardsSyncData",
        field<1>(&AwardsSyncData::ChallengeAwardsDict), field<2>(&AwardsSyncData::EventAwardsDict)).tolerant();
    // clang-format on
};

/// Another module's request to give the player an award.
struct ClaimAwardModel {
    /// Received now, and not watched.
    ClaimAwardModel(std::uint32_t awardId, awards::AwardType awardType, bool isSyncRequired, AwardParams params = {});
    ClaimAwardModel(std::uint32_t awardId, awards::AwardType awardType, bool isSyncRequired, core::DateTime received,
                    AwardParams params = {});
    ClaimAwardModel(std::uint32_t awardId, awards::AwardType awardType, bool isSyncRequired, core::DateTime received,
                    bool isWatched, AwardParams params);
    ClaimAwardModel(std::uint32_t awardId, awards::AwardType awardType, bool isSyncRequired, std::uint64_t receivedTime,
                    bool isWatched, AwardParams params);

    std::uint32_t AwardId;
    awards::AwardType AwardType;
    bool IsSyncRequired;
    std::uint64_t ReceivedTime;
    bool IsWatched;
    AwardParams AdditionalParams;
};

/// How far a cup is, in days.
struct ChallengeAwardValueModel {
    std::uint32_t AwardId = 0;
    std::int32_t CurrentValue = 0, RequiredValue = 0;
};

}  // namespace quillora::awards
