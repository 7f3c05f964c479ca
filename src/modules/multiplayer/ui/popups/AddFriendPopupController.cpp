/*
 * Shows the player's invite code, which he can copy for a friend, and leads on to the popup for
 * entering a friend's code. Each showing starts with an empty code and a loader, and requests the
 * code anew. The answer either fills in the code or closes the popup with an error. Unsubscribing
 * aborts a request that is still under way.
 */
#include "modules/multiplayer/ui/popups/AddFriendPopupController.h"

#include "core/app/ApplicationUtils.h"
#include "engine/base/WhileAlive.h"
#include "modules/common/text/LabelText.h"
#include "modules/multiplayer/ui/popups/EnterFriendCodePopupController.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::multiplayer {

using Popup = AddFriendPopupController;

void Popup::ShowLogic(std::function<void()> onComplete) {
    // `LeaveWith` waits for this flag, so one left over from an earlier showing would let it close
    // the popup too soon.
    _isWhollyShown = false;
    AbstractWindowViewController::ShowLogic(std::move(onComplete));
    SetPlayerCode("");
    _requestCodeCommand = multiplayer::Manager().RequestCode(
        engine::whileAlive(this, [this](const auto& command) { OnCodeAnswered(command); }));
}

void Popup::HideLogic(std::function<void()> onComplete) {
    // Otherwise the delayed call could still change the status after the popup is hidden.
    _copied.stop();
    AbstractWindowViewController::HideLogic(std::move(onComplete));
}

void Popup::OnSubscribe() {
    Manager().SetOnEscape([this] { OnBack(); });
    _input = {_enterFriendCodePopupOpenButton->onClick.subscribe(this, &Popup::OpenEnterFriendCodePopup),
              _copyCodeButton->onClick.subscribe(this, &Popup::CopyCode)};
    for (const auto& button : _closeButtons) _input.add(button->onClick.subscribe(this, &Popup::OnBack));
}

void Popup::OnUnsubscribe() {
    _input.end();
    // The member is emptied before the abort, so nothing that the abort sets off finds the old
    // command there.
    if (const auto command = std::exchange(_requestCodeCommand, nullptr)) command->Abort();
}

// ---- The code

void Popup::OnCodeAnswered(const RequestCodeCommand& command) {
    // The command has done its work, and `OnUnsubscribe` must not abort it any more.
    _requestCodeCommand = nullptr;
    if (!IsShown()) return;
    if (!command.IsSuccessful()) return void(start(LeaveWith(command.ErrorReason())));
    _inviteCode = command.InviteCode();
    SetPlayerCode(FormatInviteCodeForOutput(_inviteCode));
}

// Puts off closing until the popup is wholly shown, but for 4 seconds at most, so a quick failure
// doesn't close it in the middle of its appearance. The reason is taken by value, since the
// routine goes on after the command's callback has returned.
engine::Routine Popup::LeaveWith(ErrorReason reason) {
    constexpr double LongestWait = 4;
    const double start = engine::app().clock().unscaledTime();
    co_await engine::until(
        [&] { return _isWhollyShown || engine::app().clock().unscaledTime() - start > LongestWait; });
    auto& ui = multiplayer::Manager().UiAdapter();
    Manager().Close<Popup>();
    ui.OpenErrorPopup(reason);
}

std::string Popup::FormatInviteCodeForOutput(const std::string& code) {
    constexpr std::size_t Half = 3;
    // "ABC123" becomes "ABC 123", and "ABCDEFG" becomes "ABC DEFG". Codes of three characters or
    // fewer stay whole.
    return code.size() > Half ? code.substr(0, Half) + " " + code.substr(Half) : code;
}

// An empty code means that it is still loading: the loader turns, nothing can be copied, and the
// status is `None`.
void Popup::SetPlayerCode(const std::string& code) {
    _codeText->setText(code);
    _loader->setActive(code.empty());
    _copyCodeButton->setInteractable(!code.empty());
    SetPlayerCodeStatus(code.empty() ? PlayerCodeStatus::None : PlayerCodeStatus::ReadyToCopy);
}

// Shows the object at the status's number and hides the others. A status without an object at its
// number hides them all.
void Popup::SetPlayerCodeStatus(PlayerCodeStatus status) {
    for (std::size_t i = 0; i < _codeStatusObjects.size(); ++i)
        _codeStatusObjects[i]->setActive(static_cast<int>(i) == static_cast<int>(status));
}

// ---- What the player does

void Popup::CopyCode() {
    constexpr float CopiedDuration = 3;
    multiplayer::Manager().UiAdapter().PlayButtonClick();
    multiplayer::Manager().Analytics().SendScreenAction(Id, "code_copy");
    // The text has two lines: the translated sentence with the code in its spaced form, then the
    // store's link with this app's identifier.
    engine::app().device().setClipboard(
        modules::Translated("multiplayer_send_code_popup_copy_text", FormatInviteCodeForOutput(_inviteCode)) + "\n" +
        "https://store.example/store/apps/details?id=" + engine::app().settings().identifier);
    // A second press copies again but doesn't prolong the notice: after presses at 0 and 2 seconds
    // it still changes back at 3.
    if (_copied.isActive()) return;
    SetPlayerCodeStatus(PlayerCodeStatus::Copied);
    _copied.play(
        engine::sequence().wait(CopiedDuration).call([this] { SetPlayerCodeStatus(PlayerCodeStatus::ReadyToCopy); }));
}

void Popup::OpenEnterFriendCodePopup() {
    multiplayer::Manager().UiAdapter().PlayButtonClick();
    multiplayer::Manager().Analytics().SendScreenAction(Id, "enter_friend_code");
    ui::IWindowsManager& windows = Manager();
    windows.Open<EnterFriendCodePopupController>(true);
    windows.Close<Popup>();
}

// Escape and the close buttons both end up here, so each gives the click sound.
void Popup::OnBack() {
    multiplayer::Manager().UiAdapter().PlayButtonClick();
    Manager().Back();
}

}  // namespace quillora::multiplayer
