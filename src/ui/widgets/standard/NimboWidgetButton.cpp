/*
 * Paints a header button, fits it to its text and passes clicks on to the action in its data.
 * Initialize stores the data and sets the colours but writes no text: that waits for UpdateText,
 * which the widget calls when it shows.
 */
#include "ui/widgets/standard/NimboWidgetButton.h"

#include "engine/object/Object.h"
#include "localization/LocalizationController.h"
#include "ui/widgets/common/Pill.h"
#include "ui/widgets/common/Theme.h"

namespace quillora::widgets {

void NimboWidgetButton::Initialize(NimboWidgetButtonData data,
                                   std::shared_ptr<NimboAbstractWidgetControllerData> widgetData) {
    Data = std::move(data);
    WidgetData = std::move(widgetData);
    UpdateButtonColors();
}

void NimboWidgetButton::Subscribe() {
    _subscriptions = {Button->onClick.subscribe(this, &NimboWidgetButton::OnClick),
                      ui::ThemeManager::OnThemeChanged.subscribe(this, &NimboWidgetButton::UpdateButtonColors)};
    // Without a localization controller the button still answers clicks and follows the theme.
    if (const auto texts = localization::LocalizationControllerBase::Instance())
        _subscriptions.add(texts->OnLanguageChange().subscribe(this, &NimboWidgetButton::OnLanguageChange));
}

void NimboWidgetButton::UpdateText() {
    // A language change while the button is hidden is dropped here. The widget's Show makes up for
    // it by calling this again once active.
    if (!Data || !object().activeInHierarchy()) return;
    // The padding counts for both sides, 20 with the default.
    FitPill(*ButtonRect, *Text, Data->GetButtonText(), 2 * Paddings, MinWidth);
    Text->rect().setWidth(Text->preferredSize().x);
}

void NimboWidgetButton::UpdateButtonColors() {
    // Runs at every theme change too, so GetColors can answer differently for each theme.
    if (Data && Data->Ui && Data->Ui->OverrideColors && Data->Ui->GetColors) {
        const auto [background, text] = Data->Ui->GetColors();
        ButtonBackground->setColor(background);
        Text->setColor(text);
        return;
    }
    Paint(ButtonBackground, ThemeKeyBackground);
    Paint(Text, ThemeKeyText);
}

void NimboWidgetButton::OnClick() {
    if (Data && Data->Click && WidgetData) Data->Click(*WidgetData);
}

}  // namespace quillora::widgets
