/*
 * Plays the opening and closing of one slot and reports each stage through the banner events. An
 * animated Show only gives the slot its place in the row and joins the queue, which later calls
 * PlayAppearance; with or without motion, showing ends in OnShowComplete. Hide first leaves the
 * queue and ends in OnHideComplete, at once or after its motion.
 */
#include "app/modules/banners/carousel/BannerAnimation.h"

#include "engine/motion/Tween.h"
#include "ui/kit/DesignConstants.h"

namespace quillora::app {

namespace {
constexpr float StartScale = 0.75f;
constexpr float ShowTime = 0.4f, HideTime = 0.4f, SizeTime = 0.4f, ScrollDelay = 0.04f, FadeInDelay = 0.3f;
constexpr engine::Ease ShowCurve = kit::DesignConstants::MainCurve_023_156_057_124;
constexpr engine::Ease SizeCurve = kit::DesignConstants::CreateCurve(0.13f, 0.63f, 0.12f, 1.21f);
}  // namespace

BannerAnimation::BannerAnimation(BannerContainer& container, engine::CanvasGroup* canvasGroup,
                                 BannerAnimationScroll& queue)
    : _container(&container),
      _canvasGroup(canvasGroup ? canvasGroup : container.getInChildren<engine::CanvasGroup>()),
      _bannerAnimationScroll(&queue),
      _sequence(&container) {}

void BannerAnimation::Show(bool animated, std::function<void()> callback) {
    // The old motion is completed before the new callback is stored, so its ending can't use up
    // the new one.
    DoFinalize();
    if (!_container) return callback ? callback() : void();
    _callback = std::move(callback);
    _bannerAnimationScroll->Scroller().AddElement(*_container);
    BannerShowing.raise(*_container);
    animated ? _bannerAnimationScroll->AddAnimation(*this) : OnShowComplete();
}

void BannerAnimation::KeepClosed() {
    // Repeated while the slot waits, because the controller may fit it to full size in between. A
    // slot that can already be seen keeps its size.
    if (_canvasGroup && _canvasGroup->alpha() == 0) _container->ApplySize({0, 0});
}

void BannerAnimation::PlayAppearance() {
    engine::Object& slot = _container->object();
    const int index = static_cast<int>(slot.siblingIndex());
    const int open = _bannerAnimationScroll->Scroller().GetActiveChildrenCount();
    // Closed slots aren't counted. With three open slots, index 3 is just past them and slides in
    // from the right, while index 1 grows between the others. The first slot of an empty row also
    // takes the middle way.
    const bool isLast = open > 0 && (index == open || slot.siblingIndex() + 1 >= slot.parent()->childCount());

    // The content keeps its size while the slot grows around it.
    const BannerSizeController& sizes = _bannerAnimationScroll->Sizes();
    const engine::Vec2 size = sizes.GetBannerSize();
    engine::RectTransform& content = _container->BannerRectTransform();
    content.setAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    // A slot 600 wide with an offset of 10 gives a content width of 580.
    content.setSizeDelta({size.x - 2 * sizes.GetBannerOffset(), size.y});
    // Without a width the slot has no gap either, so switching it on doesn't move its neighbours.
    _container->ApplySize({0, size.y});
    slot.setActive(true);
    SetTouchable(false);

    const auto follow = [queue = _bannerAnimationScroll, index] {
        if (queue) queue->Scroller().ScrollToBanner(index);
    };
    // The scroll starts 0.04 s after the slot begins to grow, so that GetActiveChildrenCount can
    // count it as open when the target is worked out.
    _sequence.play((isLast ? ShowOnTheRight() : ShowInTheMiddle())
                       .insert(0, ResizeSlot(0, size.x))
                       .callAt(ScrollDelay, follow)
                       .onCompleted([this] { OnShowComplete(); }));
}

engine::Sequence BannerAnimation::ShowInTheMiddle() {
    engine::Sequence show = engine::sequence();
    // Scale and fade run from 0.3 s to 0.7 s, while the slot grows from 0 to 0.4 s; the content
    // shows up once most of its room is there.
    show.insert(FadeInDelay, engine::scale(_container, 1).from(StartScale).over(ShowTime).ease(ShowCurve));
    if (_canvasGroup) show.insert(FadeInDelay, engine::fade(_canvasGroup, 1).from(0).over(ShowTime).ease(ShowCurve));
    return show;
}

// It slides in from the screen's right edge.
engine::Sequence BannerAnimation::ShowOnTheRight() {
    const engine::Object& slot = _container->object();
    const engine::Object& row = *slot.parent();
    // Nothing fades or scales on this way in, so the scale of 0.75 and the alpha of 0 that an
    // earlier Hide left are undone at once.
    slot.rect().setScale(1);
    SetAlpha(1);

    const float previous = slot.siblingIndex() > 0 ? row.child(slot.siblingIndex() - 1).rect().anchoredPosition().x : 0;
    const float toRowEnd = row.rect().width() - previous - _bannerAnimationScroll->Sizes().GetBannerSize().x / 2;
    const float besideRow = std::max(_bannerAnimationScroll->ViewportWidth() - row.rect().width(), 0.f) / 2;
    engine::RectTransform& content = _container->BannerRectTransform();
    // In a row 1000 wide with the previous slot at 700 and banners of 400, 100 remain to the row's
    // end. A viewport of 1200 adds 100 beside the row and half of a content of 380 adds 190, so
    // the content starts at 390 and moves to 0.
    const float start = content.width() / 2 + toRowEnd + besideRow;
    return engine::sequence().append(engine::moveX(content, 0).from(start).over(SizeTime).ease(SizeCurve));
}

engine::Motion BannerAnimation::ResizeSlot(float from, float to) {
    const float height = _bannerAnimationScroll->Sizes().GetBannerSize().y;
    // The size curve can run past its end, which would make the width negative when closing to 0.
    const auto resize = [this, height](float width) { _container->ApplySize({std::max(width, 0.f), height}); };
    return engine::tween(from, to, resize).over(SizeTime).ease(SizeCurve);
}

void BannerAnimation::SetAlpha(float alpha) {
    if (_canvasGroup) _canvasGroup->setAlpha(alpha);
}

void BannerAnimation::SetTouchable(bool touchable) {
    if (_canvasGroup) _canvasGroup->setBlocksRaycasts(touchable);
}

void BannerAnimation::OnShowComplete() {
    SetAlpha(1);
    SetTouchable(true);
    _container->object().setActive(true);
    _container->rect().setScale(1);
    // The controller answers by fitting a newly shown slot to its full size, which also opens one
    // whose appearance was skipped.
    BannerShown.raise(*_container);
    CallBack();
    if (_bannerAnimationScroll) _bannerAnimationScroll->OnShowComplete(*this);
}

void BannerAnimation::Hide(bool animated, std::function<void()> callback) {
    DoFinalize();
    if (!_container) return callback ? callback() : void();
    _callback = std::move(callback);
    const bool wasNeverSeen = _bannerAnimationScroll->Withdraw(*this);
    BannerHiding.raise(*_container);
    const bool closesGap = _container->HasLayoutElement();
    // A slot that was still waiting has no width to close, so it ends at once.
    if (!animated || wasNeverSeen || !_container->object().active() || (closesGap && !_canvasGroup))
        return OnHideComplete();

    SetTouchable(false);
    engine::Sequence hide = engine::sequence();
    hide.append(engine::scale(_container, StartScale).over(HideTime).ease(ShowCurve));
    if (_canvasGroup) hide.join(engine::fade(_canvasGroup, 0).from(1).over(HideTime)).ease(engine::inOutQuad);
    // The gap closes only after the content has shrunk and faded: 0.4 s for each, 0.8 s together.
    if (closesGap) hide.append(ResizeSlot(_bannerAnimationScroll->Sizes().GetBannerSize().x, 0));
    _sequence.play(std::move(hide).onCompleted([this] { OnHideComplete(); }));
}

void BannerAnimation::OnHideComplete() {
    SetTouchable(true);
    SetAlpha(0);
    _container->object().setActive(false);
    BannerHidden.raise(*_container);
    CallBack();
}

void BannerAnimation::Leave() {
    DoFinalize();
    if (_bannerAnimationScroll) _bannerAnimationScroll->Withdraw(*this);
}

void BannerAnimation::CallBack() {
    // Cleared before the call, so the callback may start another Show or Hide and its new callback
    // isn't lost.
    if (const auto callback = std::exchange(_callback, nullptr)) callback();
}

}  // namespace quillora::app
