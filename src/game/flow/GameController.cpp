#include "game/flow/GameController.h"

#include "game/analytics/DudurazarAnalytics.h"
#include "game/flow/DefaultGameStrategy.h"
#include "game/flow/GameScreens.h"
#include "game/flow/ShowInterstitialCommand.h"
#include "game/model/config/BalanceConfigProvider.h"
#include "game_data/levels/LevelConfigProvider.h"
#include "game_data/saves/SaveDataManager.h"
#include "localization/ILocalizationController.h"
#include "platform/support/NimboZendesk.h"
#include "shell/scenes/DeeplinkHandler.h"
#include "shell/scenes/SceneHelper.h"
#include "ui/framework/windows/WindowsManager.h"
#include "ui/kit/screen/SafeAreaUpdateLocker.h"
#include "ui/widgets/rate_us/RateUsController.h"

namespace quillora::game {

using core::ProjectContext;
using kelda::vexa::VexaLevel;
using kelda::vexa::VexaLevelsDataProvider;
using localization::ILocalizationController;
using platform::NimboZendesk;

namespace {

constexpr std::uint8_t StartingHints = 2, StartingSwaps = 2;

void TellSupportTheLanguage(const std::string& locale) {
    ProjectContext::GetInstance<NimboZendesk>()->SetCustomParameter(NimboZendesk::GameplayLanguage, locale);
}

}  // namespace

GameController::GameController() {
    DependOn<LevelConfigProvider, ILocalizationController, widgets::RateUsController, platform::IConfigController,
             BalanceConfigProvider, SaveDataManager, UserProfileManager, VexaLevelsDataProvider, NimboZendesk,
             kit::SafeAreaUpdateLocker, DudurazarAnalytics>();
}

GameController::~GameController() = default;

void GameController::OnInitialize() {
    _saveDataManager = ProjectContext::GetInstance<SaveDataManager>();
    _userProfileManager = ProjectContext::GetInstance<UserProfileManager>();
    ProjectContext::GetInstance<ILocalizationController>()->SetLanguage(_userProfileManager->Locale());
    TellSupportTheLanguage(_userProfileManager->Locale());
    _userProfileManager->OnLocaleChanged.subscribe(this, [this] { SetLocale(_userProfileManager->Locale()); });
    if (_saveDataManager->ProgressAnalytics.TotalMatches() == 0 &&
        !_saveDataManager->TutorialProgress.IsTutorialCompleted() && !HasSavedDefaultGame())
        GrantStartingItems();
    AddStrategy(std::make_unique<DefaultGameStrategy>(*this));
    SetInitialized();
}

void GameController::GrantStartingItems() {
    auto& items = _saveDataManager->ConsumableItems;
    items.SetHints(StartingHints);
    items.SetSwaps(StartingSwaps);
    items.Save(false);
    ProjectContext::GetInstance<DudurazarAnalytics>()->SendHintAdd("free", _userProfileManager->Locale(), 0, "0",
                                                                   GameMode::Default, "");
}

bool GameController::HasSavedDefaultGame() const {
    return _saveDataManager->GamesInProgress.Default.Data().HasSavedData();
}

void GameController::AddStrategy(std::unique_ptr<BaseGameStrategy> strategy) {
    const GameMode mode = strategy->GameMode();
    (_strategies[mode] = std::move(strategy))->FetchRemoteData();
}

BaseGameStrategy& GameController::GetStrategy(GameMode gameMode) const {
    const auto found = _strategies.find(gameMode);
    if (found == _strategies.end()) throw std::out_of_range(fmt::format("gameMode: {}", static_cast<int>(gameMode)));
    return *found->second;
}

void GameController::StartTutorialLevel(const std::string& fromScreenId) {
    constexpr auto TutorialLevelId = ContentProgressDataManager::TutorialLevelId;
    const bool isUnderWay = _saveDataManager->TutorialProgress.CurrentTutorialStep() != 0 &&
                            _saveDataManager->GamesInProgress.Default.Data().LevelId == TutorialLevelId;
    if (isUnderWay)
        RequestGameStart(GameMode::Default, fromScreenId, std::nullopt, true);
    else
        RequestGameStart(GameMode::Default, fromScreenId, VexaLevel{.LevelId = TutorialLevelId}, false);
}

void GameController::RequestGameStart(GameMode gameMode, const std::string& fromScreenId,
                                      std::optional<VexaLevel> level, bool tryLoadSave) {
    if (!IsGameStarting()) GetStrategy(gameMode).StartGame(fromScreenId, level, tryLoadSave);
}

bool GameController::IsGameStarting() const {
    return _waitsForInterstitial || shell::SceneHelper::LoadingScene() == shell::ProjectScenes::Game;
}

void GameController::AfterInterstitial(const std::optional<std::string>& placement, std::function<void()> goOn) {
    if (!placement) return goOn();
    _waitsForInterstitial = true;
    const auto goOnOnce = [this, goOn] {
        if (std::exchange(_waitsForInterstitial, false)) goOn();
    };
    // No game waits for an advertisement that can't even be asked for.
    if (!engine::guarded([&] { ShowInterstitialCommand::ShowInterstitial(*placement, goOnOnce); })) goOnOnce();
}

void GameController::OpenGameScreen(const std::string& fromScreenId, std::function<void()> completed) {
    _previousScreenId = fromScreenId;
    shell::SceneHelper::LoadSceneAsync(shell::ProjectScenes::Game, [this, completed] {
        const auto windows = ProjectContext::GetInstance<ui::WindowsManager>();
        if (!windows)
            SendGameHandledException({"GameController", GameHandledExceptionReason::invalid_value,
                                      "Can't start the game, WindowsManager is null"});
        if (!windows || !_currentGame) return OpenMainScreen();
        ProjectContext::GetInstance<IGameScreens>()->OpenGameWindow(*windows, _currentGame);
        if (completed) completed();
    });
}

void GameController::OnLevelCompleted(GameInstance& game) {
    GetStrategy(game.Setup.GameMode).OnLevelCompleted(game, [&] { LevelCompleted.raise(game); });
}

void GameController::OpenWinScreen(GameInstance& game, ui::IWindowsManager& windowsManager) {
    GetStrategy(game.Setup.GameMode).OpenWinScreen(game, windowsManager);
}

void GameController::OnGameScreenBackClick(GameInstance& game) {
    GetStrategy(game.Setup.GameMode).OnGameScreenBackClick(game);
}

void GameController::OnGameError(GameInstance& game, GameErrorType errorType,
                                 const GameHandledExceptionData& exception) {
    GetStrategy(game.Setup.GameMode).OnGameError(game, errorType, exception);
}

void GameController::FirstOpenMainScreen() {
    OpenMainScreen([] { ProjectContext::GetInstance<shell::DeeplinkHandler>()->TryOpenScreenFromNativeDeeplink(); });
}

void GameController::OpenMainScreen(std::function<void()> callback, bool resetPreviousScreenId) {
    LeaveGame(resetPreviousScreenId);
    ProjectContext::GetInstance<IGameScreens>()->OpenMainMenu(std::move(callback));
}

void GameController::LeaveGame(bool resetPreviousScreenId) {
    if (resetPreviousScreenId) _previousScreenId.clear();
    ProjectContext::GetInstance<kit::SafeAreaUpdateLocker>()->Clear();
    _currentGame.reset();
}

void GameController::SetLocale(const std::string& locale) {
    if (_userProfileManager->Locale() != locale) return _userProfileManager->SetLocale(locale);  // which tells us
    ProjectContext::GetInstance<ILocalizationController>()->SetLanguage(locale);
    ProjectContext::GetInstance<widgets::RateUsController>()->LocalizationFacade().SetPreferredLanguage(locale);
    TellSupportTheLanguage(locale);
    if (auto& tutorial = _saveDataManager->TutorialProgress; !tutorial.IsTutorialCompleted()) {
        tutorial.SetCurrentTutorialStep(0);
        tutorial.Save(false);
    }
    _saveDataManager->GamesInProgress.ClearAllData();
    if (_currentGame) OpenMainScreen();
    ProjectContext::GetInstance<VexaLevelsDataProvider>()->UpdateLevelsForDefaultGameMode(
        DefaultGameStrategy::LevelCacheCapacity);
}

}  // namespace quillora::game
