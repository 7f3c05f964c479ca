#include "core/screen/ScreenUtils.h"
#include "ui/framework/layout/SafeAreaBorders.h"
#include "ui/framework/layout/SafeAreaContent.h"

namespace quillora::ui {

using core::ScreenUtils;

void WatchingSafeArea::Apply(bool force) {
    _width = ScreenUtils::ScreenSize().x;
    _lastArea = force ? ScreenUtils::SafeAreaForce() : ScreenUtils::SafeArea();
    if (Place()) ReportApplied();
}

void WatchingSafeArea::onLateUpdate() {
    if (_lastArea != ScreenUtils::SafeArea() || _width != ScreenUtils::ScreenSize().x) Apply(false);
}

bool SafeAreaBorders::Place() {
    if (!_fullScreen) return false;
    const engine::Vec2 size = _fullScreen->size();
    const engine::Rect area = ScreenUtils::ScaledSafeArea(size);
    if (_top) _top->setHeight(size.y - area.yMax());
    if (_bottom) _bottom->setHeight(area.yMin());
    if (_left) _left->setWidth(area.xMin());
    if (_right) _right->setWidth(size.x - area.xMax());
    return true;
}

bool SafeAreaContent::Place() {
    engine::RectTransform& own = rect();
    const engine::RectTransform* parent = own.parent();
    if (!parent) return false;
    const engine::Vec2 size = parent->size();
    const engine::Rect area = ScreenUtils::ScaledSafeArea(size);
    _bottomSafeAreaSize = area.yMin();
    _topSafeAreaSize = size.y - area.yMax();

    own.setAnchors({own.anchorMin().x, 0}, {own.anchorMax().x, 1});
    own.setOffsetMin({own.offsetMin().x, _ignoreBottom ? 0 : _bottomSafeAreaSize});
    own.setOffsetMax({own.offsetMax().x, _ignoreTop ? 0 : -_topSafeAreaSize});
    return true;
}

}  // namespace quillora::ui
