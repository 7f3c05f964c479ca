#pragma once

#include "engine/base/Subscriptions.h"
#include "modules/tournaments/event/TournamentsEventController.h"
#include "modules/tournaments/ui/UiSettings.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::tournaments {

/// Opens the screen or popup that fits the current tournament, and keeps at most one popup waiting until the game has
/// time for it.
class TournamentsUiController : public engine::Tracked {
public:
    TournamentsUiController(const AppInfoProvider& app, const TournamentsInitializationData& data,
                            const TournamentsFiles& files, TournamentsEventController& events,
                            TournamentsBackendController& backend);

    /// The game's, which then knows the windows of the tournament's content; none while nothing can be shown.
    ui::IWindowsManager* WindowsManager() const;
    /// There is a tournament to show, and it has its content.
    bool CanShowUi() const;
    bool IsTutorialPopUpShown() const { return _uiData->Data().IsTutorialShown; }
    bool IsBannerShown() const { return _uiData->Data().IsBannerShown; }  ///< ever, of any tournament

    /// False, and nothing happens, when there is no tournament to show. `onOpened` is called with its name before a
    /// screen opens.
    bool OpenCurrentTournamentInfoScreen(const std::function<void(const std::string&)>& onOpened,
                                         const std::string& from, bool sendRequest,
                                         ui::WindowTransition transition = nullptr);
    /// For the game, after a level that was started from the leaderboards.
    void OpenLeaderboardWithClientTransition(ui::WindowTransition transition);
    void OnBannerClicked();
    void OnWidgetClicked();

    // Popups.
    /// Tells the game that one waits, in place of the one before.
    void RequestShowPopUp(PopUpType type);
    /// The game has time for it. `onClosed` is called only when this has answered true.
    bool TryShowPendingPopUp(std::function<void()> onClosed);
    /// Now.
    bool ShowPopUp_Internal(PopUpType type, std::function<void()> onClosed = nullptr);
    /// The tournament is over: on open leaderboards they play it out first.
    void ProceedEventFinish(bool forceShow);
    void ShowFinishPopUp();
    void ShowTutorialPopUp();
    /// Of an avatar that a leaderboard offers, once in a tournament.
    bool CanShowPromotionPopup(LeaderboardType type) const;
    void ShowPromotionPopup(LeaderboardType type, const TournamentsAvatarInfo& avatar, std::function<void()> onClose);
    bool IsShowingPromotionPopup() const;

    // The menu banner.
    /// None while there is nothing to show.
    engine::Ref<engine::Template> GetBannerPrefab() const;
    void OnBannerShown();
    void OnBannerFocusChanged(bool isFocused);
    engine::Event<> OnBannerHasBeenShown;  ///< for the first time ever

    /// Keeps the screen from turning while something moves on it, in games that turn.
    void DisableAutorotation();
    void EnableAutorotation();

private:
    std::string TopScreenId() const;
    TournamentUISettings SettingsFor(const std::string& placement, bool sendRequest) const;
    void OpenCalibration(const std::string& from, ui::WindowTransition transition);
    struct LeaderboardsOpening {
        std::string From;
        bool SendRequest = false, IsModal = false;
        ui::WindowTransition Transition = nullptr;
    };
    void OpenLeaderboards(LeaderboardsOpening opening);
    void OpenLoadingScreen(const std::string& from);
    void OnLoaded(const TournamentsResponseData& response, const std::string& from);

    const AppInfoProvider& _app;
    const TournamentsInitializationData& _data;
    TournamentsEventController& _events;
    TournamentsBackendController& _backend;
    const FilePtr<TournamentsUiData> _uiData;
    std::optional<PopUpType> _requestedPopUpType;
    std::optional<engine::Subscriptions> _whileLoading;  ///< for the answer

    REFLECT(TournamentsUiController, (engine::Tracked))
};

}  // namespace quillora::tournaments
