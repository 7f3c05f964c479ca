/*
 * Fills the tournament widget's calibration text, its place rows and its animated leaderboard from
 * a TournamentEvent. The first two set their elements directly in UpdateState, while the animated
 * one switches between board, loader and no-connection panel. After LoaderTime, ShowResult chooses
 * between board and panel, though an update with current data can bring the board during the first
 * load. Subscribe connects the retry button, the view's animation event and language changes. How
 * it ended is passed on through OnEndStateChanged: true after an animation, false with the
 * no-connection panel.
 */
#include "modules/tournaments/ui/widget/WidgetStates.h"

#include "core/app/ApplicationUtils.h"
#include "localization/LocalizationController.h"
#include "modules/common/text/LabelText.h"
#include "modules/tournaments/TournamentsAnalytics.h"
#include "modules/tournaments/backend/AppInfoProvider.h"
#include "modules/tournaments/backend/TournamentsBackendController.h"
#include "modules/tournaments/ui/ThemeSettingTournaments.h"
#include "modules/tournaments/ui/Tournaments.h"
#include "modules/tournaments/ui/TournamentsUiController.h"
#include "ui/framework/themes/ThemeManager.h"

namespace quillora::tournaments {

using A = TournamentsAnalytics;

// Seconds that the first load and a retry wait before ShowResult decides. Neither waits for the
// server's answer itself.
constexpr float LoaderTime = 5;

// Takes the getter as a member pointer, so that minimum and preferred height share one sum. With a
// description of 40 and padding of 8 above and 8 below it gives 56; an active no-internet element
// of 30 with a spacing of 6 makes it 92.
float WidgetCalibrationState::Height(float (engine::LayoutElement::*height)() const) const {
    const engine::Insets padding = _layoutGroup->padding();
    float sum = ((*_descriptionElement).*height)() + padding.top + padding.bottom;
    if (_noInternetElement->object().active()) sum += ((*_noInternetElement).*height)() + _layoutGroup->spacing();
    return sum;
}

void WidgetCalibrationState::UpdateState(TournamentEvent& tournament) {
    _noInternetElement->object().setActive(tournament.WaitingForUpdate());
    // The number of games left isn't shown while an update is awaited; the no-internet text takes
    // its place.
    if (tournament.WaitingForUpdate()) {
        modules::ShowTranslated(*_calibrationText, "tournaments_widget_calibration_no_internet");
        return;
    }
    const auto& app = Tournaments().AppInfoProvider();
    const int count = tournament.CalibrationGamesLeft();
    std::string text = widgets::Translate(count == 1 ? app.Settings().WidgetCalibrationSingleLevelKey
                                                     : app.Settings().WidgetCalibrationLevelKey);
    // Searches again from the start after each erasure, so that repeated marks go too.
    for (const std::string_view mark : {"<c_desc_h>", "</c_desc_h>"})  // of the calibration screen, which has colours
        for (auto at = text.find(mark); at != std::string::npos; at = text.find(mark)) text.erase(at, mark.size());
    // The text for a single game is shown as it is; only the other one has the count filled in.
    modules::ShowWritten(*_calibrationText, count == 1 ? text : engine::fillPattern(text, count));
}

// A positive delta is a climb: 3 shows "3" with Up, -2 shows "2" with Down. The sign is left to
// the arrow and the colour, and 0 hides the whole indicator.
void WidgetPositionIndicator::Show(int delta) const {
    using enum TournamentsThemeColorsKey;
    Container->object().setActive(delta != 0);
    Container->setColor(ui::ThemeManager::GetColorStatic(delta > 0 ? tn_widget_asc : tn_widget_desc));
    Delta->setText(std::to_string(std::abs(delta)));
    Up->setActive(delta > 0);
    Down->setActive(delta < 0);
}

void WidgetPositionRow::Show(std::string_view nameKey, const TournamentEvent& tournament, int index) const {
    const bool isWaiting = tournament.WaitingForUpdate();
    // Ranks count from 0 and are negative when there is none, so rank 0 is written as place 1.
    const int rank = tournament.GetPlayerRank(index);
    // ShowScore switches the second row off, so a row must switch itself on again once there are
    // two leaderboards.
    Container->object().setActive(true);
    modules::ShowTranslated(*Name, nameKey);
    NoInternet->setActive(isWaiting);
    Position->object().setActive(!isWaiting && rank >= 0);
    Position->setText(modules::Translated("tournaments_widget_place", rank + 1));
    // A delta of 0 hides the indicator, so no movement is shown beside a place that is hidden.
    Indicator.Show(isWaiting || rank < 0 ? 0 : tournament.GetRankDelta(index));
}

void WidgetActiveState::UpdateState(TournamentEvent& tournament) {
    // Leaves the rows as they were. ShowScore relies on this check, as it reads the first
    // leaderboard unconditionally.
    if (!tournament.HasLeaderboards()) return;
    const bool hasTwo = tournament.Leaderboards().size() > 1;
    _rowScoreContainer->setActive(!hasTwo);
    if (!hasTwo) return ShowScore(tournament);
    // With two leaderboards the names go by index and not by type, so the total score must come
    // first and the best score second.
    _row1.Show("tournaments_widget_total_score", tournament, 0);
    _row2.Show("tournaments_widget_best_score", tournament, 1);
}

void WidgetActiveState::ShowScore(const TournamentEvent& tournament) {
    const auto& settings = Tournaments().AppInfoProvider().Settings();
    const bool isTotal = tournament.Leaderboards().front().Type == LeaderboardType::total_score;
    const bool hasStars = settings.UseStarIconOnWidget;
    // A key from the settings wins over the built-in names. Without one, the stars change only the
    // name of the total score, not that of the best score.
    const std::string& customKey =
        isTotal ? settings.WidgetSecondRowTotalCustomKey : settings.WidgetSecondRowMaxCustomKey;
    modules::ShowTranslated(*_rowScoreName, !customKey.empty() ? customKey
                                            : !isTotal         ? "tournaments_widget_best_score"
                                            : hasStars         ? "tournaments_widget_total_stars"
                                                               : "tournaments_widget_total_score");
    _rowScoreStarContainer->setActive(hasStars);
    _rowScoreText->setText(std::to_string(isTotal ? tournament.LocalTotalScore() : tournament.LocalMaxScore()));
    _row1.Show("tournaments_widget_position", tournament, 0);
    _row2.Container->object().setActive(false);
}

int WidgetAnimationState::LeaderboardIndex(const TournamentEvent& tournament) const {
    const auto& boards = tournament.Leaderboards();
    const auto found = std::ranges::find(boards, _type, &LeaderboardData::Type);
    return found == boards.end() ? -1 : static_cast<int>(found - boards.begin());
}

// The list of seen ranks may be shorter than that of the leaderboards: index 1 with one seen rank
// gives -1, like a missing leaderboard.
int WidgetAnimationState::SeenRank(const TournamentEvent& tournament) const {
    const auto& ranks = tournament.Data().Progress().SeenPlayerRanks;
    const int index = LeaderboardIndex(tournament);
    return index >= 0 && index < static_cast<int>(ranks.size()) ? ranks[index] : -1;
}

int WidgetAnimationState::Rank(const TournamentEvent& tournament) const {
    const int index = LeaderboardIndex(tournament);
    return index < 0 ? -1 : tournament.GetPlayerRank(index);
}

// Exactly one of the three objects is active afterwards.
void WidgetAnimationState::SetState(WidgetState state) {
    _leaderboardObject->setActive(state == WidgetState::Show);
    _noInternet->setActive(state == WidgetState::NoInternet);
    _loader->setActive(state == WidgetState::Loading);
}

void WidgetAnimationState::Subscribe() {
    _input = {_retryButton->onClick.subscribe(this, &WidgetAnimationState::TryConnect),
              _leaderboard->OnAnimatingStateChanged.subscribe(this, &WidgetAnimationState::OnAnimatingStateChange),
              localization::LocalizationControllerBase::Instance()->OnLanguageChange().subscribe(
                  this, &WidgetAnimationState::SetWidthRetryButton)};
}

void WidgetAnimationState::Hide() {
    _tryConnectCoroutine.stop();
    _loading.stop();
    // Hide also runs on destruction, so the view is checked before it is stopped.
    if (_leaderboard) _leaderboard->Stop();
}

void WidgetAnimationState::UpdateState(TournamentEvent& tournament) {
    // Shows the board only once, and not during a retry, whose routine decides by itself when its
    // wait is over.
    if (!tournament.WaitingForUpdate() && !_isWidgetShown && !_tryConnectCoroutine.isRunning())
        ShowLeaderboard(tournament);
}

void WidgetAnimationState::ShowLeaderboard(TournamentEvent& tournament) {
    const int index = LeaderboardIndex(tournament);
    // Changes nothing without a leaderboard of the chosen type or before calibration is complete;
    // what was visible stays.
    if (index < 0 || !tournament.IsCalibrated()) return;
    tournament.Data().SetVisitedLeaderboards(tournament.Leaderboards().size());
    SetState(WidgetState::Show);
    _leaderboard->ShowLeaderboard(tournament, index, _isPlayAnimation);
    _isWidgetShown = true;
}

void WidgetAnimationState::TryConnect() {
    _tryConnectCoroutine.stop();
    // Connect uses the current tournament without a check, so it is started only when there is
    // one. Another tap restarts the wait.
    if (Tournaments().CurrentTournament()) _tryConnectCoroutine = start(Connect());
}

engine::Routine WidgetAnimationState::Connect() {
    SetState(WidgetState::Loading);
    A::TournamentScreenAction(Tournaments().CurrentTournament()->Name(), A::PopupType::tr_no_connection,
                              A::CloseAction::retry);
    Tournaments().BackendController().TrySendRequestToServer(RequestReason::click);
    co_await engine::seconds(LoaderTime);
    // Goes to ShowLeaderboard directly, since UpdateState would refuse while this routine is
    // running.
    ShowResult();
}

void WidgetAnimationState::InitLeaderboard() {
    SetState(WidgetState::Loading);
    _loading.stop();
    _loading = start([this]() -> engine::Routine {
        co_await engine::seconds(LoaderTime);
        // UpdateState may have shown the board during the wait; showing it again would restart it.
        if (!_isWidgetShown) ShowResult();
    });
}

void WidgetAnimationState::ShowResult() {
    TournamentEvent* tournament = Tournaments().CurrentTournament();
    // Current data alone isn't enough: without a connection the panel is shown as well.
    if (tournament && !tournament->WaitingForUpdate() && utils::ApplicationUtils::IsInternetConnection())
        ShowLeaderboard(*tournament);
    else
        ShowNoInternet();
}

void WidgetAnimationState::ShowNoInternet() {
    // Stops a retry that is still waiting, which could otherwise replace the panel later.
    _tryConnectCoroutine.stop();
    SetState(WidgetState::NoInternet);
    SetWidthRetryButton();
    if (const TournamentEvent* tournament = Tournaments().CurrentTournament())
        A::TournamentScreen(tournament->Name(), A::PopupType::tr_no_connection, "widget",
                            tournament->CalibrationGamesLeft());
    OnEndStateChanged.raise(false);
}

void WidgetAnimationState::SetWidthRetryButton() {
    constexpr float Min = 72, Max = 110, Offset = 20;
    // Measures the text with automatic sizing off, so that the limits apply to its natural width.
    // A text of 40 makes 60 and is raised to 72, one of 75 gives 95, and one of 130 makes 150,
    // which is cut to 110 with automatic sizing on to fit.
    _textRetry->setAutoSize(false);
    const float width = modules::ShowTranslated(*_textRetry, "tournaments_win_screen_retry_button").x + Offset;
    _textRetry->setAutoSize(width > Max);
    _layoutElementRetry->setPreferredWidth(std::clamp(width, Min, Max));
}

void WidgetAnimationState::OnAnimatingStateChange(bool isAnimating) {
    if (TournamentEvent* tournament = Tournaments().CurrentTournament()) {
        if (isAnimating)
            A::TournamentScreen(tournament->Name(), A::PopupType::tr_lb_anim, "widget",
                                tournament->CalibrationGamesLeft());
        else if (const int index = LeaderboardIndex(*tournament); index >= 0)
            tournament->OnLeaderboardVisited(index);
    }
    // The end is announced before the change of the animating state, so listeners to both hear it
    // in this order.
    if (!isAnimating) OnEndStateChanged.raise(true);
    // Rotation is off for the length of the animation, so each start must be followed by an end.
    isAnimating ? Tournaments().UiController().DisableAutorotation()
                : Tournaments().UiController().EnableAutorotation();
    OnAnimatingStateChanged.raise(isAnimating);
}

}  // namespace quillora::tournaments
