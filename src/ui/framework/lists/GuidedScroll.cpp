#include "ui/framework/lists/GuidedScroll.h"

#include <algorithm>
#include <cmath>

#include "engine/motion/Tween.h"

namespace quillora::ui {

using engine::Routine;

namespace {

constexpr float Tolerance = 0.001f;

float HiddenHeight(const engine::ScrollView& view) {
    return view.content()->worldRectangle().height - view.viewport().worldRectangle().height;
}

float PositionOf(const engine::ScrollView& view, const engine::RectTransform& part) {
    const float hidden = HiddenHeight(view);
    if (hidden <= 0) return 1;
    const float distance = view.viewport().worldRectangle().center().y - part.worldRectangle().center().y;
    return std::clamp(view.verticalNormalizedPosition() - distance / hidden, 0.f, 1.f);
}

}  // namespace

Routine GuidedScroll::ShowPart(engine::Ref<engine::RectTransform> part) {
    co_await ScrollTo(PositionOf(*_view, *part));
    _shownAt = _view->verticalNormalizedPosition();
}

Routine GuidedScroll::ReturnToTop() {
    constexpr float TimeToLook = 1;
    if (!_shownAt) co_return;
    co_await engine::seconds(TimeToLook);
    if (PlayersPlace() == 1) co_await ScrollTo(1);
    _shownAt.reset();
}

Routine GuidedScroll::ScrollTo(float position) {
    _scrolling.play(engine::scrollY(_view, position).over(_duration));
    co_await _scrolling;
}

void GuidedScroll::Stop() {
    if (_scrolling.isPlaying()) _shownAt = _view->verticalNormalizedPosition();
    _scrolling.stop();
}

float GuidedScroll::PlayersPlace() const {
    const float place = _view->verticalNormalizedPosition();
    const bool isGuided = _scrolling.isPlaying() || (_shownAt && std::abs(place - *_shownAt) < Tolerance);
    return isGuided || HiddenHeight(*_view) <= 0 ? 1 : place;
}

}  // namespace quillora::ui
