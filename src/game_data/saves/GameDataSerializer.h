#pragma once

#include "game_data/migrations/ObsoleteRecords.h"
#include "game_data/profile/MigrationFlagsManager.h"
#include "game_data/profile/NotificationsProfileManager.h"
#include "game_data/saves/SaveDataManager.h"
#include "storage/record/SerializationFacade.h"

namespace quillora::game {

/// Everything that a save file of the game may hold.
class GameDataSerializer
    : public storage::SerializationFacade<GameDataSerializer, NotificationsProfileData, GameProfileData,
                                          UserProfileData, AnalyticsProfileData, GameInProgressData, UserProgressData,
                                          ContentProgressData, GameProgressAnalyticsData, ConsumableItemsData,
                                          TutorialProgressData, GameInstancesStorageData, MigrationFlagsData> {};

}  // namespace quillora::game
