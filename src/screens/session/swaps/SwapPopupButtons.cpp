/*
 * Turns the presses on the popup's buttons into three events and shows the buttons that suit the
 * way of paying. The base class wires and initializes what SwapButtons returns, so a style only
 * lists its swap buttons and decides what is visible.
 */
#include "screens/session/swaps/SwapPopupButtons.h"

#include "screens/board/styles/GameWindowStyleController.h"
#include "screens/session/GameInstanceDependencies.h"

namespace quillora::session {

void SwapPopupButtonsBase::onCreated() {
    for (const auto& button : {_backgroundButton, _closeButton})
        button->onClick.subscribe(this, [this] { OnCloseButtonClicked.raise(); });
    // SwapButtons is pure virtual, so this can't be done in the base constructor, where the
    // derived part doesn't exist yet.
    for (const auto& button : SwapButtons()) button->onClick.subscribe(this, [this] { OnSwapButtonClicked.raise(); });
    _swapAndPassButton->onClick.subscribe(this, [this] { OnSwapAndPassButtonClicked.raise(); });
}

void SwapPopupButtonsBase::Initialize(const GameInstanceDependencies& dependencies) {
    for (const auto& button : ConfirmButtons()) button->Initialize(dependencies);
}

void SwapPopupButtonsBase::UpdateButtonsState(bool canSwap) {
    using Transition = engine::Control::Transition;
    // Changes only the look of a press; clicks still raise their events.
    for (const auto& button : ConfirmButtons()) button->setTransition(canSwap ? Transition::Tint : Transition::None);
}

SwapPopupButtonsBase::Buttons SwapPopupButtonsBase::ConfirmButtons() const {
    Buttons buttons = SwapButtons();
    buttons.push_back(_swapAndPassButton);
    return buttons;
}

void SwapPopupButtonsBase::SetObjectsActive(bool isActive, const Objects& objects) {
    for (const auto& object : objects)
        if (object) object->setActive(isActive);
}

// Both swap buttons raise the same event, so listeners needn't know which one is visible.
void DefaultSwapPopupButtons::UpdateButtonsVisibility(bool newSwapModeEnabled) {
    SetObjectsActive(newSwapModeEnabled, _swapButtonWithoutAdsObjects);
    SetObjectsActive(!newSwapModeEnabled, _swapButtonWithAdsObjects);
    SetObjectsActive(!newSwapModeEnabled, _swapAndPassButtonObjects);
}

void GsUi2SwapPopupButtons::UpdateButtonsVisibility(bool newSwapModeEnabled) {
    _swapButtonAdsIcon->setActive(!newSwapModeEnabled);
    SetObjectsActive(!newSwapModeEnabled, _swapAndPassButtonObjects);
}

}  // namespace quillora::session
