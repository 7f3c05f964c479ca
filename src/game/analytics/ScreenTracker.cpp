/*
 * Keeps the ids of the open windows in the order they opened, so that the way the player came can
 * be told from them. Opening a window appends its id, closing one takes a single id away, and a
 * loading scene drops them all. Before either removal the oldest id is set aside, which gives
 * `Placement` an answer once the list is empty.
 */
#include "game/analytics/ScreenTracker.h"

#include <algorithm>

#include "ui/framework/popups/NimboPopup.h"
#include "ui/framework/windows/WindowKinds.h"

namespace quillora::game {

namespace {

// By name, as they belong to the screens and modules above.
constexpr std::string_view TrackedWindows[] = {"MeWindowController",
                                               "MainMenuWindowController",
                                               "DailyChallengeCalendarWindow",
                                               "WinScreenController",
                                               "MultiplayerWindowController",
                                               "AddFriendPopupController",
                                               "EnterFriendCodePopupController",
                                               "EditNamePopupController",
                                               "EventsBookStoryScreenController",
                                               "EventPreparationScreenController",
                                               "TournamentsLeaderboardsScreenController",
                                               "TournamentsLeaderboardsModalScreenController"};

}  // namespace

std::string ScreenTracker::GetTrackableScreenId(const ui::IWindowController& window) {
    const std::string id = window.ScreenId();
    const auto& type = engine::typeOf(window);
    const bool asksIfSure = id == "are_you_sure_popup" && type.is<ui::NimboPopupController>();
    // The `||` chain binds before `?:`, so one match of the three is enough. The id
    // "are_you_sure_popup" counts only together with its type, "ge_screen" by itself.
    return ui::IsNamedLike(type, TrackedWindows) || asksIfSure || id == "ge_screen" ? id : "";
}

void ScreenTracker::OnWindowOpened(const ui::IWindowController& window) {
    _screenIds.push_back(_screenIdMap[&window] = window.ScreenId());
}

void ScreenTracker::OnWindowClosed(const ui::IWindowController& window) {
    std::string id = window.ScreenId();
    if (id.empty()) id = _screenIdMap[&window];
    // Must come before the erase: when the last window closes, its id is still at the front here.
    RememberOldestScreen();
    // Searched from the back, since an id may be there twice: closing A in {A, B, A} leaves {A,
    // B}. `base()` points one past the element found, hence `std::prev`.
    if (const auto last = std::find(_screenIds.rbegin(), _screenIds.rend(), id); last != _screenIds.rend())
        _screenIds.erase(std::prev(last.base()));
    _screenIdMap.erase(&window);
}

void ScreenTracker::OnSceneLoading() {
    RememberOldestScreen();
    _screenIds.clear();
    _screenIdMap.clear();
}

void ScreenTracker::RememberOldestScreen() {
    // With {A, B} open when a scene loads, this keeps A, the one beneath, and not B. An empty list
    // leaves the earlier id in place.
    if (!_screenIds.empty()) _lastScreenId = _screenIds.front();
}

}  // namespace quillora::game
