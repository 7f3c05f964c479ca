/*
 * Takes one interstitial from the tutorial check to its end. Each way out, shown or not, goes
 * through the same handler, so the caller's flow continues in either case.
 */
#include "game/flow/ShowInterstitialCommand.h"

#include "core/di/ProjectContext.h"
#include "game_data/saves/SaveDataManager.h"
#include "shell/ads/DudurazarAdsManager.h"

namespace quillora::game {

using platform::AdState;

void ShowInterstitialCommand::Execute() const {
    // Shared and still empty, because the handler that must end the subscription is made before
    // it. The handler also copies the command, which may be gone when a state arrives.
    const auto subscription = std::make_shared<engine::Subscription>();
    const auto statusChanged = [command = *this, subscription](AdState state) {
        if (command._onStatusChanged) command._onStatusChanged(state);
        if (state != AdState::closed && state != AdState::noads) return;
        subscription->end();
        if (command._onComplete) command._onComplete();
    };

    if (!core::ProjectContext::GetInstance<SaveDataManager>()->TutorialProgress.IsTutorialCompleted())
        return statusChanged(AdState::noads);

    const auto ads = core::ProjectContext::GetInstance<shell::DudurazarAdsManager>();
    if (!ads->IsInterstitialReady(_placement)) {
        // Only so that the provider counts the missed chance.
        ads->ShowInterstitial(_placement == "gamescreen_progress" ? "gamescreen_progress_is_ready_false" : _placement);
        return statusChanged(AdState::noads);
    }
    *subscription = ads->InterstitialStateChanged().subscribe(statusChanged);
    if (!ads->ShowInterstitial(_placement)) statusChanged(AdState::noads);
}

}  // namespace quillora::game
