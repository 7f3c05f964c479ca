#pragma once

// One context stands in each of the templates in "assets/scenes".

#include "core/di/ProjectContext.h"
#include "engine/ui/Canvas.h"
#include "shell/ads/DudurazarAdsManager.h"
#include "shell/services/SleepController.h"
#include "ui/framework/windows/WindowsManager.h"

namespace quillora::app {

/// The first scene. It starts the services and stays until the player has answered the question for consent.
class GdprSceneContext : public engine::Component {
protected:
    void onStarted() override;

private:
    void StartServices();

    engine::Ref<engine::CanvasGroup> _backdrop;

    REFLECT(GdprSceneContext, (engine::Component), _backdrop)
};

/// A scene with windows.
class WindowsSceneContext : public core::SceneContext {
protected:
    /// Makes the manager ready and lets everybody find it.
    ui::WindowsManager& BindWindowsManager();

private:
    engine::Ref<ui::WindowsManager> _windowsManager;

    REFLECT(WindowsSceneContext, (core::SceneContext), _windowsManager)
};

/// Shows the splash, which leads on when the start-up is complete.
class BootstrapSceneContext : public WindowsSceneContext {
    void InitContainer() override;

    REFLECT(BootstrapSceneContext, (WindowsSceneContext))
};

/// Also the moment at which downloaded catalogs take effect, unless a game is under way.
class MenuSceneContext : public WindowsSceneContext {
    void InitContainer() override;

    REFLECT(MenuSceneContext, (WindowsSceneContext))
};

/// The one scene with a banner.
class GameSceneContext : public WindowsSceneContext {
    void InitContainer() override;
    void onDestroyed() override;

    engine::Ref<shell::DudurazarAdsManager> _adsManager;
    engine::Ref<shell::SleepController> _sleepController;

    REFLECT(GameSceneContext, (WindowsSceneContext))
};

}  // namespace quillora::app
