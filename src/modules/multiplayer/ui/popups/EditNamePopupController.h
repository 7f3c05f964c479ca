/*
 * Declares the popup for editing a name and the settings it is opened with. The opener gives the
 * old name and a callback through Open; the popup gives the new name back through that callback.
 */
#pragma once

#include "engine/base/Subscriptions.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "ui/framework/windows/AbstractWindowViewController.h"
#include "ui/framework/windows/IWindowController.h"

namespace quillora::multiplayer {

struct EditNamePopupSettings {
    /// Whoever opened the popup closes it.
    std::function<void(const std::string& name)> SaveNameAction;
    // Fills the input at first, and is then what the typed text is compared with: an unchanged
    // name can't be saved.
    std::string Name;
};

/// The name that friends see.
class EditNamePopupController : public ui::AbstractWindowViewController, public ui::IOpen<EditNamePopupSettings> {
public:
    static constexpr char Id[] = "edit_name";

    std::string ScreenId() const override { return Id; }
    void Open(const EditNamePopupSettings& settings) override;

protected:
    void OnInit() override;
    void ShowLogic(std::function<void()> onComplete) override;
    void OnSubscribe() override;
    void OnUnsubscribe() override;

private:
    // The order is that of _saveButtonStateObjects, whose entries are picked by these values.
    enum class SaveButtonState { Enabled, Disabled, Loading };

    void SetSaveButtonState(SaveButtonState state);
    void UpdateSaveButtonState();
    void OnSaveButtonClick();

    engine::Ref<engine::Button> _backButton, _closeButton, _saveButton;
    std::vector<engine::Ref<engine::Object>> _saveButtonStateObjects;  ///< by `SaveButtonState`
    engine::Ref<engine::InputField> _nameInput;

    // A copy, so the callback and the old name stay at hand after Open returns.
    EditNamePopupSettings _settings;
    engine::Subscriptions _input;

    REFLECT(EditNamePopupController, (ui::AbstractWindowViewController), _backButton, _closeButton, _saveButton,
            _saveButtonStateObjects, _nameInput)
};

}  // namespace quillora::multiplayer
