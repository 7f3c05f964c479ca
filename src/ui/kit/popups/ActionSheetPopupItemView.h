/*
 * A row that passes its title, action and corner style on to the controls it is made of. It keeps
 * no state of its own, so a pooled row must be given all of these again before reuse.
 */
#pragma once

#include "ui/framework/controls/display/RoundedRows.h"
#include "ui/kit/buttons/NimboButton.h"

namespace quillora::kit {

/// One choice of an action sheet.
class ActionSheetPopupItemView : public engine::Component {
public:
    void SetParams(bool isDividerActive, const std::string& titleKey);
    void SetBackGroundRounding(ui::ButtonRounding rounding) { _roundedUiElement->SetRounding(rounding); }
    void SetActive(bool active) { object().setActive(active); }

    void Subscribe(std::function<void()> action) { _button->Subscribe(std::move(action)); }
    void Unsubscribe() { _button->UnsubscribeAll(); }
    // Same as Unsubscribe; the row stays active and keeps its title.
    void DoFinalize() { Unsubscribe(); }

private:
    engine::Ref<engine::Object> _divider;  ///< above the row
    engine::Ref<ExtendedNimboButton> _button;
    engine::Ref<ui::NimboRoundedUiElement> _roundedUiElement;

    REFLECT(ActionSheetPopupItemView, (engine::Component), _divider, _button, _roundedUiElement)
};

}  // namespace quillora::kit
