/*
 * Gathers the managers of the player's progress in one object and names their files. The managers
 * are plain members, so they live exactly as long as this object, and they are ready for use only
 * after `OnInitialize`.
 */
#pragma once

#include "game_data/games/GamesInProgressManager.h"
#include "game_data/progress/ConsumableItems.h"
#include "game_data/progress/ContentProgressDataManager.h"
#include "game_data/progress/GameProgressAnalytics.h"
#include "game_data/progress/TutorialProgress.h"

namespace quillora::game {

// A saved record is found by these names, so after renaming one the game would no longer open the
// existing file. The last differs from its constant's name.
struct SaveConstants {
    static constexpr char TutorialProgressFileName[] = "TutorialProgress";
    static constexpr char ProgressAnalyticsFileName[] = "ProgressAnalytics";
    static constexpr char ConsumableItemsFileName[] = "ConsumableItems";
    static constexpr char ContentProgressFileName[] = "ContentProgress";
    static constexpr char GamesInProgressFileName[] = "GameInProgressDataCollection";
};

/// Everything that the player has reached. Each record is read when it is first used.
class SaveDataManager : public core::VInitializeBase {
public:
    // Names the services that `OnInitialize` fetches from the project context; one that is fetched
    // there belongs in this list too.
    SaveDataManager() { DependOn<storage::LocalStorage, UserProfileManager, ILocaleProvider>(); }

    TutorialProgressDataManager TutorialProgress;
    GameProgressAnalyticsDataManager ProgressAnalytics;
    ConsumableItemsDataManager ConsumableItems;
    ContentProgressDataManager ContentProgress;
    GamesInProgressManager GamesInProgress;

protected:
    void OnInitialize() override;

private:
    REFLECT(SaveDataManager, (core::VInitializeBase))
};

}  // namespace quillora::game
