/*
 * Prepares each scene as it starts. The first one fades in a backdrop, starts the services and
 * loads the bootstrap scene once the app controller is there. That scene opens the splash, the
 * menu scene brings catalogs and levels up to date, and the game scene runs the banner and the
 * sleep controller. The scenes with windows call `BindWindowsManager` before they open or add any.
 */
#include "app/scenes/SceneContexts.h"

#include "app/scenes/ConfigurableSceneSettingsController.h"
#include "app/services/WindowsManagersResolver.h"
#include "core/extensions/Delays.h"
#include "core/screen/ScreenUtils.h"
#include "engine/motion/Tween.h"
#include "engine/object/Object.h"
#include "game/flow/GameController.h"
#include "game/flow/GameScreens.h"
#include "game_data/levels/VexaLevelsDataProvider.h"
#include "game_data/saves/SaveDataManager.h"
#include "screens/menus/SplashWindow.h"
#include "shell/Constants.h"

namespace quillora::app {

using core::ProjectContext;
using shell::ProjectScenes;

namespace {

// A player who has answered before is past the first scene sooner than this.
constexpr float BackdropDelay = 0.25f, BackdropFade = 0.4f;
constexpr std::size_t LevelsToPrepare = 50;

}  // namespace

void GdprSceneContext::onStarted() {
    // The fade begins after 0.25 s and is complete at 0.65 s, so a quick start shows nothing of
    // it.
    engine::fade(_backdrop, 1.f).over(BackdropFade).after(BackdropDelay).play(this);
    // After the first picture, so that the window isn't black while the services are made.
    extensions::DelayFrames(*this, [this] { StartServices(); }, 1);
}

void GdprSceneContext::StartServices() {
    // The callback can come when this scene has already gone, so it checks the reference before it
    // loads anything.
    ProjectContext::AddCallback([self = engine::Ref(this)](platform::INimboAppController&) {
        if (self) shell::SceneHelper::LoadScene(ProjectScenes::Bootstrap);
    });
}

ui::WindowsManager& WindowsSceneContext::BindWindowsManager() {
    // A listener that the template already carries is kept, and the default one only fills the
    // gap.
    if (!_windowsManager->get<ui::IBackButtonListener>())
        _windowsManager->object().add<ui::DefaultBackButtonListener>();
    _windowsManager->Initialize(ProjectContext::GetInstance<localization::ILocalizationListener>());
    // Bound after `Initialize`, so that whoever finds the manager in the container gets it ready
    // for use.
    Container().Bind(*_windowsManager);
    return *_windowsManager;
}

void BootstrapSceneContext::InitContainer() {
    ui::WindowsManager& windows = BindWindowsManager();
    ProjectContext::GetInstance<WindowsManagersResolver>()->SetActiveScreenToModule(shell::Constants::ScreenId::Splash);
    windows.Open<menus::SplashWindowController>();
}

void MenuSceneContext::InitContainer() {
    using namespace kelda::vexa;
    BindWindowsManager();
    // The computer's F10 makes a tablet of a phone, but each window has chosen its layout when it opened.
    core::ScreenUtils::DeviceTypeChanged().subscribe(
        this, [wasTablet = core::ScreenUtils::IsTablet()](core::TypeOfMobileDevice type) {
            // Compared with the type at the time this scene was set up: a phone that stays a phone
            // does nothing, while one that becomes a tablet reloads the menu, whose new context
            // then remembers the new type.
            if ((type == core::TypeOfMobileDevice::Tablet) == wasTablet) return;
            shell::SceneHelper::LoadSceneAsync(
                ProjectScenes::Menu, [] { ProjectContext::GetInstance<game::IGameScreens>()->OpenMainMenu({}); });
        });
    // Whatever the menu needs even with a saved game belongs above this return.
    if (ProjectContext::GetInstance<game::SaveDataManager>()->GamesInProgress.Default.Data().HasSavedData()) return;
    ProjectContext::GetInstance<VexaCatalogDataProvider>()->UpdateLocalCatalogs(CatalogType::General);
    ProjectContext::GetInstance<VexaLevelsDataProvider>()->UpdateLevelsForDefaultGameMode(LevelsToPrepare);
}

void GameSceneContext::InitContainer() {
    _adsManager = ProjectContext::GetInstance<shell::DudurazarAdsManager>();
    // `onDestroyed` takes this back, so the two must change together.
    _adsManager->ShouldDisplayBanner = true;
    // The manager is bound while the arguments are worked out, so this happens even if no provider
    // is registered for the scene.
    ProjectContext::GetInstance<ConfigurableSceneSettingsController>()->AddSceneSettings(ProjectScenes::Game,
                                                                                         BindWindowsManager());

    const auto sleep = std::make_shared<shell::SleepController>();
    sleep->Init(ProjectContext::GetInstance<platform::IConfigController>(),
                *ProjectContext::GetInstance<platform::INimboAppController>(),
                [] { ProjectContext::GetInstance<game::GameController>()->OpenMainScreen(); });
    Container().Bind(sleep);
    // Kept so that `onDestroyed` can stop the controller without asking the container.
    _sleepController = sleep.get();
}

void GameSceneContext::onDestroyed() {
    // Both references are still empty if `InitContainer` never ran. The base class has its turn
    // last, after the scene's own controllers.
    if (_sleepController) _sleepController->Dispose();
    if (_adsManager) {
        _adsManager->ShouldDisplayBanner = false;
        _adsManager->ClearBannerState();
        _adsManager->HideBanner();  // the window that kept it away may have ended already
    }
    SceneContext::onDestroyed();
}

}  // namespace quillora::app
