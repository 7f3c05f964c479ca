/*
 * Shows a spinner window above the others and keeps it from being closed with the back key. The
 * controller puts the requested sorting on the view's canvas and then lets its base show the view,
 * which starts or ends the indicator.
 */
#include "ui/kit/popups/WaitingIndicatorWindow.h"

#include "shell/Constants.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::kit {

using Action = std::function<void()>;

// The completion comes last, as it may close the window again.
void WaitingIndicatorWindowView::ShowLogic(Action onComplete) {
    // The base gets no completion, or it could run before the indicator has started.
    AbstractWindowView::ShowLogic(nullptr);
    _waitingIndicator->Show();
    if (onComplete) onComplete();
}

void WaitingIndicatorWindowView::HideLogic(Action onComplete) {
    AbstractWindowView::HideLogic(nullptr);
    _waitingIndicator->Hide();
    // This doesn't wait for the indicator's fade, which has only just begun here.
    if (onComplete) onComplete();
}

std::string WaitingIndicatorWindowController::ScreenId() const {
    return shell::Constants::ScreenId::WaitingIndicator;
}

void WaitingIndicatorWindowController::OnSubscribe() {
    // An empty handler takes the escape and does nothing with it.
    Manager().SetOnEscape([] {});
}

void WaitingIndicatorWindowController::OnShow(bool playAnimation, Action onComplete) {
    // Without a prior `Open`, or without a canvas, the sorting stays as the template has it.
    if (const auto& canvas = View().RootCanvas(); canvas && _settings) {
        canvas->setOverrideSorting(_settings->OverrideSorting);
        canvas->setSortingOrder(_settings->SortingOrder);
    }
    AbstractWindowController::OnShow(playAnimation, std::move(onComplete));
}

}  // namespace quillora::kit
