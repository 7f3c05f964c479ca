/*
 * Puts one data object on screen as a popup and wires its buttons. The controller keeps a copy of
 * that data from Open on and hands it to the view twice: on subscribing for the clicks, and on
 * showing for the texts. Without data both steps are skipped.
 */
#include "ui/framework/popups/NimboPopup.h"

#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::ui {

using Action = std::function<void()>;

void NimboPopupView::Subscribe(const NimboPopupData& data) {
    if (data.Button1Data.ButtonClick) _button1->onClick.subscribe(data.Button1Data.ButtonClick);
    if (data.Button2Data && data.Button2Data->ButtonClick) _button2->onClick.subscribe(data.Button2Data->ButtonClick);
}

void NimboPopupView::OnUnsubscribe() {
    // The click actions are plain std::function objects, which cannot be compared, so they cannot
    // be taken off one by one; the whole list is emptied.
    _button1->onClick.clear();
    _button2->onClick.clear();
}

void NimboPopupView::ShowTexts(const NimboPopupData& data) {
    const auto show = [](TextField& label, const std::string& key) {
        label.Start();
        label.SetKey(key);
    };
    show(*Title, data.TitleKey);
    show(*Text, data.TextKey);
    show(*Button1Text, data.Button1Data.ButtonTextKey);
    Button2Container->setActive(data.Button2Data.has_value());
    if (data.Button2Data) show(*Button2Text, data.Button2Data->ButtonTextKey);
    engine::Layout::rebuildNow(object());
}

void NimboPopupView::ShowLogic(Action onComplete) {
    using Fit = engine::ContentSizeFitter::Fit;
    const engine::Insets padding = ContentLayoutGroup->padding();
    // A parent 400 wide with paddings of 20 and 20 leaves 360: a preferred width of 360 still
    // fits, one of 361 gives MinSize.
    const float room = ParentRect->width() - padding.left - padding.right;
    ContentSizeFitter->setHorizontalFit(ContentLayoutElement->preferredWidth() <= room ? Fit::PreferredSize
                                                                                       : Fit::MinSize);
    AbstractWindowView::ShowLogic(std::move(onComplete));
}

void NimboPopupController::OnSubscribe() {
    if (!_data) return;
    View().Subscribe(*_data);
    Manager().SetOnEscape(_data->BackButtonClick);
}

void NimboPopupController::OnShow(bool playAnimation, Action onComplete) {
    AbstractWindowController::OnShow(playAnimation, std::move(onComplete));
    if (!_data) return;
    if (const auto& canvas = View().RootCanvas()) {
        canvas->setOverrideSorting(_data->OverrideSorting);
        canvas->setSortingOrder(_data->SortingOrder);
    }
    View().ShowTexts(*_data);
}

// Once the data is dropped, ScreenId() is empty and OnSubscribe wires nothing until Open stores
// new data.
void NimboPopupController::OnHide(bool playAnimation, Action onComplete) {
    // Beneath a full window it stays open, and its buttons must answer when it is shown again.
    if (!Manager().IsOpened<NimboPopupController>()) _data.reset();
    AbstractWindowController::OnHide(playAnimation, std::move(onComplete));
}

}  // namespace quillora::ui
