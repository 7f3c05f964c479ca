/*
 * Turns session changes into a request for the cross promo and decides whether it may be shown. A
 * started or merged session over the main menu restores the session's permission and raises the
 * request; `TryShowCrossPromo` tests the conditions again, because the top window may have changed
 * in between.
 */
#include "shell/ads/CrossPromoController.h"

#include "core/di/ProjectContext.h"
#include "platform/app/INimboAppController.h"
#include "shell/Constants.h"
#include "shell/ads/DudurazarAdsManager.h"
#include "shell/scenes/SceneHelper.h"
#include "ui/framework/windows/IWindowController.h"

namespace quillora::shell {

using core::ProjectContext;
using platform::NimboSessionState;

namespace {

bool IsMainMenuOnTop() {
    const auto* top = SceneHelper::TopWindow();
    return top && top->ScreenId() == Constants::ScreenId::MainScreen;
}

}  // namespace

CrossPromoController::CrossPromoController() {
    DependOn<platform::INimboAppController, DudurazarAdsManager>();
}

void CrossPromoController::OnInitialize() {
    _adsManager = ProjectContext::GetInstance<DudurazarAdsManager>();
    const auto app = ProjectContext::GetInstance<platform::INimboAppController>();
    app->SessionStateChanged().subscribe(this, [this](NimboSessionState state) {
        if (state != NimboSessionState::started && state != NimboSessionState::merged) return;
        if (SceneHelper::CurrentScene() != ProjectScenes::Menu || !IsMainMenuOnTop()) return;
        // Set before the event is raised, so a listener that answers at once is not turned down by
        // a permission spent earlier.
        _canShowInThisSession = true;
        OnCrossPromoRequested.raise();
    });
    SetInitialized();
}

bool CrossPromoController::IsCrossPromoShowing() const {
    return _adsManager && _adsManager->IsCrossPromoShown();
}

bool CrossPromoController::TryShowCrossPromo() {
    if (!_canShowInThisSession || !IsInitialized() || !_adsManager || !IsMainMenuOnTop()) return false;
    // A refusal leaves the permission unspent, so a later call in the same session can try again.
    if (!_adsManager->ShowCrossPromo()) return false;
    _canShowInThisSession = false;
    return true;
}

}  // namespace quillora::shell
