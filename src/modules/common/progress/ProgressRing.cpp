#include "modules/common/progress/ProgressRing.h"

#include "engine/object/RectTransform.h"

namespace quillora::modules {

void ProgressRing::SetProgress(float progress) {
    constexpr float Tolerance = 0.0001f;
    const float fill = progress >= 1 - Tolerance ? 1 : std::clamp(progress, 0.f, _limit);
    _bar->setFillAmount(fill);
    _start->setRotation(GetAngle(0));
    _end->setRotation(GetAngle(fill));
    for (const auto& end : {_start, _end}) end->object().setActive(fill > Tolerance);
}

float ProgressRing::GetAngle(float amount) const {
    const float start = static_cast<float>(_bar->fillOrigin()) * 90 - 180;
    return start + amount * (_bar->fillClockwise() ? -360.f : 360.f);
}

void ProgressRing::SetBarColor(engine::Color color) {
    _bar->setColor(color);
    for (const auto& end : {_start, _end}) end->getInChildren<engine::Graphic>()->setColor(color);
}

}  // namespace quillora::modules
