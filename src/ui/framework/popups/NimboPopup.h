#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/LayoutGroup.h"
#include "localization/components/LocalizedTmpTextFieldV2.h"
#include "ui/framework/popups/NimboPopupData.h"
#include "ui/framework/windows/AbstractWindowController.h"

namespace quillora::ui {

class NimboPopupView : public AbstractWindowView {
public:
    using AbstractWindowView::Subscribe;
    void Subscribe(const NimboPopupData& data);
    void ShowTexts(const NimboPopupData& data);
    const engine::Ref<engine::Canvas>& RootCanvas() const { return _rootCanvas; }

protected:
    void ShowLogic(std::function<void()> onComplete) override;
    void OnUnsubscribe() override;

private:
    using TextField = localization::LocalizedTmpTextFieldV2;

    engine::Ref<engine::Button> _button1, _button2;
    engine::Ref<engine::Canvas> _rootCanvas;
    engine::Ref<TextField> Title, Text, Button1Text, Button2Text;
    engine::Ref<engine::Object> Button2Container;
    // The card has its preferred width where its surroundings have room for it, and else its smallest one.
    engine::Ref<engine::RectTransform> ParentRect;
    engine::Ref<engine::ContentSizeFitter> ContentSizeFitter;
    engine::Ref<engine::LayoutElement> ContentLayoutElement;
    engine::Ref<engine::HorizontalLayoutGroup> ContentLayoutGroup;

    REFLECT(NimboPopupView, (AbstractWindowView), _button1, _button2, _rootCanvas, Title, Text, Button1Text,
            Button2Text, Button2Container, ParentRect, ContentSizeFitter, ContentLayoutElement, ContentLayoutGroup)
};

/// The popup for all common messages, with a title, a text and one or two buttons:
///
///     manager.Open<NimboPopupController>(NimboPopupData("title_key", "text_key", "no_internet", {"common_ok", close}),
///                                        true);
class NimboPopupController : public AbstractWindowController<NimboPopupView>, public IOpen<NimboPopupData> {
public:
    /// The data's; empty while it has none.
    std::string ScreenId() const override { return _data ? _data->ScreenId : ""; }
    void Open(const NimboPopupData& data) override { _data = data; }

protected:
    void OnSubscribe() override;
    void OnShow(bool playAnimation, std::function<void()> onComplete) override;
    void OnHide(bool playAnimation, std::function<void()> onComplete) override;

private:
    std::optional<NimboPopupData> _data;

    REFLECT(NimboPopupController, (AbstractWindowControllerBase))
};

}  // namespace quillora::ui
