#pragma once

// Who an event is and how far its life has come. Dates are Unix seconds on the service's clock.

#include "modules/events_core/config/MasterConfig.h"
#include "storage/record/Record.h"

namespace quillora::paper_plane {

enum class PaperPlaneTournamentGeneralState : std::uint8_t { Idle, Active, Finished };
ENUM_NAMES(PaperPlaneTournamentGeneralState, Idle, Active, Finished)

/// `Timeout`: its time is up, and the service's last word is awaited. `Backend`: that has come.
enum class PaperPlaneTournamentFinishReason : std::uint8_t { None, Timeout, Backend };
ENUM_NAMES(PaperPlaneTournamentFinishReason, None, Timeout, Backend)

enum class PaperPlaneTournamentEventFlags : std::uint64_t {
    ConditionsPassed = 1 << 0,
    RemovedFromConfig = 1 << 1,
    BalanceApplied = 1 << 2,
    Terminated = 1 << 3,
    LastChangeUsed = 1 << 4,  ///< the one level that counts after the time-out
    BannerShown = 1 << 10,
    BannerShownWithReadyResources = 1 << 11,
    BannerShownAfterFinish = 1 << 12,
    BannerDisappearShown = 1 << 13,
    ScreenShown = 1 << 20,
    FinishPopupShown = 1 << 21
};

// clang-format off

struct PaperPlaneTournamentEventPackagesData {
    std::vector<events::MasterConfigEventPackage> Current;
    std::vector<events::MasterConfigEventPackage> Update;  ///< newer ones, for a later start

    static constexpr auto record = describe(ClassId{9}, "PaperPlaneTournamentEventPackagesData",
        array<1>(&PaperPlaneTournamentEventPackagesData::Current),
        field<2>(&PaperPlaneTournamentEventPackagesData::Update));
};

/// What the service has told of itself.
struct PaperPlaneTournamentEventBackendMetaData {
    std::string State;             ///< repeated in the next request
    std::uint32_t ServerTime = 0;  ///< of the last answer; 0 before any
    std::uint32_t UpdateTime = 0;  ///< when it wants to be asked again
    std::uint32_t LocalTime = 0;   ///< that the device showed at `ServerTime`
    bool IsUnpublished = false;

    static constexpr auto record = describe(ClassId{10}, "PaperPlaneTournamentEventBackendMetaData",
        field<1>(&PaperPlaneTournamentEventBackendMetaData::State),
        field<2>(&PaperPlaneTournamentEventBackendMetaData::ServerTime),
        field<3>(&PaperPlaneTournamentEventBackendMetaData::UpdateTime),
        field<4>(&PaperPlaneTournamentEventBackendMetaData::LocalTime),
        field<5>(&PaperPlaneTournamentEventBackendMetaData::IsUnpublished));
};

struct PaperPlaneTournamentEventMetaData {
    std::uint32_t EventId = 0;
    std::uint32_t StartDate = 0;  ///< 0 until its start conditions are reached
    std::uint32_t Duration = 0;
    PaperPlaneTournamentGeneralState GeneralState = PaperPlaneTournamentGeneralState::Idle;
    std::uint64_t Flags = 0;
    PaperPlaneTournamentFinishReason FinishReason = PaperPlaneTournamentFinishReason::None;
    std::uint32_t MarkedFinishedDate = 0;  ///< on the device's clock
    std::string AnalyticsId;
    std::uint8_t FinishPosition = 0;
    PaperPlaneTournamentEventPackagesData PackagesData;
    PaperPlaneTournamentEventBackendMetaData BackendData;

    using Flag = PaperPlaneTournamentEventFlags;
    bool HasFlag(Flag flag) const { return (Flags & static_cast<std::uint64_t>(flag)) != 0; }
    void SetFlag(Flag flag) { Flags |= static_cast<std::uint64_t>(flag); }
    bool IsActive() const { return GeneralState == PaperPlaneTournamentGeneralState::Active; }
    bool IsFinished() const { return GeneralState == PaperPlaneTournamentGeneralState::Finished; }
    bool IsFinishedByBackend() const { return FinishReason == PaperPlaneTournamentFinishReason::Backend; }
    bool IsWon() const { return IsFinishedByBackend(); }
    bool IsRemovedFromConfig() const { return HasFlag(Flag::RemovedFromConfig); }
    /// The player knows of it.
    bool IsSeen() const { return HasFlag(Flag::BannerShown) || HasFlag(Flag::ScreenShown); }

    std::uint32_t FinishDateUtc() const { return StartDate + Duration; }
    /// The service's time in its last answer, which stands still until the next; before any, the device's.
    std::uint32_t ServerDate() const;

    void TransformToFinished(bool isRemovedFromConfig);
    void TransformToActual();

    static constexpr auto record = describe(ClassId{8}, "PaperPlaneTournamentEventMetaData",
        field<1>(&PaperPlaneTournamentEventMetaData::EventId), field<2>(&PaperPlaneTournamentEventMetaData::StartDate),
        field<3>(&PaperPlaneTournamentEventMetaData::Duration),
        field<4>(&PaperPlaneTournamentEventMetaData::GeneralState),
        field<5>(&PaperPlaneTournamentEventMetaData::Flags),
        field<6>(&PaperPlaneTournamentEventMetaData::FinishReason),
        field<7>(&PaperPlaneTournamentEventMetaData::MarkedFinishedDate),
        field<8>(&PaperPlaneTournamentEventMetaData::AnalyticsId),
        field<9>(&PaperPlaneTournamentEventMetaData::FinishPosition),
        field<10>(&PaperPlaneTournamentEventMetaData::PackagesData),
        field<11>(&PaperPlaneTournamentEventMetaData::BackendData));
};

// The files "common_data" and "finish_data". A running event shares its record with the list that holds it.

enum class PaperPlaneTournamentCommonFlags : std::uint64_t { TutorialShown = 1, PromoPopupShown = 2 };

struct PaperPlaneTournamentCommonData {
    std::string Version;
    std::vector<std::shared_ptr<PaperPlaneTournamentEventMetaData>> CachedEvents, PreRemovedEvents;
    std::uint64_t Flags = 0;

    static constexpr auto record = describe(ContainerId{3}, ClassId{7}, "PaperPlaneTournamentCommonData",
        field<1>(&PaperPlaneTournamentCommonData::Version), field<2>(&PaperPlaneTournamentCommonData::CachedEvents),
        field<3>(&PaperPlaneTournamentCommonData::PreRemovedEvents), field<4>(&PaperPlaneTournamentCommonData::Flags));
};

struct PaperPlaneTournamentFinishData {
    std::vector<std::shared_ptr<PaperPlaneTournamentEventMetaData>> FinishedEvents;

    static constexpr auto record = describe(ContainerId{5}, ClassId{13}, "PaperPlaneTournamentFinishData",
        field<1>(&PaperPlaneTournamentFinishData::FinishedEvents));
};

/// A setting that may come from outside one day. Nothing reads or writes it yet.
struct PaperPlaneTournamentQdmData {
    std::uint32_t TerminationAfter = 2 * 24 * 3600;

    static constexpr auto record = describe(ContainerId{7}, ClassId{19}, "PaperPlaneTournamentQdmData",
        field<1>(&PaperPlaneTournamentQdmData::TerminationAfter));
};

// clang-format on

}  // namespace quillora::paper_plane
