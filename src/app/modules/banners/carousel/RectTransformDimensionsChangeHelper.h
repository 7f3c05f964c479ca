/*
 * Narrows the rectangle's changes down to those of its width and passes the new width on.
 */
#pragma once

#include "engine/base/Event.h"
#include "engine/object/RectTransform.h"

namespace quillora::app {

/// Tells when its rectangle has another width.
class RectTransformDimensionsChangeHelper : public engine::Component {
public:
    engine::Event<float> SizeChangedX;

protected:
    void onRectChanged() override {
        // The width is stored before the handlers run, so a change they cause is compared with the
        // new value.
        if (!engine::nearlyEqual(_width, rect().width())) SizeChangedX.raise(_width = rect().width());
    }

private:
    float _width = 0;

    REFLECT(RectTransformDimensionsChangeHelper, (engine::Component))
};

}  // namespace quillora::app
