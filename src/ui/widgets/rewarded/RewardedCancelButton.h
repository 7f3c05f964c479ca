/*
 * Declares a cancel button whose steps a subclass can replace. Show itself is fixed: it stores the
 * data, then calls ConfigureText and OnShow, so both find the fields filled.
 */
#pragma once

#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "ui/widgets/rewarded/RewardedManager.h"

namespace quillora::widgets {

/// The popup's way out. An item may bring its own.
class RewardedCancelButton : public engine::Component {
public:
    void Show(bool isNoAd, const widgets::RewardedItem& item, widgets::RewardedManager& manager);
    virtual void Subscribe(std::function<void()> onClick);
    virtual void Unsubscribe();
    virtual void SetInteractable(bool interactable) { _button->setInteractable(interactable); }

protected:
    virtual void OnShow() {}
    virtual void ConfigureText();
    virtual void OnClick();

    // The members bear the names of their types and hide them in the class, hence the `widgets::`.
    engine::Ref<widgets::RewardedManager> RewardedManager;
    widgets::RewardedItem RewardedItem;
    bool IsNoAd = false;
    // Empty before Subscribe and after Unsubscribe.
    std::function<void()> ClickCallback;

private:
    engine::Ref<engine::Button> _button;
    engine::Ref<engine::Label> _text;

    REFLECT(RewardedCancelButton, (engine::Component), _button, _text)
};

}  // namespace quillora::widgets
