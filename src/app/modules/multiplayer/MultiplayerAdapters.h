/*
 * Connects the multiplayer module to the game through adapters for the locale, the interface and
 * the analytics, so that the module works with its own interfaces and not with the game's classes.
 * The adapters hold references to the game's objects and pass calls on to them. The locale adapter
 * also works in the other direction: it tells the module when the player's locale changes.
 */
#pragma once

#include "game/analytics/DudurazarAnalytics.h"
#include "game_data/profile/UserProfileManager.h"
#include "modules/multiplayer/GameContracts.h"
#include "screens/menus/TabBarManager.h"

namespace quillora::game {
class SaveDataManager;
}

namespace quillora::app {

// Keeps no locale of its own: a direct question and the change event both read it from the
// profile.
class MultiplayerLocaleAdapter : public engine::Tracked, public multiplayer::IMultiplayerLocaleAdapter {
public:
    explicit MultiplayerLocaleAdapter(engine::Ref<game::UserProfileManager> userProfileManager)
        : _userProfileManager(std::move(userProfileManager)) {
        // The parameter has been moved from by now, so the subscription goes through the member.
        // The locale is read when the event fires, not when the subscription is made.
        _userProfileManager->OnLocaleChanged.subscribe(this, [this] { LocaleChangeEvent.raise(Locale()); });
    }
    std::string Locale() const override { return _userProfileManager->Locale(); }

private:
    const engine::Ref<game::UserProfileManager> _userProfileManager;
};

// Tab requests go straight to the tab bar manager; windows, toasts and popups need lookups and are
// handled in the source file.
class MultiplayerUiAdapter : public engine::Tracked, public multiplayer::IMultiplayerUiAdapter {
public:
    MultiplayerUiAdapter(engine::Ref<menus::TabBarManager> tabBarManager, engine::Ref<game::SaveDataManager> saves)
        : _tabBarManager(std::move(tabBarManager)), _saves(std::move(saves)) {}

    void OpenMainMenuScreen(std::function<void()> callback) override { _tabBarManager->OpenMainMenu(callback); }
    void OpenMultiplayerScreen(std::function<void()> callback,
                               const multiplayer::MultiplayerWindowSettings& settings) override {
        // The two settings types share a name but belong to different modules. NeedToUpdateGameHub
        // is the one value carried across, so a new setting must be added here to reach the menus.
        _tabBarManager->OpenMultiplayer(callback, menus::MultiplayerWindowSettings{settings.NeedToUpdateGameHub});
    }
    /// The result of a game with a friend, from any scene; nothing when one is shown already.
    void OpenWinScreen(const std::string& userName, const std::string& opponentName, int userScore, int opponentScore);

    std::string TopScreenId() const override;
    bool IsMultiplayerTabOpen() const override {
        // The multiplayer tab is recognized by its button, so this comparison must change if the
        // tab moves to another one.
        return _tabBarManager->CurrentTab() == ui::TabBarButtonType::CustomButton1;
    }
    std::vector<ui::TabBarButtonType> GetTabBarButtons() const override { return _tabBarManager->GetTabs(); }
    void OnTabBarClick(ui::TabBarButtonType tab) override { _tabBarManager->OnTabClicked(tab); }

    bool IsAvailableToShowToast() const override;
    engine::Object* ToastParent() const override;

    void PlayButtonClick() override;
    void OpenWaitingIndicator() override;
    void CloseWaitingIndicator() override;
    void OpenNoInternetPopup() override;
    void OpenCommonNoInternetPopup() override;
    void OpenSomethingWrongPopup() override;
    void OpenErrorPopup(multiplayer::ErrorReason errorReason) override;

private:
    const engine::Ref<menus::TabBarManager> _tabBarManager;
    // Read for the tutorial progress, which decides whether a toast may show over the first
    // lesson.
    const engine::Ref<game::SaveDataManager> _saves;
};

// Forwards multiplayer's analytics with the arguments in the same order. Toasts have calls of
// their own, and the room id goes along with the toast's screen but not with its actions.
class MultiplayerAnalytics : public engine::Tracked, public multiplayer::IMultiplayerAnalytics {
public:
    explicit MultiplayerAnalytics(engine::Ref<game::DudurazarAnalytics> analytics) : _analytics(std::move(analytics)) {}

    void SendScreen(const std::string& screen, const std::string& placement) override {
        _analytics->SendScreen(screen, placement);
    }
    void SendScreenAction(const std::string& screen, const std::string& action) override {
        _analytics->SendScreenAction(screen, action);
    }
    void SendToastScreen(const std::string& screen, const std::string& placement, const std::string& roomId) override {
        _analytics->SendToastScreen(screen, placement, roomId);
    }
    void SendToastScreenAction(const std::string& screen, const std::string& action) override {
        _analytics->SendToastScreenAction(screen, action);
    }

private:
    const engine::Ref<game::DudurazarAnalytics> _analytics;
};

}  // namespace quillora::app
