#pragma once

#include "engine/draw/ParticleSystem.h"
#include "engine/motion/Routine.h"
#include "modules/tournaments/ui/calibration/TournamentsCalibrationScreenView.h"
#include "modules/tournaments/ui/leaderboards/LeaderboardView.h"
#include "modules/tournaments/ui/leaderboards/LeaderboardsLayoutConfigurator.h"
#include "modules/tournaments/ui/leaderboards/ScrollSnap.h"

namespace quillora::tournaments {

/// The tournament's leaderboards side by side, with a tab for each when there are two.
class TournamentsLeaderboardsScreenView : public TournamentsCalibrationScreenView {
public:
    void ConfigureView(TournamentEvent& tournament);
    /// Fresh data has come. What moves on the open board arrives first.
    void UpdateLeaderboards();
    /// The tournament is over: the open board shows the player's last place, and the screen answers no more. False
    /// when none is open.
    bool FinishTournament(std::function<void()> onPlayed);

    struct Promotion {
        LeaderboardType Type;
        TournamentsAvatarInfo Avatar;
    };
    /// Of the avatar that the open board offers, if the player hasn't been told of it.
    std::optional<Promotion> DuePromotion() const;
    void PlayFlyGiftAnimation();
    // For a host whose own particles have that scale on the screen.
    void SetParticleScale(float hostScale);
    void SetParticleGravityModifierMultiplier(float hostScale);

    // With the leaderboard's index.
    engine::Event<int> TabClicked, TabOpened;

    void Init() override;
    void OnOrientationChanged(ui::NimboScreenOrientation orientation) override;

protected:
    /// The score counts up, and the window is a card over another one.
    virtual bool IsModal() const { return false; }
    virtual void UpdateLeaderboardsLayout();
    void OnUnsubscribe() override;
    void ShowLogic(std::function<void()> onComplete) override;
    void HideLogic(std::function<void()> onComplete) override;

private:
    LeaderboardView* OpenBoard() const;
    LeaderboardType TypeOf(int index) const { return _tournament->Leaderboards()[index].Type; }
    LeaderboardView& MakeBoard();
    void ConfigureTabs();
    void ConfigureLayout();
    void UpdateBadges();
    /// False for the open one.
    bool TryOpenTab(int index, bool isAlreadyThere);
    void OpenTab(int index);
    void MarkVisited();
    void OnAnimatingStateChanged();
    void OnParticlesRequired(engine::RectTransform& row);
    float ParticleScaleFor(float hostScale) const;

    engine::Ref<engine::Label> _timerText;
    engine::TemplateOf<LeaderboardView> _leaderboardPrefab;
    engine::Ref<engine::RectTransform> _leaderboardsContainer;
    engine::Ref<engine::ScrollView> _parentScroll;
    engine::Ref<ScrollSnap> _parentScrollSnap;
    engine::Ref<engine::ParticleSystem> _particles;  ///< may be absent
    engine::Ref<TournamentsFlyGiftAnimation> _flyGiftAnimation;
    engine::Ref<TournamentsLeaderboardsPrizesContainer> _prizesContainer;  ///< may be absent
    engine::Ref<LeaderboardsLayoutConfigurator> _layout;

    engine::Ref<TournamentEvent> _tournament;
    std::vector<engine::Ref<LeaderboardView>> _leaderboardsView;  ///< by leaderboard, made when they are first opened
    int _lastTab = -1;
    float _particleGravity = 0;  ///< of the design
    engine::RoutineHandle _timer, _waitForAnimation, _finish;
    engine::Subscriptions _whileShown;

    REFLECT(TournamentsLeaderboardsScreenView, (TournamentsCalibrationScreenView), _timerText, _leaderboardPrefab,
            _leaderboardsContainer, _parentScroll, _parentScrollSnap, _particles, _flyGiftAnimation, _prizesContainer,
            _layout)
};

/// The same as a card over the end of a game.
class TournamentsLeaderboardsModalScreenView : public TournamentsLeaderboardsScreenView {
public:
    void SubscribeButtons(const Actions& actions) override {
        TournamentsLeaderboardsScreenView::SubscribeButtons(actions);
        if (_modalBackgroundBackButton) _buttons.add(_modalBackgroundBackButton->onClick.subscribe(this, actions.Back));
    }
    void OnOrientationChanged(ui::NimboScreenOrientation orientation) override {
        TournamentsLeaderboardsScreenView::OnOrientationChanged(orientation);
        AlignTopBackground();
    }

protected:
    bool IsModal() const override { return true; }
    void ShowLogic(std::function<void()> onComplete) override {
        TournamentsLeaderboardsScreenView::ShowLogic(std::move(onComplete));
        AlignTopBackground();
    }

private:
    /// It reaches from the card up behind the status bar.
    void AlignTopBackground() {
        if (_topBackground && _safeAreaRt) _topBackground->setOffsetMax({0, rect().height() - _safeAreaRt->height()});
    }

    engine::Ref<engine::RectTransform> _safeAreaRt, _topBackground;
    engine::Ref<engine::Button> _modalBackgroundBackButton;

    REFLECT(TournamentsLeaderboardsModalScreenView, (TournamentsLeaderboardsScreenView), _safeAreaRt, _topBackground,
            _modalBackgroundBackButton)
};

}  // namespace quillora::tournaments
