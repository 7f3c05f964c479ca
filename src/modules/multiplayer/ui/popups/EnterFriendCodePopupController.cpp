/*
 * Takes a friend's code key by key, asks to join the game behind it and starts the level, or shows
 * why that failed. The typed characters in _code, the letter views and the start button change
 * together, through OnKeyPressed, DeleteLastCharacter and ResetCodeLetters. A complete code goes
 * from OnStartGameClick to RequestJoin and, on success, to StartLevel; a failure of either ends in
 * ShowError. The looks of these stages are left to _states, while the sliding of the window itself
 * is played here.
 */
#include "modules/multiplayer/ui/popups/EnterFriendCodePopupController.h"

#include "core/extensions/Unicode.h"
#include "engine/base/WhileAlive.h"
#include "modules/common/text/LabelText.h"
#include "modules/multiplayer/ui/hub/MultiplayerWindowController.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::multiplayer {

using Action = std::function<void()>;
using Popup = EnterFriendCodePopupController;

// ---- Coming and going

void Popup::OnInit() {
    // Taken before any slide has moved the panel. PlayShow and PlayHide both reckon from this
    // value, so a slide that is cut short doesn't shift the place where the panel rests.
    _defaultPanelPosition = _panel->rect().anchoredPosition();
}

void Popup::ShowLogic(Action onComplete) {
    AbstractWindowViewController::ShowLogic(std::move(onComplete));
    // Each show begins with an empty code, so SetCode has to be called after this, or its
    // characters are cleared again.
    ResetCodeLetters();
    _states->SetDefaultState();
}

void Popup::HideLogic(Action onComplete) {
    AbstractWindowViewController::HideLogic(std::move(onComplete));
    _states->StopAnimation();
}

namespace {
constexpr float ShowDuration = 0.4f, Dimming = 0.6f, SpaceBelow = 30;
constexpr engine::Ease ShowCurve = engine::bezier(0.42f, 0, 0.58f, 1);
}  // namespace

void Popup::PlayShow(Action showLogic, Action onComplete) {
    if (showLogic) showLogic();
    engine::RectTransform& panel = _panel->rect();
    // PlayHide fades the panel out, so a popup that is shown again needs its alpha back.
    _panel->setAlpha(1);
    _background->setAlpha(0);
    // A panel 800 high starts 830 below its resting place: its own height and SpaceBelow.
    panel.setAnchoredPosition(_defaultPanelPosition - engine::Vec2(0, panel.height() + SpaceBelow));
    _showing.play(engine::sequence()
                      .append(engine::fade(_background, Dimming).over(ShowDuration).ease(ShowCurve))
                      .join(engine::move(panel, _defaultPanelPosition).over(ShowDuration).ease(ShowCurve))
                      .onCompleted(std::move(onComplete)));
}

void Popup::PlayHide(Action hideLogic, Action onComplete) {
    engine::RectTransform& panel = _panel->rect();
    const engine::Vec2 below = _defaultPanelPosition - engine::Vec2(0, panel.height() + SpaceBelow);
    _showing.play(engine::sequence()
                      .append(engine::fade(_background, 0).over(ShowDuration).ease(ShowCurve))
                      .join(engine::fade(_panel, 0).over(ShowDuration).ease(ShowCurve))
                      .join(engine::move(panel, below).over(ShowDuration).ease(ShowCurve))
                      .onCompleted([hideLogic = std::move(hideLogic), onComplete = std::move(onComplete)] {
                          // Unlike showLogic, which runs before the slide, this waits for the end,
                          // so the popup keeps its contents and its input while it fades. It also
                          // comes before onComplete, which may count on the popup being hidden.
                          if (hideLogic) hideLogic();
                          if (onComplete) onComplete();
                      }));
}

void Popup::OnSubscribe() {
    Manager().SetOnEscape([this] { OnBack(); });
    _input = {_deleteLetterButton->onClick.subscribe(this, &Popup::DeleteLastCharacter),
              _activeStartGameButton->onClick.subscribe(this, &Popup::OnStartGameClick),
              _errorButton->onClick.subscribe(this, &Popup::OnErrorClick)};
    for (const auto& button : _closeButtons) _input.add(button->onClick.subscribe(this, &Popup::OnBack));
    for (const KeyboardButton& each : _keyboardButtons)
        _input.add(each.Button->onClick.subscribe(this, [this, key = each.Key] { OnKeyPressed(key); }));
}

void Popup::OnUnsubscribe() {
    _input.end();
}

// ---- Typing

void Popup::ResetCodeLetters() {
    _code.clear();
    for (const auto& letter : _codeLetterViews) letter->Init();
    // There must be at least one letter view, as front() of an empty vector is undefined.
    _codeLetterViews.front()->SetSelected(true);
    UpdateStartGameButton();
}

void Popup::OnKeyPressed(const std::string& key) {
    multiplayer::Manager().UiAdapter().PlayButtonClick();
    // The number of typed characters is also the index of the next free place. With six places and
    // two characters, the key goes into view 2 and the selection moves on to view 3. The sixth key
    // fills view 5, which stays selected, and further keys change nothing.
    const int place = static_cast<int>(_code.size());
    if (place == CodeLength()) return;
    _code.push_back(key);
    _codeLetterViews[place]->SetText(key);
    if (place + 1 < CodeLength()) {
        _codeLetterViews[place]->SetSelected(false);
        _codeLetterViews[place + 1]->SetSelected(true);
    }
    UpdateStartGameButton();
}

void Popup::SetCode(const std::string& code) {
    // Goes through OnKeyPressed, so the views and the start button follow as if the player had
    // typed. The characters are added to those already there, and what finds no place is ignored.
    for (const char16_t letter : extensions::ToUtf16(code).substr(0, CodeLength()))
        OnKeyPressed(extensions::ToUtf8(letter));
}

void Popup::DeleteLastCharacter() {
    multiplayer::Manager().UiAdapter().PlayButtonClick();
    if (_code.empty()) return;
    const int place = static_cast<int>(_code.size());
    // A full code has no view at this index. With six places and six characters, place is 6:
    // nothing is deselected, and view 5 is emptied and stays selected. With three characters, the
    // selection goes from view 3 back to view 2.
    if (place < CodeLength()) _codeLetterViews[place]->SetSelected(false);
    _code.pop_back();
    _codeLetterViews[place - 1]->SetText("");
    _codeLetterViews[place - 1]->SetSelected(true);
    UpdateStartGameButton();
}

void Popup::UpdateStartGameButton() {
    const bool isComplete = static_cast<int>(_code.size()) == CodeLength();
    _deleteLetterButton->object().setActive(!_code.empty());
    _inactiveStartGameButton->setActive(!isComplete);
    _activeStartGameButton->object().setActive(isComplete);
}

// ---- The game

void Popup::OnStartGameClick() {
    MultiplayerManager& manager = multiplayer::Manager();
    manager.UiAdapter().PlayButtonClick();
    manager.Analytics().SendScreenAction(Id, "start_game");
    if (!HasInternet()) return manager.UiAdapter().OpenCommonNoInternetPopup();
    _codeLetterViews.back()->SetSelected(false);
    // Set before the request goes out, so that an answer, however quick, finds the waiting state
    // already begun and ShowError can follow it.
    _states->SetWaitingState();
    manager.NotificationController().SoftHideToast();
    std::string code;
    for (const std::string& letter : _code) code += letter;
    manager.RequestJoin(code, engine::whileAlive(this, [this](const RequestJoinCommand& command) {
                            // The player may have left while the server was asked; the answer then
                            // neither starts a level nor shows an error.
                            if (!IsShown()) return;
                            if (command.IsSuccessful()) return StartLevel(command);
                            multiplayer::Manager().Analytics().SendScreen(InvalidId, Id);
                            multiplayer::Manager().RequestGameHub();
                            ShowError(command.ErrorReason());
                        }));
}

void Popup::StartLevel(const RequestJoinCommand& game) {
    const engine::Ref<Popup> self(this);
    // Starting can outlast the popup, so both callbacks hold a Ref and check it before use.
    // StartLevel gets this check as well as onStarted.
    const auto isWanted = [self] { return self && self->IsShown(); };
    const auto onStarted = [self, isWanted](bool isStarted, ErrorReason reason) {
        // Comes before the check, so the hub is requested even when the popup is no longer shown.
        multiplayer::Manager().RequestGameHub();
        if (!isWanted()) return;
        if (isStarted)
            self->Manager().Close<Popup>();
        else
            self->ShowError(reason);
    };
    multiplayer::Manager().StartLevel(game.RoomId(), game.SessionId(), game.LevelId(), game.LevelVersion(), Id,
                                      onStarted, isWanted);
}

void Popup::ShowError(ErrorReason reason) {
    using enum EnterCodeErrorType;
    // These two say nothing about the code itself, so they get a popup of their own, and this one
    // goes back to an empty code instead of its error state.
    if (reason == ErrorReason::TimeOut || reason == ErrorReason::ConnectionError) {
        multiplayer::Manager().UiAdapter().OpenErrorPopup(reason);
        return TryAgain();
    }
    // Reasons without a text of their own become SomethingWrong. The value is kept because
    // OnErrorClick chooses by it where the button leads.
    _error = reason == ErrorReason::FoundActiveGame             ? FoundActiveGame
             : reason == ErrorReason::InviteCodeNotFound        ? InviteCodeNotFound
             : reason == ErrorReason::FinishedGameAlreadyExists ? FinishedGameAlreadyExists
                                                                : SomethingWrong;
    const auto keys = std::ranges::find(_config->LocalizationKeys, _error, &EnterFriendCodeLocalizationKeys::ErrorType);
    if (keys != _config->LocalizationKeys.end()) {
        modules::ShowTranslated(*_errorTitleLabel, keys->TitleKey);
        modules::ShowTranslated(*_errorDescriptionLabel, keys->DescriptionKey);
        modules::ShowTranslated(*_errorButtonLabel, keys->ButtonKey);
    }
    _states->SetErrorState();
}

void Popup::OnErrorClick() {
    using enum EnterCodeErrorType;
    multiplayer::Manager().UiAdapter().PlayButtonClick();
    const bool leadsToWindow = _error == FoundActiveGame || _error == FinishedGameAlreadyExists;
    multiplayer::Manager().Analytics().SendScreenAction(InvalidId, _error == FoundActiveGame ? "view_games"
                                                                   : leadsToWindow           ? "view_friends"
                                                                                             : "try_again");
    // With a game already there, typing again wouldn't help, so those two errors lead to the
    // multiplayer window; the others lead back to typing.
    leadsToWindow ? OpenMultiplayer() : TryAgain();
}

void Popup::TryAgain() {
    // Cleared before the way back begins, so that the letters fade in as empty places.
    ResetCodeLetters();
    _states->ReturnToDefaultStateAfterError();
}

void Popup::OpenMultiplayer() {
    // If that window is already open, going back is enough, and it isn't opened a second time.
    if (Manager().IsOpened<MultiplayerWindowController>()) return OnBack();
    multiplayer::Manager().UiAdapter().OpenMultiplayerScreen(nullptr, {});
}

void Popup::OnBack() {
    multiplayer::Manager().UiAdapter().PlayButtonClick();
    Manager().Back();
}

}  // namespace quillora::multiplayer
