/*
 * Opens the popup that fits an error, for errors of the multiplayer protocol and of a running game
 * alike. All popups share one screen id and close action, and differ in the reason they pass on.
 */
#include "app/modules/multiplayer/MultiplayerPopups.h"

#include "shell/Constants.h"
#include "ui/kit/popups/CommonPopups.h"

namespace quillora::app {

using kit::CommonPopups;

namespace {
constexpr auto& Screen = shell::Constants::ScreenId::ConnectionProblem;
constexpr char CloseAction[] = "ok";
}  // namespace

void MultiplayerPopups::OpenNoInternetPopup() {
    CommonPopups::OpenNoInternetPopupStatic(Screen, CloseAction, "no_internet");
}
void MultiplayerPopups::OpenNoConnectionPopup() {
    CommonPopups::OpenNoConnectionPopupStatic(Screen, CloseAction, "bad_connection");
}
void MultiplayerPopups::OpenSomethingWrongPopup() {
    CommonPopups::OpenSomethingWrongPopupStatic(Screen, CloseAction, "server_error");
}

void MultiplayerPopups::OpenErrorPopup(multiplayer::ErrorReason errorReason) {
    using enum multiplayer::ErrorReason;
    // An aborted request shows nothing. A missing connection is picked out before the general
    // check for network errors, so that it gets its own popup.
    if (errorReason == Abort) return;
    if (errorReason == NoInternet) return OpenNoInternetPopup();
    IsNetworkError(errorReason) ? OpenNoConnectionPopup() : OpenSomethingWrongPopup();
}

void MultiplayerPopups::OpenErrorPopup(game::GameErrorType errorType) {
    using enum game::GameErrorType;
    if (errorType == SomethingWentWrong) return OpenSomethingWrongPopup();
    // Here the fallback is the connection popup, whereas an unrecognized ErrorReason ends in the
    // "something wrong" one.
    errorType == NoInternet ? OpenNoInternetPopup() : OpenNoConnectionPopup();
}

}  // namespace quillora::app
