/*
 * Shows and hides a window's object, at once or through an animation found beside it, and lets
 * touches through only while it is subscribed. Init collects the neighbouring components, so it
 * has to run before the rest. `_isShown` holds the latest request, and callbacks from animations
 * check it so that an outdated one changes nothing.
 */
#include "ui/framework/windows/AbstractWindowView.h"

#include "engine/base/Log.h"

namespace quillora::ui {

using Action = std::function<void()>;

void AbstractWindowView::Init() {
    _canvasGroup = get<engine::CanvasGroup>();
    _showAnimation = get<IShowAnimation>();
    _hideAnimation = get<IHideAnimation>();
    _raycaster = get<engine::Raycaster>();
    // Nobody can press what is still on its way.
    if (_raycaster) _raycaster->setEnabled(false);
}

void AbstractWindowView::Show(bool playAnimation, Action onComplete) {
    _isShown = true;
    object().setActive(true);  // here, as a view may have its own way to show and hide what it holds
    if (_safeArea && !_safeArea->IsApplied()) _safeArea->Apply();
    if (!playAnimation || !_showAnimation) return ShowLogic(std::move(onComplete));
    const auto show = [self = engine::Ref<AbstractWindowView>(this)] {
        if (self && self->_isShown) self->ShowLogic(nullptr);
    };
    // The animation gets two callbacks: `show` makes the window visible at its chosen moment,
    // while completion is reported separately. ShowLogic therefore gets null, or the caller would
    // be told twice.
    _showAnimation->PlayShow(show, std::move(onComplete));
}

void AbstractWindowView::Hide(bool playAnimation, Action onComplete) {
    _isShown = false;
    if (!playAnimation || !_hideAnimation) return HideLogic(std::move(onComplete));
    const auto hide = [self = engine::Ref<AbstractWindowView>(this)] {
        // If Show was called while the hiding animation ran, the window stays.
        if (!self || self->_isShown) return;
        // When an override of HideLogic fails, the whole object is switched off, so the window
        // does not remain on screen.
        if (!engine::guarded([&] { self->HideLogic(nullptr); })) self->object().setActive(false);
        if (self->_isShown) self->AbstractWindowView::ShowLogic(nullptr);  // it has opened itself again
    };
    _hideAnimation->PlayHide(hide, std::move(onComplete));
}

void AbstractWindowView::ShowLogic(Action onComplete) {
    // With a canvas group the object stays active when hidden, at alpha 0 and without taking
    // touches, so showing it means restoring all three values.
    if (_canvasGroup) {
        _canvasGroup->setAlpha(1);
        _canvasGroup->setInteractable(true);
        _canvasGroup->setBlocksRaycasts(true);
    } else {
        object().setActive(true);
    }
    object().setAsLastSibling();
    if (onComplete) onComplete();
}

void AbstractWindowView::HideLogic(Action onComplete) {
    if (_canvasGroup) {
        _canvasGroup->setAlpha(0);
        _canvasGroup->setInteractable(false);
        _canvasGroup->setBlocksRaycasts(false);
    } else {
        object().setActive(false);
    }
    if (onComplete) onComplete();
}

void AbstractWindowView::Subscribe() {
    if (_raycaster) _raycaster->setEnabled(true);
}

void AbstractWindowView::Unsubscribe() {
    if (_raycaster) _raycaster->setEnabled(false);
    OnUnsubscribe();
}

void AbstractWindowView::OnOrientationChanged(NimboScreenOrientation orientation) {
    if (_safeArea) _safeArea->OnRotate(orientation);
}

void AbstractWindowView::Unload() {
    // A failing OnUnload must not keep the object from being destroyed.
    engine::guarded([this] { OnUnload(); });
    object().destroy();
}

void AbstractWindowView::onDestroyed() {
    // Emptied before the call, so the callback runs at most once.
    if (const Action callback = std::exchange(_finalizeCallback, nullptr)) callback();
}

}  // namespace quillora::ui
