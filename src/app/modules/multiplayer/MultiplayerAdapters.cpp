/*
 * Carries out what multiplayer asks of the game's interface: it opens the win screen, tells
 * whether and where a toast may show, and passes popups and sounds on. Windows and scenes are
 * looked up at each call and not stored, so the answers follow what is open at that moment.
 * Opening the win screen may need another scene first, and the rest of that work then runs in a
 * callback.
 */
#include "app/modules/multiplayer/MultiplayerAdapters.h"

#include "app/modules/multiplayer/MultiplayerPopups.h"
#include "app/modules/multiplayer/MultiplayerWinScreen.h"
#include "game/flow/GameScreens.h"
#include "game/flow/WinScreenUtils.h"
#include "game_data/saves/SaveDataManager.h"
#include "screens/session/GameWindowController.h"
#include "screens/session/game_end/WinScreenController.h"
#include "shell/scenes/SceneHelper.h"
#include "ui/framework/windows/WindowKinds.h"
#include "ui/framework/windows/WindowsManager.h"
#include "ui/kit/Services.h"
#include "ui/kit/popups/CommonPopups.h"

namespace quillora::app {

using game::GameMode;
using kit::FindService;
using shell::SceneHelper;

namespace {

/// The windows over which a toast disturbs nobody.
constexpr std::string_view WindowsWithToasts[] = {"MeWindowController",
                                                  "MainMenuWindowController",
                                                  "MultiplayerWindowController",
                                                  "GameWindowController",
                                                  "WinScreenController",
                                                  "SettingsWindowController",
                                                  "SubSettingsWindowController",
                                                  "LanguageWindowController",
                                                  "AboutWindowController",
                                                  "DailyChallengeCalendarWindow",
                                                  "DailyChallengeCupWindow",
                                                  "DailyChallengeLoseScreenDudurazar",
                                                  "DailyChallengeWinScreen",
                                                  "EventsBookStoryScreenController",
                                                  "TournamentsLeaderboardsScreenController",
                                                  "TournamentsLeaderboardsModalScreenController",
                                                  "EventPreparationScreenController"};

}  // namespace

// Everything the screen needs is gathered up front and copied into the callback, because the
// caller's strings may be gone by the time a scene has loaded.
void MultiplayerUiAdapter::OpenWinScreen(const std::string& userName, const std::string& opponentName, int userScore,
                                         int opponentScore) {
    game::WinScreenSettings settings{.UserScore = userScore,
                                     .OpponentScore = opponentScore,
                                     .UserName = userName,
                                     .OpponentName = opponentName,
                                     .GameMode = GameMode::Multiplayer,
                                     .WidgetPairs = game::WinScreenUtils::GetWidgets(GameMode::Multiplayer),
                                     .EventData = game::WinScreenUtils::GetEventData()};
    // Has to come before the lambda, which copies the settings as they are when it is made.
    AddFriendsButton(settings);
    const auto open = [settings] {
        // Looked up inside the callback, since the scene may have changed after the callback was
        // made.
        const auto windows = FindService<ui::WindowsManager>();
        if (!windows) return engine::Log::error("WindowsManager is null.");
        // Keeps a repeated request from stacking a second win screen on the first. Just the top
        // window is compared.
        if (!dynamic_cast<session::WinScreenController*>(windows->GetTop()))
            FindService<game::IGameScreens>()->OpenWinScreen(*windows, settings);
    };
    // In the Game scene the screen opens at once; from any other, the same callback is handed to
    // the scene load.
    if (SceneHelper::CurrentScene() == shell::ProjectScenes::Game) return open();
    SceneHelper::LoadScene(shell::ProjectScenes::Game, open);
}

std::string MultiplayerUiAdapter::TopScreenId() const {
    const ui::IWindowController* top = SceneHelper::TopWindow();
    // An empty string stands for no window at all.
    return top ? top->ScreenId() : "";
}

// The checks go from refusal to consent. No manager or no top window means no; an open game window
// can refuse on its own grounds; after that the top window must be one of the listed kinds or
// carry the one accepted screen id.
bool MultiplayerUiAdapter::IsAvailableToShowToast() const {
    const auto windows = FindService<ui::WindowsManager>();
    const ui::IWindowController* top = windows ? windows->GetTop() : nullptr;
    if (!top) return false;
    if (windows->IsOpened<session::GameWindowController>()) {
        const auto* window = windows->GetController<session::GameWindowController>();
        // Default mode counts as the first lesson just while the tutorial is unfinished. Another
        // mode, or Default after the tutorial, doesn't hold a toast back.
        const bool isFirstLesson = window->GameInstance()->Setup.GameMode == GameMode::Default &&
                                   !_saves->TutorialProgress.IsTutorialCompleted();
        // A toast that the game window is already showing also refuses a new one.
        if (isFirstLesson || window->IsToastActive()) return false;
    }
    // The screen id is a second way in, for a top window whose type isn't on the list.
    return ui::IsNamedLike(engine::typeOf(*top), WindowsWithToasts) || top->ScreenId() == "ge_screen";
}

// Toasts hang on the manager's object and not on the top window's. Null when there is no manager,
// so the caller has to check.
engine::Object* MultiplayerUiAdapter::ToastParent() const {
    const auto windows = FindService<ui::WindowsManager>();
    return windows ? &windows->object() : nullptr;
}

void MultiplayerUiAdapter::PlayButtonClick() {
    kit::PlayButtonClick();
}
// Opening and closing are passed straight on; the adapter doesn't count them or remember whether
// the indicator is up.
void MultiplayerUiAdapter::OpenWaitingIndicator() {
    kit::CommonPopups::OpenWaitingIndicatorStatic();
}
void MultiplayerUiAdapter::CloseWaitingIndicator() {
    kit::CommonPopups::CloseWaitingIndicatorStatic();
}
// Multiplayer's own popup, while OpenCommonNoInternetPopup shows the one from the common kit.
void MultiplayerUiAdapter::OpenNoInternetPopup() {
    MultiplayerPopups::OpenNoInternetPopup();
}
void MultiplayerUiAdapter::OpenCommonNoInternetPopup() {
    kit::CommonPopups::OpenNoInternetPopupStatic();
}
void MultiplayerUiAdapter::OpenSomethingWrongPopup() {
    MultiplayerPopups::OpenSomethingWrongPopup();
}
void MultiplayerUiAdapter::OpenErrorPopup(multiplayer::ErrorReason errorReason) {
    MultiplayerPopups::OpenErrorPopup(errorReason);
}

}  // namespace quillora::app
