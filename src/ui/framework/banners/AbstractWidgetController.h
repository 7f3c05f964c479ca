#pragma once

#include <any>
#include <functional>

#include "engine/base/Event.h"
#include "engine/object/RectTransform.h"
#include "engine/ui/Canvas.h"

namespace quillora::ui {

/// Whether a widget moves by itself or together with others.
enum class WidgetAnimationType : std::uint8_t { Isolated, Shared };
ENUM_NAMES(WidgetAnimationType, Isolated, Shared)

/// Base of the widgets on the result screens of the daily puzzle. Those on the game-end window have a base of their
/// own, `widgets::AbstractWidgetController`.
class AbstractWidgetController : public engine::Component {
public:
    virtual engine::CanvasGroup& Group() const = 0;
    virtual engine::RectTransform& ContentParent() const = 0;
    ui::WidgetAnimationType WidgetAnimationType() const { return _widgetAnimationType; }
    bool HasAnimation() const { return _hasAnimation; }
    bool IsNeedFocusForAnimation() const { return _isNeedFocusForAnimation; }

    virtual engine::Event<>& OnShow() = 0;
    virtual engine::Event<>& OnHide() = 0;
    virtual void Subscribe() = 0;
    virtual void Unsubscribe() = 0;
    virtual void Show() = 0;
    virtual void Hide() = 0;
    virtual void OnOrientationChanged() {}

    virtual void Init() {}
    virtual void Initialize(const std::any& data) { Init(); }
    virtual void LaunchAnimation(std::function<void()> onComplete) {
        if (onComplete) onComplete();
    }
    virtual bool GetWidgetStateOnShow() const { return true; }

protected:
    ui::WidgetAnimationType _widgetAnimationType = ui::WidgetAnimationType::Isolated;
    bool _hasAnimation = false, _isNeedFocusForAnimation = false;

    REFLECT(AbstractWidgetController, (engine::Component))
};

}  // namespace quillora::ui
