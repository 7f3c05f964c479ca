/*
 * Plays the collect screen's entrance and exit. PlayShow fades in the background while the badges
 * appear by index, and then the buttons where ads are enabled. PlayHide lifts the badges and then
 * sends them to their chips, which count up to the new totals. Both halves of the exit lead to one
 * closing step, which calls the callbacks, and a flag in _state remembers whether the win screen's
 * buttons are hidden.
 */
#include "engine/motion/Tween.h"
#include "engine/object/RectTransform.h"
#include "ui/widgets/Constants.h"
#include "ui/widgets/common/OrNothing.h"
#include "ui/widgets/wallets/NimboWalletsCollectScreenController.h"
#include "ui/widgets/wallets/Sequences.h"

namespace quillora::widgets {

using Screen = NimboWalletsCollectScreenController;

namespace {
constexpr engine::Ease Smooth = Constants::Animations::DefaultCurve;
}

void Screen::HideWinScreenButtons() {
    if (!IsAdsEnable() || !Data.HideWinScreenButtons) return;
    _state.areWinScreenButtonsHidden = true;
    Data.HideWinScreenButtons(View().Animation.ButtonFadeDuration, Smooth);
}

// The flag is cleared as it is read, so that of the two calls in a full exit, one in the lift and
// one at the end, the second does nothing.
void Screen::ShowWinScreenButtons() {
    if (Data.ShowWinScreenButtons && std::exchange(_state.areWinScreenButtonsHidden, false))
        Data.ShowWinScreenButtons(View().Animation.ButtonFadeDuration, Smooth);
}

void Screen::PlayShow(Action onShow, Action onComplete) {
    NimboWalletsCollectScreenView& view = View();
    onShow();
    view.Background->setAlpha(0);
    view.ButtonCanvasGroup->setAlpha(0);
    HideWinScreenButtons();

    // Without ads no fade is added for the button group, so this step alone brings it back from 0.
    const auto settle = [&view, onComplete = OrNothing(std::move(onComplete))] {
        view.Background->setAlpha(1);
        view.ButtonCanvasGroup->setAlpha(1);
        onComplete();
    };
    const float fading = view.Animation.BackgroundFadeInDuration;
    engine::Sequence show = SequenceOf(view, settle)
                                .append(engine::fade(view.Background, 1).over(fading).ease(Smooth))
                                .join(ShowRewardBadgesSequence());
    if (IsAdsEnable()) show.append(engine::fade(view.ButtonCanvasGroup, 1).over(fading).ease(Smooth));
    show.play(&view);
}

engine::Sequence Screen::ShowRewardBadgesSequence() {
    const CollectAnimationParams& timing = View().Animation;
    engine::Sequence entrance = engine::sequence();
    for (const auto& badge : RewardBadgeInstances)
        entrance.insert(timing.ScaleDelay + static_cast<float>(badge->Index) * timing.ScaleStepDelay,
                        badge->ShowItemSequence(IsAdsEnable()));
    return entrance;
}

void Screen::PlayHide(Action onHide, Action onComplete) {
    _state.isHiding = true;
    const auto finish = [this, onHide = std::move(onHide), onComplete = OrNothing(std::move(onComplete))] {
        ShowWinScreenButtons();
        onHide();
        _state.isHiding = false;
        std::exchange(Data.OnAnimationComplete, nullptr)();
        onComplete();
    };
    // This has to come before the lift: a doubling scales the badge too and would work against
    // MoveUpSequence.
    for (const auto& badge : RewardBadgeInstances) StopAnimations(*badge);  // a doubling
    // LiftHeight dereferences WidgetRect, so there can be no lift without it.
    if (_state.isForceQuit || !Data.WidgetRect || RewardBadgeInstances.empty()) return finish();

    // The flight is planned from where the lift has left the badges.
    const auto fly = [this, finish] { MoveToTargetSequence().onCompleted(finish).onStopped(finish).play(&View()); };
    MoveBadgesSequence().onCompleted(fly).onStopped(finish).play(&View());
}

// Finds the height of the group's middle, measured from the middle of the area. In an area 800
// high, with a group of 200, a widget top at 100 and a gap of 40, the group's bottom is at 140 and
// its middle at 240. With the widget top at 250 the bottom is held at 200, so that the group's top
// ends at the area's edge, 400. The result is never below the group's present y.
float Screen::LiftHeight() const {
    const engine::RectTransform &area = *View().ItemsRectTransform, &group = *View().ItemsParent;
    const engine::Rect widget = Data.WidgetRect->worldRectangle();
    const float widgetTop = area.localPoint(widget.max()).y - area.rectangle().center().y;
    const float gap = _rows.Count() > 1 ? _layout.FewRowOffset : _layout.OneRowOffset;
    const float groupBottom = std::min(widgetTop + gap, area.height() / 2 - group.height());
    return std::max(groupBottom + group.height() / 2, group.anchoredPosition().y);
}

engine::Sequence Screen::MoveBadgesSequence() {
    const NimboWalletsCollectScreenView& view = View();
    const float lifting = view.Animation.MoveUpDuration;
    engine::Sequence lift = SequenceOf(view)
                                .wait(view.Animation.MoveUpDelay)
                                .call([this] { ShowWinScreenButtons(); })
                                .append(engine::moveY(view.ItemsParent, LiftHeight()).relative().over(lifting))
                                .join(engine::fade(view.Background, 0).over(lifting).ease(Smooth))
                                .join(engine::fade(view.ButtonCanvasGroup, 0).over(lifting).ease(Smooth))
                                .onUpdated(Data.UpdateRowsLayout);
    for (const auto& badge : RewardBadgeInstances) {
        lift.join(badge->MoveUpSequence());
        NimboWalletChipsBehaviour* chip = ChipOf(*badge);
        if (!chip) continue;
        // Chips that need more width get it now, before the longer number is counted;
        // AddAmountSequence resizes the others afterwards.
        if (auto resize = chip->UpdateSizeSequence(lifting, badge->IsDouble); resize.Grows)
            lift.join(std::move(resize.Sequence));
    }
    return lift;
}

engine::Sequence Screen::MoveToTargetSequence() {
    const int rows = _rows.Count(), perRow = std::max(_layout.ElementsPerRow, 1);
    const auto turn = [interval = View().Animation.MoveToChipsInterval](int number) {
        return interval * static_cast<float>(number);
    };
    engine::Sequence flights = SequenceOf(View()).onUpdated(Data.UpdateRowsLayout);
    for (const auto& badge : RewardBadgeInstances) {
        NimboWalletChipsBehaviour* chip = ChipOf(*badge);
        if (!chip) continue;
        // The lowest row leaves first, and all chips count together when the last badge has arrived.
        engine::Sequence flight = badge->MoveToTargetSequence(*chip);
        // With 3 badges per row and 2 rows, badges 3 to 5 leave at turns 3 to 5 and badges 0 to 2
        // at turns 6 to 8. Counting starts one flight after turn 9, an interval behind the last
        // arrival. The duration has to be read before the flight is moved away below.
        flights.insert(turn(perRow * (rows + 1)) + flight.duration(), chip->AddAmountSequence(badge->IsDouble));
        flights.insert(turn(badge->Index % perRow + perRow * (rows - badge->Index / perRow)), std::move(flight));
    }
    return flights;
}

}  // namespace quillora::widgets
