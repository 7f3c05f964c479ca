/*
 * Thin templates that pass a key to the remote configuration, with either a default or a variable
 * to fill. The type of that argument decides the type that is asked for.
 */
#pragma once

#include "platform/config/IConfigController.h"
#include "shell/config/ExtendedParams.h"

namespace quillora::shell {

/// How the game reads the remote configuration:
///
///     ConfigController::GetOverrideConfigValue(config, ExtendedParams::GsInterDelay,
///                                              ExtendedParams::GsInterDelayDefaultValue);
struct ConfigController {
    template <class T>
    static auto GetOverrideConfigValue(const platform::IConfigController& config, const std::string& key,
                                       T defaultValue) {
        // `T` is taken by value, so a default of 200 reads an int and a char array arrives as
        // `const char*`.
        return config.GetConfigValue(key, defaultValue);
    }
    template <class T>
    static bool TryGetOverrideConfigValue(const platform::IConfigController& config, const std::string& key, T& value) {
        return config.TryGetValue(key, value);
    }
};

}  // namespace quillora::shell
