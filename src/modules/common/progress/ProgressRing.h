#pragma once

#include "engine/draw/Image.h"

namespace quillora::modules {

/// A ring with round ends that fills as something gets done; "common/progress_ring" is one for any size. It starts and
/// turns as its bar's filling does.
class ProgressRing : public engine::Component {
public:
    /// From 0 to 1. Only a full value fills the ring: whatever is short of it stops at the limit.
    void SetProgress(float progress);
    /// What is shown, from tip to tip.
    float Fill() const { return _fill; }
    /// Degrees by which a marker that points upwards turns to that share of the ring.
    float GetAngle(float amount) const;

    void SetBarColor(engine::Color color);
    void SetBackColor(engine::Color color) { _background->setColor(color); }

private:
    engine::Ref<engine::Image> _background, _bar;
    engine::Ref<engine::RectTransform> _start, _end;  ///< turn about the ring's middle; each holds a dot at its top
    float _limit = 0.975f;                            ///< the most that an open ring shows
    float _endRadius = 0.018f;                        ///< of those dots, as a share of the way round
    float _fill = 0;

    REFLECT(ProgressRing, (engine::Component), _background, _bar, _start, _end, _limit, _endRadius)
};

}  // namespace quillora::modules
