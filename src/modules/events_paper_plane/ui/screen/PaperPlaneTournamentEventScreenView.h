/*
 * Puts together the event's full-screen window: a layout component that holds sizes for phone and
 * tablet, and a view that holds the canvas, buttons, timer, leaderboard and progress bar. The view
 * keeps no reference to the event; looks, progress, sorting and the clock come in as arguments, so
 * its caller supplies them before anything can be shown. Button handlers come in through an
 * `Actions` value, and their subscriptions live in one group that ends when the window
 * unsubscribes. The leaderboard and the play button are handed out for others to fill in and
 * control.
 */
#pragma once

#include "engine/ui/Button.h"
#include "modules/events_core/ui/components/CommonUiTimer.h"
#include "modules/events_paper_plane/ui/leaderboard/PaperPlaneTournamentEventScreenLeaderboard.h"
#include "modules/events_paper_plane/ui/multiplier/PaperPlaneTournamentProgressBar.h"
#include "ui/framework/windows/AbstractWindowView.h"

namespace quillora::paper_plane {

/// Shares the screen out: a sky with the title and the multipliers, and below it the leaderboard and the button.
class PaperPlaneTournamentEventScreenLayoutConfigurator : public engine::Component {
public:
    void Configure();

private:
    void ConfigureBackgrounds(float fullWidth);

    engine::Ref<engine::RectTransform> _fullScreenRt, _topContent, _bottomContent, _navigationBar;
    engine::Ref<engine::RectTransform> _backgroundsParent, _backgroundCenter, _backgroundLeft, _backgroundRight;
    engine::Ref<engine::RectTransform> _leaderboard, _playButton, _progressBar;
    // A phone has one height here, while a tablet has one for each orientation. A new number has
    // to be named in `REFLECT` below as well, as these are.
    float _topPartHeightPhone = 252, _topPartHeightTabletLandscape = 264, _topPartHeightTabletPortrait = 328;
    float _backgroundRatio = 2.1875f;
    float _leaderboardBottomOffsetPhone = 90, _leaderboardBottomOffsetTablet = 96;
    // There are leaderboard widths for tablets alone; no phone width is kept.
    float _leaderboardWidthTabletLandscape = 720, _leaderboardWidthTabletPortrait = 512;
    float _playButtonPositionYPhone = 24, _playButtonPositionYTablet = 32, _playButtonLeftRightPadding = 24;
    float _playButtonPreferredWidthPhone = 295, _playButtonPreferredWidthTablet = 343;
    float _progressBarPreferredWidth = 335, _progressBarLeftRightPadding = 32;

    REFLECT(PaperPlaneTournamentEventScreenLayoutConfigurator, (engine::Component), _fullScreenRt, _topContent,
            _bottomContent, _navigationBar, _backgroundsParent, _backgroundCenter, _backgroundLeft, _backgroundRight,
            _leaderboard, _playButton, _progressBar, _topPartHeightPhone, _topPartHeightTabletLandscape,
            _topPartHeightTabletPortrait, _backgroundRatio, _leaderboardBottomOffsetPhone,
            _leaderboardBottomOffsetTablet, _leaderboardWidthTabletLandscape, _leaderboardWidthTabletPortrait,
            _playButtonPositionYPhone, _playButtonPositionYTablet, _playButtonLeftRightPadding,
            _playButtonPreferredWidthPhone, _playButtonPreferredWidthTablet, _progressBarPreferredWidth,
            _progressBarLeftRightPadding)
};

class PaperPlaneTournamentEventScreenView : public ui::AbstractWindowView {
public:
    struct Actions {
        // Each is empty until it is set, and calling an empty `std::function` throws
        // `std::bad_function_call`.
        std::function<void()> Back, Tutorial, Play;
    };

    /// `sorting`: whether its canvas has an order of its own, and which.
    void Configure(const PaperPlaneLooks& looks, PaperPlaneTournamentEventProgressProvider& progress,
                   std::pair<bool, int> sorting);
    /// To a date in Unix seconds, until it has passed.
    void ShowCountdown(std::uint32_t finishDate, const modules::IClock& clock);
    void HideCountdown() { _timer->StopTimer(true); }
    void SubscribeButtons(const Actions& actions);
    /// The multipliers first; the player's row sets off with them.
    void PlayAnimation();

    // Hands out the object itself, not a copy, so `_leaderboard` has to be set before this is
    // called.
    PaperPlaneTournamentEventScreenLeaderboard& Leaderboard() const { return *_leaderboard; }
    engine::Button& PlayButton() const { return *_playButton; }

    void OnOrientationChanged(ui::NimboScreenOrientation orientation) override;

protected:
    // Ends the button subscriptions as a group, so that the handlers from `Actions` aren't called
    // for a window that has unsubscribed.
    void OnUnsubscribe() override { _buttons.end(); }
    void onUpdate() override;

private:
    engine::Ref<engine::Canvas> _canvas;
    engine::Ref<engine::RectTransform> _fullRect;
    engine::Ref<PaperPlaneTournamentEventScreenLayoutConfigurator> _layoutConfigurator;
    engine::Ref<engine::Button> _backButton, _tutorialButton, _playButton;
    engine::Ref<events::CommonUiTimer> _timer;
    engine::Ref<PaperPlaneTournamentEventScreenLeaderboard> _leaderboard;
    engine::Ref<PaperPlaneTournamentProgressBar> _progressBar;
    // The layout configurator has three fields of the same names, but as rects for placing; these
    // are the images themselves.
    engine::Ref<engine::Image> _backgroundCenter, _backgroundLeft, _backgroundRight;

    // Run-time state, left out of `REFLECT`. It starts at 0, which differs from the width of any
    // rect that has been laid out.
    float _lastFullRectWidth = 0;
    engine::Subscriptions _buttons;

    REFLECT(PaperPlaneTournamentEventScreenView, (ui::AbstractWindowView), _canvas, _fullRect, _layoutConfigurator,
            _backButton, _tutorialButton, _playButton, _timer, _leaderboard, _progressBar, _backgroundCenter,
            _backgroundLeft, _backgroundRight)
};

}  // namespace quillora::paper_plane
