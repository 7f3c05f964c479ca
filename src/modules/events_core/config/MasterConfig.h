#pragma once

// What the live-ops service answers, and the registry of the packages on the device. Times are Unix seconds.

#include "engine/base/Reflect.h"
#include "storage/record/Dictionary.h"
#include "storage/record/Record.h"
#include "storage/record/SerializationFacade.h"

namespace quillora::events {

enum class EventPackageType : std::uint32_t { Banner = 1, Resources, Localization, Levels };
ENUM_NAMES(EventPackageType, Banner, Resources, Localization, Levels)

// clang-format off

struct MasterConfigEventMeta {
    std::uint32_t EventType = 0, EventId = 0;
    std::uint32_t UpdatedAtUnix = 0;  ///< the event's version
    std::string AnalyticsId;
    std::uint32_t DurationSec = 0;
    Dictionary<std::uint32_t, std::uint32_t> StartConditions;  ///< the parameter of each `EventConditionType`

    static constexpr auto record = describe(ClassId{3}, "MasterConfigEventMeta",
        field<1>(&MasterConfigEventMeta::EventType), field<2>(&MasterConfigEventMeta::EventId),
        field<3>(&MasterConfigEventMeta::UpdatedAtUnix), field<4>(&MasterConfigEventMeta::AnalyticsId),
        field<5>(&MasterConfigEventMeta::DurationSec), field<6>(&MasterConfigEventMeta::StartConditions));
};

struct MasterConfigEventPackage {
    std::uint32_t PackageType = 0;  ///< an `EventPackageType`
    std::uint32_t PackageId = 0;
    std::uint32_t UpdatedAtUnix = 0;  ///< the package's version
    std::uint32_t SizeBytes = 0;
    std::string Url;        ///< below a host
    std::uint32_t Crc = 0;  ///< 0: the file isn't checked

    EventPackageType Type() const { return EventPackageType(PackageType); }
    friend bool operator==(const MasterConfigEventPackage&, const MasterConfigEventPackage&) = default;

    static constexpr auto record = describe(ClassId{4}, "MasterConfigEventPackage",
        field<1>(&MasterConfigEventPackage::PackageType), field<2>(&MasterConfigEventPackage::PackageId),
        field<3>(&MasterConfigEventPackage::UpdatedAtUnix), field<4>(&MasterConfigEventPackage::SizeBytes),
        field<5>(&MasterConfigEventPackage::Url), field<6>(&MasterConfigEventPackage::Crc));
};

struct MasterConfigEventAward {
    std::uint32_t AwardId = 0, Value = 0;

    friend bool operator==(const MasterConfigEventAward&, const MasterConfigEventAward&) = default;

    static constexpr auto record = describe(ClassId{5}, "MasterConfigEventAward",
        field<1>(&MasterConfigEventAward::AwardId), field<2>(&MasterConfigEventAward::Value));
};

struct MasterConfigEventAvatar {
    std::uint32_t AvatarId = 0, Value = 0;

    friend bool operator==(const MasterConfigEventAvatar&, const MasterConfigEventAvatar&) = default;

    static constexpr auto record = describe(ClassId{6}, "MasterConfigEventAvatar",
        field<1>(&MasterConfigEventAvatar::AvatarId), field<2>(&MasterConfigEventAvatar::Value));
};

struct MasterConfigEvent {
    std::optional<MasterConfigEventMeta> Meta;  ///< an event without it never reaches its type
    std::vector<MasterConfigEventPackage> Packages;
    std::vector<MasterConfigEventAward> Awards;
    Bytes SpecificConfigData;  ///< the event type reads it with records of its own
    std::vector<MasterConfigEventAvatar> Avatars;

    static constexpr auto record = describe(ClassId{2}, "MasterConfigEvent",
        field<1>(&MasterConfigEvent::Meta), array<2>(&MasterConfigEvent::Packages),
        array<3>(&MasterConfigEvent::Awards), array<4>(&MasterConfigEvent::SpecificConfigData),
        array<5>(&MasterConfigEvent::Avatars));
};

/// The events that are scheduled for this player. Also the file "master_config".
struct MasterConfig {
    bool Success = false;
    std::vector<MasterConfigEvent> Content;
    std::vector<std::string> Errors;

    static constexpr auto record = describe(ContainerId{1}, ClassId{1}, "MasterConfig",
        field<1>(&MasterConfig::Success), array<2>(&MasterConfig::Content), array<3>(&MasterConfig::Errors));
};

struct CdnContent {
    std::vector<std::string> Api;  ///< the hosts of the packages, the first to try first

    static constexpr auto record = describe(ClassId{2}, "CdnContent", array<1>(&CdnContent::Api));
};

struct CdnResponse {
    bool Success = false;
    std::optional<CdnContent> Content;
    std::vector<std::string> Errors;

    static constexpr auto record = describe(ContainerId{2}, ClassId{1}, "CdnResponse",
        field<1>(&CdnResponse::Success), field<2>(&CdnResponse::Content), array<3>(&CdnResponse::Errors));
};

struct CachedPackageMeta {
    std::uint32_t PackageType = 0, PackageId = 0, PackageVersion = 0;

    friend bool operator==(const CachedPackageMeta&, const CachedPackageMeta&) = default;

    static constexpr auto record = describe(ClassId{2}, "CachedPackageMeta",
        field<1>(&CachedPackageMeta::PackageType), field<2>(&CachedPackageMeta::PackageId),
        field<3>(&CachedPackageMeta::PackageVersion));
};

/// The file "packages".
struct PackagesCachingControllerData {
    std::vector<CachedPackageMeta> Registry;  ///< in use
    std::vector<CachedPackageMeta> ToUpdate;  ///< downloaded, and waiting for the next start

    static constexpr auto record = describe(ContainerId{10}, ClassId{1}, "PackagesCachingControllerData",
        field<1>(&PackagesCachingControllerData::Registry), field<2>(&PackagesCachingControllerData::ToUpdate));
};

// clang-format on

// The order of events, packages, awards, avatars and conditions doesn't count; nor do `Success` and `Errors`.
bool operator==(const MasterConfigEventMeta& a, const MasterConfigEventMeta& b);
bool operator==(const MasterConfigEvent& a, const MasterConfigEvent& b);
bool operator==(const MasterConfig& a, const MasterConfig& b);

/// The first of the type; none when there is none.
const MasterConfigEventPackage* GetPackage(std::span<const MasterConfigEventPackage> packages, EventPackageType type);

class EventsCoreSerializer : public storage::SerializationFacade<EventsCoreSerializer, MasterConfig, CdnResponse,
                                                                 PackagesCachingControllerData> {};

}  // namespace quillora::events
