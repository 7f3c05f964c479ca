#pragma once

#include "core/screen/ScreenUtils.h"
#include "engine/object/RectTransform.h"

namespace quillora::session {

/// Makes a background a margin larger than the hand, as far as its container has room.
class HandTutorialBackFitter : public engine::Component {
public:
    void Apply() {
        const float margin = core::ScreenUtils::IsTablet() ? _preferredTabletMargin : _preferredPhoneMargin;
        const float growth = std::min(_containerRectTransform->height() - _layoutRectTransform->height(), 2 * margin);
        rect().setSizeDelta({growth, growth});
    }

private:
    engine::Ref<engine::RectTransform> _containerRectTransform, _layoutRectTransform;
    float _preferredPhoneMargin = 8, _preferredTabletMargin = 20;

    REFLECT(HandTutorialBackFitter, (engine::Component), _containerRectTransform, _layoutRectTransform,
            _preferredPhoneMargin, _preferredTabletMargin)
};

}  // namespace quillora::session
