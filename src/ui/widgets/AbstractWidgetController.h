#pragma once

#include "engine/object/Object.h"
#include "engine/object/RectTransform.h"
#include "engine/ui/Canvas.h"
#include "ui/framework/banners/AbstractWidgetController.h"
#include "ui/widgets/WidgetData.h"

namespace quillora::widgets {

using ui::WidgetAnimationType;

/// A small panel that a module shows on a screen that it doesn't own. For each `NimboWidgetDataPair` the host writes
/// the widget's position into the data, makes the widget and calls `Initialize`, once. `Subscribe` and `Show` follow
/// the host's own. Then it launches the widgets that have an animation, each when the one before has completed.
class AbstractWidgetController : public engine::Component {
public:
    // What a host fades and moves in an entrance of its own.
    virtual engine::CanvasGroup& Group() const = 0;
    virtual engine::RectTransform& ContentParent() const = 0;

    /// The animation of an `Isolated` one delays the entrance of the next widget.
    virtual widgets::WidgetAnimationType WidgetAnimationType() const { return _widgetAnimationType; }
    virtual void SetWidgetAnimationType(widgets::WidgetAnimationType type) { _widgetAnimationType = type; }
    virtual bool HasAnimation() const { return _hasAnimation; }
    virtual void SetHasAnimation(bool has) { _hasAnimation = has; }
    /// The host is to bring the widget into view before its animation.
    virtual bool IsNeedFocusForAnimation() const { return _isNeedFocusForAnimation; }
    virtual void SetIsNeedFocusForAnimation(bool need) { _isNeedFocusForAnimation = need; }

    virtual void Subscribe() = 0;
    virtual void Unsubscribe() = 0;
    virtual void Show() = 0;
    virtual void Hide() = 0;
    /// Data of another kind than it expects leaves the widget without any.
    virtual void Initialize(std::shared_ptr<NimboAbstractWidgetControllerData> data) = 0;
    virtual void OnOrientationChanged() = 0;
    /// Every widget is told; the one with this identity hides.
    virtual void OnWidgetTerminationRequest(const NimboWidgetId& id) = 0;
    virtual void LaunchAnimation(std::function<void()> onComplete) = 0;
    /// Whether it has something to show.
    virtual bool GetWidgetStateOnShow() const = 0;
    virtual void OnScreenShow() {}
    virtual void OnScreenHide() {}

    engine::Event<> OnShow, OnHide;

private:
    widgets::WidgetAnimationType _widgetAnimationType = widgets::WidgetAnimationType::Isolated;
    bool _hasAnimation = false, _isNeedFocusForAnimation = false;

    REFLECT(AbstractWidgetController, (engine::Component))
};

}  // namespace quillora::widgets
