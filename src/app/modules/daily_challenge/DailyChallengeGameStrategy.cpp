/*
 * Runs a daily challenge game from the tap on a day to the result screen. StartGame settles which
 * level and catalog to play, announces the start and leaves the rest to the base strategy; when
 * the game ends, the outcome is raised as an event and a win or lose screen opens. The day being
 * played is not stored here: the methods read it from the wrapper's app state sender, so the
 * events, the save and the title go by the date that is current there when they run.
 */
#include "app/modules/daily_challenge/DailyChallengeGameStrategy.h"

#include "app/modules/daily_challenge/DailyChallengeWrapper.h"
#include "app/modules/popups/DailyChallengeLoseScreenDudurazar.h"
#include "game/analytics/DudurazarAnalytics.h"
#include "game/flow/GameController.h"
#include "game/flow/ShowInterstitialCommand.h"
#include "modules/daily_challenge/DayInDate.h"
#include "modules/daily_challenge/results/DailyChallengeWinScreen.h"
#include "screens/menus/TabBarManager.h"
#include "shell/services/SoundManager.h"
#include "ui/kit/Services.h"
#include "ui/widgets/rate_us/RateUsController.h"

namespace quillora::app {

using game::GameInstance;
using kit::FindService;
using menus::ShowCalendarPlacement;

namespace {

// Share of the level reported when it starts, on a scale where 1 is the end; a day just begun thus
// differs from one not touched.
constexpr float ProgressAtStart = 0.05f;

/// A draw is enough for the day's star.
bool IsWon(const GameInstance& game) {
    return IsWin(game.MatchResult()) || IsDraw(game.MatchResult());
}

}  // namespace

DailyChallengeGameStrategy::DailyChallengeGameStrategy(game::GameController& controller,
                                                       engine::Ref<DailyChallengeWrapper> wrapper)
    : BaseGameStrategy(controller), _wrapper(std::move(wrapper)) {}

DailyChallengeAppStateSender& DailyChallengeGameStrategy::AppStateSender() const {
    return _wrapper->DailyChallengeAppStateSender();
}

void DailyChallengeGameStrategy::StartGame(const std::string& fromScreenId, std::optional<VexaLevel> level,
                                           bool tryLoadSave) {
    // Without a level there is nothing to play, and a second tap while a game is starting must not
    // start another.
    if (!level || _gameController.IsGameStarting()) return;
    auto& sender = AppStateSender();
    const auto& content = _wrapper->DailyChallengeContentProvider();
    // It may have been corrected since the player saw it.
    if (const auto present = content.GetLevel(sender.CurrentDate())) level = present;
    // Looked up after the level may have been replaced, so that the catalog is the one that holds
    // the level really played.
    const Catalog* catalog = content.FindLevelCatalog(*level);
    if (!catalog) return sender.RequestLevelStartSmthWrongError();
    const auto config = GetOrLoadLevel(fromScreenId, *level, *catalog, tryLoadSave);
    if (!config) return;
    const core::DateTime date = sender.CurrentDate();
    // Raised once the catalog and the config are both there, so a start that fails on either does
    // not mark the day as begun.
    sender.LevelStarted.raise(date, ProgressAtStart, sender.PlayClickSource());
    ContinueOrStart(fromScreenId, config, tryLoadSave, _saveDataManager->GamesInProgress.DailyChallenge, *level, date);
}

std::string DailyChallengeGameStrategy::GetGameTitle() const {
    const core::DateTime date = AppStateSender().CurrentDate();
    return modules::Translated(date.Format("month_MM_day"), daily::DayInDate(date));
}

std::string DailyChallengeGameStrategy::GetAnalyticsLevelId(const VexaLevel& level, const Catalog*) const {
    // The level's own date comes first, as the current one may be another day; the current date
    // serves when no catalog has the level. A level of 5 March gives "05.03".
    const auto date = _wrapper->DailyChallengeContentProvider().GetLevelDate(level.LevelId);
    return date.value_or(AppStateSender().CurrentDate()).Format("dd.MM");
}

void DailyChallengeGameStrategy::OnLevelCompletedInternal(GameInstance& game) {
    // Both outcomes report full progress; what tells them apart is the event. A draw goes to
    // LevelComplete, in line with the screen that OpenWinScreen chooses.
    auto& sender = AppStateSender();
    (IsWon(game) ? sender.LevelComplete : sender.LevelFailed).raise(sender.CurrentDate(), 1);
}

void DailyChallengeGameStrategy::ClearCurrentGameInstanceData(GameInstance* game, bool) {
    // The save is found by level and date together, the same pair that StartGame hands on, so the
    // date must still be that of this game. Without a game nothing is deleted.
    if (game)
        _saveDataManager->GamesInProgress.DailyChallenge.Delete(game->LevelConfig().VexaData,
                                                                AppStateSender().CurrentDate());
}

void DailyChallengeGameStrategy::UpdateCatalogs() {
    _wrapper->DailyChallengeContentProvider().UpdateCatalogs();
}

void DailyChallengeGameStrategy::OpenWinScreen(GameInstance& game, ui::IWindowsManager& windowsManager) {
    const auto rateUs = FindService<widgets::RateUsController>();
    // May run after an ad, when the game may be gone, so the result and the level are copied now
    // and no reference to the game is kept. The windows manager is held by a Ref and checked again
    // when the screen is due.
    const auto open = [this, rateUs, isWon = IsWon(game), level = game.LevelConfig().VexaData,
                       windows = engine::Ref(&windowsManager)] {
        if (!windows) return;
        if (isWon)
            windows->Open<daily::DailyChallengeWinScreen>(CreateResultSettings({.Progress = 1,
                                                                                .NeedParticles = true,
                                                                                .NeedHideAnimation = true,
                                                                                .NeedFadeOnStart = true,
                                                                                .NeedShowRays = true}),
                                                          false);
        else
            OpenLoseScreen(level, *windows);
        rateUs->ShowRateDialog(widgets::RateUsController::Placement::core);
    };
    // When the rating dialog is due, the result opens at once, so the player does not get an ad
    // and a request to rate in one go. Otherwise the ad comes first and opens the result through
    // the callback.
    if (rateUs->Controller()->NeedShowRateUs().Result) return open();
    game::ShowInterstitialCommand::ShowInterstitial("game_over", open);
}

void DailyChallengeGameStrategy::OpenLoseScreen(const VexaLevel& level, ui::IWindowsManager& windowsManager) {
    const auto restart = [this, level, windows = engine::Ref(&windowsManager)] {
        // The restart is attributed to the window on top at the time of the tap, or to the lose
        // screen if there is none. Passing false for tryLoadSave makes it a fresh attempt at the
        // level.
        const ui::IWindowController* top = windows->GetTop();
        StartGame(top ? top->ScreenId() : daily::DailyChallengeAnalytics::LoseScreenId, level, false);
    };
    FindService<shell::SoundManager>()->PlayLose();
    windowsManager.Open<DailyChallengeLoseScreenDudurazar>(
        {CreateResultSettings({.NeedFadeOnStart = true}), [] { return true; }, restart}, false);
}

DailyChallengeGameStrategy::ResultSettings DailyChallengeGameStrategy::CreateResultSettings(ResultSettings::UiData ui) {
    ResultSettings settings{.Ui = ui, .Month = AppStateSender().CurrentDate()};
    // A widget without a prefab is skipped, and the index is the number kept so far, so the
    // indices have no gaps: of three widgets with the second lacking a prefab, the first gets 0
    // and the third gets 1.
    for (const widgets::NimboWidgetDataPair& widget : GetWidgets())
        if (widget.WidgetPrefab)
            settings.Widgets.push_back({static_cast<int>(settings.Widgets.size()), widget.WidgetPrefab, widget.Data});
    // This callback and the two below hold the strategy's address, so it must outlive the result
    // screen.
    settings.OpenDailyChallengeCalendar = [this](const auto& starCorners) {
        _wrapper->OpenCalendar({.Placement = ShowCalendarPlacement::win_screen, .Corners = starCorners});
    };
    settings.InternalSubscribe = [this](const auto& terminate) { WinScreenInternalSubscribe(terminate); };
    settings.InternalUnsubscribe = [this](const auto& terminate) { WinScreenInternalUnsubscribe(terminate); };
    return settings;
}

void DailyChallengeGameStrategy::OnGameScreenBackClick(GameInstance& game) {
    // Sent before the game is left, while CurrentGame still gives the game that is being quit.
    _analytics->SendGameQuit(_gameController.CurrentGame().get(), game.Setup.InstanceSaver->AnalyticsData());
    // The player goes back to where they came from: the main screen after a banner, otherwise the
    // calendar, on whose tab the month selection is reset.
    if (AppStateSender().PlayClickSource() == daily::PlayClickSource::banner)
        return _gameController.OpenMainScreen(nullptr, false);
    _gameController.LeaveGame(false);
    FindService<menus::TabBarManager>()->OpenDc(
        nullptr, {.Placement = ShowCalendarPlacement::game_screen, .ResetSelectedMonth = true});
}

}  // namespace quillora::app
