#pragma once

#include "engine/base/Subscriptions.h"
#include "engine/ui/Button.h"
#include "modules/daily_challenge/results/ResultScenery.h"
#include "modules/daily_challenge/results/ResultWidgetList.h"
#include "ui/framework/windows/AbstractWindowViewController.h"

namespace quillora::daily {

/// Base of the screens at the end of a day's puzzle: the day's star, the widgets of other modules, and a main button.
/// That button and the back key lead to the calendar: the screen hides itself and then asks the game for it.
class DailyChallengeGameResultScreen : public ui::AbstractWindowViewController,
                                       public ui::IShowAnimation,
                                       public ui::IHideAnimation {
public:
    using Action = std::function<void()>;

    void PlayShow(Action showLogic, Action onComplete) override;
    void PlayHide(Action hideLogic, Action onComplete) override;

    /// The buttons don't answer meanwhile.
    bool IsWidgetAnimationInProgress() const { return _isWidgetAnimationInProgress; }

protected:
    /// The next showing begins anew, with these.
    void Open(const DailyChallengeGameResultScreenSettings& settings);
    const DailyChallengeGameResultScreenSettings& Settings() const { return _settings; }
    std::vector<std::string> WidgetNames() const { return _widgets->Names(); }
    /// The first showing after `Open`; the widgets exist.
    virtual void OnFirstShow() = 0;

    /// The next two, one after the other. `onSubscribe` gives the screen its input, `onFinallyDone` its buttons.
    virtual void ShowWidgetsAnimation(Action onSubscribe, Action onFinallyDone);
    /// `then` is not called when the screen is hidden meanwhile.
    void FadeInWidgets(Action then);
    void PlayWidgetsIsolatedAnimations(Action onSubscribe, Action onFinallyDone);

    /// Leaves for the calendar.
    virtual void NextLevel();
    virtual void OnBack();
    /// Out of the player's reach and out of sight; it stays the window on top until the game opens another.
    void HideItself();

    void ShowLogic(Action onComplete) override;
    void HideLogic(Action onComplete) override;
    void OnSubscribe() override;
    void OnUnsubscribe() override;
    void OnOrientationChanged(ui::NimboScreenOrientation orientation) override;
    void onDestroyed() override { InternalUnsubscribe(); }

    engine::Subscriptions _clicks;  ///< while it has the input

private:
    void ShowFirstTime();
    void ConnectWallets();
    void StartWidgetAnimation(Action onSubscribe);
    void OnHidden();
    void InternalSubscribe();
    void InternalUnsubscribe();
    void WidgetTerminationRequest(const widgets::NimboWidgetId& id) { _widgets->OnWidgetTerminationRequest(id); }

    engine::Ref<engine::Canvas> _canvas;
    engine::Ref<engine::Button> _buttonCollect;
    engine::Ref<engine::CanvasGroup> _buttonsGroup;
    engine::Ref<ResultScenery> _scenery;
    engine::Ref<ResultWidgetList> _widgets;

    DailyChallengeGameResultScreenSettings _settings;
    bool _needPlayShowAnimation = true, _isWidgetAnimationStarted = false, _isWidgetAnimationInProgress = false;
    bool _isInternalSubscribed = false, _isOkButtonClicked = false;
    engine::Animation _showSequence{this}, _hideSequence{this}, _widgetShowSequence{this}, _buttonsFade{this};
    engine::RoutineHandle _isolatedAnimations;

    REFLECT(DailyChallengeGameResultScreen, (ui::AbstractWindowViewController), _canvas, _buttonCollect, _buttonsGroup,
            _scenery, _widgets)
};

}  // namespace quillora::daily
