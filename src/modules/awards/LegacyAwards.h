/*
 * Describes the saved state from which awards are carried over to the newer models.
 * `AwardsManagerData` is the root, and its two lists hold cups and event medals that share the
 * fields of `Award`. `AwardsDataManager` reads the root, copies entries that have an `award_id`,
 * and marks them here, so the records are changed and written back too.
 */
#pragma once

// The older format: JSON in the settings store, with these names.

#include "modules/awards/AwardModels.h"

namespace quillora::awards {

enum class AwardEventState { None, ComingSoon, Now, Collected };
ENUM_NAMES(AwardEventState, None, ComingSoon, Now, Collected)

enum class AwardEventType { None, LiveOps, Tournaments, Stickerbooks };
ENUM_NAMES(AwardEventType, None, LiveOps, Tournaments, Stickerbooks)

enum class AwardFrameType { None, Bronze, Silver, Gold, Wooden };
ENUM_NAMES(AwardFrameType, None, Bronze, Silver, Gold, Wooden)

struct Award {
    std::string id;  ///< of a cup, month and year: "0324"
    AwardType award_type = AwardType::None;
    AwardState state = AwardState::None;
    // 15 March 2024, 09:30:00 is held as 20240315093000; copying turns it into Unix time.
    std::int64_t received_timestamp = 0;  ///< the local time as the digits yyyyMMddHHmmss
    bool is_watched = false;
    // An entry with 0 is not copied yet.
    std::uint32_t award_id = 0;  ///< until the service has given it one
    // Set once the award is copied, so that a later pass skips it.
    bool is_migrated = false;

    REFLECT(Award, (), id, award_type, state, received_timestamp, is_watched, award_id, is_migrated)
};

struct AwardChallenge : Award {
    std::int32_t RequiredValue = 0, CurrentValue = 0, Month = 0, Year = 0;

    REFLECT(AwardChallenge, (Award), RequiredValue, CurrentValue, Month, Year)
};

struct AwardEvent : Award {
    bool IsPostcard = false;
    std::int64_t StartDateLong = 0, EndDateLong = 0;
    std::int32_t EventId = 0;
    AwardFrameType FrameType = AwardFrameType::None;
    AwardEventState EventState = AwardEventState::None;
    AwardEventType EventType = AwardEventType::None;

    REFLECT(AwardEvent, (Award), IsPostcard, StartDateLong, EndDateLong, EventId, FrameType, EventState, EventType)
};

struct AwardsManagerData {
    std::string VersionStr;
    std::vector<AwardChallenge> MedalsChallenges;
    std::vector<AwardEvent> MedalsEvents;
    ActiveOptions Options = ActiveOptions::None;
    bool IsChallengesMigrated = false, IsEventsMigrated = false;
    std::int32_t TotalUnwatched = 0;
    // Concerns the flags and options of this record; each award has its own `is_migrated`.
    bool IsMigratedTo200 = false;

    REFLECT(AwardsManagerData, (), VersionStr, MedalsChallenges, MedalsEvents, Options, IsChallengesMigrated,
            IsEventsMigrated, TotalUnwatched, IsMigratedTo200)
};

}  // namespace quillora::awards
