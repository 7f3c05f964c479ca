#include "ui/framework/windows/WindowBase.h"

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::ui {

void WindowBase::Bind(IWindowsManager& manager, engine::Ref<localization::ILocalizationListener> localization) {
    _manager = &manager;
    _localization = std::move(localization);
    _orientation = manager.Orientation();
}

void WindowBase::BeginInput(const std::function<void()>& change) {
    if (std::exchange(_wantsInput, true)) return;
    _manager->SetOnEscape(nullptr);
    engine::guarded(change);
    _isSubscribed = _wantsInput;
}

void WindowBase::EndInput(const std::function<void()>& change) {
    if (!std::exchange(_wantsInput, false)) return;
    engine::guarded(change);
    _isSubscribed = _wantsInput;
    if (const auto was = std::exchange(_wasMultiTouch, std::nullopt)) engine::app().input().setMultiTouch(*was);
}

void WindowBase::BeginMultiTouch() {
    if (MultiTouch() == NimboUiMultiTouch::Ignore) return;
    engine::Input& input = engine::app().input();
    _wasMultiTouch = input.multiTouch();
    input.setMultiTouch(MultiTouch() == NimboUiMultiTouch::Enabled);
}

void WindowBase::RunStep(const Step& own, const Step& plain, std::function<void()> onComplete) {
    const auto pending = std::make_shared<std::function<void()>>(std::move(onComplete));
    const auto completeOnce = [pending] {
        if (const auto complete = std::exchange(*pending, nullptr)) complete();
    };
    if (!engine::guarded([&] { own(completeOnce); }) && *pending) plain(completeOnce);
}

void WindowBase::Hide(bool beforePopup, bool playAnimation, std::function<void()> onComplete) {
    const auto finish = [self = engine::Ref<WindowBase>(this), onComplete = std::move(onComplete)] {
        if (self) engine::guarded([&] { self->AfterHide(); });
        if (onComplete) onComplete();
    };
    if (beforePopup) return finish();
    if (!_isShown) {
        // It stands there since it was made, so that the one before it can fade into it.
        if (engine::Object* view = _hasBeenShown ? nullptr : GetView()) view->setActive(false);
        return finish();
    }
    _isShown = false;
    _hasBeenShown = true;
    _languageSubscription.end();
    _orientationSubscription.end();
    RunStep([&](auto done) { OnHide(playAnimation, done); }, [](auto done) { done(); }, finish);
}

}  // namespace quillora::ui
