/*
 * Binds the entries of the settings window to its controller and keeps the privacy label, the
 * message badge and the height of an entry in step with their data. OnSubscribe collects the
 * button handlers and the focus listener in one holder, so ending that holder cuts them together.
 * The privacy label is worked out again on subscribing, on showing and whenever focus returns.
 * Fitting an entry to its text is a separate component that does not depend on the rest.
 */
#include "screens/menus/settings/SettingsContent.h"

#include "platform/app/INimboAppController.h"
#include "screens/menus/settings/SettingsWindow.h"
#include "ui/kit/Services.h"
#include "ui/kit/ZendeskBadgeComponent.h"

namespace quillora::menus {

using platform::INimboAppController;

void SettingsContent::OnSubscribe(SettingsWindowController& controller) {
    using Window = SettingsWindowController;
    // A reference that is not set is skipped, so a layout may leave an entry out.
    const auto wire = [&](const Button& button, void (Window::*handler)()) {
        if (button) _subscriptions.add(button->onClick.subscribe(&controller, handler));
    };
    wire(_subSettingsButton, &Window::OnSubSettings);
    wire(_howToButton, &Window::OnHowToPlay);
    wire(_helpButton, &Window::OnHelpButton);
    wire(_zendeskNewMessageButton, &Window::OnNewMessageButton);
    wire(_aboutGameButton, &Window::OnAboutGameButton);
    wire(_privacyPreferencesButton, &Window::OnPrivacyPreferencesButton);
    // Shares the handler of the preferences button, so either entry leads to the same place.
    wire(_privacyDoNotSellButton, &Window::OnPrivacyPreferencesButton);
    wire(_privacyRightsButton, &Window::OnPrivacyRightsButton);
    // Only the done buttons active at this moment get a handler; one activated later has to wait
    // for the next OnSubscribe.
    for (const Button& button : _doneButton)
        if (button->isActiveAndEnabled()) wire(button, &Window::OnDoneButton);

    _subscriptions.add(
        kit::FindService<INimboAppController>()->GameboxFocusChanged().subscribe(this, [this](bool focused) {
            if (focused) UpdatePrivacyText();
        }));
    UpdatePrivacyText();
}

// The badge depends on `count` and the entry on `isShowButton`, so the entry can stay visible with
// a count of 0.
void SettingsContent::SetZendeskUnreadMessageCount(int count, bool isShowButton) {
    _zendeskNewMessageButton->object().setActive(isShowButton);
    _zendeskNewMessageButtonLine->setActive(isShowButton);
    kit::ShowBadgeCount(*_zendeskCounterBadge, *_zendeskCounterText, count);
}

void SettingsContent::UpdatePrivacyText() {
    const bool mayForbidSale = kit::FindService<INimboAppController>()->GetRegion() == platform::NimboRegion::US_CA;
    _privacyPreferencesText->SetKey(mayForbidSale ? "common_do_not_sell" : "common_privacy_preferences");
}

void ButtonSettingsFlexibleItem::Fit() {
    engine::Layout::rebuildNow(*_rootLayout);  // the height follows from the width
    _layoutElement->setPreferredHeight(_text->preferredSize().y);
    // The first pass settled the width at which the text wraps; this one lets the surrounding
    // layout take up the new height.
    engine::Layout::rebuildNow(*_rootLayout);
}

}  // namespace quillora::menus
