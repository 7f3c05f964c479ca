#pragma once

#include "engine/object/Component.h"

namespace quillora::kit {

/// Makes the rectangle's height pixels instead of canvas units, as for a hairline.
class ResolutionDependedObject : public engine::Component {
public:
    void ScaleElementsVertical();

protected:
    void onStarted() override { ScaleElementsVertical(); }

private:
    REFLECT(ResolutionDependedObject, (engine::Component))
};

/// The same for either side, or both.
class UiResolutionDependedSize : public engine::Component {
public:
    enum class Axis { Vertical, Horizontal, Both };

    void UpdateState();

protected:
    void onStarted() override { UpdateState(); }

private:
    Axis _axis = Axis::Vertical;

    REFLECT(UiResolutionDependedSize, (engine::Component), _axis)
};
ENUM_NAMES(UiResolutionDependedSize::Axis, Vertical, Horizontal, Both)

}  // namespace quillora::kit
