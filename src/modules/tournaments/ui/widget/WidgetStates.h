/*
 * Declares the interchangeable bodies of the tournament widget, which share one interface for
 * their heights, updates and visibility. Calibration and active state only draw what UpdateState
 * hands them, whereas the animation state also runs timed routines and raises events. Its owner
 * sets the parameters first, then subscribes and starts loading, and ends with Unsubscribe and
 * Hide.
 */
#pragma once

#include "engine/base/Subscriptions.h"
#include "engine/draw/Image.h"
#include "engine/motion/Routine.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "engine/ui/LayoutGroup.h"
#include "modules/tournaments/ui/widget/WidgetLeaderboardView.h"

namespace quillora::tournaments {

/// What the widget shows between its title and its button.
class ITournamentsWidgetState {
public:
    virtual ~ITournamentsWidgetState() = default;
    virtual float MinHeight() const = 0;
    virtual float PreferredHeight() const = 0;
    // May be called repeatedly, so an implementation has to cope with data that is still awaited.
    virtual void UpdateState(TournamentEvent& tournament) = 0;
    virtual void SetEnabled(bool isEnabled) = 0;
};

/// The player isn't on the leaderboards yet.
class WidgetCalibrationState : public engine::Component, public ITournamentsWidgetState {
public:
    // Includes the no-internet element only while it is active, so the height can change after
    // UpdateState.
    float MinHeight() const override { return Height(&engine::LayoutElement::minHeight); }
    float PreferredHeight() const override { return Height(&engine::LayoutElement::preferredHeight); }
    void UpdateState(TournamentEvent& tournament) override;
    void SetEnabled(bool isEnabled) override { object().setActive(isEnabled); }

private:
    float Height(float (engine::LayoutElement::*height)() const) const;

    engine::Ref<engine::Label> _calibrationText;
    engine::Ref<engine::VerticalLayoutGroup> _layoutGroup;
    engine::Ref<engine::LayoutElement> _noInternetElement, _descriptionElement;

    REFLECT(WidgetCalibrationState, (engine::Component), _calibrationText, _layoutGroup, _noInternetElement,
            _descriptionElement)
};

/// By how many places the player has moved. Nothing for none.
struct WidgetPositionIndicator {
    engine::Ref<engine::Image> Container;
    engine::Ref<engine::Label> Delta;
    engine::Ref<engine::Object> Up, Down;

    // Positive for places gained, negative for places lost.
    void Show(int delta) const;

    REFLECT(WidgetPositionIndicator, (), Container, Delta, Up, Down)
};

/// The player's place on one leaderboard.
struct WidgetPositionRow {
    engine::Ref<engine::RectTransform> Container;
    engine::Ref<engine::Label> Name, Position;
    engine::Ref<engine::Object> NoInternet;
    WidgetPositionIndicator Indicator;

    // The index is that of the leaderboard within the tournament. While an update is awaited,
    // NoInternet replaces both place and indicator.
    void Show(std::string_view nameKey, const TournamentEvent& tournament, int index) const;

    REFLECT(WidgetPositionRow, (), Container, Name, Position, NoInternet, Indicator)
};

/// The player's places on both leaderboards, or place and score on the only one.
class WidgetActiveState : public engine::Component, public ITournamentsWidgetState {
public:
    float MinHeight() const override { return _layoutElement->minHeight(); }
    float PreferredHeight() const override { return _layoutElement->preferredHeight(); }
    void UpdateState(TournamentEvent& tournament) override;
    void SetEnabled(bool isEnabled) override { object().setActive(isEnabled); }

private:
    // Needs at least one leaderboard. Uses the first row for the place and hides the second.
    void ShowScore(const TournamentEvent& tournament);

    engine::Ref<engine::LayoutElement> _layoutElement;
    WidgetPositionRow _row1, _row2;
    engine::Ref<engine::Object> _rowScoreContainer, _rowScoreStarContainer;
    engine::Ref<engine::Label> _rowScoreName, _rowScoreText;

    REFLECT(WidgetActiveState, (engine::Component), _layoutElement, _row1, _row2, _rowScoreContainer,
            _rowScoreStarContainer, _rowScoreName, _rowScoreText)
};

/// A part of the leaderboard, on which the player climbs.
class WidgetAnimationState : public engine::Component, public ITournamentsWidgetState {
public:
    float MinHeight() const override { return _layoutElement->minHeight(); }
    float PreferredHeight() const override { return _layoutElement->preferredHeight(); }
    void UpdateState(TournamentEvent& tournament) override;
    void SetEnabled(bool isEnabled) override { object().setActive(isEnabled); }

    void Subscribe();
    // Ends all three subscriptions at once; routines that are waiting go on until Hide.
    void Unsubscribe() { _input.end(); }
    void Hide();
    // Can be called from outside to skip the wait. It stops a retry, but not the wait of the first
    // load.
    void ShowNoInternet();
    void TryPlayAnimation() { _leaderboard->TryPlayAnimation(); }
    /// Before it is shown.
    void SetWidgetParameters(bool isPlayAnimation, LeaderboardType type) {
        // ShowLeaderboard reads both values, and the type also decides which board SeenRank and
        // Rank look at, so a later change wouldn't alter a board already shown.
        _isPlayAnimation = isPlayAnimation;
        _type = type;
    }
    /// Shows that it is loading until there is a leaderboard, or for a while.
    void InitLeaderboard();
    // Counts from 0 like Rank, and both give -1 without a leaderboard of the chosen type.
    // Comparing the two tells whether the player has moved since.
    int SeenRank(const TournamentEvent& tournament) const;
    int Rank(const TournamentEvent& tournament) const;

    // True when the animation starts, false when it ends.
    engine::Event<bool> OnAnimatingStateChanged;
    engine::Event<bool> OnEndStateChanged;  ///< true after the climb, false without a connection

protected:
    // Stops the routines, which would otherwise resume on an object that is gone.
    void onDestroyed() override { Hide(); }

private:
    enum class WidgetState { Show, NoInternet, Loading };

    // The position of the first leaderboard of the chosen type, or -1. Callers must check it
    // before using it as an index.
    int LeaderboardIndex(const TournamentEvent& tournament) const;
    void SetState(WidgetState state);
    void ShowLeaderboard(TournamentEvent& tournament);
    void ShowResult();
    void TryConnect();
    engine::Routine Connect();
    void SetWidthRetryButton();
    void OnAnimatingStateChange(bool isAnimating);

    engine::Ref<WidgetLeaderboardView> _leaderboard;
    engine::Ref<engine::Object> _leaderboardObject, _loader, _noInternet;
    engine::Ref<engine::Button> _retryButton;
    engine::Ref<engine::Label> _textRetry;
    engine::Ref<engine::LayoutElement> _layoutElementRetry, _layoutElement;
    bool _isPlayAnimation = false;
    LeaderboardType _type = LeaderboardType::total_score;

    // Set by ShowLeaderboard and not reset, even by Hide. From then on, updates and the end of the
    // first load leave the board alone. Unlike the fields above, this one and those below aren't
    // reflected.
    bool _isWidgetShown = false;
    // Kept apart because only the retry holds back UpdateState; the first load lets it show the
    // board early.
    engine::RoutineHandle _tryConnectCoroutine, _loading;
    engine::Subscriptions _input;

    REFLECT(WidgetAnimationState, (engine::Component), _leaderboard, _leaderboardObject, _loader, _noInternet,
            _retryButton, _textRetry, _layoutElementRetry, _layoutElement, _isPlayAnimation, _type)
};

}  // namespace quillora::tournaments
