#pragma once

// Which levels each postcard holds, and what is won when. Every `Level` here is a count of completed levels.

#include "modules/events_core/EventData.h"
#include "storage/record/Record.h"
#include "storage/record/SerializationFacade.h"

namespace quillora::postcard {

// clang-format off

struct PostcardEventBalanceMeta {
    bool IsUniversal = false;  ///< its levels are played in the mode `Universal`
    bool IsPreview = false;    ///< the screen uses the game's preview of a level, if it has one

    static constexpr auto record = describe(ClassId{2}, "PostcardEventBalanceMeta",
        field<1>(&PostcardEventBalanceMeta::IsUniversal), field<2>(&PostcardEventBalanceMeta::IsPreview));
    REFLECT(PostcardEventBalanceMeta, (), IsUniversal, IsPreview)
};

struct PostcardEventBalanceAward {
    std::uint32_t AwardValue = 0;  ///< the `Value` of one of the configuration's awards
    std::uint32_t Level = 0;       ///< the end of its stage

    static constexpr auto record = describe(ClassId{3}, "PostcardEventBalanceAward",
        field<1>(&PostcardEventBalanceAward::AwardValue), field<2>(&PostcardEventBalanceAward::Level));
    REFLECT(PostcardEventBalanceAward, (), AwardValue, Level)
};

struct PostcardEventBalanceReward {
    std::uint8_t RewardType = 0;  ///< an `EventsRewardType`
    std::uint32_t Level = 0, Amount = 0;

    events::EventsRewardType Type() const { return events::EventsRewardType(RewardType); }

    static constexpr auto record = describe(ClassId{4}, "PostcardEventBalanceReward",
        field<1>(&PostcardEventBalanceReward::RewardType), field<2>(&PostcardEventBalanceReward::Level),
        field<3>(&PostcardEventBalanceReward::Amount));
    REFLECT(PostcardEventBalanceReward, (), RewardType, Level, Amount)
};

struct PostcardEventBalanceLevel {
    std::string LevelId;  ///< unique within the event
    std::uint32_t Difficulty = 0, Meta = 0, BackgroundId = 0;

    static constexpr auto record = describe(ClassId{6}, "PostcardEventBalanceLevel",
        field<1>(&PostcardEventBalanceLevel::LevelId), field<2>(&PostcardEventBalanceLevel::Difficulty),
        field<3>(&PostcardEventBalanceLevel::Meta), field<4>(&PostcardEventBalanceLevel::BackgroundId));
    REFLECT(PostcardEventBalanceLevel, (), LevelId, Difficulty, Meta, BackgroundId)
};

struct PostcardEventBalanceStage {
    std::vector<PostcardEventBalanceLevel> Levels;  ///< a square, row by row

    static constexpr auto record = describe(ClassId{5}, "PostcardEventBalanceStage",
        array<1>(&PostcardEventBalanceStage::Levels));
    REFLECT(PostcardEventBalanceStage, (), Levels)
};

struct PostcardEventBalanceAvatar {
    std::uint32_t AvatarValue = 0, Level = 0;

    static constexpr auto record = describe(ClassId{7}, "PostcardEventBalanceAvatar",
        field<1>(&PostcardEventBalanceAvatar::AvatarValue), field<2>(&PostcardEventBalanceAvatar::Level));
    REFLECT(PostcardEventBalanceAvatar, (), AvatarValue, Level)
};

struct PostcardEventBalanceData {
    PostcardEventBalanceMeta Meta;
    std::vector<PostcardEventBalanceAward> Awards;  ///< one for each stage
    std::vector<PostcardEventBalanceReward> Rewards;
    std::vector<PostcardEventBalanceStage> Stages;
    std::vector<PostcardEventBalanceAvatar> Avatars;

    static constexpr auto record = describe(ContainerId{1}, ClassId{1}, "PostcardEventBalanceData",
        field<1>(&PostcardEventBalanceData::Meta), array<2>(&PostcardEventBalanceData::Awards),
        array<3>(&PostcardEventBalanceData::Rewards), array<4>(&PostcardEventBalanceData::Stages),
        array<5>(&PostcardEventBalanceData::Avatars));
    REFLECT(PostcardEventBalanceData, (), Meta, Awards, Rewards, Stages, Avatars)
};

// clang-format on

class PostcardBalanceSerializer
    : public storage::SerializationFacade<PostcardBalanceSerializer, PostcardEventBalanceData> {};

}  // namespace quillora::postcard
