/*
 * Shows how many levels of the current reward are done and, after a level was played, animates the
 * step to the new count. ShowLogic takes the one-time animation flag from the saved state and has
 * the figures set as they were before that level; LaunchAnimation, which has to come later, moves
 * them on by one. When that step earns a reward, the same timeline also flies a copy of the gift
 * to the button, pulses the button, and either brings in the finished look or resets the bar for
 * the next reward.
 */
#include "modules/events_preparation/ui/widgets/EventPreparationWidgetContent.h"

#include "engine/base/Pattern.h"
#include "modules/events_core/ui/components/EventBinding.h"
#include "modules/events_preparation/ui/AnimationConstants.h"
#include "modules/events_preparation/ui/widgets/BezierCurveHelper.h"
#include "modules/events_stages/ui/Pivot.h"

namespace quillora::preparation {

using stages::MovePivot;

void EventPreparationBaseWidgetController::Initialize(
    std::shared_ptr<widgets::NimboAbstractWidgetControllerData> data) {
    NimboBaseWidgetController::Initialize(std::move(data));
    if (!Data) return;
    // The gift flight and the button pulse need the button and the target, so both have to be
    // handed over before an animation with a new award starts; the badge may be null. Content data
    // of another type is left alone.
    if (auto* content = dynamic_cast<EventPreparationWidgetContentData*>(Data->ContentData.Data.get())) {
        content->ButtonRectTransform = _buttonRectTransform;
        content->ButtonBadge = _buttonBadge;
        content->AnimationTarget = _animationTarget;
    }
}

bool EventPreparationWidgetContent::OnInit(std::shared_ptr<widgets::NimboAbstractWidgetContentData> data) {
    _data = std::dynamic_pointer_cast<EventPreparationWidgetContentData>(data);
    IsInitialized = _data && _data->Event;
    if (IsInitialized) events::BindToEvent(object(), IPreparationEvent::EventType, Ev().EventId());
    return IsInitialized;
}

void EventPreparationWidgetContent::ShowLogic() {
    if (!IsInitialized) return;
    // Leaves before the saved state is touched, so an event that is over doesn't use up the
    // animation flag.
    if (Ev().IsOver()) return OnHide();
    auto& saved = Ev().Saved();
    saved.IsWidgetShown = true;
    // Whoever comes back before its turn sees the end of it. One that waits at the first level is of another group's.
    HasAnimation = std::exchange(saved.NeedWidgetAnimation, false) && (saved.IsWon || Ev().CurrentLevelIndex() > 0);
    IsNeedFocusForAnimation = HasAnimation;
    CalculateProgress(HasAnimation);
    // The badge first shows the state from before the new award and is switched on when the flying
    // gift arrives. The saved flag is set at once, so the badge is there next time even if the
    // animation is cut short.
    if (_data->ButtonBadge) _data->ButtonBadge->setActive(saved.NeedBadgeOnWidget);
    if (_isNewAward) saved.NeedBadgeOnWidget = true;
    Ev().Save();
    ShowCompleted(_isCompleted);
    _progress->Configure(_itemProgress, _itemTarget, ProgressText(_itemProgress, _itemTarget));
    _whileShown = {Ev().StateChanged.subscribe(this, [this](stages::RunState) {
        if (Ev().IsOver()) OnHide();
    })};
}

void EventPreparationWidgetContent::HideLogic() {
    _sequence.complete();
    _whileShown.end();
}

void EventPreparationWidgetContent::CalculateProgress(bool beforeLastLevel) {
    const SegmentBalance& balance = Ev().Balance();
    const auto& saved = Ev().Saved();
    const int levels = saved.IsWon ? static_cast<int>(balance.Levels.size()) : Ev().CurrentLevelIndex();
    // Take a reward for levels 3 to 5 and a current index of 6. The animated case shows 5:
    // progress 2, and a new award, since 5 is the reward's last level. Without animation 6 is
    // shown, which is progress 0 of a reward that starts there.
    const int shown = beforeLastLevel || saved.IsWon ? levels - 1 : levels;
    const RewardInfo reward = balance.GetRewardInfoByLevelIndex(shown).value_or(RewardInfo());
    _isLastItem = balance.IsLastReward(reward);
    _itemTarget = reward.LevelsCount();
    // After a win, shown stays on the last level, so the subtraction would come out one level
    // short; the full target is used instead.
    _itemProgress = saved.IsWon && !beforeLastLevel ? _itemTarget : shown - reward.LevelIndexFrom;
    _isNewAward = beforeLastLevel && shown == reward.LevelIndexTo;
    const auto next = balance.GetRewardInfoByLevelIndex(reward.LevelIndexTo + 1);
    _nextItemTarget = next ? next->LevelsCount() : 0;
    _isCompleted = saved.IsWidgetCompleted && _isLastItem && (_isNewAward || _itemProgress == _itemTarget);
}

void EventPreparationWidgetContent::ShowCompleted(bool isCompleted) {
    _progress->object().setActive(!isCompleted);
    _giftBox->object().setActive(!isCompleted);
    _completed->object().setActive(isCompleted);
    _checkbox->object().setActive(isCompleted);
}

std::string EventPreparationWidgetContent::ProgressText(int points, int target) const {
    const std::string pattern =
        events::EventTexts().GetTranslation("um_holiday_widget_description", IPreparationEvent::EventType,
                                            Ev().EventId(), {.WithFix = false, .UseGeneralAsFallback = true});
    return engine::fillPattern(pattern, points, target);
}

void EventPreparationWidgetContent::LaunchAnimation(std::function<void()> onComplete) {
    if (!HasAnimation || _isCompleted || Ev().IsOver()) return NimboAbstractWidgetContent::LaunchAnimation(onComplete);
    _sequence.complete();
    const int points = _itemProgress + 1;
    auto all = engine::sequence();
    // The text follows when the bar has finished moving. The Append methods then insert at
    // absolute times on this same timeline, so their steps may overlap.
    all.append(_progress->GetSetProgressSequence(points, Animation::WidgetProgressBarFillingDuration))
        .call([this, points] { _progress->SetText(ProgressText(points, _itemTarget)); });
    if (_isNewAward) {
        AppendGiftFlight(all);
        AppendButtonPulse(all);
        _isLastItem ? AppendCompletion(all) : AppendNextReward(all);
    }
    _sequence.play(std::move(all)
                       .onEnded([this] {
                           if (_flyingGift) _flyingGift->destroy();
                       })
                       .onCompleted(std::move(onComplete)));
}

void EventPreparationWidgetContent::AppendGiftFlight(engine::Sequence& all) {
    _flyingGift = &_giftBoxPrefab.instantiate(_giftBox->object().parent()).object();
    engine::RectTransform& copy = _flyingGift->rect();
    copy.place(_giftBox->rect().placement());
    // The position read below is that of the pivot, so it is centred first and the flight starts
    // from the middle of the gift.
    MovePivot(copy, {0.5f, 0.5f});
    // The copy stands in for the box at once, while the bar is still filling. The box stays unseen
    // until AppendNextReward grows it back, or is switched off with the finished look.
    _giftBox->setAlpha(0);
    _giftBox->rect().setScale(0);

    const engine::Vec2 from = copy.localPosition().xy(),
                       to = copy.parent()->localPoint(_data->AnimationTarget->position().xy());
    const auto arc = BezierCurveHelper::GetCurveOnCircle(
        from, to, (to - from).length() * Animation::WidgetGiftFlightCircleRadiusFactor, false);
    const double start = Animation::WidgetProgressBarFillingDuration;
    // Without an arc the two points coincide, and the copy just scales and fades in place.
    if (arc)
        all.insert(start, engine::moveAlong(copy, arc->Points, false)
                              .over(Animation::WidgetGiftMovingDuration)
                              .ease(Animation::DefaultCurve));
    all.insert(start, engine::scale(copy, Animation::WidgetGiftEndScale)
                          .over(Animation::WidgetGiftMovingDuration)
                          .ease(Animation::DefaultCurve));
    all.insert(start + Animation::WidgetGiftFadeDelay, engine::fade(_flyingGift->get<engine::Image>(), 0)
                                                           .over(Animation::WidgetGiftFadeDuration)
                                                           .ease(Animation::DefaultCurve));
}

void EventPreparationWidgetContent::AppendButtonPulse(engine::Sequence& all) {
    const engine::Ref<engine::RectTransform> button = _data->ButtonRectTransform;
    const engine::Vec3 size = button->scale();  // mirrored in languages from right to left
    const auto scaleTo = [&](float factor, engine::Ease ease) {
        // The factor multiplies the present scale, so a mirrored button stays mirrored: x of -1 at
        // factor 1.2 becomes -1.2.
        return engine::scale(button, engine::Vec3(size.x * factor, size.y * factor, size.z))
            .over(Animation::WidgetScaleButtonDuration / 2)
            .ease(ease);
    };
    const double arrival = Animation::WidgetProgressBarFillingDuration + Animation::WidgetGiftFadeDelay;
    all.insert(arrival + Animation::WidgetScaleButtonDelay,
               engine::sequence()
                   .call([button] { MovePivot(*button, {0.5f, 0.5f}); })
                   .append(scaleTo(Animation::WidgetButtonScale, engine::inOutQuad))
                   .append(scaleTo(1, engine::inOutQuad))
                   .onEnded([button, size, pivot = button->pivot()] {
                       // Size and pivot were read while the timeline was being built, before its
                       // first call moves the pivot, so the button ends as it began.
                       button->setScale(size);
                       MovePivot(*button, pivot);
                   }));
    all.callAt(Animation::WidgetProgressBarFillingDuration + Animation::WidgetGiftMovingDuration, [this] {
        if (_data->ButtonBadge) _data->ButtonBadge->setActive(true);
    });
}

void EventPreparationWidgetContent::AppendCompletion(engine::Sequence& all) {
    constexpr double Start = 1, Shown = Start + Animation::WidgetHideProgressDuration;
    // Saved before the animation plays, so a later showing starts with the finished look even if
    // this run is cut short.
    Ev().Saved().IsWidgetCompleted = true;
    Ev().Save();
    all.callAt(Start, [this] {
        for (const auto& group : {_completed, _checkbox}) {
            group->object().setActive(true);
            group->setAlpha(0);
        }
        _checkbox->rect().setScale(0);
    });
    all.insert(Start,
               engine::fade(&_progress->Group(), 0).over(Animation::WidgetHideProgressDuration).ease(engine::outBack));
    for (const auto& group : {_completed, _checkbox})
        all.insert(Shown, engine::fade(group, 1).over(Animation::WidgetShowCompletedDuration).ease(engine::outBack));
    all.insert(Shown, engine::scale(_checkbox, 1.f).over(Animation::WidgetShowCompletedDuration).ease(engine::outBack));
    all.onCompleted([this] { ShowCompleted(true); });
}

void EventPreparationWidgetContent::AppendNextReward(engine::Sequence& all) {
    constexpr double Start = 1;
    all.callAt(Start, [this] { _progress->SetText(ProgressText(0, _nextItemTarget)); });
    // The bar still has the old reward's target, which doesn't matter at 0 points, as the width is
    // then 0 for any target. The next ShowLogic configures the new one.
    all.insert(Start, _progress->GetSetProgressSequence(0, Animation::WidgetResetItemDuration));
    all.insert(Start, engine::scale(_giftBox, 1.f).over(Animation::WidgetResetItemDuration).ease(engine::outBack));
    all.insert(Start, engine::fade(_giftBox, 1).over(Animation::WidgetResetItemDuration).ease(engine::outBack));
}

}  // namespace quillora::preparation
