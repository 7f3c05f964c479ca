#pragma once

#include <functional>

#include "engine/draw/Image.h"
#include "engine/input/Pointer.h"
#include "engine/motion/Motion.h"

namespace quillora::kit {

/// A switch with a knob, which lies to the right while it is on. It turns as soon as a finger comes down.
class NimboToggle : public engine::Component, public engine::PointerDownHandler {
public:
    bool State() const { return _state; }
    /// Slides the knob. Neither of the two tells the handler.
    void SetState(bool state);
    void SetStartValue(bool state);

    /// There is one handler; it gets the new state.
    void Subscribe(std::function<void(bool)> onClick) { _onClick = std::move(onClick); }
    void Unsubscribe() { _onClick = nullptr; }

    void onPointerDown(const engine::PointerEvent&) override;

private:
    static constexpr float _Time = 0.2f;

    engine::Color BackColor() const { return _state ? _enableBackColor : _disableBackColor; }
    float KnobPlace();

    engine::Color _disableBackColor, _enableBackColor;
    engine::Ref<engine::Image> back, handle;

    bool _state = false;
    float _travel = 0;  ///< of the knob from the middle, as the template has it
    std::function<void(bool)> _onClick;
    engine::Animation _slide{this};

    REFLECT(NimboToggle, (engine::Component), _disableBackColor, _enableBackColor, back, handle)
};

}  // namespace quillora::kit
