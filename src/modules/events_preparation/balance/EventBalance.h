#pragma once

// Which levels a player goes through, and what they do to the decorated field.

#include "engine/base/Reflect.h"
#include "modules/events_stages/balance/StagedLevel.h"
#include "storage/record/SerializationFacade.h"

namespace quillora::preparation {

enum class FinishEventMode : std::uint8_t {
    Default,  ///< when the time is up or the last level is won
    ByTime    ///< only when the time is up
};
ENUM_NAMES(FinishEventMode, Default, ByTime)

// clang-format off

/// The ids are those of the field's items and lightings.
struct LevelBalance : stages::StagedLevel {
    std::vector<std::string> HideItemIds;  ///< give way to the shown ones
    std::vector<std::string> ShowItemIds;
    std::vector<std::string> FinalHideItemIds;  ///< go at the very end
    std::string IconId;

    /// It changes the field, and so ends a stage.
    bool HasReward() const { return !HideItemIds.empty() || !ShowItemIds.empty() || !FinalHideItemIds.empty(); }

    static constexpr auto record = describe(ClassId{12}, "LevelBalance",
        field<1>(&LevelBalance::LevelId), field<2>(&LevelBalance::Difficulty),
        array<3>(&LevelBalance::HideItemIds), array<4>(&LevelBalance::ShowItemIds),
        array<5>(&LevelBalance::FinalHideItemIds), field<6>(&LevelBalance::IconId));
    REFLECT(LevelBalance, (), LevelId, Difficulty, HideItemIds, ShowItemIds, FinalHideItemIds, IconId)
};

/// A run of levels that ends with the one that has a reward. Indices count from 0.
struct RewardInfo {
    int Index = 0, LevelIndexFrom = 0, LevelIndexTo = 0;

    int LevelsCount() const { return LevelIndexTo - LevelIndexFrom + 1; }
};

/// The levels of one group of players, in the order in which they are played.
struct SegmentBalance {
    std::vector<LevelBalance> Levels;
    std::vector<std::string> StartItemIds;  ///< on the field from the start; `ItemsAfter` knows of more

    std::vector<RewardInfo> RewardsInfo() const;
    /// The stage in which that level lies, or the last one; none in a balance without rewards.
    std::optional<RewardInfo> GetRewardInfoByLevelIndex(int levelIndex) const;
    bool IsLastReward(const RewardInfo& reward) const;
    /// What is on the field once the levels up to that one are awarded; -1 for the start. An item that a level hides
    /// before any has shown it was there from the start.
    std::vector<std::string> ItemsAfter(int levelIndex) const;
    /// In one text; empty for a good one.
    std::string FindErrors(bool canLevelIdBeEmpty) const;
    /// Items that the field doesn't know.
    std::string FindErrorsOnField(const std::function<bool(const std::string& id)>& isOnField) const;

    static constexpr auto record = describe(ContainerId{11}, ClassId{11}, "SegmentBalance",
        array<1>(&SegmentBalance::Levels), array<2>(&SegmentBalance::StartItemIds));
    REFLECT(SegmentBalance, (), Levels, StartItemIds)
};

struct EventBalance {
    std::vector<SegmentBalance> SegmentsBalance;  ///< by segment; empty when each is a resource of its own
    stages::LevelsMode LevelsMode = stages::LevelsMode::Default;
    preparation::FinishEventMode FinishEventMode = preparation::FinishEventMode::Default;

    std::string FindErrors() const;

    static constexpr auto record = describe(ContainerId{10}, ClassId{10}, "EventBalance",
        array<1>(&EventBalance::SegmentsBalance), field<2>(&EventBalance::LevelsMode),
        field<3>(&EventBalance::FinishEventMode));
    REFLECT(EventBalance, (), SegmentsBalance, LevelsMode, FinishEventMode)
};

// clang-format on

class EventBalanceSerializer
    : public storage::SerializationFacade<EventBalanceSerializer, EventBalance, SegmentBalance> {};

}  // namespace quillora::preparation
