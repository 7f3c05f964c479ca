/*
 * Runs one visit to the event screen, from opening to unloading. Open stores the settings and
 * marks the visit in the saved data, OnShow configures the view and picks an opening animation,
 * and OnSubscribe hands over the controls one frame later. The animation, not this class, normally
 * makes the controls answer when it is done. Open has to come first, since everything else reaches
 * the event through the stored settings.
 */
#include "modules/events_preparation/ui/screen/EventPreparationScreenController.h"

#include "engine/base/Log.h"
#include "engine/motion/Routine.h"
#include "modules/events_core/analytics/EventsCoreAnalytics.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::preparation {

void EventPreparationScreenController::Open(const EventPreparationScreenSettings& settings) {
    _settings = settings;
    auto& saved = Ev().Saved();
    // Fixed for the whole visit, so a finish popup shown during it doesn't turn the screen into
    // the completed one. An active run never counts: Active with IsWon set still gives false.
    _isCompletedState = saved.State != stages::RunState::Active && (saved.IsFinishPopupShown || saved.IsWon);
    Ev().OnScreenOpened();
    saved.IsEventScreenShown = true;
    saved.NeedBadgeOnWidget = false;
    Ev().Save();
    events::EventsCoreAnalytics::Screen(Ev().AnalyticsMeta(), Id, settings.Placement, saved.ContentSegment);
}

void EventPreparationScreenController::Unload() {
    AbstractWindowControllerBase::Unload();
    // The callback is taken out before it is called, so a second Unload, even one started from
    // inside it, doesn't call it again.
    if (const auto unload = std::exchange(_settings.OnUnload, nullptr)) unload();
}

void EventPreparationScreenController::OnShow(bool playAnimation, std::function<void()> onComplete) {
    View().Configure(_settings, _isCompletedState);
    // The view must be configured first, because the animation's OnShow works on its panel and
    // controls.
    ChooseAnimation();
    _animation->OnShow();
    _whileShown = {Ev().StateChanged.subscribe(&View(), [this](stages::RunState state) { OnStateChanged(state); })};
    AbstractWindowControllerBase::OnShow(playAnimation, std::move(onComplete));
}

void EventPreparationScreenController::OnHide(bool playAnimation, std::function<void()> onComplete) {
    _whileShown.end();
    if (_animation) _animation->OnHide();
    AbstractWindowControllerBase::OnHide(playAnimation, std::move(onComplete));
}

void EventPreparationScreenController::ChooseAnimation() {
    EventPreparationScreenAnimation::Stage stage{.View = View(),
                                                 .Settings = _settings,
                                                 .OnLevelsPanelItemClick = [](EventPreparationLevelItem&) {},
                                                 .TryOpenFinishWinPopup = [this] { TryOpenFinishWinPopup(); }};
    // New rewards go before the completed state: a won event with unseen levels still plays them,
    // and looks completed only when the list is empty.
    const AwardedLevels levels = EventPreparationScreenHelper::GetNewAwardedLevelsInfo(Ev());
    if (levels.empty())
        _animation = _isCompletedState ? CreateAnimationCompleted(std::move(stage))
                                       : CreateAnimationNoNewItems(std::move(stage));
    else
        _animation = _settings.IsNewAnimation ? CreateAnimationNewItems(std::move(stage), levels)
                                              : CreateAnimationNewItemsOld(std::move(stage), levels);
}

void EventPreparationScreenController::OnSubscribe() {
    View().start([this]() -> engine::Routine {
        co_await engine::nextFrame();
        // The window may have lost the input during that frame, so this is asked again before
        // anything is subscribed.
        if (WantsInput()) TakeControls();
    });
}

void EventPreparationScreenController::TakeControls() {
    // The popup's flag is saved, so the next pass through here goes on to the buttons.
    if (TryOpenTutorialPopup()) return;  // it gives the input back when it closes
    View().SubscribeButtons({.Back = [this] { OnBackButton(); },
                             .Info = [this] { OnInfoButton(); },
                             .Play = [this] { _isCompletedState ? OnMainButton() : OnPlayButton(); }});
    Manager().SetOnEscape([this] { OnBackButton(); });
    // The hand is for a player at the first level who has never pressed play; OnUnsubscribe takes
    // it away.
    if (!Ev().SavedForAll().IsPlayButtonPressed && Ev().CurrentLevelIndex() == 0) View().ShowPlayButtonTutorial();
    // If the animation fails to start, nothing else would unlock help, play and the rewards, so it
    // is done here.
    if (!engine::guarded([this] { _animation->OnSubscribe(); })) View().SetControlsInteractable(true);
}

void EventPreparationScreenController::OnUnsubscribe() {
    View().HideTutorialHand();
}

void EventPreparationScreenController::OnStateChanged(stages::RunState state) {
    if (IsGone(state)) return Ev().OpenStartScreen();
    View().ConfigureTimer();
}

bool EventPreparationScreenController::TryOpenTutorialPopup() {
    auto& saved = Ev().SavedForAll();
    // The flag is set only after the popup has really opened; a failed attempt is repeated the
    // next time the controls are taken.
    if (saved.IsTutorialPopUpShown || !Ev().OpenTutorialPopup(_settings.TutorialPages, nullptr)) return false;
    saved.IsTutorialPopUpShown = true;
    Ev().SaveForAll();
    return true;
}

void EventPreparationScreenController::TryOpenFinishWinPopup() {
    auto& saved = Ev().Saved();
    // The same rule as for the tutorial: IsFinishPopupShown is saved only once the popup is open,
    // and from then on this returns early.
    if (!saved.IsWon || saved.IsFinishPopupShown || !Ev().OpenFinishWinPopup(_settings.FinishWinContent)) return;
    saved.IsFinishPopupShown = true;
    Ev().Save();
}

void EventPreparationScreenController::Report(events::ScreenActionType action) const {
    events::EventsCoreAnalytics::ScreenAction(Ev().AnalyticsMeta(), Id, action, Ev().Saved().ContentSegment);
}

void EventPreparationScreenController::OnInfoButton() {
    Report(events::ScreenActionType::tutorial);
    Ev().PlayClickSound();
    Ev().OpenTutorialPopup(_settings.TutorialPages, nullptr);
}

void EventPreparationScreenController::OnPlayButton() {
    auto& saved = Ev().SavedForAll();
    // Saved before the level is requested, so the hand doesn't return on the next visit.
    saved.IsPlayButtonPressed = true;
    Ev().SaveForAll();
    Ev().PlayClickSound();
    Report(events::ScreenActionType::play);
    Ev().RequestLevel(&View().ActionButton().rect());
}

void EventPreparationScreenController::OnMainButton() {
    Ev().PlayClickSound();
    events::EventsCoreAnalytics::ScreenAction(Ev().AnalyticsMeta(), Id, "main", Ev().Saved().ContentSegment);
    Ev().OpenStartScreen();
}

void EventPreparationScreenController::OnBackButton() {
    Report(events::ScreenActionType::back);
    Ev().StopAllSounds();
    Ev().PlayClickSound();
    _settings.ReturnToWinScreen ? Ev().ReturnToWinScreen() : Ev().OpenStartScreen();
}

}  // namespace quillora::preparation
