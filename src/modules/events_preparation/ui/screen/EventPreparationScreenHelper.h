#pragma once

#include "modules/events_preparation/ui/IPreparationEvent.h"
#include "modules/events_preparation/ui/field/FieldSettings.h"

namespace quillora::preparation {

/// A level whose reward the player has reached, and hasn't seen on the field.
struct EventPreparationAwardedLevelInfo {
    int LevelIndex = 0, RewardIndex = 0;
    bool IsLast = false;
};

struct EventPreparationScreenHelper {
    /// In the order of the levels.
    static std::vector<EventPreparationAwardedLevelInfo> GetNewAwardedLevelsInfo(IPreparationEvent& ev);
    /// Of a reward on the panel; none when there is none with that index.
    static std::optional<EventPreparationAwardedLevelInfo> GetAwardedLevelInfo(const SegmentBalance& balance,
                                                                               int rewardIndex);
    /// The items that are on the field or may appear at this visit. Light needs no picture.
    static std::vector<std::string> GetCurrentItemsWithSpritesIds(IPreparationEvent& ev,
                                                                  const EventPreparationItemsSettings& items);
};

}  // namespace quillora::preparation
