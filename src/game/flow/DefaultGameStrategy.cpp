#include "game/flow/DefaultGameStrategy.h"

#include "game/analytics/DudurazarAnalytics.h"
#include "game/flow/GameController.h"
#include "game/flow/GameModules.h"
#include "game/flow/GameScreens.h"
#include "game_data/games/GameInstanceSavers.h"
#include "game_data/levels/VexaLevelsDataProvider.h"
#include "game_data/levels/VexaLevelsSequenceHelper.h"
#include "localization/ILocalizationController.h"
#include "shell/config/ConfigExtensions.h"
#include "shell/tutorial/TutorialLevelProvider.h"
#include "ui/framework/transitions/EmptyTransition.h"
#include "ui/framework/windows/IWindowController.h"
#include "ui/kit/NumberedLevelsVisual.h"
#include "ui/kit/Services.h"
#include "ui/kit/popups/CommonPopups.h"

namespace quillora::game {

using core::ProjectContext;
using namespace kelda::vexa;

namespace {

constexpr auto TutorialLevelId = ContentProgressDataManager::TutorialLevelId;

/// The tutorial has its own way in and its own number, also where a catalog lists it.
std::vector<VexaLevel> WithoutTutorial(std::vector<VexaLevel> levels) {
    std::erase_if(levels, [](const VexaLevel& level) { return level.LevelId == TutorialLevelId; });
    return levels;
}

std::vector<VexaLevel> LevelsOf(const VexaRegularCatalogServerData* catalog) {
    return catalog ? WithoutTutorial(catalog->VexaContentLevels.Sequence) : std::vector<VexaLevel>();
}

}  // namespace

DefaultGameStrategy::DefaultGameStrategy(GameController& controller)
    : BaseGameStrategy(controller),
      _catalogs(ProjectContext::GetInstance<VexaCatalogDataProvider>()),
      _levels(ProjectContext::GetInstance<VexaLevelsDataProvider>()) {}

void DefaultGameStrategy::FetchRemoteData() {
    _catalogs->FetchRemoteCatalogs(CatalogType::General);
    _levels->UpdateLevelsForDefaultGameMode(LevelCacheCapacity);
}

void DefaultGameStrategy::UpdateCatalogs() {
    _catalogs->UpdateLocalCatalogs(CatalogType::General);
    _levels->UpdateLevelsForDefaultGameMode(LevelCacheCapacity);
}

void DefaultGameStrategy::StartGame(const std::string& fromScreenId, std::optional<VexaLevel> level, bool tryLoadSave) {
    if (SavedGame().HasSavedData()) return tryLoadSave ? ContinueGame(fromScreenId) : RestartGame(fromScreenId);
    const bool asksForTutorial = level && level->LevelId == TutorialLevelId;
    if (asksForTutorial || !_saveDataManager->ContentProgress.IsTutorialLevelCompletedForLocale())
        return StartLevel(fromScreenId, TutorialLevelId);
    StartNextGame(fromScreenId);
}

void DefaultGameStrategy::ContinueGame(const std::string& fromScreenId) {
    const GameInstanceData& saved = SavedGame();
    const auto level = GetLevelConfigById(saved.LevelId, saved.LevelVersion);
    if (!level)
        return _gameController.OpenMainScreen([=, this] {
            OfferAnotherStart(&kit::CommonPopups::OpenMissingPuzzlePopupStatic,
                              [=, this] { StartNextGame(fromScreenId); });
        });
    const bool hasChanged = saved.LevelVersion != 0 && !saved.CheckSavedDataVersion(level->VexaData.Version);
    if (hasChanged) return RestartGame(fromScreenId);
    StartGameInternal(fromScreenId, level, &saved);
}

void DefaultGameStrategy::RestartGame(const std::string& fromScreenId) {
    const auto levelId = SavedGame().LevelId;
    ClearCurrentGameInstanceData(nullptr, true);
    StartLevel(fromScreenId, levelId);
}

void DefaultGameStrategy::StartLevel(const std::string& fromScreenId, std::uint32_t levelId) {
    const auto level = GetLevelConfigById(levelId);
    if (!level) return StartNextGame(fromScreenId);
    SavedGame().AnalyticsData.Clear();  // a finished game leaves its counters behind
    StartGameInternal(fromScreenId, level);
}

void DefaultGameStrategy::StartNextGame(const std::string& fromScreenId) {
    ClearCurrentGameInstanceData(nullptr, true);
    if (const auto level = GetNextLevelConfig()) return StartGameInternal(fromScreenId, level);
    SendGameHandledException({"DefaultGameStrategy", GameHandledExceptionReason::no_file, "No level can be loaded"});
    _levels->UpdateLevelsForDefaultGameMode(LevelCacheCapacity);
    _gameController.OpenMainScreen([] { kit::CommonPopups::OpenNoConnectionPopupStatic(); });
}

std::shared_ptr<const LevelConfig> DefaultGameStrategy::GetNextLevelConfig() const {
    const Catalog* catalog = CurrentCatalog();
    const auto cachedLevels = ProjectContext::GetInstance<CachedLevelsMetaDataManager>();
    auto sequence = WithoutTutorial(VexaLevelsSequenceHelper::GetSequenceBasedOnProgress(catalog));
    std::ranges::stable_partition(sequence, [&](const VexaLevel& level) {
        return cachedLevels->IsLevelCached(level) || _levels->IsBuiltInLevel(level);
    });
    for (const VexaLevel& level : sequence)
        if (auto config = GetLevelConfig(level, catalog)) return config;
    _catalogs->UpdateLocalCatalogs(CatalogType::General);
    return GetShippedLevelConfig();
}

std::shared_ptr<const LevelConfig> DefaultGameStrategy::GetShippedLevelConfig(
    std::optional<std::uint32_t> levelId) const {
    const auto catalog = _catalogs->ReadBuiltInCatalog(CatalogType::General, _userProfileManager->Locale());
    if (!catalog) return nullptr;
    for (const VexaLevel& level : WithoutTutorial(VexaLevelsSequenceHelper::GetSequenceBasedOnProgress(&*catalog)))
        if (!levelId || level.LevelId == *levelId)
            if (auto config = GetLevelConfig(level, &*catalog)) return config;
    return nullptr;
}

std::shared_ptr<const LevelConfig> DefaultGameStrategy::GetLevelConfigById(std::uint32_t levelId,
                                                                           std::optional<std::uint32_t> version) const {
    const auto level = GetVexaLevelById(levelId, version);
    auto config = level ? GetLevelConfig(*level, CurrentCatalog()) : nullptr;
    return config || levelId == TutorialLevelId ? config : GetShippedLevelConfig(levelId);
}

std::optional<VexaLevel> DefaultGameStrategy::GetVexaLevelById(std::uint32_t levelId,
                                                               std::optional<std::uint32_t> version) const {
    if (levelId == TutorialLevelId)
        return version ? VexaLevel{levelId, *version}
                       : ProjectContext::GetInstance<shell::TutorialLevelProvider>()->GetTutorialLevel();
    const auto levels = LevelsOf(CurrentCatalog());
    const auto found = std::ranges::find(levels, levelId, &VexaLevel::LevelId);
    return found == levels.end() ? std::nullopt : std::optional(*found);
}

std::string DefaultGameStrategy::GetAnalyticsLevelId(const VexaLevel& level, const Catalog*) const {
    if (level.LevelId == TutorialLevelId) return "1";
    const auto levels = LevelsOf(CurrentCatalog());
    const auto found = std::ranges::find(levels, level.LevelId, &VexaLevel::LevelId);
    return std::to_string(found == levels.end() ? -1 : found - levels.begin() + 2);
}

std::string DefaultGameStrategy::GetGameTitle() const {
    const bool isNumbered = shell::IsPlaybuttonMode2(*ProjectContext::GetInstance<platform::IConfigController>());
    const std::string title = ProjectContext::GetInstance<localization::ILocalizationController>()->GetValueByKey(
        isNumbered ? "common_puzzle_number" : "common_puzzle");
    const auto played = kit::NumberedLevelsVisual::GetTotalMatchCount(_userProfileManager->Locale(), *_saveDataManager);
    return fmt::format(fmt::runtime(title), played + 1);
}

void DefaultGameStrategy::OnLevelCompletedInternal(GameInstance& game) {
    if (const Catalog* catalog = CurrentCatalog())
        ProjectContext::GetInstance<VexaLevelsDataLoader>()->DeleteLevel(game.LevelConfig().VexaData,
                                                                         catalog->Meta.Quality);
}

void DefaultGameStrategy::ClearCurrentGameInstanceData(GameInstance*, bool needToClearAnalytics) {
    _saveDataManager->GamesInProgress.Default.Clear(needToClearAnalytics);
}

void DefaultGameStrategy::OpenWinScreen(GameInstance& game, ui::IWindowsManager& windowsManager) {
    WinScreenSettings settings = CreateWinScreenSettings(game);
    settings.ButtonSettings = {{WinScreenButton::Button1WithLevelNumber, "common_button_next_game"},
                               {WinScreenButton::Button3WithoutBackground, "win_screen_button_main"}};
    settings.OnButtonClick = [this](ui::IWindowController& window, WinScreenButton button) {
        OnWinScreenButtonClick(window.ScreenId(), button);
    };
    ProjectContext::GetInstance<IGameScreens>()->OpenWinScreen(windowsManager, settings);
}

void DefaultGameStrategy::OnWinScreenButtonClick(const std::string& screenId, WinScreenButton button) {
    if (button == WinScreenButton::Button3WithoutBackground) {
        _analytics->SendScreenAction(screenId, "main_screen");
        _gameController.OpenMainScreen();
    } else if (button == WinScreenButton::Button1WithLevelNumber) {
        _analytics->SendScreenAction(screenId, "new_game");
        _gameController.RequestGameStart(GameMode(), screenId, std::nullopt, false);
    }
}

void DefaultGameStrategy::OnGameScreenBackClick(GameInstance&) {
    _analytics->SendGameQuit(_gameController.CurrentGame().get(), &SavedGame().AnalyticsData);
    const std::string cameFrom = _gameController.PreviousScreenId();
    const auto tournaments = kit::FindService<IGameTournaments>();
    const auto events = kit::FindService<IGameLiveEvents>();

    if (cameFrom == "tournaments_leaderboards" && tournaments && tournaments->IsTournamentActive())
        return _gameController.OpenMainScreen(
            [tournaments] { tournaments->OpenLeaderboard(nullptr, std::make_shared<ui::EmptyTransition>()); });
    if ((cameFrom == "ge_screen" || cameFrom == "events_bookstory") && events)
        return events->OpenEventScreen("game_screen", [this](bool isOpened) {
            if (!isOpened) _gameController.OpenMainScreen();
        });
    _gameController.OpenMainScreen();
}

GameInstanceData& DefaultGameStrategy::SavedGame() const {
    return _saveDataManager->GamesInProgress.Default.Data();
}

const DefaultGameStrategy::Catalog* DefaultGameStrategy::CurrentCatalog() const {
    return _catalogs->GetCatalog(CatalogType::General, _userProfileManager->Locale());
}

}  // namespace quillora::game
