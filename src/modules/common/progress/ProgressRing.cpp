#include "modules/common/progress/ProgressRing.h"

#include "engine/object/RectTransform.h"

namespace quillora::modules {

void ProgressRing::SetProgress(float progress) {
    constexpr float Tolerance = 0.0001f;
    _fill = progress >= 1 - Tolerance ? 1 : std::clamp(progress, 0.f, _limit);
    // The round ends lie within the share; reaching beyond it, they would close the gap that the limit leaves.
    const float inset = _fill < 1 ? std::min(_endRadius, _fill / 2) : 0;
    _bar->setFillAmount(_fill - 2 * inset);
    _bar->rect().setRotation(GetAngle(inset) - GetAngle(0));
    _start->setRotation(GetAngle(inset));
    _end->setRotation(GetAngle(_fill - inset));
    for (const auto& end : {_start, _end}) end->object().setActive(_fill > Tolerance);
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
