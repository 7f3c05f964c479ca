#pragma once

// What the game and the event types hand each other.

#include <any>

#include "engine/base/Math.h"
#include "engine/object/RectTransform.h"
#include "storage/record/Dictionary.h"

namespace quillora::events {

class IFastThemesAccess;

/// `Self`: levels of the event's own. `Any`: the game's ordinary ones.
enum class EventLevelMode { Self, Any, Universal };
ENUM_NAMES(EventLevelMode, Self, Any, Universal)

/// What an event asks the game to play; the game hands it back with the result.
struct EventPlayRequest {
    std::uint32_t EventType = 0, EventId = 0;
    std::string EventAnalyticsId;
    std::uint32_t Segment = 0;
    EventLevelMode LevelMode = EventLevelMode::Self;
    std::uint32_t LevelNum = 0;  ///< within the event, from 1
    std::string LevelId;
    std::uint32_t Difficulty = 0;
    float Progress = 0;
    engine::Ref<engine::RectTransform> PlayButton;  ///< that asked for it; may be none

    bool UseAnyLevel() const { return LevelMode == EventLevelMode::Any; }
    void SetUseAnyLevel(bool any) { LevelMode = any ? EventLevelMode::Any : EventLevelMode::Self; }
};

/// A running event.
struct EventPlayInfo {
    std::uint32_t EventTypeId = 0, EventId = 0, FinishDateUnixSec = 0, AvailableLevels = 0;
    EventLevelMode LevelsMode = EventLevelMode::Self;

    bool IsAnyLevels() const { return LevelsMode == EventLevelMode::Any; }
    void SetIsAnyLevels(bool any) { LevelsMode = any ? EventLevelMode::Any : EventLevelMode::Self; }
};

/// How often each help was used in a level.
using Boosters = Dictionary<std::string, std::string>;

/// What types that count ordinary levels may be told of one, as their additional data.
struct LevelAdditionalData {
    std::uint32_t TimeSec = 0;
    events::Boosters Boosters;
};

struct EventNotificationData {
    std::string NotificationId;
    std::uint32_t TimeUnixSec = 0;
    std::string Title, Text;
    std::string Intent;  ///< see `EventNotificationIntent`; may be empty
    std::uint32_t EventType = 0, EventId = 0;
};

enum class EventFinishFilter { All, Win };

struct EventsFinishesInfo {
    std::uint32_t Total = 0;
    std::map<std::uint32_t, std::uint32_t> FinishesBySubs;  ///< by event type
};

enum class EventsRewardType : std::uint32_t { Hints = 1, Coins, Custom };
ENUM_NAMES(EventsRewardType, Hints, Coins, Custom)

struct EventsReward {
    EventsRewardType RewardType = EventsRewardType::Hints;
    std::uint32_t Amount = 0;
    std::string SpecificData;  ///< of a custom one
};

/// The colours that an event gives the game's sheet of choices.
struct EventActionSheetData {
    engine::Color TextDefault, TextDisabled, SheetBackground, BackgroundPressed, Separator;
};

/// The colours that an event gives the game-end window.
struct EventWinScreenData {
    engine::Color GradientTop, GradientCenter, GradientBottom, OverlayTop, OverlayBottom, ButtonFill, Shadow;
    std::shared_ptr<IFastThemesAccess> ThemesAccess;  ///< for further values
};

}  // namespace quillora::events
