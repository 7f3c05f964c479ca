#pragma once

#include "core/native/NativeBridge.h"
#include "engine/base/Ref.h"
#include "engine/base/Reflect.h"

namespace quillora::app {

/// A second way to the link that the game was opened with. Unlike `DeeplinkHandler` it doesn't use the link up.
class ExternalUtilsController : public engine::Tracked {
public:
    std::string GetDeepLink() const {
        return core::NativeBridge::CallStatic(_GameboxUtilsPath, "GetDeepLink").asString();
    }

private:
    static constexpr char _GameboxUtilsPath[] = "com.quillora.gamebox.GameboxUtils";

    REFLECT(ExternalUtilsController, (engine::Tracked))
};

}  // namespace quillora::app
