/*
 * Declares the view of the main menu and the set of actions it takes from its controller. `Setup`
 * comes once, before the first showing; `Subscribe` and `OnUnsubscribe` then alternate as the
 * window gains and loses its actions. The remaining overrides are steps of showing, hiding and
 * turning the screen.
 */
#pragma once

#include "engine/ui/ScrollView.h"
#include "screens/menus/BannerSpace.h"
#include "ui/framework/controls/tabs/TabBarController.h"
#include "ui/framework/windows/AbstractWindowView.h"
#include "ui/kit/ZendeskBadgeComponent.h"

namespace quillora::menus {

class MainMenuWindowView : public ui::AbstractWindowView, public ui::IShowAnimation, public ui::IHideAnimation {
public:
    using Action = std::function<void()>;
    // Filled by position in the controller, so the order of the fields is part of the contract. An
    // empty action is allowed and is skipped on a click.
    struct Actions {
        Action OnStart, OnContinue, OnSettings, OnPlayWithFriend;
        std::function<void(ui::TabBarButtonType)> OnTabBarClick;
    };

    /// Whether there is an ordinary game to go on with.
    static bool HasSavedGame();

    void Setup();
    using AbstractWindowView::Subscribe;
    // Replaces the whole set of actions; the buttons need no new wiring, as they look into
    // `_actions` at each click.
    void Subscribe(Actions actions);
    // Null when there is no banner carousel, or when the carousel has no such button.
    engine::RectTransform* DcPlayButtonRectTransform() const;

    // Runs `showLogic` at once and fades in from the next frame. `onComplete` is called when the
    // fade ends, and not at all if a hide begins before it starts.
    void PlayShow(Action showLogic, Action onComplete) override;
    // Here the order is reversed: the fade comes first, then `hideLogic`, then `onComplete` if
    // there is one.
    void PlayHide(Action hideLogic, Action onComplete) override;
    void OnOrientationChanged(ui::NimboScreenOrientation orientation) override;

protected:
    void onCreated() override;
    void OnUnsubscribe() override;
    void ShowLogic(Action onComplete) override;
    void HideLogic(Action onComplete) override;

private:
    /// `report`: the action's name in analytics, if the view reports it.
    void Wire(engine::Button& button, Action Actions::* action, std::string report = {});
    void SetMatchButtonsInteractable(bool interactable);
    void UpdateVisual();
    void ShowTabBar();
    // Only ever switches to the smallest fit, never back, and relies on the layout being already
    // built and the tab bar's space already set.
    void FitScroll();

    engine::Ref<engine::Button> _settingsButton, _newMatchBlueButton, _newMatchWhiteButton, _continueMatchButton,
        _playWithFriendButton;
    engine::Ref<kit::ZendeskBadgeComponent> _zendeskBadge;
    engine::Ref<BannerCarousel> _bannersManager;  ///< may be missing
    engine::Ref<ui::TabBarController> _tabBarController;
    engine::Ref<engine::Object> _tabBarSpace;  ///< keeps the buttons above the bar
    engine::Ref<engine::CanvasGroup> _mainCanvasGroup;
    engine::Ref<engine::ScrollView> _scrollView;
    engine::Ref<engine::RectTransform> _buttonsRectTransform;
    engine::Ref<engine::ContentSizeFitter> _contentSizeFitter;
    engine::Ref<engine::VerticalLayoutGroup> _contentVerticalLayout;

    // Empty before the first subscription and after each unsubscription.
    Actions _actions;
    bool _isFirstShowing = true;
    // Two separate animations, so that a fade of the window does not cut short the buttons' rest,
    // which would leave them disabled.
    engine::Animation _fade{this}, _buttonsRest{this};

    REFLECT(MainMenuWindowView, (ui::AbstractWindowView), _settingsButton, _newMatchBlueButton, _newMatchWhiteButton,
            _continueMatchButton, _playWithFriendButton, _zendeskBadge, _bannersManager, _tabBarController,
            _tabBarSpace, _mainCanvasGroup, _scrollView, _buttonsRectTransform, _contentSizeFitter,
            _contentVerticalLayout)
};

}  // namespace quillora::menus
