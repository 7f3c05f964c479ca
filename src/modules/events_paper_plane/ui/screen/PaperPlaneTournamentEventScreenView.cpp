/*
 * Lays out the event's screen and passes its data on to the bar, the leaderboard and the timer.
 * Configure loads the pictures and computes the layout before it sets up these parts. The layout
 * is computed again when the orientation or the full width changes. Buttons and animation wait for
 * separate calls from the controller.
 */
#include "modules/events_paper_plane/ui/screen/PaperPlaneTournamentEventScreenView.h"

#include "core/extensions/Dates.h"
#include "core/screen/ScreenUtils.h"
#include "modules/events_core/ui/components/EventBinding.h"

namespace quillora::paper_plane {

using View = PaperPlaneTournamentEventScreenView;
using Layout = PaperPlaneTournamentEventScreenLayoutConfigurator;
using core::ScreenUtils;

void Layout::Configure() {
    const bool isTablet = ScreenUtils::IsTablet(), isLandscape = ScreenUtils::IsLandscape();
    const float width = _fullScreenRt->width(), height = _fullScreenRt->height();
    const engine::Rect safe = ScreenUtils::ScaledSafeArea({width, height});
    // What the safe area leaves free above it, as its y counts from the bottom. With a height of
    // 2000, a safe height of 1850 and a safe y of 60, that is 90. A top part of 400 then makes the
    // top 490, and the bottom part is 1450 high and begins 60 above the lower edge.
    const float unsafeTop = height - safe.height - safe.y;
    const float top = unsafeTop + (!isTablet     ? _topPartHeightPhone
                                   : isLandscape ? _topPartHeightTabletLandscape
                                                 : _topPartHeightTabletPortrait);
    _topContent->setHeight(top);
    _bottomContent->setHeight(height - top - safe.y);
    _bottomContent->setAnchoredPosition({0, safe.y});
    // Negative moves it down, below the unsafe strip; the background of the top part still reaches
    // the screen's edge.
    _navigationBar->setAnchoredPosition({0, -unsafeTop});

    // The preferred width gives way on narrow screens: with 600 preferred, a width of 500 and a
    // padding of 40, the button is 460 wide.
    _playButton->setWidth(std::min(isTablet ? _playButtonPreferredWidthTablet : _playButtonPreferredWidthPhone,
                                   width - _playButtonLeftRightPadding));
    _playButton->setAnchoredPosition({0, isTablet ? _playButtonPositionYTablet : _playButtonPositionYPhone});

    const float listWidth = !isTablet     ? width
                            : isLandscape ? _leaderboardWidthTabletLandscape
                                          : _leaderboardWidthTabletPortrait;
    // The tablet widths are fixed, so they are capped at the screen's width.
    _leaderboard->setWidth(std::min(listWidth, width));
    _leaderboard->setOffsetMin(
        {_leaderboard->offsetMin().x, isTablet ? _leaderboardBottomOffsetTablet : _leaderboardBottomOffsetPhone});
    _progressBar->setWidth(std::min(_progressBarPreferredWidth, width - _progressBarLeftRightPadding));
    ConfigureBackgrounds(width);
}

// Enlarges the centre picture when the three together are too narrow, and never shrinks it. With
// sides of 200 each, a height of 1000 and a ratio of 0.5 they make 900. A screen 1080 wide gives a
// factor of 1.2, so the centre becomes 1200 high and 600 wide.
void Layout::ConfigureBackgrounds(float fullWidth) {
    float height = _backgroundsParent->height();
    const float all = _backgroundLeft->width() + _backgroundRight->width() + height * _backgroundRatio;
    if (fullWidth > all) height *= fullWidth / all;
    _backgroundCenter->setHeight(height);
    _backgroundCenter->setWidth(height * _backgroundRatio);
}

void View::Configure(const PaperPlaneLooks& looks, PaperPlaneTournamentEventProgressProvider& progress,
                     std::pair<bool, int> sorting) {
    _canvas->setOverrideSorting(sorting.first);
    // The order is set only along with the override; otherwise the canvas keeps the one it has.
    if (sorting.first) _canvas->setSortingOrder(sorting.second);
    events::BindToEvent(object(), Constants::EventTypeId, looks.EventId());
    // If the settings don't load, the pictures already on the images stay.
    if (const auto sky = looks.Load<PaperPlaneTournamentEventScreenSettingsScriptable>(
            &PaperPlaneLooks::Paths::ScreenSettingsPath)) {
        _backgroundCenter->setSprite(sky->BackgroundCenter);
        _backgroundLeft->setSprite(sky->BackgroundLeft);
        _backgroundRight->setSprite(sky->BackgroundRight);
    }
    // Before the bar and the leaderboard are set up, so that their rectangles already have the
    // right widths.
    _layoutConfigurator->Configure();
    _progressBar->Initialize(looks, progress);
    _leaderboard->Show(looks, progress);
    _timer->ReportAs(Constants::Module);
    _timer->Initialize(Constants::EventTypeId, looks.EventId(), PaperPlaneTimerKeys());
}

void View::ShowCountdown(std::uint32_t finishDate, const modules::IClock& clock) {
    const core::DateTime finish = extensions::FromUnixTimestamp(finishDate);
    // A finish that has passed by this clock hides the countdown, even if the event isn't marked
    // as finished yet.
    if (finish < clock.Now()) return HideCountdown();
    _timer->StartTimer({.Finish = finish, .Clock = &clock});
}

void View::SubscribeButtons(const Actions& actions) {
    // The controller calls this each time it takes the controls, and the new subscriptions replace
    // those held before.
    _buttons = {_backButton->onClick.subscribe(actions.Back), _tutorialButton->onClick.subscribe(actions.Tutorial),
                _playButton->onClick.subscribe(actions.Play)};
}

void View::PlayAnimation() {
    _progressBar->TryPlayAnimation(nullptr);
    _leaderboard->PlayAnimation();
}

void View::OnOrientationChanged(ui::NimboScreenOrientation orientation) {
    AbstractWindowView::OnOrientationChanged(orientation);
    _layoutConfigurator->Configure();
}

void View::onUpdate() {
    // The exchange stores the present width and yields the former one, so the layout is computed
    // only in a frame where the width differs. This also catches a resize without a change of
    // orientation.
    if (std::exchange(_lastFullRectWidth, _fullRect->width()) != _fullRect->width()) _layoutConfigurator->Configure();
}

}  // namespace quillora::paper_plane
