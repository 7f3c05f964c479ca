#include "ui/framework/windows/WindowBase.h"

#include "engine/app/Application.h"
#include "engine/input/Input.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::ui {

void WindowBase::Bind(IWindowsManager& manager, engine::Ref<localization::ILocalizationListener> localization) {
    _manager = &manager;
    _localization = std::move(localization);
    _orientation = manager.Orientation();
}

void WindowBase::BeginMultiTouch() {
    engine::Input& input = engine::app().input();
    _wasMultiTouch = input.multiTouch();
    if (MultiTouch() != NimboUiMultiTouch::Ignore) input.setMultiTouch(MultiTouch() == NimboUiMultiTouch::Enabled);
}
void WindowBase::EndMultiTouch() const {
    if (MultiTouch() != NimboUiMultiTouch::Ignore) engine::app().input().setMultiTouch(_wasMultiTouch);
}

void WindowBase::Hide(bool beforePopup, bool playAnimation, std::function<void()> onComplete) {
    const auto finish = [self = engine::Ref<WindowBase>(this), onComplete = std::move(onComplete)] {
        if (self) self->AfterHide();
        if (onComplete) onComplete();
    };
    if (beforePopup || !_isShown) return finish();
    _isShown = false;
    _languageSubscription.end();
    _orientationSubscription.end();
    OnHide(playAnimation, finish);
}

}  // namespace quillora::ui
