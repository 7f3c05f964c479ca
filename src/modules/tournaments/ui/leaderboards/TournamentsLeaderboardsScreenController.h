#pragma once

#include "modules/tournaments/TournamentsAnalytics.h"
#include "modules/tournaments/ui/UiSettings.h"
#include "modules/tournaments/ui/leaderboards/TournamentsLeaderboardsScreenView.h"
#include "ui/framework/windows/AbstractWindowController.h"

namespace quillora::tournaments {

/// What the two leaderboards windows do alike.
class TournamentsLeaderboardsScreenControllerBase
    : public ui::AbstractWindowController<TournamentsLeaderboardsScreenView>,
      public ui::IOpen<TournamentUISettings> {
public:
    std::string ScreenId() const override { return "tournaments_leaderboards"; }
    void Open(const TournamentUISettings& settings) override { _settings = settings; }
    /// False when there is nothing to play it on.
    bool ProceedTournamentFinished(std::function<void()> onPlayed);
    void SetParticleScale(float hostScale) { View().SetParticleScale(hostScale); }
    void SetParticleGravityModifierMultiplier(float hostScale) {
        View().SetParticleGravityModifierMultiplier(hostScale);
    }

protected:
    virtual void OnBackButtonLogic() = 0;
    virtual void OnPlayButton(engine::RectTransform&) {}
    /// True when the tutorial is about to open.
    virtual bool TryShowTutorial();

    void OnShow(bool playAnimation, std::function<void()> onComplete) override;
    void OnHide(bool playAnimation, std::function<void()> onComplete) override;
    void OnSubscribe() override;

    void Report(TournamentsAnalytics::CloseAction action) const;

private:
    enum class ActionAfterRequest { None, Close, ShowFailPopUp };

    bool HasContent() const { return _settings.Tournament && _settings.Tournament->HasLeaderboards(); }
    void ReportOpened() const;
    void RequestFreshData();
    void ServeFailedRequest();
    void TryShowTutorialOrPromotion();
    void OnTournamentUpdated();
    /// In the next frame, if the window still has the input.
    void Later(std::function<void()> action);

    TournamentUISettings _settings;
    TournamentsAnalytics::PopupType _leaderboardsType = TournamentsAnalytics::PopupType::tr_screen;
    ActionAfterRequest _action = ActionAfterRequest::None;
    engine::Subscriptions _whileShown;

    REFLECT(TournamentsLeaderboardsScreenControllerBase, (ui::AbstractWindowControllerBase))
};

/// The full window, from which the player goes on to a game.
class TournamentsLeaderboardsScreenController : public TournamentsLeaderboardsScreenControllerBase {
protected:
    void OnBackButtonLogic() override;
    void OnPlayButton(engine::RectTransform& button) override;

    REFLECT(TournamentsLeaderboardsScreenController, (TournamentsLeaderboardsScreenControllerBase))
};

/// The card over the end of a game.
class TournamentsLeaderboardsModalScreenController : public TournamentsLeaderboardsScreenControllerBase {
public:
    const engine::TypeInfo& ViewType() const override {
        return engine::typeOf<TournamentsLeaderboardsModalScreenView>();
    }

protected:
    void OnBackButtonLogic() override;
    bool TryShowTutorial() override { return false; }

    REFLECT(TournamentsLeaderboardsModalScreenController, (TournamentsLeaderboardsScreenControllerBase))
};

}  // namespace quillora::tournaments
