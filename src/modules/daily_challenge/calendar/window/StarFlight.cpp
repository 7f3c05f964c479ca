/*
 * Plays the way from the win screen to the day in two stages: the mask's hole grows, and once it
 * is open the star flies and changes its size. Play finishes an earlier flight, stores the
 * callback, sets up the objects through Prepare and chains the stages; the flight's end leads to
 * Finish. A filled `_onLanded` marks a star that hasn't landed yet, so Play needs a callback that
 * isn't empty.
 */
#include "modules/daily_challenge/calendar/window/StarFlight.h"

#include "engine/motion/Tween.h"
#include "modules/daily_challenge/ViewServices.h"

namespace quillora::daily {

void StarFlight::Play(core::DateTime day, const Corners& from, std::function<Corners()> target,
                      std::function<void()> onLanded) {
    Finish();
    _onLanded = std::move(onLanded);
    PlaySound(DailyChallengeSoundType::StarFlyAnimation);
    Prepare(day, from);

    // On a screen of 300 by 400 with a hole 50 high this is 1.2 * (500 + 50) = 660.
    const float wideOpen = 1.2f * (rect().size().length() + _mask->MaskImageRect->height());
    _opening.play(engine::resize(_mask->MaskImageRect, {wideOpen, wideOpen})
                      .over(Constants::StarFlyBackResizeDuration)
                      .ease(Constants::Ui::DefaultCurve)
                      .onCompleted([this, target = std::move(target)] {
                          _mask->Canvas->setEnabled(false);
                          _flight.play(FlightTo(target()).onCompleted([this] { Finish(); }));
                      }));
}

void StarFlight::Prepare(core::DateTime day, const Corners& from) {
    // Made at the first flight and reused, so the choice between star and picture is made once.
    if (!_star) {
        _mask = &_animationInvertedMaskPrefab.instantiate(&object());
        _star = &(UsesPicturesForDays() ? _animationBehaviourImagePrefab : _animationBehaviourStarPrefab)
                     .instantiate(&object());
    }
    constexpr float HoleInStar = 0.9f;
    engine::Vec2 position, size;
    DailyChallengeUiUtils::SetRectByCorners(from, position, size, rect());
    _star->Rect->setAnchoredPosition(position);
    _star->Rect->setSizeDelta(size);
    _mask->MaskImageRect->setAnchoredPosition(position);
    _mask->MaskImageRect->setSizeDelta(size * HoleInStar);
    _star->Canvas->setEnabled(true);
    _mask->Canvas->setEnabled(true);
    _mask->CanvasGroup->setAlpha(1);

    const auto previews = DailyChallengeContext::GetInstance<IDailyChallengeLevelPreviewProvider>();
    if (!UsesPicturesForDays() || !previews) return;
    previews->GetWinScreenLevelPreview(day, [star = _star](engine::Ref<engine::Sprite> picture) {
        if (star && picture) star->Image->setSprite(std::move(picture));
    });
}

/// Up a little, and then down into the day; it shrinks all the way.
engine::Sequence StarFlight::FlightTo(const Corners& target) const {
    constexpr float Rise = Constants::StarFlyMiddleAnimationDuration, Fall = Constants::StarFlyAnimationDuration;
    engine::Vec2 position, size;
    DailyChallengeUiUtils::SetRectByCorners(target, position, size, rect());
    const engine::Ref<engine::RectTransform>& star = _star->Rect;
    // Taken from where the star is now: one that is 200 high rises by 100.
    const engine::Vec2 above = star->anchoredPosition() + engine::Vec2{0, star->height() / 2};
    return engine::sequence()
        .append(engine::move(star, above).over(Rise).ease(Constants::StarFlyMiddleAnimationEase))
        .append(engine::move(star, position).over(Fall).ease(Constants::StarFlyAnimationEase))
        .insert(0, engine::resize(star, size).over(Rise + Fall).ease(Constants::StarFlyAnimationEase));
}

void StarFlight::Finish() {
    // Taken out before it is called, so a second Finish, even one from inside the callback, does
    // nothing and the star lands once.
    const auto land = std::exchange(_onLanded, nullptr);
    if (!land) return;
    _opening.stop();
    _flight.stop();
    // The callback runs while the flying star is still visible, so the day can show its own
    // without a gap.
    land();
    _star->Canvas->setEnabled(false);
    _mask->Canvas->setEnabled(false);
}

}  // namespace quillora::daily
