#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/di/Initialize.h"

namespace quillora::kit {

/// The popups that any screen may need. Without a window manager none opens.
///
/// The three messages are reported to analytics under `screenId`, if there is one; `closeButtonAction` is the action
/// reported for their OK button, if there is one, and `screenReason` goes with both. A message that comes while another
/// popup of their kind is on top opens after it, and is reported then.
class CommonPopups : public core::VInitializeBase {
public:
    using Text = const std::string&;
    using Action = std::function<void()>;

    void OpenNoInternetPopup(Text screenId = {}, Text closeButtonAction = {}, Text screenReason = {});
    void OpenNoConnectionPopup(Text screenId = {}, Text closeButtonAction = {}, Text screenReason = {});
    /// Its second button leads to the support desk. False when it didn't open.
    bool OpenSomethingWrongPopup(Text screenId = {}, Text closeButtonAction = {}, Text screenReason = {});
    /// Asks whether to start a game over. The two actions have to close it; the back key closes it without either.
    bool OpenAreYouSurePopup(Action onAreYouSureAccepted, Action onAreYouSureDeclined);
    /// A saved game that can't be gone on with: it offers to start over, and closes itself before it does.
    void OpenDamagedGamePopup(Action onStartOver);
    /// The same for one whose puzzle isn't to be had any more: it offers another.
    void OpenMissingPuzzlePopup(Action onStartAnother);
    /// Above everything else, until it is closed.
    void OpenWaitingIndicator();
    void CloseWaitingIndicator();

    // The same through the service that is bound, if any.
    static void OpenNoInternetPopupStatic(Text screenId = {}, Text closeButtonAction = {}, Text screenReason = {});
    static void OpenNoConnectionPopupStatic(Text screenId = {}, Text closeButtonAction = {}, Text screenReason = {});
    static bool OpenSomethingWrongPopupStatic(Text screenId = {}, Text closeButtonAction = {}, Text screenReason = {});
    static bool OpenAreYouSurePopupStatic(Action onAreYouSureAccepted, Action onAreYouSureDeclined);
    static void OpenDamagedGamePopupStatic(Action onStartOver);
    static void OpenMissingPuzzlePopupStatic(Action onStartAnother);
    static void OpenWaitingIndicatorStatic();
    static void CloseWaitingIndicatorStatic();

protected:
    void OnInitialize() override;

private:
    /// At once, or when the popup before it is gone; not at all when the same message is on the screen.
    bool OpenInTurn(Text titleKey, std::function<bool()> open);
    void OpenNext();

    struct Waiting {
        std::string TitleKey;
        std::function<bool()> Open;
    };
    std::vector<Waiting> _waiting;
    std::string _shownTitle;

    REFLECT(CommonPopups, (core::VInitializeBase))
};

}  // namespace quillora::kit
