/*
 * Takes a hold on the banner when the game screen opens during the early tutorial steps, and lets
 * it go when the tutorial is completed. The hold lives in a field, because the banner stays away
 * only as long as the hold has not ended.
 */
#include "shell/ads/TutorialBannerHider.h"

#include "core/di/ProjectContext.h"
#include "game_data/saves/SaveDataManager.h"
#include "shell/Constants.h"
#include "shell/ads/DudurazarAdsManager.h"
#include "ui/framework/windows/WindowsManager.h"

namespace quillora::shell {

using core::ProjectContext;

namespace {
// Inclusive: a game screen opened at step 2 keeps the banner away, one opened at step 3 does not.
constexpr int LastStepWithoutBanner = 2;
}

TutorialBannerHider::TutorialBannerHider() {
    DependOn<game::SaveDataManager>();
}

void TutorialBannerHider::OnInitialize() {
    const auto saves = ProjectContext::GetInstance<game::SaveDataManager>();
    saves->TutorialProgress.OnTutorialCompleted.subscribe(this, &TutorialBannerHider::OnTutorialShown);
    ui::WindowsManager::OpenWindowStatic.subscribe(
        this, [this, saves](ui::IWindowController& window, ui::IWindowsManager&) {
            if (window.ScreenId() != Constants::ScreenId::GameScreen) return;
            const auto& tutorial = saves->TutorialProgress;
            if (!tutorial.IsTutorialCompleted() && tutorial.CurrentTutorialStep() <= LastStepWithoutBanner)
                _withoutBanner = ProjectContext::GetInstance<DudurazarAdsManager>()->KeepBannerAway();
        });
    SetInitialized();
}

}  // namespace quillora::shell
