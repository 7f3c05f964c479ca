/*
 * Describes the module's lasting records outside the single events' progress. `PostcardCommonData`
 * holds the cached and pre-removed events with the module's own flags, and `PostcardFinishData`
 * the finished ones. One serializer covers both, and each has a container id of its own.
 */
#pragma once

// The files "common_data" and "finish_data". A running event shares its record with the list that holds it.

#include "modules/events_postcard/data/PostcardEventMetaData.h"

namespace quillora::postcard {

// Values are single bits to be combined in `PostcardCommonData::Flags`, so a new one must be a
// power of two.
enum class PostcardCommonFlags : std::uint64_t { TutorialShown = 1 };

// clang-format off

struct PostcardCommonData {
    std::string Version;
    // Because the records are shared pointers, a change made through one holder shows in every
    // other holder of the same record.
    std::vector<std::shared_ptr<PostcardEventMetaData>> CachedEvents, PreRemovedEvents;
    std::uint64_t Flags = 0;
    bool MigrationComplete = false;

    static constexpr char FullName[] = "Quillora.Events.Postcard.PostcardCommonData";
    static constexpr auto record = describe(ContainerId{2}, ClassId{10}, "PostcardCommonData",
        field<1>(&PostcardCommonData::Version), field<2>(&PostcardCommonData::CachedEvents),
        field<3>(&PostcardCommonData::PreRemovedEvents), field<4>(&PostcardCommonData::Flags),
        field<5>(&PostcardCommonData::MigrationComplete));
};

struct PostcardFinishData {
    std::vector<std::shared_ptr<PostcardEventMetaData>> FinishedEvents;

    static constexpr char FullName[] = "Quillora.Events.Postcard.PostcardFinishData";
    static constexpr auto record = describe(ContainerId{3}, ClassId{11}, "PostcardFinishData",
        field<1>(&PostcardFinishData::FinishedEvents));
};

// clang-format on

class PostcardCommonDataSerializer
    : public storage::SerializationFacade<PostcardCommonDataSerializer, PostcardCommonData, PostcardFinishData> {};

}  // namespace quillora::postcard
