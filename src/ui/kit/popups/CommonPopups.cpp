/*
 * Opens the shared popups through the window manager and sees that messages don't pile up. A
 * message goes through OpenInTurn, which opens it, queues it in _waiting or drops it as a repeat
 * of _shownTitle. Window events, subscribed in OnInitialize, post OpenNext to take the queue
 * further. The game offers, the restart question and the waiting indicator skip the queue and open
 * directly. The static versions look up the bound service and do nothing without it.
 */
#include "ui/kit/popups/CommonPopups.h"

#include "engine/app/Application.h"
#include "engine/base/WhileAlive.h"
#include "game/analytics/DudurazarAnalytics.h"
#include "shell/Constants.h"
#include "shell/services/ZendeskWrapper.h"
#include "ui/framework/popups/NimboPopup.h"
#include "ui/framework/windows/WindowsManager.h"
#include "ui/kit/Services.h"
#include "ui/kit/layout/UISorting.h"
#include "ui/kit/popups/WaitingIndicatorWindow.h"

namespace quillora::kit {

using Keys = shell::Constants::Localization;
using ScreenId = shell::Constants::ScreenId;
using ui::NimboPopupController;
using ui::NimboPopupData;

namespace {

engine::Ref<ui::IWindowsManager> Windows() {
    return FindService<ui::WindowsManager>();
}

// The order matters to callers: `between` has run by the time the manager goes back.
void ClickAndGoBack(const CommonPopups::Action& between) {
    PlayButtonClick();
    between();
    if (const auto windows = Windows()) windows->Back();
}

/// In place of a saved game. The popup's texts have its name.
void OfferStart(const std::string& popup, const std::string& button, CommonPopups::Action start) {
    const auto windows = Windows();
    if (!windows) return;
    const auto close = [] { ClickAndGoBack([] {}); };
    // The name gives the keys, as in "damaged_game_popup_title" and "damaged_game_popup_text".
    // close() comes before start(), so that going back can't hit a window that start() opens.
    NimboPopupData data(popup + "_title", popup + "_text", popup, {button, [close, start] { close(), start(); }},
                        ui::NimboPopupButtonData{Keys::RestartPopupCancelButton, close}, close);
    windows->Open<NimboPopupController>(data, true);
}

// A message with an OK button, and what is reported of it.
struct Message {
    const char *TitleKey, *TextKey, *DefaultId;
    std::string Screen, CloseAction, Reason;

    // Names the window, and the report of its OK button, when the caller gave no screen.
    std::string Id() const { return Screen.empty() ? DefaultId : Screen; }

    NimboPopupData Data() const {
        // Holds a copy of the message, since the click comes long after this call has returned.
        const auto report = [message = *this] {
            const auto analytics = FindService<game::DudurazarAnalytics>();
            if (!analytics || message.CloseAction.empty()) return;
            analytics->SendScreenAction(message.Id(), message.CloseAction, {{"reason", message.Reason}});
        };
        const ui::NimboPopupButtonData ok{Keys::CommonOkButton, [report] { ClickAndGoBack(report); }};
        return {TitleKey, TextKey, Id(), ok, std::nullopt, true, UISortingLayerConstants::NoInternetPopup};
    }

    bool Open(const NimboPopupData& data) const {
        const auto windows = Windows();
        // Taken before the popup opens; afterwards the top would be the popup itself and not the
        // screen it covers.
        const auto* covered = windows ? windows->GetTop() : nullptr;
        if (const auto analytics = FindService<game::DudurazarAnalytics>(); analytics && !Screen.empty())
            analytics->SendScreen(Screen, covered ? covered->ScreenId() : "", {{"reason", Reason}});
        return windows && windows->Open<NimboPopupController>(data, true);
    }
};

/// One is read just now, or there is no screen yet that another one could stand over.
bool MustWait() {
    // Without a manager the answer is false, so that a message fails at once and isn't queued for
    // events that won't come.
    const auto windows = Windows();
    const auto* top = windows ? windows->GetTop() : nullptr;
    // The indicator alone doesn't hold a message back, but a popup still open under it does.
    const bool isBeneathIndicator =
        dynamic_cast<const WaitingIndicatorWindowController*>(top) && windows->IsOpened<NimboPopupController>();
    return windows && (!top || isBeneathIndicator || dynamic_cast<const NimboPopupController*>(top));
}

}  // namespace

void CommonPopups::OnInitialize() {
    const auto openNext = [this] {
        // Posted, not called from within the window event, and skipped if this service is gone by
        // then. An empty queue posts nothing.
        if (!_waiting.empty()) engine::app().post(engine::whileAlive(this, [this] { OpenNext(); }));
    };
    const auto onClosed = [=, this](ui::IWindowController& window, ui::IWindowsManager&) {
        // Other windows closing leave _shownTitle alone, since the message it names may still be
        // open.
        if (!dynamic_cast<NimboPopupController*>(&window)) return;
        _shownTitle.clear();
        openNext();
    };
    ui::WindowsManager::WindowClosedStatic.subscribe(this, onClosed);
    // Messages that came before there was any screen wait for this event; no popup has to close
    // for them.
    ui::WindowsManager::OpenWindowStatic.subscribe(
        this, [openNext](ui::IWindowController&, ui::IWindowsManager&) { openNext(); });
    SetInitialized();
}

bool CommonPopups::OpenInTurn(Text titleKey, std::function<bool()> open) {
    if (MustWait()) {
        const auto isSame = [&](const Waiting& other) { return other.TitleKey == titleKey; };
        // With "no internet" on the screen, a second one is dropped and "no connection" is queued,
        // but only once however often it is asked for.
        if (titleKey != _shownTitle && std::ranges::none_of(_waiting, isSame))
            _waiting.push_back({titleKey, std::move(open)});
        // True also for a message that was queued or dropped, so it doesn't prove that a popup is
        // open.
        return true;
    }
    _shownTitle = titleKey;
    return open();
}

void CommonPopups::OpenNext() {
    // Asked again because another popup may have opened between the post and this call. The queue
    // then stays as it is until the next window event.
    if (_waiting.empty() || MustWait()) return;
    // A copy, because erase destroys the front element. One message leaves the queue per call, the
    // oldest first.
    const Waiting next = _waiting.front();
    _waiting.erase(_waiting.begin());
    OpenInTurn(next.TitleKey, next.Open);
}

void CommonPopups::OpenNoInternetPopup(Text screenId, Text closeButtonAction, Text screenReason) {
    const Message message{Keys::NoInternetPopupTitle, Keys::NoInternetPopupText,
                          ScreenId::NoInternet,       screenId,
                          closeButtonAction,          screenReason};
    // The message is captured by value: it may open much later, when the caller's strings are
    // gone.
    OpenInTurn(message.TitleKey, [message] { return message.Open(message.Data()); });
}

void CommonPopups::OpenNoConnectionPopup(Text screenId, Text closeButtonAction, Text screenReason) {
    const Message message{Keys::NoConnectionPopupTitle,
                          Keys::NoConnectionPopupText,
                          ScreenId::NoConnection,
                          screenId,
                          closeButtonAction,
                          screenReason};
    OpenInTurn(message.TitleKey, [message] { return message.Open(message.Data()); });
}

bool CommonPopups::OpenSomethingWrongPopup(Text screenId, Text closeButtonAction, Text screenReason) {
    const auto support = FindService<shell::ZendeskWrapper>();
    // Without the support service the second button would have nothing to lead to, so the popup
    // isn't offered at all.
    if (!support || !Windows()) return false;
    const Message message{Keys::SmthWrongPopupTitle, Keys::SmthWrongPopupText,
                          ScreenId::NoInternet,      screenId,
                          closeButtonAction,         screenReason};
    NimboPopupData data = message.Data();
    data.Button2Data = {Keys::SmthWrongPopupButton,
                        [support] { ClickAndGoBack([&] { support->ShowUserTickets(0); }); }};
    data.BackButtonClick = nullptr;  // the key only goes back, unreported
    return OpenInTurn(message.TitleKey, [message, data] { return message.Open(data); });
}

bool CommonPopups::OpenAreYouSurePopup(Action onAreYouSureAccepted, Action onAreYouSureDeclined) {
    const auto windows = Windows();
    if (!windows) return false;
    // This popup now covers any message. With the old title left in place, a new request for that
    // message would be dropped as already on the screen; now it is queued.
    _shownTitle.clear();
    NimboPopupData data(Keys::RestartPopupTitle, Keys::RestartPopupText, ScreenId::AreYouSurePopup,
                        {Keys::CommonRestartGameButton, std::move(onAreYouSureAccepted)}, std::nullopt,
                        [windows] { windows->Close<NimboPopupController>(); });
    // Without a decline action there is only the restart button.
    if (onAreYouSureDeclined) data.Button2Data = {Keys::RestartPopupCancelButton, std::move(onAreYouSureDeclined)};
    return windows->Open<NimboPopupController>(data, true);
}

void CommonPopups::OpenDamagedGamePopup(Action onStartOver) {
    OfferStart("damaged_game_popup", Keys::CommonRestartGameButton, std::move(onStartOver));
}

void CommonPopups::OpenMissingPuzzlePopup(Action onStartAnother) {
    OfferStart("missing_puzzle_popup", Keys::WinScreenButtonNextLevel, std::move(onStartAnother));
}

void CommonPopups::OpenWaitingIndicator() {
    // Closing the indicator doesn't wake the queue, as onClosed reacts to popups only.
    const WaitingIndicatorWindowSettings onTop{true, UISortingLayerConstants::Overlay};
    if (const auto windows = Windows()) windows->Open<WaitingIndicatorWindowController>(onTop, true);
}

void CommonPopups::CloseWaitingIndicator() {
    if (const auto windows = Windows()) windows->Close<WaitingIndicatorWindowController>();
}

void CommonPopups::OpenNoInternetPopupStatic(Text screenId, Text closeButtonAction, Text screenReason) {
    if (const auto popups = FindService<CommonPopups>())
        popups->OpenNoInternetPopup(screenId, closeButtonAction, screenReason);
}

void CommonPopups::OpenNoConnectionPopupStatic(Text screenId, Text closeButtonAction, Text screenReason) {
    if (const auto popups = FindService<CommonPopups>())
        popups->OpenNoConnectionPopup(screenId, closeButtonAction, screenReason);
}

bool CommonPopups::OpenSomethingWrongPopupStatic(Text screenId, Text closeButtonAction, Text screenReason) {
    const auto popups = FindService<CommonPopups>();
    // False means that no service is bound or that the popup was refused.
    return popups && popups->OpenSomethingWrongPopup(screenId, closeButtonAction, screenReason);
}

bool CommonPopups::OpenAreYouSurePopupStatic(Action onAreYouSureAccepted, Action onAreYouSureDeclined) {
    const auto popups = FindService<CommonPopups>();
    return popups && popups->OpenAreYouSurePopup(std::move(onAreYouSureAccepted), std::move(onAreYouSureDeclined));
}

void CommonPopups::OpenDamagedGamePopupStatic(Action onStartOver) {
    // Without a bound service the action is dropped, not run, so the caller can't count on it.
    if (const auto popups = FindService<CommonPopups>()) popups->OpenDamagedGamePopup(std::move(onStartOver));
}

void CommonPopups::OpenMissingPuzzlePopupStatic(Action onStartAnother) {
    if (const auto popups = FindService<CommonPopups>()) popups->OpenMissingPuzzlePopup(std::move(onStartAnother));
}

void CommonPopups::OpenWaitingIndicatorStatic() {
    if (const auto popups = FindService<CommonPopups>()) popups->OpenWaitingIndicator();
}

void CommonPopups::CloseWaitingIndicatorStatic() {
    if (const auto popups = FindService<CommonPopups>()) popups->CloseWaitingIndicator();
}

}  // namespace quillora::kit
