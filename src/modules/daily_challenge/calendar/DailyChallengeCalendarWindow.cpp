/*
 * Runs the calendar screen from showing to hiding, and the celebration in between. Showing
 * connects the shared month data to this window's callbacks and fills the pager. One routine then
 * flies the star of a completed day and hands over the cups of complete months, one after another.
 * Input is taken away and given back around these steps, and the tutorial, the automatic press of
 * play and a postponed toast wait until the celebration is over. The calendar's record of the
 * completed level is read while the months are connected and cleared only afterwards. Hiding stops
 * the routines and unloads the pager.
 */
#include "modules/daily_challenge/calendar/DailyChallengeCalendarWindow.h"

#include <ranges>

#include "engine/base/AtEnd.h"
#include "modules/daily_challenge/DailyChallengeTimeManager.h"
#include "modules/daily_challenge/DailyChallengeUiController.h"
#include "modules/daily_challenge/ViewServices.h"
#include "modules/daily_challenge/awards/DailyChallengeCupsProvider.h"
#include "modules/daily_challenge/cup/DailyChallengeCupWindow.h"
#include "modules/daily_challenge/tutorial/DailyChallengeTutorialPopupVc.h"

namespace quillora::daily {

using Window = DailyChallengeCalendarWindow;
using core::DateTime;

void Window::OnInit() {
    _tabBar = &Controller().Ui().GetTabBarPrefab().instantiate(_tabBarRoot.get());
    _pager->MoveStarted.subscribe(this, [this] {
        _playButton->HideLoadingAnimation();
        _backdrop->DimFlares();
    });
    _pager->Arrived.subscribe(this, [this] { UpdateFlares(false); });
}

// ---- The months

void Window::ConnectMonths() {
    // The months outlive this window, but only its pages call these.
    for (const auto& month : Calendar().GetMonthsData()) {
        // Each month gets the same date, or an empty one if no level was just completed. The
        // matching day then looks unfinished until its star lands.
        month->CompletedLevelDate = Calendar().IsLevelCompleted ? Calendar().CurrentLevelDate : DateTime();
        // A day that was completed before this one, while the calendar was closed, gets no star to wait for.
        for (const auto& day : month->Days) day->IgnoreProgressForAnimation = day->Date == month->CompletedLevelDate;
        month->IsSubscribe = [this] { return IsSubscribed(); };
        month->ToastRequest = std::bind_front(&Window::OnToastRequest, this);
        // Pages out of view may report a cup too, but the backdrop follows only the month in view.
        month->CupImageStateChanged = [this](DateTime changed, bool, bool immediate) {
            if (_pager->IsActual(changed)) UpdateFlares(immediate);
        };
        month->UpdateLayout = [this](float topContentSize, float bottomContentSize, float positionY) {
            _backdrop->UpdateLayout(topContentSize, bottomContentSize);
            _playButton->UpdateLayout(positionY);
        };
    }
}

void Window::OnCalendarDataChanged() {
    ConnectMonths();
    _playButton->HideLoadingAnimation();
    _pager->SetDataToScroll();
    // Without the input only the pages are refreshed. With it the whole show runs again, since the
    // new data may bring a star or cups to hand over.
    if (!IsSubscribed()) return;
    SuspendInput();
    PlayShow(nullptr, [this] { ResumeInput(); });
}

void Window::UpdateFlares(bool immediate) {
    // A complete month is not reported as such while the day's star is still being celebrated.
    // ShowWhatWasWon clears the flag and calls this again.
    if (const auto month = _pager->ActualMonth())
        _backdrop->UpdateFlares(month->CupImageState, month->IsCompletedMonth && !_isLevelCompleted, immediate);
}

void Window::onRectChanged() {
    // Only a change of width reloads the pages. A hidden window leaves the stored width alone, as
    // ShowLogic sets it afresh.
    if (IsShown() && std::exchange(_pageWidth, rect().width()) != rect().width()) _pager->Reload();
}

void Window::OnOrientationChanged(ui::NimboScreenOrientation orientation) {
    AbstractWindowViewController::OnOrientationChanged(orientation);
    _starFlight->Finish();
    _toast->OnOrientationChanged();
}

void Window::ApplyLocalization(const std::string& languageCode) {
    AbstractWindowViewController::ApplyLocalization(languageCode);
    _toast->OnLanguageChange();
}

// ---- Coming and going

void Window::ShowLogic(Action onComplete) {
    AbstractWindowViewController::ShowLogic(nullptr);
    SafeArea()->ApplyForce();
    _fade.stop();
    _fadeImage->object().setActive(false);
    _allowedToasts = {DailyChallengeToastType::error, DailyChallengeToastType::offline};
    _pendingToastMonth.reset();
    _tabBar->SetButtons(Controller().AdapterUi().GetTabBarButtons(), ui::TabBarButtonType::DailyChallenge);
    _tabBar->Show();

    // Ended before it is replaced, so that showing the window again doesn't handle one change
    // twice.
    _dataChanged.end();
    _dataChanged = Calendar().CalendarDataChanged.subscribe(this, [this] { OnCalendarDataChanged(); });
    _pageWidth = rect().width();
    ConnectMonths();
    // Touch stays off until OnSubscribe turns it on.
    _pager->SetTouchable(false);
    _pager->SetDataToScroll();
    if (onComplete) onComplete();
}

// EndCelebration must come first: it may enable autorotation for a celebration it cuts short, and
// the next line disables it for the new one.
void Window::PlayShow(Action showLogic, Action onComplete) {
    EndCelebration();
    Controller().DisableAutorotation();
    _isLevelCompleted = Calendar().IsLevelCompleted;
    if (showLogic) showLogic();
    // With a star to fly in from the win screen there is no fade from the covering image.
    if (!_settings.StarCorners) {
        _fadeImage->object().setActive(true);
        _fade.play(engine::fade(_fadeImage, 0)
                       .from(1)
                       .over(Constants::CalendarShowHideFadeDuration)
                       .ease(engine::linear)
                       .onCompleted([this] { _fadeImage->object().setActive(false); }));
    }
    // Cleared only after showLogic, because ConnectMonths reads both values. Clearing them keeps
    // the next show from celebrating the same day again.
    Calendar().IsLevelCompleted = false;
    const DateTime completedDay = std::exchange(Calendar().CurrentLevelDate, {});
    if (object().activeInHierarchy()) _celebration = start(ShowWhatWasWon(completedDay, std::move(onComplete)));
}

// hideLogic waits for the fade to complete, so the content goes away behind an opaque image.
void Window::PlayHide(Action hideLogic, Action onComplete) {
    EndCelebration();
    _fadeImage->object().setActive(true);
    _fade.play(engine::fade(_fadeImage, 1)
                   .from(0)
                   .over(Constants::CalendarShowHideFadeDuration)
                   .ease(engine::linear)
                   .onCompleted(std::move(hideLogic))
                   .onEnded(std::move(onComplete)));
}

void Window::HideLogic(Action onComplete) {
    EndCelebration();
    _afterSubscribe.stop();
    _dataChanged.end();
    _toast->HideAtOnce();
    _playButton->HideLoadingAnimation();
    _pager->Unload();
    AbstractWindowViewController::HideLogic(std::move(onComplete));
}

// ---- Star and cups

engine::Routine Window::ShowWhatWasWon(DateTime completedDay, Action onComplete) {
    // A routine of its own: whatever goes wrong in it, the player gets the window.
    _handingOver = start(HandOverStarAndCups(completedDay, onComplete));
    co_await _handingOver;

    // These months have had their turn, and a later show must not go through them again.
    Calendar().MonthIndicesForAnimation.clear();
    // Must precede UpdateFlares, which holds back the complete month while this is set.
    _isLevelCompleted = false;
    UpdateFlares(false);
    if (onComplete) onComplete();
    ResumeInput();
    Controller().EnableAutorotation();
}

// The star goes first and the cups wait for it, so a month's last day looks completed before its
// cup is handed over.
engine::Routine Window::HandOverStarAndCups(DateTime completedDay, Action onComplete) {
    if (_isLevelCompleted) FlyStar(completedDay);
    co_await engine::until([this] { return !_starFlight->IsPlaying(); });
    _starFlight->Finish();
    co_await engine::endOfFrame();

    // A copy, since the loop is suspended for long stretches and the calendar's own list may
    // change meanwhile. It is walked from the back: indices 3 and 5 are shown as 5, then 3.
    const std::vector<int> months = Calendar().MonthIndicesForAnimation;
    for (const int index : months | std::views::reverse) co_await HandOverCup(index, onComplete);
}

// Both callbacks look the page up when they are called instead of keeping a pointer to it. Without
// a starting place or a page the landing is carried out at once, so the day doesn't go on waiting
// for a star.
void Window::FlyStar(DateTime day) {
    const auto land = [this, day] {
        if (Page* page = GetCurrentMonth()) page->UpdateDayStateAfterStarAnimation(day);
    };
    const auto target = [this, day] {
        return GetCurrentMonth() ? GetCurrentMonth()->GetDayCorners(day) : Page::Corners();
    };
    if (_settings.StarCorners && GetCurrentMonth())
        _starFlight->Play(day, *_settings.StarCorners, target, land);
    else
        land();
}

// Does nothing for a month that is absent, incomplete or already awarded. Otherwise it scrolls to
// the month, plays the cup's pulse, which gets the callback that opens the cup window, and returns
// once that window has closed.
engine::Routine Window::HandOverCup(int monthIndex, Action onComplete) {
    const auto month = Calendar().GetMonthByIndex(monthIndex);
    if (!month || !month->IsCompletedMonth || month->IsAwardReceived) co_return;
    SuspendInput();
    // No more toasts in this showing; ShowLogic allows them again.
    _allowedToasts.clear();
    // The position is compared only when the pager is at rest, and the page is fetched only after
    // the second wait.
    co_await engine::until([this] { return !_pager->IsMoving(); });
    if (!_pager->IsAt(monthIndex)) _pager->MoveTo(monthIndex, CalendarPager::Moving::show_calendar);
    co_await engine::until([this] { return !_pager->IsMoving(); });
    const engine::Ref<Page> page = _pager->PageAt(monthIndex);
    if (!page) co_return;
    // Brings the cup back however the routine ends from here on, also when EndCelebration stops it
    // midway.
    const engine::AtEnd handedOver([page] {
        if (page) page->EnableCupAfterCupAnimation();
    });

    Service<DailyChallengeCupsProvider>().CacheHResCupForMonth(month->MonthDate);
    PlaySound(DailyChallengeSoundType::CalendarMonthAnimation);
    const auto openCupWindow = [this, page](const Page::MonthData& won, const Page::Corners& cup) {
        OpenCupWindow(page, won->MonthDate, cup);
    };
    engine::Routine pulse = page->CupAnimation(std::move(onComplete), openCupWindow);
    co_await std::move(pulse);
    co_await engine::until([this] { return !_isCupWindowOpen; });
}

void Window::OpenCupWindow(engine::Ref<Page> page, DateTime month, const Page::Corners& cupCorners) {
    SuspendInput();
    DailyChallengeController& module = Controller();
    // Marked before the cup window opens, so the award doesn't depend on how or when that window
    // closes.
    module.DataController().UpdateAwardStateForMonth(month, true);
    DailyChallengeAnalytics::DailyChallengeCupGot(
        module.DataController().GetCompletedCupsCount(),
        -DailyChallengeTimeManager::MonthDifference(DailyChallengeTimeManager::Today(), month), month.Format("yyyy_MM"),
        module.AppStateSender().UserLevel());

    const auto onHideCup = [page] {
        if (page) page->DisableCupForCupAnimation();
    };
    // The cup window may close after the page or this window has gone, so both are held as
    // references and checked.
    const auto onClosed = [self = engine::Ref(this), page] {
        if (page) page->EnableCupAfterCupAnimation();
        if (self) self->_isCupWindowOpen = false;
    };
    _isCupWindowOpen = true;
    // If the window can't be opened, nobody else would call onClosed, and HandOverCup would wait
    // for the flag forever.
    if (!Manager().Open<DailyChallengeCupWindow>({month, cupCorners, onHideCup, onClosed}, true)) onClosed();
}

// A running celebration would have enabled autorotation as its last step, so that is made up for
// here before it is stopped. The inner routine has its own handle and is stopped separately.
void Window::EndCelebration() {
    if (_celebration.isRunning()) Controller().EnableAutorotation();
    _celebration.stop();
    _handingOver.stop();
    _starFlight->Finish();
    _isLevelCompleted = false;
}

// ---- Input

void Window::OnSubscribe() {
    _pager->SetTouchable(true);
    _playButton->Subscribe();
    _tabBar->Subscribe(std::bind_front(&Window::OnTabClick, this), PlayClick);
    Manager().SetOnEscape([onBack = _settings.OnBackEscape] {
        if (onBack) onBack();
    });
    _afterSubscribe = start(AfterSubscribe());
}

void Window::OnUnsubscribe() {
    _pager->SetTouchable(false);
    _playButton->Unsubscribe();
    _tabBar->Unsubscribe();
    _afterSubscribe.stop();
}

// Acts only while this window is on top, as does ResumeInput, so neither touches the input while
// another window covers it.
void Window::SuspendInput() {
    if (Manager().GetTop() == this) Unsubscribe();
}

void Window::ResumeInput() {
    if (IsShown() && Manager().GetTop() == this) Subscribe();
}

// ShowWhatWasWon gives the input back while it is still running, hence the wait for its end. The
// tutorial goes before everything else; the automatic press and the pending toast then stay set
// for the next time the input is taken.
engine::Routine Window::AfterSubscribe() {
    co_await engine::nextFrame();
    co_await engine::until([this] { return !_celebration.isRunning(); });
    if (!Controller().Data().IsTutorialShown) co_return OpenTutorial();
    co_await engine::nextFrame();
    // The exchange makes the press happen once, not again each time the input returns.
    if (std::exchange(_settings.AutoClickPlay, false))
        _playButton->Press();
    else if (const auto month = std::exchange(_pendingToastMonth, std::nullopt))
        OnToastRequest(*month, CupToast::PresentType());
}

void Window::OpenTutorial() {
    DailyChallengeController& module = Controller();
    Manager().Open<DailyChallengeTutorialPopupVc>({module.InitializationData().Settings->TutorialPages(), 0}, true);
    // Set and saved as soon as the tutorial opens, not when it is closed.
    module.Data().IsTutorialShown = true;
    module.DataController().SaveModuleData();
    DailyChallengeAnalytics::DailyChallengeCalendarInfoShow();
}

void Window::OnTabClick(ui::TabBarButtonType tab) {
    if (tab == ui::TabBarButtonType::DailyChallenge) return;
    SuspendInput();
    // The handler is copied into the callback, so it doesn't depend on the settings still being
    // the same after hiding.
    Hide(false, true, [tab, onClick = _settings.OnTabBarClick] {
        if (onClick) onClick(tab);
    });
}

// Drops a kind that is used up or a month that is out of view. Without the input only the latest
// month is remembered, not the kind, which AfterSubscribe determines anew. A kind is used up only
// when its toast is really shown.
void Window::OnToastRequest(DateTime month, DailyChallengeToastType type) {
    if (!_allowedToasts.contains(type) || !_pager->IsActual(month)) return;
    if (!IsSubscribed()) {
        _pendingToastMonth = month;
        return;
    }
    _allowedToasts.erase(type);
    _toast->Show(type);
}

}  // namespace quillora::daily
