/*
 * Keeps the rows of the profile window in step with the game's list and opens one item's panel at
 * a time. Open builds and removes rows; OnShow then makes them visible and brings back or chooses
 * a panel. A press goes through TryShowContent, which splits into the phone's way and the
 * tablet's, and both use Choose. _currentModel holds the choice and _currentModelSubscribed
 * whether its panel takes input, so a panel is unsubscribed before another is chosen.
 */
#include "ui/widgets/profile/MeWindowController.h"

#include "core/extensions/Delays.h"
#include "core/screen/ScreenUtils.h"
#include "engine/object/Object.h"
#include "ui/framework/themes/ThemeManager.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::widgets {

using core::ScreenUtils;

void MeWindowController::Open(const MeWindowSettings& settings) {
    _window = settings;
    View().Configure(settings);
    _settings = Game().GetElementsSettings(*this);
    SpawnNewElements();
    DespawnRemovedElements();
    View().UpdateControlsSizeAndPosition(_models);
}

void MeWindowController::SpawnNewElements() {
    for (const auto& element : _settings.ElementsList) {
        // An item that is still listed keeps its row and its panel, so Open can be called again.
        if (std::ranges::any_of(_models, [&](const auto& model) { return model->Settings == element; })) continue;
        auto model = std::make_unique<MeWindowElementModel>(
            element, _groupsController, std::bind_front(&MeWindowController::OnPressActionInner, this));
        model->SpawnedControl = &View().SpawnControl(*model);
        _groupsController.Add(*model);
        _models.push_back(std::move(model));
    }
}

void MeWindowController::DespawnRemovedElements() {
    const auto isRemoved = [this](const auto& model) {
        return std::ranges::count(_settings.ElementsList, model->Settings) == 0;
    };
    for (const auto& model : _models) {
        if (!isRemoved(model)) continue;
        _groupsController.Remove(*model);
        View().DespawnControl(*model->SpawnedControl);
        if (model->SpawnedContent) View().DespawnContent(*model->SpawnedContent);
    }
    // Only now, as the loop above still needs the models to find their rows and panels.
    std::erase_if(_models, isRemoved);
}

void MeWindowController::ForEachControl(void (MeWindowControl::*call)()) {
    for (const auto& model : _models) (*model->SpawnedControl.*call)();
}

void MeWindowController::OnRequestUpdateLayout() {
    ForEachControl(&MeWindowControl::UpdateLayout);
    // A second round, because a row's corners depend on which neighbours the first has shown or
    // hidden.
    ForEachControl(&MeWindowControl::PostUpdateLayout);
    View().UpdateControlsSizeAndPosition(_models);
}

// ---- The window

void MeWindowController::OnShow(bool playAnimation, Action onComplete) {
    View().SetContentKey({});
    View().SetContentSeparatorState(true);
    View().ShowTabBar(_window.TabBarButtons, ui::TabBarButtonType::Me);
    ForEachControl(&MeWindowControl::ShowLogic);
    // ShowLogic has shown every row; this hides those whose items aren't available.
    OnRequestUpdateLayout();
    OpenElementIfNeeded();
    AbstractWindowController::OnShow(playAnimation, std::move(onComplete));
}

void MeWindowController::OnHide(bool playAnimation, Action onComplete) {
    // By the end of the animation the window may be gone or shown again, also through onComplete;
    // then its rows must stay as they are.
    AbstractWindowController::OnHide(playAnimation, [self = engine::Ref(this), onComplete = std::move(onComplete)] {
        if (onComplete) onComplete();
        if (self && !self->IsShown()) self->OnHideAnimationCompleted();
    });
}

void MeWindowController::OnHideAnimationCompleted() {
    View().HideTabBar();
    ForEachControl(&MeWindowControl::HideLogic);
    if (!OpenContent()) return;
    // The choice itself is kept, so that OpenElementIfNeeded can bring the panel back.
    _currentModel->SpawnedControl->Deselect();
    UnsubscribeContent();
    OpenContent()->HideLogic();
}

void MeWindowController::OnSubscribe() {
    _subscriptions = {
        Game().RequestUpdate().subscribe(this, &MeWindowController::OnRequestUpdateLayout),
        ui::ThemeManager::OnThemeChanged.subscribe(this, [this] { ForEachControl(&MeWindowControl::OnThemeChanged); })};
    Manager().SetOnEscape([this] { Back(); });
    View().Subscribe([this](ui::TabBarButtonType tab) { Game().OnTabBarClick(tab); }, [this] { Game().OnClickSound(); },
                     [this] { OnContentBackClick(); });
    ForEachControl(&MeWindowControl::Subscribe);
    SubscribeContent();
}

void MeWindowController::OnUnsubscribe() {
    _subscriptions.end();
    ForEachControl(&MeWindowControl::Unsubscribe);
    UnsubscribeContent();
}

void MeWindowController::OnOrientationChanged(ui::NimboScreenOrientation) {
    // A second turn within the wait starts it afresh.
    _afterTurn.stop();
    View().ConfigureWindowLayout();
    View().ConfigureContentLayout(_currentModel ? _currentModel->Settings->CustomContentPadding
                                                : MeWindowElementContentPaddingSettings());
    if (OpenContent()) View().ShowModalContentImmediately();
    if (!View().object().activeInHierarchy()) return;
    OrientationChangeUpdateLayout();
    constexpr int FramesUntilSettled = 3;
    _afterTurn = extensions::DelayFrames(View(), [this] { OrientationChangeUpdateLayout(); }, FramesUntilSettled);
}

void MeWindowController::OrientationChangeUpdateLayout() {
    OnRequestUpdateLayout();
    if (auto* content = OpenContent()) content->OnOrientationChanged();
    View().UpdateControlsSizeAndPosition(_models);
    View().ResetScrollPosition();
}

// ---- The panel

bool MeWindowController::ShouldResetCurrentElement() const {
    if (!_currentModel) return false;
    // An unavailable item is always dropped. An available one stays if it is the default or the
    // window's settings ask for reopening.
    return !_currentModel->IsAvailable() ||
           (_currentModel->Settings != _settings.DefaultElement && !_window.ShouldReopenContent);
}

void MeWindowController::OpenElementIfNeeded() {
    if (ShouldResetCurrentElement()) _currentModel = nullptr;
    if (auto* content = OpenContent()) {
        if (ScreenUtils::IsTablet()) _currentModel->SpawnedControl->Select();
        View().ShowModalContentImmediately();
        View().ConfigureContentLayout(_currentModel->Settings->CustomContentPadding);
        content->ShowLogic();
        SubscribeContent();
        ShowContentHeader();
    } else if (!ScreenUtils::IsTablet()) {
        View().HideModalContentImmediately();
    } else if (!_currentModel) {
        // Only a tablet fills its empty panel by itself; if the default isn't in the list, nothing
        // is opened.
        const auto model = std::ranges::find(_models, _settings.DefaultElement, &MeWindowElementModel::Settings);
        if (model != _models.end()) TryShowContent(**model);
    }
}

void MeWindowController::OnPressActionInner(MeWindowElementModel& model) {
    Game().OnClickSound();
    TryShowContent(model);
}

void MeWindowController::TryShowContent(MeWindowElementModel& model) {
    if (_currentModel == &model) return;
    if (!ScreenUtils::IsTablet()) {
        // While a panel is open or still sliding out, presses on other rows are ignored: the
        // choice is cleared only when the slide has ended.
        if (!_currentModel) OpenContentPhone(model);
        return;
    }
    // An item without a panel, such as one that only runs an action, leaves the open one alone.
    if (_currentModel && !model.SpawnedContent && !model.ShouldSpawnContent()) return;
    if (!OpenContent()) return OpenContentTablet(model);
    _currentModel->SpawnedControl->Deselect();
    UnsubscribeContent();
    // _currentModel stays the old item until the animation ends, and either the window or the next
    // item may be gone by then.
    _currentModel->HideContentWithAnimation([self = engine::Ref(this), next = engine::Ref(&model)] {
        if (self && next) self->OpenContentTablet(*next);
    });
}

void MeWindowController::Choose(MeWindowElementModel& model) {
    _currentModel = &model;
    View().ConfigureContentLayout(model.Settings->CustomContentPadding);
    // Otherwise a panel made earlier, if there is one, is used again.
    if (model.ShouldSpawnContent()) model.SpawnedContent = View().SpawnContent(model);
}

void MeWindowController::OpenContentTablet(MeWindowElementModel& model) {
    Choose(model);
    if (!model.SpawnedContent) return;
    model.InitAnimations();
    model.SpawnedControl->Select();
    model.ShowContentWithAnimation([self = engine::Ref(this)] {
        if (self) self->SubscribeContent();
    });
    ShowContentHeader();
}

void MeWindowController::OpenContentPhone(MeWindowElementModel& model) {
    Choose(model);
    if (!model.SpawnedContent) {
        // Left chosen, the item would block later presses, since a phone opens a panel only when
        // nothing is chosen.
        _currentModel = nullptr;
        return;
    }
    View().PlayShowModalContent([this] { SubscribeContent(); });
    model.SpawnedContent->ShowLogic();
    ShowContentHeader();
}

void MeWindowController::ShowContentHeader() {
    View().SetContentSeparatorState(_currentModel->Settings->ShowContentHeaderSeparator);
    View().SetContentKey(_currentModel->Settings->LocalizationKeyContentTitle);
}

void MeWindowController::SubscribeContent() {
    // The flag is set last: if input isn't wanted or there is no panel yet, it stays false and a
    // later call can still subscribe.
    if (WantsInput() && OpenContent() && !std::exchange(_currentModelSubscribed, true)) OpenContent()->OnSubscribe();
}

void MeWindowController::UnsubscribeContent() {
    // Here the flag is cleared first, so a second call does nothing.
    if (std::exchange(_currentModelSubscribed, false) && OpenContent()) OpenContent()->OnUnsubscribe();
}

void MeWindowController::OnContentBackClick() {
    if (!_currentModel) return;
    Game().OnClickSound();
    if (const auto back = _currentModel->Settings->PressActionContentBack) back(*_currentModel);
    // The panel takes no input during the slide, but the choice lasts until its end, because
    // OpenContent finds the panel through it.
    UnsubscribeContent();
    View().PlayHideModalContent([this] {
        if (auto* content = OpenContent()) content->HideLogic();
        _currentModel = nullptr;
    });
}

void MeWindowController::Back() {
    // On a phone the first step back only closes the panel; the next is handed to the game.
    if (!ScreenUtils::IsTablet() && OpenContent()) return OnContentBackClick();
    Game().OnClickSound();
    Game().OnBack();
}

}  // namespace quillora::widgets
