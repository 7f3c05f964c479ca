#pragma once

// The module's saved records, in the folder "com.quillora.events.bookstory".

#include "modules/events_book_story/balance/SegmentBalance.h"
#include "modules/events_stages/SavedStages.h"
#include "storage/record/SerializationFacade.h"

namespace quillora::book {

// clang-format off

/// "common_data"
struct CommonModuleModel : stages::SavedType {
    std::uint64_t Flags = 0;
    bool IsTutorialHandShown = false;

    static constexpr auto Bits() {
        return stages::Bits<CommonModuleModel>({{&CommonModuleModel::IsTutorialHandShown, 1}});
    }
    static constexpr char FullName[] = "Quillora.Events.BookStory.CommonModuleModel";
    static constexpr auto record = describe(ContainerId{2}, ClassId{2}, "CommonModuleModel",
        field<1>(&CommonModuleModel::IsTutorialPopUpShown), field<2>(&CommonModuleModel::CachedEvents),
        field<3>(&CommonModuleModel::Version), field<4>(&CommonModuleModel::Flags));
};

/// What the widget on the game-end window has yet to show: bits, so the numbers stay.
enum class WidgetNews : std::uint64_t {
    Animation = 2,       ///< of the last level that was won
    Badge = 4,           ///< a piece waits in the book
    BadgeAnimation = 8,  ///< and the badge hasn't appeared yet
};

/// The place in a variant of the balance.
struct EventProgressVariantModel : stages::LevelPosition {
    // Those of the current level.
    std::uint32_t CurrentStage = 1;
    std::uint8_t CurrentChapter = 1;
    std::uint64_t Flags = 0;  ///< `WidgetNews`

    bool Needs(WidgetNews news) const { return (Flags & std::uint64_t(news)) != 0; }
    void Set(WidgetNews news, bool on) { Flags = on ? Flags | std::uint64_t(news) : Flags & ~std::uint64_t(news); }

    static constexpr auto record = describe(ClassId{14}, "EventProgressVariantModel",
        field<1>(&EventProgressVariantModel::CurrentLevelProgress),
        field<2>(&EventProgressVariantModel::CurrentLevelId), field<3>(&EventProgressVariantModel::CurrentStage),
        field<4>(&EventProgressVariantModel::CurrentChapter),
        field<5>(&EventProgressVariantModel::LastAwardedLevelIndex), field<6>(&EventProgressVariantModel::Flags),
        field<7>(&EventProgressVariantModel::CurrentLevelIndex));
};

/// "events/<id>"
struct EventProgressModel : stages::SavedEvent {
    // The place as older versions kept it, when there was only one balance. It is written back as it was read.
    float CurrentLevelProgress = 0;
    std::string CurrentLevelId;
    std::uint32_t CurrentStage = 1;
    std::uint8_t CurrentChapter = 1;
    std::int32_t LastAwardedLevelIndex = -1;

    bool IsWinPopupShown = false;
    std::uint64_t Flags = 0;
    Dictionary<std::uint32_t, EventProgressVariantModel> VariantProgress;  ///< by `BalanceIndex`

    static constexpr auto Bits() {
        return stages::Bits<EventProgressModel>({{&EventProgressModel::IsWidgetShown, 1},
                                                 {&EventProgressModel::IsAvatarPromotionPopupShown, 16},
                                                 {&EventProgressModel::IsAvatarRewardPopupShown, 32},
                                                 {&EventProgressModel::IsPromoPopupShown, 64}});
    }
    /// The old place becomes that of the base balance.
    void Repair() {
        if (VariantProgress.contains(0)) return;
        EventProgressVariantModel& base = VariantProgress[0];
        base.CurrentLevelProgress = CurrentLevelProgress;
        base.CurrentLevelId = CurrentLevelId;
        base.CurrentStage = CurrentStage;
        base.CurrentChapter = CurrentChapter;
        base.LastAwardedLevelIndex = LastAwardedLevelIndex;
        base.Flags = Flags;
    }

    static constexpr char FullName[] = "Quillora.Events.BookStory.EventProgressModel";
    static constexpr auto record = describe(ContainerId{3}, ClassId{3}, "EventProgressModel",
        field<1>(&EventProgressModel::State), field<2>(&EventProgressModel::StartTime),
        field<3>(&EventProgressModel::FinishTime), field<4>(&EventProgressModel::CurrentLevelProgress),
        field<5>(&EventProgressModel::CurrentLevelId), field<6>(&EventProgressModel::CurrentStage),
        field<7>(&EventProgressModel::CurrentChapter), field<8>(&EventProgressModel::LastAwardedLevelIndex),
        field<9>(&EventProgressModel::ContentSegment), field<10>(&EventProgressModel::OnboardingValue),
        field<11>(&EventProgressModel::IsBannerShown), field<12>(&EventProgressModel::IsDisappearedFromConfig),
        field<13>(&EventProgressModel::IsFinishPopupShown), field<14>(&EventProgressModel::IsWinPopupShown),
        field<15>(&EventProgressModel::IsWon), field<16>(&EventProgressModel::IsEventScreenShown),
        field<17>(&EventProgressModel::IsSegmentSet), field<18>(&EventProgressModel::Flags),
        field<19>(&EventProgressModel::VariantIndex), field<20>(&EventProgressModel::BalanceIndex),
        field<21>(&EventProgressModel::VariantProgress));
};

/// "events/event_packages/<id>"
struct EventPackagesModel : stages::SavedPackages {
    static constexpr char FullName[] = "Quillora.Events.BookStory.EventPackagesModel";
    static constexpr auto record = describe(ContainerId{5}, ClassId{5}, "EventPackagesModel",
        array<3>(&EventPackagesModel::PackagesCurrent), field<4>(&EventPackagesModel::PackagesUpdate));
};

// clang-format on

class BookStorySerializer
    : public storage::SerializationFacade<BookStorySerializer, EventBalance, SegmentBalance, CommonModuleModel,
                                          EventPackagesModel, EventProgressModel> {};

}  // namespace quillora::book
