#pragma once

// The module's saved records, in the folder "com.quillora.event.preparation".

#include "modules/events_preparation/balance/EventBalance.h"
#include "modules/events_stages/SavedStages.h"

namespace quillora::preparation {

// clang-format off

/// "common_data"
struct EventsPersistantData : stages::SavedType {
    bool IsPlayButtonPressed = false;
    std::uint64_t AdditionalFlags = 0;

    static constexpr char FullName[] = "Quillora.Event.Preparation.EventsPersistantData";
    static constexpr auto record = describe(ContainerId{2}, ClassId{2}, "EventsPersistantData",
        field<1>(&EventsPersistantData::IsTutorialPopUpShown), field<2>(&EventsPersistantData::CachedEvents),
        field<3>(&EventsPersistantData::IsPlayButtonPressed), field<4>(&EventsPersistantData::Version),
        field<5>(&EventsPersistantData::AdditionalFlags));
};

/// The place in a variant of the balance.
struct EventVariantProgressPersistantData : stages::LevelPosition {
    EventVariantProgressPersistantData() { CurrentLevelIndex = 0; }

    static constexpr auto record = describe(ClassId{5}, "EventVariantProgressPersistantData",
        field<1>(&EventVariantProgressPersistantData::CurrentLevelId),
        field<3>(&EventVariantProgressPersistantData::CurrentLevelIndex),
        field<4>(&EventVariantProgressPersistantData::LastAwardedLevelIndex),
        field<5>(&EventVariantProgressPersistantData::CurrentLevelProgress));
};

/// "events/<id>". The place in the base balance is its own.
struct EventPersistantData : stages::SavedEvent, stages::LevelPosition {
    std::string LastAwardedLevelId;
    std::uint64_t Flags = 0;
    std::vector<std::uint32_t> VipModeItemsIndices;  ///< kept as it was read
    Dictionary<std::uint32_t, EventVariantProgressPersistantData> Progress;  ///< by `BalanceIndex`, but for 0

    // What the screen and the widget on the game-end window have yet to show.
    bool NeedWidgetAnimation = false;  ///< of the last level that was won
    bool IsWidgetCompleted = false;    ///< the widget has shown the last reward
    bool NeedBadgeOnWidget = false;    ///< a reward waits on the screen
    bool IsBannerHidden = false;       ///< for good

    static constexpr auto Bits() {
        return stages::Bits<EventPersistantData>(
            {{&EventPersistantData::NeedWidgetAnimation, 1}, {&EventPersistantData::IsWidgetCompleted, 2},
             {&EventPersistantData::NeedBadgeOnWidget, 4}, {&EventPersistantData::IsWon, 8},
             {&EventPersistantData::IsBannerHidden, 16}, {&EventPersistantData::IsWidgetShown, 1024},
             {&EventPersistantData::IsSegmentSet, 2048}, {&EventPersistantData::IsAvatarPromotionPopupShown, 4096},
             {&EventPersistantData::IsAvatarRewardPopupShown, 8192}, {&EventPersistantData::IsPromoPopupShown, 16384}});
    }
    static constexpr char FullName[] = "Quillora.Event.Preparation.EventPersistantData";
    static constexpr auto record = describe(ContainerId{3}, ClassId{3}, "EventPersistantData",
        field<1>(&EventPersistantData::State), field<2>(&EventPersistantData::StartTime),
        field<3>(&EventPersistantData::FinishTime), field<4>(&EventPersistantData::IsBannerShown),
        field<5>(&EventPersistantData::CurrentLevelProgress), field<6>(&EventPersistantData::CurrentLevelId),
        field<7>(&EventPersistantData::LastAwardedLevelId), field<8>(&EventPersistantData::ContentSegment),
        field<9>(&EventPersistantData::OnboardingValue), field<10>(&EventPersistantData::IsFinishPopupShown),
        field<11>(&EventPersistantData::IsEventScreenShown), field<12>(&EventPersistantData::CurrentLevelIndex),
        field<13>(&EventPersistantData::LastAwardedLevelIndex), field<14>(&EventPersistantData::Flags),
        field<15>(&EventPersistantData::VipModeItemsIndices), field<16>(&EventPersistantData::VariantIndex),
        field<17>(&EventPersistantData::BalanceIndex), field<18>(&EventPersistantData::Progress));
};

/// "events/event_configs/<id>": what an event that has vanished from the configuration was.
struct EventConfigData {
    events::MasterConfigEvent Config;

    static constexpr char FullName[] = "Quillora.Event.Preparation.EventConfigData";
    static constexpr auto record = describe(ContainerId{1}, ClassId{1}, "EventConfigData",
        field<1>(&EventConfigData::Config));
};

/// "events/event_packages/<id>": the packages, and the balance that the event plays until a newer one is taken up.
struct EventPackagesPersistantData : stages::SavedPackages {
    EventBalance Balance;  ///< without its segments
    std::uint64_t Flags = 0;
    preparation::SegmentBalance SegmentBalance;  ///< the player's; without levels until there is a balance

    bool IsBannerLoaded = false, IsResourcesLoaded = false;  ///< has been reported
    bool IsBalanceSet = false;
    bool NeedUpdateBalance = false;  ///< a newer Levels package waits for the screen to open
    bool NeedResetBalance = false;   ///< the next good balance replaces the old one outright
    bool NeedCustomActionSheet = false;  ///< as the Resources package says

    /// An older version kept all segments.
    void KeepSegment(std::uint32_t segment) {
        auto& all = Balance.SegmentsBalance;
        if (SegmentBalance.Levels.empty() && !all.empty()) SegmentBalance = all[segment < all.size() ? segment : 0];
        all.clear();
    }

    static constexpr auto Bits() {
        return stages::Bits<EventPackagesPersistantData>(
            {{&EventPackagesPersistantData::IsBannerLoaded, 1}, {&EventPackagesPersistantData::IsResourcesLoaded, 2},
             {&EventPackagesPersistantData::IsBalanceSet, 4}, {&EventPackagesPersistantData::NeedUpdateBalance, 8},
             {&EventPackagesPersistantData::NeedCustomActionSheet, 16},
             {&EventPackagesPersistantData::NeedResetBalance, 32}});
    }
    static constexpr char FullName[] = "Quillora.Event.Preparation.EventPackagesPersistantData";
    static constexpr auto record = describe(ContainerId{5}, ClassId{5}, "EventPackagesPersistantData",
        field<1>(&EventPackagesPersistantData::PackagesObsolete), field<2>(&EventPackagesPersistantData::Balance),
        array<3>(&EventPackagesPersistantData::PackagesCurrent), field<4>(&EventPackagesPersistantData::PackagesUpdate),
        field<5>(&EventPackagesPersistantData::Flags), field<6>(&EventPackagesPersistantData::SegmentBalance));
};

// clang-format on

class EventsPersistantDataSerializer
    : public storage::SerializationFacade<EventsPersistantDataSerializer, EventsPersistantData> {};
class EventPersistantDataSerializer
    : public storage::SerializationFacade<EventPersistantDataSerializer, EventPersistantData> {};
class EventConfigDataSerializer : public storage::SerializationFacade<EventConfigDataSerializer, EventConfigData> {};
class EventPackagesPersistantDataSerializer
    : public storage::SerializationFacade<EventPackagesPersistantDataSerializer, EventPackagesPersistantData> {};

}  // namespace quillora::preparation
