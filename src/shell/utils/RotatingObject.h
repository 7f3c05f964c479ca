#pragma once

#include "engine/object/Component.h"

namespace quillora::shell {

/// Turns clockwise while it is switched on.
class RotatingObject : public engine::Component {
public:
    /// Seconds for one turn; 0 for what the template says.
    void Rotate(float turnoverDuration);

protected:
    void onEnabled() override { Rotate(0); }
    void onUpdate() override;

private:
    float _turnoverDuration = 1;
    float _angularVelocity = 0;  // degrees a second

    REFLECT(RotatingObject, (engine::Component), _turnoverDuration)
};

}  // namespace quillora::shell
