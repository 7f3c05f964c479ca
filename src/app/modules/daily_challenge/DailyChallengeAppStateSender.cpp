/*
 * Takes the request to play a day's level, finds the level in the content provider, and either
 * starts the game or first opens a sheet that offers to continue or restart. The date, progress
 * and source of the last request stay in members, which LevelId and StartGame read later. In the
 * other direction it sets a begun day's progress back to 0 when its saved game is gone, after a
 * general clearing or when new catalogs arrive.
 */
#include "app/modules/daily_challenge/DailyChallengeAppStateSender.h"

#include "app/modules/ContinueOrRestartSheet.h"
#include "app/modules/daily_challenge/DailyChallengeWrapper.h"
#include "game/flow/GameController.h"
#include "modules/daily_challenge/calendar/DailyChallengeCalendarWindow.h"
#include "modules/daily_challenge/settings/DailyChallengeNimboPopupData.h"
#include "modules/daily_challenge/tutorial/DailyChallengeTutorialPopupVc.h"
#include "screens/menus/MainMenuWindowController.h"
#include "shell/Constants.h"
#include "shell/services/ZendeskWrapper.h"
#include "ui/framework/popups/LoadingScreen.h"
#include "ui/framework/popups/NimboPopup.h"
#include "ui/framework/windows/WindowsManager.h"
#include "ui/kit/Services.h"

namespace quillora::app {

using core::DateTime;
using kelda::vexa::VexaLevel;
using kit::FindService;

namespace {

constexpr float ActionSheetOffset = -25, BannerActionSheetOffset = -20;

template <class... Windows>
bool IsOneOf(const ui::IWindowController* window) {
    // A null window gives false, because a dynamic_cast of null is null.
    return (... || dynamic_cast<const Windows*>(window));
}

game::GamesInProgressManager& SavedGames() {
    return FindService<game::SaveDataManager>()->GamesInProgress;
}

}  // namespace

void DailyChallengeAppStateSender::Subscribe() {
    SavedGames().OnClearAllProgress.subscribe(this, [this] {
        // The days are a list of their own, so handlers may change the months' data while this
        // loop runs.
        for (const DateTime day : GetBegunDays()) LevelProgressChanged.raise(day, 0);
    });
    _dailyChallengeWrapper.DailyChallengeContentProvider().OnCatalogsUpdated.subscribe(
        this, &DailyChallengeAppStateSender::OnCatalogsUpdated);
}

int DailyChallengeAppStateSender::SessionNumber() const {
    return FindService<platform::INimboAppController>()->SessionNumber();
}

std::string DailyChallengeAppStateSender::LevelId() const {
    // Neither padded nor marked with the year: 5 March gives Level_3_5.
    return fmt::format("Level_{}_{}", _currentDate.Month(), _currentDate.Day());
}

void DailyChallengeAppStateSender::RequestLevelStart(DateTime date, float progress, daily::PlayClickSource source,
                                                     bool) {
    // The game that is starting saves under the present date.
    if (FindService<game::GameController>()->IsGameStarting()) return;
    _playClickSource = source;
    _currentDate = date;
    _currentProgress = progress;
    const auto level = _dailyChallengeWrapper.DailyChallengeContentProvider().GetLevel(date);
    // The request's members are already set here, so they describe this day even when no level is
    // found.
    if (!level) return RequestLevelStartSmthWrongError();
    if (source == daily::PlayClickSource::banner) return StartGame(*level, false);
    if (progress <= 0) return StartGame(*level, true);
    // A day at 0.4 can be continued in any case; a finished one, at 1, only while a saved game for
    // this level and date exists.
    OpenActionSheet(*level, progress < 1 || SavedGames().DailyChallenge.Get(*level, date));
}

void DailyChallengeAppStateSender::StartGame(const VexaLevel& level, bool isRestart) const {
    // The source comes from the last request and not from the caller, so a choice in the sheet
    // still counts as coming from where the sheet was asked for.
    const bool isFromMenu = _playClickSource == daily::PlayClickSource::banner;
    FindService<game::GameController>()->RequestGameStart(
        game::GameMode::DailyChallenge, isFromMenu ? shell::Constants::ScreenId::MainScreen : "calendar", level,
        !isRestart);
}

void DailyChallengeAppStateSender::OpenActionSheet(const VexaLevel& level, bool canContinue) {
    const auto windows = FindService<ui::WindowsManager>();
    // The choice comes after this method has returned, so the callback keeps its own copy of the
    // level.
    ContinueOrRestartSheet sheet{.WindowId = "dc_action_sheet",
                                 .CanContinue = canContinue,
                                 .StartGame = [this, level](bool isRestart) { StartGame(level, isRestart); }};
    // The sheet is placed at the play button of the window on top; above another window it gets no
    // target from here.
    if (const auto* menu = dynamic_cast<menus::MainMenuWindowController*>(windows->GetTop())) {
        sheet.TargetRect = menu->DcPlayButtonRectTransform();
        sheet.AdditionalOffset = BannerActionSheetOffset;
    } else if (const auto* calendar = dynamic_cast<daily::DailyChallengeCalendarWindow*>(windows->GetTop())) {
        sheet.TargetRect = &calendar->GetPlayButtonRect();
        sheet.AdditionalOffset = ActionSheetOffset;
    }
    sheet.Open(*windows);
}

void DailyChallengeAppStateSender::RequestLevelStartSmthWrongError() {
    if (const auto windows = FindService<ui::WindowsManager>())
        OpenErrorPopup(*windows, daily::DailyChallengeNimboPopupDataProvider::GetSmthWrongPopupData());
}

void DailyChallengeAppStateSender::RequestLevelStartError(DateTime, const ui::NimboPopupData& popupData,
                                                          const core::IFallbackData*) {
    const auto windows = FindService<ui::WindowsManager>();
    const ui::IWindowController* top = windows ? windows->GetTop() : nullptr;
    // An error that arrives with no window on top, or above one not accepted here, is dropped
    // without a popup. A true result also means that the manager was found, which the call below
    // relies on.
    const bool mayShow = top && (_dailyChallengeWrapper.IsTabWindow(*top) ||
                                 IsOneOf<menus::MainMenuWindowController, daily::DailyChallengeTutorialPopupVc,
                                         ui::LoadingScreen, ui::NimboPopupController>(top));
    if (mayShow) OpenErrorPopup(*windows, popupData);
}

void DailyChallengeAppStateSender::OpenErrorPopup(ui::IWindowsManager& windows, ui::NimboPopupData popup) {
    AppPopupStateChanged.raise(true);
    // The back button does the same as the first button. The click comes later, so the manager is
    // tested again before it is used.
    popup.BackButtonClick = popup.Button1Data.ButtonClick = [this, windows = engine::Ref(&windows)] {
        kit::PlayButtonClick();
        AppPopupStateChanged.raise(false);
        if (windows) windows->Close<ui::NimboPopupController>();
    };
    if (popup.Button2Data)
        popup.Button2Data->ButtonClick = [this] {
            kit::PlayButtonClick();
            AppPopupStateChanged.raise(false);
            FindService<shell::ZendeskWrapper>()->ShowHelpCenter(0);
        };
    windows.Open<ui::NimboPopupController>(popup, true);
}

std::vector<DateTime> DailyChallengeAppStateSender::GetBegunDays() const {
    std::vector<DateTime> days;
    // Only values strictly between 0 and 1 count as begun. Index 4 stands for the month's date
    // plus 4 days, and entries beyond the month's length are left out, since they would fall into
    // the next month.
    for (const auto& [key, month] : _dailyChallengeWrapper.DailyChallengeController().Data().Months)
        for (int i = 0; i < std::min<int>(month.Days.size(), month.DaysInMonth()); ++i)
            if (month.Days[i] > 0 && month.Days[i] < 1) days.push_back(month.Date().AddDays(i));
    return days;
}

void DailyChallengeAppStateSender::OnCatalogsUpdated() {
    const auto& catalogs = _dailyChallengeWrapper.DailyChallengeContentProvider().Catalogs();
    for (const DateTime day : GetBegunDays()) {
        const auto month = catalogs.find(daily::GetMonthDate(day));
        // Without a catalog the day's level is unknown, so nothing can be said about its save and
        // the progress stays.
        if (month == catalogs.end()) continue;
        const auto& levels = month->second.VexaContentLevels.Sequence;
        // Day 31 needs a list of at least 31 levels, which also keeps the index in range. The save
        // is looked up with the level that the catalog now gives for the day.
        if (day.Day() <= std::ssize(levels) && !SavedGames().DailyChallenge.Get(levels[day.Day() - 1], day))
            LevelProgressChanged.raise(day, 0);
    }
}

}  // namespace quillora::app
