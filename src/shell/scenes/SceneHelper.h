#pragma once

#include <functional>
#include <optional>

#include "core/log/Tag.h"
#include "engine/base/Event.h"
#include "engine/base/Reflect.h"

namespace quillora::ui {
class IWindowController;
}

namespace quillora::shell {

/// In the order, and under the names, in which the program adds them to the engine.
enum class ProjectScenes { Gdpr, Bootstrap, Menu, Game };
ENUM_NAMES(ProjectScenes, Gdpr, Bootstrap, Menu, Game)

/// The one way from scene to scene. The windows of the scene that is left end before anything else happens.
class SceneHelper {
public:
    static inline const log::Tag Tag{"[SceneHelper]"};

    /// The scene is there when this returns. Asking for the one that is on its way only adds `completed`; asking for
    /// another one drops what waited.
    static void LoadScene(ProjectScenes scene, std::function<void()> completed = nullptr);
    /// The same later, but before the next picture is drawn.
    static void LoadSceneAsync(ProjectScenes scene, std::function<void()> completed = nullptr);

    static ProjectScenes CurrentScene();
    static ProjectScenes PreviousScene();
    static std::optional<ProjectScenes> LoadingScene();
    static bool IsSceneLoading() { return LoadingScene().has_value(); }

    /// Of the current scene; none when it has no windows.
    static ui::IWindowController* TopWindow();

    static engine::Event<ProjectScenes> OnSceneLoadingEvent;
    /// After the `completed` callbacks.
    static engine::Event<ProjectScenes> OnSceneLoadedEvent;
};

}  // namespace quillora::shell
