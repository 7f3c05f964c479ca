#include "ui/framework/popups/LoadingScreen.h"

#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::ui {

using Action = std::function<void()>;

namespace {

void call(const Action& action) {
    if (action) action();
}

}  // namespace

void NimboLoadingScreenController::Open(const NimboLoadingScreenData& data) {
    _data = data;
    if (!_data.OverrideSorting) return;
    View().Canvas()->setOverrideSorting(true);
    View().Canvas()->setSortingOrder(_data.SortingOrder);
}

void NimboLoadingScreenController::OnSubscribe() {
    const auto back = [self = engine::Ref<NimboLoadingScreenController>(this)] {
        if (self) self->OnBack();
    };
    View().OnSubscribe(back);
    Manager().SetOnEscape(back);
    call(_data.OnSubscribe);
}

void NimboLoadingScreenController::OnUnsubscribe() {
    Manager().SetOnEscape(nullptr);
    call(_data.OnUnsubscribe);
}

void NimboLoadingScreenController::OnShow(bool playAnimation, Action onComplete) {
    AbstractWindowController::OnShow(playAnimation, std::move(onComplete));
    call(_data.OnShow);
}

void NimboLoadingScreenController::OnHide(bool playAnimation, Action onComplete) {
    AbstractWindowController::OnHide(playAnimation, std::move(onComplete));
    call(_data.OnClose);
}

void NimboLoadingScreenController::OnBack() {
    const Action report = _data.OnBackButtonClick;
    if (_data.NeedBackInvokeOnBackButtonClick) Manager().Back();
    call(report);
}

void LoadingScreen::OnSubscribe() {
    const auto back = [manager = engine::Ref<IWindowsManager>(&Manager())] {
        if (manager) manager->Back();
    };
    _backButton->onClick.subscribe(back);
    Manager().SetOnEscape(back);
}

void LoadingScreen::HideLogic(Action onComplete) {
    call(std::exchange(_screenClosed, nullptr));
    AbstractWindowViewController::HideLogic(std::move(onComplete));
}

}  // namespace quillora::ui
