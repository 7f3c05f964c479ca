/*
 * Declares a button that is set up in two steps: Initialize gives it data, and Subscribe binds its
 * events until Unsubscribe. The handlers are virtual, so a derived button can change how it reacts
 * without binding anew.
 */
#pragma once

#include "engine/base/Subscriptions.h"
#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "ui/widgets/standard/NimboBaseWidgetData.h"

namespace quillora::widgets {

/// The button in a widget's header, as wide as its text.
class NimboWidgetButton : public engine::Component {
public:
    // Takes the button's data by value, so later changes to the caller's data don't reach it. The
    // widget's data is shared.
    virtual void Initialize(NimboWidgetButtonData data, std::shared_ptr<NimboAbstractWidgetControllerData> widgetData);
    /// From now on it answers, and follows the language and the theme.
    virtual void Subscribe();
    virtual void Unsubscribe() { _subscriptions.end(); }
    virtual void UpdateText();

protected:
    virtual void UpdateButtonColors();
    virtual void OnLanguageChange() { UpdateText(); }
    virtual void OnClick();

    engine::Ref<engine::Button> Button;
    engine::Ref<engine::Image> ButtonBackground;
    engine::Ref<engine::RectTransform> ButtonRect;
    engine::Ref<engine::Label> Text;
    std::string ThemeKeyBackground = "WidgetsBaseButton", ThemeKeyText = "WidgetsBaseButtonText";
    float MinWidth = 72, Paddings = 10;

    // Empty until Initialize. Until then UpdateText and OnClick do nothing, and UpdateButtonColors
    // paints by the theme keys.
    std::optional<NimboWidgetButtonData> Data;
    std::shared_ptr<NimboAbstractWidgetControllerData> WidgetData;

private:
    // Holds all the bindings together, so that one end() drops them.
    engine::Subscriptions _subscriptions;

    REFLECT(NimboWidgetButton, (engine::Component), Button, ButtonBackground, ButtonRect, Text, ThemeKeyBackground,
            ThemeKeyText, MinWidth, Paddings)
};

}  // namespace quillora::widgets
