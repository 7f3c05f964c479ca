/*
 * Lets the player change a name and hands the result to whoever opened the popup. Open stores the
 * settings and fills the input; after that, changes of the text decide whether saving is possible.
 * A click on save tidies the name, ends the input and calls SaveNameAction.
 */
#include "modules/multiplayer/ui/popups/EditNamePopupController.h"

#include "engine/motion/Routine.h"
#include "modules/multiplayer/ui/ViewServices.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::multiplayer {

using Popup = EditNamePopupController;

void Popup::OnInit() {
    constexpr int NameLength = 20;
    _nameInput->setCharacterLimit(NameLength);
}

void Popup::Open(const EditNamePopupSettings& settings) {
    _settings = settings;
    _nameInput->setText(settings.Name);
    UpdateSaveButtonState();
}

void Popup::ShowLogic(std::function<void()> onComplete) {
    AbstractWindowViewController::ShowLogic(std::move(onComplete));
    start([this]() -> engine::Routine {
        co_await engine::nextFrame();
        UpdateSaveButtonState();
        _nameInput->takeKeyboard();
    });
}

void Popup::OnSubscribe() {
    // The manager gets this handler too, outside _input, so it holds a Ref and does nothing once
    // the popup is gone.
    const auto back = [self = engine::Ref(this)] {
        if (self) self->Manager().Back();
    };
    const auto close = [back] {
        multiplayer::Manager().UiAdapter().PlayButtonClick();
        back();
    };
    Manager().SetOnEscape(back);
    _input = {_backButton->onClick.subscribe(this, back), _closeButton->onClick.subscribe(this, close),
              _saveButton->onClick.subscribe(this, &Popup::OnSaveButtonClick),
              _nameInput->onValueChanged.subscribe(this, [this](const std::string&) { UpdateSaveButtonState(); })};
}

void Popup::OnUnsubscribe() {
    _input.end();
}

void Popup::SetSaveButtonState(SaveButtonState state) {
    // The index is the state: for Disabled, which is 1, the second object is active and the others
    // are hidden.
    for (std::size_t i = 0; i < _saveButtonStateObjects.size(); ++i)
        _saveButtonStateObjects[i]->setActive(i == static_cast<std::size_t>(state));
    _saveButton->setInteractable(state == SaveButtonState::Enabled);
}

void Popup::UpdateSaveButtonState() {
    const std::string& name = _nameInput->text();
    // With "Ann" as the old name, both "Ann" and "   " leave the button disabled, while "Anna"
    // enables it.
    const bool isBlank = name.find_first_not_of(" \t\r\n") == name.npos;
    SetSaveButtonState(isBlank || name == _settings.Name ? SaveButtonState::Disabled : SaveButtonState::Enabled);
}

void Popup::OnSaveButtonClick() {
    std::string name = _nameInput->text();
    // Shortens each run of spaces to its first one: "Ann   Lee" becomes "Ann Lee".
    const auto isSecondSpace = [](char a, char b) { return a == ' ' && b == ' '; };
    name.erase(std::unique(name.begin(), name.end(), isSecondSpace), name.end());
    _nameInput->setText(name);
    multiplayer::Manager().UiAdapter().PlayButtonClick();
    multiplayer::Manager().Analytics().SendScreenAction(Id, "name_change");
    // Comes after setText, since a change of the text can run UpdateSaveButtonState, which would
    // replace Loading.
    SetSaveButtonState(SaveButtonState::Loading);
    _input.end();  // until the answer closes the popup
    if (_settings.SaveNameAction) _settings.SaveNameAction(name);
}

}  // namespace quillora::multiplayer
