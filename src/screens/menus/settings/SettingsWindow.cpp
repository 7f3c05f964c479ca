/*
 * Runs the first window of the settings: it reports the window, answers its entries and keeps the
 * count of support messages current. Open stores the placement, which the done button reads later
 * to decide what to report. News of messages comes from the support service's event, from
 * returning focus and from showing the window, and all of it ends in ZendeskUnreadMessageUpdate.
 * Entries either open a further settings window or go through LeaveTheGame with a lock.
 */
#include "screens/menus/settings/SettingsWindow.h"

#include "core/screen/ScreenUtils.h"
#include "game/analytics/DudurazarAnalytics.h"
#include "screens/menus/settings/AboutWindow.h"
#include "screens/menus/settings/SettingsActions.h"
#include "screens/menus/settings/SettingsNavigation.h"
#include "screens/menus/settings/SubSettingsWindow.h"
#include "shell/Constants.h"
#include "shell/services/SleepController.h"
#include "shell/services/ZendeskWrapper.h"
#include "ui/kit/Services.h"

namespace quillora::menus {

using kit::FindService;
using kit::PlayButtonClick;
using platform::INimboAppController;
using shell::ZendeskWrapper;
using Element = MeWindowElementType;
using Screens = shell::Constants::ScreenId;

namespace {

constexpr int SupportTheme = 0;

// The screen in the report is Options for every entry, whatever placement the window was opened
// with.
void Report(Element element) {
    SettingsAnalytics::SendSettingsElementAction(*FindService<game::DudurazarAnalytics>(), Screens::Options, element);
}

}  // namespace

void SettingsWindowView::ShowLogic(std::function<void()> onComplete) {
    // The privacy label is refreshed before the base begins to show the window, so the window does
    // not appear with an old text.
    _content->ShowLogic();
    AbstractWindowView::ShowLogic(std::move(onComplete));
}

void SettingsWindowController::OpenOver(ui::IWindowsManager& windows, std::string placement) {
    // The same test as in SettingsNavigation, so on a tablet the popup and the modal transition go
    // together.
    const bool isPopup = core::ScreenUtils::IsTablet();
    windows.Open<SettingsWindowController>(SettingsWindowSettings{std::move(placement)}, isPopup,
                                           SettingsNavigation::Enter());
}

std::string SettingsWindowController::ScreenId() const {
    return Screens::Options;
}

void SettingsWindowController::Open(const SettingsWindowSettings& settings) {
    _settings = settings;
    FindService<game::DudurazarAnalytics>()->SendScreen(ScreenId(), settings.Placement);
}

void SettingsWindowController::OnSubscribe() {
    // A handler that does nothing takes the back key, so pressing it here has no effect.
    Manager().SetOnEscape([] {});
    // The sleep service is optional: without one the flag is simply not set.
    if (const auto sleep = FindService<shell::SleepController>()) sleep->EnableForceQuit = true;
    View().Content().OnSubscribe(*this);
    const auto onFocusChanged = [this](bool focused) {
        // The player may have read or received messages while away, so the count is asked for
        // again.
        if (focused) RefreshUnreadMessages();
    };
    const auto support = FindService<ZendeskWrapper>();
    _subscriptions = {
        support->MessagesCountChanged.subscribe(this, &SettingsWindowController::ZendeskUnreadMessageUpdate),
        FindService<INimboAppController>()->GameboxFocusChanged().subscribe(this, onFocusChanged)};
    ZendeskUnreadMessageUpdate(support->MessagesCount());  // the answer may have come while the window slid in
}

void SettingsWindowController::OnUnsubscribe() {
    // Covers only the two subscriptions made by the controller; those of the entries are ended by
    // the view through its content.
    _subscriptions.end();
}

void SettingsWindowController::OnShow(bool playAnimation, std::function<void()> onComplete) {
    RefreshUnreadMessages();
    AbstractWindowController::OnShow(playAnimation, std::move(onComplete));
}

void SettingsWindowController::RefreshUnreadMessages() {
    const auto support = FindService<ZendeskWrapper>();
    support->RequestUnreadMessagesCount();
    // Shows the count known so far without waiting for the request; a later change arrives through
    // MessagesCountChanged.
    ZendeskUnreadMessageUpdate(support->MessagesCount());
}

void SettingsWindowController::ZendeskUnreadMessageUpdate(int count) {
    // Whether the entry is visible depends on a message ever having been received, not on `count`.
    // After the last one is read, `count` is 0 but the entry stays, so the player can still reach
    // the tickets.
    View().Content().SetZendeskUnreadMessageCount(count, FindService<ZendeskWrapper>()->IsMessageReceivedAtLeastOnce());
}

void SettingsWindowController::OnSubSettings() {
    PlayButtonClick();
    Report(Element::Settings);
    // The Options context makes the page send its display report on opening and use Options as its
    // placement.
    Manager().Open<SubSettingsWindowController>(SubSettingsWindowSettings{SubSettingsContextType::Options}, false,
                                                SettingsNavigation::Deeper());
}

void SettingsWindowController::OnHowToPlay() {
    PlayButtonClick();
}

void SettingsWindowController::OnHelpButton() {
    // The report and the help centre are both inside the callback, so neither happens unless
    // LeaveTheGame runs it.
    LeaveTheGame(_helpLock, [] {
        Report(Element::Help);
        FindService<ZendeskWrapper>()->ShowHelpCenter(SupportTheme);
    });
}

void SettingsWindowController::OnNewMessageButton() {
    LeaveTheGame(_ticketsLock, [] {
        Report(Element::NewMessage);
        FindService<ZendeskWrapper>()->ShowUserTickets(SupportTheme);
    });
}

void SettingsWindowController::OnAboutGameButton() {
    PlayButtonClick();
    Report(Element::AboutGame);
    Manager().Open<AboutWindowController>(false, SettingsNavigation::Deeper());
}

void SettingsWindowController::OnPrivacyRightsButton() {
    // Both privacy entries use this one lock, while help and tickets have a lock each.
    LeaveTheGame(_privacyLock, [] {
        FindService<INimboAppController>()->ShowPrivacyRights();
        Report(Element::PrivacyRights);
    });
}

void SettingsWindowController::OnPrivacyPreferencesButton() {
    LeaveTheGame(_privacyLock, [] {
        FindService<INimboAppController>()->ShowPrivacyPreferences();
        Report(Element::PrivacyPreferences);
    });
}

void SettingsWindowController::OnDoneButton() {
    PlayButtonClick();
    Manager().Back(SettingsNavigation::Leave());
    // The screen below is reported only if it is the main one, with this window as the place the
    // player came from. Opened with any other placement, closing sends nothing from here.
    if (_settings.Placement == Screens::MainScreen)
        FindService<game::DudurazarAnalytics>()->SendScreen(Screens::MainScreen, ScreenId());
}

}  // namespace quillora::menus
