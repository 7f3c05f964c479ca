#pragma once

#include <string>

#include "engine/base/Value.h"

namespace quillora::platform {

/// Facts of the device and of the launch that are needed before any service is there.
class NimboStaticUtils {
public:
    static bool IsDarkMode();
    static float GetDeviceScale();
    /// A JSON object.
    static std::string GetLaunchParametersJson();
    static engine::Value GetLaunchParametersDictionary() { return engine::Value::parse(GetLaunchParametersJson()); }
    /// The link that the app was opened with; empty when there is none.
    static std::string GetDeeplink();
    static void ResetDeeplink();
    static bool IsDebugBuild();
    static bool IsDebugModuleApi() { return IsDebugBuild(); }
};

}  // namespace quillora::platform
