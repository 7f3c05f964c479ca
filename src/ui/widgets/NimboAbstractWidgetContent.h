#pragma once

#include "ui/widgets/AbstractWidgetController.h"

namespace quillora::widgets {

/// The exchangeable panel below the header of a standard widget.
class NimboAbstractWidgetContent : public engine::Component {
public:
    /// The content says so of itself when it takes its data.
    bool IsInitialized = false;
    widgets::WidgetAnimationType WidgetAnimationType = widgets::WidgetAnimationType::Isolated;
    bool HasAnimation = false, IsNeedFocusForAnimation = false;

    virtual float GetContentHeight() const = 0;
    /// Whether it has taken the data.
    virtual bool OnInit(std::shared_ptr<NimboAbstractWidgetContentData> data) = 0;
    virtual void OnSubscribe() = 0;
    virtual void OnUnsubscribe() = 0;
    virtual void ShowLogic() = 0;
    virtual void HideLogic() = 0;
    virtual void OnScreenShow() {}
    virtual void OnScreenHide() {}
    virtual void OnUnload() = 0;
    virtual void OnOrientationChanged() = 0;
    virtual void LaunchAnimation(std::function<void()> onComplete) {
        if (onComplete) onComplete();
    }

    /// It asks its widget to hide.
    engine::Event<> Hide;

protected:
    virtual void OnHide() { Hide.raise(); }

    REFLECT(NimboAbstractWidgetContent, (engine::Component))
};

}  // namespace quillora::widgets
