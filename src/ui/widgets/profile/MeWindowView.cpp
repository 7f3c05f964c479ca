/*
 * Carries out what the window shows: it stacks rows, creates and destroys panels, slides a panel
 * in and out, and fades the whole window. Configure comes first, because it stores the layout and
 * the toast template that later calls read and creates the tab bar whose height the layout needs.
 * Rows and panels are handed to the caller, who gives them back to be destroyed, while the tab bar
 * and the toast are kept and reused.
 */
#include "ui/widgets/profile/MeWindowView.h"

#include "core/screen/ScreenUtils.h"
#include "engine/motion/Tween.h"
#include "engine/object/Object.h"
#include "ui/widgets/Constants.h"
#include "ui/widgets/common/OrNothing.h"
#include "ui/widgets/common/Pill.h"

namespace quillora::widgets {

namespace {
constexpr float SlideSeconds = 0.3f;
}

void MeWindowView::Init() {
    AbstractWindowView::Init();
    // On a tablet the list stays visible beside the panel, so there is nothing to go back to.
    _contentBackButton->object().setActive(!core::ScreenUtils::IsTablet());
}

void MeWindowView::Configure(const MeWindowSettings& settings) {
    _layout = settings.LayoutSettings;
    _toastPrefab = settings.ToastPrefab;
    _canvas->setOverrideSorting(_layout.OverrideSorting);
    _canvas->setSortingOrder(_layout.SortingOrder);
    // Made before the layout calls below, since the tab bar's height counts as 0 until it exists.
    // Once made it stays, even if later settings bring another template.
    if (!_tabBarController && settings.TabBarPrefab)
        _tabBarController = &settings.TabBarPrefab.instantiate(&_tabBarContainer->object());
    ConfigureWindowLayout();
    // Empty padding settings override nothing, so the panel starts with the layout's default
    // padding.
    ConfigureContentLayout({});
}

void MeWindowView::ConfigureWindowLayout() {
    _layoutConfigurator->Configure(GetTabBarHeight(), _layout);
    _layoutConfigurator->UpdateFadeImageSize(GetTabBarHeight());
}

void MeWindowView::ConfigureContentLayout(const MeWindowElementContentPaddingSettings& padding) {
    _layoutConfigurator->UpdateInnerContentLayout(GetTabBarHeight(), padding, _layout);
}

void MeWindowView::Subscribe(std::function<void(ui::TabBarButtonType)> onTabClick, Action onTabSound,
                             Action onContentBack) {
    if (_tabBarController) _tabBarController->Subscribe(std::move(onTabClick), std::move(onTabSound));
    _contentBackButton->onClick.subscribe(std::move(onContentBack));
}

void MeWindowView::OnUnsubscribe() {
    if (_tabBarController) _tabBarController->Unsubscribe();
    // No handle to the single subscription is kept, so all of the button's handlers are cleared.
    _contentBackButton->onClick.clear();
    if (_toastControllerInstance) _toastControllerInstance->OnUnsubscribe();
}

void MeWindowView::OnUnload() {
    if (_toastControllerInstance) _toastControllerInstance->OnUnload();
}

void MeWindowView::ShowTabBar(const std::vector<ui::TabBarButtonType>& buttons, ui::TabBarButtonType selected) {
    if (!_tabBarController) return;
    _tabBarController->SetButtons(buttons, selected);
    _tabBarController->Show();
    // Only the container and the fade follow the height here. The list and the panel keep their
    // insets until the two Configure…Layout calls run.
    _tabBarContainer->setHeight(GetTabBarHeight());
    _layoutConfigurator->UpdateFadeImageSize(GetTabBarHeight());
}

void MeWindowView::HideTabBar() {
    if (_tabBarController) _tabBarController->Hide();
}

ui::ToastController* MeWindowView::ToastInstance() {
    if (!_toastControllerInstance && _toastPrefab) {
        _toastControllerInstance = &_toastPrefab.instantiate(&_toastParent->object());
        _toastControllerInstance->rect().setAnchoredPosition({});
        // Hidden right after it is made, so that merely asking for the toast shows nothing.
        _toastControllerInstance->PlayHide(nullptr, false);
    }
    return _toastControllerInstance.get();
}

MeWindowControl& MeWindowView::SpawnControl(MeWindowElementModel& model) {
    MeWindowControl& control = model.Settings->ControlPrefab.instantiate(&_controlsParent->object());
    control.Initialize(model);
    return control;
}

void MeWindowView::DespawnControl(MeWindowControl& control) {
    control.HideLogic();
    control.Unsubscribe();
    // The reference must not be used after this.
    control.object().destroy();
}

// Rows of 80 and 60 with an inactive one between them get the tops 0 and 80, and the list becomes
// 140 high. Each model needs its row by now.
void MeWindowView::UpdateControlsSizeAndPosition(const Models& models) {
    float top = 0;
    for (const auto& model : models) {
        if (!model->SpawnedControl->object().active()) continue;
        engine::RectTransform& row = model->SpawnedControl->rect();
        // Taken before fillParent, which fits the row to its parent and would lose its own height.
        const float height = row.height();
        row.setPivot({0.5f, 1});
        row.fillParent({.left = _controlsLeftPadding, .right = _controlsRightPadding});
        PlaceFromTop(row, top, height);
        top += height;
    }
    _controlsParent->setHeight(top);
    // Has to follow setHeight, because it compares the list's new height with the viewport.
    _layoutConfigurator->UpdateScrollAvailability();
}

ui::AbstractWindowContent* MeWindowView::SpawnContent(MeWindowElementModel& model) {
    // The function is called unchecked; ShouldSpawnContent tells beforehand whether it is set.
    const auto panel = model.Settings->GetContentPrefabFunc(model);
    if (!panel) return nullptr;
    ui::AbstractWindowContent& content = panel.instantiate(&_contentParent->object());
    // The panel gets its final size before OnInit, so it can already measure itself there.
    content.rect().fillParent();
    content.OnInit(model.Settings->ContentSettings);
    return &content;
}

void MeWindowView::DespawnContent(ui::AbstractWindowContent& content) {
    content.HideLogic();
    content.OnUnsubscribe();
    content.OnUnload();
    content.object().destroy();
}

void MeWindowView::ShowModalContentImmediately() {
    _contentParentRoot->setAnchoredPosition({});
}

void MeWindowView::HideModalContentImmediately() {
    // One list width to the right, which is also where a slide in starts and a slide out ends.
    _contentParentRoot->setAnchoredPosition({_controlsParentRoot->width(), 0});
}

void MeWindowView::Slide(float from, float to, Action onComplete) {
    if (_slide.isActive()) return;
    // Unscaled time keeps the slide running while game time is slowed or paused.
    _slide.play(engine::moveX(_contentParentRoot, to)
                    .from(from)
                    .over(SlideSeconds)
                    .ease(Constants::Animations::DefaultCurve)
                    .unscaled()
                    .onCompleted(std::move(onComplete)));
}

void MeWindowView::HideLogic(Action onComplete) {
    // A slide left active would make Slide ignore the next request.
    _slide.complete();
    if (_toastControllerInstance) _toastControllerInstance->PlayHide(nullptr, false);
    AbstractWindowView::HideLogic(std::move(onComplete));
}

void MeWindowView::PlayShow(Action showLogic, Action onComplete) {
    // Ends a running fade first, so a hide still under way can't take effect after this show.
    _fade.complete();
    showLogic();
    // The content is already shown beneath the image, which then clears from _fadeAlpha to 0.
    Fade(_fadeAlpha, 0, std::move(onComplete));
}

void MeWindowView::PlayHide(Action hideLogic, Action onComplete) {
    _fade.complete();
    // The content is hidden only once the image has covered it. OrNothing allows an empty
    // onComplete, which the lambda calls unchecked.
    Fade(0, _fadeAlpha, [hideLogic = std::move(hideLogic), onComplete = OrNothing(std::move(onComplete))] {
        hideLogic();
        onComplete();
    });
}

void MeWindowView::Fade(float from, float to, Action onComplete) {
    const auto finish = [this, onComplete = std::move(onComplete)] {
        _fadeImage->object().setActive(false);
        if (onComplete) onComplete();
    };
    // Without the fade both callbacks have run before PlayShow or PlayHide returns.
    if (!_layout.IsFadeAnimation) return finish();
    _fadeImage->object().setActive(true);
    _fade.play(engine::fade(_fadeImage, to)
                   .from(from)
                   .over(_layout.FadeAnimationDuration)
                   .ease(_layout.FadeAnimationEase)
                   .onCompleted(finish));
}

}  // namespace quillora::widgets
