#pragma once

#include "engine/object/RectTransform.h"

namespace quillora::ui {

/// Keeps its object half-way between the upper edge of one rectangle and the lower edge of another with the same
/// parent.
class CenterRectTransform : public engine::Component {
protected:
    void onCreated() override { Place(); }
    void onLateUpdate() override { Place(); }

private:
    void Place();

    engine::Ref<engine::RectTransform> _topBorder, _bottomBorder;
    float _previousTop = 0, _previousBottom = 0;

    REFLECT(CenterRectTransform, (engine::Component), _topBorder, _bottomBorder)
};

}  // namespace quillora::ui
