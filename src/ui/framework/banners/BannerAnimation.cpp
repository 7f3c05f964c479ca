/*
 * Plays a banner in and out, and fades between two of its parts. One animation and one pending
 * callback serve these motions, so an animated start ends the running motion before it stores its
 * own callback. Show and Hide meet in Finish, which sets the final look and then reports;
 * ChangeView reports directly, as the banner itself stays on.
 */
#include "ui/framework/banners/BannerAnimation.h"

#include "engine/motion/Tween.h"

namespace quillora::ui {

namespace {

constexpr float Duration = 0.8f, StartScale = 1.3f;

}  // namespace

void DefaultBannerAnimation::Show(bool animated, std::function<void()> callback) {
    // Ending a running hide switches the banner off, so the check below lets the show play from
    // its start. That end also uses up the stored callback, hence the new one is stored after it.
    _animation.complete();
    _callback = std::move(callback);
    if (_banner->active() || !animated) return Finish(true);

    _banner->setActive(true);
    const engine::Vec3 rest = _banner->rect().scale();
    // With a rest scale of 1 the banner starts at 1.3 and settles to 1.
    auto motion = engine::sequence().append(
        engine::scale(_banner, rest).from({rest.x * StartScale, rest.y * StartScale, rest.z}).over(Duration));
    if (_canvasGroup) {
        _canvasGroup->setInteractable(false);
        motion.join(engine::fade(_canvasGroup, 1).from(0).over(Duration));
    }
    _animation.play(std::move(motion).ease(engine::inOutQuad).unscaled().onCompleted([this] { Finish(true); }));
}

void DefaultBannerAnimation::Hide(bool animated, std::function<void()> callback) {
    if (!_banner->active() || !animated || !_canvasGroup) {
        _callback = std::move(callback);
        return Finish(false);
    }
    _animation.complete();
    _callback = std::move(callback);
    _canvasGroup->setInteractable(false);
    _animation.play(engine::sequence()
                        .append(engine::fade(_canvasGroup, 0).from(1).over(Duration))
                        .ease(engine::inOutQuad)
                        .unscaled()
                        .onCompleted([this] { Finish(false); }));
}

void DefaultBannerAnimation::ChangeView(engine::Object& from, engine::Object& to,
                                        std::function<void()> activateToObject, std::function<void()> callback) {
    if (to.active() && !from.active()) {
        if (callback) callback();
        return;
    }
    _animation.complete();
    _callback = std::move(callback);
    const auto change = [from = engine::Ref(&from), to = engine::Ref(&to), activate = std::move(activateToObject)] {
        if (from) from->setActive(false);
        if (to) to->setActive(true);
        if (activate) activate();
    };
    if (!_canvasGroup) {
        change();
        return Report();
    }
    // The swap happens at alpha 0, where it can't be seen; both fades together take 1.6 seconds.
    _animation.play(engine::sequence()
                        .append(engine::fade(_canvasGroup, 0).from(1).over(Duration))
                        .call(change)
                        .append(engine::fade(_canvasGroup, 1).over(Duration))
                        .unscaled()
                        .onCompleted([this] { Report(); }));
}

void DefaultBannerAnimation::Finish(bool isShown) {
    if (_canvasGroup) {
        _canvasGroup->setAlpha(isShown ? 1 : 0);
        _canvasGroup->setInteractable(true);
    }
    if (isShown) _banner->rect().setScale(1);
    _banner->setActive(isShown);
    Report();
}

void DefaultBannerAnimation::Report() {
    // The field is emptied before the call, so a callback that starts another motion can store its
    // own there.
    if (const auto callback = std::exchange(_callback, nullptr)) callback();
}

}  // namespace quillora::ui
