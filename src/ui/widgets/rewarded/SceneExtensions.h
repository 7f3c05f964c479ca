#pragma once

#include "engine/app/Application.h"
#include "engine/app/Scenes.h"

namespace quillora::widgets {

struct SceneExtensions {
    /// Among all that the program can show.
    static bool IsSceneExists(std::string_view sceneName) { return engine::app().scenes().indexOf(sceneName) >= 0; }
};

}  // namespace quillora::widgets
