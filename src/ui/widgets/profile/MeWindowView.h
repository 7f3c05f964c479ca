/*
 * Joins two independent animations with the parts they move: the fade covers the whole window and
 * serves the show and hide interfaces, while the slide moves just the panel. The caller keeps the
 * models and passes them in; the view reads their settings and rows but doesn't store them. Values
 * listed in REFLECT are set from outside, and the remaining fields are filled while the window
 * runs.
 */
#pragma once

#include "engine/ui/Canvas.h"
#include "ui/framework/windows/AbstractWindowView.h"
#include "ui/widgets/profile/MeWindowControls.h"
#include "ui/widgets/profile/MeWindowLayoutConfigurator.h"

namespace quillora::widgets {

/// The list of rows, the place for a panel, the tab bar and a toast.
class MeWindowView : public ui::AbstractWindowView, public ui::IShowAnimation, public ui::IHideAnimation {
public:
    using Action = std::function<void()>;
    using Models = std::vector<std::unique_ptr<MeWindowElementModel>>;

    void Init() override;
    /// At each opening. The tab bar is made at the first.
    void Configure(const MeWindowSettings& settings);
    // Needed again when the tab bar's height or the orientation changes. It also sends the list
    // back to its start.
    void ConfigureWindowLayout();
    // Configure resets this to the defaults, so an item's own padding has to be applied after it.
    void ConfigureContentLayout(const MeWindowElementContentPaddingSettings& padding);

    using AbstractWindowView::Subscribe;
    // Comes after Configure: without a tab bar the two tab handlers are dropped. OnUnsubscribe
    // undoes it.
    void Subscribe(std::function<void(ui::TabBarButtonType)> onTabClick, Action onTabSound, Action onContentBack);

    void ShowTabBar(const std::vector<ui::TabBarButtonType>& buttons, ui::TabBarButtonType selected);
    void HideTabBar();
    // Zero without a tab bar, which lets the list and the panel reach the lower edge.
    float GetTabBarHeight() const { return _tabBarController ? _tabBarController->GetPreferredHeight() : 0; }
    /// Made when first asked for; none without a template.
    ui::ToastController* ToastInstance();

    // The rows.
    MeWindowControl& SpawnControl(MeWindowElementModel& model);
    void DespawnControl(MeWindowControl& control);
    /// Stacks those that are shown.
    void UpdateControlsSizeAndPosition(const Models& models);
    void ResetScrollPosition() { _layoutConfigurator->ResetScrollPosition(); }

    // The panel.
    /// None when the item gives no template.
    ui::AbstractWindowContent* SpawnContent(MeWindowElementModel& model);
    void DespawnContent(ui::AbstractWindowContent& content);
    /// An empty key hides the header's text.
    void SetContentKey(const std::string& key) { ShowKey(*_contentHeaderTextField, key); }
    void SetContentSeparatorState(bool isShown) { _contentHeaderSeparator->setActive(isShown); }
    // Neither this nor its counterpart stops a running slide, which would move the panel on.
    void ShowModalContentImmediately();
    void HideModalContentImmediately();
    /// While one slide runs, another is ignored and never completes.
    void PlayShowModalContent(Action onComplete) { Slide(_controlsParentRoot->width(), 0, std::move(onComplete)); }
    void PlayHideModalContent(Action onComplete) { Slide(0, _controlsParentRoot->width(), std::move(onComplete)); }

    // In both calls the logic callback must not be empty, while onComplete may be.
    void PlayShow(Action showLogic, Action onComplete) override;
    void PlayHide(Action hideLogic, Action onComplete) override;

protected:
    void OnUnsubscribe() override;
    void OnUnload() override;
    void HideLogic(Action onComplete) override;

private:
    void Slide(float from, float to, Action onComplete);
    void Fade(float from, float to, Action onComplete);

    engine::Ref<engine::Canvas> _canvas;
    engine::Ref<MeWindowLayoutConfigurator> _layoutConfigurator;
    engine::Ref<engine::RectTransform> _tabBarContainer, _toastParent;
    engine::Ref<engine::Image> _fadeImage;
    // The opacity at which the fade image covers the window: shows start from it and hides end at
    // it.
    float _fadeAlpha = 1;
    // The first holds the rows and takes their total height; the second supplies the width that
    // the slide covers.
    engine::Ref<engine::RectTransform> _controlsParent, _controlsParentRoot;
    float _controlsLeftPadding = 0, _controlsRightPadding = 0;
    engine::Ref<engine::RectTransform> _contentParent, _contentParentRoot;
    engine::Ref<localization::LocalizedTmpTextField> _contentHeaderTextField;
    engine::Ref<engine::Button> _contentBackButton;
    engine::Ref<engine::Object> _contentHeaderSeparator;

    // A copy from the latest Configure; until then the struct's defaults apply.
    MeWindowLayoutSettings _layout;
    engine::Ref<ui::TabBarController> _tabBarController;
    // Replaced at each Configure, but a toast that was already made is kept.
    engine::TemplateOf<ui::ToastController> _toastPrefab;
    engine::Ref<ui::ToastController> _toastControllerInstance;
    // Two separate animations, so a slide and a fade can run at the same time without ending each
    // other.
    engine::Animation _slide{this}, _fade{this};

    REFLECT(MeWindowView, (ui::AbstractWindowView), _canvas, _layoutConfigurator, _tabBarContainer, _toastParent,
            _fadeImage, _fadeAlpha, _controlsParent, _controlsParentRoot, _controlsLeftPadding, _controlsRightPadding,
            _contentParent, _contentParentRoot, _contentHeaderTextField, _contentBackButton, _contentHeaderSeparator)
};

}  // namespace quillora::widgets
