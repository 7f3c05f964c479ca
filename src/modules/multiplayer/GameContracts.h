#pragma once

// What the games with friends need of the game. Whoever implements one of these is `engine::Tracked` as well.

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "modules/multiplayer/protocol/ErrorReason.h"
#include "ui/framework/controls/tabs/TabBarButton.h"

namespace engine {
class Object;
}

namespace quillora::multiplayer {

class IMultiplayerLocaleAdapter {
public:
    virtual ~IMultiplayerLocaleAdapter() = default;
    /// In which the game is played, such as "en-US".
    virtual std::string Locale() const = 0;

    engine::Event<const std::string&> LocaleChangeEvent;

    REFLECT(IMultiplayerLocaleAdapter, ())
};

class IMultiplayerLevelAdapter {
public:
    virtual ~IMultiplayerLevelAdapter() = default;
    /// From now on also whenever the language changes.
    virtual void SubscribeCatalogs() = 0;
    /// Of all languages that have games with friends.
    virtual void FetchRemoteCatalogs() = 0;
    /// From the start of such a game until the player has left its last window.
    virtual bool IsActiveMultiplayerLevel() const = 0;
    /// `onFound` comes first, with the language whose catalog has the level. Only when it agrees the game is started.
    virtual void RequestLevelStart(std::uint32_t levelId, std::uint32_t levelVersion, const std::string& fromScreenId,
                                   std::function<bool(const std::string& locale)> onFound,
                                   std::function<void(bool isStarted)> callback) = 0;

    REFLECT(IMultiplayerLevelAdapter, ())
};

struct MultiplayerWindowSettings {
    bool NeedToUpdateGameHub = true;  ///< asks the server for what is new
};

/// The screens around the module's own.
class IMultiplayerUiAdapter {
public:
    virtual ~IMultiplayerUiAdapter() = default;
    virtual void OpenMainMenuScreen(std::function<void()> callback) = 0;
    virtual void OpenMultiplayerScreen(std::function<void()> callback, const MultiplayerWindowSettings& settings) = 0;

    /// Empty when no window is open.
    virtual std::string TopScreenId() const = 0;
    virtual bool IsMultiplayerTabOpen() const = 0;
    virtual std::vector<ui::TabBarButtonType> GetTabBarButtons() const = 0;
    virtual void OnTabBarClick(ui::TabBarButtonType tab) = 0;

    /// Nothing more important is on the screen.
    virtual bool IsAvailableToShowToast() const = 0;
    /// Above all windows of the present scene; none between two scenes.
    virtual engine::Object* ToastParent() const = 0;

    virtual void PlayButtonClick() = 0;
    virtual void OpenWaitingIndicator() = 0;
    virtual void CloseWaitingIndicator() = 0;
    virtual void OpenNoInternetPopup() = 0;
    /// The same message as anywhere in the game: it isn't reported.
    virtual void OpenCommonNoInternetPopup() = 0;
    virtual void OpenSomethingWrongPopup() = 0;
    /// None for a request that was aborted.
    virtual void OpenErrorPopup(ErrorReason errorReason) = 0;

    REFLECT(IMultiplayerUiAdapter, ())
};

/// The game's catalogue of analytics events.
class IMultiplayerAnalytics {
public:
    virtual ~IMultiplayerAnalytics() = default;
    virtual void SendScreen(const std::string& screen, const std::string& placement) = 0;
    virtual void SendScreenAction(const std::string& screen, const std::string& action) = 0;
    virtual void SendToastScreen(const std::string& screen, const std::string& placement,
                                 const std::string& roomId) = 0;
    virtual void SendToastScreenAction(const std::string& screen, const std::string& action) = 0;

    REFLECT(IMultiplayerAnalytics, ())
};

}  // namespace quillora::multiplayer
