/*
 * Fills a toast card with translated texts, reports its buttons and its swipe through the
 * callbacks in its settings, and slides it in and out. OnInit has to come first, since it stores
 * the settings and the resting position from which both slides are measured. PlayShow and PlayHide
 * share one tween helper, and a card that has been hidden stays inactive until it is shown again.
 */
#include "modules/multiplayer/ui/toast/MultiplayerToastView.h"

#include "core/screen/ScreenUtils.h"
#include "modules/common/text/LabelText.h"
#include "modules/multiplayer/ui/ViewServices.h"
#include "ui/widgets/players/PlayerNames.h"

namespace quillora::multiplayer {

using View = MultiplayerToastView;

void View::OnInit(const MultiplayerToastSettings& settings) {
    _settings = settings;
    if (core::ScreenUtils::IsTablet()) {
        rect().setAnchors({0.5f, 1}, {0.5f, 1});
        rect().setSizeDelta({_tabletContentWidth, 70});
    }
    // Read after the tablet layout is applied. The card must be at rest here, or a position in
    // mid-slide would become its resting place.
    _startAnchoredPosition = rect().anchoredPosition();
}

// Runs on each change of the rect too, so it must work from the stored settings alone.
void View::ConfigureText() {
    modules::ShowTranslated(*_title, _settings.Keys.Title);
    modules::ShowTranslated(*_description, _settings.Keys.Text, widgets::ShownName(_settings.OpponentName));
    modules::ShowTranslated(*_actionButtonText, _settings.Keys.Button);
}

void View::OnSubscribe() {
    const auto playClick = [] { Manager().UiAdapter().PlayButtonClick(); };
    _input = {_closeButton->onClick.subscribe(this,
                                              [=, this] {
                                                  playClick();
                                                  _settings.OnCloseEvent(ToastId());
                                              }),
              _actionButton->onClick.subscribe(this,
                                               [=, this] {
                                                   playClick();
                                                   // Allows one press for each showing: only PlayShow
                                                   // turns the button on again.
                                                   _actionButton->setInteractable(false);
                                                   _settings.OnActionEvent(ToastId());
                                               }),
              _swipeEventTrigger->SwipeEvent.subscribe(this, [this] { _settings.OnCloseEvent(ToastId()); })};
}

/// To its resting place, or to a height above it.
void View::Slide(float height, float alpha, bool needAnimation, std::function<void()> onComplete) {
    constexpr float Duration = 0.3f;
    constexpr engine::Ease EaseCurve = engine::bezier(0.64f, 0.04f, 0.35f, 1);
    const engine::Vec2 place = _startAnchoredPosition + engine::Vec2(0, height);
    _animation.play(engine::sequence()
                        .append(engine::move(this, place).over(Duration).ease(EaseCurve))
                        .join(engine::fade(_canvasGroup, alpha).over(Duration).ease(EaseCurve))
                        .onCompleted(std::move(onComplete)));
    if (!needAnimation) _animation.complete();
}

namespace {
constexpr float AnimationOffset = 142;
}

void View::PlayShow(std::function<void()> onComplete, bool needAnimation) {
    object().setActive(true);
    _actionButton->setInteractable(true);
    if (_avatarView) _avatarView->UpdateState(_settings.OpponentName);
    ConfigureText();
    rect().setAnchoredPosition(_startAnchoredPosition + engine::Vec2(0, AnimationOffset));
    _canvasGroup->setAlpha(0);
    Slide(0, 1, needAnimation, std::move(onComplete));
}

void View::PlayHide(std::function<void()> onComplete, bool needAnimation) {
    // Without an animation the height is 0, so the card ends at its resting place, transparent and
    // inactive.
    Slide(needAnimation ? AnimationOffset : 0, 0, needAnimation, [this, onComplete = std::move(onComplete)] {
        // Comes before the callback, so that a card shown again from there isn't switched off
        // afterwards.
        object().setActive(false);
        onComplete();
    });
}

}  // namespace quillora::multiplayer
