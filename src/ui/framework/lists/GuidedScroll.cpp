#include "ui/framework/lists/GuidedScroll.h"

#include <algorithm>
#include <cmath>

#include "engine/motion/Tween.h"

namespace quillora::ui {

using engine::Routine;

namespace {

float PositionOf(const engine::ScrollView& view, const engine::RectTransform& part) {
    const engine::Rect window = view.viewport().worldRectangle();
    const float hidden = view.content()->worldRectangle().height - window.height;
    if (hidden <= 0) return 1;
    const float distance = window.center().y - part.worldRectangle().center().y;
    return std::clamp(view.verticalNormalizedPosition() - distance / hidden, 0.f, 1.f);
}

}  // namespace

Routine GuidedScroll::ShowPart(engine::Ref<engine::RectTransform> part) {
    co_await ScrollTo(PositionOf(*_view, *part));
    _shownAt = _view->verticalNormalizedPosition();
}

Routine GuidedScroll::ReturnToTop() {
    constexpr float TimeToLook = 1, Tolerance = 0.001f;
    if (!_shownAt) co_return;
    co_await engine::seconds(TimeToLook);
    const auto shownAt = std::exchange(_shownAt, std::nullopt);
    if (shownAt && std::abs(_view->verticalNormalizedPosition() - *shownAt) < Tolerance) co_await ScrollTo(1);
}

Routine GuidedScroll::ScrollTo(float position) {
    _scrolling.play(engine::scrollY(_view, position).over(_duration));
    co_await _scrolling;
}

void GuidedScroll::Stop() {
    _scrolling.stop();
    _shownAt.reset();
}

}  // namespace quillora::ui
