/*
 * Declares the body of the settings window and a component that sizes a single entry by its text.
 * The body gets the controller as an argument of OnSubscribe and does not store it; the handlers
 * call into that controller until OnUnsubscribe ends them. ShowLogic only refreshes the privacy
 * label, while the message count is pushed in from outside.
 */
#pragma once

#include "engine/base/Subscriptions.h"
#include "engine/ui/Button.h"
#include "engine/ui/LayoutGroup.h"
#include "localization/components/LocalizedTmpTextFieldV2.h"

namespace quillora::menus {

// Declared here and not included, because the header of the window includes this one.
class SettingsWindowController;

/// The entries of the settings window.
class SettingsContent : public engine::Component {
public:
    void OnSubscribe(SettingsWindowController& controller);
    // Ends the focus listener along with the button handlers, since both are in the same holder.
    void OnUnsubscribe() { _subscriptions.end(); }
    void ShowLogic() { UpdatePrivacyText(); }
    void SetZendeskUnreadMessageCount(int count, bool isShowButton);

private:
    void UpdatePrivacyText();

    using Button = engine::Ref<engine::Button>;
    Button _subSettingsButton, _helpButton, _zendeskNewMessageButton, _aboutGameButton, _privacyPreferencesButton,
        _privacyRightsButton;
    Button _howToButton, _privacyDoNotSellButton;  ///< may be missing
    // A layout may have several; OnSubscribe picks those that are active.
    std::vector<Button> _doneButton;
    engine::Ref<engine::Object> _zendeskNewMessageButtonLine, _zendeskCounterBadge;
    engine::Ref<engine::Label> _zendeskCounterText;
    engine::Ref<localization::LocalizedTmpTextFieldV2> _privacyPreferencesText;
    // Filled at run time by OnSubscribe, and so left out of REFLECT.
    engine::Subscriptions _subscriptions;

    REFLECT(SettingsContent, (engine::Component), _subSettingsButton, _helpButton, _zendeskNewMessageButton,
            _aboutGameButton, _privacyPreferencesButton, _privacyRightsButton, _howToButton, _privacyDoNotSellButton,
            _doneButton, _zendeskNewMessageButtonLine, _zendeskCounterBadge, _zendeskCounterText,
            _privacyPreferencesText)
};

/// Makes an entry as high as its text, however many lines the translation has.
class ButtonSettingsFlexibleItem : public engine::Component {
protected:
    // The fit is tied to the change of the text, so a new translation resizes the entry without a
    // call from the window.
    void onCreated() override { _localizedText->Changed.subscribe(this, &ButtonSettingsFlexibleItem::Fit); }

private:
    void Fit();

    engine::Ref<localization::LocalizedTmpComponent> _localizedText;
    engine::Ref<engine::Label> _text;
    engine::Ref<engine::LayoutElement> _layoutElement;
    // Its layout is rebuilt twice in each fit, before the text is measured and after the height is
    // set.
    engine::Ref<engine::Object> _rootLayout;

    REFLECT(ButtonSettingsFlexibleItem, (engine::Component), _localizedText, _text, _layoutElement, _rootLayout)
};

}  // namespace quillora::menus
