/*
 * Runs a widget from its data: Initialize fills the timer and the button or switches them off,
 * creates the content, and hides the widget if that isn't ready. Show and Hide then switch the
 * object, the content and the timer together. Height travels upwards: the content reports its own,
 * and UpdateLayout adds the header and passes the sum to the layout.
 */
#include "ui/widgets/standard/NimboBaseWidgetController.h"

namespace quillora::widgets {

void NimboBaseWidgetController::Initialize(std::shared_ptr<NimboAbstractWidgetControllerData> data) {
    Data = std::dynamic_pointer_cast<NimboBaseWidgetData>(data);
    if (!Data) return;

    if (Data->TimerData)
        Timer->Initialize(*Data->TimerData);
    else
        Timer->object().setActive(false);

    if (Data->ButtonData) {
        // Has to come before the call below, which takes the button's data by value: an id written
        // later wouldn't reach the button's copy.
        Data->ButtonData->Id = Data->Id;
        Button->Initialize(*Data->ButtonData, Data);
    } else {
        Button->object().setActive(false);
    }

    // A content is created only while there is none. A further Initialize renews the timer and the
    // button but keeps the content with the data it got first.
    if (const auto& [contentTemplate, contentData] = Data->ContentData; !Content && contentData) {
        // Set before CreateContent, so that the content has the callback from its OnInit on. The
        // data is shared and may outlive the widget, hence the test of self.
        contentData->ContentHeightUpdate = [self = engine::Ref(this)] {
            if (self) self->UpdateLayout();
        };
        Content = CreateContent(contentTemplate, contentData);
    }
    if (!GetWidgetStateOnShow()) Hide();
}

NimboAbstractWidgetContent* NimboBaseWidgetController::CreateContent(
    const engine::TemplateOf<NimboAbstractWidgetContent>& contentTemplate,
    std::shared_ptr<NimboAbstractWidgetContentData> data) {
    if (!contentTemplate) return nullptr;
    NimboAbstractWidgetContent& content = contentTemplate.instantiate(&InternalContentParentRect->object());
    // A content that refuses its data is still returned, only nobody listens to its Hide. Its
    // IsInitialized then decides whether the widget can be shown.
    if (content.OnInit(std::move(data))) content.Hide.subscribe(this, &NimboBaseWidgetController::OnContentHideRequest);
    return &content;
}

void NimboBaseWidgetController::Subscribe() {
    if (Content) Content->OnSubscribe();
    Button->Subscribe();
}

void NimboBaseWidgetController::Unsubscribe() {
    if (Content) Content->OnUnsubscribe();
    Button->Unsubscribe();
}

void NimboBaseWidgetController::Show() {
    // Has to be first: the button's UpdateText does nothing while its object is inactive in the
    // hierarchy.
    object().setActive(true);
    if (Content) Content->ShowLogic();
    UpdateLayout();
    Timer->StartTimer();
    Button->UpdateText();
    OnShow.raise();
    if (Data) Data->ReportShown();
}

void NimboBaseWidgetController::Hide() {
    object().setActive(false);
    if (Content) Content->HideLogic();
    Timer->StopTimer(false);
    OnHide.raise();
}

void NimboBaseWidgetController::UpdateLayout() {
    // With the default header and a content of 66 this is 36 + 66 = 102. Setting it as both
    // preferred and minimum height keeps a layout group from squeezing the widget.
    const float height = HeaderHeight + (Content ? Content->GetContentHeight() : 0);
    LayoutElement->setPreferredHeight(height);
    LayoutElement->setMinHeight(height);
    if (UpdateRectHeight) RootRect->setHeight(height);
}

void NimboBaseWidgetController::OnOrientationChanged() {
    if (Content) Content->OnOrientationChanged();
}

void NimboBaseWidgetController::OnWidgetTerminationRequest(const NimboWidgetId& id) {
    if (Content && Data && Data->Id == id) OnContentHideRequest();
}

// Without a content onComplete runs at once, so a caller that waits for the end isn't held up.
void NimboBaseWidgetController::LaunchAnimation(std::function<void()> onComplete) {
    if (Content)
        Content->LaunchAnimation(std::move(onComplete));
    else if (onComplete)
        onComplete();
}

void NimboBaseWidgetController::OnScreenShow() {
    InternalSubscribe();
    if (Content) Content->OnScreenShow();
}

void NimboBaseWidgetController::OnScreenHide() {
    InternalUnsubscribe();
    if (Content) Content->OnScreenHide();
}

void NimboBaseWidgetController::onDestroyed() {
    if (Content) Content->OnUnload();
    InternalUnsubscribe();
}

}  // namespace quillora::widgets
