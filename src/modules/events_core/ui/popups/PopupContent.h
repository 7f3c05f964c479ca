#pragma once

#include "engine/object/RectTransform.h"

namespace quillora::events {

/// The picture that an event puts into a common popup. As it is, it shows its template and is as high as that; one
/// that fills itself from its event derives from it.
class CommonPopupContent : public engine::Component {
public:
    std::uint32_t EventId() const { return _eventId; }
    virtual void SetEventId(std::uint32_t eventId) { _eventId = eventId; }
    /// Once, when it knows its event.
    virtual float ShowAndGetHeight() { return rect().height(); }
    /// The popup is gone, and the content is about to be destroyed.
    virtual void AfterHide() {}

private:
    std::uint32_t _eventId = 0;

    REFLECT(CommonPopupContent, (engine::Component))
};

class CommonFinishPopupContent : public CommonPopupContent {
    REFLECT(CommonFinishPopupContent, (CommonPopupContent))
};

class CommonPromoPopupContent : public CommonPopupContent {
    REFLECT(CommonPromoPopupContent, (CommonPopupContent))
};

class CommonPromoPopupWithGradientContent : public CommonPopupContent {
    REFLECT(CommonPromoPopupWithGradientContent, (CommonPopupContent))
};

}  // namespace quillora::events
