/*
 * Declares the widget that shows the current tournament, and the answer it gives its host about
 * scrolling. The host shows and hides it through the common widget interface; one that also wants
 * to bring the climb into view waits for OnTournamentDataLoaded, scrolls if the state asks for it,
 * and then calls TryPlayAnimation.
 */
#pragma once

#include "modules/tournaments/ui/TournamentsUiWidgetsProvider.h"
#include "modules/tournaments/ui/widget/WidgetStates.h"
#include "ui/widgets/AbstractWidgetController.h"

namespace quillora::tournaments {

/// Whether the widget would like the host to scroll to it.
enum class TournamentsWidgetScrollState { Animation, NoInternet, NoScroll };
// Repeats the enumerators above, so a new one has to be added in both places.
ENUM_NAMES(TournamentsWidgetScrollState, Animation, NoInternet, NoScroll)

/// The tournament on the game-end window: how many levels are left to the leaderboards, or the player's places.
class TournamentsWidgetController : public widgets::AbstractWidgetController {
public:
    engine::CanvasGroup& Group() const override { return *_rootBannerCanvasGroup; }
    engine::RectTransform& ContentParent() const override { return *_rootBannerRectTransform; }

    void Initialize(std::shared_ptr<widgets::NimboAbstractWidgetControllerData> data) override;
    void Subscribe() override;
    void Unsubscribe() override;
    void Show() override;
    void Hide() override;
    void OnOrientationChanged() override {}
    void OnWidgetTerminationRequest(const widgets::NimboWidgetId&) override {}
    // Has no animation of its own here, so it completes at once and a waiting host isn't held up.
    void LaunchAnimation(std::function<void()> onComplete) override { onComplete(); }
    bool GetWidgetStateOnShow() const override;

    // For a host that brings the player's climb into view.
    TournamentsWidgetScrollState WidgetScrollState() const { return _widgetScrollState; }
    // While this is false, WidgetScrollState is just its initial NoScroll and not yet a decision.
    bool IsLoadedDataTournament() const { return _isLoadedDataTournament; }
    void TryPlayAnimation();
    // Raised after a refresh that had a tournament, when the widget's height is already set.
    engine::Event<> OnWidgetStateChanged;
    // Both pass on the events of _animStateContainer.
    engine::Event<bool> OnAnimatingStateChanged, OnEndStateChanged;
    // Raised once, with the decision; a host that subscribes later has to ask
    // IsLoadedDataTournament.
    engine::Event<TournamentsWidgetScrollState> OnTournamentDataLoaded;

private:
    void UpdateTournamentStats();
    void SetWidgetState(TournamentEvent& tournament);
    void UpdateWidgetHeight(const ITournamentsWidgetState& state);
    void SetLoadedDataState();
    void OnSeeAllClick();

    engine::Ref<engine::CanvasGroup> _rootBannerCanvasGroup;
    engine::Ref<engine::RectTransform> _rootRectTransform, _rootBannerRectTransform;
    engine::Ref<engine::LayoutElement> _layoutElement;
    engine::Ref<engine::Button> _seeAllButton;
    engine::Ref<engine::Label> _titleText;
    std::vector<engine::Ref<engine::LayoutElement>> _baseLayoutElements;  ///< the parts that are always there
    // Of these three, a refresh with a tournament enables one and disables the others.
    engine::Ref<WidgetCalibrationState> _calibrationStateContainer;
    engine::Ref<WidgetActiveState> _activeStateContainer;
    engine::Ref<WidgetAnimationState> _animStateContainer;
    bool _isNewWidget = false;  ///< shows a part of the leaderboard in place of the player's numbers
    // Has an effect just together with _isNewWidget.
    bool _isPlayAnimation = false;
    LeaderboardType _leaderboardType = LeaderboardType::total_score;

    std::shared_ptr<TournamentsWidgetControllerData> _data;
    TournamentsWidgetScrollState _widgetScrollState = TournamentsWidgetScrollState::NoScroll;
    bool _isLoadedDataTournament = false;
    // Two lifetimes: _input lasts from Subscribe to Unsubscribe, _whileShown from Show to Hide or
    // to the loss of the tournament.
    engine::Subscriptions _input, _whileShown;

    REFLECT(TournamentsWidgetController, (widgets::AbstractWidgetController), _rootBannerCanvasGroup,
            _rootRectTransform, _rootBannerRectTransform, _layoutElement, _seeAllButton, _titleText,
            _baseLayoutElements, _calibrationStateContainer, _activeStateContainer, _animStateContainer, _isNewWidget,
            _isPlayAnimation, _leaderboardType)
};

}  // namespace quillora::tournaments
