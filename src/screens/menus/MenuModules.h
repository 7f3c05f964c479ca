#pragma once

#include <array>
#include <functional>
#include <optional>

#include "core/time/DateTime.h"
#include "engine/base/Event.h"
#include "engine/base/Math.h"
#include "engine/base/Reflect.h"

namespace quillora::ui {
class IWindowController;
class IWindowsManager;
}  // namespace quillora::ui

// What the menus need of the modules. Each is found in the service container, and may be absent.
namespace quillora::menus {

/// A module with a tab in the bar.
class ITabModule {
public:
    virtual ~ITabModule() = default;
    virtual bool IsTabWindow(const ui::IWindowController& window) const = 0;
};

struct MultiplayerWindowSettings {
    bool NeedToUpdateGameHub = true;
};

class IMultiplayerMenu : public ITabModule {
public:
    virtual bool IsFeatureAvailable() const = 0;
    /// Saved: the main menu has offered a game with a friend before.
    virtual bool IsMainMenuButtonDisplayed() const = 0;
    virtual void SetMainMenuButtonDisplayed(bool displayed) = 0;

    virtual bool IsProfileInitialized() const = 0;
    /// `completed` is called whatever the result.
    virtual void RequestProfile(std::function<void()> completed) = 0;
    virtual bool HasActiveGamesOrFriends() const = 0;

    virtual void OpenWindow(ui::IWindowsManager& windows, std::optional<MultiplayerWindowSettings> settings) = 0;
    virtual void OpenAddFriendPopup(ui::IWindowsManager& windows) = 0;

    REFLECT(IMultiplayerMenu, ())
};

/// From where the calendar was opened, for analytics.
enum class ShowCalendarPlacement { banner, start_screen, game_screen, win_screen, awards };

struct CalendarRequest {
    ShowCalendarPlacement Placement = ShowCalendarPlacement::start_screen;
    std::optional<std::array<engine::Vec2, 2>> Corners;  ///< of the star that flies in, as shares of the screen
    core::DateTime OpenMonth;                            ///< the default date names none
    bool ResetSelectedMonth = false, AutoClickPlay = false;
};

class IDailyChallengeMenu : public ITabModule {
public:
    virtual bool IsFeatureShown() const = 0;
    virtual void OpenCalendar(const CalendarRequest& request) = 0;

    REFLECT(IDailyChallengeMenu, ())
};

/// The entries of the profile window, some of which the settings have too.
enum class MeWindowElementType {
    None = -1,
    EmptySpace,
    Divider,
    Avatars,
    Awards,
    MyCollection,
    Settings,
    HowToPlay,
    Help,
    AboutGame,
    PrivacyRights,
    PrivacyPreferences,
    NewMessage = 13
};
ENUM_NAMES(MeWindowElementType, None, EmptySpace, Divider, Avatars, Awards, MyCollection, Settings, HowToPlay, Help,
           AboutGame, PrivacyRights, PrivacyPreferences, NewMessage)

class IProfileMenu : public ITabModule {
public:
    virtual void OpenMeWindow(ui::IWindowsManager& windows, std::optional<MeWindowElementType> startSubScreen) = 0;
    /// The language is another one.
    virtual void RequestContentUpdate() = 0;

    REFLECT(IProfileMenu, ())
};

/// Shows the popups of the modules one after the other.
class IMainScreenPopups {
public:
    virtual ~IMainScreenPopups() = default;
    /// True when one is shown.
    virtual bool ProcessMainScreenPopups(std::function<void()> onPopupClose) = 0;
    /// There is a new one.
    virtual engine::Event<>& OnPopupRequested() = 0;

    REFLECT(IMainScreenPopups, ())
};

}  // namespace quillora::menus
