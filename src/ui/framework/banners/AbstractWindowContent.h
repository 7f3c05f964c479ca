#pragma once

#include <any>

#include "engine/object/Component.h"

namespace quillora::ui {

/// Base of panels that a window shows in itself, such as the pages of the player's profile.
class AbstractWindowContent : public engine::Component {
public:
    virtual void OnInit(const std::any& data) = 0;
    virtual void OnSubscribe() = 0;
    virtual void OnUnsubscribe() = 0;
    virtual void ShowLogic() = 0;
    virtual void HideLogic() = 0;
    virtual void OnUnload() = 0;
    virtual void OnOrientationChanged() = 0;

private:
    REFLECT(AbstractWindowContent, (engine::Component))
};

}  // namespace quillora::ui
