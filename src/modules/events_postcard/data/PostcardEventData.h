/*
 * Models what is stored about a player's way through one event. `PostcardEventData` is the root;
 * it holds the progress, which in turn holds a list of levels with their states. Stage counters
 * and positions are stored beside the levels, so code that changes a level's state has to keep
 * them in step.
 */
#pragma once

// An event's file in "progresses".

#include "engine/base/Reflect.h"
#include "storage/record/Record.h"
#include "storage/record/SerializationFacade.h"

namespace quillora::postcard {

// The underlying type is one byte and the states are numbered from 0 in this order. They are part
// of a stored record, so a new state belongs at the end, where it doesn't renumber the others.
enum class PostcardLevelState : std::uint8_t { Locked, Unlocked, Played, Complete };
ENUM_NAMES(PostcardLevelState, Locked, Unlocked, Played, Complete)

// clang-format off

struct PostcardLevelProgressData {
    std::uint32_t StageIndex = 0;
    // Counts from 0 within the stage: in a grid three cells wide, index 5 is the last cell of the
    // second row.
    std::uint32_t LocalLevelIndex = 0;  ///< in its stage's grid, row by row
    std::string LevelId;
    float LevelProgress = 0;  ///< from 0 to 1
    std::uint32_t Difficulty = 0;
    PostcardLevelState State = PostcardLevelState::Locked;
    std::uint32_t GlobalLevelIndex = 0, BackgroundId = 0;

    // Goes by the state alone; a `LevelProgress` of 1 doesn't make a level complete.
    // Synchronization counts completed levels with this.
    bool IsComplete() const { return State == PostcardLevelState::Complete; }

    static constexpr auto record = describe(ClassId{22}, "PostcardLevelProgressData",
        field<1>(&PostcardLevelProgressData::StageIndex), field<2>(&PostcardLevelProgressData::LocalLevelIndex),
        field<3>(&PostcardLevelProgressData::LevelId), field<4>(&PostcardLevelProgressData::LevelProgress),
        field<5>(&PostcardLevelProgressData::Difficulty), field<6>(&PostcardLevelProgressData::State),
        field<7>(&PostcardLevelProgressData::GlobalLevelIndex), field<8>(&PostcardLevelProgressData::BackgroundId));
};

struct PostcardEventProgressData {
    bool IsCompleted = false;
    // Stays 0 for an event just added from another copy of the game, as do the two completion
    // counters below, because the received record's values for them aren't taken over.
    std::uint32_t LevelsTotalCached = 0;  ///< of the balance that the counters were worked out for
    std::uint32_t CurrentStageCompletedCounter = 0, CurrentStageIndex = 0, CompletedLevelGlobalCounter = 0;
    bool HasUnwatchedStep = false;                          ///< the screen has yet to show the last completion
    std::vector<PostcardLevelProgressData> LevelsProgress;  ///< those that were laid out or played

    // Each member is tied to a number of its own. A new member needs an unused one, and the
    // numbers already given should stay with their members so that stored data keeps its meaning.
    static constexpr auto record = describe(ClassId{21}, "PostcardEventProgressData",
        field<1>(&PostcardEventProgressData::IsCompleted), field<2>(&PostcardEventProgressData::LevelsTotalCached),
        field<3>(&PostcardEventProgressData::CurrentStageCompletedCounter),
        field<4>(&PostcardEventProgressData::CurrentStageIndex),
        field<5>(&PostcardEventProgressData::CompletedLevelGlobalCounter),
        field<6>(&PostcardEventProgressData::HasUnwatchedStep), field<7>(&PostcardEventProgressData::LevelsProgress));
};

struct PostcardEventData {
    std::uint32_t Onboarding = 0;
    PostcardEventProgressData ProgressData;
    std::uint32_t StagesCount = 0;  ///< of the balance last applied

    static constexpr char FullName[] = "Quillora.Events.Postcard.PostcardEventData";
    // The container id belongs to the root alone; the progress and its levels are nested records
    // with only class ids.
    static constexpr auto record = describe(ContainerId{4}, ClassId{20}, "PostcardEventData",
        field<1>(&PostcardEventData::Onboarding), field<2>(&PostcardEventData::ProgressData),
        field<3>(&PostcardEventData::StagesCount));
};

// clang-format on

class PostcardEventDataSerializer
    : public storage::SerializationFacade<PostcardEventDataSerializer, PostcardEventData> {};

}  // namespace quillora::postcard
