/*
 * Declares the popup that shows the player's invite code and lets it be copied, with a button that
 * leads to the popup for a friend's code. The code comes through a RequestCodeCommand that the
 * popup holds, so the window may be on the screen while there is no code yet. What the player sees
 * depends on the code itself and on its PlayerCodeStatus, which picks the status object to show.
 */
#pragma once

#include "engine/motion/Motion.h"
#include "engine/motion/Routine.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "modules/multiplayer/ui/ViewServices.h"
#include "ui/framework/windows/AbstractWindowViewController.h"

namespace quillora::multiplayer {

/// Shows the code that a friend types to play with this player, and leads to where this player types a friend's.
class AddFriendPopupController : public ui::AbstractWindowViewController {
public:
    static constexpr char Id[] = "add_friend";

    std::string ScreenId() const override { return Id; }

protected:
    void ShowLogic(std::function<void()> onComplete) override;
    void HideLogic(std::function<void()> onComplete) override;
    void AfterShow() override { _isWhollyShown = true; }
    void OnSubscribe() override;
    void OnUnsubscribe() override;

private:
    // The values from 0 up are indexes into _codeStatusObjects: 0 for ReadyToCopy, 1 for Copied.
    // None is -1 and so matches no entry. Keep this order in step with the list.
    enum class PlayerCodeStatus { None = -1, ReadyToCopy, Copied };

    /// "123 456"
    static std::string FormatInviteCodeForOutput(const std::string& code);
    /// Without one, it is still to come.
    void SetPlayerCode(const std::string& code);
    void SetPlayerCodeStatus(PlayerCodeStatus status);
    void OnCodeAnswered(const RequestCodeCommand& command);
    engine::Routine LeaveWith(ErrorReason reason);
    void CopyCode();
    void OpenEnterFriendCodePopup();
    void OnBack();

    std::vector<engine::Ref<engine::Button>> _closeButtons;
    engine::Ref<engine::Button> _enterFriendCodePopupOpenButton, _copyCodeButton;
    engine::Ref<engine::Label> _codeText;
    std::vector<engine::Ref<engine::Object>> _codeStatusObjects;  ///< by `PlayerCodeStatus`
    engine::Ref<engine::Object> _loader;

    engine::Ref<RequestCodeCommand> _requestCodeCommand;
    std::string _inviteCode;
    bool _isWhollyShown = false;
    engine::Animation _copied{this};
    engine::Subscriptions _input;

    REFLECT(AddFriendPopupController, (ui::AbstractWindowViewController), _closeButtons,
            _enterFriendCodePopupOpenButton, _copyCodeButton, _codeText, _codeStatusObjects, _loader)
};

}  // namespace quillora::multiplayer
