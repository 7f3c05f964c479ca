/*
 * Holds the banner's behaviour and leaves its looks to UpdateView. Show finds the module, reports
 * to analytics, draws today's progress and then listens for changes of language, fonts, date and
 * progress, each of which draws it again until Hide. Subscribe is separate: it needs the module
 * found by OnInitialize or Show, and connects the button and the session's start until
 * Unsubscribe. A tap is decided afresh from the current progress and package, not from what was
 * last drawn.
 */
#include "modules/daily_challenge/banner/DailyChallengeAbstractBanner.h"

#include "engine/app/Application.h"
#include "engine/platform/Device.h"
#include "modules/daily_challenge/DailyChallengeContext.h"
#include "modules/daily_challenge/DailyChallengeTimeManager.h"
#include "modules/daily_challenge/DailyChallengeUiController.h"
#include "modules/daily_challenge/content/DailyChallengeCacheManager.h"
#include "modules/daily_challenge/progress/DailyChallengeDataController.h"
#include "modules/daily_challenge/settings/DailyChallengeSoundController.h"

namespace quillora::daily {

namespace {

using Time = DailyChallengeTimeManager;

/// What a banner last told analytics. It holds for all banners, as every main menu has its own.
struct Report {
    // Part of the comparison, so a newly created module is reported even if the session number is
    // the same.
    engine::Ref<DailyChallengeController> Module;
    int CheckedBannerSessionId = -1;
    bool IsPackageExistOnShow = false;

    bool operator==(const Report&) const = default;
} lastReport;

}  // namespace

void DailyChallengeAbstractBanner::OnInitialize() {
    if (!_controller) _controller = DailyChallengeContext::GetInstance<DailyChallengeController>();
}

void DailyChallengeAbstractBanner::Show() {
    OnInitialize();
    // Hide is virtual, so a derived banner also puts away what it made visible before calling this
    // method.
    if (!_controller) return Hide();
    _isShown = true;
    CheckBannerState();
    Refresh();
    const DailyChallengeInitializationData& game = _controller->InitializationData();
    const auto refresh = [this] { Refresh(); };
    _whileShown = {game.LocalizationController->OnLanguageChange().subscribe(this, refresh),
                   game.FontsController->FontsUpdated.subscribe(this, refresh),
                   _controller->OnDateChanged.subscribe(this, refresh),
                   // A correction of the month or another language drops the saved puzzle.
                   _controller->DataController().ProgressChanged.subscribe(
                       this, [this](const DailyChallengeMonthDataModel&, core::DateTime) { Refresh(); })};
}

void DailyChallengeAbstractBanner::Hide() {
    _isShown = false;
    _whileShown.end();
}

void DailyChallengeAbstractBanner::Subscribe() {
    if (!_controller) return;
    const auto onSessionChanged = [this](platform::NimboSessionState state) {
        if (state != platform::NimboSessionState::started) return;
        // A new session forgets the last report, for hidden banners too; those report at their
        // next Show.
        lastReport = {};
        if (_isShown) CheckBannerState();
    };
    const auto& app = _controller->InitializationData().NimboAppController;
    _whileSubscribed = {app->SessionStateChanged().subscribe(this, onSessionChanged),
                        Button->onClick.subscribe(this, &DailyChallengeAbstractBanner::BannerClick)};
}

void DailyChallengeAbstractBanner::Refresh() {
    const core::DateTime today = Time::Today();
    UpdateView(today, _controller->GetProgressForDay(today));
}

bool DailyChallengeAbstractBanner::UsesCustomPackages() const {
    return _controller->InitializationData().Settings->UseCustomQlr();
}

bool DailyChallengeAbstractBanner::HasThisMonthsPackage() const {
    // The package is looked up by the first of the month: on 17 March the date asked for is 1
    // March.
    const core::DateTime today = Time::Today(), month(today.Year(), today.Month(), 1);
    return _controller->CacheManager().IsFileAndDataExists(
        _controller->DataController().GetFileByDateWithRepeatableReplacement(month));
}

// Once in a session, and again when the package has come.
void DailyChallengeAbstractBanner::CheckBannerState() {
    using enum DailyChallengeAnalytics::LoadingState;
    // Compared as a whole with the previous report. Session 5 without the package, then session 5
    // with it, gives two reports; a third Show with nothing changed gives none. A package that
    // arrives while the banner stays visible is noticed at the next check, not at once.
    const Report now{_controller, _controller->AppStateSender().SessionNumber(), HasThisMonthsPackage()};
    if (std::exchange(lastReport, now) == now) return;
    const auto packageState = now.IsPackageExistOnShow ? ready : loading;
    DailyChallengeAnalytics::DailyChallengeBanner(UsesCustomPackages() ? local : packageState);
}

// Three outcomes. A solved day opens the calendar. An unsolved one whose package is missing opens
// it too, with autoClickPlay set. Otherwise the level is requested directly. Games with custom
// packages never take the second way.
void DailyChallengeAbstractBanner::BannerClick() {
    const core::DateTime today = Time::Today();
    const bool isCompleted = IsDayComplete(_controller->GetProgressForDay(today));
    const bool mustFetch = !isCompleted && !UsesCustomPackages() && !HasThisMonthsPackage();
    const bool opensCalendar = isCompleted || mustFetch;
    // Raised before anything opens or starts, so listeners run while the menu is still as the
    // player tapped it.
    OnBannerClick.raise(opensCalendar);

    // The click sounds only when nothing has to be fetched. In the other case a missing connection
    // is reported, and the calendar still opens.
    if (!mustFetch)
        DailyChallengeContext::GetInstance<DailyChallengeSoundController>()->PlayClick();
    else if (engine::app().device().reachability() == engine::Reachability::None)
        DailyChallengeAnalytics::DailyChallengeNoContent(DailyChallengeAnalytics::PopupReason::no_internet);

    if (!opensCalendar) return _controller->RequestLevelStart(today, PlayClickSource::banner);
    // The empty date leaves the month to the calendar's data, after the selected month has been
    // reset.
    _controller->Ui().OpenCalendar(ShowCalendarPlacement::banner, std::nullopt, {}, true, mustFetch);
}

}  // namespace quillora::daily
