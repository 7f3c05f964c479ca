/*
 * Fetches the shared services and opens each progress record under its own file name.
 */
#include "game_data/saves/SaveDataManager.h"

#include "core/di/ProjectContext.h"

namespace quillora::game {

void SaveDataManager::OnInitialize() {
    using core::ProjectContext;
    const auto& storage = *ProjectContext::GetInstance<storage::LocalStorage>();
    TutorialProgress.Initialize(storage, SaveConstants::TutorialProgressFileName);
    ProgressAnalytics.Initialize(storage, SaveConstants::ProgressAnalyticsFileName);
    ConsumableItems.Initialize(storage, SaveConstants::ConsumableItemsFileName);
    // Also needs the profile and the locale provider, because this record is divided by locale.
    ContentProgress.Initialize(storage, SaveConstants::ContentProgressFileName,
                               ProjectContext::GetInstance<UserProfileManager>(),
                               ProjectContext::GetInstance<ILocaleProvider>());
    GamesInProgress.Initialize(storage, SaveConstants::GamesInProgressFileName);
    // Comes last, when every manager above has been initialized; `Data()` of a
    // `LocalDataManagerBase` dereferences a wrapper that doesn't exist earlier.
    SetInitialized();
}

}  // namespace quillora::game
