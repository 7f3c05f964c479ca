/*
 * Scales a rectangle about its centre by lending it a centred pivot, and drops a component into
 * its resting place from an offset.
 */
#include "ui/kit/motion/TweenUtils.h"

namespace quillora::kit {

using engine::Vec2;

engine::Tween<engine::Vec3> TweenkitExtensions::DOScaleFromCenterPivot(engine::RectTransform& rect, float endValue,
                                                                       float duration) {
    constexpr Vec2 centre{0.5f, 0.5f};
    const Vec2 pivot = rect.pivot(), position = rect.anchoredPosition();
    rect.setPivot(centre);
    // Makes up for the pivot's move: from pivot (0, 0) at size 100 by 40 the position shifts by
    // (50, 20).
    rect.setAnchoredPosition(position + rect.size() * (centre - pivot));
    return engine::scale(rect, endValue).over(duration).onEnded([rect = engine::Ref(&rect), pivot, position] {
        if (!rect) return;
        rect->setPivot(pivot);
        rect->setAnchoredPosition(position);
    });
}

void MovingObject::onStarted() {
    const Vec2 place = rect().anchoredPosition();
    _move.play(engine::moveY(this, place.y).from(place.y + _offset).over(_time).after(_delay).ease(_curve).unscaled());
}

}  // namespace quillora::kit
