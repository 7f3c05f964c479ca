/*
 * Shows a tournament's leaderboards as pages of one horizontal scroll, with segmented tabs and
 * badges when there are several. ConfigureView takes the tournament and opens tab 0; tab clicks
 * and swipes then meet in TryOpenTab, which moves control and pager and hands over to OpenTab.
 * _lastTab is the state they share: it names the open board, and -1 means none. Data updates and
 * the final sequence run as routines that wait for the open board to come to rest. HideLogic stops
 * them and resets tab and tournament, so ConfigureView has to run again before the next use, while
 * the boards themselves are kept.
 */
#include "modules/tournaments/ui/leaderboards/TournamentsLeaderboardsScreenView.h"

#include "modules/common/text/LabelText.h"
#include "modules/tournaments/backend/AppInfoProvider.h"
#include "modules/tournaments/event/TournamentsAvatarController.h"
#include "modules/tournaments/ui/Tournaments.h"
#include "modules/tournaments/ui/TournamentsLocalizationController.h"
#include "modules/tournaments/ui/TournamentsUiController.h"
#include "ui/framework/themes/ThemeManager.h"

namespace quillora::tournaments {

void TournamentsLeaderboardsScreenView::Init() {
    TournamentsCalibrationScreenView::Init();
    const auto& app = Tournaments().AppInfoProvider();
    _parentScroll->setHorizontal(app.UseSwipeForLeaderboards());
    // Kept as the base for SetParticleGravityModifierMultiplier, so it has to be read before
    // anything changes the gravity.
    if (_particles) _particleGravity = _particles->gravity();
    if (_particles && app.Settings().ParticlesMaterial) _particles->setMaterial(app.Settings().ParticlesMaterial);
}

void TournamentsLeaderboardsScreenView::ShowLogic(std::function<void()> onComplete) {
    // Both subscriptions last until HideLogic ends _whileShown. A swipe has already moved the
    // page, hence the true, which keeps TryOpenTab from scrolling again.
    _whileShown = {ui::ThemeManager::OnThemeChanged.subscribe(this,
                                                              [this] {
                                                                  for (const auto& board : _leaderboardsView)
                                                                      board->Refresh();
                                                              }),
                   _parentScrollSnap->OnPageSwiped.subscribe(this, [this](int page) { TryOpenTab(page, true); })};
    TournamentsCalibrationScreenView::ShowLogic(std::move(onComplete));
}

void TournamentsLeaderboardsScreenView::HideLogic(std::function<void()> onComplete) {
    // Goes straight to AbstractWindowView and so passes over the direct base's own HideLogic.
    AbstractWindowView::HideLogic(std::move(onComplete));
    // Ended before the reset below, so that the pager's return to page 0 can't reach TryOpenTab
    // and open a board again.
    _whileShown.end();
    _timer.stop();
    // Both routines use OpenBoard() and _tournament without a check once they resume, so they must
    // stop before _lastTab and _tournament are reset. If _finish is cut off here, its onPlayed
    // isn't called.
    _waitForAnimation.stop();
    _finish.stop();
    for (const auto& board : _leaderboardsView) board->HideLeaderboard();
    _layout->SegmentedControls().SelectControl(0, false);
    _parentScrollSnap->ChangePage(0, false);
    _lastTab = -1;
    _tournament = nullptr;
    if (_prizesContainer) _prizesContainer->OnHide();
}

void TournamentsLeaderboardsScreenView::OnUnsubscribe() {
    TournamentsCalibrationScreenView::OnUnsubscribe();
    // Handlers from outside are dropped here, so a host has to add them again afterwards.
    TabClicked.clear();
    TabOpened.clear();
}

void TournamentsLeaderboardsScreenView::ConfigureView(TournamentEvent& tournament) {
    _tournament = &tournament;
    // With -1 OpenBoard() gives null, so OpenTab(0) below has no former board to hide, and
    // TryOpenTab won't take tab 0 for the open one.
    _lastTab = -1;
    _timer.stop();
    _timer = start(Tournaments().LocalizationController().TimerCoroutine(tournament.FinishDate(), _timerText));
    ConfigureLayout();
    // Tabs come before OpenTab, which sets badges through MarkVisited and needs the controls to
    // exist by then.
    ConfigureTabs();
    OpenTab(0);
}

void TournamentsLeaderboardsScreenView::ConfigureLayout() {
    _layout->ConfigureView(_tournament->Leaderboards().size() > 1, Tournaments().AvatarController().HasAvatars());
    if (_prizesContainer) _prizesContainer->ConfigureView();
    _parentScrollSnap->SetSlidesCount(static_cast<int>(_tournament->Leaderboards().size()));
}

void TournamentsLeaderboardsScreenView::ConfigureTabs() {
    const int count = static_cast<int>(_tournament->Leaderboards().size());
    // A single leaderboard gets no controls; UpdateBadges has the same condition and must keep it.
    if (count < 2) return;
    ui::SegmentedControlsSetupV2 setup{.Segments = {}, .OnClick = [this](int tab) {
                                           // A click on the open tab raises nothing. A swipe
                                           // raises TabOpened but not TabClicked, so the two
                                           // events tell the ways of switching apart.
                                           if (TryOpenTab(tab, false)) TabClicked.raise(tab);
                                       }};
    for (int i = 0; i < count; ++i)
        setup.Segments.push_back(
            {widgets::Shaped(widgets::Translate("tournaments_leaderboards_tab_" + std::to_string(i)))});
    _layout->SegmentedControls().Init(std::move(setup));
    _layout->SegmentedControls().SelectControl(0, false);
}

// Goes through the tabs and sets or clears each badge. With two leaderboards and _lastTab 0, tab 0
// is cleared and tab 1 gets "!" if its progress differs or its avatar promotion can still be
// shown. _tournament must be set.
void TournamentsLeaderboardsScreenView::UpdateBadges() {
    const int count = static_cast<int>(_tournament->Leaderboards().size());
    for (int i = 0; count > 1 && i < count; ++i) {
        const bool hasPromotion = Tournaments().UiController().CanShowPromotionPopup(TypeOf(i)) &&
                                  Tournaments().AvatarController().TryGetAvatarForLeaderboard(*_tournament, TypeOf(i));
        const bool hasNews = i != _lastTab && (_tournament->LeaderboardProgressDiffers(i) || hasPromotion);
        _layout->SegmentedControls().SetControlBadge(i, hasNews ? std::optional<std::string>("!") : std::nullopt, true);
    }
}

bool TournamentsLeaderboardsScreenView::TryOpenTab(int index, bool isAlreadyThere) {
    // Stops repeated events for the open tab, and calls that come after HideLogic has cleared the
    // tournament.
    if (!_tournament || index == _lastTab || index >= static_cast<int>(_tournament->Leaderboards().size()))
        return false;
    // A waiting update looks up OpenBoard() when it resumes, so if left running it would update
    // the newly opened board instead of the one it was started for.
    _waitForAnimation.stop();
    _layout->SegmentedControls().SelectControl(index, true);
    if (!isAlreadyThere) _parentScrollSnap->ChangePage(index, true);
    OpenTab(index);
    return true;
}

// Hides the former board, makes the missing ones and shows the one at index. The index isn't
// checked here; TryOpenTab does that for clicks and swipes.
void TournamentsLeaderboardsScreenView::OpenTab(int index) {
    if (LeaderboardView* last = OpenBoard()) last->HideLeaderboard();
    while (static_cast<int>(_leaderboardsView.size()) <= index) _leaderboardsView.emplace_back(&MakeBoard());
    // Set before ShowLeaderboard, because IsPromotionDue asks DuePromotion, which goes by
    // _lastTab, as does MarkVisited below.
    _lastTab = index;
    _leaderboardsView[index]->ShowLeaderboard({.Tournament = _tournament,
                                               .Index = index,
                                               .IsScoreAnimated = IsModal(),
                                               .Prizes = _prizesContainer,
                                               .IsPromotionDue = [this] {
                                                   return DuePromotion().has_value() ||
                                                          Tournaments().UiController().IsShowingPromotionPopup();
                                               }});
    MarkVisited();
    TabOpened.raise(index);
}

// Makes the board for the next free index and subscribes to it once, as boards are reused from
// then on. It is anchored to the left edge, stretched in height and one page wide.
LeaderboardView& TournamentsLeaderboardsScreenView::MakeBoard() {
    LeaderboardView& board = _leaderboardPrefab.instantiate(&_leaderboardsContainer->object());
    const float page = _parentScrollSnap->Width();
    board.rect().setAnchors({0, 0}, {0, 1});
    board.rect().setPivot({0, 0.5f});
    board.rect().setSizeDelta({page, 0});
    // The new board isn't in the vector yet, so size() is its index: with pages 400 wide the first
    // lies at x 0 and the second at 400. UpdateLeaderboardsLayout repeats this formula.
    board.rect().setAnchoredPosition({page * static_cast<float>(_leaderboardsView.size()), 0});
    board.OnAnimatingStateChanged.subscribe(this, &TournamentsLeaderboardsScreenView::OnAnimatingStateChanged);
    board.OnParticles.subscribe(this, &TournamentsLeaderboardsScreenView::OnParticlesRequired);
    // Depends on the scroll direction set in Init.
    if (_parentScroll->horizontal()) board.SetOuterScroll(&_parentScroll->object());
    return board;
}

LeaderboardView* TournamentsLeaderboardsScreenView::OpenBoard() const {
    return _lastTab >= 0 && _lastTab < static_cast<int>(_leaderboardsView.size()) ? _leaderboardsView[_lastTab].get()
                                                                                  : nullptr;
}

void TournamentsLeaderboardsScreenView::MarkVisited() {
    _tournament->OnLeaderboardVisited(_lastTab);
    // The open tab has changed or been seen anew, so the badge of the tab just left has to be
    // worked out as well.
    UpdateBadges();
}

// Refreshes the badges at once but the open board only after its animation. A newer call replaces
// a wait still under way, so updates in quick succession lead to one refresh. While the final
// sequence runs, nothing is touched.
void TournamentsLeaderboardsScreenView::UpdateLeaderboards() {
    if (!_tournament || !OpenBoard() || _finish.isRunning()) return;
    UpdateBadges();
    _waitForAnimation.stop();
    _waitForAnimation = start([this]() -> engine::Routine {
        co_await engine::until([this] { return !OpenBoard()->IsAnimating(); });
        // The data may have changed during the wait and hold fewer leaderboards than before.
        if (_lastTab >= static_cast<int>(_tournament->Leaderboards().size())) co_return;
        OpenBoard()->OnLeaderboardUpdated();
        MarkVisited();
    });
}

// Waits for the board, shows the player, waits for that animation and one second more, then calls
// onPlayed. On false onPlayed isn't called and the caller has to go on by itself. A second call
// during the sequence returns true, but only the first call's onPlayed is used.
bool TournamentsLeaderboardsScreenView::FinishTournament(std::function<void()> onPlayed) {
    if (!OpenBoard()) return false;
    Unsubscribe();
    if (_finish.isRunning()) return true;
    // A pending update would otherwise refresh the board in the middle of the sequence.
    _waitForAnimation.stop();
    _finish = start([this, onPlayed = std::move(onPlayed)]() -> engine::Routine {
        co_await engine::until([this] { return !OpenBoard()->IsAnimating(); });
        OpenBoard()->ShowPlayer();
        co_await engine::until([this] { return !OpenBoard()->IsAnimating(); });
        co_await engine::seconds(1);
        onPlayed();
    });
    return true;
}

void TournamentsLeaderboardsScreenView::OnAnimatingStateChanged() {
    // A board signals only for itself, so all are asked: autorotation comes back when the last one
    // is at rest.
    const bool isAnimating =
        std::ranges::any_of(_leaderboardsView, [](const auto& board) { return board->IsAnimating(); });
    isAnimating ? Tournaments().UiController().DisableAutorotation()
                : Tournaments().UiController().EnableAutorotation();
}

void TournamentsLeaderboardsScreenView::OnParticlesRequired(engine::RectTransform& row) {
    if (!_particles) return;
    // The row's centre is taken through world space, since row and particles needn't share a
    // parent.
    _particles->rect().setPosition(engine::Vec3(row.worldPoint(row.rectangle().center())));
    _particles->play();
}

float TournamentsLeaderboardsScreenView::ParticleScaleFor(float hostScale) const {
    return _particles->rect().placement().scale.x * _particles->rect().scale().x / hostScale;
}

void TournamentsLeaderboardsScreenView::SetParticleScale(float hostScale) {
    if (_particles) _particles->rect().setScale(ParticleScaleFor(hostScale));
}

void TournamentsLeaderboardsScreenView::SetParticleGravityModifierMultiplier(float hostScale) {
    // Multiplies the gravity saved in Init, not the current one, so that repeated calls don't
    // build on each other's gravity.
    if (_particles) _particles->setGravity(_particleGravity * ParticleScaleFor(hostScale));
}

std::optional<TournamentsLeaderboardsScreenView::Promotion> TournamentsLeaderboardsScreenView::DuePromotion() const {
    // TypeOf indexes the list unchecked, so the range has to be tested first.
    if (!_tournament || _lastTab < 0 || _lastTab >= static_cast<int>(_tournament->Leaderboards().size()))
        return std::nullopt;
    const LeaderboardType type = TypeOf(_lastTab);
    const auto* avatar = Tournaments().AvatarController().TryGetAvatarForLeaderboard(*_tournament, type);
    if (!avatar || !Tournaments().UiController().CanShowPromotionPopup(type)) return std::nullopt;
    return Promotion{type, *avatar};
}

void TournamentsLeaderboardsScreenView::PlayFlyGiftAnimation() {
    const auto& app = Tournaments().AppInfoProvider();
    if (LeaderboardView* board = OpenBoard())
        board->PlayFlyGiftAnimation(*_flyGiftAnimation, app.Settings().PopUpSortingOrder);
}

void TournamentsLeaderboardsScreenView::UpdateLeaderboardsLayout() {
    if (!_tournament) return;
    // The handle isn't kept, so HideLogic can't stop this routine; that is why _tournament is
    // tested again after the frame.
    start([this]() -> engine::Routine {
        co_await engine::nextFrame();  // by then everything around has its new size
        if (!_tournament) co_return;
        ConfigureLayout();
        _parentScrollSnap->OnOrientationChanged();
        // Read after the pager has taken the new orientation. If the width goes from 400 to 700,
        // board 1 moves from x 400 to 700.
        const float page = _parentScrollSnap->Width();
        for (std::size_t i = 0; i < _leaderboardsView.size(); ++i) {
            _leaderboardsView[i]->rect().setSizeDelta({page, 0});
            _leaderboardsView[i]->rect().setAnchoredPosition({page * static_cast<float>(i), 0});
            _leaderboardsView[i]->Refresh();
        }
    });
}

void TournamentsLeaderboardsScreenView::OnOrientationChanged(ui::NimboScreenOrientation orientation) {
    TournamentsCalibrationScreenView::OnOrientationChanged(orientation);
    if (object().activeInHierarchy()) UpdateLeaderboardsLayout();
}

}  // namespace quillora::tournaments
