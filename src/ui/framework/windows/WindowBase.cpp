/*
 * Carries a window through coming, going and holding the input, on top of the hooks that concrete
 * windows supply. A hide that has to change the screen goes through `RunStep`, which queues it and
 * lets `Begin` run the window's own step or, after a failure, the plain one. `_isShown` flips
 * before the work starts, while `_isSubscribed` follows only after the input change has run.
 * `Bind` has to come first, as `BeginInput` uses `_manager` unchecked.
 */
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
    // Read back rather than set to true: if `change` itself called `EndInput`, `_wantsInput` is
    // false by now and the window must not count as subscribed.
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

void WindowBase::RunStep(Step own, Step plain, std::function<void()> onComplete) {
    _ways.push_back(std::make_shared<Way>(Way{std::move(own), std::move(plain), std::move(onComplete)}));
    while (!_isBeginning && !_ways.empty() && !_unloaded) {
        const auto way = _ways.front();
        _ways.pop_front();
        Begin(way);
    }
}

void WindowBase::Begin(const std::shared_ptr<Way>& way) {
    const auto hasBegun = [self = engine::Ref<WindowBase>(this), way] {
        // `HasBegun` belongs to one step, so a completion that arrives late, after an animation,
        // can't clear `_isBeginning` for a step that has started since.
        if (!std::exchange(way->HasBegun, true) && self) self->_isBeginning = false;
    };
    const auto complete = [hasBegun, way] {
        hasBegun();
        way->IsOver = true;
        if (const auto onComplete = std::exchange(way->OnComplete, nullptr)) onComplete();
    };
    _isBeginning = true;
    // The plain step runs only when the own one threw before completing; after a completion it
    // would redo work that is over.
    if (!engine::guarded([&] { way->Own(complete); }) && !way->IsOver) engine::guarded([&] { way->Plain(complete); });
    hasBegun();
}

void WindowBase::Show(bool playAnimation, std::function<void()> onComplete) {
    if (!std::exchange(_isShown, true)) return Appear(playAnimation, std::move(onComplete));
    if (onComplete) onComplete();
    engine::guarded([this] { AfterShow(); });
}

void WindowBase::Hide(bool beforePopup, bool playAnimation, std::function<void()> onComplete) {
    const auto finish = [self = engine::Ref<WindowBase>(this), onComplete = std::move(onComplete)] {
        if (self) engine::guarded([&] { self->AfterHide(); });
        if (onComplete) onComplete();
    };
    // A window below a popup stays shown and keeps its view; only the hook and the completion run.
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
    const auto switchOff = [this](auto done) {
        if (engine::Object* view = GetView()) view->setActive(false);
        done();
    };
    RunStep([=, this](auto done) { OnHide(playAnimation, done); }, switchOff, finish);
}

}  // namespace quillora::ui
