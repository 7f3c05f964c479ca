/*
 * Plays a badge's click and promo animations through one shared animation handle, so starting
 * either first completes whatever is in progress. The promo lifts the canvas above others while it
 * runs; its completion and a plain show both drop that again.
 */
#include "modules/events_core/ui/components/CommonAvatarBadge.h"

#include "engine/motion/Tween.h"

namespace quillora::events {

namespace {

// The second control point of Pop has a height of 1.48, above 1, so what it scales swells past
// full size before it settles.
constexpr engine::Ease Smooth = engine::bezier(0.25f, 0.1f, 0.25f, 1), Pop = engine::bezier(0.01f, 1.48f, 0.4f, 1.1f);

}  // namespace

void CommonAvatarBadge::Show(float avatarProgress) {
    _progressBar->SetProgress(avatarProgress);
    _canvas->setOverrideSorting(false);
}

void CommonAvatarBadge::DoAnimateClick(std::function<void()> onComplete) {
    _sequence.complete();
    _sequence.play(engine::sequence()
                       .append(engine::scale(_animationRootRt, 1.2f).over(0.1f).ease(Smooth))
                       .call([onComplete = std::move(onComplete)] {
                           if (onComplete) onComplete();
                       })
                       .append(engine::scale(_animationRootRt, 1).over(0.2f).ease(Smooth)));
}

void CommonAvatarBadge::DoPromoAnimation(int sortingIndex) {
    constexpr engine::Vec2 ShineFrom(-20, 25), ShineTo(20, -27);
    const auto showFaces = [this](float alpha) {
        for (const auto& face : {_avatarCg, _noInternetCg}) face->setAlpha(alpha);
    };
    _sequence.complete();
    object().setActive(true);
    // The faces stay transparent until 0.85 s, which is when the pop that starts at 0.5 s and
    // takes 0.35 s has ended.
    showFaces(0);
    _canvas->setOverrideSorting(true);
    _canvas->setSortingOrder(sortingIndex);
    // Read after the completion above, so that it is the resting place and not a point halfway
    // through an earlier slide. With a home of 0 and a width of 200, the badge slides from 200 to
    // 0.
    const float home = _animationRootRt->anchoredPosition().x;
    _sequence.play(
        engine::sequence()
            .insert(0, engine::moveX(_animationRootRt, home).from(_animationRootRt->width()).over(0.5f).ease(Smooth))
            .insert(0.5, engine::scale(_lockerRt, 1).from(0).over(0.35f).ease(Pop))
            .insert(0.5, engine::scale(_avatarRootRt, 1).from(0).over(0.35f).ease(Pop))
            .insert(0.65, engine::fade(_avatarShadow, 1).from(0).over(0.2f).ease(Smooth))
            .callAt(0.85, [showFaces] { showFaces(1); })
            .insert(1.05, engine::move(_shineRt, ShineTo).from(ShineFrom).over(1).ease(Smooth))
            .onCompleted([this] { _canvas->setOverrideSorting(false); }));
}

}  // namespace quillora::events
