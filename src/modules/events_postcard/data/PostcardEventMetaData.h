/*
 * Holds the record that identifies an event and follows it from Idle to Finished.
 * `PostcardEventMetaBase` carries the dates, state and flags along with the questions asked of
 * them, and `PostcardEventMetaData` adds the packages and avatars. State, finish reason and flags
 * are separate fields, and setting one doesn't update the others. Synchronization copies a part of
 * the base through `FillSyncData`.
 */
#pragma once

// Who an event is and how far its life has come. Dates are Unix seconds on the device's clock.

#include "modules/events_core/config/MasterConfig.h"

namespace quillora::postcard {

// `Idle` is the default of a new record, and idle events aren't sent to another copy of the game.
enum class PostcardGeneralState : std::uint8_t { Idle, Active, Finished };
ENUM_NAMES(PostcardGeneralState, Idle, Active, Finished)

enum class PostcardFinishReason : std::uint8_t { None, Timeout, Complete };
ENUM_NAMES(PostcardFinishReason, None, Timeout, Complete)

enum class PostcardEventFlags : std::uint64_t {
    ConditionsPassed = 1 << 0,
    RemovedFromConfig = 1 << 1,
    SegmentSelected = 1 << 2,
    Terminated = 1 << 3,
    LastChanceUsed = 1 << 4,
    AppearedFromSync = 1 << 5,
    ConditionsPassedFromSync = 1 << 6,  ///< on another device, and not yet on this one
    // The numbering jumps here and again at bit 20, so bits 7 to 9 and 14 to 19 are unused.
    BannerShown = 1 << 10,
    BannerShownWithReadyResources = 1 << 11,
    BannerShownAfterFinish = 1 << 12,
    BannerDisappearShown = 1 << 13,
    ScreenShown = 1 << 20,
    FinishPopupShown = 1 << 21,
    // The shifted 1 is an int, so a flag from bit 31 upwards would need a 64-bit literal.
    AvatarPromotionShown = 1 << 22
};

// Flags of 5, which is 1 and 4, hold `ConditionsPassed` and `SegmentSelected` but not
// `RemovedFromConfig`, whose bit is 2.
constexpr bool HasFlag(std::uint64_t flags, PostcardEventFlags flag) {
    return (flags & static_cast<std::uint64_t>(flag)) != 0;
}

// clang-format off

struct PostcardEventMetaBase {
    std::uint32_t EventId = 0;
    std::uint32_t StartDate = 0;  ///< 0 until its start conditions are reached
    std::uint32_t Duration = 0;
    PostcardGeneralState GeneralState = PostcardGeneralState::Idle;
    // Bits of `PostcardEventFlags`. Synchronization carries them over as one number, so both
    // copies of the game must agree on what each bit means.
    std::uint64_t Flags = 0;
    PostcardFinishReason FinishReason = PostcardFinishReason::None;
    std::uint32_t MarkedFinishedDate = 0;  ///< when it vanished from the configuration
    std::string AnalyticsId;               ///< empty while it is only known from another device
    std::uint8_t Segment = 0;

    // The qualified name is needed: inside the struct, this method hides the free function of the
    // same name.
    bool HasFlag(PostcardEventFlags flag) const { return postcard::HasFlag(Flags, flag); }
    void SetFlag(PostcardEventFlags flag) { Flags |= static_cast<std::uint64_t>(flag); }
    void RemoveFlag(PostcardEventFlags flag) { Flags &= ~static_cast<std::uint64_t>(flag); }
    bool IsActive() const { return GeneralState == PostcardGeneralState::Active; }
    bool IsFinished() const { return GeneralState == PostcardGeneralState::Finished; }
    // Looks at the reason alone, whereas `IsTimedOut` also demands the state Finished. A record
    // with the reason Complete counts as won whatever its state.
    bool IsWon() const { return FinishReason == PostcardFinishReason::Complete; }
    bool IsTimedOut() const { return IsFinished() && FinishReason == PostcardFinishReason::Timeout; }
    bool IsRemovedFromConfig() const { return HasFlag(PostcardEventFlags::RemovedFromConfig); }

    static constexpr auto record = describe(ClassId{14}, "PostcardEventMetaBase",
        field<1>(&PostcardEventMetaBase::EventId), field<2>(&PostcardEventMetaBase::StartDate),
        field<3>(&PostcardEventMetaBase::Duration), field<4>(&PostcardEventMetaBase::GeneralState),
        field<5>(&PostcardEventMetaBase::Flags), field<6>(&PostcardEventMetaBase::FinishReason),
        field<7>(&PostcardEventMetaBase::MarkedFinishedDate), field<8>(&PostcardEventMetaBase::AnalyticsId),
        field<9>(&PostcardEventMetaBase::Segment));
};

struct PostcardEventPackagesData {
    std::vector<events::MasterConfigEventPackage> Current;
    std::vector<events::MasterConfigEventPackage> Update;  ///< newer ones, for a later start

    static constexpr auto record = describe(ClassId{13}, "PostcardEventPackagesData",
        array<1>(&PostcardEventPackagesData::Current), field<2>(&PostcardEventPackagesData::Update));
};

// A declaration is enough here, as `FillSyncData` only takes a reference; the .cpp file includes
// the full type.
struct PostcardCurrentEventSyncData;

struct PostcardEventMetaData : PostcardEventMetaBase {
    PostcardEventMetaData() = default;
    // Leaves packages and avatars empty. An event received by synchronization is stored this way,
    // since its record brings neither.
    explicit PostcardEventMetaData(const PostcardEventMetaBase& base) : PostcardEventMetaBase(base) {}

    PostcardEventPackagesData PackagesData;
    std::vector<events::MasterConfigEventAvatar> Avatars;

    void TransformToFinished(bool isRemovedFromConfig);
    void TransformToActual();
    void FillSyncData(PostcardCurrentEventSyncData& data) const;

    // Numbers continue at 10 because the inherited record uses 1 to 9. A new field in the base
    // must therefore avoid 10 and 11.
    static constexpr auto record = describe(ClassId{12}, "PostcardEventMetaData",
        field<10>(&PostcardEventMetaData::PackagesData), array<11>(&PostcardEventMetaData::Avatars))
        .inherits(PostcardEventMetaBase::record);
};

// clang-format on

}  // namespace quillora::postcard
