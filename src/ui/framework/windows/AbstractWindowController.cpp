/*
 * Drives a window whose view is a separate component: it passes showing, hiding and input on to
 * the view and adds localization and orientation handling. Init must come first, as it binds the
 * manager and takes the view; Appear then subscribes to changes before it shows the window. When
 * the screen turns, the view may be exchanged for another one while the controller stays the same.
 * Unload ends the view and both subscriptions.
 */
#include "ui/framework/windows/AbstractWindowController.h"

#include "engine/base/Log.h"
#include "engine/object/RectTransform.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::ui {

using Action = std::function<void()>;
using Self = engine::Ref<AbstractWindowControllerBase>;

void AbstractWindowControllerBase::Init(IWindowsManager& manager, IWindowView* view,
                                        engine::Ref<localization::ILocalizationListener> localization) {
    Bind(manager, std::move(localization));
    auto* own = dynamic_cast<AbstractWindowView*>(view);
    // A view that is not of the controller's own view type is dropped, which leaves `_view` null;
    // this keeps the static cast in `View()` valid.
    SetView(own && engine::typeOf(*own).is(ViewType()) ? own : nullptr);
    OnInit();
}

void AbstractWindowControllerBase::SetView(AbstractWindowView* view) {
    // A view that has been replaced must no longer report its end to this controller.
    if (_view) _view->SetFinalizeCallback(nullptr);
    _view = view;
    if (!_view) return;
    _view->SetFinalizeCallback([self = Self(this)] {
        if (self) self->OnFinalize();
    });
}

void AbstractWindowControllerBase::Subscribe() {
    BeginInput([this] {
        // A failure in OnSubscribe is contained here, so the view still gets its input.
        engine::guarded([this] { OnSubscribe(); });
        if (!WantsInput()) return;  // it has left at once
        _view->Subscribe();
        BeginMultiTouch();
    });
}

void AbstractWindowControllerBase::Unsubscribe() {
    EndInput([this] {
        _view->Unsubscribe();
        OnUnsubscribe();
    });
}

void AbstractWindowControllerBase::Appear(bool playAnimation, Action onComplete) {
    _orientationSubscription =
        _manager->OrientationChanged().subscribe(this, &AbstractWindowControllerBase::OrientationChanged);
    if (_localization) {
        _languageSubscription =
            _localization->LocalizationChanged().subscribe(this, &AbstractWindowControllerBase::ApplyLocalization);
        engine::guarded([this] { ApplyLocalization(_localization->GetLanguageCode()); });
    }
    // The caller's callback runs even if the controller is gone or AfterShow fails, so whoever
    // waits for the window is not left hanging.
    const auto shown = [self = Self(this), onComplete = std::move(onComplete)] {
        if (self) engine::guarded([&] { self->AfterShow(); });
        if (onComplete) onComplete();
    };
    // The fallback when OnShow fails: it shows the view without animation, then forces it visible
    // through the base class and reports completion from there.
    const auto showAtOnce = [this](Action done) {
        engine::guarded([this] { _view->Show(false, nullptr); });
        _view->AbstractWindowView::ShowLogic(done);  // the view's own may be what fails
    };
    RunStep([=, this](Action done) { OnShow(playAnimation, done); }, showAtOnce, shown);
    // Catches up with a turn that the window has not handled yet; OnShow may already have closed
    // it again, hence the check.
    if (_isShown && _orientation != _manager->Orientation()) OrientationChanged(_manager->Orientation());
}

void AbstractWindowControllerBase::OnShow(bool playAnimation, Action onComplete) {
    _view->Show(playAnimation, std::move(onComplete));
}
void AbstractWindowControllerBase::OnHide(bool playAnimation, Action onComplete) {
    _view->Hide(playAnimation, std::move(onComplete));
}

void AbstractWindowControllerBase::ApplyLocalization(const std::string& languageCode) {
    // A scale of -1 in x mirrors the whole window.
    if (_localization) _view->rect().setScale({_localization->IsArabic() ? -1.f : 1.f, 1, 1});
    OnLanguageChanged(languageCode);
}

void AbstractWindowControllerBase::OrientationChanged(NimboScreenOrientation orientation) {
    _orientation = _manager->Orientation();
    OnOrientationChanged(orientation);
    auto* newView = dynamic_cast<AbstractWindowView*>(_manager->GetView(ViewType()));
    if (newView && newView != _view.get()) {
        // Taken before SetView points `_view` elsewhere, as the place is read from the old view
        // after it has been hidden.
        AbstractWindowView& oldView = *_view;
        OnViewChange(oldView, *newView);
        // Read before Unsubscribe, so that input is given back only to a window that had it.
        const bool wasSubscribed = _isSubscribed;
        Unsubscribe();
        Hide(false, false, nullptr);
        // In the old one's place, as popups may lie above it.
        const std::size_t place = oldView.object().siblingIndex();
        SetView(newView);
        Show(false, nullptr);
        // Only after Show, because ShowLogic moves the view on top of its siblings.
        newView->object().setSiblingIndex(place);
        if (wasSubscribed) Subscribe();
    }
    // Reaches the new view if there was an exchange, so its safe area follows the turn too.
    _view->OnOrientationChanged(orientation);
}

void AbstractWindowControllerBase::Unload() {
    // Only the first call does anything.
    if (std::exchange(_unloaded, true)) return;
    engine::guarded([this] { OnUnload(); });
    if (_view) _view->Unload();
    _languageSubscription.end();
    _orientationSubscription.end();
    forgetRefs();
}

}  // namespace quillora::ui
