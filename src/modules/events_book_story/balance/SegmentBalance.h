#pragma once

// Which levels a player goes through, and what they uncover in the book.

#include <span>

#include "engine/base/Reflect.h"
#include "modules/events_core/EventData.h"
#include "modules/events_stages/balance/StagedLevel.h"
#include "storage/record/Record.h"

namespace quillora::book {

// clang-format off

struct EventBalance {
    stages::LevelsMode LevelsMode = stages::LevelsMode::Default;

    std::string FindErrors() const;

    static constexpr auto record = describe(ContainerId{10}, ClassId{10}, "EventBalance",
        field<2>(&EventBalance::LevelsMode));
    REFLECT(EventBalance, (), LevelsMode)
};

struct LevelBalance : stages::StagedLevel {
    bool OpenPiece = false;    ///< it uncovers the next piece of the page's picture
    bool OpenChapter = false;  ///< it is the last of its page

    // Both count from 1. `SegmentBalance::Prepare` sets them.
    std::uint8_t Chapter = 1;
    std::uint32_t Stage = 1;  ///< the piece that it works towards

    static constexpr auto record = describe(ClassId{12}, "LevelBalance",
        field<1>(&LevelBalance::LevelId), field<2>(&LevelBalance::Difficulty), field<3>(&LevelBalance::OpenPiece),
        field<4>(&LevelBalance::OpenChapter));
    REFLECT(LevelBalance, (), LevelId, Difficulty, OpenPiece, OpenChapter)
};

struct EventBalanceReward {
    std::uint8_t RewardType = 0;  ///< an `EventsRewardType`
    std::uint32_t Amount = 0;

    events::EventsRewardType Type() const { return events::EventsRewardType(RewardType); }

    static constexpr auto record = describe(ClassId{13}, "EventBalanceReward",
        field<1>(&EventBalanceReward::RewardType), field<2>(&EventBalanceReward::Amount));
    REFLECT(EventBalanceReward, (), RewardType, Amount)
};

/// A level's place in the book. Both indices count from 0.
struct LevelPlace {
    int Chapter = 0, Level = 0;

    friend bool operator==(LevelPlace, LevelPlace) = default;
};

/// The levels of one group of players, in the order in which they are played.
struct SegmentBalance {
    std::vector<LevelBalance> Levels;
    std::vector<EventBalanceReward> Rewards;  ///< of the whole book

    /// In one text; empty for a good one. The book's screen knows how many chapters there must be.
    std::string FindErrors(bool canLevelIdBeEmpty, std::optional<int> chapters = {}) const;
    /// Where two lists uncover pieces at different levels; empty when they don't.
    std::string CompareStructure(const SegmentBalance& other) const;
    /// Once, when it has been read.
    void Prepare();

    using Chapter = std::span<const LevelBalance>;
    std::vector<Chapter> Chapters() const;
    /// None for an index that no level has.
    std::optional<LevelPlace> GetLevelInChapterInfo(int levelIndex) const;

    static constexpr auto record = describe(ContainerId{11}, ClassId{11}, "SegmentBalance",
        array<1>(&SegmentBalance::Levels), array<2>(&SegmentBalance::Rewards));
    REFLECT(SegmentBalance, (), Levels, Rewards)
};

// clang-format on

}  // namespace quillora::book
