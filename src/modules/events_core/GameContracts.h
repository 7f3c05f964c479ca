#pragma once

// What the game does for the live events.

#include "engine/base/Event.h"
#include "modules/events_core/EventData.h"

namespace quillora::ui {
class IWindowsManager;
}

namespace quillora::events {

class IEventsAdapterUi {
public:
    virtual ~IEventsAdapterUi() = default;
    /// Of the current scene; none between two scenes.
    virtual ui::IWindowsManager* GetWindowsManager() = 0;
    virtual void OpenStartScreen() = 0;
    virtual void ReturnToWinScreen() = 0;
};

class IEventsAdapterLevels {
public:
    virtual ~IEventsAdapterLevels() = default;
    virtual std::uint32_t CompletedLevelsCount() const = 0;
    virtual int GetSegment() const = 0;
    virtual int GetSegmentationParameter(std::uint32_t eventTypeId) const = 0;
    /// The index into a package's table of balance variants.
    virtual std::uint32_t GetActiveVariant(std::uint32_t eventTypeId) const = 0;
    virtual void RequestLevelStart(const EventPlayRequest& request) = 0;

    engine::Event<std::uint32_t> CompletedLevelsCountChanged;
    engine::Event<> ActiveVariantsChanged;
};

/// The game's first lesson.
class IEventsAdapterTutorial {
public:
    virtual ~IEventsAdapterTutorial() = default;
    virtual bool IsTutorialCompleted() const = 0;

    engine::Event<> TutorialCompleted;
};

class IEventsAdapterBannerType {
public:
    virtual ~IEventsAdapterBannerType() = default;
    /// The service is told, unless it is empty.
    virtual std::string GetBannerType() const = 0;
};

class IEventsAdapterRewards {
public:
    virtual ~IEventsAdapterRewards() = default;
    virtual bool CanShowReward(EventsRewardType rewardType) const = 0;
    virtual void ClaimRewards(const std::vector<EventsReward>& rewards) = 0;
};

}  // namespace quillora::events
