/*
 * Runs a window that is controller and view in one component, so it switches its own object on and
 * off and enables its own raycaster. Init binds the manager and looks up the animations and
 * raycaster; Appear then activates the object, subscribes to language and orientation changes and
 * shows it. Both the animated and the immediate path end in ShowLogic, followed by localization
 * and AfterShow. Animation callbacks look at `_isShown` first, so a late one cannot undo a newer
 * request.
 */
#include "ui/framework/windows/AbstractWindowViewController.h"

#include "engine/base/Log.h"
#include "engine/object/RectTransform.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::ui {

using Action = std::function<void()>;
using Self = engine::Ref<AbstractWindowViewController>;

void AbstractWindowViewController::Init(IWindowsManager& manager, IWindowView*,
                                        engine::Ref<localization::ILocalizationListener> localization) {
    Bind(manager, std::move(localization));
    InitShowHideAnimations();
    _raycaster = get<engine::Raycaster>();
    // Touches stay off until Subscribe.
    if (_raycaster) _raycaster->setEnabled(false);
    OnInit();
}

void AbstractWindowViewController::InitShowHideAnimations() {
    _showAnimation = get<IShowAnimation>();
    _hideAnimation = get<IHideAnimation>();
}

void AbstractWindowViewController::Subscribe() {
    // The raycaster is enabled before OnSubscribe, so an override that closes the window at once
    // switches it off last.
    BeginInput([this] {
        if (_raycaster) _raycaster->setEnabled(true);
        BeginMultiTouch();
        OnSubscribe();
    });
}

void AbstractWindowViewController::Unsubscribe() {
    EndInput([this] {
        if (_raycaster) _raycaster->setEnabled(false);
        OnUnsubscribe();
    });
}

void AbstractWindowViewController::Appear(bool playAnimation, Action onComplete) {
    // Active before anything else, as an animation may run for a while before it calls ShowLogic.
    object().setActive(true);
    if (_safeArea && !_safeArea->IsApplied()) _safeArea->Apply();
    if (_localization)
        _languageSubscription =
            _localization->LocalizationChanged().subscribe(this, &AbstractWindowViewController::ApplyLocalization);
    _orientationSubscription =
        _manager->OrientationChanged().subscribe(this, &AbstractWindowViewController::OnOrientationChanged);

    // The second function is the fallback if OnShow fails; it names the base class's ShowLogic,
    // since an override may be what failed.
    RunStep([=, this](Action done) { OnShow(playAnimation, done); },
            [this](Action done) { AbstractWindowViewController::ShowLogic(done); }, std::move(onComplete));
    // OnShow may have closed the window again, and then there is nothing to turn.
    if (_isShown && _orientation != _manager->Orientation()) OnOrientationChanged(_manager->Orientation());
}

void AbstractWindowViewController::OnShow(bool playAnimation, Action onComplete) {
    // Runs once the window is visible. It holds a checked reference, as the window may be
    // destroyed before an animation gets this far.
    const auto shown = [self = Self(this)] {
        if (!self) return;
        if (self->_localization) self->ApplyLocalization(self->_localization->GetLanguageCode());
        self->AfterShow();
    };
    if (playAnimation && _showAnimation) {
        const auto show = [self = Self(this), shown] {
            // Hidden again before the animation got here: neither ShowLogic nor AfterShow runs.
            if (self && self->_isShown) self->ShowLogic(shown);
        };
        // Completion is left to the animation; ShowLogic only gets `shown`.
        _showAnimation->PlayShow(show, std::move(onComplete));
    } else {
        // Without an animation the order is fixed: visible, localized, AfterShow, then the
        // caller's callback.
        ShowLogic([shown, onComplete = std::move(onComplete)] {
            shown();
            if (onComplete) onComplete();
        });
    }
}

void AbstractWindowViewController::OnHide(bool playAnimation, Action onComplete) {
    if (!playAnimation || !_hideAnimation) return HideLogic(std::move(onComplete));
    const auto hide = [self = Self(this)] {
        // Shown again while the hiding animation ran, so this hide is out of date.
        if (!self || self->_isShown) return;
        // If an override of HideLogic fails, the object is switched off directly.
        if (!engine::guarded([&] { self->HideLogic(nullptr); })) self->object().setActive(false);
        if (self->_isShown) self->AbstractWindowViewController::ShowLogic(nullptr);  // it has opened itself again
    };
    _hideAnimation->PlayHide(hide, std::move(onComplete));
}

void AbstractWindowViewController::ShowLogic(Action onComplete) {
    object().setActive(true);
    object().setAsLastSibling();
    if (onComplete) onComplete();
}

void AbstractWindowViewController::HideLogic(Action onComplete) {
    object().setActive(false);
    if (onComplete) onComplete();
}

void AbstractWindowViewController::ApplyLocalization(const std::string&) {
    // Needs a localization: the callers in this class make sure there is one, and an override that
    // calls this must do so too. Arabic gives -1 in x, which mirrors the window.
    rect().setScale({_localization->IsArabic() ? -1.f : 1.f, 1, 1});
}

void AbstractWindowViewController::OnOrientationChanged(NimboScreenOrientation orientation) {
    // Remembered so that Appear can tell whether the screen has turned since.
    _orientation = _manager->Orientation();
    if (_safeArea) _safeArea->OnRotate(orientation);
}

void AbstractWindowViewController::Unload() {
    // A second call does nothing, so OnUnload runs at most once.
    if (std::exchange(_unloaded, true)) return;
    engine::guarded([this] { OnUnload(); });
    // This component sits on that object and ends with it, so nothing may follow.
    object().destroy();
}

}  // namespace quillora::ui
