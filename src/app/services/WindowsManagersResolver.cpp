/*
 * Keeps track of the active screen and of the listener for the back key. Static events of the
 * windows manager report each window opened or closed, in any scene, and the screen id goes on to
 * the plug-ins. Each update then passes a back key press to the remembered listener.
 */
#include "app/services/WindowsManagersResolver.h"

#include "core/di/ProjectContext.h"
#include "platform/ads/IAdsManager.h"
#include "platform/standin/Sheet.h"
#include "ui/framework/windows/WindowsManager.h"

namespace quillora::app {

namespace {

bool IsCoveredByTheDevice() {
    // Checked first, so the answer holds even when there is no ads manager.
    if (platform::standin::Sheet::IsAnyShown()) return true;
    const auto ads = core::ProjectContext::GetInstance<platform::IAdsManager>();
    return ads && (ads->IsInterstitialShown() || ads->IsRewardedShown() || ads->IsCrossPromoShown());
}

}  // namespace

WindowsManagersResolver::~WindowsManagersResolver() {
    // Empty if the object goes before `OnInitialize` has run.
    if (_updater) _updater->Remove(*this);
}

void WindowsManagersResolver::OnInitialize() {
    ui::WindowsManager::OpenWindowStatic.subscribe(
        this, [this](ui::IWindowController& window, ui::IWindowsManager& manager) {
            // A manager without such a listener empties the reference, and `VUpdate` then does
            // nothing.
            if (const auto* component = dynamic_cast<engine::Component*>(&manager))
                _actualBackButtonListener = component->get<board::BackButtonListener>();
            SetActiveScreenToModule(window.ScreenId());
        });
    // A popup that closes itself opens nothing.
    ui::WindowsManager::WindowClosedStatic.subscribe(this,
                                                     [this](ui::IWindowController&, ui::IWindowsManager& manager) {
                                                         const ui::IWindowController* top = manager.GetTop();
                                                         // Skips the report if the window now on top has the
                                                         // id that was sent last.
                                                         if (top && top->ScreenId() != _lastRegisteredScreenId)
                                                             SetActiveScreenToModule(top->ScreenId());
                                                     });
    _nimboAppController->AppStateChanged().subscribe(this, [this](platform::NimboAppState state) {
        if (state == platform::NimboAppState::foreground) SetActiveScreenToModule(_lastRegisteredScreenId);
    });
    _updater = core::VUpdater::Instance();
    _updater->Add(*this);
    SetInitialized();
}

void WindowsManagersResolver::SetActiveScreenToModule(std::string screenId) {
    _nimboUtils->SetActiveScreenToModule(screenId, true);
    // Moved only after the call above has used it.
    _lastRegisteredScreenId = std::move(screenId);
}

void WindowsManagersResolver::VUpdate() {
    if (!_actualBackButtonListener || !_inputController->WasEscapeTriggered() || IsCoveredByTheDevice()) return;
    // The listener may have no action to offer, and the key press then has no effect here.
    if (const auto backClick = _actualBackButtonListener->BackClick()) backClick();
}

}  // namespace quillora::app
