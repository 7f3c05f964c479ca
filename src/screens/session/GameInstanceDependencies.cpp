#include "screens/session/GameInstanceDependencies.h"

#include "core/di/ProjectContext.h"
#include "engine/draw/Camera.h"
#include "game/analytics/DudurazarAnalytics.h"
#include "game/flow/GameController.h"
#include "game_data/saves/SaveDataManager.h"
#include "platform/app/INimboAppController.h"
#include "platform/config/IConfigController.h"
#include "screens/board/input/InputController.h"
#include "screens/board/zoom/ZoomBehaviour.h"
#include "screens/session/GameInstanceBehaviour.h"
#include "screens/session/GameInstanceViewComponents.h"
#include "screens/session/IMultiplayerManager.h"
#include "screens/session/toasts/GameWindowToastController.h"
#include "screens/session/turns/SinglePlayerGameplayController.h"
#include "shell/ads/DudurazarAdsManager.h"
#include "shell/locales/LocaleProvider.h"
#include "shell/services/SoundManager.h"
#include "shell/services/VibrationManager.h"
#include "shell/tutorial/TutorialSettings.h"
#include "ui/framework/windows/WindowsManager.h"
#include "ui/kit/popups/CommonPopups.h"

namespace quillora::session {

namespace {

template <class... Services>
void LookUp(engine::Ref<Services>&... services) {
    ((services = core::ProjectContext::GetInstance<Services>()), ...);
}

}  // namespace

GameInstanceDependencies::GameInstanceDependencies(std::shared_ptr<game::GameInstance> gameInstance,
                                                   GameInstanceCallbacks gameCallbacks)
    : GameCallbacks(std::move(gameCallbacks)) {
    GameInstance = std::move(gameInstance);
    GameInstanceSaver = GameInstance->Setup.InstanceSaver;
    WindowsManager = core::ProjectContext::GetInstance<ui::WindowsManager>();
    LookUp(GameController, AdsManager, SaveDataManager, NimboConfig, SoundManager, DudurazarAnalytics, VibrationManager,
           UserProfileManager, InputController, MultiplayerManager, CommonPopups, NimboAppController);

    const auto locales = core::ProjectContext::GetInstance<shell::LocaleProvider>();
    const std::string locale = UserProfileManager->Locale();
    TutorialSettings = locales->GetTutorialLevelSettings(locale).GetTutorialLevelSettings(
        GameInstance->LevelConfig().VexaData.Version);
    LocaleSettings = &locales->GetSettings(locale);
    Camera = engine::Camera::main();
    _gameplayController = CreateGameplayController();
}

GameInstanceDependencies::~GameInstanceDependencies() = default;

std::unique_ptr<BaseGameplayController> GameInstanceDependencies::CreateGameplayController() const {
    if (IsMultiplayer()) return MultiplayerManager->CreateGameplayController();
    return std::make_unique<SinglePlayerGameplayController>();
}

void GameInstanceDependencies::Initialize() {
    _gameplayController->Initialize(*this);
    ToastController->Initialize(*this);
    ViewComponents->Initialize(*this);
}

void GameInstanceDependencies::Dispose() {
    _gameplayController->Dispose();
    GameInstanceAnalytics.Unsubscribe();
    Timer.Dispose();
    InternetChecker.Dispose();
    if (GameInstanceBehaviour) GameInstanceBehaviour->Dispose();
}

bool GameInstanceDependencies::IsTutorialCompleted() const {
    return SaveDataManager->TutorialProgress.IsTutorialCompleted();
}

bool GameInstanceDependencies::IsAdShowing() const {
    return AdsManager->IsRewardedShown() || AdsManager->IsInterstitialShown();
}

engine::Routine GameInstanceDependencies::ResetZoom() const {
    if (ZoomBehaviour->CurrentZoom() > 1) co_await engine::tweenSeconds(ZoomBehaviour->ResetZoom(true));
}

bool GameInstanceDependencies::IsGameStarted() const {
    return GameInstanceBehaviour->IsGameStarted();
}

engine::RoutineHandle GameInstanceDependencies::Start(engine::Routine routine) {
    return GameInstanceBehaviour->start(std::move(routine));
}

}  // namespace quillora::session
