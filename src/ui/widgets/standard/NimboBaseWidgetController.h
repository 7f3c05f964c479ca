/*
 * Declares a widget controller that answers most questions about its state from its content. Two
 * kinds of subscription run side by side: Subscribe and Unsubscribe bind the content and the
 * button, while the internal pair follows the screen being shown and hidden. Derived widgets can
 * replace the creation of the content, the layout and the reaction to a request to hide.
 */
#pragma once

#include "engine/ui/LayoutGroup.h"
#include "ui/widgets/NimboAbstractWidgetContent.h"
#include "ui/widgets/standard/NimboWidgetButton.h"
#include "ui/widgets/standard/NimboWidgetTimer.h"

namespace quillora::widgets {

/// The common widget: a header with a countdown and a button, over a content that the module chooses. It takes a
/// `NimboBaseWidgetData`, and hides when its content can't show that.
class NimboBaseWidgetController : public AbstractWidgetController {
public:
    engine::CanvasGroup& Group() const override { return *CanvasGroup; }
    engine::RectTransform& ContentParent() const override { return *ContentParentRect; }
    bool HasAnimation() const override { return Content && Content->HasAnimation; }
    bool IsNeedFocusForAnimation() const override { return Content && Content->IsNeedFocusForAnimation; }
    // Needs data of the right type, a created content and a content that accepted its data.
    // Initialize hides the widget when one of these is lacking.
    bool GetWidgetStateOnShow() const override { return Data && Content && Content->IsInitialized; }
    /// While its screen is seen.
    virtual bool IsInternalSubscribed() const { return _isInternalSubscribed; }

    void Initialize(std::shared_ptr<NimboAbstractWidgetControllerData> data) override;
    void Subscribe() override;
    void Unsubscribe() override;
    void Show() override;
    void Hide() override;
    void OnOrientationChanged() override;
    void OnWidgetTerminationRequest(const NimboWidgetId& id) override;
    void LaunchAnimation(std::function<void()> onComplete) override;
    void OnScreenShow() override;
    void OnScreenHide() override;

protected:
    // An override has to call this, or IsInternalSubscribed no longer follows the screen.
    virtual void InternalSubscribe() { _isInternalSubscribed = true; }
    virtual void InternalUnsubscribe() { _isInternalSubscribed = false; }
    virtual void UpdateLayout();
    /// None without a template.
    virtual NimboAbstractWidgetContent* CreateContent(
        const engine::TemplateOf<NimboAbstractWidgetContent>& contentTemplate,
        std::shared_ptr<NimboAbstractWidgetContentData> data);
    // Both the content's own Hide event and a termination request with this widget's id end here,
    // so one override catches both.
    virtual void OnContentHideRequest() { Hide(); }
    void onDestroyed() override;

    engine::Ref<engine::CanvasGroup> CanvasGroup;
    // CreateContent puts the content under InternalContentParentRect. ContentParentRect is what
    // ContentParent gives to callers.
    engine::Ref<engine::RectTransform> RootRect, ContentParentRect, InternalContentParentRect;
    engine::Ref<NimboWidgetButton> Button;
    engine::Ref<NimboWidgetTimer> Timer;
    engine::Ref<engine::LayoutElement> LayoutElement;
    // Added to the content's height. It is the whole height of a widget without content.
    float HeaderHeight = 36;
    bool UpdateRectHeight = false;  ///< for hosts without a layout group

    // Null before Initialize, and also after one that was given another type of data.
    std::shared_ptr<NimboBaseWidgetData> Data;
    engine::Ref<NimboAbstractWidgetContent> Content;

private:
    bool _isInternalSubscribed = false;

    REFLECT(NimboBaseWidgetController, (AbstractWidgetController), CanvasGroup, RootRect, ContentParentRect,
            InternalContentParentRect, Button, Timer, LayoutElement, HeaderHeight, UpdateRectHeight)
};

}  // namespace quillora::widgets
