/*
 * Defines the records that synchronisation exchanges: one container holds the tutorial flag, the
 * finished events and a snapshot for each current event. Every record lists its members under
 * numbers, and the serializer at the end ties the container to the storage facade.
 * PostcardEvent::HotApplySyncData merges a snapshot into the local event.
 */
#pragma once

// What two copies of the game tell each other of their postcards.

#include "modules/events_postcard/data/PostcardEventData.h"
#include "modules/events_postcard/data/PostcardEventMetaData.h"

namespace quillora::postcard {

// clang-format off

struct PostcardCurrentEventSyncData {
    std::uint32_t EventId = 0;
    std::uint8_t Segment = 0;
    // A receiver whose own value is 0 takes these; otherwise it keeps the lower of the two.
    std::uint32_t StartDate = 0, Duration = 0;
    PostcardGeneralState GeneralState = PostcardGeneralState::Idle;
    // Without SegmentSelected in here the receiver ignores the whole snapshot.
    std::uint64_t Flags = 0;
    PostcardFinishReason FinishReason = PostcardFinishReason::None;
    std::uint32_t Onboarding = 0;
    bool IsCompleted = false;
    std::vector<PostcardLevelProgressData> LevelsProgress;  ///< those that were at least played
    std::uint32_t CurrentStageIndex = 0;
    bool HasUnwatchedStep = false;

    using Self = PostcardCurrentEventSyncData;
    // Each member has its own number, 1 to 12; a new member needs an entry here as well.
    static constexpr auto record = describe(ClassId{31}, "PostcardCurrentEventSyncData",
        field<1>(&Self::EventId), field<2>(&Self::Segment), field<3>(&Self::StartDate), field<4>(&Self::Duration),
        field<5>(&Self::GeneralState), field<6>(&Self::Flags), field<7>(&Self::FinishReason),
        field<8>(&Self::Onboarding), field<9>(&Self::IsCompleted), field<10>(&Self::LevelsProgress),
        field<11>(&Self::CurrentStageIndex), field<12>(&Self::HasUnwatchedStep));
};

struct PostcardSyncData {
    bool TutorialShown = false;
    std::vector<PostcardEventMetaBase> FinishedEvents;
    std::vector<PostcardCurrentEventSyncData> CurrentEvents;

    static constexpr auto record = describe(ContainerId{5}, ClassId{30}, "PostcardSyncData",
        field<1>(&PostcardSyncData::TutorialShown), field<2>(&PostcardSyncData::FinishedEvents),
        field<3>(&PostcardSyncData::CurrentEvents));
};

// clang-format on

class PostcardSyncDataSerializer : public storage::SerializationFacade<PostcardSyncDataSerializer, PostcardSyncData> {};

}  // namespace quillora::postcard
